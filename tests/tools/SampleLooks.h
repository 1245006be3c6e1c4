// The sample course as it tries a layout: with long texts, pictures of any width, and each installed design package.
#pragma once

#include <array>

#include "catalogue/Colours.h"
#include "media/pictures/GifFile.h"
#include "platform/Text.h"
#include "platform/files/Files.h"
#include "platform/rtf/RichText.h"
#include "tests/support/SampleCourse.h"

// The main text of a page goes on for a while, and ends with a list. A missing word is a whole clause.
inline void lengthenTexts(Project& project) {
    std::string& passage = project.arrFILLGAP[1].stGapText;
    passage =
        text::replaceAll(passage, "__back__", "__back, all the way from the neck down to the hips and the knees,__");
    const std::u16string sentence = u"Walk through the workshop once a week, and note whatever looks different. ";
    for (std::string* const rtf :
         {&project.recProject.stFrontDescription, &project.arrTEXT[1].stText1, &project.arrTEXTGRAPH[1].stText,
          &project.arrMOVIE[1].stText, &project.arrFLASH_TEXT[1].stTextLeft, &project.arrFLASH_TEXT[1].stTextRight,
          &project.arrYOUTUBE[1].stTextRight, &project.arrJUKEBOX[1].stText, &project.arrTIMELINEItems[1].stBody,
          &project.arrHOTTEXTItems[1].stText, &project.arrCLICKGRAPHItems[1].stText, &project.arrMCQ[1].stText,
          &project.arrQUIZRESULTS[1].stTextZero}) {
        RichText longer = RichText::fromRtf(*rtf);
        longer.paragraphs.push_back({{{sentence + sentence + sentence}}});
        longer.paragraphs.push_back({.runs = {{sentence}}, .bullet = true});
        longer.paragraphs.push_back({.runs = {{u"Tell the safety officer."}}, .bullet = true});
        *rtf = longer.toRtf();
    }
}

// A bitmap file of one grey.
inline std::string greyPicture(int width, int height) {
    constexpr int kHeader = 54;
    std::string file = "BM" + std::string(kHeader - 2, '\0');
    for (const auto& [at, value] : {std::pair{10, kHeader}, {14, 40}, {18, width}, {22, height}, {26, 32 << 16 | 1}}) {
        for (int byte = 0; byte < 4; ++byte) file[at + byte] = static_cast<char>(value >> 8 * byte);
    }
    return file.append(static_cast<std::size_t>(width) * height * 4, '\xB0');
}

// The pages' pictures, the embed and the Flash film get this width.
inline void widenPictures(Project& project, const ProjectFolders& folders, int width) {
    const int height = width > 300 ? width * 3 / 4 : width / 2;
    files::write(folders.ImagesUser + "grey.bmp", greyPicture(width, height)).orThrow();
    for (PageImage* const image : {&project.arrTEXTGRAPH[1].recImage, &project.arrCLICKGRAPH[1].recImage,
                                   &project.arrMCQ[1].Image, &project.arrQUIZRESULTS[1].recImageZero}) {
        image->stFile = "grey.bmp";
    }
    std::string& embed = project.arrYOUTUBE[1].stEmbedCode;
    embed = text::replaceAll(embed, "340", std::to_string(width));
    FLASH_TEXTRecord& flash = project.arrFLASH_TEXT[1];
    flash.bManualSize = kTrue;
    flash.iFlashWidth = number::toInteger(width);
    flash.iFlashHeight = number::toInteger(height);
}

inline void usePackage(const ProjectFolders& folders, int row) {
    constexpr std::array kPackages{"aqua", "green", "pink", "purple", "yellow"};
    const std::string packages = files::joined(files::fromMachine(files::places().installation), "design6");
    files::copyFolder(files::joined(packages, kPackages.at(row)), folders.ImagesSystem).orThrow();
}

// A design with light texts on a dark page.
inline void useDarkPage(Project& project, const ProjectFolders& folders) {
    ProjectHeader& header = project.recProject;
    header.lngColour1 = header.lngColour2 = header.lngColour4 = modColour::rgb(255, 255, 255);
    header.lngColour3 = modColour::rgb(226, 232, 240);
    constexpr int kWidth = 800;
    for (const auto& [part, height] : {std::pair{"top", 64}, {"repeat", 16}, {"bottom", 60}, {"tile", 16}}) {
        const std::vector<std::uint32_t> pixels(static_cast<std::size_t>(kWidth) * height, 0xFF1B2733);
        files::write(folders.ImagesSystem + "background" + part + ".gif", gifFile(pixels, {kWidth, height})).orThrow();
    }
}
