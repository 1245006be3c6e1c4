"use strict";
const assert = require("assert/strict");
const test = require("node:test");
const fs = require("fs");
const path = require("path");
const vm = require("vm");
const {Element, open} = require("./Page.js");

// What the page's shared script knows of things that read alike; an element of the stand-in has no pictures.
const KQ_NS = {};
vm.runInNewContext(fs.readFileSync(path.join(__dirname, "../../runtime/questions/look-alikes.js"), "latin1"), {KQ_NS});
KQ_NS.lookOf = element => element.innerHTML;

const feedback = ["attempt1FailedFeedback", "attempt2FailedFeedback", "correctFeedback"];

class Question {
    constructor(script, elements, aString, maxAttempts) {
        this.finished = 0;
        const cnav = {butts_display_finish: () => this.finished++};
        const others = ["confirm", "confirmImg", ...feedback].map(id => new Element(id));
        this.page = open(script, [...elements, ...others],
                         {aString, maxAttempts, KQ_NS, bHide_Forward: true, parent: {cnav}});
        this.page.initPage();
    }
    element(id) { return this.page.document.getElementById(id); }
    item(n) { return this.element(`drag${n}Div`); }
    place(n) { return [this.item(n).offsetLeft, this.item(n).offsetTop]; }
    pictures(...items) { return items.map(n => this.item(n).picture.replace(/dd_|.jpg/g, "")).join(" "); }
    shown() { return feedback.filter(id => this.element(id).style.visibility == "visible").join(); }
    button() { return this.element("confirmImg").src.replace("../../images/system/", ""); }
    press() {
        this.page.checkAnswer();
        return this.button();
    }
    // Picks an item up three pixels from its corner, on a word marked up inside it, and drops its corner at a place.
    drag(n, left, top) {
        const {document} = this.page;
        const [x, y] = this.place(n);
        const word = {id: "", parentNode: this.item(n)};
        const browserGoesOn = document.onmousedown?.({target: word, clientX: x + 3, clientY: y + 3}) !== false;
        assert.ok(!document.onmousedown || !browserGoesOn, "the browser would start a drag of its own");
        document.onmousemove({clientX: left + 3, clientY: top + 3});
        document.onmouseup({});
    }
}

// Three targets at 10, 50 and 90 from the top, three items beside them.
function orderQuestion(aString, maxAttempts, texts = ["a", "b", "c"], labels = ["", "", ""]) {
    const elements = [1, 2, 3].flatMap(
        n => [new Element(`drag${n}Div`, {innerHTML: texts[n - 1]}),
              new Element(`target${n}Div`, {left: 10, innerHTML: labels[n - 1]})]);
    return new Question("cv_draganddroporder.js", elements, aString, maxAttempts);
}

test("order: a dropped item takes a free target, changes places on a taken one, or goes back", () => {
    const q = orderQuestion("2_3_1", 2);
    const targets = [[10, 10], [10, 50], [10, 90]];
    const start = [1, 2, 3].map(n => q.place(n));
    const cases = [  // item, dropped at, then the places of the items 1, 2 and 3
        ["on the target that it covers most", 1, [20, 36], [targets[1], start[1], start[2]]],
        ["on a taken one, from the start", 2, [10, 50], [start[1], targets[1], start[2]]],
        ["on a free one", 3, [10, 12], [start[1], targets[1], targets[0]]],
        ["on a taken one, from a target", 3, [10, 50], [start[1], targets[0], targets[1]]],
        ["on its own", 3, [15, 55], [start[1], targets[0], targets[1]]],
        ["beside them all", 3, [200, 50], [start[1], targets[0], targets[1]]],
        ["touching an edge only", 3, [110, 50], [start[1], targets[0], targets[1]]],
    ];
    for (const [what, item, at, places] of cases) {
        q.drag(item, ...at);
        assert.deepEqual([1, 2, 3].map(n => q.place(n)), places, what);
    }
    q.press();
    assert.deepEqual(q.page.alerts, ["Please put all pieces in order"]);
    q.drag(1, 10, 90);
    q.press();
    assert.equal(q.page.iQuiz, 2);
});

test("order: wrong, reset, right", () => {
    const q = orderQuestion("2_3_1", 2);
    assert.equal(q.button(), "btn_ok_large.png");
    [1, 2, 3].forEach(n => q.drag(n, 10, 40 * n - 30));
    assert.equal(q.press(), "btn_reset.gif");
    assert.equal(q.shown(), "attempt1FailedFeedback");
    assert.deepEqual([q.page.iQuiz, q.finished], [1, 0]);

    q.drag(1, 200, 200);
    assert.deepEqual(q.place(1), [10, 10], "nothing moves until the reset");
    assert.equal(q.press(), "btn_ok_large.png");
    assert.equal(q.shown(), "");
    assert.deepEqual(q.place(1), [445, 10]);

    [2, 3, 1].forEach((n, i) => q.drag(n, 10, 40 * i + 10));
    q.press();
    assert.equal(q.shown(), "correctFeedback");
    assert.deepEqual([q.page.iQuiz, q.finished], [2, 1]);
    assert.equal(q.pictures(1, 2, 3), "right right right");
    assert.equal(q.element("confirmImg").style.visibility, "hidden");
});

