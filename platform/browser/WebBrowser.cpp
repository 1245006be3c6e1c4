// The browser: steers a view to the page that is wanted, and replaces a view whose page no longer answers.
#include <QBoxLayout>
#include <QFile>
#include <QFileInfo>
#include <QKeyEvent>
#include <QLabel>
#include <QPushButton>
#include <QTimer>
#include <QWebEngineLoadingInfo>
#include <algorithm>

#include "platform/browser/Engine.h"
#include "platform/browser/View.h"
#include "platform/files/Files.h"
#include "platform/ui/Browser.h"
#include "platform/ui/Text.h"

namespace {

constexpr std::chrono::seconds kTimeToAnswer(2), kTimeToLoad(10);
constexpr int kLongestAddress = 80;
constexpr int kScrollBar = 15;          // pixels, at every zoom
constexpr double kSmallestZoom = 0.25;  // the engine ignores a smaller one

QString machinePath(const std::string& path) {
    return QString::fromStdString(files::toMachine(path));
}

class WebBrowser : public ui::Browser {
  public:
    WebBrowser(const std::string& placeholder, QWidget* parent) : Browser(parent), site_(machinePath(placeholder)) {
        layOut();
        tmrPgLd.setSingleShot(true);
        connect(&tmrPgLd, &QTimer::timeout, this, &WebBrowser::timeOut);
        connect(&site_, &Site::refused, this, [this](const QUrl& address) {
            const QString shown = address.toDisplayString();
            tell("The preview opens nothing outside the course: " + shown.left(kLongestAddress) +
                     (shown.size() > kLongestAddress ? "..." : ""),
                 isWebAddress(address) ? address : QUrl());
        });
        connect(&site_, &Site::documentWanted, this, [this](const QString& file) {
            tell("The preview cannot show " + QFileInfo(file).fileName() +
                     ". \"Open Outside\" opens a copy. To correct the document, open the one in the project's folder.",
                 QUrl::fromLocalFile(file));
        });
        connect(&site_, &Site::pageTurned, this, [this] { tell(ownersNotice_); });
        connect(&openOutside_, &QPushButton::clicked, this, [this] {
            // What is saved in the preview's copy of a document is lost. Where it may not save, the other program asks
            // for a place.
            constexpr auto kReadOnly = QFile::ReadOwner | QFile::ReadGroup | QFile::ReadOther;
            if (offered_.isLocalFile()) QFile::setPermissions(offered_.toLocalFile(), kReadOnly);
            openOutside(offered_);
        });
        renewView();
        clear();
    }
    ~WebBrowser() override { delete std::exchange(view_, nullptr); }  // before its site

    void serve(const std::string& folder) override { site_.serve(machinePath(folder)); }
    void Navigate(const std::string& page, const std::string& script) override {
        want(site_.address(ui::toQt(page)), script);
    }
    void clear() override { want(Site::placeholder(), ""); }
    void execScript(const std::string& script, std::function<void(const QVariant&)> answer) override {
        view_->page()->runJavaScript(ui::toQt(script), std::move(answer));
    }
    void setMuted(bool muted) override {
        for (View* const view : findChildren<View*>()) view->page()->setAudioMuted(muted);
    }
    void setNotice(const std::string& text) override { tell(ownersNotice_ = ui::readable(text)); }
    void setLeastPageWidth(int pixels) override {
        leastPageWidth_ = pixels;
        zoomToFit();
    }

  protected:
    void resizeEvent(QResizeEvent*) override { zoomToFit(); }
    // The engine hands on the Escape that closes a drop-down list of the page.
    void keyPressEvent(QKeyEvent* event) override {
        event->setAccepted(event->key() == Qt::Key_Escape && !openOutside_.hasFocus());
    }

  private:
    enum class Waiting { ForNothing, ForAnswer, ForPage };

    void layOut() {
        notice_.setTextFormat(Qt::PlainText);
        notice_.setWordWrap(true);
        openOutside_.setAutoDefault(false);
        auto* row = new QHBoxLayout(&bar_);
        row->addWidget(&notice_, 1);
        row->addWidget(&openOutside_);
        auto* column = new QVBoxLayout(this);
        column->setContentsMargins({});
        column->setSpacing(0);
        column->addWidget(&bar_);
    }

    void zoomToFit() {
        if (leastPageWidth_ == 0) return;
        view_->setZoomFactor(std::clamp(1.0 * (width() - kScrollBar) / leastPageWidth_, kSmallestZoom, 1.0));
    }

