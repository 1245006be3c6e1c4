// The numbers of the course tree's pictures.
#pragma once

constexpr int kProjectImage = 1, kSectionImage = 2;
constexpr int kFirstGroupImage = 3;     // to 7: Display Pages, Clickables, Open Input, User Input, Multimedia
constexpr int kFirstTemplateImage = 8;  // to 25: the rows of the catalogue
constexpr int kQuizResultsImage = 22;
