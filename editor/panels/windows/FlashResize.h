// Asks in which size a page shows its Flash movie.
#pragma once

#include <QTabWidget>

#include "editor/panels/FlashSizes.h"
#include "editor/panels/PageFiles.h"
#include "platform/ui/ChoiceDialog.h"
#include "platform/ui/ItemViews.h"

class cvFlashResize : public ui::ChoiceDialog {
  public:
    // `present` is the size that the page has now; a row of that size is ticked.
    cvFlashResize(const std::string& file, int banner, const Dimensions& movie, FlashSize present);

    // After OK.
    FlashSize chosen() const { return chosen_; }

  private:
    struct Offer {
        ui::ListView* list;
        int row;
        FlashSize size;
    };
    void addList(const char* caption, const std::vector<FlashSizes::Row>& rows, FlashSize present);
    bool SaveDetails() override;

    FlashSizes sizes_;
    QTabWidget SSTab1;
    std::vector<Offer> offers_;
    FlashSize chosen_;
};
