#include "output/Escapes.h"
#include "output/scripts/ScriptTexts.h"
#include "platform/Text.h"

namespace {

// Both scripts put on a page what the learner typed: as text, never as markup.
constexpr std::string_view kAsText = R"js(
function asText(typed, lineBreak) {
    return typed.replace(/&/g, "&amp;").replace(/</g, "&lt;").replace(/>/g, "&gt;").replace(/\n/g, lineBreak);
}
)js";

constexpr std::string_view kOpenInput = R"js(
var openInputData = new Cookie(document, "openInput_@stamp@",null,"/");
var previousInputText;  // the statement last read or written

function init() {
    previousInputText = "";
    if (openInputData.load() && openInputData[openInputType]) previousInputText = openInputData[openInputType];
    var field = document.getElementById("userInputField");
    if (field) field.value = previousInputText;
}

function save() {
    var field = document.getElementById("userInputField");
    if (!field) return;
    openInputData.load();  // the statements of other pages stay
    previousInputText = field.value;
    openInputData[openInputType] = previousInputText;
    openInputData.store();
}

var printableWindow;

function printable() {
    printableWindow = window.open("../../printable.htm");
}

function populatePrintableWindow() {
    save();
    var output = "<span style='font-family: Verdana, Arial, Helvetica, sans-serif; font-size: 12pt; color: #000000'>" +
        "<strong>" + document.getElementById("pageTitle").innerHTML + "(printable)</strong><br><br>" +
        "<strong>Question:</strong><br><br>" + document.getElementById("mainText").innerHTML + "<br><br>" +
        "<strong>Your comments:</strong><br><br>";
    if (openInputData.load() && openInputData[openInputType]) {
        previousInputText = asText(openInputData[openInputType], "<br>");
        output += previousInputText;
    }
    printableWindow.document.body.innerHTML = output + "</span>";
    // The question holds the page's empty text box and the link to this window.
    var unprinted = printableWindow.document.querySelectorAll("#userInputField, a[href='javascript:printable()']");
    unprinted.forEach(function (part) { part.remove(); });
}

function new_populatePrintableWindow(docco) {
    var printPage = docco.document;
    printPage.documentElement.style.colorScheme = "only light";  // like the texts, where a browser darkens pages by itself
    document.body.style.cursor = printPage.body.style.cursor = "wait";
    ["titleHolder0", "titleHolder1", "bodyText1", "ldiv"].forEach(function (id) {
        var from = document.getElementById(id), to = printPage.getElementById(id);
        if (from && to) to.innerHTML = from.innerHTML;
    });
    var rdiv = document.getElementById("rdiv"), box = printPage.getElementById("rdiv");
    for (var field = rdiv && box && rdiv.firstChild; field; field = field.nextSibling) {
        if (field.type != "textarea") continue;
        var typed = asText(field.value, "<br>");
        box.innerHTML = '<div style="border:2px solid black;padding:5px;text-align:left;">' + typed + "</div>";
        break;
    }
    document.body.style.cursor = printPage.body.style.cursor = "default";
}
)js";

constexpr std::string_view kFeedback = R"js(
var openInputData = new Cookie(document, "openInput_@stamp@");

function writeInput(i1, i2) {
    if (!openInputData.load()) return;
    if (i1 != 0) writeStatement(i1);
    if (i2 != 0 && i2 != i1) writeStatement(i2);
}

function writeStatement(number) {
    var typed = openInputData["statement" + number];
    var box = document.getElementById("statement" + number + "Text");
    if (typed !== undefined && box) box.innerHTML = asText(typed, "<br />");
}

// Gives the shorter column the height of the other.
function balanceDivs() {
    var left = document.getElementById("lcol"), right = document.getElementById("rcol");
    if (!left || !right) return;
    if (left.clientHeight > right.clientHeight) {
        right.style.height = left.clientHeight + "px";
    } else if (left.clientHeight < right.clientHeight) {
        left.style.height = right.clientHeight + "px";
    }
}
)js";

std::string script(const std::string& details, const std::string& changes, std::string_view text,
                   const std::string& stamp) {
    return modJS::scriptHead("5.0", details + " - Template 7 ",
                             changes + "// Last changed by: Corvane Ltd\n//Date: 11 June 2009\n") +
           text::replaceAll(text, "@stamp@", modRTF2HTML3::EscapeForJavaScript(stamp)).append(kAsText);
}

}  // namespace

std::string modJS::jsPopulate_openinput(const std::string& stamp) {
    return script("Open input No 1", "", kOpenInput, stamp);
}

std::string modJS::jsPopulate_openInputFeedback(const std::string& stamp) {
    return script("Open input feedback", "//\n", kFeedback, stamp);
}
