// A titled part of a panel. One line binds a control to a field: it makes the control with its label, fills it when an
// entry is shown, stores what the user changes and marks the entry. Without a record the control is empty and disabled.
//
//   PanelFrame& left = panel.frame("Left Hand Panel");
//   left.text("Header (Left)", page[&OPENFEEDRecord::stTitle1]);
//
// Each control has a row of its own, unless `beside()` comes before it. A control without a caption is named by the
// frame's.
#pragma once

#include <QBoxLayout>
#include <QPushButton>

#include "editor/panels/windows/Binding.h"
#include "platform/ui/Controls.h"
#include "platform/ui/TextBox.h"

class fernBox;

struct RichTextLook {
    int share = 2;  // of the panel's spare height
    bool missingWords = false;
};

class PanelFrame : public QWidget {
  public:
    static constexpr int kBetweenCells = 8;
    // The room of the first label of a row, so that fields begin one below the other.
    static int labelWidth(const QFontMetrics& letters) { return 15 * letters.averageCharWidth(); }

    PanelFrame(Binding& panel, const Caption& caption);

    Binding& panel() const { return panel_; }
    // Of the panel's spare height.
    int shares() const { return shares_; }
    PanelFrame& beside();

    ui::TextBox& text(const Caption& caption, const Field<std::string>& field);
    ui::TextArea& lines(const Caption& caption, const Field<std::string>& field);
    // With the full-size editor and the copying of linked files.
    fernBox& richText(const Caption& caption, const Field<std::string>& field, RichTextLook look = {});

    ui::CheckBox& check(std::string_view caption, const Field<Integer>& field);
    // The field holds the number of the button, from 0, or what `values` has for it.
    ui::OptionGroup& options(const std::vector<std::string>& captions, const Field<Integer>& field,
                             std::vector<Integer> values = {});
    // The field holds the data of a row. The list is filled whenever an entry is shown. A number that is in no row
    // stays as it is, and the list shows `otherwise`.
    using Filler = std::function<void(ui::ComboBox&)>;
    ui::ComboBox& choice(const Caption& caption, Filler fill, const Field<Integer>& field, int otherwise = 0);

    QPushButton& button(std::string_view caption, const char* handler, std::function<void()> work);
    // A quiet text that explains.
    ui::Label& note(const Caption& caption);
    // Any other control; the frame takes it. One with a share of the spare height has its label above.
    void add(const Caption& caption, QWidget* control, int share = 0);
    // Into the row of the frame's caption: the tabs that choose what the frame shows.
    void addToHeading(QWidget* control, int stretch);
    // To the left of all rows.
    void addBeforeRows(QWidget* picture);

    // A control of this frame with its label, or the frame itself, shows only while the condition holds.
    void showWhile(QWidget& control, std::function<bool()> condition);

  private:
    void follow(ui::Label& label, const Caption& caption);
    QHBoxLayout& nextRow();
    void lineUp(ui::Label& label);
    template <class Box>
    Box& plainText(const Caption& caption, const Field<std::string>& field, int share);

    Binding& panel_;
    QVBoxLayout* rows_;
    QHBoxLayout* headingRow_;
    QHBoxLayout* body_;
    QHBoxLayout* lastRow_ = nullptr;
    ui::Label* heading_;
    QWidget* rule_;
    std::vector<QWidget*> leadingLabels_;
    int shares_ = 0;
    bool staysInRow_ = false;
    bool labelsAbove_ = false;  // in the last row
};

// A filler for a table: one row for each of its own, with its position as data.
template <class Table, class Name = std::identity>
PanelFrame::Filler rowsOf(Table table, Name name = {}) {
    return [=](ui::ComboBox& list) {
        list.clear();
        for (const auto& row : table) list.add(std::invoke(name, row), list.count());
    };
}
