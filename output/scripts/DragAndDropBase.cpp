#include "output/Escapes.h"
#include "output/scripts/ScriptTexts.h"
#include "platform/Text.h"
#include "platform/files/Files.h"

namespace {

constexpr std::string_view kBase = R"js(
var iQuiz = 0;        // for the course's score: 0 not yet answered, 1 wrong, 2 right
var object = null;    // the item that is being dragged
var cX = 0, cY = 0;   // where the pointer holds it
var oX = 0, oY = 0;   // where it was picked up
var cqidString = "";  // the page's answer string
var cqidArray = [];   // and its entries
var numOptions = 0;
var dragItems = [];   // the elements of the items 1 to numOptions
var attempts = 1;     // 1 while the first of two attempts is open
var buttonState = 0;  // a press of the action button: 0 checks, 1 shows the model answer, 2 my answer, 3 resets
var imagePath = "../../images/system/";
var confirmImg = new Image(), resetImg = new Image(), moanswerImg = new Image(), myanswerImg = new Image();
var tempZ = 20, origZ = 6;  // the z-index of an item while it is dragged and once it is dropped

function byId(id) {
    return document.getElementById(id);
}

function startQuestion() {
    document.onmousedown = pickIt;
    document.onmousemove = dragIt;
    document.onmouseup = dropIt;
    cqidString = aString;
    cqidArray = cqidString == "" ? [] : cqidString.split("_");
    numOptions = cqidArray.length;
    dragItems = cqidArray.map(function (entry, i) { return byId("drag" + (i + 1) + "Div"); });
}

function preloadImages() {
    confirmImg.src = imagePath + "@btn_ok_large@";
    resetImg.src = imagePath + "@btn_reset@";
    moanswerImg.src = imagePath + "@btn_vma@";
    myanswerImg.src = imagePath + "@btn_vmya@";
}

// --- Dragging ---

// The item that an event points at, even when it points at a word marked up inside it.
function itemAt(evt) {
    var element = evt ? evt.target || evt.srcElement : null;
    while (element && String(element.id).indexOf("drag") < 0) element = element.parentNode;
    return element;
}

function pickIt(evt) {
    evt = evt || window.event;
    var item = itemAt(evt);
    if (!item) return;
    object = item;
    object.style.backgroundImage = picture("dd_back2.jpg");
    object.style.zIndex = tempZ;
    oX = object.offsetLeft;
    oY = object.offsetTop;
    cX = evt.clientX - oX;
    cY = evt.clientY - oY;
    // Else the browser drags a picture or a selection itself, and the page never hears that the button was released.
    return false;
}

function dragIt(evt) {
    if (!object) return true;
    if (object.offsetLeft + 250 > 743) return dropIt();
    evt = evt || window.event;
    moveTo(object, evt.clientX - cX, evt.clientY - cY);
    return false;
}

function dropIt() {
    if (!object) return true;
    @dropped@(object);
    object.style.backgroundImage = picture("dd_back1.jpg");
    object.style.zIndex = origZ;
    object = null;
    return false;
}

function moveTo(item, left, top) {
    item.style.left = left + "px";
    item.style.top = top + "px";
}

// Stacks elements downwards from a top and returns the top of the next one.
function stack(elements, top) {
    elements.forEach(function (element) {
        element.style.top = top + "px";
        top += element.offsetHeight + 3;
    });
    return top;
}

// --- The action button ---

function checkAnswer() {
    if (buttonState == 1) {
        showModelAnswer();
    } else if (buttonState == 2) {
        showMyAnswer();
        highlightIncorrect();
    } else if (buttonState == 3) {
        resetObjects();
        document.onmousedown = pickIt;
    } else if (!allPlaced()) {
        alert("@incomplete@");
    } else {
        judge(dragItems.every(isRight));
    }
}

function judge(right) {
    var failedOnce = byId("attempt1FailedFeedback");
    var failed = maxAttempts == 1 ? failedOnce : byId("attempt2FailedFeedback");
    if (maxAttempts == 1) attempts = 0;
    iQuiz = right ? 2 : 1;
    document.onmousedown = null;
    if (!right && attempts == 1) {
        attempts = 0;
        failedOnce.style.visibility = "visible";
        showResetButton();
        buttonState = 3;
        return;
    }
    failedOnce.style.visibility = failed.style.visibility = "hidden";
    highlightCorrect();
    if (right) {
        byId("correctFeedback").style.visibility = "visible";
        actionButton.style.visibility = "hidden";
    } else {
        failed.style.visibility = "visible";
        highlightIncorrect();
        offerModelAnswer();
    }
    if (bHide_Forward) window.parent.cnav.butts_display_finish();
}

function offerModelAnswer() {
    buttonState = 1;
    actionButton.src = moanswerImg.src;
}

function offerMyAnswer() {
    buttonState = 2;
    actionButton.src = myanswerImg.src;
}

function showMyAnswer() {
    redrawObjs();
    offerModelAnswer();
}

// Hides the feedback, whose boxes then stand at the given top, and lets the button check again.
function startAgain(feedbackTop) {
    ["attempt1FailedFeedback", "attempt2FailedFeedback", "correctFeedback"].forEach(function (id) {
        byId(id).style.top = feedbackTop + "px";
        byId(id).style.visibility = "hidden";
    });
    actionButton.src = confirmImg.src;
    buttonState = 0;
}

// --- Colours ---

function picture(name) {
    return 'url("' + imagePath + name + '")';
}

function paintRight(item) {
    item.style.backgroundColor = "#DDFFDD";
    item.style.backgroundImage = picture("dd_right.jpg");
}

function paintWrong(item) {
    item.style.backgroundColor = "#FF0000";
    item.style.backgroundImage = picture("dd_wrong.jpg");
}

function highlightCorrect() {
    dragItems.filter(isRight).forEach(paintRight);
}

function highlightIncorrect() {
    dragItems.filter(function (item, i) { return !isRight(item, i); }).forEach(paintWrong);
}
)js";

}  // namespace

namespace modJS {

std::string dragAndDropBase(std::string_view details, const std::string& folder, std::string_view dropped,
                            std::string_view incomplete) {
    std::string script = text::replaceAll(kBase, "@dropped@", dropped);
    script = text::replaceAll(script, "@incomplete@", incomplete);
    for (const std::string button : {"btn_ok_large", "btn_reset", "btn_vma", "btn_vmya"}) {
        const std::string file = files::firstMatch(files::joined(folder, "..\\images\\system"), button + ".*");
        script = text::replaceAll(script, "@" + button + "@", modRTF2HTML3::EscapeForJavaScript(file));
    }
    return scriptHead("5.5", details, "//\n// Last changed by: Corvane Ltd\n//Date: 11 June 2009\n") + script;
}

}  // namespace modJS
