#include "document/pages/Jukebox.h"

#include "document/pages/PageItems.h"

namespace modPage_JUKEBOX {

void DoSingleDeleteSUB_JUKEBOX(int position, Records<JUKEBOXItemRecord>& items,
                               Records<JUKEBOXPictureRecord>& pictures) {
    items::removeAt(items, position);
    for (int i = pictures.upperBound(); i >= 1; --i) {
        if (pictures[i].iOwner == position) DoSingleDeleteAux_JUKEBOX(i, pictures);
    }
    for (JUKEBOXPictureRecord& picture : pictures) {
        if (picture.iOwner > position) --picture.iOwner;
    }
}

void DoSingleDeleteAux_JUKEBOX(int position, Records<JUKEBOXPictureRecord>& pictures) {
    items::removeAt(pictures, position);
}

}  // namespace modPage_JUKEBOX
