// Makes of a video, a sound or a Flash film a file that browsers play. Like all work of the converter, it goes on by
// `advance` and is halted when its object goes.
#pragma once

#include <memory>
#include <string>

#include "platform/media/Converter.h"

namespace converter {

class WebCopy {
  public:
    enum class Kind { Video, Sound, Flash };
    // Copies are kept under it: raise it whenever one would come out differently.
    static constexpr int kRecipeVersion = 2;

    // Each text is "" or one line for the designer.
    struct Verdict {
        std::string badSource;   // why there can be no copy
        files::Outcome written;  // whether the target's folder took it
        std::string flaws;       // what is wrong with a source that has a copy all the same
    };

    static std::unique_ptr<WebCopy> start(const Programs& programs, Kind kind, const std::string& source,
                                          const std::string& target);
    // ".mp4", ".mp3" or ".js".
    static const char* ending(Kind kind);

    virtual ~WebCopy() = default;
    // True once there is a verdict.
    virtual bool advance(std::chrono::milliseconds longest) = 0;
    virtual int percent() const = 0;
    const Verdict& verdict() const { return verdict_; }
    // Gives a copy that is whole the target's name. Without this nothing is left of it.
    virtual files::Outcome keep() = 0;

  protected:
    Verdict verdict_;
};

}  // namespace converter
