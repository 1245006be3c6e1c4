// Collects the HTML of one text: runs of typed text, the tags around them and the line breaks between them.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "output/converter/TagStack.h"

class HtmlText {
  public:
    // The tags that the next text stands in.
    TagStack tags;

    // Text as typed: HTML tags in it work, any other "<" is shown.
    void write(std::string_view text);
    // HTML that is not touched any more.
    void writeHtml(std::string_view html);

    // A line break shows when text follows, so that it comes behind the tags that end with the line.
    void breakLine() { breaks_ += "<br>"; }
    bool hasBreaks() const { return !breaks_.empty(); }
    void dropBreaks() { breaks_.clear(); }
    // Blanks at the start of a paragraph keep their width.
    void startParagraph() { keepsBlanks_ = true; }

    // Closes every tag; the breaks that still wait come last.
    std::string finish();

  private:
    void endRun();
    void changeTags();

    std::string html_;
    std::string breaks_;
    std::size_t runStart_ = 0;  // behind the last tag that was written here
    std::vector<std::size_t> typedBrackets_;
    bool keepsBlanks_ = true;
};
