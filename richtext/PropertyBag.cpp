#include "richtext/PropertyBag.h"

#include <exception>
#include <vector>

#include "platform/Questions.h"
#include "richtext/FernBox.h"
#include "richtext/Members.h"

namespace propertybag {
namespace {

struct Key {
    enum Use { kBoth, kRead, kWritten };

    const char* name;
    QVariant standard;  // stands for a missing value; where there is none, the box keeps its own
    Use use = kBoth;
    const char* property = name;
};

const std::vector<Key>& keys() {
    static const std::vector<Key> kKeys = {
        {"Appearance", 1, Key::kWritten},
        {"BackColor", static_cast<Long>(0x80000005u)},
        {"BorderStyle", 1},
        {"AllowClickURL", true},
        {"AutoVerbMenu", false},
        {"BulletIndent", 0},
        {"CausesValidation", true},
        {"DisableNoScroll", false, Key::kWritten, "DisableScroll"},
        {"DragMode", 0},
        {"Enabled", true},
        {"FileName", ""},
        {"HelpContextID", 0},
        {"HideSelection", false},
        {"isEditor", false},
        {"Locked", false},
        {"MaxLength", 0},
        {"MousePointer", 0},
        {"MultiLine", true, Key::kWritten},
        {"OLEDragMode", 1},
        {"OLEDropMode", 2},
        {"RightMargin", 0},
        {"TabStop", true},
        {"Text", "", Key::kRead},
        {"TextRTF", "", Key::kRead},
        {"SelText", {}},
        {"SelBold", {}},
        {"SelBullet", {}},
        {"SelColor", {}},
        {"SelFontSize", {}},
        {"SelFontName", {}},
        {"SelItalic", {}},
        {"SelUnderline", {}},
        {"SelRTF", {}},
        {"Left", {}},
        {"Top", {}},
        {"Scrollbars", 2, Key::kWritten, "ScrollBars"},
    };
    return kKeys;
}

}  // namespace

void InitProperties(fernBox& box) {
    box.setEditor(false);
    box.setText("Here is some sample Text.");
}

void ReadProperties(fernBox& box, const QVariantMap& saved) {
    bool failed = false;
    if (saved.contains("Font")) box.Font().setName(saved["Font"].toString());
    for (const Key& key : keys()) {
        const QVariant value = saved.value(key.name, key.standard);
        if (key.use == Key::kWritten || value.isNull()) continue;
        try {
            members::put(box, members::identifierOf(key.property), value);
        } catch (const std::exception&) {
            failed = true;
        }
    }
    if (failed) questions::tell("There was an error Reading properties", "Error Reading Properties");
}

QVariantMap WriteProperties(fernBox& box) {
    QVariantMap saved{{"Font", box.Font().Name()}};
    for (const Key& key : keys()) {
        if (key.use != Key::kRead) saved[key.name] = members::get(box, members::identifierOf(key.property));
    }
    return saved;
}

}  // namespace propertybag
