// The dialog that sets the effects of a recording. Every slider writes into the chain at once.
#pragma once

#include "media/sound/effects/EffectsChain.h"

class QWidget;

namespace frmFXOpts {

void ShowEx(clsDSP& dsp, QWidget* Owner);

}  // namespace frmFXOpts
