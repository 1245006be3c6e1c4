// What the panels of questions share.
#pragma once

#include "editor/panels/windows/Panel.h"
#include "editor/panels/windows/fields/Tabs.h"

// How the page locks the course's buttons, and whether it counts.
void configurationFields(PanelFrame& frame, const Field<Integer>& lockMode, const Field<Integer>& countsToScore);

template <class Page>
void configurationFrame(Panel& panel, const Field<Page>& page,
                        const char* caption = "Question/assesment page configuration") {
    configurationFields(panel.frame(caption), page[&Page::iLockMode], page[&Page::bCountsToScore]);
}

// The picture beside a question.
void questionPicture(Panel& panel, const Field<PageImage>& image);

inline constexpr const char* kSecondAttempt = "Additional incorrect Feedback (if two attempts required)";

// One box for the three feedback texts.
template <class Page>
void feedbackFrame(Panel& panel, const Field<Page>& page, FieldTabs::Start start, const char* last = kSecondAttempt) {
    PanelFrame& frame = panel.frame("Feedback");
    const auto* const tabs = new FieldTabs(frame, {"Correct", "Incorrect", "Additional Incorrect"}, start);
    frame.richText(tabs->caption({"Correct Feedback", "Incorrect Feedback", last}),
                   tabs->field<std::string>({page[&Page::stFeedbackCorrect], page[&Page::stFeedbackIncorrect1],
                                             page[&Page::stFeedbackFinalIncorrect]}),
                   {.share = 1});
}
