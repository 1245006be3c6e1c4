#include "platform/browser/View.h"

#include <QClipboard>
#include <QDeadlineTimer>
#include <QDesktopServices>
#include <QGuiApplication>
#include <QKeyEvent>
#include <QMimeData>
#include <QScopedValueRollback>
#include <QWebEngineNewWindowRequest>
#include <QWebEngineScriptCollection>
#include <algorithm>

#include "platform/Questions.h"
#include "platform/ui/Text.h"

namespace {

constexpr QSize kWindowSize(800, 600), kLeastWindowSize(200, 150);
constexpr int kMostBoxesInARow = 3;
constexpr std::chrono::seconds kRowEndsAfter(1);
constexpr char kClose[] = "close this window";
bool asking = false;

// In a file manager, say.
bool isFileCopied() {
    const QMimeData* const copied = QGuiApplication::clipboard()->mimeData();
    const QList<QUrl> addresses = copied ? copied->urls() : QList<QUrl>();
    return std::any_of(addresses.begin(), addresses.end(), [](const QUrl& address) { return address.isLocalFile(); });
}

bool pastes(const QKeyEvent& key) {
    const bool withoutItsLook = key.key() == Qt::Key_V && key.modifiers() == (Qt::ControlModifier | Qt::ShiftModifier);
    return withoutItsLook || key.matches(QKeySequence::Paste);
}

QWebEngineScript inEveryFrame(const QString& code) {
    QWebEngineScript script;
    script.setSourceCode(code);
    script.setWorldId(QWebEngineScript::MainWorld);
    script.setInjectionPoint(QWebEngineScript::DocumentCreation);
    script.setRunsOnSubFrames(true);
    return script;
}

}  // namespace

class View::Page : public QWebEnginePage {
  public:
    Page(Site& site, QObject* parent) : QWebEnginePage(&site.profile(), parent), site_(site) {
        // By itself the engine lets a page close only a window that a page has opened.
        scripts().insert(
            inEveryFrame(QString("if (window === top) window.close = () => void prompt('%1')").arg(kClose)));
    }

  protected:
    // Nobody would tell the box from one of the editor's own: a file picked there could be sent out, and one that was
    // to be replaced emptied.
    QStringList chooseFiles(FileSelectionMode, const QStringList&, const QStringList&) override { return {}; }
    bool acceptNavigationRequest(const QUrl& address, NavigationType, bool) override {
        if (!site_.fileOf(address).isEmpty()) emit site_.pageTurned();
        if (!Site::holds(address)) emit site_.refused(address);
        return Site::holds(address);
    }
    void javaScriptAlert(const QUrl&, const QString& text) override { ask(text, questions::Buttons::Ok); }
    bool javaScriptConfirm(const QUrl&, const QString& text) override {
        return ask(text, questions::Buttons::OkCancel);
    }
    bool javaScriptPrompt(const QUrl&, const QString& text, const QString&, QString*) override {
        if (text == kClose) emit windowCloseRequested();
        return false;
    }

  private:
    // A page that asks without end would keep the user from the whole program.
    bool ask(const QString& text, questions::Buttons buttons) {
        boxesInARow_ = row_.hasExpired() ? 1 : boxesInARow_ + 1;
        bool agreed = false;
        if (boxesInARow_ <= kMostBoxesInARow && !asking) {
            const QScopedValueRollback box(asking, true);
            agreed = questions::ask({ui::fromQt(text), "Preview", buttons}) == questions::Answer::Ok;
        }
        row_.setRemainingTime(kRowEndsAfter);
        return agreed;
    }

    Site& site_;
    QDeadlineTimer row_;
    int boxesInARow_ = 0;
};

View::View(Site& site, QWidget* parent) : QWebEngineView(parent), site_(site) {
    setPage(new Page(site, this));
    setContextMenuPolicy(Qt::NoContextMenu);
    setAcceptDrops(false);
    connect(page(), &QWebEnginePage::newWindowRequested, this, &View::openWindow);
}

View::~View() {
    closeOpenedWindows();
}

bool View::isAsking() {
    return asking;
}

void View::closeOpenedWindows() {
    qDeleteAll(findChildren<View*>(Qt::FindDirectChildrenOnly));
}

// The engine keeps that key to itself. One that is held down after it has closed something in the page does no more.
void View::closeAtEscape() {
    page()->scripts().insert(inEveryFrame(R"(addEventListener("keydown", event => {
        const mayClose = event.key === "Escape" && !event.repeat;
        if (mayClose) setTimeout(() => event.defaultPrevented || top.close());
    }))"));
}

// The engine hears the keys in a child of the view.
void View::childEvent(QChildEvent* event) {
    if (event->added()) event->child()->installEventFilter(this);
    QWebEngineView::childEvent(event);
}

// A page that gets a copied file with a paste can read it.
bool View::eventFilter(QObject* watched, QEvent* event) {
    const bool isKey = event->type() == QEvent::KeyPress || event->type() == QEvent::ShortcutOverride;
    if (isKey && pastes(*static_cast<QKeyEvent*>(event)) && isFileCopied()) return true;
    return QWebEngineView::eventFilter(watched, event);
}

// Only a click or key of the user opens anything.
void View::openWindow(QWebEngineNewWindowRequest& request) {
    const QUrl address = request.requestedUrl();
    if (!address.isEmpty() && !Site::holds(address)) {
        if (request.isUserInitiated() && isWebAddress(address)) return openOutside(address);
        return emit site_.refused(address);
    }
    if (!request.isUserInitiated()) return;
    if (const QString file = site_.fileOf(address); !file.isEmpty() && !Site::canShow(file)) {
        return emit site_.documentWanted(file);
    }
    auto* const opened = new View(site_, this);
    opened->setWindowFlag(Qt::Window);
    opened->setAttribute(Qt::WA_DeleteOnClose);
    const QSize wish = request.requestedGeometry().size();
    opened->resize(wish.isEmpty() ? kWindowSize : wish.expandedTo(kLeastWindowSize));
    opened->move(window()->geometry().center() - opened->rect().center());
    opened->setWindowTitle("Preview");
    connect(opened->page(), &QWebEnginePage::windowCloseRequested, opened, &QWidget::close);
    request.openIn(opened->page());
    opened->show();
}

bool isWebAddress(const QUrl& address) {
    return QStringList{"http", "https", "mailto"}.contains(address.scheme());
}

void openOutside(const QUrl& address) {
    if (QDesktopServices::openUrl(address)) return;
    const QString shown = address.toDisplayString(QUrl::PreferLocalFile);
    questions::ask(
        {"Could not open " + ui::fromQt(shown), "Warning", questions::Buttons::Ok, questions::Icon::Warning});
}
