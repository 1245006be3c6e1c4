#include "platform/browser/Engine.h"

#include <sched.h>
#include <sys/wait.h>
#include <unistd.h>

#include <QLoggingCategory>
#include <QQuickWindow>
#include <QWebEngineProfile>
#include <utility>

#include "platform/Errors.h"
#include "platform/browser/Site.h"

namespace {

// The engine locks its pages into a user namespace. Some machines allow none.
bool hasNamespaces() {
    const pid_t child = ::fork();
    if (child == 0) ::_exit(::unshare(CLONE_NEWUSER | CLONE_NEWPID | CLONE_NEWNET) == 0 ? 0 : 1);
    int status = 1;
    while (child > 0 && ::waitpid(child, &status, 0) < 0 && errno == EINTR) {
    }
    return status == 0;
}

void checkSandbox() {
    if (qEnvironmentVariableIsSet("QTWEBENGINE_DISABLE_SANDBOX")) return;  // the engine's own switch
    const std::string refusal = "The preview keeps the pages of a course in a sandbox, which ";
    if (::geteuid() == 0) {
        throw RuntimeError(errors::kOwnText, refusal + "does not work for root. Start the program as another user.");
    }
    if (!hasNamespaces()) {
        throw RuntimeError(errors::kOwnText, refusal + "needs user namespaces. This machine does not allow them.");
    }
}

// Not every way to the network passes a site's fence: the sockets of shared workers, WebTransport and WebRTC do not.
// The engine takes its flags from the environment, where no program that we start later is to find them.
void startWithoutNetwork() {
    constexpr char kVariable[] = "QTWEBENGINE_CHROMIUM_FLAGS";
    const QByteArray usersOwn = qgetenv(kVariable);
    qputenv(kVariable, usersOwn + R"( --host-resolver-rules="MAP * ~NOTFOUND")"
                                  " --force-webrtc-ip-handling-policy=disable_non_proxied_udp");
    QWebEngineProfile::defaultProfile();  // the first profile starts the engine
    usersOwn.isEmpty() ? qunsetenv(kVariable) : qputenv(kVariable, usersOwn);
}

}  // namespace

void startEngine() {
    checkSandbox();
    static bool started = false;
    if (std::exchange(started, true)) return;
    // Pages are painted like any other widget. With OpenGL, Qt would destroy the program's window and make it anew for
    // the first page, and a machine without a driver would show none.
    QQuickWindow::setGraphicsApi(QSGRendererInterface::Software);
    QLoggingCategory::setFilterRules("qt.webenginecontext.info=false");  // twenty lines on how it has started
    Site::registerScheme();
    startWithoutNetwork();
}
