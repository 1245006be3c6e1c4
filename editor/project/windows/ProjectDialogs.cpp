#include "editor/project/windows/ProjectDialogs.h"

#include <QFormLayout>
#include <functional>

#include "common/ProgramSettings.h"
#include "common/Reporter.h"
#include "common/windows/MessageList.h"
#include "editor/windows/FolderField.h"
#include "platform/Text.h"
#include "platform/ui/ChoiceDialog.h"
#include "platform/ui/Controls.h"
#include "platform/ui/DialogFoot.h"
#include "platform/ui/Form.h"

namespace {

constexpr int kLongestName = 50;
constexpr int kShownCharacters = 50;

// What both dialogs ask: a name, a place and a title. They stay open until `check` finds nothing to refuse.
class ProjectDialog : public ui::ChoiceDialog {
  public:
    using Check = Refused (*)(const ProjectWish&);

    ProjectDialog(const std::string& name, std::string_view title, Check check)
        : ChoiceDialog(name, title), location_(name), rows_(new QFormLayout), check_(check) {
        column->addLayout(rows_);
        name_.setMaxLength(kLongestName);
        title_.setMinimumWidth(kShownCharacters * fontMetrics().averageCharWidth());
        ui::addRow(*rows_, "Project Name", name_);
        ui::addRow(*rows_, "Project Location", location_);
        ui::addRow(*rows_, "Project Title", title_);
    }

    virtual ProjectWish wish() const { return {location_.folder(), text::trim(name_.text()), title_.text()}; }

  protected:
    // Comes last, behind the other fields. `changed` runs at every change of the three texts.
    void addButtonsAndWatch(const std::function<void()>& changed) {
        addButtons();
        EnableOK(false);
        for (ui::TextBox* box : {&name_, &location_.box, &title_}) {
            on(box, &ui::TextBox::changed, "Text1_Change", changed);
        }
    }
    void onActivate(bool first) override {
        if (first) name_.selectAll();
    }

    ui::TextBox name_;
    FolderField location_;
    ui::TextBox title_;
    QFormLayout* rows_;

  private:
    bool SaveDetails() override {
        ui::TextBox* refused = nullptr;
        switch (check_(wish())) {
            case Refused::Nothing:
                return true;
            case Refused::Name:
                refused = &name_;
                break;
            case Refused::Location:
                refused = &location_.box;
                break;
            case Refused::Title:
                refused = &title_;
                break;
        }
        refused->setFocus();
        refused->selectAll();
        return false;
    }

    Check check_;
};

class cvNewFile : public ProjectDialog {
  public:
    cvNewFile() : ProjectDialog("cvNewFile", "New Project", checkNewProject) {
        location_.box.setText(program().gstProjectPath);
        Combo1.add("< No Initial Sections Set >", 0);
        for (const int sections : {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 15, 20}) {
            Combo1.add("Set " + std::to_string(sections) + " Inital Section" + (sections == 1 ? "" : "s"), sections);
        }
        Combo1.setRow(0);
        ui::addRow(*rows_, "Initial Number of Sections", Combo1);
        addButtonsAndWatch([this] { EnableOK(true); });
        ui::addStatusBar(*column);
    }

    ProjectWish wish() const override {
        ProjectWish wish = ProjectDialog::wish();
        wish.sections = Combo1.dataOf(Combo1.row());
        return wish;
    }

  private:
    ui::ComboBox Combo1;
};

class cvSaveAs : public ProjectDialog {
  public:
    cvSaveAs(const std::string& name, const std::string& title) : ProjectDialog("cvSaveAs", "Save As...", checkSaveAs) {
        const std::string location = program().gstProjectPath;
        name_.setText(name);
        location_.box.setText(location);
        title_.setText(title);
        addButtonsAndWatch([=, this] { EnableOK(name_.text() != name || location_.box.text() != location); });
    }
};

std::optional<ProjectWish> wishOf(ProjectDialog& form) {
    if (!modVorl::DisplayModal(form)) return {};
    return form.wish();
}

}  // namespace

namespace modForms {

std::optional<ProjectWish> Show_New() {
    return reported("modForms", "Show_New", std::optional<ProjectWish>(), [] {
        cvNewFile form;
        return wishOf(form);
    });
}

std::optional<ProjectWish> Show_SaveAs(const std::string& name, const std::string& title) {
    return reported("cvMain", "Harddisk File Save As", std::optional<ProjectWish>(), [&] {
        cvSaveAs form(name, title);
        return wishOf(form);
    });
}

void ShowMissing(const ProjectPlace& place) {
    if (place.missing.empty()) return;
    modMain::checkResources_ShowFailures(place.missing, "Resource Errors", "Missing System Resourses", true);
}

}  // namespace modForms
