#include "editor/windows/panels/FileFields.h"
#include "editor/windows/panels/PagePanel.h"

void layOut(PagePanel<MOVIE>& panel) {
    new FileField(panel.frame("Select Video File"), "", panel.page[&MOVIERecord::stVideoFile], kVideoFiles);
    panel.frame("Text").richText("", panel.page[&MOVIERecord::stText]);
}
