// The tests' sound server has no device with ports, so a script stands in for the listening program.
#include "platform/media/ServerInput.h"

#include <filesystem>

#include "tests/support/TemporaryPlaces.h"

using Listening = InPlaces;

TEST_F(Listening, ReadsThePortsOfEachDevice) {
    ASSERT_TRUE(files::write("C:\\listener",
                             "#!/bin/sh\nprintf 'source\tcard\tCaf\xC3\xA9\t100\t50\nport\tin\tLine In\tline\t0\n"
                             "port\tmic\tFront\tmicrophone\t1\nsource\tusb\tHeadset\t7\n'"));
    std::filesystem::permissions(places.machine("home/listener"), std::filesystem::perms::owner_all);
    const std::vector<InputDevice> devices = ServerInput(places.machine("home/listener")).devices();

    ASSERT_EQ(devices.size(), 2);
    EXPECT_EQ(devices[0].name, "Caf\xE9");
    EXPECT_EQ(devices[0].ports.at(0).type, LineType::LineInput);
    const InputPort& active = devices[0].ports.at(devices[0].activePort);
    EXPECT_EQ(std::tuple(active.id, active.name, active.type), std::tuple("mic", "Front", LineType::Microphone));
    EXPECT_TRUE(devices[1].ports.empty());
    EXPECT_TRUE(ServerInput(places.machine("home/missing")).devices().empty());
}
