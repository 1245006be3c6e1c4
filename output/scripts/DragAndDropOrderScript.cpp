#include "output/scripts/ScriptTexts.h"

namespace {

// The answer string names, for each target in turn, the item that belongs there.
constexpr std::string_view kOrder = R"js(
var targetArray = [];  // targetArray[i] is target i, from 1
var answerArray = [];  // answerArray[i] is the item that lies on it, if any
var answerCount = 0;
var actionButton;
var hidObject;         // the item that hideElement hid
var tleft = "10";      // where the targets stand

function initPage() {
    startQuestion();
    preloadImages();
    actionButton = byId("confirmImg");
    for (var i = 1; i <= numOptions; i++) targetArray[i] = byId("target" + i + "Div");
    adjustDivs();
    resetObjects();
}

// Gives items and targets the height of the tallest.
function adjustDivs() {
    var all = dragItems.concat(targetArray.slice(1));
    var height = all.reduce(function (tallest, element) { return Math.max(tallest, element.offsetHeight); }, 37);
    all.forEach(function (element) { element.style.height = height + "px"; });
}

// The dropped item goes to the target that it covers most. An item that lies there changes places with it.
function testForTarget(dragObj) {
    var target = 0, largest = 0;
    for (var i = 1; i <= numOptions; i++) {
        var area = hitTest(dragObj, targetArray[i]) ? intersectingArea(dragObj, targetArray[i]) : 0;
        if (area > largest) {
            largest = area;
            target = i;
        }
    }
    if (!target) {
        moveTo(dragObj, oX, oY);
        return;
    }
    var former = answerArray.indexOf(dragObj);
    var displaced = answerArray[target];
    if (displaced) moveTo(displaced, oX, oY);
    if (former > 0) {
        answerArray[former] = displaced;
    } else if (!displaced) {
        answerCount++;
    }
    answerArray[target] = dragObj;
    moveTo(dragObj, targetArray[target].offsetLeft, targetArray[target].offsetTop);
}

function edges(element) {
    return {
        left: element.offsetLeft, right: element.offsetLeft + element.offsetWidth,
        top: element.offsetTop, bottom: element.offsetTop + element.offsetHeight
    };
}

function hitTest(obj, target) {
    var o = edges(obj), t = edges(target);
    return o.left <= t.right && o.right >= t.left && o.top <= t.bottom && o.bottom >= t.top;
}

function intersectingArea(obj, target) {
    var o = edges(obj), t = edges(target);
    var width = Math.min(o.right, t.right) - Math.max(o.left, t.left);
    var height = Math.min(o.bottom, t.bottom) - Math.max(o.top, t.top);
    return width * height;
}

function allPlaced() {
    return answerCount == numOptions;
}

// For each target the look of the item that belongs there. Targets that read alike may exchange their items, and items
// that read alike stand for each other: the learner cannot tell them apart.
function solution() {
    return KQ_NS.solutionFor(answerArray.slice(1).map(KQ_NS.lookOf), {
        model: cqidArray.map(function (number) { return KQ_NS.lookOf(dragItems[number - 1]); }),
        looks: targetArray.slice(1).map(function (target, i) { return KQ_NS.lookOf(target) || i; })
    });
}

function isRight(item) {
    return KQ_NS.lookOf(item) == solution()[answerArray.indexOf(item) - 1];
}

function resetObjects() {
    dragItems.forEach(function (item) {
        item.style.left = "445px";
        item.style.backgroundColor = "#C0c0c0";
    });
    stack(dragItems, 10);
    var end = stack(targetArray.slice(1), 10);
    byId("confirm").style.top = (numOptions ? end : 60) + 15 + "px";
    startAgain(numOptions ? targetArray[1].offsetTop : 10);
    answerArray = [];
    answerCount = 0;
}

function placeOnTarget(item, i) {
    item.style.left = tleft + "px";
    item.style.top = targetArray[i].style.top;
}

// What lies right stays where it is.
function showModelAnswer() {
    var others = dragItems.filter(function (item) { return !isRight(item); });
    solution().forEach(function (look, i) {
        var item = answerArray[i + 1];
        if (!isRight(item)) item = others.splice(others.map(KQ_NS.lookOf).indexOf(look), 1)[0];
        placeOnTarget(item, i + 1);
    });
    dragItems.forEach(paintRight);
    offerMyAnswer();
}

function redrawObjs() {
    answerArray.forEach(placeOnTarget);
}

function showResetButton() {
    actionButton.src = resetImg.src;
}

// Where targets have texts of their own, pointing at an item after the check shows the text below it.
function hideElement(evt) {
    var isReview = buttonState == 1 || buttonState == 2 || byId("correctFeedback").style.visibility == "visible";
    if (!isReview) return;
    showElement();
    hidObject = itemAt(evt || window.event);
    if (hidObject) hidObject.style.visibility = "hidden";
}

function showElement() {
    if (hidObject) hidObject.style.visibility = "visible";
    hidObject = null;
}
)js";

}  // namespace

namespace modJS {

std::string jsPopulate_draganddroporder(const std::string& folder) {
    return dragAndDropBase("Drag and drop - Single Version", folder, "testForTarget", "Please put all pieces in order")
        .append(kOrder);
}

}  // namespace modJS
