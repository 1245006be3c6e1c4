// What the controls of a panel are bound to: they show the selected entry, and every edit goes at once into the
// project.
#pragma once

#include <QWidget>
#include <memory>
#include <vector>

#include "editor/panels/windows/fields/Field.h"
#include "editor/windows/ProjectView.h"
#include "platform/ui/Events.h"

class Binding : public QWidget {
  public:
    explicit Binding(ProjectView& view);

    ProjectView& view() const { return view_; }
    OpenProject& open() const { return view_.open(); }
    Field<ProjectHeader> header() const;
    Field<PageEntry> entry() const;

    // Shows the selected entry from its beginning: lists are filled, first tabs selected, and then as `refresh`.
    void display();
    // Lets every control show its field again. One that does so already is left alone, with its caret.
    void refresh();
    void atDisplay(std::function<void()> step) { atDisplay_.push_back(std::move(step)); }
    void atRefresh(std::function<void()> step) { atRefresh_.push_back(std::move(step)); }
    // For a control that remembers edits, which must not reach another page or tab: the step runs at each refresh
    // that finds the field at another place.
    template <class T>
    void atOtherRecord(const Field<T>& field, std::function<void()> step) {
        const auto shown = std::make_shared<const T*>();
        atDisplay([shown] { *shown = nullptr; });  // the record of another page may have moved to the same place
        atRefresh([=] {
            if (std::exchange(*shown, field.find()) != field.find()) step();
        });
    }
    // Controls raise their changes while they are filled too. Those are no edits.
    bool isLoading() const { return bLoading_; }

    // What a control's handler does. False, and nothing is marked, while loading, without a record, for the same value.
    template <class T>
    bool store(const Field<T>& field, const std::type_identity_t<T>& value) {
        T* const stored = bLoading_ ? nullptr : field.find();
        if (!stored || *stored == value) return false;
        *stored = value;
        markChanged();
        return true;
    }
    // The same for a value that other controls may depend on.
    template <class T>
    void choose(const Field<T>& field, const std::type_identity_t<T>& value) {
        if (store(field, value)) refresh();
    }
    // After an edit that did not go through these two.
    void markChanged();

    template <class Sender, class Signal, class Work>
    void on(Sender* sender, Signal signal, const char* handler, Work work) {
        ui::on(sender, signal, this, "cvMain", handler, std::move(work));
    }

  protected:
    // Brings up to date the fields that follow from others; on showing, without a mark, and after each edit.
    virtual void settleFields() {}
    // The controls go after a panel's own members, and may tell of a lost focus or selection meanwhile.
    void releaseControls();

  private:
    void load(const std::vector<std::function<void()>>& steps);

    ProjectView& view_;
    std::vector<std::function<void()>> atDisplay_, atRefresh_;
    bool bLoading_ = false;
};
