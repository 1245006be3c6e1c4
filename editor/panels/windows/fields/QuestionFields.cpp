#include "editor/panels/windows/fields/QuestionFields.h"

#include "catalogue/ChoiceLabels.h"
#include "editor/panels/windows/fields/FileFields.h"

void configurationFields(PanelFrame& frame, const Field<Integer>& lockMode, const Field<Integer>& countsToScore) {
    frame.choice("", rowsOf(kLockModes), lockMode);
    frame.beside().check("Assessment Question - Record Response", countsToScore);
}

void questionPicture(Panel& panel, const Field<PageImage>& image) {
    PanelFrame& frame = panel.frame(pictureCaption(garrDesignSizes[SIZE_QUESTION].iHalfWidth));
    pictureFields(frame, "", image, {.row = SIZE_QUESTION});
}