test("order: what reads alike may change places, be it items or targets; targets without a text never do", () => {
    const cases = [  // the right order, items, targets, then the verdict on the items in theirs
        ["2_1_3", ["Mammal", "Mammal", "Bird"], ["", "", ""], 2],
        ["2_1_3", ["Cat", "Dog", "Eagle"], ["Mammal", "Mammal", "Bird"], 2],
        ["1_3_2", ["Cat", "Dog", "Eagle"], ["Mammal", "Bird", "Mammal"], 1],
        ["2_1_3", ["Cat", "Dog", "Eagle"], ["", "", "Bird"], 1],
    ];
    for (const [order, items, targets, verdict] of cases) {
        const q = orderQuestion(order, 1, items, targets);
        [1, 2, 3].forEach(n => q.drag(n, 10, 40 * n - 30));
        q.press();
        assert.equal(q.page.iQuiz, verdict, targets.join());
    }
});

test("order: the last wrong answer offers the model answer and the learner's own in turn", () => {
    const q = orderQuestion("2_1_3", 1);
    [1, 2, 3].forEach(n => q.drag(n, 10, 40 * n - 30));
    q.page.hideElement({target: q.item(1)});
    assert.notEqual(q.item(1).style.visibility, "hidden", "items hide only after the check");

    const own = () => [q.pictures(1, 2, 3), q.place(1)];
    assert.equal(q.press(), "btn_vma.png");
    assert.deepEqual(own(), ["wrong wrong right", [10, 10]]);
    assert.deepEqual([q.shown(), q.page.iQuiz, q.finished], ["attempt1FailedFeedback", 1, 1]);
    assert.equal(q.press(), "btn_vmya.png");
    assert.deepEqual(own(), ["right right right", [10, 50]]);
    assert.equal(q.press(), "btn_vma.png");
    assert.deepEqual(own(), ["wrong wrong right", [10, 10]]);

    q.page.hideElement({target: q.item(1)});
    assert.equal(q.item(1).style.visibility, "hidden");
    q.page.showElement();
    assert.equal(q.item(1).style.visibility, "visible");
});

test("order: items and targets take the height of the tallest", () => {
    const elements = [new Element("drag1Div", {height: 52}), new Element("target1Div")];
    const q = new Question("cv_draganddroporder.js", elements, "1", 1);
    assert.equal(q.element("target1Div").offsetHeight, 52);
});

test("order: a page without items starts all the same", () => {
    assert.equal(new Question("cv_draganddroporder.js", [], "", 1).button(), "btn_ok_large.png");
});

// Two columns at 10 and 200 from the left; the items 1 and 4 belong in the left one.
function columnsQuestion(maxAttempts) {
    const elements = [1, 2, 3, 4].map(n => new Element(`drag${n}Div`));
    elements.push(new Element("qstem", {height: 40}));
    elements.push(new Element("col1Heading"), new Element("col2Heading", {height: 45}));
    elements.push(new Element("target1Div", {left: 10}), new Element("target2Div", {left: 200}));
    return new Question("cv_draganddropcolumns.js", elements, "1_2_2_1", maxAttempts);
}

test("columns: a dropped item joins the column below it, or goes back", () => {
    const q = columnsQuestion(2);
    const top = q.element("target1Div").offsetTop;
    assert.equal(top, 95, "the columns stand below the taller heading");
    assert.equal(q.element("target2Div").offsetHeight, 4 * 33);
    const cases = [  // item, dropped at, then its place
        [1, 1, [10, top]],
        [2, 169, [10, top + 33]],
        [3, 170, [445, q.place(3)[1]]],
        [3, 191, [200, top]],
        [1, 250, [200, top + 33]],
        [3, 220, [200, top]],
    ];
    for (const [item, left, place] of cases) {
        q.drag(item, left, 300);
        assert.deepEqual(q.place(item), place, `item ${item} at ${left}`);
    }
    assert.deepEqual(q.place(2), [10, top], "the column closes its gap");
    q.press();
    assert.deepEqual(q.page.alerts, ["Move all into columns"]);
});

test("columns: wrong, reset, wrong, model answer", () => {
    const q = columnsQuestion(2);
    const answer = columns => columns.forEach((left, i) => q.drag(i + 1, left, 200));
    answer([10, 10, 200, 10]);
    assert.equal(q.press(), "btn_reset.gif");
    assert.equal(q.press(), "btn_ok_large.png");
    assert.equal(q.place(2)[0], 445);
    answer([10, 200, 200, 200]);
    assert.equal(q.press(), "btn_vma.png");
    assert.deepEqual([q.shown(), q.page.iQuiz, q.finished], ["attempt2FailedFeedback", 1, 1]);
    assert.equal(q.pictures(1, 2, 3, 4), "right right right wrong");
    assert.equal(q.press(), "btn_vmya.png");
    assert.deepEqual(q.place(4), [10, 95 + 33]);
    assert.equal(q.press(), "btn_vma.png");
    assert.deepEqual(q.place(4), [200, 95 + 66]);
});
