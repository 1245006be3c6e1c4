#include "output/converter/FontTags.h"

#include <gtest/gtest.h>

#include "output/AccessibleText.h"

TEST(FontTags, BecomeStyleClasses) {
    ColourClasses colours;
    const std::pair<std::string, std::string> cases[] = {
        {"", ""},
        {"plain", "plain"},
        {"<font class=\"mainText\">plain</font>", "plain"},
        {"a<b>b</b>c", "a<span class=\"css_bold \">b</span>c"},
        {"<b><i>x</i></b>",
         "<span class=\"css_bold \"></span><span class=\"css_bold css_italic \">x</span><span class=\"css_bold "
         "\"></span>"},
        {"<font color=\"#FF0000\">red</font>", "<span class=\"sys_col_1\">red</span>"},
        {"<font bgcolor=\"#00FF00\" color=\"FF0000\"><u>x</u></font>",
         "<span class=\"sys_col_2 sys_col_1\"></span><span class=\"css_underline sys_col_2 sys_col_1\">x</span>"
         "<span class=\"sys_col_2 sys_col_1\"></span>"},
        {"<font color='red'>a</font><font color=red>b</font>",
         "<span class=\"sys_col_3\">a</span><span class=\"sys_col_3\">b</span>"},
        {"<b>one<br>two", "<span class=\"css_bold \">one</span><br><span class=\"css_bold \">two</span>"},
        {"<ul><li>x</li></ul><B>y</B>", "<ul><li>x</li></ul><B>y</B>"},
        // Their names only begin like those of the font tags.
        {"<iframe src=\"x\"></iframe><form></form><blockquote>q</blockquote>",
         "<iframe src=\"x\"></iframe><form></form><blockquote>q</blockquote>"},
        {"<b>a < b", "<span class=\"css_bold \">a < b</span>"},
    };
    for (const auto& [html, cleaned] : cases) EXPECT_EQ(modHTMLParse::clean_fonttags(html, colours), cleaned) << html;
    EXPECT_EQ(colours.list(),
              (Records<ColourClass>{{"#FF0000", "sys_col_1"}, {"#00FF00", "sys_col_2"}, {"red", "sys_col_3"}}));
}

TEST(AccessibleText, KeepsOnlyWhatStyleSheetsKnow) {
    const std::pair<std::string, std::string> cases[] = {
        {"<font color=\"#FF0000\"><b>Warning</b></font> text", "<span class=\"bold\">Warning</span> text"},
        {"<i>a</i><u>b</u><B>c</B>", "<span class=\"italic\">a</span><span class=\"underline\">b</span><B>c</B>"},
        {"<font >\n<font ", "\n<font "},
        {"<font x><br></font>", ""},
        {"<br><br>", "<br><br>"},
        {"  ", "  "},
    };
    for (const auto& [html, accessible] : cases) EXPECT_EQ(modPage::gWriteHTML_Access(html), accessible) << html;
}
