#include "output/converter/HtmlText.h"

#include <utility>

#include "output/Escapes.h"
#include "platform/Text.h"

void HtmlText::write(std::string_view text) {
    if (text::isBlank(text)) {
        // No tag is written for blanks alone; they only wait for their line.
        std::string& line = breaks_.empty() ? html_ : breaks_;
        line += keepsBlanks_ ? text::replaceAll(text, " ", "&nbsp;") : std::string(text);
        return;
    }
    changeTags();
    html_ += text;
    keepsBlanks_ = false;
}

void HtmlText::writeHtml(std::string_view html) {
    changeTags();
    endRun();
    html_ += html;
    runStart_ = html_.size();
    keepsBlanks_ = false;
}

std::string HtmlText::finish() {
    endRun();
    html_ += breaks_;
    tags.closeAll(html_);
    return typedBrackets_.empty() ? std::exchange(html_, {}) : escapes::withoutLoneTags(html_, typedBrackets_);
}

void HtmlText::changeTags() {
    if (tags.isUpToDate() && breaks_.empty()) return;
    endRun();
    tags.close(html_);
    html_ += std::exchange(breaks_, {});
    tags.open(html_);
    runStart_ = html_.size();
}

// Only now it is known whether a "<" of this run has its ">", and an "&" the "=" of an address.
void HtmlText::endRun() {
    if (html_.find_first_of("<&", runStart_) == std::string::npos) return;
    html_.replace(runStart_, std::string::npos, escapes::typedTags(std::string_view(html_).substr(runStart_)));
    escapes::findBrackets(html_, runStart_, typedBrackets_);
}
