// A rich-text box that is bound to a field. Its text can be opened in the full-size editor.
#pragma once

#include "editor/panels/windows/Binding.h"
#include "richtext/FernBox.h"

class RichTextField : public fernBox {
  public:
    RichTextField(Binding& panel, Field<std::string> field, bool missingWords);

  protected:
    void showEvent(QShowEvent* event) override;

  private:
    void loadPage_RTF();
    void storeText();
    void DoRTF_EditDisplay(bool missingWords);

    Binding& panel_;
    Field<std::string> field_;
    std::optional<std::string> shownText_;  // of the field, when the box last read or wrote it
};
