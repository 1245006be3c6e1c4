#include "media/sound/recording/windows/FormatChooser.h"

#include <QListWidget>
#include <algorithm>

#include "platform/ui/ChoiceDialog.h"
#include "platform/ui/Controls.h"
#include "platform/ui/Text.h"

namespace {

class FormatChooser : public ui::ChoiceDialog {
  public:
    FormatChooser(const std::vector<OutputFormat>& offered, const OutputFormat& present, const std::string& title)
        : ChoiceDialog("FormatChooser", title) {
        auto* const label = new ui::Label("Format:");
        label->setField(&formats_);
        column->addWidget(label);
        column->addWidget(&formats_);
        column->addWidget(new ui::Label("Podcasts take MP3 only: choose MPEG Layer-3 for them."));
        addButtons();
        for (const OutputFormat& format : offered) formats_.addItem(ui::toQt(format.caption()));
        formats_.setMinimumHeight(formats_.sizeHintForRow(0) * formats_.count() + 2 * formats_.frameWidth());
        const auto found = std::ranges::find(offered, present);
        formats_.setCurrentRow(found == offered.end() ? 0 : static_cast<int>(found - offered.begin()));
        on(&formats_, &QListWidget::itemDoubleClicked, "Formats_DblClick", [this] { finish("OK"); });
    }

    int chosen() const { return formats_.currentRow(); }

  private:
    QListWidget formats_;
};

}  // namespace

std::optional<OutputFormat> chooseFormat(const std::vector<OutputFormat>& offered, const OutputFormat& present,
                                         const std::string& title) {
    FormatChooser form(offered, present, title);
    if (!modVorl::DisplayModal(form)) return std::nullopt;
    return offered.at(form.chosen());
}
