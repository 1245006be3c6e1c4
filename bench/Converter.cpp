// How fast rich text becomes the HTML of a page: a short field (1 KB), a long one (100 KB) and a huge one (5 MB).
#include <benchmark/benchmark.h>

#include <string>

#include "output/converter/RichTextHtml.h"

namespace {

// The paragraphs of a course: plain and formatted text, a list, a link.
constexpr const char* kHeader =
    "{\\rtf1\\ansi\\deff0{\\fonttbl{\\f0\\fnil\\fcharset0 Arial;}{\\f1\\fnil\\fcharset2 Symbol;}}\r\n"
    "{\\colortbl ;\\red1\\green1\\blue255;\\red0\\green0\\blue0;\\red200\\green16\\blue0;}\r\n\\viewkind4\\uc1";
constexpr const char* kParagraphs[] = {
    "\\pard\\cf2\\f0\\fs20 The \\b fire doors\\b0 , the \\i alarm\\i0  and the \\cf3\\ul exits\\cf2\\ulnone  are "
    "checked "
    "every week. Don\\'92t block them, even for 5 minutes.\\par\r\n",
    "\\pard{\\pntext\\f1\\'B7\\tab}{\\*\\pn\\pnlvlblt\\pnf1\\pnindent0{\\pntxtb\\'B7}}\\fi-200\\li200 Leave by the "
    "nearest "
    "exit\\par\r\n{\\pntext\\f1\\'B7\\tab}Meet at the caf\\'e9\\par\r\n",
    "\\pard See \\cf1\\ul\\protect the plan\\v\\'16plan.pdf\\cf0\\ulnone\\protect0\\v0  for the way out.\\par\r\n",
};

std::string text(std::size_t size) {
    std::string rtf = kHeader;
    for (int i = 0; rtf.size() < size; ++i) rtf += kParagraphs[i % std::size(kParagraphs)];
    return rtf + "}";
}

void convert(benchmark::State& state, FontTags fontTags) {
    const std::string rtf = text(state.range(0));
    giDefaultFontSize = 12;
    for (auto _ : state) {
        benchmark::DoNotOptimize(modPage::gWriteHTML_DoRTFtoHTML(rtf, "#333333", FinalBreaks::Drop, fontTags));
    }
    state.SetBytesProcessed(state.iterations() * rtf.size());
}

constexpr int kShort = 1 << 10;
constexpr int kLong = 100 << 10;
constexpr int kHuge = 5 << 20;

}  // namespace

BENCHMARK_CAPTURE(convert, keepFontTags, FontTags::Keep)->Arg(kShort)->Arg(kLong)->Arg(kHuge);
BENCHMARK_CAPTURE(convert, cleanFontTags, FontTags::Clean)->Arg(kShort)->Arg(kLong)->Arg(kHuge);

BENCHMARK_MAIN();
