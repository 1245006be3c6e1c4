#include "richtext/LinkDialog.h"

#include <QDialogButtonBox>
#include <QGridLayout>
#include <QGroupBox>
#include <QRegularExpression>
#include <QVBoxLayout>
#include <array>

#include "platform/files/Files.h"
#include "platform/rtf/LinkTargets.h"
#include "platform/ui/Text.h"
#include "richtext/Links.h"

using namespace Declares;

namespace {

constexpr std::array kKinds = {"Include a File", "Link to a File", "Link to a Website", "Email Link"};
constexpr std::array kDescriptions = {
    "Use this option if you want to copy a file into your project. Choosing this option will ensure that your file is "
    "always available to your users but it will not update if you change the original file.",
    "Use this option to link to a file that is frequently updated and resides on a shared network drive. All users "
    "must be able to access this file via the same drive letter. Any changes to the file will be seen by all your "
    "users.",
    "Use this option to link to a web page or other document that is on an internet or intranet site.",
    "Use this option to add a mailto link to an email address. This will start a new email when clicked by the user."};

// Goes on behind what it holds, such as the "http://" of a website.
class LocationBox : public QLineEdit {
  protected:
    void focusInEvent(QFocusEvent* event) override {
        QLineEdit::focusInEvent(event);
        end(false);
    }
};

std::nullopt_t refused(const char* text) {
    questions::ask({text, "Warning", questions::Buttons::Ok, questions::Icon::Information});
    return std::nullopt;
}

bool isWanted(bool fileExists) {
    return fileExists || questions::confirm("This file does not appear to Exist\r\nDo you wish to still use it?",
                                            "File Doesn't exist");
}

}  // namespace

LinkForm::LinkForm(std::string name, QWidget* owner) : Dialog(std::move(name), "Enter New Link", owner) {
    layOut();
    on(&Option1, &ui::OptionGroup::changed, "Radio Button", [this] { kindChosen(); });
    on(txtCap, &QLineEdit::textChanged, "Caption Change", [this] { CheckFields(); });
    on(txtLoc, &QLineEdit::textChanged, "Location Change", [this] {
        // An address that is pasted behind the "http://" brings its own scheme.
        static const QRegularExpression kFirstOfTwo("^\\s*http://\\s*(?=[A-Za-z]+://)");
        if (txtLoc->text().contains(kFirstOfTwo)) txtLoc->setText(txtLoc->text().remove(kFirstOfTwo));
        CheckFields();
    });
    on(cmdBrow, &QPushButton::clicked, "Browser", [this] { browse(); });
    on(CancelButton, &QPushButton::clicked, "Cancel button", [this] { finish("Cancel"); });
    on(OKButton, &QPushButton::clicked, "Ok button", [this] {
        if (isComplete()) finish("OK");
    });
}

void LinkForm::layOut() {
    auto* kinds = new QGroupBox("Type of Link");
    auto* kindsInside = new QVBoxLayout(kinds);
    for (const char* kind : kKinds) kindsInside->addWidget(Option1.add(kind));
    lblDesc = new ui::Label;
    lblDesc->setWordWrap(true);
    lblDesc->setAlignment(Qt::AlignTop);
    lblDesc->setMinimumWidth(40 * fontMetrics().averageCharWidth());

    txtCap = new QLineEdit;
    txtLoc = new LocationBox;
    auto* captionLabel = new ui::Label("Caption");
    auto* locationLabel = new ui::Label("Location");
    captionLabel->setField(txtCap);
    locationLabel->setField(txtLoc);
    cmdBrow = new QPushButton("Browse");
    cmdBrow->setAutoDefault(false);

    auto* buttons = new QDialogButtonBox(QDialogButtonBox::Ok | QDialogButtonBox::Cancel);
    OKButton = buttons->button(QDialogButtonBox::Ok);
    CancelButton = buttons->button(QDialogButtonBox::Cancel);
    OKButton->setEnabled(false);

    auto* inside = new QGridLayout(this);
    inside->addWidget(kinds, 0, 0);
    inside->addWidget(lblDesc, 0, 1, 1, 2);
    inside->addWidget(captionLabel, 1, 0);
    inside->addWidget(txtCap, 2, 0, 1, 3);
    inside->addWidget(locationLabel, 3, 0);
    inside->addWidget(txtLoc, 4, 0, 1, 2);
    inside->addWidget(cmdBrow, 4, 2);
    inside->addWidget(buttons, 5, 0, 1, 3);
    inside->setColumnStretch(1, 1);
}

