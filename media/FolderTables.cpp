#include "media/FolderTables.h"

#include <algorithm>
#include <vector>

#include "common/FileWarnings.h"
#include "common/Reporter.h"
#include "platform/files/Files.h"
#include "platform/media/ImageDetails.h"

namespace modImageManip {
namespace {

// Without links that lead out of the folder: it may be that of a stranger's project.
std::vector<std::string> sortedNames(const std::string& folder) {
    std::vector<std::string> names;
    for (files::Entry& entry : files::list(folder)) {
        if (!entry.isLink || !files::inside(folder, entry.name).empty()) names.push_back(std::move(entry.name));
    }
    std::sort(names.begin(), names.end());
    return names;
}

}  // namespace

Records<ImageFileEntry> gImageManip_GetFiles(const std::string& folder) {
    const FileWarnings unreadable;
    Records<ImageFileEntry> garrImageFiles;
    for (const std::string& name : sortedNames(folder)) {
        const ImageFileType format = formatOfName(name);
        if (format == ImageFileType::Unknown) continue;
        const PictureSize size = gGetImageDimensions(files::joined(folder, name));
        if (size.width > 0 && size.height > 0) garrImageFiles.append({name, size.width, size.height, format});
    }
    return garrImageFiles;
}

Records<std::string> gMovieManip_GetFiles(const std::string& folder) {
    Records<std::string> garrMovieFiles;
    for (const std::string& name : sortedNames(folder)) {
        if (isMovieName(name)) garrMovieFiles.append(name);
    }
    return garrMovieFiles;
}

Records<AudioFileEntry> gAudioManip_GetFiles(const std::string& folder) {
    return reported("modImageManip", "gAudioManip_GetFiles", Records<AudioFileEntry>(), [&] {
        Records<AudioFileEntry> garrAudioFiles;
        for (const std::string& name : sortedNames(folder)) {
            if (const auto format = soundFormatOfName(name)) garrAudioFiles.append({name, format == SoundFormat::Wave});
        }
        return garrAudioFiles;
    });
}

PictureSize gGetImageDimensions(const std::string& path) {
    ImageDetails header;
    try {
        header.ReadImageInfo(path);
    } catch (const RuntimeError& error) {
        FileWarnings::tell("Could not read " + files::Outcome{error.number(), path}.reason());
    }
    return {header.Width, header.Height};
}

}  // namespace modImageManip
