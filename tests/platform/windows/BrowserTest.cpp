// The browser of the previews, with pages that try what they should not.
#include <gmock/gmock.h>
#include <unistd.h>

#include <QClipboard>
#include <QDesktopServices>
#include <QMimeData>
#include <QSignalSpy>

#include "platform/files/MachinePaths.h"
#include "tests/support/InBrowser.h"
#include "tests/support/InDialog.h"
#include "tests/support/Listener.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"

using testing::HasSubstr;

namespace {

// The desktop's other programs.
class Desktop : public QObject {
    Q_OBJECT
  public:
    Desktop() {
        for (const char* scheme : kSchemes) QDesktopServices::setUrlHandler(scheme, this, "open");
    }
    ~Desktop() override {
        for (const char* scheme : kSchemes) QDesktopServices::unsetUrlHandler(scheme);
    }
    std::vector<std::string> opened;
  public slots:
    void open(const QUrl& address) { opened.push_back(address.toString().toStdString()); }

  private:
    static constexpr const char* kSchemes[]{"http", "file", "mailto", "ssh"};
};

class Browser : public InPlaces {
  protected:
    Browser() {
        files::createFolders("C:\\Course\\in").orThrow();
        files::write("C:\\blank.htm", "<title>blank</title>").orThrow();
        put("plain.htm", "<title>plain</title>");
        browser.reset(ui::Browser::make("C:\\blank.htm", nullptr));
        browser->serve("C:\\Course\\");
        browser->resize(600, 400);
        browser->show();
    }
    static void put(const std::string& name, const std::string& text) {
        files::write("C:\\Course\\" + name, text).orThrow();
    }
    testing::AssertionResult shows(const std::string& title) { return comesTo(*browser, "document.title", title); }
    void open(const std::string& html) {
        const std::string title = "page" + std::to_string(++pages_) + ".htm";
        put(title, "<title>" + title + "</title>" + html);
        browser->Navigate(title);
        ASSERT_TRUE(comesTo(*browser, "document.readyState + document.title", "complete" + title));
    }
    // As the user does it.
    void follow(const std::string& link, const std::string& beside = "") {
        open("<a " + link + ">link</a>" + beside);
        browser->activateWindow();
        browser->setFocus();
        ASSERT_TRUE(comesTo(*browser, "(document.links[0].focus(), document.hasFocus())", "true"));
        QTest::keyClick(QApplication::focusWidget(), Qt::Key_Return);
    }
    bool comesToTell(const std::string& text) {
        return comesTrue([&] { return noticeOf(*browser).find(text) != std::string::npos; });
    }
    static int windows() { return std::ranges::count_if(QApplication::topLevelWidgets(), &QWidget::isVisible); }

    ScriptedQuestions user;
    Desktop desktop;
    std::unique_ptr<ui::Browser> browser;

  private:
    int pages_ = 0;
};

}  // namespace

TEST_F(Browser, PagesReachTheirFolderAndNothingElse) {
    const Listener server;
    const std::string secret = places.machine("home/Course secret.js");
    for (const char* name : {"in\\R&D #1 \xE9.js", "in\\a.js", "..\\Course secret.js"}) put(name, "0");
    std::filesystem::create_symlink(secret, places.machine("home/Course/link.js"));
    std::filesystem::create_symlink("..", places.machine("home/Course/up"));
    open(R"(<script>var results = {}; function reach(src) {
        const note = result => () => { results[src] = result };
        document.head.append(Object.assign(document.createElement("script"), { src, onload: note("read"), onerror: note("refused") }));
    }</script>)");
    const std::pair<std::string, const char*> cases[]{{"in/a.js", "read"},
                                                      {"in/R&D%20%231%20%C3%A9.js?v=2", "read"},
                                                      {"IN/a.js", "refused"},
                                                      {"in/A.js", "refused"},
                                                      {"in", "refused"},
                                                      {"../Course secret.js", "refused"},
                                                      {"..%2FCourse secret.js", "refused"},
                                                      {"./" + secret, "refused"},
                                                      {"link.js", "refused"},
                                                      {"up/Course secret.js", "refused"},
                                                      {"file://" + secret, "refused"},
                                                      {"http://" + server.host + "/a.js", "refused"}};
    for (const auto& [address, result] : cases) {
        valueIn(*browser, "reach('" + address + "')");
        EXPECT_TRUE(comesTo(*browser, "results['" + address + "']", result));
    }
    open("<link rel=preconnect href='http://" + server.host + "'><iframe src='http://" + server.host +
         "'></iframe><script>new WebSocket('ws://" + server.host + "').onclose = () => closed_ = true</script>");
    EXPECT_TRUE(comesTo(*browser, "closed_", "true"));
    EXPECT_FALSE(server.wasCalled());

    // These do not pass the fence. Each calls `end` when it has given up.
    const std::pair<int, const char*> ways[]{
        {SOCK_STREAM,
         "new SharedWorker(URL.createObjectURL(new Blob([`onconnect = event => new WebSocket('ws://${host}')"
         ".onclose = () => event.ports[0].postMessage(0)`]))).port.onmessage = end"},
        {SOCK_DGRAM, "new WebTransport(`https://${host}/`).ready.catch(end)"},
        {SOCK_DGRAM, "call({urls: `stun:${host}`})"},
        {SOCK_STREAM, "call({urls: `turn:${host}?transport=tcp`, username: 'a', credential: 'b'})"}};
    for (const auto& [type, script] : ways) {
        const Listener listener(type);
        open("<script>var host = '" + listener.host + R"(', ended = false, end = () => ended = true;
            function call(server) {
                window.line = new RTCPeerConnection({iceServers: [server]});
                line.onicegatheringstatechange = () => line.iceGatheringState == 'complete' && end();
                line.createDataChannel('');
                line.setLocalDescription();
            })" +
             script + "</script>");
        EXPECT_TRUE(comesTrue([&] { return listener.wasCalled() || valueIn(*browser, "ended") == "true"; })) << script;
        EXPECT_FALSE(listener.wasCalled()) << script;
    }
    EXPECT_FALSE(qgetenv("QTWEBENGINE_CHROMIUM_FLAGS").contains("NOTFOUND")) << "other programs would inherit it";
}