    void tell(const QString& text, const QUrl& offered = {}) {
        offered_ = offered;
        notice_.setText(text);
        openOutside_.setVisible(!offered.isEmpty());
        bar_.setVisible(!text.isEmpty());
    }

    // A new view has a process of its own, and the engine ends that of the old one.
    void renewView() {
        delete std::exchange(view_, nullptr);
        view_ = new View(site_, this);
        view_->setAccessibleName("Preview");
        view_->closeAtEscape();
        static_cast<QBoxLayout*>(layout())->addWidget(view_, 1);
        setTabOrder(&openOutside_, view_);
        setFocusProxy(view_);
        zoomToFit();
        loading_ = loaded_ = QUrl();
        connect(view_->page(), &QWebEnginePage::loadingChanged, this, &WebBrowser::arrive);
        connect(view_, &View::printRequested, this, [this] { tell("Pages cannot be printed from the preview."); });
        connect(view_->page(), &QWebEnginePage::windowCloseRequested, this, &Browser::WindowClosing);
        connect(view_, &View::renderProcessTerminated, this, [this] { giveUp("The page has stopped working."); });
    }

    void wait(Waiting what) {
        waiting_ = what;
        what == Waiting::ForNothing ? tmrPgLd.stop()
                                    : tmrPgLd.start(what == Waiting::ForPage ? kTimeToLoad : kTimeToAnswer);
    }

    void want(const QUrl& address, const std::string& script) {
        wanted_ = address;
        script_ = script;
        ++wishes_;
        bPageLoadTimedOut = false;
        setNotice("");
        if (waiting_ == Waiting::ForNothing) goOn();
    }

    // One step at a time. A page that hangs would never let another one load, so it has to answer first.
    void goOn() {
        if (loaded_.isEmpty() && loading_.isEmpty()) return load();
        const bool isThere = loaded_ == wanted_ && view_->url().adjusted(QUrl::RemoveFragment) == wanted_;
        wait(Waiting::ForAnswer);
        execScript(isThere ? script_ + ";0" : "0", [this, isThere, asked = view_, wish = wishes_](const QVariant&) {
            if (view_ != asked || waiting_ != Waiting::ForAnswer) return;  // a view answers at its end, too
            if (!isThere) return load();
            wish == wishes_ ? wait(Waiting::ForNothing) : goOn();
        });
    }

    void load() {
        if (!View::isAsking()) view_->closeOpenedWindows();
        wait(Waiting::ForPage);
        loaded_ = QUrl();
        view_->load(loading_ = wanted_);
    }

    void arrive(const QWebEngineLoadingInfo& news) {
        const bool failed = news.status() == QWebEngineLoadingInfo::LoadFailedStatus;
        if (news.url() != loading_ || (!failed && news.status() != QWebEngineLoadingInfo::LoadSucceededStatus)) return;
        if (std::exchange(bPageLoadTimedOut, false)) tell(ownersNotice_);
        loaded_ = std::exchange(loading_, QUrl());
        if (!failed || loaded_ != wanted_) return goOn();
        giveUp("The page could not be loaded.");
    }

    void giveUp(const QString& reason) {
        loading_ = loaded_ = QUrl();
        wait(Waiting::ForNothing);
        tell(reason);
    }

    void timeOut() {
        if (View::isAsking()) return tmrPgLd.start();
        if (waiting_ == Waiting::ForPage && loading_ == wanted_) {
            bPageLoadTimedOut = true;
            wait(Waiting::ForNothing);
            return tell("The page has not loaded within 10 seconds.");
        }
        renewView();
        load();
    }

    Site site_;
    QWidget bar_;
    QLabel notice_;
    QPushButton openOutside_{"Open Outside"};
    QString ownersNotice_;  // comes back after those of the browser
    QUrl offered_;
    View* view_ = nullptr;
    int leastPageWidth_ = 0;

    QUrl wanted_, loading_, loaded_;
    std::string script_;
    int wishes_ = 0;
    Waiting waiting_ = Waiting::ForNothing;
    QTimer tmrPgLd;
    bool bPageLoadTimedOut = false;
};

}  // namespace

ui::Browser* makeBrowser(const std::string& placeholder, QWidget* parent) {
    startEngine();
    return new WebBrowser(placeholder, parent);
}
