"use strict";
const assert = require("assert/strict");
const test = require("node:test");
const {Element, open} = require("./Page.js");

// Binds the behaviour file to an element, as an old browser does.
function bind(userAgent, tagName, properties) {
    const element = new Element("", {tagName, width: 40, ...properties});
    open("iepngfix.htc", [], {element, navigator: {userAgent}});
    return element;
}

const old = "Mozilla/4.0 (compatible; MSIE 6.0; Windows NT 5.1)";

test("old browsers draw a PNG picture through their filter", () => {
    const image = bind(old, "IMG", {src: "http://host/a.png"});
    assert.match(image.style.filter, /AlphaImageLoader\(src="http:\/\/host\/a.png"/);
    assert.deepEqual([image.src, image.offsetWidth], ["../../blank.gif", 40]);

    const box = bind(old, "DIV", {currentStyle: {backgroundImage: 'url("http://host/b.png")'}});
    assert.match(box.style.filter, /AlphaImageLoader\(src="http:\/\/host\/b.png"/);
    assert.equal(box.style.backgroundImage, "none");
});

test("other browsers and other pictures stay as they are", () => {
    assert.equal(bind("Mozilla/5.0 Chrome/120", "IMG", {src: "a.png"}).src, "a.png");
    assert.equal(bind(old, "IMG", {src: "a.jpg"}).src, "a.jpg");
});
