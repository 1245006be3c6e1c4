// Builds a course with web copies of the given files, for the tests that play it in a browser and for a look at it:
//   build_films <course folder> <folder of the files> [<kind of page>=<file> ...]
// The kinds are movie, flash, sound, jukebox, podcast and timeline; "studio=a.swf" is a Flash page with the film that
// the video studio makes of "a.avi".
#include <iostream>

#include "media/video/FlashConversion.h"
#include "platform/Text.h"
#include "publish/Builder.h"
#include "publish/building/copies/WebCopies.h"
#include "tests/support/FilmCourse.h"
#include "tests/support/TemporaryPlaces.h"

namespace {

bool makeInStudio(const std::string& film) {
    const std::string video = film.substr(0, film.rfind('.')) + ".avi";
    converter::Probe probe({}, video, converter::Probe::Frames::Counted);
    while (!probe.advance(std::chrono::seconds(1))) continue;
    const Movie movie{video, probe.facts()};
    Progress silent;
    return convertToFlash(movie, {25, 0, movie.frames(), 1, movie.picture().height, movie.picture().width}, film,
                          silent);
}

}  // namespace

int main(int argc, char** argv) {
    if (argc < 3) return 2;
    FilmCourse course;
    for (int i = 3; i < argc; ++i) {
        const std::vector<std::string> pair = text::split(text::fromUtf8(argv[i]), "=");
        const std::string &kind = pair.front(), &file = pair.back();
        if (kind == "movie") course.movie(file);
        if (kind == "studio" && !makeInStudio(files::joined(files::fromMachine(argv[2]), file))) return 1;
        if (kind == "flash" || kind == "studio") course.flash(file);
        if (kind == "sound") course.sound(file);
        if (kind == "jukebox") course.jukebox(file);
        if (kind == "podcast") course.jukebox(file, JUKEBOX_PODCAST);
        if (kind == "timeline") course.timeline(file);
    }
    TemporaryPlaces places;
    places.useRealInstallation();
    WebCopies copies({}, {converter::CopyStore("C:\\Copies")});
    const BuildOrder order{.settings = {.FullCourse = true, .IsPublish = true},
                           .source = course.makeFolder(),
                           .folders = publishFolders(files::fromMachine(argv[1])),
                           .copies = &copies};
    files::copyFolder(files::fromMachine(argv[2]), order.source.ImagesUser).orThrow();
    Progress silent;
    const BuildResult result = modPage::new_Publish_CreatePreview(course.project, order, silent);
    std::cerr << text::toUtf8(text::join(result.failures, "\n") + text::join(result.warnings, "\n"));
    return result ? 0 : 1;
}
