#include "richtext/Members.h"

#include <gtest/gtest.h>

#include "platform/Errors.h"
#include "richtext/FernBox.h"
#include "richtext/PropertyBag.h"

namespace {

constexpr int kText = 0x6803000E;
constexpr int kSelBold = 0x68030008;
constexpr int kIsMod = 0x68030017;
constexpr int kFind = 0x6003007F;

}  // namespace

TEST(Members, AnswerToTheirIdentifiers) {
    const struct {
        const char* name;
        int identifier;
    } kCases[] = {{"AllowClickURL", 0x68030028}, {"BackColor", 0x68030025}, {"Font", 0x6803001D},
                  {"isEditor", 0x68030019},      {"MultiLine", 0x68030014}, {"Text", kText},
                  {"TextRTF", 0x6803000D},       {"SelBold", kSelBold},     {"Left", 0x68030000}};
    for (const auto& [name, identifier] : kCases) EXPECT_EQ(members::identifierOf(name), identifier) << name;
}

// Every property takes the value that it gives.
TEST(Members, CanBeReadAndWritten) {
    fernBox box;
    box.show();
    for (int identifier = 0x68030000; identifier <= 0x68030028; ++identifier) {
        const QVariant value = members::get(box, identifier);
        EXPECT_TRUE(value.isValid()) << identifier;
        if (identifier == members::identifierOf("hwnd")) {
            EXPECT_THROW(members::put(box, identifier, value), RuntimeError);
        } else {
            members::put(box, identifier, value);
            EXPECT_EQ(members::get(box, identifier), value) << identifier;
        }
    }
    EXPECT_THROW(members::get(box, 0x68030029), RuntimeError);
}

TEST(Members, TellTheirHost) {
    fernBox box;
    box.show();
    std::string told;
    QObject::connect(&box, &fernBox::propertyChanged, [&](const char* name) { told += std::string(name) + ";"; });
    members::listen(box, [&](int event, const QVariantList& arguments) {
        if (event != 8)
            told += std::to_string(event) + (arguments.isEmpty() ? "" : arguments[1].toString().toStdString()) + ";";
    });
    members::put(box, kText, "one two");
    members::put(box, kIsMod, true);
    QVariantList arguments{"two", 2};
    EXPECT_EQ(members::call(box, kFind, arguments), 4);
    EXPECT_EQ(arguments, (QVariantList{"two", 2, 7, -3}));
    members::put(box, kSelBold, QVariant());
    EXPECT_EQ(box.SelBold(), true);
    arguments = {1, "", "C:\\a"};
    members::call(box, 0x60030068, arguments);
    EXPECT_EQ(told, "9;Text;9;TextRTF;SelBold;9;TextRTF;13C:\\a;");
}

TEST(PropertyBag, BringsBackTheSettings) {
    fernBox box;
    propertybag::InitProperties(box);
    EXPECT_EQ(box.Text(), "Here is some sample Text.");
    box.setEditor(true);
    box.Font().set("Times New Roman", 14);
    members::put(box, members::identifierOf("MaxLength"), 3);
    const QVariantMap saved = propertybag::WriteProperties(box);
    EXPECT_FALSE(saved.contains("Text"));

    fernBox other;
    propertybag::ReadProperties(other, saved);
    EXPECT_TRUE(other.isEditor());
    EXPECT_EQ(other.Text(), "");
    EXPECT_EQ(other.Font().Name(), "Times New Roman");
    EXPECT_EQ(other.Font().Size(), 8.25) << "only the name is saved";
    EXPECT_EQ(members::get(other, members::identifierOf("MaxLength")), 3);
}
