// An empty window as large as the program's frame: the measure for its start.
#include <QApplication>
#include <QMainWindow>
#include <QScreen>

int main(int argc, char** argv) {
    QApplication application(argc, argv);
    QMainWindow window;
    window.resize(QSize(1100, 800).boundedTo(window.screen()->availableSize() * 0.9));
    window.show();
    return QApplication::exec();
}
