// Quiz results: the page's script shows the score, and the text and picture for none, all or some of it.
#include <array>

#include "catalogue/Orientation.h"
#include "output/Escapes.h"
#include "pagetypes/Frames.h"
#include "pagetypes/Templates.h"

namespace modPage_QUIZRESULTS {
namespace {

constexpr std::string_view kScripts = R"js(
<script type="text/javascript" language="JavaScript" src="../../js/cv_sliderman.js"></script>
<script type="text/javascript">
@effects@
var iVal=window.parent.course[0].get_score_raw(),
iTot=window.parent.course[0].get_score_max();cb=null;

function DisplayQuizReturns()  {
    var st='',textObj;

    if (iVal==0) {
@none@
    }else if (iVal == iTot) {
@all@
    }else {
@some@
    }

    textObj = document.getElementById('quizreply');
    if(textObj){
        textObj.innerHTML = st;
        if(cb!==null){cb();}
    }
}
</script>)js";

// Lets the designer see all three cases. It starts at that of the questions which he has answered in the preview.
constexpr std::string_view kChooser =
    R"html(<div id="prevChooser" class="clear_all" style="margin-top:10px;">Preview: )html"
    R"html(<input name="view" type="radio" onclick="if(iTot==0){iTot = 2};iVal=iTot;DisplayQuizReturns()">All)html"
    R"html(<input name="view" type="radio" onclick="if(iTot==0){iTot = 2};iVal=iTot/2;DisplayQuizReturns()">Partial)html"
    R"html(<input name="view" type="radio" onclick="if(iTot==0){iTot = 2};iVal=0;DisplayQuizReturns()" checked="checked" >None</div>)html"
    R"html(<script>document.getElementsByName('view')[iVal==0 ? 2 : iVal==iTot ? 0 : 1].checked=true</script>)html";

// By orientation.
constexpr std::array<std::string_view, 4> kLayouts{R"(
<div class="img_right">
<div class="right_part">@picture@</div>
<div class="left_part">@text@</div>
</div>)",
                                                   R"(
<div class="img_left">
<div class="left_part">@picture@</div>
<div class="right_part">@text@</div>
</div>)",
                                                   R"(
<div>@picture@</div>
<div class="textContent">@text@</div>)",
                                                   R"(
<div class="textContent">@text@</div>
<div>@picture@</div>)"};

// The script lines that put one case together in the variable "st".
Lines gWriteHTML_QUIZRESULTS_DisplayText(const CoursePage& page, std::string_view richText, int orientation,
                                         const PageImage& image) {
    const std::string picture = orientation < TEXT_ON_BOTTOM ? page.narrowPicture(image) : page.picture(image);
    const std::string html = page.html(richText, orientation == TEXT_ON_TOP ? FinalBreaks::Keep : FinalBreaks::Drop);
    const std::string_view layout = picture.empty() ? R"(<div class="mainText">@text@</div>)" : kLayouts[orientation];

    Lines lines;
    lines.add("st+='<h3><strong>You Scored ' + iVal + ' out of '+ iTot +'.</strong></h3>';");
    for (const std::string& line : filledLines(layout, {{"picture", picture}, {"text", html}})) {
        lines.add("st+='", escapes::singleQuotedScript(line), "';");
    }
    return lines;
}

}  // namespace

Lines gWriteHTML_QUIZRESULTS(const CoursePage& page, const QUIZRESULTSRecord& record) {
    const int orientation = rowOrFirst(record.iOrientation, kLayouts.size());
    Lines effects;
    const auto scoreCase = [&](std::string_view function, std::string_view richText, const PageImage& image) {
        Lines lines = gWriteHTML_QUIZRESULTS_DisplayText(page, richText, orientation, image);
        lines.add("          cb=function(){",
                  modPage_new::new_gWriteHTML_WriteOutImageEffects_GFunc(effects, effectOf(image), function, "slider1"),
                  "};");
        return lines;
    };
    const bool hasZeroText = !page.htmlIfFilled(record.stTextZero).empty();
    const Lines none =
        scoreCase("ifx_none", hasZeroText ? record.stTextZero : record.stTextPartial, record.recImageZero);
    const Lines all = scoreCase("ifx_all", record.stTextFull, record.recImageFull);
    const Lines some = scoreCase("ifx_some", record.stTextPartial, record.recImagePartial);

    CurrentPage parts{.id = "QUIZ_RESULTS",
                      .alternative = record.stAltContent,
                      .onLoad = "DisplayQuizReturns();",
                      .pageScripts = PageScripts::InHead,
                      .start = Start::Plain};
    parts.head.fill(kScripts, {{"effects", effects}, {"none", none}, {"all", all}, {"some", some}});
    parts.content.add(R"(<div id="quizreply" class="textContent"></div>)");
    if (!page.settings().FullCourse && !page.settings().IsPublish) parts.content.add(kChooser);
    return currentPage(page, parts);
}

// This version keeps no score.
Lines gWriteHTML_QUIZRESULTS2(const CoursePage& page, const QUIZRESULTSRecord& record) {
    return accessiblePage(page, {.sound = record.stAudio,
                                 .alternative = record.stAltContent,
                                 .content = accessiblePictureAndText(page, record.recImageFull, record.stTextFull)});
}

}  // namespace modPage_QUIZRESULTS
