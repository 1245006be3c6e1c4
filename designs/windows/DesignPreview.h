// Pictures of designs and packages, drawn from the files that a folder holds. What is missing is left out.
#pragma once

#include <QIcon>
#include <QLabel>
#include <QPixmap>
#include <string>

#include "designs/Packages.h"

// What a package is chosen by. A menu brings its picture along, as "menu.png".
inline constexpr QSize kPackagePicture(228, 132);
QPixmap packagePicture(PackageKind kind, const std::string& folder, qreal pixelRatio);
// The same for a list, where it keeps its colours and gets a frame when it is selected.
QIcon packageIcon(PackageKind kind, const std::string& folder, qreal pixelRatio);

// A page of a course in small, with the backgrounds and buttons of a folder.
class PagePreview : public QLabel {
  public:
    PagePreview();
    void showDesign(const std::string& folder);
};
