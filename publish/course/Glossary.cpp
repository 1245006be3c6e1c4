#include "publish/course/Glossary.h"

#include "catalogue/CourseScripts.h"
#include "output/Escapes.h"
#include "output/PageHead.h"
#include "platform/Text.h"

namespace {

constexpr std::string_view kPage = R"html(
<html>
<head>
<meta http-equiv="Content-Language" content="en-gb">
<meta http-equiv="Content-Type" content="text/html; charset=windows-1252">
@fade@
<title>@windowTitle@</title>

<link rel="stylesheet" href="module.css">

<script language="javascript" src="js/@script@"></script>

<style type="text/css">
.inf{color:#0000FF; text-decoration:underline; cursor:pointer;}
</style>
<link href="module.css" rel="stylesheet" type="text/css">
@designSheet@
</head>

<body@ground@ onLoad="showAlphabet();">
@banner@

<table border="0" width="743" cellspacing="0">
    <tr>
        <td width="25" height="58">&nbsp;</td>
        <td height="58">
        <div id="mainTitle" class="mainTitle" style="position: absolute; left: 23px; top: 3px; width: 800px">
            @title@</div>
        
        <div id="pageTitle" class="pageTitle" style="position: absolute; left: 22px; top: 36px">
            @name@
        </div>
        </td>
    </tr>
    <tr>
        <td width="25"><img width="25" height="1" src="images/system/space.gif"></td>
        <td width="714">
        
            <table width="96%" border="0" cellspacing="0" cellpadding="0" >
                <tr>
                    <td>
                    <div id="alphabet">
@letters@
                    </div>
                    <br /><br /><p></p>
                    
                    <div id="results">
                    
                    </div>
                    
                    
                    </td>
                </tr>
            </table>
            
         </td>
    </tr>
</table>


</body>

</html>
)html";

constexpr std::string_view kLetter = R"html(
                        <div id="@letter@" style="display:inline" onClick="getResults('@letter@');">@capital@</div>&nbsp;
)html";

constexpr std::string_view kList = R"(
<?xml version="1.0" encoding="iso-8859-1"?>
<glossary>

@items@

</glossary>
)";

constexpr std::string_view kItem = R"(
<item>
<id>@id@</id>
<title>@term@</title>
<information>
@definition@
</information>
</item>

)";

// The page's script shows these texts as HTML.
std::string listed(const std::string& text) {
    return escapes::xml(glossaryHtml(text));
}

// What the page takes from the course window of the current design.
struct Dress {
    Lines sheet;
    std::string_view ground;
    Lines banner;
};

Lines glossaryPage(const Project& project, const Dress& dress) {
    const std::string title = text::trim(project.arrPageIndex[0].Title);
    const std::string& name = project.recButtonTexts[ALT_GLOSSARY];
    Lines fade, letters;
    modPage::gWriteHTML_DoWindowsFade(fade, project.recProject.iWindowsFade);
    for (std::string letter = "a"; letter <= "z"; ++letter[0]) {
        letters.fill(kLetter, {{"letter", letter}, {"capital", text::upper(letter)}});
    }
    return filledLines(kPage, {{"fade", fade},
                               {"windowTitle", glossaryWindowTitle(project)},
                               {"script", garrScriptTable[GLOSSARY_JS]},
                               {"title", escapes::elementText(title)},
                               {"name", escapes::elementText(name)},
                               {"letters", letters},
                               {"designSheet", dress.sheet},
                               {"ground", dress.ground},
                               {"banner", dress.banner}});
}

}  // namespace

std::string glossaryHtml(const std::string& text) {
    return escapes::elementText(text::trim(text::replaceAll(text, " & ", " and ")));
}

std::string glossaryWindowTitle(const Project& project) {
    return escapes::windowTitle(text::trim(project.arrPageIndex[0].Title) + " - " +
                                project.recButtonTexts[ALT_GLOSSARY]);
}

Lines modPage::gWriteHTML_PAGE_GLOSSARY(const Project& project) {
    return glossaryPage(project, {});
}

Lines modPage::new_gWriteHTML_PAGE_GLOSSARY(const Project& project) {
    return glossaryPage(project, {.sheet = filledLines(R"(<link href="extra.css" rel="stylesheet" type="text/css">)"),
                                  .ground = R"( class="ovContentWrapper")",
                                  .banner = filledLines(R"(<div class="ovBannerHeader"></div>)")});
}

Lines modPage::gWriteXML_PAGE_GLOSSARY(const Records<GlossaryEntry>& glossary) {
    Lines items;
    int id = 0;
    for (const GlossaryEntry& entry : glossary) {
        items.fill(kItem, {{"id", ++id}, {"term", listed(entry.stTerm)}, {"definition", listed(entry.stDefinition)}});
    }
    return filledLines(kList, {{"items", items}});
}
