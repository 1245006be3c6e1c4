// The bar above the text: its buttons format the selection, or insert and edit links.
#pragma once

#include <QLabel>

#include "richtext/FormatButtons.h"
#include "richtext/TextView.h"
#include "richtext/Views.h"

class Toolbar : public FormatButtons {
    Q_OBJECT
  public:
    explicit Toolbar(TextView* text);

    // Offers what the view allows, and describes it.
    void showView(View view);

  signals:
    void linkWanted();

  private:
    Long colourOfSelection() const;
    void followSelection();
    void pickColour();

    TextView* rtf;
    QToolButton* chkHyper;
    QLabel* lblViewDesc;
};
