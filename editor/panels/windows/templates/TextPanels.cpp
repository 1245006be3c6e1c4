#include "editor/panels/windows/PagePanel.h"

void layOut(PagePanel<INTRO>& panel) {
    panel.frame("Page Text").richText("", panel.page[&INTRORecord::stText]);
}

void layOut(PagePanel<TEXT>& panel) {
    panel.frame("Left Side Text").richText("", panel.page[&TEXTRecord::stText1]);
    panel.frameBeside("Right Side Text").richText("", panel.page[&TEXTRecord::stText2]);
}