void LinkForm::onLoad() {
    txtLoc->setText(shownTarget(pub_stLoc));
    txtCap->setText(pub_stCap);
    txtCap->setFocus();
    txtCap->selectAll();
    if (!pub_stCaption.isEmpty()) setWindowTitle("Edit Link : " + txtCap->text());
    Option1.setValue(pub_iRad);
}

void LinkForm::kindChosen() {
    const int kind = Option1.value();
    cmdBrow->setEnabled(kind == kIncludedFile || kind == kFile);
    lblDesc->setCaption(kDescriptions[kind]);
    const QString location = txtLoc->text();
    const qsizetype scheme = location.indexOf("://");
    if (kind == kWebsite && scheme < 0) txtLoc->setText("http://" + location);
    if (kind != kWebsite && scheme >= 0) txtLoc->setText(location.mid(scheme + 3));
}

void LinkForm::CheckFields() {
    const QString location = txtLoc->text();
    const bool complete = !txtCap->text().isEmpty() && location.trimmed().size() > location.indexOf("://") + 3;
    OKButton->setEnabled(complete);
    OKButton->setToolTip(complete ? "Click Here to Create the new Link to: " + location.toHtmlEscaped()
                                  : "Both fields need to be completed to create a new link");
}

void LinkForm::browse() {
    CD.title = "Open link to ...";
    questions::asker().openFile(CD);
    if (!CD.fileName.empty())
        txtLoc->setText(ui::readable(Option1.value() == kFile ? files::shown(CD.fileName) : CD.fileTitle));
}

dlgLinks::dlgLinks(QWidget* owner) : LinkForm("dlgLinks", owner) {}

bool dlgLinks::EnteredCorrectly() {
    if (txtCap->text().trimmed().isEmpty()) {
        refused("Please enter a caption.");
        txtCap->setFocus();
        return false;
    }
    pub_stCap = txtCap->text();
    const bool isUnchanged =
        Option1.value() == pub_iRad && txtLoc->text() == shownTarget(pub_stLoc) && CD.fileName.empty();
    if (isUnchanged && pub_iRad <= kFile) {
        pub_stRLoc = pub_iRad == kFile ? pub_stLoc : QString();
        return true;
    }
    if (Option1.value() == kWebsite) txtLoc->setText(txtLoc->text().trimmed().replace(' ', "%20"));
    const std::optional<Location> entered = location();
    if (!entered) return false;
    pub_iRad = Option1.value();
    pub_stLoc = entered->target;
    pub_stRLoc = entered->resolved;
    return true;
}

std::optional<dlgLinks::Location> dlgLinks::location() const {
    const QString typed = txtLoc->text();
    switch (Option1.value()) {
        case kEmail:
            if (!ValidateEmail(typed)) return refused("Please enter a valid Email Address.");
            return Location{typed};
        case kWebsite:
            if (!ValidateWebAddress(typed)) return refused("Please enter a valid Web Address.");
            // Without a scheme the target would be taken for a file.
            return Location{typed.contains("://") ? typed : "http://" + typed};
        case kFile: {
            const std::string path = ui::typedPath(typed);
            // A drive letter is one of the learners' machines, also where a program path knows it.
            const bool looksLikeOurs = typed.trimmed().mid(1, 1) == ":" && !files::toMachine(path).empty();
            if (!isWanted(!looksLikeOurs && files::exists(path))) return {};
            return Location{ui::toQt(looksLikeOurs ? richtext::foreignFileUrl(path) : path)};
        }
        default: {
            if (CD.fileName.empty()) return refused("Please select a valid file name.");
            const std::string name = files::nameFromMachine(typed.toStdString());
            const std::string path =
                files::joined(CD.fileName.substr(0, CD.fileName.size() - CD.fileTitle.size()), name);
            if (!isWanted(files::exists(path))) return {};
            return Location{ui::toQt(name), ui::toQt(path)};
        }
    }
}