TEST_F(Browser, OnlyTheUserOpensAnythingOutside) {
    put("notes.docx", "PK");
    const std::pair<const char*, const char*> byScript[]{{"location = 'http://a.invalid/'", "http://a.invalid/"},
                                                         {"open('http://b.invalid/')", "http://b.invalid/"},

                                                         {"open('plain.htm'), location = 'notes.docx'", "notes.docx"}};
    for (const auto& [script, told] : byScript) {
        open("");
        valueIn(*browser, script);
        EXPECT_TRUE(comesToTell(told)) << script;
        EXPECT_TRUE(shows("page"));
    }
    follow("href=mailto:c@c.invalid");
    EXPECT_TRUE(comesToTell("c@c.invalid"));
    follow("target=_blank href='ssh://d.invalid'");
    EXPECT_TRUE(comesToTell("ssh://d.invalid"));
    EXPECT_FALSE(buttonOf(*browser, "Open Outside")->isVisible());
    follow("target=_blank href=notes.docx");
    EXPECT_TRUE(comesToTell("cannot show notes.docx"));
    EXPECT_EQ(windows(), 1);
    EXPECT_THAT(desktop.opened, testing::IsEmpty());

    press(*browser, "Open Outside");
    EXPECT_TRUE(files::isReadOnly(places.machine("home/Course/notes.docx"))) << "what is saved there is lost";
    follow("target=_blank href='http://e.invalid/'");
    EXPECT_TRUE(comesTrue([&] { return desktop.opened.size() > 1; }));
    EXPECT_THAT(desktop.opened, testing::ElementsAre(HasSubstr("/Course/notes.docx"), "http://e.invalid/"));
}

TEST_F(Browser, NoPageGetsAFileBoxOrADownload) {
    const std::string box = "<input id=box type=file onclick='setTimeout(() => tried = true)' ";
    for (const std::string kind : {"", "multiple", "webkitdirectory"}) {
        follow("href=# onclick='box.click()'", box + kind + ">");
        EXPECT_TRUE(comesTo(*browser, "tried", "true")) << kind;
        EXPECT_EQ(valueIn(*browser, "box.files.length"), "0") << kind;
    }
    for (const std::string picker : {"showOpenFilePicker", "showSaveFilePicker", "showDirectoryPicker"}) {
        const auto outcome = [&] {
            follow("href=# onclick='" + picker + "().then(() => tried = \"got\", error => tried = error.name)'");
            comesTrue([&] { return !valueIn(*browser, "tried").isEmpty(); });
            return valueIn(*browser, "tried").toStdString();
        };
        // The engine refuses a second box while it ends the one before.
        std::string name;
        comesTrue([&] { return (name = outcome()) != "NotAllowedError"; });
        EXPECT_EQ(name, "AbortError") << picker;
    }
    follow("download=a.txt href='data:text/plain,x' onclick='setTimeout(() => tried = true)'");
    EXPECT_TRUE(comesTo(*browser, "tried", "true"));
    EXPECT_EQ(windows(), 1);
    open("");  // Qt 6.8 ends the program when a browser closes within a moment of a click on a download
}

