#include "publish/windows/FullPreview.h"

#include <QBoxLayout>
#include <QScreen>

cvPreview::cvPreview(QWidget& owner) : Dialog("cvPreview", "Preview", &owner) {
    setWindowFlag(Qt::FramelessWindowHint);
    resize(owner.screen()->availableSize());  // not every window manager maximises a dialog
    setWindowState(Qt::WindowMaximized);

    QFont bold = cmdExit.font();
    bold.setBold(true);
    cmdExit.setFont(bold);
    cmdExit.setFixedWidth(cmdExit.sizeHint().height() * 3 / 2);
    cmdExit.setAccessibleName("Exit the preview");
    cmdExit.setAutoDefault(false);  // Enter belongs to the course
    on(&cmdExit, &QPushButton::clicked, "cmdExit_Click", [this] { finish("OK"); });

    auto* bar = new QHBoxLayout;
    bar->addStretch();
    bar->addWidget(&lblName);
    bar->addSpacing(lblName.sizeHint().width() / 10);
    bar->addWidget(&cmdExit);
    auto* column = new QVBoxLayout(this);
    column->setContentsMargins({});
    column->setSpacing(0);
    column->addLayout(bar);
}

void cvPreview::loadPage(ui::Browser& WebBrowser1, const std::string& folder) {
    static_cast<QBoxLayout*>(layout())->addWidget(&WebBrowser1, 1);
    on(&WebBrowser1, &ui::Browser::WindowClosing, "WebBrowser1_WindowClosing", [this] { finish("OK"); });
    WebBrowser1.serve(folder);
    WebBrowser1.Navigate("index.htm");
    WebBrowser1.setFocus();
}
