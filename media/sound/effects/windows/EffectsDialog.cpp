#include "media/sound/effects/windows/EffectsDialog.h"

#include <QGridLayout>
#include <QMouseEvent>
#include <QPainter>
#include <QSlider>
#include <QStackedWidget>

#include "media/sound/effects/EqualizerCurve.h"
#include "platform/ui/AccessKeys.h"
#include "platform/ui/ChoiceDialog.h"
#include "platform/ui/Colours.h"
#include "platform/ui/Controls.h"
#include "platform/ui/Text.h"

namespace {

class CurvePicture : public QWidget {
  public:
    explicit CurvePicture(const clsDSP& chain) : chain_(chain) { setMinimumHeight(4 * fontMetrics().height()); }

  protected:
    void paintEvent(QPaintEvent*) override {
        const EqualizerCurve curve(chain_, width(), height());
        QPainter painter(this);
        painter.fillRect(rect(), QColor(24, 31, 44));
        painter.setPen(QColor(94, 88, 66));
        for (const EqPoint& band : curve.arrEqPoints) painter.drawLine(QLineF(band.dblX, 2, band.dblX, height() - 2));
        QPointF pen(curve.arrEqPoints.front().dblX, number::rounded(curve.arrEqPoints.front().dblY));
        painter.setPen(QColor(167, 158, 131));
        painter.drawPoint(pen);
        for (const EqPoint& point : curve.line) {
            painter.setPen(ui::colour(point.colour));
            const QPointF next(point.dblX, point.dblY);
            painter.drawLine(std::exchange(pen, next), next);
        }
    }

  private:
    const clsDSP& chain_;
};

class EffectsDialog : public ui::ChoiceDialog {
  public:
    EffectsDialog(clsDSP& dsp, QWidget* owner)
        : ChoiceDialog("frmFXOpts", "effects settings", owner), objDSP(dsp), picEQAmp(dsp) {
        column->addWidget(&strip);
        column->addWidget(&panels_);
        addEcho(*new QFormLayout(addPanel("Echo")));
        addPhaseShift(*new QFormLayout(addPanel("Phase Shift")));
        addEqualizer(*new QGridLayout(addPanel("Equalizer")));
        addAmplifier(*new QFormLayout(addPanel("Amplifier")));
        on(&strip, &ui::TabStrip::changed, "strip_Click", [this] {
            panels_.setCurrentIndex(strip.selected() - 1);
            ui::giveAccessKeys(this);
        });
        strip.select(1);
    }

  private:
    QWidget* addPanel(const char* caption) {
        strip.add(caption);
        return panels_.widget(panels_.addWidget(new QWidget));
    }

    QSlider& slider(int lowest, int highest, double value, std::function<void(int)> write) {
        auto* const made = new QSlider(Qt::Horizontal);
        made->setRange(lowest, highest);
        made->setPageStep(5);
        made->setValue(number::toLong(value));
        on(made, &QSlider::valueChanged, "Slider_Change", std::move(write));
        return *made;
    }

    // For a setting of which the slider holds ten times the value.
    QSlider& tenths(int lowest, int highest, float value, void (clsDSP::*write)(float)) {
        return slider(lowest, highest, value * 10,
                      [this, write](int tenths) { (objDSP.*write)(static_cast<float>(tenths) / 10); });
    }

    // A slider between its labels.
    static void addRow(QFormLayout& rows, const char* caption, QWidget* before, QSlider& slider, QWidget& after) {
        auto* const label = new ui::Label(caption);
        label->setField(&slider);
        auto* const row = new QHBoxLayout;
        rows.addRow(label, row);
        if (before) row->addWidget(before);
        row->addWidget(&slider, 1);
        row->addWidget(&after);
    }

    void addEcho(QFormLayout& rows) {
        QSlider& length = slider(1, 1000, objDSP.EchoLength(), [this](int value) { objDSP.setEchoLength(value); });
        addRow(rows, "Length (ms):", new ui::Label("1 ms"), length, *new ui::Label("1000 ms"));
        ui::addRow(rows, "Amplifier:", tenths(1, 9, objDSP.EchoAmp(), &clsDSP::setEchoAmp));
    }

