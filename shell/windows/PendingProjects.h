// Asks whether the program is to end as soon as the busy projects are ready.
#pragma once

#include <string>
#include <vector>

#include "platform/ui/Form.h"

class dlgPending : public ui::Dialog {
  public:
    explicit dlgPending(const std::vector<std::string>& projects);
};
