#include "common/windows/PageOrientations.h"

#include "catalogue/PageStyles.h"

void modMain::gPageOrientation_PopulateCombo(ui::ComboBox& list, int maxCode) {
    list.clear();
    for (int code = 0; code <= maxCode && code < static_cast<int>(garrPageOrientations.size()); ++code) {
        list.add(garrPageOrientations[code], code);
    }
}