    void addPhaseShift(QFormLayout& rows) {
        ui::addRow(rows, "Dry:", tenths(-10, 10, objDSP.PhaseShiftDry(), &clsDSP::setPhaseShiftDry));
        ui::addRow(rows, "Wet:", tenths(-10, 10, objDSP.PhaseShiftWet(), &clsDSP::setPhaseShiftWet));
        ui::addRow(rows, "Feedback:", tenths(-9, 9, objDSP.PhaseShiftFeedback(), &clsDSP::setPhaseShiftFeedback));
        ui::addRow(rows, "Sweep Rate:", tenths(1, 15, objDSP.PhaseShiftSweepRate(), &clsDSP::setPhaseShiftSweepRate));
        ui::addRow(rows,
                   "Sweep Range:", tenths(30, 60, objDSP.PhaseShiftSweepRange(), &clsDSP::setPhaseShiftSweepRange));
        ui::addRow(rows, "Frequency:", slider(-10, 150, objDSP.PhaseShiftFrequency(), [this](int value) {
                       objDSP.setPhaseShiftFrequency(static_cast<float>(value));
                   }));
    }

    // A band takes two columns, and begins one column late: so its slider stands below its line in the curve.
    void addEqualizer(QGridLayout& grid) {
        const int bands = objDSP.EqualizerBands();
        grid.addWidget(new ui::Label("[-12;12] dB"), 0, 0, 1, 2 * bands);
        grid.addWidget(&picEQAmp, 1, 0, 1, 2 * bands);
        grid.setHorizontalSpacing(0);
        for (int half = 0; half <= 2 * bands; ++half) {
            grid.setColumnStretch(half, 1);
            grid.setColumnMinimumWidth(half, fontMetrics().horizontalAdvance("1000"));
        }
        for (int band = 0; band < bands; ++band) {
            const std::string frequency = bandLabel(objDSP.EqualizerBandFrequency(band));
            QSlider& sldEQ = bandSlider(band);
            sldEQ.setAccessibleName(ui::toQt(frequency));
            grid.addWidget(&sldEQ, 2, 2 * band + 1, 1, 2, Qt::AlignHCenter);
            grid.addWidget(new ui::Label(frequency), 3, 2 * band + 1, 1, 2, Qt::AlignHCenter);
        }
    }

    QSlider& bandSlider(int band) {
        QSlider& made = slider(-kLargestGain, kLargestGain, objDSP.EqualizerBandGainDB(band), [this, band](int value) {
            objDSP.setEqualizerBandGainDB(band, static_cast<float>(value));
            picEQAmp.update();
        });
        made.setOrientation(Qt::Vertical);
        on(ui::events(&made), &ui::WidgetEvents::mouseDown, "sldEQ_MouseDown", [&made](QMouseEvent* event) {
            if (event->button() == Qt::RightButton) made.setValue(0);
        });
        return made;
    }

    void addAmplifier(QFormLayout& rows) {
        const auto show = [this] { lblAmplDB.setCaption(std::to_string(objDSP.AmplifyDB) + " dB"); };
        QSlider& gain = slider(-kLargestGain, kLargestGain, objDSP.AmplifyDB, [this, show](int value) {
            objDSP.AmplifyDB = value;
            show();
        });
        lblAmplDB.setMinimumWidth(fontMetrics().horizontalAdvance("-12 dB"));
        addRow(rows, "Amplify by:", nullptr, gain, lblAmplDB);
        show();
    }

    clsDSP& objDSP;
    ui::TabStrip strip;
    QStackedWidget panels_;
    CurvePicture picEQAmp;
    ui::Label lblAmplDB;
};

}  // namespace

void frmFXOpts::ShowEx(clsDSP& dsp, QWidget* Owner) {
    EffectsDialog form(dsp, Owner);
    modVorl::DisplayModal(form);
}
