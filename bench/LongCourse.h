// A course of any length with a picture of its own to every five pages, for the benchmarks that work through one.
#pragma once

#include <random>

#include <benchmark/benchmark.h>

#include "document/PageIndex.h"
#include "document/PageLists.h"
#include "document/Structure.h"
#include "output/Lines.h"
#include "tests/support/OlderDesigns.h"
#include "tests/support/SampleCourse.h"
#include "tests/support/TemporaryPlaces.h"

constexpr int kPagesToAPicture = 5;
constexpr int kPictureBytes = 50'000;

// Like a photograph, it cannot be made smaller.
inline std::string noise(std::size_t length) {
    static std::mt19937 random;
    std::string bytes(length, ' ');
    std::ranges::generate(bytes, [] { return static_cast<char>(random()); });
    return bytes;
}

// The sections of the sample course, again and again.
struct LongCourse {
    explicit LongCourse(std::int64_t pages, Design templates = Design::Current) {
        keepPagesOf(templates, project);
        places.useRealInstallation();
        folders = sample.makeFolder();
        for (int section = 1; countPages() < pages; section = endOfSection(project, section)) {
            copyEntry(project, section, "");
            pasteClipboard(project, project.arrPageIndex.upperBound(), Place::After);
        }
        Integer index = 0;
        for (auto& page : project.arrOPEN_IN) page.iStatement = ++index;  // a publish names two with the same
        const std::string picture = files::read(folders.ImagesUser + "workshop.png");
        int made = 0;
        forEachList(project, [&](auto& records) {
            for (auto& record : records) {
                const auto give = [&](PageImage& image) {
                    if (image.stFile.empty() || made >= pages / kPagesToAPicture) return;
                    image.stFile = Lines::line("picture", ++made, ".png");
                    files::writeUnflushed(folders.ImagesUser + image.stFile,
                                          picture + noise(kPictureBytes - picture.size()))
                        .orThrow();
                };
                if constexpr (requires { record.Image; }) give(record.Image);
                if constexpr (requires { record.recImage; }) give(record.recImage);
            }
        });
        pictures = made;
    }
    int countPages() const {
        return static_cast<int>(std::ranges::count(project.arrPageIndex, PAGE_ENTRY, &PageEntry::Kind));
    }
    void count(benchmark::State& state) const {
        state.counters["pages"] = countPages();
        state.counters["pictures"] = pictures;
    }

    TemporaryPlaces places;
    SampleCourse sample;
    Project& project = sample.project;
    ProjectFolders folders;
    int pictures = 0;
};
