// A small stand-in for a course page in a browser: elements with a place, a size and a style, and the page's globals.
"use strict";
const fs = require("fs");
const path = require("path");
const vm = require("vm");

// As in a browser, a length without its unit is ignored.
function newStyle() {
    return new Proxy({}, {
        set(style, name, value) {
            const isLength = ["left", "top", "width", "height"].includes(name);
            if (!isLength || /^-?[\d.]+px$/.test(value)) style[name] = String(value);
            return true;
        }
    });
}

class Element {
    constructor(id, properties = {}) {
        this.id = id;
        this.style = newStyle();
        this.innerHTML = this.src = "";
        const {left = 0, top = 0, width = 100, height = 30, ...others} = properties;
        Object.assign(this.style, {left: left + "px", top: top + "px", width: width + "px", height: height + "px"});
        Object.assign(this, others);
    }
    get offsetLeft() { return parseFloat(this.style.left); }
    get offsetTop() { return parseFloat(this.style.top); }
    get offsetWidth() { return parseFloat(this.style.width); }
    get offsetHeight() { return parseFloat(this.style.height); }
    get clientHeight() { return this.offsetHeight; }
    get picture() { return /[^/"]*\.\w+/.exec(this.style.backgroundImage || "")[0]; }
}

class Document {
    constructor(elements) {
        this.elements = elements;
        this.body = new Element("");
        this.documentElement = new Element("");
    }
    getElementById(id) { return this.elements.find(element => element.id == id) || null; }
    querySelectorAll() { return []; }
}

// Runs a script of the course's js folder (the test's argument) in a page and returns the page's globals.
function open(script, elements, globals = {}) {
    const page = vm.createContext({document: new Document(elements), alerts: [], ...globals});
    page.window = page;
    page.alert = text => page.alerts.push(text);
    page.Image = class { src = ""; };
    const text = fs.readFileSync(path.join(process.argv[2], script), "latin1");
    const inside = /<script[^>]*>([^]*)<\/script>/.exec(text);
    vm.runInContext(inside ? inside[1] : text, page);
    return page;
}

module.exports = {Document, Element, open};
