#include "editor/panels/windows/PagePanel.h"
#include "editor/panels/windows/fields/FileFields.h"

void layOut(PagePanel<MOVIE>& panel) {
    new FileField(panel.frame("Select Video File"), "", panel.page[&MOVIERecord::stVideoFile], kVideoFiles);
    panel.frame("Text").richText("", panel.page[&MOVIERecord::stText]);
}
