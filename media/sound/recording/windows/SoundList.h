// The names of sound files, of which one is selected.
#pragma once

#include <QListWidget>
#include <string>
#include <vector>

class SoundList : public QListWidget {
    Q_OBJECT
  public:
    // The caption names it for screen readers.
    explicit SoundList(const char* caption);

    // Selects the first line.
    void fill(std::vector<std::string> names);
    // "" when there is no file.
    std::string selectedName() const;

  signals:
    void returnPressed();

  protected:
    void keyPressEvent(QKeyEvent* event) override;

  private:
    std::vector<std::string> names_;
};
