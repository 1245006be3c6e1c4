// The numbers of the small pictures that the course tree and the lists of the diagnostic show.
#pragma once

namespace icons {

constexpr int kProject = 1;
constexpr int kSection = 2;
constexpr int kFirstGroup = 3;     // one for each group of templates, but the quiz results
constexpr int kFirstTemplate = 8;  // one for each row of garrPageTemplates
constexpr int kQuizResults = 22;
constexpr int kCount = 25;

}  // namespace icons
