#include "richtext/Toolbar.h"

#include "platform/ui/Colours.h"
#include "richtext/ColourPicker.h"

Toolbar::Toolbar(TextView* text)
    : rtf(text), chkHyper(dress(new QToolButton, "@", "Add a hyper link")), lblViewDesc(new QLabel) {
    setMinimumHeight(32);  // in every view
    chkHyper->setFont(signFont(false, true, false));
    for (QToolButton* button : {chkItalic, chkBold, chkUnderline, lblColour, chkBullet, chkHyper})
        row->addWidget(button);
    row->addSpacing(6);
    row->addWidget(lblViewDesc, 1);
    lblViewDesc->setWordWrap(true);

    // Each click changes the text; the button then shows what came of it.
    const auto onClick = [this](QToolButton* button, auto work) {
        ui::on(button, &QToolButton::clicked, this, "fernBox", "Toolbar", [this, work] {
            work();
            followSelection();
        });
    };
    onClick(chkItalic, [this] { rtf->toggleItalic(); });
    onClick(chkBold, [this] { rtf->toggleBold(); });
    onClick(chkUnderline, [this] { rtf->toggleUnderline(); });
    onClick(lblColour, [this] { pickColour(); });
    onClick(chkBullet, [this] { rtf->toggleBullets(); });
    onClick(chkHyper, [this] { emit linkWanted(); });
    ui::on(rtf, &TextView::selected, this, "fernBox", "Selection", [this] { followSelection(); });
}

void Toolbar::showView(View view) {
    for (QToolButton* button : {chkItalic, chkBold, chkUnderline, lblColour, chkBullet}) {
        button->setVisible(view == kEditView);
    }
    chkHyper->setVisible(view == kLinksView);
    makeTabStop(view == kEditView ? chkItalic : chkHyper);
    const ViewLook& look = kViews[view];
    const QString rest = QString(look.description).mid(QString(look.title).size());
    QColor title = ui::colour(look.titleColour);
    if (palette().color(QPalette::WindowText).lightness() > palette().color(QPalette::Window).lightness()) {
        title.setHsl(title.hslHue(), title.hslSaturation(), 200);  // on a dark desktop
    }
    lblViewDesc->setText(QString("<span style='color:%1'>%2</span>%3").arg(title.name(), look.title, rest));
}

Long Toolbar::colourOfSelection() const {
    return std::max(rtf->common(&richtext::Format::colour).value_or(0), 0);
}

void Toolbar::followSelection() {
    showLook({.italic = rtf->common(&richtext::Format::italic),
              .bold = rtf->common(&richtext::Format::bold),
              .underline = rtf->common(&richtext::Format::underline),
              .bullet = rtf->commonBullet(),
              .colour = colourOfSelection()});
    chkHyper->setChecked(rtf->linkAtCaret().has_value());
}

void Toolbar::pickColour() {
    colSelect dialog(this);
    dialog.load();
    dialog.changeCol(colourOfSelection());
    if (modVorl::DisplayModal(dialog)) rtf->setColour(dialog.endCol);
}
