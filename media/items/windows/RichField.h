// The rich text of a media dialog; it can be opened in full size.
#pragma once

#include <string>

#include "media/MediaSelection.h"
#include "richtext/FernBox.h"

class RichField : public fernBox {
  public:
    RichField(const std::string& richText, const MediaPlace& place);
    // The given text to the byte while it is unchanged; "" for one of nothing but blanks.
    std::string stored() const;

  private:
    std::string given_, asLoaded_;
};
