// Asks for one link: its kind, caption and location.
#pragma once

#include <QLineEdit>
#include <QPushButton>
#include <optional>

#include "platform/Questions.h"
#include "platform/ui/Controls.h"
#include "platform/ui/Form.h"

// What the link dialogs share. The opener sets the members before and reads them after "OK".
class LinkForm : public ui::Dialog {
    Q_OBJECT
  public:
    QString pub_stCap;      // the caption
    QString pub_stLoc;      // the location
    int pub_iRad = 0;       // the kind
    QString pub_stCaption;  // when not empty, the window names the caption of the link being edited

  protected:
    LinkForm(std::string name, QWidget* owner);
    void onLoad() override;
    virtual bool isComplete() = 0;

    ui::OptionGroup Option1;
    QLineEdit* txtCap;
    QLineEdit* txtLoc;
    questions::FileDialog CD;

  private:
    void layOut();
    void kindChosen();
    void CheckFields();
    void browse();

    ui::Label* lblDesc;
    QPushButton* cmdBrow;
    QPushButton* OKButton;
    QPushButton* CancelButton;
};

class dlgLinks : public LinkForm {
    Q_OBJECT
  public:
    explicit dlgLinks(QWidget* owner);

    QString pub_stRLoc;  // the location, of an included file its full path; empty when that file stays the same

  protected:
    bool isComplete() override { return EnteredCorrectly(); }

  private:
    struct Location {
        QString target;
        QString resolved = target;
    };
    bool EnteredCorrectly();
    // Nothing when the user has to change it.
    std::optional<Location> location() const;
};
