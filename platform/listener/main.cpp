// The program behind ServerInput: the only part of Brisa that talks to the sound server about its inputs.
//
//   list                                 a line for each source that is no monitor, and one for each of its ports:
//                                          source <tab> name <tab> description <tab> volume of each channel
//                                          port <tab> name <tab> description <tab> kind <tab> 1 when it is active
//   port <source> <port>
//   volume <source> <of each channel>... 65536 is 100 %
//   record <source> <rate> <channels>    a line feed once the device runs, then 16-bit samples until the input ends;
//                                        the source "" is the server's default one
//
// It sets no time limit: the editor ends it when the server does not answer.
#include <algorithm>
#include <cstdint>
#include <cstdlib>
#include <iostream>
#include <span>
#include <string>

#include "platform/listener/Capture.h"
#include "platform/listener/Server.h"

namespace {

std::string field(const char* text) {
    std::string plain = text ? text : "";
    std::ranges::replace_if(
        plain, [](char byte) { return byte == '\t' || byte == '\n'; }, ' ');
    return '\t' + plain;
}

const char* kindOf(const pa_source_port_info& port) {
    switch (port.type) {
        case PA_DEVICE_PORT_TYPE_MIC:
        case PA_DEVICE_PORT_TYPE_HEADSET:
        case PA_DEVICE_PORT_TYPE_HANDSET:
        case PA_DEVICE_PORT_TYPE_HANDSFREE:
            return "microphone";
        case PA_DEVICE_PORT_TYPE_LINE:
            return "line";
        case PA_DEVICE_PORT_TYPE_SPEAKER:
            return "speaker";
        case PA_DEVICE_PORT_TYPE_ANALOG:
            return "analogue";
        default:
            return "other";
    }
}

void describe(pa_context*, const pa_source_info* source, int end, void*) {
    if (end < 0) giveUp();
    if (end > 0 || source->monitor_of_sink != PA_INVALID_INDEX) return;
    std::cout << "source" << field(source->name) << field(source->description);
    for (const pa_volume_t volume : std::span(source->volume.values, source->volume.channels)) {
        std::cout << '\t' << volume;
    }
    std::cout << '\n';
    for (const pa_source_port_info* port : std::span(source->ports, source->n_ports)) {
        std::cout << "port" << field(port->name) << field(port->description) << field(kindOf(*port)) << '\t'
                  << (port == source->active_port) << '\n';
    }
}

pa_cvolume volumeOf(std::span<char*> channels) {
    if (channels.size() > PA_CHANNELS_MAX) giveUp();
    pa_cvolume volume{};
    for (const char* channel : channels) volume.values[volume.channels++] = std::atoi(channel);
    return volume;
}

bool obey(Server& server, const std::string& command, std::span<char*> words) {
    pa_context* const context = server.context();
    if (command == "list") {
        server.finish(pa_context_get_source_info_list(context, describe, nullptr));
    } else if (command == "port" && words.size() == 2) {
        server.finish(pa_context_set_source_port_by_name(context, words[0], words[1], Server::demandSuccess, nullptr));
    } else if (command == "volume" && words.size() >= 2) {
        const pa_cvolume volume = volumeOf(words.subspan(1));
        server.finish(pa_context_set_source_volume_by_name(context, words[0], &volume, Server::demandSuccess, nullptr));
    } else if (command == "record" && words.size() == 3) {
        const pa_sample_spec format{PA_SAMPLE_S16NE, static_cast<std::uint32_t>(std::atoi(words[1])),
                                    static_cast<std::uint8_t>(std::atoi(words[2]))};
        return capture(server, *words[0] ? words[0] : nullptr, format);
    } else {
        return false;
    }
    return static_cast<bool>(std::cout.flush());
}

}  // namespace

int main(int argc, char** argv) {
    if (argc < 2) return 2;
    Server server;
    std::_Exit(obey(server, argv[1], std::span(argv, argc).subspan(2)) ? 0 : 1);
}
