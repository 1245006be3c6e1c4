// A simple table that a host fills cell by cell, as RTF.
#pragma once

#include <string>
#include <vector>

class clsRTFtable {
  public:
    // No count may be below 1.
    clsRTFtable(int columns, int rows);

    int xLeft = 36;  // its left edge in twips
    bool isCentered = false;
    std::vector<int> widths;  // of the columns, in twips
    int Columns() const { return static_cast<int>(widths.size()); }
    int Rows() const { return static_cast<int>(cells_.size()) / Columns(); }
    // Rows and columns count from 1.
    std::string& Cell(int row, int column) { return cells_.at((row - 1) * Columns() + column - 1); }

    std::string toRtf() const;

  private:
    std::vector<std::string> cells_;
};
