#include "output/scripts/ScriptTexts.h"

namespace {

// The movie page sets vidName, the video's file, and vidPosition: "1" in a published course, else the project's folder.
constexpr std::string_view kVideo = R"js(

var prevImg="play";

function initialise() {
    var address = vidPosition + "/images/user/" + vidName;
    if (vidPosition == "1") {
        // The page lies in sections/section_<number>/, two folders below the course.
        var course = document.location.href.split("/").slice(0, -3).join("/");
        address = unescape(course + "/images/user/" + vidName);
    }
    var player = document.getElementById("ActiveVideo");
    // Browsers of today have controls of their own, which can also wind the movie, change its sound and enlarge it.
    if (!player.Play) document.getElementById("IMGplay").closest("tr").hidden = true;
    if (vidName == "") return;
    if (!player.Play) player = ownPlayer(player);
    player.FileName = address;
    player.width = 320;
    player.height = 250;
}

// Browsers of today lack the player that the page names: their own takes its place, and plays the course's copy.
function ownPlayer(missing) {
    var video = document.createElement("video"), link = document.createElement("a");
    video.id = missing.id;
    video.controls = true;
    video.playsInline = true;
    video.preload = "auto";  // from disk, Firefox often never starts a movie of which it has only the metadata
    link.href = "../../images/user/" + vidName;
    link.download = "";
    link.textContent = "This browser cannot play the movie. Download it.";
    link.style.cssText = "display:block;padding:100px 20px;background:#fff;color:#04c";
    video.onerror = function () { video.hidden = true; video.after(link); };
    // Of a movie in a format that it lacks, a browser may play just the sound.
    video.onloadedmetadata = function () {
        if (video.videoWidth > 0) return;
        video.removeAttribute("src");
        video.load();
        video.onerror();
    };
    missing.replaceWith(video);
    // The editor's preview does not wait for a movie that is being converted.
    if (/\.converting$/.test(vidName)) {
        link.removeAttribute("href");
        link.textContent = "The movie is being converted.";
        video.onerror();
    } else {
        video.src = link.href;
    }
    return video;
}

function videoPlay() {
    backimg("play");
    if (vidName != "") document.getElementById("ActiveVideo").Play();
}

function videoPause() {
    backimg("pause");
    if (vidName != "") document.getElementById("ActiveVideo").Stop();
}

function videoRewind() {
    backimg("stop");
    if (vidName == "") return;
    var player = document.getElementById("ActiveVideo");
    player.Stop();
    player.CurrentPosition = 0;
}

// Shows the pressed button highlighted, and the one before it plain.
function backimg(name) {
    document.getElementById("IMG" + prevImg).src = "../../images/system/" + prevImg + "f1.jpg";
    prevImg = name;
    document.getElementById("IMG" + name).src = "../../images/system/" + name + "f2.jpg";
}
)js";

}  // namespace

namespace modJS {

std::string jsPopulate_video() {
    return scriptHead("5.0", "Movie - Template 8 ", "//\n").append(kVideo);
}

}  // namespace modJS
