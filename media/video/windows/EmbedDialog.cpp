#include "media/video/windows/EmbedDialog.h"

#include <QClipboard>

#include "platform/Text.h"
#include "platform/ui/ChoiceDialog.h"
#include "platform/ui/Controls.h"
#include "platform/ui/Text.h"
#include "platform/ui/TextBox.h"

namespace {

class cvDlgEmbed : public ui::ChoiceDialog {
  public:
    explicit cvDlgEmbed(const std::string& given) : ChoiceDialog("cvDlgEmbed", "Enter Embed Code") {
        auto* const label = new ui::Label("Please enter the embed code for the video");
        column->addWidget(label);
        column->addWidget(&txt_embed);
        label->setField(&txt_embed);
        txt_embed.setMinimumWidth(kShownCharacters * fontMetrics().averageCharWidth());
        addButtons({button("Paste", "cmd_action_Click", [this] { paste(); })});

        EnableOK(false);
        on(&txt_embed, &ui::TextArea::changed, "txt_embed_Change", [this] { EnableOK(!text::isBlank(stEmbed())); });
        on(ui::events(&txt_embed), &ui::WidgetEvents::gotFocus, "txt_embed_GotFocus",
           [this] { txt_embed.selectAll(); });
        txt_embed.setText(given);
        txt_embed.selectAll();  // it has the focus from the start
    }

    const std::string& stEmbed() const { return txt_embed.text(); }

  private:
    static constexpr int kShownCharacters = 64;

    void paste() {
        const QString pasted = ui::admitted(QApplication::clipboard()->text(), &txt_embed);
        if (pasted.trimmed().isEmpty()) return;
        txt_embed.selectAll();
        txt_embed.insertPlainText(pasted);
    }

    ui::TextArea txt_embed;
};

}  // namespace

bool editEmbedCode(std::string& stEmbed) {
    cvDlgEmbed form(stEmbed);
    if (!modVorl::DisplayModal(form)) return false;
    stEmbed = form.stEmbed();
    return true;
}
