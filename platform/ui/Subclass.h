// Lets an owner see the events of a window that is not its own: before the window handles them, after that, or both.
// No command uses it.
#pragma once

#include <QEvent>
#include <QPointer>
#include <QWidget>
#include <set>

class ISubclass {
  public:
    virtual ~ISubclass() = default;
    // With `bHandled` set before the window's turn, the event ends here.
    virtual void Proc(bool bBefore, bool& bHandled, QWidget& window, QEvent& event) = 0;
};

class cSubclass : public QObject {
  public:
    enum When { After = 1, Before = 2, BeforeAndAfter = 3 };
    static constexpr int kEveryMsg = -1;

    // Messages are the types of events (QEvent::Type).
    void AddMsg(int uMsg, When when);
    void DelMsg(int uMsg, When when);

    // The owner must outlive the watch. False while a window is watched already.
    bool Subclass(QWidget* window, ISubclass* owner);
    bool UnSubclass();
    // What the window itself does with an event.
    bool CallOrigWndProc(QEvent& event);

  protected:
    bool eventFilter(QObject* watched, QEvent* event) override;

  private:
    struct Messages {
        bool every = false;
        std::set<int> chosen;

        void add(int uMsg);
        void remove(int uMsg);
        bool has(int uMsg) const { return every || chosen.contains(uMsg); }
    };

    QPointer<QWidget> window_;
    ISubclass* owner_ = nullptr;
    Messages before_;
    Messages after_;
};
