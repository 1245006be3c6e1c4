#include "common/Reporter.h"
#include "common/windows/PageOrientations.h"
#include "editor/panels/PageFiles.h"
#include "editor/panels/windows/PagePanel.h"
#include "editor/panels/windows/fields/ListField.h"
#include "editor/panels/windows/fields/OrientationField.h"
#include "media/items/Playlist.h"
#include "media/items/windows/JukeboxDialog.h"

using namespace modPage_JUKEBOX;

namespace {

void fill_orientation_combo_JUKEBOX(ui::ComboBox& list) {
    modMain::gPageOrientation_PopulateCombo(list, 5);
}

void playlistFrame(PagePanel<JUKEBOX>& panel) {
    Project& project = panel.open().project;
    auto* const lst_media = new ListField(panel.frame("Media Playlist"), {"Item", "Type"}, 0, [&] {
        ListField::Rows rows;
        for (const auto& [text, kind] : DoPopSub_JUKEBOX(panel.owner(), project.arrJUKEBOXItems)) {
            rows.push_back({text, kind});
        }
        return rows;
    });
    const auto itemIn = [&](int row) { return findinsub_jukebox(panel.owner(), row, project.arrJUKEBOXItems); };
    const auto hasItem = [=](int row) { return row > 0 && itemIn(row) > 0; };
    const auto edit = [&](int position, int rowAfter) {
        const bool stored = show_dialog_jukebox(panel.owner(), position, project.arrJUKEBOXItems,
                                                project.arrJUKEBOXPictures, mediaPlace(panel.open()));
        return stored ? std::optional(rowAfter) : std::nullopt;
    };
    lst_media->command(
        "Add", [&](int) { return panel.owner() > 0; }, [=](int) { return edit(0, lst_media->count() + 1); });
    lst_media->askForRowWith(
        [](const std::string& command) { modVorl::ShowWarning("Please Select an Item to " + command + "."); });
    lst_media->setDefault(lst_media->command("Edit", hasItem, [=](int row) { return edit(itemIn(row), row); }));
    lst_media->command("Delete", hasItem, [=, &project](int row) {
        DoSingleDeleteSUB_JUKEBOX(itemIn(row), project.arrJUKEBOXItems, project.arrJUKEBOXPictures);
        return 0;
    });
}

}  // namespace

void layOut(PagePanel<JUKEBOX>& panel) {
    panel.frame("Text").richText("", panel.page[&JUKEBOXRecord::stText], {.share = 3});
    playlistFrame(panel);
    orientationField(panel.frame("Text and Graphic Orientation"), fill_orientation_combo_JUKEBOX,
                     panel.page[&JUKEBOXRecord::iOrientation]);
}