TEST_F(Browser, APasteBringsTextsButNoCopiedFile) {
    files::write("C:\\secret.txt", "secret").orThrow();
    const QUrl secret = QUrl::fromLocalFile(QString::fromStdString(places.machine("home/secret.txt")));
    for (const bool isFile : {true, false}) {
        auto* const copied = new QMimeData;
        isFile ? copied->setUrls({secret}) : copied->setText("a word");
        QGuiApplication::clipboard()->setMimeData(copied);
        for (const auto& [key, modifiers] : {std::pair(Qt::Key_V, Qt::KeyboardModifiers(Qt::ControlModifier)),
                                             {Qt::Key_V, Qt::ControlModifier | Qt::ShiftModifier},
                                             {Qt::Key_Insert, Qt::ShiftModifier}}) {
            open(R"(<textarea id=box onpaste='++pasted'></textarea><script>var pasted = 0, keys = 0;
                onkeyup = event => keys += event.key == 'a'</script>)");
            browser->activateWindow();
            browser->setFocus();
            ASSERT_TRUE(comesTo(*browser, "(box.focus(), document.hasFocus())", "true"));
            QTest::keyClick(QApplication::focusWidget(), key, modifiers);
            QTest::keyClick(QApplication::focusWidget(), Qt::Key_A);
            EXPECT_TRUE(comesTo(*browser, "keys", "1"));
            EXPECT_EQ(valueIn(*browser, "pasted"), isFile ? "0" : "1") << key << " " << modifiers;
        }
    }
}

TEST_F(Browser, IsSilentDuringARecording) {
    open("");
    const auto all = browser->findChildren<QObject*>();
    const QObject* const page =
        *std::ranges::find_if(all, [](QObject* each) { return each->inherits("QWebEnginePage"); });
    const auto isMuted = [&] { return page->property("audioMuted").toBool(); };
    {
        const ui::SilentBrowsers silence;
        EXPECT_TRUE(isMuted());
    }
    EXPECT_FALSE(isMuted());
}

TEST_F(Browser, AWindowThatAPageOpensKnowsItAndGoesWithIt) {
    put("popup.htm", "<script>opener.document.title = 'called'</script>");
    follow("href=# onclick=\"window.open('popup.htm'); return false\"");
    EXPECT_TRUE(shows("called"));
    EXPECT_EQ(windows(), 2);
    browser->clear();
    EXPECT_TRUE(shows("blank"));
    EXPECT_EQ(windows(), 1);
}

TEST_F(Browser, ForgetsWhatItReadBeforeTheFolderChanged) {
    put("styled.htm", "<link rel=stylesheet href=a.css><body>");
    for (const std::string colour : {"rgb(1, 2, 3)", "rgb(4, 5, 6)"}) {
        put("a.css", "body { color: " + colour + " }");
        browser->serve("C:\\Course\\");
        browser->Navigate("styled.htm");
        EXPECT_TRUE(comesTo(*browser, "getComputedStyle(document.body).color", colour));
    }
}

TEST_F(Browser, SeeksInASoundThatIsTooLongToBeReadAhead) {
    // The head of a WAV file with 256 MB of sound: 8,000 samples a second, of one byte each.
    using namespace std::string_literals;
    put("long.wav", "RIFF$\0\0\x10WAVEfmt \x10\0\0\0\1\0\1\0@\x1F\0\0@\x1F\0\0\1\0\x08\0data\0\0\0\x10"s);
    std::filesystem::resize_file(places.machine("home/Course/long.wav"), 44 + 0x10000000);
    open("<audio id=sound src=long.wav onloadedmetadata='currentTime = 30000; play()'></audio>");
    EXPECT_TRUE(comesTo(*browser, "sound.played.start(0) >= 29999 && sound.currentTime > 30000", "true"));
}

TEST_F(Browser, TheLastOfManyWishesWins) {
    for (int wish = 0; wish < 30; ++wish) {
        wish % 3 ? browser->Navigate("plain.htm", "document.title = " + std::to_string(wish)) : browser->clear();
        QTest::qWait(wish);
    }
    EXPECT_TRUE(shows("29"));
}

TEST_F(Browser, GoesOnAfterAPageThatHangs) {
    open("");
    browser->execScript("for (;;);", [](const QVariant&) {});
    browser->Navigate("plain.htm", "document.title = 'after a loop'");
    EXPECT_TRUE(shows("after a loop"));

    put("endless.htm", "<script>for (;;);</script>");
    browser->Navigate("endless.htm");
    EXPECT_TRUE(comesToTell("within 10 seconds"));
    browser->Navigate("plain.htm", "document.title = 'after a time-out'");
    EXPECT_TRUE(shows("after a time-out"));
    EXPECT_EQ(noticeOf(*browser), "");
}

TEST_F(Browser, PassesQuestionsOnButNotWithoutEnd) {
    open("");
    user.expect("first").expect("second", questions::Answer::Cancel).expect("again");
    browser->execScript(
        "let answers = [confirm('first'), confirm('second')];"
        "for (let i = 0; i < 5; ++i) alert('again');"
        "document.title = answers",
        [](const QVariant&) {});
    EXPECT_TRUE(shows("true,false"));
}

TEST(BrowserEngine, RefusesRootInsteadOfEndingTheProgram) {
    if (::geteuid() != 0) GTEST_SKIP() << "only root meets this";
    qunsetenv("QTWEBENGINE_DISABLE_SANDBOX");
    EXPECT_THAT([] { ui::Browser::make("", nullptr); }, testing::ThrowsMessage<RuntimeError>(HasSubstr("root")));
    qputenv("QTWEBENGINE_DISABLE_SANDBOX", "1");
}

#include "BrowserTest.moc"
