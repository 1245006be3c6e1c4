// Small videos for tests, made by ffmpeg. Each frame shows its own number, and the sound is one beep.
#pragma once

#include <string>
#include <vector>

#include "platform/Numbers.h"
#include "platform/files/Files.h"
#include "tests/support/Command.h"

namespace videos {

// For the shell; tests use no name with an apostrophe.
inline std::string named(const std::string& path) {
    return "'file:" + files::toMachine(path) + "'";
}

inline constexpr int kStripes = 8;  // side by side, white for each set bit of the number, the lowest at the left

struct Video {
    int frames = 50;
    std::string rate = "25";
    std::string size = "128x64";
    double beep = 1;              // the second at which it starts; without sound when negative
    std::string filter = "null";  // of ffmpeg, for the frames once they have their numbers
    std::string options;          // of ffmpeg, for writing; the format goes by the name

    void writeTo(const std::string& path) const {
        const std::string start = number::toText(beep);
        std::string graph = "color=s=8x2:r=" + rate + ",trim=end_frame=" + std::to_string(frames) +
                            ",format=gray,geq='255*mod(floor(N/pow(2,X)),2)',scale=" + size +
                            ":flags=neighbor,setsar=1,format=yuv420p," + filter;
        if (beep >= 0) {
            graph += ";aevalsrc='sin(6000*t)*between(t," + start + "," + start +
                     "+0.2)':s=48000:d=" + number::toText(frames / perSecond() + 0.5);
        }
        runCommand("ffmpeg -nostdin -v error -filter_complex \"" + graph + "\" -q:v 2 " + options + " -y " +
                   named(path));
    }
    double perSecond() const {
        const std::size_t line = rate.find('/');
        return number::leading(rate) / (line == std::string::npos ? 1 : number::leading(rate.substr(line + 1)));
    }
};

// Turns a film as a phone does: ffmpeg 5 lacks the first way to tell so, ffmpeg 7 the second.
inline void turn(const std::string& film, const std::string& target, const std::string& options = "") {
    const std::string from = " -i " + named(film) + " -c copy ", to = options + " -y " + named(target);
    runCommand("ffmpeg -nostdin -display_rotation 90" + from + to + " || ffmpeg -nostdin" + from +
               "-metadata:s:v rotate=90 " + to);
}

// Texts that send a player to this host for their films.
inline std::vector<std::string> playlistsAt(const std::string& host) {
    return {"#EXTM3U\n#EXT-X-TARGETDURATION:2\n#EXTINF:2,\nhttp://" + host + "/a.ts\n#EXT-X-ENDLIST\n",
            "ffconcat version 1.0\nfile tcp://" + host + "\n"};
}

// The number that a frame shows; `brightness` gives that of a stripe, from 0 to 255.
template <class Brightness>
int numberShown(Brightness brightness) {
    int number = 0;
    for (int stripe = 0; stripe < kStripes; ++stripe) number |= (brightness(stripe) > 127) << stripe;
    return number;
}

}  // namespace videos
