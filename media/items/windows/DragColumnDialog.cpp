#include "media/items/windows/DragColumnDialog.h"

#include "common/Paths.h"
#include "designs/windows/ColourChoice.h"
#include "media/windows/MediaControls.h"
#include "platform/ui/ChoiceDialog.h"
#include "platform/ui/Colours.h"

namespace {

enum Shading : Integer { kNoBackground, kBackgroundShade };

// A button takes no colour of its own in every style, so it shows it as its picture.
void showColour(QPushButton& box, Long colour) {
    QPixmap swatch(box.iconSize());
    swatch.fill(ui::colour(colour));
    box.setIcon(swatch);
}

class cvDlgDragColumn : public ui::ChoiceDialog {
  public:
    cvDlgDragColumn(DRAGDROPColumnRecord given, const MediaPlace& place)
        : ChoiceDialog("Drag Drop Column Editor", "Drag Drop Column Editor"), edited(std::move(given)) {
        QBoxLayout* const row = frame(*column, "Background Image");
        row->addWidget(&lbl_picFrame_file, 1);
        row->addWidget(button("Browse", "DoFileSelect", [this, &place] {
            if (place.selectFromUserImages(kImageFilter, "a picture", edited.stImg)) showImage();
        }));
        row->addWidget(button("Reset", "cmd_picFrame_reset_Click", [this] {
            edited.stImg.clear();
            showImage();
        }));
        addShade("Heading Colour", edited.iBgShade, edited.lBgShade);
        addShade("Column Colour", edited.iColShade, edited.lColShade);
        addButtons();
        findChild<QDialogButtonBox*>()->button(QDialogButtonBox::Cancel)->setText("&Cancel");
        showImage();
    }

    DRAGDROPColumnRecord edited;

  private:
    void showImage() {
        lbl_picFrame_file.showName(modMain::GetFileNameOfPath(edited.stImg));
        ui::setHint(&lbl_picFrame_file, edited.stImg);
    }

    // A project file may hold any number as the switch; it stays until the user chooses the other option.
    void addShade(const char* caption, Integer& shading, Long& colour) {
        QBoxLayout* const row = frame(*column, caption);
        auto* const optCol1 = new ui::OptionGroup(this);
        for (const char* option : {"No Background", "Background Shade"}) row->addWidget(optCol1->add(option));
        QPushButton& box = addColourBox(*row, caption, colour);
        row->addStretch();
        optCol1->setValue(shading == kNoBackground ? kNoBackground : kBackgroundShade);
        box.setVisible(shading != kNoBackground);
        on(optCol1, &ui::OptionGroup::changed, "optCol1_Click", [optCol1, &shading, &box] {
            shading = number::toInteger(optCol1->value());
            box.setVisible(shading != kNoBackground);
        });
    }

    QPushButton& addColourBox(QBoxLayout& row, const char* name, Long& colour) {
        auto* const box = new QPushButton;
        row.addWidget(box);
        box->setAccessibleName(name);
        box->setIconSize({3 * fontMetrics().height(), fontMetrics().height()});
        QSizePolicy room = box->sizePolicy();
        room.setRetainSizeWhenHidden(true);
        box->setSizePolicy(room);
        showColour(*box, colour);
        on(box, &QPushButton::clicked, "PickShadeColour", [box, &colour] {
            if (modColour::DoTheColours(colour)) showColour(*box, colour);
        });
        return *box;
    }

    FileLabel lbl_picFrame_file{"No Source Selected"};
};

}  // namespace

bool editDragColumn(DRAGDROPColumnRecord& column, const MediaPlace& place) {
    cvDlgDragColumn form(column, place);
    if (!modVorl::DisplayModal(form)) return false;
    column = form.edited;
    return true;
}
