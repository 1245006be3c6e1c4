"use strict";
const assert = require("assert/strict");
const test = require("node:test");
const {Document, Element, open} = require("./Page.js");

// The learner's browser: a cookie by name, each holding the statements that its last store() wrote.
const cookies = {};
class Cookie {
    #name;
    constructor(document, name) { this.#name = name; }
    load() {
        Object.assign(this, cookies[this.#name]);
        return this.#name in cookies;
    }
    store() { cookies[this.#name] = {...this}; }
}

function inputPage(number, elements = []) {
    const field = new Element("userInputField", {type: "textarea", value: ""});
    const page = open("cv_openinput.js", [field, ...elements], {Cookie, openInputType: "statement" + number});
    return {page, field};
}

const typed = 'He said "5 < 6 & 7",\n<img src=x onerror=alert(1)>';
const shown = lineBreak => `He said "5 &lt; 6 &amp; 7",${lineBreak}&lt;img src=x onerror=alert(1)&gt;`;

test("what the learner typed is kept, and comes back as text", () => {
    const first = inputPage(1);
    first.page.init();
    assert.equal(first.field.value, "");
    first.field.value = typed;
    first.page.save();
    assert.deepEqual(cookies, {openInput_260131235959: {statement1: typed}});

    const second = inputPage(2);
    second.field.value = "two";
    second.page.save();
    const again = inputPage(1);
    again.page.init();
    assert.equal(again.field.value, typed, "saving one statement keeps the others");
});

test("the feedback page shows the statements and evens its columns", () => {
    const boxes = ["statement1Text", "statement2Text", "statement9Text"].map(id => new Element(id, {innerHTML: "-"}));
    const columns = [new Element("lcol", {height: 80}), new Element("rcol", {height: 200})];
    const page = open("cv_openinputfeedback.js", [...boxes, ...columns], {Cookie});
    page.writeInput(1, 9);
    assert.deepEqual(boxes.map(box => box.innerHTML), [shown("<br />"), "-", "-"]);
    page.writeInput(0, 2);
    assert.equal(boxes[1].innerHTML, "two");
    page.balanceDivs();
    assert.deepEqual(columns.map(column => column.clientHeight), [200, 200]);
});

test("both printable pages show the statement as text", () => {
    const titled = (id, innerHTML) => new Element(id, {innerHTML});
    const classic = inputPage(1, [titled("pageTitle", "Title"), titled("mainText", "<i>Why?</i>")]);
    const printed = new Document([]);
    classic.page.open = address => address == "../../printable.htm" && {document: printed};
    classic.field.value = typed;
    classic.page.printable();
    classic.page.populatePrintableWindow();
    const html = printed.body.innerHTML;
    assert.ok(html.includes("<strong>Title(printable)</strong>") && html.includes("<i>Why?</i>"), html);
    assert.ok(html.endsWith(`Your comments:</strong><br><br>${shown("<br>")}</span>`), html);

    const current = inputPage(1, [titled("titleHolder1", "Title"), titled("ldiv", "<i>Why?</i>")]);
    current.field.value = typed;
    const blank = {type: undefined, nextSibling: current.field};
    current.page.document.elements.push(new Element("rdiv", {firstChild: blank}));
    const print = new Document(["titleHolder0", "titleHolder1", "ldiv", "rdiv"].map(id => titled(id, "-")));
    current.page.new_populatePrintableWindow({document: print});
    const box = `<div style="border:2px solid black;padding:5px;text-align:left;">${shown("<br>")}</div>`;
    assert.deepEqual(print.elements.map(element => element.innerHTML), ["-", "Title", "<i>Why?</i>", box]);
});
