// The program under a session manager, which the test plays: what its windows do when the user logs out.
#include <gtest/gtest.h>

#include <QProcess>
#include <vector>

#include "platform/ui/Form.h"

// Last, since it defines names such as Bool.
#include <X11/SM/SMlib.h>

extern "C" int _IceTransNoListen(const char* transport);

namespace {

constexpr char kInSession[] = "BRISA_IN_SESSION";

bool inGnome = true, refused = false;

// Logs out until the program agrees. GNOME then ends the session; another desktop waits on, for another program.
Status manage(SmsConn, SmPointer, unsigned long* mask, SmsCallbacks* on, char**) {
    *mask = ~0UL;
    *on = {};
    on->register_client.callback = [](SmsConn program, SmPointer, char*) {
        char id[] = "program";
        SmsRegisterClientReply(program, id);
        SmsSaveYourself(program, SmSaveGlobal, True, SmInteractStyleAny, False);
        return True;
    };
    on->interact_request.callback = [](SmsConn program, SmPointer, int) { SmsInteract(program); };
    on->interact_done.callback = [](SmsConn, SmPointer, Bool cancelled) { refused = cancelled; };
    on->save_yourself_done.callback = [](SmsConn program, SmPointer, Bool) {
        if (!std::exchange(refused, false)) return inGnome ? SmsDie(program) : void();
        SmsShutdownCancelled(program);
        SmsSaveYourself(program, SmSaveGlobal, True, SmInteractStyleAny, False);
    };
    on->set_properties.callback = [](SmsConn, SmPointer, int, SmProp**) {};
    on->delete_properties.callback = [](SmsConn, SmPointer, int, char**) {};
    on->close_connection.callback = [](SmsConn, SmPointer, int, char**) {};
    return True;
}

// Runs this test once more, on a screen and in a session of each kind.
void runInSession() {
    for (const char* transport : {"tcp", "unix"}) _IceTransNoListen(transport);  // leaves the one without a file
    IceSetIOErrorHandler([](IceConn) {});
    const IceHostBasedAuthProc anybody = [](char*) { return True; };
    IceListenObj* door = nullptr;
    int count = 0;
    char error[256] = "";
    ASSERT_TRUE(SmsInitialize("", "", manage, nullptr, anybody, sizeof error, error)) << error;
    ASSERT_TRUE(IceListenForConnections(&count, &door, sizeof error, error)) << error;
    IceSetHostBasedAuthProc(*door, anybody);

    for (const char* desktop : {"ubuntu:GNOME", "X-Cinnamon"}) {
        SCOPED_TRACE(desktop);
        inGnome = QString(desktop).contains("GNOME");
        QProcess program;
        program.setProcessChannelMode(QProcess::ForwardedChannels);
        program.start("env", {QString("SESSION_MANAGER=") + IceComposeNetworkIdList(count, door),
                              QString("XDG_CURRENT_DESKTOP=") + desktop, QString(kInSession) + "=1",
                              "QT_QPA_PLATFORM=xcb", "xvfb-run", "-a", QApplication::applicationFilePath(),
                              "--gtest_filter=Logout.*"});
        IceAcceptStatus status;
        const IceConn connection = IceAcceptConnection(*door, &status);
        while (IceProcessMessages(connection, nullptr, nullptr) == IceProcessMessagesSuccess) {
        }
        EXPECT_TRUE(program.waitForFinished());
        EXPECT_EQ(program.exitCode(), 0);
    }
}

// Has a dialog open, and changes after that.
class Unsaved : public QWidget, public ui::Form {
  public:
    Unsaved() : Form(this, "frmUnsaved") { dialog_.open(); }
    std::vector<ui::Cause> causes;

  protected:
    bool mayClose(ui::Cause cause) override {
        causes.push_back(cause);
        if (causes.size() == 2) dialog_.close();
        return causes.size() > 3;
    }

  private:
    QDialog dialog_{this};
};

}  // namespace

TEST(Logout, IsRefusedAtOnceWhereAQuestionIsOpenAndClosesNothingBeforeTheSessionEnds) {
    if (!qEnvironmentVariableIsSet(kInSession)) return runInSession();
    Unsaved window;
    EXPECT_TRUE(window.load());
    window.show();
    QApplication::exec();  // until the session ends, or the program by itself
    using enum ui::Cause;
    EXPECT_EQ(window.causes, (std::vector{System, System, CloseBox, System, System}));
    EXPECT_FALSE(window.isLoaded());
}
