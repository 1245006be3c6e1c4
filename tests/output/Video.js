"use strict";
const assert = require("assert/strict");
const test = require("node:test");
const {Element, open} = require("./Page.js");

function moviePage(vidName, vidPosition) {
    const player = new Element("ActiveVideo", {
        calls: [],
        Play() { this.calls.push("play"); },
        Stop() { this.calls.push("stop"); }
    });
    const buttons = ["play", "pause", "stop"].map(name => new Element("IMG" + name));
    const page = open("cv_video.js", [player, ...buttons], {vidName, vidPosition, unescape});
    page.document.location = {href: "http://host/My%20course/sections/section_2/page_3.htm"};
    page.initialise();
    return {page, player, buttons};
}

test("the player gets the video of the course, or of the project in a preview", () => {
    const cases = [
        ["a.wmv", "1", "http://host/My course/images/user/a.wmv"],
        ["a.wmv", "C:/Demo/", "C:/Demo//images/user/a.wmv"],
        ["", "1", undefined],
    ];
    for (const [name, position, address] of cases) assert.equal(moviePage(name, position).player.FileName, address);
});

test("the buttons drive the player, and the last one pressed is highlighted", () => {
    const {page, player, buttons} = moviePage("a.wmv", "1");
    const highlighted = () => buttons.filter(button => button.src.endsWith("f2.jpg")).map(button => button.id).join();
    for (const [press, button] of [["videoPause", "IMGpause"], ["videoPlay", "IMGplay"], ["videoRewind", "IMGstop"]]) {
        page[press]();
        assert.equal(highlighted(), button);
    }
    assert.deepEqual([player.calls, player.CurrentPosition], [["stop", "play", "stop"], 0]);
});
