#include "richtext/Members.h"

#include <array>
#include <vector>

#include "platform/Errors.h"
#include "platform/files/Files.h"
#include "platform/ui/Colours.h"
#include "platform/ui/Form.h"
#include "platform/ui/Text.h"
#include "richtext/FernBox.h"

namespace members {
namespace {

struct Property {
    const char* name;
    std::function<QVariant(fernBox&)> get;
    std::function<void(fernBox&, const QVariant&)> put;
};

// The box keeps the value for its host. `apply` does what the value means here, if it means anything.
Property kept(const char* name, const QVariant& initial, void (*apply)(fernBox&, const QVariant&) = nullptr) {
    return {name,
            [=](fernBox& box) {
                const QVariant value = box.property(name);
                return value.isValid() ? value : initial;
            },
            [=](fernBox& box, const QVariant& value) {
                box.setProperty(name, value);
                if (apply) apply(box, value);
            }};
}

template <class T>
QVariant orNull(const std::optional<T>& value) {
    return value ? QVariant(*value) : QVariant();
}

// Null counts as true.
bool isOn(const QVariant& value) {
    return value.isNull() || value.toBool();
}

int toPixels(const QVariant& twips) {
    return twips.toInt() / ui::kTwipsPerPixel;
}

void showScrollBars(fernBox& box, const QVariant&) {
    const int wanted = get(box, identifierOf("ScrollBars")).toInt();  // 1 horizontal, 2 vertical, 3 both
    const bool always = get(box, identifierOf("DisableScroll")).toBool();
    const auto policy = [&](int bar) {
        return !(wanted & bar) ? Qt::ScrollBarAlwaysOff : always ? Qt::ScrollBarAlwaysOn : Qt::ScrollBarAsNeeded;
    };
    box.box().setHorizontalScrollBarPolicy(policy(1));
    box.box().setVerticalScrollBarPolicy(policy(2));
}

// Without the focus, the selection then looks like the rest of the text.
void hideSelection(fernBox& box, const QVariant& hidden) {
    QPalette palette = box.box().palette();
    const auto active = [&](QPalette::ColorRole role) { return palette.color(QPalette::Active, role); };
    const bool hides = hidden.toBool();
    palette.setColor(QPalette::Inactive, QPalette::Highlight, hides ? Qt::transparent : active(QPalette::Highlight));
    palette.setColor(QPalette::Inactive, QPalette::HighlightedText,
                     active(hides ? QPalette::Text : QPalette::HighlightedText));
    box.box().setPalette(palette);
}

void setPointer(fernBox& box, const QVariant& pointer) {
    constexpr std::array kShapes = {Qt::IBeamCursor,     Qt::ArrowCursor,   Qt::CrossCursor,     Qt::IBeamCursor,
                                    Qt::ArrowCursor,     Qt::SizeAllCursor, Qt::SizeBDiagCursor, Qt::SizeVerCursor,
                                    Qt::SizeFDiagCursor, Qt::SizeHorCursor, Qt::UpArrowCursor,   Qt::WaitCursor,
                                    Qt::ForbiddenCursor, Qt::BusyCursor,    Qt::WhatsThisCursor, Qt::SizeAllCursor};
    box.box().viewport()->setCursor(kShapes.at(pointer.toUInt()));
}

void setRightMargin(fernBox& box, const QVariant& margin) {
    box.box().setLineWrapMode(margin.toInt() > 0 ? QTextEdit::FixedPixelWidth : QTextEdit::WidgetWidth);
    box.box().setLineWrapColumnOrWidth(toPixels(margin));
}

void openFile(fernBox& box, const QVariant& name) {
    if (!name.toString().isEmpty()) box.setTextRTF(files::read(ui::fromQt(name.toString())));
}

// The identifiers count down to that of the last property, kFirstProperty.
const std::vector<Property>& properties() {
    using Box = fernBox;
    using Value = const QVariant&;
    static const std::vector<Property> kProperties = {
        kept("AllowClickURL", true),
        kept("Appearance", 1),
        kept("AutoVerbMenu", false),
        {"BackColor", [](Box& b) { return ui::numberOf(b.box().viewport()->palette().color(QPalette::Base)); },
         [](Box& b, Value v) { ui::setBackColour(b.box().viewport(), v.toInt()); }},
        {"BorderStyle", [](Box& b) { return int(b.box().frameShape() != QFrame::NoFrame); },
         [](Box& b, Value v) { b.box().setFrameShape(v.toInt() ? QFrame::StyledPanel : QFrame::NoFrame); }},
        kept("BulletIndent", 0, [](Box& b, Value v) { b.box().setBulletIndent(toPixels(v)); }),
        kept("CausesValidation", true),
        kept("DisableScroll", false, showScrollBars),
        kept("DragMode", 0),
        {"Enabled", [](Box& b) { return b.isEnabled(); }, [](Box& b, Value v) { b.setEnabled(v.toBool()); }},
        kept("FileName", "", openFile),
        {"Font", [](Box& b) { return QVariant::fromValue(&b.Font()); },
         [](Box& b, Value v) { b.Font().set(v.value<BoxFont*>()->Name(), v.value<BoxFont*>()->Size()); }},
        kept("HelpContextID", 0),
        kept("HideSelection", false, hideSelection),
        {"hwnd", [](Box& b) { return QVariant(b.winId()); }, {}},
        {"isEditor", [](Box& b) { return b.isEditor(); }, [](Box& b, Value v) { b.setEditor(v.toBool()); }},
        {"Locked", [](Box& b) { return b.Locked(); }, [](Box& b, Value v) { b.setLocked(v.toBool()); }},
        {"isMod", [](Box& b) { return b.isMod(); }, [](Box& b, Value v) { b.setMod(v.toBool()); }},
        kept("MaxLength", 0, [](Box& b, Value v) { b.box().setMaxLength(v.toInt()); }),
        kept("MousePointer", 0, setPointer),
        kept("MultiLine", true, [](Box& b, Value v) { b.box().setMultiLine(v.toBool()); }),
        kept("OLEDragMode", 1),
        kept("OLEDropMode", 2, [](Box& b, Value v) { b.box().setAcceptDrops(v.toInt() == 2); }),
        kept("RightMargin", 0, setRightMargin),
        kept("ScrollBars", 2, showScrollBars),
        {"TabStop", [](Box& b) { return b.box().focusPolicy() == Qt::StrongFocus; },
         [](Box& b, Value v) { b.box().setFocusPolicy(v.toBool() ? Qt::StrongFocus : Qt::ClickFocus); }},
        {"Text", [](Box& b) { return b.Text(); }, [](Box& b, Value v) { b.setText(v.toString()); }},
        {"TextRTF", [](Box& b) { return ui::toQt(b.TextRTF()); },
         [](Box& b, Value v) { b.setTextRTF(ui::fromQt(v.toString())); }},
        {"SelStart", [](Box& b) { return b.SelStart(); }, [](Box& b, Value v) { b.setSelStart(v.toInt()); }},
        {"SelLength", [](Box& b) { return b.SelLength(); }, [](Box& b, Value v) { b.setSelLength(v.toInt()); }},
        {"SelText", [](Box& b) { return b.SelText(); }, [](Box& b, Value v) { b.setSelText(v.toString()); }},
        {"SelRTF", [](Box& b) { return ui::toQt(b.SelRTF()); },
         [](Box& b, Value v) { b.setSelRTF(ui::fromQt(v.toString())); }},
        {"SelBold", [](Box& b) { return orNull(b.SelBold()); }, [](Box& b, Value v) { b.setSelBold(isOn(v)); }},
        {"SelItalic", [](Box& b) { return orNull(b.SelItalic()); }, [](Box& b, Value v) { b.setSelItalic(isOn(v)); }},
        {"SelUnderline", [](Box& b) { return orNull(b.SelUnderline()); },
         [](Box& b, Value v) { b.setSelUnderline(isOn(v)); }},
        {"SelColor", [](Box& b) { return orNull(b.SelColor()); },
         [](Box& b, Value v) {
             if (!v.isNull()) b.setSelColor(v.toInt());
         }},
        {"SelFontSize", [](Box& b) { return orNull(b.SelFontSize()); },
         [](Box& b, Value v) {
             if (!v.isNull()) b.setSelFontSize(v.toDouble());
         }},
        {"SelFontName", [](Box& b) { return orNull(b.SelFontName()); },
         [](Box& b, Value v) {
             if (!v.isNull()) b.setSelFontName(v.toString());
         }},
        {"SelBullet", [](Box& b) { return orNull(b.SelBullet()); }, [](Box& b, Value v) { b.setSelBullet(isOn(v)); }},
        kept("Top", 0),
        kept("Left", 0),
    };
    return kProperties;
}

const Property& property(int identifier) {
    const auto last = static_cast<int>(properties().size()) - 1;
    const int index = last - (identifier - kFirstProperty);
    if (index < 0 || index > last) throw RuntimeError(errors::kInvalidArgument);
    return properties()[index];
}

struct Method {
    int identifier;
    QVariant (*call)(fernBox&, QVariantList&);
};

template <auto Member>
QVariant plain(fernBox& box, QVariantList&) {
    (box.*Member)();
    return {};
}

QVariant find(fernBox& box, QVariantList& arguments) {
    constexpr int kNotGiven = -3;
    const std::array defaults = {QVariant(), QVariant(0), QVariant(kNotGiven), QVariant(kNotGiven)};
    for (auto i = arguments.size(); i < 4; ++i) arguments.append(defaults[i]);
    const QString text = arguments[0].toString();
    if (!text.isEmpty() && arguments[2] == kNotGiven) arguments[2] = int(box.Text().size());
    return box.find(text, arguments[1].toInt(), arguments[2].toInt(), arguments[3].toInt());
}

constexpr std::array kMethods = {
    Method{0x6003005C, plain<&fernBox::insertLink>},
    Method{0x6003005D, plain<&fernBox::refreshLinks>},
    Method{0x60030068,
           [](fernBox& box, QVariantList& a) {
               box.insertLinkSilent(a.at(0).toInt(), a.at(1).toString(), a.at(2).toString());
               return QVariant();
           }},
    Method{0x60030069,
           [](fernBox& box, QVariantList& a) {
               box.startTable(a.at(0).toInt(), a.at(1).toInt());
               return QVariant();
           }},
    Method{0x6003006A,
           [](fernBox& box, QVariantList& a) {
               box.addcell(a.at(0).toInt(), a.at(1).toInt(), ui::fromQt(a.at(2).toString()));
               return QVariant();
           }},
    Method{0x6003006B, plain<&fernBox::finishTable>},
    Method{0x60030073, plain<&fernBox::Undo>},
    Method{0x60030074, plain<&fernBox::Redo>},
    Method{0x60030079,
           [](fernBox& box, QVariantList& a) {
               box.switchView(a.at(0).toInt());
               return QVariant();
           }},
    Method{0x6003007A, [](fernBox& box, QVariantList&) { return QVariant(box.getCurrentView()); }},
    Method{0x6003007B, plain<&fernBox::SelectEnd>},
    Method{0x6003007C, plain<&fernBox::SelectAll>},
    Method{0x6003007F, find},
};

}  // namespace

QVariant get(fernBox& box, int identifier) {
    return property(identifier).get(box);
}

void put(fernBox& box, int identifier, const QVariant& value) {
    const Property& written = property(identifier);
    if (!written.put) throw RuntimeError(errors::kInvalidArgument);
    written.put(box, value);
    const std::string_view name = written.name;
    if (name != "isMod" && name != "TextRTF") emit box.propertyChanged(written.name);
}

QVariant call(fernBox& box, int identifier, QVariantList& arguments) {
    for (const Method& method : kMethods) {
        if (method.identifier == identifier) return method.call(box, arguments);
    }
    throw RuntimeError(errors::kInvalidArgument);
}

void listen(fernBox& box, const Sink& sink) {
    // The host's numbers 7 and 10 to 12 stand for events that are never raised.
    const auto mouse = [&](int event) {
        return [=](int button, int shift, double x, double y) { sink(event, {button, shift, x, y}); };
    };
    const auto link = [&](int event) {
        return [=](int kind, const std::string& path) { sink(event, {kind, ui::toQt(path)}); };
    };
    const auto plain = [&](int event) { return [=] { sink(event, {}); }; };
    QObject::connect(&box, &fernBox::Click, plain(1));
    QObject::connect(&box, &fernBox::DblClick, plain(2));
    QObject::connect(&box, &fernBox::MouseDown, mouse(3));
    QObject::connect(&box, &fernBox::MouseMove, mouse(4));
    QObject::connect(&box, &fernBox::MouseUp, mouse(5));
    QObject::connect(&box, &fernBox::Resize, plain(6));
    QObject::connect(&box, &fernBox::SelChange, plain(8));
    QObject::connect(&box, &fernBox::change, plain(9));
    QObject::connect(&box, &fernBox::LinkAdded, link(13));
    QObject::connect(&box, &fernBox::LinkEdited, link(14));
}

int identifierOf(const QString& name) {
    const std::vector<Property>& all = properties();
    for (std::size_t i = 0; i < all.size(); ++i) {
        if (name == all[i].name) return kFirstProperty + static_cast<int>(all.size() - 1 - i);
    }
    throw RuntimeError(errors::kInvalidArgument);
}

}  // namespace members
