#include "output/converter/HtmlCharacters.h"

#include <array>

namespace {

// From code 80 on, by name where HTML 4 has one. The codes 81, 8D, 8F, 90 and 9D have no character.
constexpr auto kFrom80 = std::to_array<std::string_view>(
    {"&euro;",   "",         "&sbquo;",  "&fnof;",   "&bdquo;",  "&hellip;", "&dagger;", "&Dagger;", "&circ;",
     "&permil;", "&Scaron;", "&lsaquo;", "&OElig;",  "",         "&#381;",   "",         "",         "&lsquo;",
     "&rsquo;",  "&ldquo;",  "&rdquo;",  "&bull;",   "&ndash;",  "&mdash;",  "&tilde;",  "&trade;",  "\x9A",
     "&rsaquo;", "&oelig;",  "",         "\x9E",     "&Yuml;",   "&nbsp;",   "&iexcl;",  "&cent;",   "&pound;",
     "&curren;", "&yen;",    "&brvbar;", "&sect;",   "&uml;",    "&copy;",   "&ordf;",   "&laquo;",  "&not;",
     "&shy;",    "&reg;",    "&macr;",   "&deg;",    "&plusmn;", "&sup2;",   "&sup3;",   "&acute;",  "&micro;",
     "&para;",   "&middot;", "&cedil;",  "&sup1;",   "&ordm;",   "&raquo;",  "&frac14;", "&frac12;", "&frac34;",
     "&iquest;", "&Agrave;", "&Aacute;", "&Acirc;",  "&Atilde;", "&Auml;",   "&Aring;",  "&AElig;",  "&Ccedil;",
     "&Egrave;", "&Eacute;", "&Ecirc;",  "&Euml;",   "&Igrave;", "&Iacute;", "&Icirc;",  "&Iuml;",   "&ETH;",
     "&Ntilde;", "&Ograve;", "&Oacute;", "&Ocirc;",  "&Otilde;", "&Ouml;",   "&times;",  "&Oslash;", "&Ugrave;",
     "&Uacute;", "&Ucirc;",  "&Uuml;",   "&Yacute;", "&THORN;",  "&szlig;",  "&agrave;", "&aacute;", "&acirc;",
     "&atilde;", "&auml;",   "&aring;",  "&aelig;",  "&ccedil;", "&egrave;", "&eacute;", "&ecirc;",  "&euml;",
     "&igrave;", "&iacute;", "&icirc;",  "&iuml;",   "&eth;",    "&ntilde;", "&ograve;", "&oacute;", "&ocirc;",
     "&otilde;", "&ouml;",   "&divide;", "&oslash;", "&ugrave;", "&uacute;", "&ucirc;",  "&uuml;",   "&yacute;",
     "&thorn;",  "&yuml;"});
static_assert(kFrom80.size() == 128);

}  // namespace

std::string HexCharToEntity(int code) {
    if (code == 0) return "&nbsp;";
    if (code >= 0x80 && code < 0x100) return std::string(kFrom80[code - 0x80]);
    return code >= ' ' && code < 0x7F ? std::string(1, static_cast<char>(code)) : "";
}

std::string UnicodeToEntity(int number) {
    return number < ' ' ? "" : "&#" + std::to_string(number) + ";";
}
