#include "platform/RichText.h"

#include <gtest/gtest.h>

namespace {

std::string written(std::string_view rtf) {
    return RichText::fromRtf(rtf).toRtf();
}

// What `toRtf` puts around a text in Arial 10.
std::string document(const std::string& body, const std::string& fonts = "", const std::string& colours = "") {
    return "{\\rtf1\\ansi\\deff0{\\fonttbl{\\f0\\fnil\\fcharset0 Arial;}" + fonts + "}\r\n{\\colortbl ;" + colours +
           "}\r\n\\viewkind4\\uc1\\pard" + body + "\\par\r\n}";
}

}  // namespace

// Other programs of ours read these words one by one.
TEST(RichText, WritesTheAgreedForm) {
    EXPECT_EQ(
        written("{\\rtf1\\ansi\\deff0{\\fonttbl{\\f0\\fnil\\fcharset0 Arial;}}{\\colortbl ;\\red0\\green0\\blue0;}"
                "\\viewkind4\\uc1\\pard\\cf1\\f0\\fs20 Hello \\b world\\b0\\par}"),
        document("\\cf1\\f0\\fs20 Hello \\b world\\b0", "", "\\red0\\green0\\blue0;"));
    EXPECT_EQ(
        written("{\\rtf1{\\fonttbl{\\f5 Arial;}}\\f5\\fs20 See \\ul\\protect\\v0 Annual report\\v\\'16C:\\\\a b.pdf"
                "\\cf0\\ulnone\\protect0\\v0 .}"),
        document("\\f0\\fs20 See \\cf1\\ul\\protect Annual report\\v\\'16C:\\\\a b.pdf\\cf0\\ulnone\\protect0\\v0 .",
                 "", "\\red1\\green1\\blue255;"));
}
