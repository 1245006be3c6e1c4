#include "output/scripts/GeneratedScripts.h"

#include <gtest/gtest.h>

#include "catalogue/CourseScripts.h"
#include "document/Project.h"
#include "tests/support/Node.h"
#include "tests/support/Sources.h"
#include "tests/support/TemporaryPlaces.h"

namespace {

// A course whose scripts are written and then run by Node in a stand-in for their pages.
class CourseScripts : public InPlaces {
  protected:
    const std::string js = "C:\\Course\\js\\";

    CourseScripts() {
        files::createFolders(js).orThrow();
        files::createFolders("C:\\Course\\images\\system").orThrow();
        for (const char* name : {"btn_ok_large.png", "btn_reset.gif", "btn_vma.png", "btn_vmya.png"}) {
            files::write(std::string("C:\\Course\\images\\system\\") + name, "").orThrow();
        }
        ProjectHeader header;
        header.stCookieExtra = "260131235959";
        for (int number = 1; number < int(garrScriptTable.size()); ++number) {
            const Lines script = modJS::jsPopulate_CreateFile(number, js, header);
            if (script.count() > 0)
                modJS::DoFiles_FileWrite(script, files::joined(js, garrScriptTable[number])).orThrow();
        }
    }
    void run(const std::string& test) const { runInNode(inSources("tests/output/" + test), files::toMachine(js)); }
};

}  // namespace

TEST_F(CourseScripts, OnlyTheProgramsOwnScriptsAreWritten) {
    std::string names;
    for (const files::Entry& file : files::list(js)) names += file.name + " ";
    EXPECT_EQ(names,
              "cv_draganddropcolumns.js cv_draganddroporder.js cv_openinput.js cv_openinputfeedback.js cv_video.js ");
    EXPECT_EQ(modJS::jsPopulate_CreateFile(99, js, ProjectHeader()).count(), 0);
}

TEST_F(CourseScripts, DragAndDrop) {
    run("DragAndDrop.js");
}
TEST_F(CourseScripts, OpenInput) {
    run("OpenInput.js");
}
TEST_F(CourseScripts, Video) {
    run("Video.js");
}

TEST_F(CourseScripts, Behaviour) {
    EXPECT_TRUE(modJS::DoFiles_FileWrite(modJS::htcPopulate_CreateFile("../../"), js + "iepngfix.htc"));
    run("Behaviour.js");
}
