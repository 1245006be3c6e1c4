#include "output/scripts/ScriptTexts.h"

namespace {

// The answer string holds 1 for an item that belongs in the left column and 2 for one that belongs in the right.
constexpr std::string_view kColumns = R"js(
var lCount = 0, rCount = 0;
var lColArray = [], rColArray = [];  // the items in each column, from the top
var actionButton = new Image();

function initPage() {
    startQuestion();
    var stem = byId("qstem");
    byId("col1Heading").style.top = byId("col2Heading").style.top = stem.offsetTop + stem.offsetHeight + 10 + "px";
    resetObjects();
    setColHeight();
    preloadImages();
    actionButton = byId("confirmImg");
}

function testForColumn(dragObj) {
    var x = dragObj.offsetLeft;
    if (isOver(byId("target1Div"), x)) {
        if (!isInLeftCol(dragObj)) {
            removeObj(dragObj);
            lCount = lColArray.push(dragObj);
        }
    } else if (isOver(byId("target2Div"), x)) {
        if (!isInRightCol(dragObj)) {
            removeObj(dragObj);
            rCount = rColArray.push(dragObj);
        }
    } else {
        moveTo(dragObj, oX, oY);
    }
    redrawObjs();
}

function isOver(column, x) {
    return column.offsetLeft - 10 < x && x < column.offsetLeft + 160;
}

function removeObj(obj) {
    function isOther(item) { return item != obj; }
    lColArray = lColArray.filter(isOther);
    rColArray = rColArray.filter(isOther);
    lCount = lColArray.length;
    rCount = rColArray.length;
}

function redrawObjs() {
    var left = byId("target1Div"), right = byId("target2Div");
    lColArray.forEach(function (item) { item.style.left = left.offsetLeft + "px"; });
    rColArray.forEach(function (item) { item.style.left = right.offsetLeft + "px"; });
    stack(lColArray, left.offsetTop);
    stack(rColArray, left.offsetTop);
}

function isInLeftCol(obj) {
    return lColArray.indexOf(obj) >= 0;
}

function isInRightCol(obj) {
    return rColArray.indexOf(obj) >= 0;
}

function allPlaced() {
    return lCount + rCount == numOptions;
}

function isRight(item, i) {
    return cqidArray[i] == (isInLeftCol(item) ? 1 : 2);
}

// Makes room in both columns for all items, and places the action button below them.
function setColHeight() {
    var heading1 = byId("col1Heading"), heading2 = byId("col2Heading");
    var column1 = byId("target1Div"), column2 = byId("target2Div");
    var height = dragItems.reduce(function (sum, item) { return sum + item.offsetHeight + 3; }, 0);
    heading1.style.height = heading2.style.height = Math.max(heading1.offsetHeight, heading2.offsetHeight) + "px";
    column1.style.top = column2.style.top = heading1.offsetTop + heading1.offsetHeight + "px";
    column1.style.height = column2.style.height = height + "px";
    byId("confirm").style.top = heading1.offsetTop + heading1.offsetHeight + column1.offsetHeight + 15 + "px";
}

function resetObjects() {
    dragItems.forEach(function (item) {
        item.style.left = "445px";
        item.style.backgroundColor = "#d0d0d0";
    });
    var stem = byId("qstem");
    byId("confirm").style.top = stack(dragItems, stem.offsetTop + 10 + stem.offsetHeight) + 60 + "px";
    startAgain(byId("col1Heading").offsetTop);
}

function showModelAnswer() {
    [byId("target1Div"), byId("target2Div")].forEach(function (column, c) {
        var items = dragItems.filter(function (item, i) { return cqidArray[i] == c + 1; });
        items.forEach(function (item) { item.style.left = column.style.left; });
        stack(items, column.offsetTop);
    });
    dragItems.forEach(paintRight);
    offerMyAnswer();
}

function showResetButton() {
    actionButton.src = resetImg.src;
    lColArray = [];
    rColArray = [];
    lCount = rCount = 0;
}
)js";

}  // namespace

namespace modJS {

std::string jsPopulate_draganddropcolumns(const std::string& folder) {
    return dragAndDropBase("Drag and drop - Template 9", folder, "testForColumn", "Move all into columns")
        .append(kColumns);
}

}  // namespace modJS
