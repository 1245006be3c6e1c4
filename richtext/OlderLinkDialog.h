// The former link dialog. It checks less, and leaves the opener's members alone. No command opens it.
#pragma once

#include "richtext/LinkDialog.h"

class OlderLinkDialog : public LinkForm {
    Q_OBJECT
  public:
    explicit OlderLinkDialog(QWidget* owner) : LinkForm("Dialog", owner) {}

    // What the user entered.
    QString caption() const { return txtCap->text(); }
    QString location() const { return txtLoc->text(); }
    int kind() const { return Option1.value(); }

  protected:
    void onLoad() override;
    bool isComplete() override;
};
