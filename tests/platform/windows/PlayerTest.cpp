#include "platform/ui/Player.h"

#include "tests/support/SoundServer.h"
#include "tests/support/TemporaryPlaces.h"

using Player = InPlaces;

TEST_F(Player, GoesToAPositionWhetherItPlaysOrIsPaused) {
    using State = ui::Player::State;
    SoundServer server;
    server.start();
    ASSERT_TRUE(files::write("C:\\long.wav", waveFile(600000)));
    ui::Player player;
    long long position = 0;
    QObject::connect(&player, &ui::Player::positionChanged, [&](long long now) { position = now; });
    const auto comesTo = [&](State state, long long from, long long to) {
        return QTest::qWaitFor([&] { return player.state() == state && position >= from && position <= to; }, 60000);
    };

    player.play("C:\\long.wav");
    player.goTo(400000);
    EXPECT_TRUE(comesTo(State::Playing, 400200, 470000)) << position;
    player.pause();
    player.goTo(100000);
    EXPECT_TRUE(comesTo(State::Paused, 100000, 100000)) << position;
    player.play("C:\\long.wav");
    EXPECT_TRUE(comesTo(State::Playing, 100200, 170000)) << position;
}

TEST_F(Player, PlaysAFileOfAnyNameToItsEnd) {
    SoundServer server;
    server.start();
    const std::string path = "C:\\Caf\xE9 & 50%20 #1.wav";
    ASSERT_TRUE(files::write(path, waveFile(200)));
    ui::Player player;
    const QSignalSpy lengths(&player, &ui::Player::lengthKnown), failures(&player, &ui::Player::failed);
    player.play(path);
    EXPECT_TRUE(
        QTest::qWaitFor([&] { return player.state() == ui::Player::State::Stopped || !failures.empty(); }, 60000));
    ASSERT_TRUE(failures.empty());
    EXPECT_EQ(lengths.at(0).at(0), 200);
}
