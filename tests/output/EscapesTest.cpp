#include "output/Escapes.h"

#include <gtest/gtest.h>

namespace {

struct Case {
    std::string (*escape)(std::string_view);
    std::string text, result;
};

}  // namespace

TEST(Escapes, EachPlaceHasItsRule) {
    const Case cases[] = {
        {modPage::gWriteOutTagText, " 5\" disk, Tom's ", "5&quot; disk, Tom's"},
        {modPage::gWriteOutTagText, "?id=5&reg_id=1", "?id=5&amp;reg_id=1"},
        {escapes::singleQuotedAttribute, "5\" disk, Tom's", "5&quot; disk, Tom&#39;s"},
        {modRTF2HTML3::EscapeForJavaScript, "d:\\users \"x\" Tom's <p></p>", R"(d:\\users \"x\" Tom's <p></p>)"},
        {modRTF2HTML3::EscapeForJavaScript, "a\r\nb\nc\r</SCRIPT>\\<!--", "a b c <\\/SCRIPT>\\\\<\\!--"},
        {escapes::singleQuotedScript, "d:\\users \"x\" Tom's\r\n</script>", R"(d:\\users "x" Tom\'s <\/script>)"},
        {escapes::xml, "R&D <\"caf\xE9\" \x80\x01'>", "R&amp;D &lt;&#34;caf&#233;&#34; &#8364;&#39;&gt;"},
        {escapes::windowTitle, "a<b, ?id=5&section=2", "a&lt;b, ?id=5&amp;section=2"},
    };
    for (const Case& one : cases) EXPECT_EQ(one.escape(one.text), one.result);
}

TEST(Escapes, OnlyTypedMarkupStaysMarkup) {
    const std::pair<std::string, std::string> cases[] = {
        {"a <b>bold</b> word<br/>", "a <b>bold</b> word<br/>"},
        {"<IMG src=\"a.png\" alt='x'>", "<IMG src=\"a.png\" alt='x'>"},
        {"seen <!-- not shown --> seen", "seen <!-- not shown --> seen"},
        {"if a < b or a<b", "if a &lt; b or a&lt;b"},
        {"type <your name> here", "type &lt;your name> here"},
        {"<bold> <i.e.> </x> <", "&lt;bold> &lt;i.e.> &lt;/x> &lt;"},
        {"<!-- note > the rest", "&lt;!-- note > the rest"},
        {"<b", "&lt;b"},
        {"from <a to <b>b</b>", "from &lt;a to <b>b</b>"},
        // What a browser would take for a tag or hide up to the end of the page.
        {"<img src=\"a.png> and <b>more", "&lt;img src=\"a.png> and &lt;b>more"},
        {"the <title> tag, <script>f()</script> and <textarea>",
         "the &lt;title> tag, <script>f()</script> and &lt;textarea>"},
        // A tag without its partner would act on the rest of the page.
        {"Press <B> to go back</div><table>", "Press &lt;B> to go back&lt;/div>&lt;table>"},
        {"<b>a<b>b</b><i><u></i></u>", "&lt;b>a<b>b</b><i><u></i></u>"},
        {"<p>a<hr><ul><li>b<li>c</ul><li></p></p>", "<p>a<hr><ul><li>b<li>c</ul>&lt;li></p>&lt;/p>"},
        {"<table><tr><td><div></table></div><td>x</td>", "<table><tr><td>&lt;div></table>&lt;/div>&lt;td>x&lt;/td>"},
        {"<div><script>f('<td></div>')</script></div>", "<div><script>f('<td></div>')</script></div>"},
        {"<img alt=\"1 < 2 > 0\" title='a \"b'><!-- > -->", "<img alt=\"1 &lt; 2 &gt; 0\" title='a \"b'><!-- &gt; -->"},
    };
    for (const auto& [text, result] : cases) EXPECT_EQ(escapes::elementText(text), result);
}

// Browsers would show "&section" as a section sign and "ion". What a designer typed as a character stays one.
TEST(Escapes, AddressesStayWhole) {
    const std::pair<std::string, std::string> cases[] = {
        {"a.b/?id=5&section=2&lt=3&amp;x=1&copy", "a.b/?id=5&amp;section=2&amp;lt=3&amp;x=1&copy"},
        {"R&D? 2&times3=6 &copy 2026", "R&D? 2&times3=6 &copy 2026"},
        {"<a href=\"?a=1&b=2\">?a=1&lt=2</a>", "<a href=\"?a=1&b=2\">?a=1&amp;lt=2</a>"},
        {"<script>f('?a=1&lt=2<b>&lt=3</b></style>?a&b=4')</script>?a&lt=2",
         "<script>f('?a=1&lt=2<b>&lt=3</b></style>?a&b=4')</script>?a&amp;lt=2"},
    };
    for (const auto& [text, result] : cases) {
        EXPECT_EQ(escapes::elementText(text), result);
        EXPECT_EQ(escapes::elementText(result), result) << "some texts pass twice";
    }
}
