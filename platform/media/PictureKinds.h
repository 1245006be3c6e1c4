// What counts as a picture, everywhere in the program: the kinds of file that every browser shows.
#pragma once

#include <array>
#include <string_view>

// The kinds behind WebP count as none: the resizer knows them as formats to save in.
enum class ImageFileType { Unknown, Gif, Jpeg, Png, Bmp, WebP, Emf, Tga, Tif, Wbmp };

struct PictureKind {
    ImageFileType type;
    std::string_view name;    // "jpeg" of "image/jpeg"; names of files may end in it, too
    std::string_view ending;  // the usual end of a file's name
    std::string_view start;   // of the file; "?" stands for any byte
    bool isPacked;            // packing it once more takes long and gains nothing
};

// A text may start with "BM" too, but has no header length below 256 behind that.
inline constexpr std::array<PictureKind, 5> kPictureKinds{
    {{ImageFileType::Gif, "gif", "gif", "GIF8?a", true},
     {ImageFileType::Jpeg, "jpeg", "jpg", "\xFF\xD8\xFF", true},
     {ImageFileType::Png, "png", "png", "\x89PNG\r\n\x1A\n", true},
     {ImageFileType::Bmp, "bmp", "bmp", {"BM?????????????\0\0\0", 18}, false},
     {ImageFileType::WebP, "webp", "webp", "RIFF????WEBP", true}}};

// By the end of a file's name, in any letter case; null for another.
const PictureKind* pictureKindNamed(std::string_view name);

// By its first bytes, which is what browsers go by, whatever the name says; null for another.
const PictureKind* pictureKindOf(std::string_view bytes);
inline constexpr std::size_t kPictureStartLength = 18;  // so many bytes are enough
inline constexpr char kIsNoPicture[] = "This file is no picture.";
