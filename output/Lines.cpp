#include "output/Lines.h"

#include "common/Reporter.h"
#include "platform/Files.h"

bool modJS::DoFiles_FileWrite(const Lines& lines, const std::string& path) {
    return reported("modJS", "DoFiles_FileWrite", false, [&] {
        std::string content;
        for (const std::string& line : lines) content.append(line).append("\r\n");
        files::write(path, content).orThrow();
        return true;
    });
}
