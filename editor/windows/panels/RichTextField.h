// A rich-text box that is bound to a field. A double click opens its text in the full-size editor.
#pragma once

#include "editor/windows/panels/Panel.h"
#include "richtext/FernBox.h"

class RichTextField : public fernBox {
  public:
    RichTextField(::Panel& panel, Field<std::string> field, bool missingWords);

  protected:
    void showEvent(QShowEvent* event) override;

  private:
    void loadPage_RTF();
    void storeText();
    void DoRTF_EditDisplay(bool missingWords);

    ::Panel& panel_;  // QFrame has a shape of that name
    Field<std::string> field_;
    // The field that the box shows, and its text when the box last read or wrote it. The field is only compared.
    const std::string* shownField_ = nullptr;
    std::string shownText_;
};
