// Flash, the older template: its page only keeps its place in the course.
#include "output/Escapes.h"
#include "pagetypes/Templates.h"

namespace modPage_FLASH {

Lines gWriteHTML_FLASH(const CoursePage& page, const FLASHRecord&) {
    constexpr std::string_view kPage = R"(
<html>
<head>
<meta http-equiv="Content-Language" content="en-gb">
<meta http-equiv="Content-Type" content="text/html; charset=windows-1252">
<title>@title@</title>
</head>
<body>
<p>@text@</p>
</body>
</html>)";
    return filledLines(kPage,
                       {{"title", escapes::windowTitle(page.sectionTitle)}, {"text", page.plain(page.sectionTitle)}});
}

Lines gWriteHTML_FLASH2(const CoursePage&, const FLASHRecord&) {
    return {};
}

}  // namespace modPage_FLASH
