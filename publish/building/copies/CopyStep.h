// The step of a build that puts web copies into the course, in place of the files that its pages play.
#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "output/Lines.h"
#include "publish/building/Build.h"
#include "publish/building/copies/WebCopies.h"

class CopyStep {
  public:
    // `source` and `target` are the user's pictures in the project and in the course.
    CopyStep(Build& build, const SourceFolder& source, CourseFolder& target)
        : build_(build), copies_(*build.order.copies), source_(source), target_(target) {}

    // Returns what CourseBuild::copies is to hold. The files that stand there need not go into the course.
    std::map<std::string, std::string> run(const UserFiles& named);
    // Afterwards, for runtime/flash/files.js: the Flash films that have a copy, and its name. Empty without any.
    Lines filmList() const;

  private:
    struct Wish : WantedCopy {
        std::set<std::string> spellings;  // by which pages name it
        WebCopies::Copy copy;
    };

    void wish(const std::string& name, converter::WebCopy::Kind kind, int entry);
    void wishFor(const PlayedFile& played);
    void lookUp();
    void waitForCopies();
    std::string nameInPages(const Wish& wish);
    std::string freeName(const Wish& wish);
    void tell(const Wish& wish, const std::string& what, std::string reason);

    Build& build_;
    WebCopies& copies_;
    const SourceFolder& source_;
    CourseFolder& target_;
    std::vector<Wish> wishes_;     // in the order of the course
    std::set<std::string> taken_;  // names in the target, in lower case
    Lines films_;
};
