#include "richtext/OlderLinkDialog.h"

#include "richtext/Links.h"

void OlderLinkDialog::onLoad() {
    LinkForm::onLoad();
    if (txtLoc->text().isEmpty()) Option1.setValue(Declares::kIncludedFile);
}

bool OlderLinkDialog::isComplete() {
    const bool isAddress = Declares::ValidateEmail(location());
    if (kind() >= 0 && (kind() != Declares::kEmail || isAddress)) return true;
    questions::ask({isAddress ? "There was an error adding this link,\r\nPlease check the enter information is in the "
                                "correct format"
                              : "There was an error adding this link:\r\nPlease enter a valid Link Validation.",
                    "Error in adding link", questions::Buttons::Ok, questions::Icon::Error});
    return false;
}
