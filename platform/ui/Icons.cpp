#include "platform/ui/Icons.h"

#include <QFile>
#include <QIconEngine>
#include <QPainter>

#include "platform/ui/Colours.h"

namespace ui {
namespace {

// On the colour of a selected row the picture would be hard to see.
QPixmap onWhite(const QPixmap& picture) {
    QPixmap ground(picture.size());
    ground.fill(Qt::white);
    QPainter(&ground).drawPixmap(0, 0, picture);
    return ground;
}

QPixmap loaded(const QString& name) {
    QPixmap picture = QPixmap::fromImage(QImage(":/pictures/" + name + ".png"));
    picture.setDevicePixelRatio(1);
    return picture;
}

// Looks at the desktop whenever it is drawn, so it follows a change of theme.
class Themed : public QIconEngine {
  public:
    explicit Themed(const QString& name) {
        const QString onDark = QFile::exists(":/pictures/" + name + "-dark.png") ? name + "-dark" : name;
        for (const char* scale : {"", "@2x"}) {
            const QPixmap picture = loaded(name + scale);
            light_.addPixmap(picture);
            dark_.addPixmap(loaded(onDark + scale));
            for (QIcon* set : {&light_, &dark_}) set->addPixmap(onWhite(picture), QIcon::Selected);
        }
    }

    void paint(QPainter* painter, const QRect& place, QIcon::Mode mode, QIcon::State state) override {
        current().paint(painter, place, Qt::AlignCenter, mode, state);
    }
    QPixmap pixmap(const QSize& size, QIcon::Mode mode, QIcon::State state) override {
        return current().pixmap(size, 1, mode, state);
    }
    QList<QSize> availableSizes(QIcon::Mode, QIcon::State) override { return light_.availableSizes(); }
    QIconEngine* clone() const override { return new Themed(*this); }

  private:
    const QIcon& current() const { return isDarkDesktop() ? dark_ : light_; }

    QIcon light_, dark_;
};

}  // namespace

QIcon icon(const QString& name) {
    return QIcon(new Themed(name));
}

}  // namespace ui
