// Missing words: a passage with gaps, filled by dragging its words or by choosing them from lists.
#include <algorithm>

#include "output/Escapes.h"
#include "output/QuestionScripts.h"
#include "pagetypes/Frames.h"
#include "pagetypes/QuestionRules.h"
#include "pagetypes/Templates.h"
#include "platform/Text.h"

namespace modPage_FillGap {
namespace {

constexpr std::string_view kStyles = R"css(
<style type="text/css">
    .yui3-dd-proxy {
        text-align: left;
    }
    #ilegend{
        border: none;
    }
    #dd-container {
        width:780px;
        height:432px;
        border: 2px solid black;
    }
    .fig{
        display:inline;margin-left:5px;margin-right:5px;
    }
    .fig .dragger{
        position: static;
    }
    .wordlist{
        width:182px;
        float: left;
        border: 1px solid blue;
        min-height:25px;
        margin-top:5px;
        margin-left:3px;
    }
    .wordlist .dragger{
        display: block;
        position: static;
        background-color: #819FF7;
        margin: 2.5px;cursor: move;
    }
    #gapper{
        text-align: left;
        width: 530px;
        background-color : #D3D3D3;
        float:left;
        margin-top:5px;padding:5px;padding-bottom:5px;
    }
    #gapper li{
        margin: 10px 0;list-style: disc inside none;
    }
    #gapper .fig .dragger{
        cursor: move;
    }
    .blankety_form{
        background-color: transparent;
        text-align: left;
        clear:both;
    }
    .blankety_form .button{
        display:inline;
    }
    .blankety_form .hid_btn{
        display:none;
    }
    .dd-wrapper{
        /*border: 2px dashed black;*/
    }
    .blankety_form #feedback{
        /*margin-bottom: -10px;padding-bottom: -10px;*/
    }
    .yui3-dd-drop-over {
        border: 1px dashed blue;
    }
    .yui3-dd-proxy {
        background-image: none;
        padding: 5px;
    }
    .yui3-dd-drop-locked .dragger {
        cursor: default !important;
    }
</style>)css";

constexpr std::string_view kContent = R"(
        <div id="bodyText" class="bodyText textContent">
            @text@
        </div>
        <div class="dd-wrapper">
            <div id="gapper" class="ht_container textContent" style="@style@">
              @passage@
            </div>
            <div class="clear_all"></div>
        </div>)";

constexpr std::string_view kScripts = R"js(
<script type="text/javascript">
    iQuiz=0;
</script>
@sharedScripts@
<script type="text/javascript" src="../../js/yui/build/kq-dragdrop/KQ-DragDrop-min.js"></script>
<script src="../../js/yui_gaps.js" type="text/javascript" language="javascript"></script>
<script type="text/javascript">
function page_load() {
        var rwAns='@answer@';
        var feedback= {
            correct:'@correct@',
            incorrect1:'@incorrect@',
            finalincorrect:'@final@'
        };
        YUI({filter:'min',bootstrap:true}).use('dd-proxy', 'dd-drop','dd-constrain','plugin','blankety', function(Y) {
            var submit_form=Y.Node.create('<div id="btn_submit" class="button"><img src="../../images/system/@ok@" alt="OK" class="userImage" id="confirmImg"><img id="vmans" src="../../images/system/@model@" alt="view model answer" class="hidden"></div><div id="btn_reset" class="button"><img src="../../images/system/@reset@" alt="reset" class="userImage" id="confirmImg"></div><div id="feedback" class="text hidden"></div>');
            function do_submit(errors){
                iQuiz=1;
                var gap=Y.one('#gapper');
                if(errors && gap.blankety.has_attempts()){
                    gap.blankety.show_feedback(feedback['incorrect'+gap.blankety.get_tries()]);
                    gap.blankety.show_reset();
                }else{
                    if(errors && !gap.blankety.has_attempts()){
                        gap.blankety.show_model();
                        gap.blankety.show_feedback(feedback['finalincorrect']);
                        if(window.parent && typeof window.parent.form_buttons != 'undefined'){window.parent.cnav.butts_display_finish();}
                    }else{
                        iQuiz=2;
                        gap.blankety.hide_buttons();
                        gap.blankety.show_feedback(feedback['correct']);
                        if(window.parent && typeof window.parent.form_buttons != 'undefined'){window.parent.cnav.butts_display_finish();}
                    }
                    gap.blankety.show_errors();
                }
            }
            Y.one('#gapper').plug(Y.Plugin.Brisa.Blankety,{
                wordList:[@words@],
                answerList:decodeAnswer(rwAns).split(','),
                fn_submit:do_submit,
@inputType@
                submit_form:submit_form,
                uniqueId:'gap@page@_@section@',
                attempts:@attempts@,
                btn_src:    '../../images/system/',
                btn_vma: '@model@',
                btn_vmya: '@mine@'
                });
            Y.one('#btn_submit img').on('load',function(){
                this.get('parentNode').setStyle('width',this.get('width')+'px');
            },Y.one('#btn_submit img'));
            Y.one('#btn_reset img').on('load',function(){
                this.get('parentNode').setStyle('width',this.get('width')+'px');
            },Y.one('#btn_reset img'));
        });
}
@variables@
</script>)js";

