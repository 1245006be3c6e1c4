// Reading and writing rich text: bytes of RTF a second, for a short text, a long one and one that no course has.
#include "platform/rtf/RichText.h"

#include <benchmark/benchmark.h>

namespace {

std::string rtfOfSize(std::size_t size) {
    constexpr const char* kParagraphs =
        "The quick \\b brown\\b0  fox \\cf1 jumps\\cf0  over the lazy dog, and na\\'efve readers don\\'92t "
        "mind.\\par\r\n"
        "See \\cf2\\ul\\protect the report\\v\\'16C:\\\\files\\\\report.pdf\\cf0\\ulnone\\protect0\\v0  for \\i "
        "all\\i0  of it.\\par\r\n"
        "{\\pntext\\f1\\'b7\\tab}A first point, in a few plain words that go on to the end of the line\\par\r\n";
    std::string rtf =
        "{\\rtf1\\ansi\\deff0{\\fonttbl{\\f0 Arial;}{\\f1 Symbol;}}{\\colortbl ;\\red255\\green0\\blue0;}\\fs20 ";
    while (rtf.size() < size) rtf += kParagraphs;
    return RichText::fromRtf(rtf + '}').toRtf();
}

void read(benchmark::State& state) {
    const std::string rtf = rtfOfSize(state.range(0));
    for (auto _ : state) benchmark::DoNotOptimize(RichText::fromRtf(rtf));
    state.SetBytesProcessed(state.iterations() * rtf.size());
}

void write(benchmark::State& state) {
    const std::string rtf = rtfOfSize(state.range(0));
    const RichText text = RichText::fromRtf(rtf);
    for (auto _ : state) benchmark::DoNotOptimize(text.toRtf());
    state.SetBytesProcessed(state.iterations() * rtf.size());
}

}  // namespace

BENCHMARK(read)->Arg(1'000)->Arg(100'000)->Arg(5'000'000);
BENCHMARK(write)->Arg(1'000)->Arg(100'000)->Arg(5'000'000);
BENCHMARK_MAIN();
