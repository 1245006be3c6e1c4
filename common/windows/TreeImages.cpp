#include "common/windows/TreeImages.h"

#include "catalogue/PageTemplates.h"
#include "platform/ui/Icons.h"

const ui::ImageList& treeImages() {
    static const ui::ImageList list = [] {
        ui::ImageList pictures;
        const int end = kFirstTemplateImage + static_cast<int>(garrPageTemplates.size());
        for (int i = 1; i < end; ++i) pictures.append(ui::icon(QString("tree-%1").arg(i)));
        return pictures;
    }();
    return list;
}
