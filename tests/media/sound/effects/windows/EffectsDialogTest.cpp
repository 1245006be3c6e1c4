#include "media/sound/effects/windows/EffectsDialog.h"

#include <gmock/gmock.h>

#include "tests/support/InDialog.h"

using testing::ElementsAre;

TEST(EffectsDialog, ShowsTheChainAndEverySliderWritesAtOnceByKeyboard) {
    clsDSP chain;
    chain.setSamplerate(22050);
    chain.setChannels(1);
    inDialog([&](QWidget& form) {
        auto& strip = *form.findChild<QTabBar*>();
        std::vector<int> opened;
        for (int tab = 0; tab < 4; ++tab) {
            ASSERT_TRUE(strip.hasFocus());
            for (QTest::keyClick(&strip, Qt::Key_Tab); auto* slider = qobject_cast<QSlider*>(form.focusWidget());) {
                opened.push_back(slider->value());
                QTest::keyClick(slider, slider->orientation() == Qt::Vertical ? Qt::Key_Up : Qt::Key_Left);
                if (opened.size() == 10) QTest::mouseClick(slider, Qt::RightButton);
                QTest::keyClick(slider, Qt::Key_Tab);
            }
            QTest::keyClick(&strip, Qt::Key_Right);
        }
        EXPECT_THAT(opened, ElementsAre(100, 4, 10, 10, 5, 10, 40, 100, 0, 0, 0, 0, 0, 0, 0, 3));
        QTest::keyClick(&form, Qt::Key_Escape);
    });
    frmFXOpts::ShowEx(chain, nullptr);

    EXPECT_THAT(
        (std::vector<float>{chain.EchoAmp(), chain.PhaseShiftDry(), chain.PhaseShiftWet(), chain.PhaseShiftFeedback(),
                            chain.PhaseShiftSweepRate(), chain.PhaseShiftSweepRange(), chain.PhaseShiftFrequency()}),
        ElementsAre(0.3f, 0.9f, 0.9f, 0.4f, 0.9f, 3.9f, 99));
    EXPECT_EQ(chain.EchoLength(), 99);
    EXPECT_EQ(chain.AmplifyDB, 2);
    EXPECT_EQ(chain.EqualizerBandGainDB(0), 1);
    EXPECT_EQ(chain.EqualizerBandGainDB(1), 0) << "a right click resets a band";
}
