#include "platform/Letters.h"

#include <locale.h>
#include <wctype.h>

namespace letters {
namespace {

locale_t unicode() {
    static const locale_t kUnicode = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    static const locale_t kPlain = newlocale(LC_CTYPE_MASK, "C", nullptr);
    return kUnicode ? kUnicode : kPlain;
}

}  // namespace

bool isLetterOrDigit(char32_t character) {
    return iswalnum_l(character, unicode());
}

char32_t lower(char32_t character) {
    return towlower_l(character, unicode());
}

char32_t upper(char32_t character) {
    return towupper_l(character, unicode());
}

}  // namespace letters
