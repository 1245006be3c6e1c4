#include "media/sound/recording/windows/InputFrame.h"

#include "media/sound/recording/AudioSettings.h"
#include "media/sound/recording/Recording.h"
#include "media/sound/recording/RecordingTexts.h"
#include "platform/Questions.h"
#include "platform/ui/Application.h"
#include "platform/ui/ChoiceDialog.h"
#include "platform/ui/Events.h"

InputFrame::InputFrame(const std::string& form, WaveInRecorder& recorder, std::function<void()> lineChosen)
    : QGroupBox("Step 1: Select The Input Source"), clsRecorder(recorder), lineChosen_(std::move(lineChosen)) {
    auto* const rows = new QFormLayout(this);
    ui::addRow(*rows, "i) Device:", cboDev);
    ui::addRow(*rows, "ii) Source:", cboRecLine);
    QWidget& volume = ui::fieldWithButtons(sldVol, {&lblVolPer});
    volume.setFocusProxy(&sldVol);
    ui::addRow(*rows, "iii) Volume:", volume);
    for (ui::ComboBox* list : {&cboDev, &cboRecLine}) {  // the name of a device may be long
        list->setSizeAdjustPolicy(QComboBox::AdjustToMinimumContentsLengthWithIcon);
        list->setMinimumContentsLength(30);
    }
    cboRecLine.setEnabled(false);
    sldVol.setEnabled(false);
    sldVol.setMaximum(WaveInRecorder::kFullVolume);
    sldVol.setValue(sldVol.maximum());
    sldVol.setSingleStep(sldVol.maximum() / 100);
    sldVol.setPageStep(2000);
    sldVol.setAccessibleName("Volume");
    ui::setHint(&sldVol, "The recording volume to be used for capturing the sound");
    lblVolPer.setMinimumWidth(lblVolPer.sizeHint().width());
    lblVolPer.setAlignment(Qt::AlignRight | Qt::AlignVCenter);

    ui::on(&cboDev, &ui::ComboBox::changed, this, form, "cboDev_Click", [this] { selectDevice(); });
    ui::on(&cboRecLine, &ui::ComboBox::changed, this, form, "cboRecLine_Click", [this] { selectLine(); });
    ui::on(&sldVol, &QSlider::valueChanged, this, form, "sldVol_Change", [this](int value) {
        clsRecorder.setMixerLineVolume(value);
        showVolume();
    });
}

void InputFrame::listDevices() {
    const int count = [this] {
        const ui::BusyPointer busy;  // a server that hangs takes some seconds
        return clsRecorder.DeviceCount();
    }();
    int preferred = count == 1 ? 0 : -1;
    cboDev.clear();
    for (int device = 0; device < count; ++device) {
        cboDev.add(clsRecorder.DeviceName(device));
        if (clsRecorder.DeviceName(device) == modTools::gstAudioInputDevice) preferred = device;
    }
    cboDev.setRow(preferred);
    cboDev.setEnabled(count > 0);
    if (count > 0) return;
    questions::ask({.text = "Sorry you don't appear to have the necessary hardware for this process\r\n"
                            "Please check your sound card is enabled or contact your technical advisor for assistance",
                    .title = "Problem with recording",
                    .icon = questions::Icon::Information});
}

void InputFrame::selectDevice() {
    cboRecLine.clear();
    if (!clsRecorder.SelectDevice(cboDev.row())) return showRecordingWarning("Couldn't select device!");
    cboRecLine.setEnabled(true);
    for (int line = 0; line < clsRecorder.MixerLineCount(); ++line) cboRecLine.add(clsRecorder.MixerLineName(line));
    cboRecLine.setRow(clsRecorder.SelectedMixerLine());
}

void InputFrame::selectLine() {
    if (!clsRecorder.SelectMixerLine(cboRecLine.row())) return showRecordingWarning("Couldn't select mixer line!");
    const auto hint = hintOfLine(clsRecorder.MixerLineType(-1), cboRecLine.textOf(cboRecLine.row()));
    if (hint) ui::setHint(&cboRecLine, *hint);
    sldVol.setEnabled(true);
    const QSignalBlocker onlyShown(sldVol);  // the machine's volume may lie above the slider's end
    sldVol.setValue(clsRecorder.MixerLineVolume());
    showVolume();
    lineChosen_();
}

void InputFrame::showVolume() {
    lblVolPer.setCaption(std::to_string(sldVol.value() * 100 / sldVol.maximum()) + "%");
}
