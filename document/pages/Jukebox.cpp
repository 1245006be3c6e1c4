#include "document/pages/Jukebox.h"

#include "document/pages/PageItems.h"

namespace modPage_JUKEBOX {

void DoSingleDeleteSUB_JUKEBOX(int position, Records<JUKEBOXItemRecord>& items,
                               Records<JUKEBOXPictureRecord>& pictures) {
    items::removeAt(items, position);
    for (int i = pictures.upperBound(); i >= 1; --i) {
        Integer& owner = pictures[i].iOwner;
        if (owner == position) {
            pictures.remove(i);
        } else if (owner > position) {
            --owner;
        }
    }
}

void DoSingleDeleteAux_JUKEBOX(int position, Records<JUKEBOXPictureRecord>& pictures) {
    items::removeAt(pictures, position);
}

}  // namespace modPage_JUKEBOX
