// What the home pages of all designs share.
#pragma once

#include <string>
#include <string_view>

#include "output/Lines.h"
#include "pagetypes/CoursePage.h"

// The comment in a home page that tells whoever looks into a published course how it was made.
Lines summaryComment(const PublishSettings& settings, Design design);
// The script line that tells a menu whether its entries lead anywhere.
std::string disableMenu(const PublishSettings& settings);
// What a home page tells the course around it when it is shown. `listing` is a call of its own in between.
std::string homeArrival(const PublishSettings& settings, std::string_view listing = "");
// Nothing when the course lacks the logo's file.
void addLogo(Lines& lines, const CourseBuild& course);