constexpr std::string_view kMark = "__";
constexpr std::size_t kNone = std::string_view::npos;

struct Passage {
    std::string markup;
    std::vector<std::string> words;  // in the order of their gaps
};

// Underscores in a tag, as in the address of a link, mark nothing.
std::size_t nextMark(std::string_view html, std::size_t at) {
    while ((at = html.find_first_of("<_", at)) != kNone && !html.substr(at).starts_with(kMark)) {
        at = html[at] == '<' ? html.find('>', at) : at + 1;
    }
    return at;
}

// Tags within a gap stay in the passage, where their other halves may stand. The word has a blank where a line ends.
void addGap(Passage& passage, std::string_view html) {
    passage.markup += R"(<div class="fig"></div>)";
    std::string& word = passage.words.emplace_back();
    for (std::size_t open, close; (open = html.find('<')) != kNone && (close = html.find('>', open)) != kNone;) {
        const std::string_view tag = html.substr(open, close + 1 - open);
        word += html.substr(0, open);
        if (tag == "<br>" || tag == "</li>" || tag == "</td>") word += ' ';
        passage.markup += tag;
        html.remove_prefix(close + 1);
    }
    word += html;
}

// A mark that nothing closes is text.
Passage gWriteHTML_FILLGAP_Gaps(std::string_view html) {
    Passage passage;
    for (std::size_t open, close;
         (open = nextMark(html, 0)) != kNone && (close = nextMark(html, open + kMark.size())) != kNone;) {
        passage.markup += html.substr(0, open);
        addGap(passage, html.substr(0, close).substr(open + kMark.size()));
        html.remove_prefix(close + kMark.size());
    }
    passage.markup += html;
    return passage;
}

Lines scripts(const CoursePage& page, const FILLGAPRecord& record, const Passage& passage,
              const NavButtonFlags& hidden) {
    std::vector<std::string> words, numbers;
    for (const std::string& word : passage.words) {
        numbers.push_back(std::to_string(words.size()));
        words.push_back("'" + escapes::singleQuotedScript(word) + "'");
    }
    // An only feedback comes with the last attempt.
    std::string first = page.htmlIfFilled(record.stFeedbackIncorrect1);
    std::string last = page.htmlIfFilled(record.stFeedbackFinalIncorrect);
    if (last.empty()) first.swap(last);

    Lines inputType;
    if (choosesFromLists(record)) inputType.add("                inputType:'select',");
    const auto button = [&](const std::string& name) { return page.course.systemFile(name); };
    return filledLines(kScripts, {{"sharedScripts", sharedScripts()},
                                  {"answer", modPage_new::new_encode_answer(text::join(numbers, ","))},
                                  {"correct", escapes::singleQuotedScript(page.html(record.stFeedbackCorrect))},
                                  {"incorrect", escapes::singleQuotedScript(first)},
                                  {"final", escapes::singleQuotedScript(last)},
                                  {"ok", button("btn_ok_large")},
                                  {"model", button("btn_vma")},
                                  {"mine", button("btn_vmya")},
                                  {"reset", button("btn_reset")},
                                  {"words", text::join(words, ",")},
                                  {"inputType", inputType},
                                  {"page", page.number},
                                  {"section", page.section},
                                  {"attempts", attemptsOf(record)},
                                  {"variables", questionVariables(page, hidden)}});
}

}  // namespace

Lines gWriteHTML_FILLGAP(const CoursePage& page, const FILLGAPRecord& record) {
    const Passage passage = gWriteHTML_FILLGAP_Gaps(page.html(record.stGapText));
    CurrentPage parts{.id = "MWORD",
                      .alternative = record.stAltContent,
                      .hidden = modPage::gWriteHTML_CheckButtonsFull(page.settings(), record.iLockMode),
                      .onLoad = "page_load();",
                      .pageScripts = PageScripts::Nowhere,
                      .isSelectable = false,
                      .sheet = kDragDropSheet,
                      .head = filledLines(kStyles)};
    parts.content.fill(kContent, {{"text", page.html(record.stText)},
                                  {"style", choosesFromLists(record) ? "width:auto;" : ""},
                                  {"passage", passage.markup}});
    parts.scripts = scripts(page, record, passage, parts.hidden);
    return currentPage(page, parts);
}

}  // namespace modPage_FillGap

bool hasGaps(const FILLGAPRecord& record) {
    const std::string passage =
        modPage::gWriteHTML_DoRTFtoHTML(record.stGapText, {}, FinalBreaks::Drop, FontTags::Keep);
    return !std::ranges::all_of(modPage_FillGap::gWriteHTML_FILLGAP_Gaps(passage).words, text::isBlank);
}
