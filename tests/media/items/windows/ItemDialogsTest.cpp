// The items of a jukebox and the events of a timeline, made by hand.
#include "document/ProjectFile.h"
#include "document/ProjectStorage.h"
#include "media/items/Playlist.h"
#include "media/items/windows/EventDialog.h"
#include "media/items/windows/JukeboxDialog.h"
#include "media/items/windows/TranscriptDialog.h"
#include "platform/ui/ItemViews.h"
#include "platform/ui/TextBox.h"
#include "richtext/FernBox.h"
#include "tests/media/windows/InProject.h"
#include "tests/support/SampleCourse.h"

namespace {

using Work = std::function<void(QWidget&)>;

const std::string kObject = "<object><embed src=\"http://www.brisa.example/CVTV/videos/a.flv\"/></object>";

void choose(const QWidget& form, const QString& option) {
    for (QRadioButton* button : form.findChildren<QRadioButton*>()) {
        if (plain(button->text()).startsWith(option)) return button->click();
    }
    ADD_FAILURE() << "no option " << option.toStdString();
}

// Both replace what the field holds.
void type(QWidget& field, const QString& text) {
    field.setFocus();
    QTest::keySequence(&field, QKeySequence::SelectAll);
    QTest::keyClick(&field, Qt::Key_Delete);
    QTest::keyClicks(&field, text);
}
void paste(QWidget& field, const QString& text) {
    type(field, "");
    QApplication::clipboard()->setText(text);
    QTest::keySequence(&field, QKeySequence::Paste);
}

QLineEdit& line(const QWidget& form, const QString& label) {
    return fieldOf<QLineEdit>(form, label);
}
ui::TextArea& area(const QWidget& form) {
    return *form.findChild<ui::TextArea*>();
}
QWidget& richBox(const QWidget& form) {
    return form.findChild<fernBox*>()->box();
}
QLineEdit& timeBox(const QWidget& form) {
    return line(form, "occurs at (secs):");
}

// "a.png 10, [b.png 20]": the list of a podcast's pictures, with the selected one.
std::string listed(const QWidget& form) {
    const auto& list = *form.findChild<ui::ListView*>();
    std::string text;
    for (int row = 1; row <= list.count(); ++row) {
        const std::string cells = list.cell(row, 0) + " " + list.cell(row, 1);
        text += (row > 1 ? ", " : "") + (row == list.selected() ? "[" + cells + "]" : cells);
    }
    return text;
}
void clickPicture(const QWidget& form, int row) {
    auto& list = *form.findChild<ui::ListView*>();
    const QPoint place = list.visualItemRect(list.topLevelItem(row - 1)).center();
    QTest::mouseClick(form.windowHandle(), Qt::LeftButton, {}, list.viewport()->mapTo(&form, place));
}
void leave(QWidget& field) {
    QTest::keyClick(&field, Qt::Key_Tab);
}

class ItemDialogs : public InProject {
  protected:
    // Presses the button, and picks a new file of that name outside the project.
    void pick(const QWidget& form, const std::string& name, const QString& button = "Browse") {
        user.pick(name.ends_with(".png") ? put(outside + name, plainPicture(700, 400)) : put(outside + name));
        press(form, button);
    }
    static Work thenOK(const Work& work) {
        return [=](QWidget& form) {
            work(form);
            EXPECT_TRUE(isEnabled(form, "OK")) << form.windowTitle().toStdString();
            press(form, "OK");
            EXPECT_FALSE(form.isVisible()) << form.windowTitle().toStdString();
            form.close();
        };
    }

    bool addItem(const QString& kind, const Work& work) {
        inDialog([&](QWidget& form) {
            choose(form, kind);
            through(form, "Next", work);
        });
        return modPage_JUKEBOX::show_dialog_jukebox(1, 0, items, pictures, place);
    }
    bool editItem(int position, const Work& work) {
        inDialog(work);
        return modPage_JUKEBOX::show_dialog_jukebox(1, position, items, pictures, place);
    }
    void addPodcast(const std::string& name) {
        EXPECT_TRUE(addItem("Podcast", thenOK([&](QWidget& form) {
                                pick(form, name + ".mp3");
                                pick(form, name + " late.png", "+");
                                pick(form, name + " first.png", "+");
                                clickPicture(form, 1);
                                type(timeBox(form), "30");
                                through(form, "Transcript  Captions",
                                        thenOK([](QWidget& texts) { type(richBox(texts), "Welcome"); }));
                            })));
    }

    TIMELINEItemRecord addEvent(const QString& kind, const Work& source) {
        inDialog(thenOK([&](QWidget& form) {
            type(line(form, "Title (Max 10 Chars)"), "An event of " + kind);
            type(line(form, "Tooltip"), "Tip");
            type(richBox(form), source ? "Body" : "  ");
            type(line(form, "Enter a value between 0 - 100"), "4x0");
            choose(form, kind);
            EXPECT_EQ(isEnabled(form, "OK"), !source);
            if (source) through(form, "Browse", thenOK(source));
        }));
        return newTimelineEvent(place).value();
    }

    void expectSavedAndOpenedEqual() {
        ProjectPlace saved{project.Root, "Course"};
        Progress silent;
        ASSERT_TRUE(modHardDisk::HardDisk_FileSave(kFormat60, saved, course, silent));
        Project opened;
        ASSERT_TRUE(modHardDisk::HardDisk_FileGet(saved.file(), saved.known, opened));
        EXPECT_EQ(opened.arrJUKEBOXItems, items);
        EXPECT_EQ(opened.arrJUKEBOXPictures, pictures);
        EXPECT_EQ(opened.arrTIMELINEItems, course.arrTIMELINEItems);
    }

    Project course = SampleCourse().project;
    Records<JUKEBOXItemRecord>& items = course.arrJUKEBOXItems = {};
    Records<JUKEBOXPictureRecord>& pictures = course.arrJUKEBOXPictures = {};
};

}  // namespace

TEST_F(ItemDialogs, AJukeboxIsMadeByHandSavedAndOpened) {
    addPodcast("one");
    addPodcast("two");
    EXPECT_TRUE(addItem("Video", thenOK([&](QWidget& form) {
                            choose(form, "Local .flv");
                            pick(form, "Drill 1.flv");
                            through(form, "Transcipt  Captions", thenOK([](QWidget& texts) {
                                        paste(area(texts), "[ 00:00:01.000 ] “Go” – now\n[ 00:00:02.500 ] Out");
                                    }));
                            through(form, "Advanced", thenOK([&](QWidget& advanced) {
                                        pick(advanced, "thumb.png");
                                        type(line(advanced, "Tooltip Text"), QString(40, 't'));
                                    }));
                        })));
    EXPECT_TRUE(addItem("Video", thenOK([](QWidget& form) {
                            paste(area(form),
                                  "Copy this: " + QString::fromStdString(kObject).replace("><", ">\n<") + " and enjoy");
                        })));

    ASSERT_EQ(items.count(), 4);
    EXPECT_EQ(items[2].stPath, "two.mp3");
    EXPECT_THAT(items[2].stTranscript, testing::HasSubstr("Welcome"));
    EXPECT_EQ(items[3], (JUKEBOXItemRecord{1, 3, JUKEBOX_VIDEO, "Drill_1.flv", "",
                                           "[ 00:00:01.000 ] \"Go\" - now\r\n[ 00:00:02.500 ] Out", "thumb.png",
                                           std::string(30, 't')}));
    EXPECT_EQ(items[4], (JUKEBOXItemRecord{1, 4, JUKEBOX_VIDEO, kObject}));
    EXPECT_EQ(pictures, (Records<JUKEBOXPictureRecord>{{1, 2, 30, "one_late.png"},
                                                       {1, 1, 0, "one_first.png"},
                                                       {2, 2, 30, "two_late.png"},
                                                       {2, 1, 0, "two_first.png"}}));
    EXPECT_EQ(files::list(project.ImagesUser).size(), 8);
    EXPECT_EQ(lastFolder, outside);
    expectSavedAndOpenedEqual();
}

TEST_F(ItemDialogs, ATimelineIsMadeByHandSavedAndOpened) {
    const TIMELINEItemRecord events[] = {
        addEvent("[ None ]", nullptr),
        addEvent("Podcast",
                 [&](QWidget& form) {
                     pick(form, "talk.mp3");
                     EXPECT_FALSE(isEnabled(form, "OK"));
                     user.pick(put(outside + "face.png", plainPicture(9, 9)));
                     form.findChildren<QGroupBox*>().back()->findChild<QPushButton*>()->click();
                 }),
        addEvent("Video", [](QWidget& form) { paste(area(form), QString::fromStdString(kObject)); }),
        addEvent("Image", [&](QWidget& form) {
            EXPECT_TRUE(shows(form, "< No image selected >"));
            pick(form, "plan.png");
            EXPECT_TRUE(shows(form, "Image will resize and display at: 200h x 350w"));
        })};
    const std::string body = events[1].stBody;
    EXPECT_THAT(body, testing::HasSubstr("Body"));
    EXPECT_THAT(events,
                testing::ElementsAre(
                    TIMELINEItemRecord{0, 0, 40, "An event o", "Tip"},
                    TIMELINEItemRecord{0, 0, 40, "An event o", "Tip", body, TIMELINE_PODCAST, "talk.mp3", "face.png"},
                    TIMELINEItemRecord{0, 0, 40, "An event o", "Tip", body, TIMELINE_VIDEO, kObject},
                    TIMELINEItemRecord{0, 0, 40, "An event o", "Tip", body, TIMELINE_IMAGE, "plan.png"}));
    for (const TIMELINEItemRecord& event : events) {
        modPage_TIMELINE::DoSingleAddSUB_TIMELINE(1, event, course.arrTIMELINEItems);
    }
    modPage_TIMELINE::ListOutSubs_TIMELINE(1, course.arrTIMELINEItems);
    expectSavedAndOpenedEqual();
}

TEST_F(ItemDialogs, APodcastsPicturesFollowTheirTimes) {
    items = {{1, 1, JUKEBOX_PODCAST, "a.mp3"}};
    pictures = {{1, 3, 20, "c"}, {1, 1, 0, "a"}, {1, 2, 10, "b"}};
    put(project.ImagesUser + "a", "no picture");
    const Project before = course;
    EXPECT_FALSE(editItem(1, [](QWidget& form) {
        EXPECT_EQ(form.windowTitle(), "Edit Podcast Source");
        EXPECT_FALSE(isEnabled(form, "OK"));
        clickPicture(form, 1);
        EXPECT_TRUE(shows(form, "cannot be read"));
        type(timeBox(form), "1x5");
        EXPECT_EQ(listed(form), "[a 0], b 10, c 20");
        leave(timeBox(form));
        EXPECT_EQ(listed(form), "b 10, [a 15], c 20");
        for (const char* noTime : {"2147483648", "soon", "-3"}) {
            paste(timeBox(form), noTime);
            leave(timeBox(form));
            EXPECT_EQ(timeBox(form).text(), "15") << noTime;
        }
        type(timeBox(form), "");
        leave(timeBox(form));
        EXPECT_EQ(listed(form), "[a 0], b 10, c 20");

        type(timeBox(form), "99");
        press(form, "-");
        EXPECT_EQ(listed(form), "b 10, c 20");
        EXPECT_FALSE(isEnabled(form, "-"));
        press(form, "Reset");
        EXPECT_FALSE(isEnabled(form, "OK"));
        press(form, "Cancel");
    }));
    EXPECT_EQ(items, before.arrJUKEBOXItems);
    EXPECT_EQ(pictures, before.arrJUKEBOXPictures);
}

TEST_F(ItemDialogs, AClickAfterTypingATimeSelectsThePictureThatWasClicked) {
    items = {{1, 1, JUKEBOX_PODCAST, "a.mp3"}};
    pictures = {{1, 1, 0, "a"}, {1, 2, 1, "b"}, {1, 3, 2, "c"}};
    EXPECT_TRUE(editItem(1, thenOK([](QWidget& form) {
                             clickPicture(form, 2);
                             type(timeBox(form), "10");
                             clickPicture(form, 3);
                             EXPECT_EQ(listed(form), "a 0, [c 2], b 10");
                         })));
}

TEST_F(ItemDialogs, OnlyACodeOfTheCatalogueOrAFileIsAVideo) {
    user.expect("Please enter a Corvane Catalogue Embed Code").expect("Please enter a Corvane Catalogue Embed Code");
    EXPECT_FALSE(addItem("Video", [](QWidget& form) {
        EXPECT_FALSE(isEnabled(form, "OK"));
        for (const std::string& code : {"<object></object>" + kObject, std::string("<script>a.flv")}) {
            paste(area(form), QString::fromStdString(code));
            press(form, "OK");
        }
        choose(form, "Local .flv");
        EXPECT_FALSE(isEnabled(form, "OK"));
        form.close();
    }));
    EXPECT_TRUE(items.empty());
}

TEST_F(ItemDialogs, SayWhyAnotherKindOfFileIsNoVideo) {
    EXPECT_TRUE(addItem("Video", thenOK([&](QWidget& form) {
                            choose(form, "Local .flv");
                            pick(form, "film.mp4");
                            EXPECT_FALSE(isEnabled(form, "OK"));
                            EXPECT_TRUE(shows(form, "not a .flv file"));
                            pick(form, "film.flv");
                            EXPECT_FALSE(shows(form, "not a .flv file"));
                        })));
}

TEST_F(ItemDialogs, CancelInAnInnerDialogLeavesTheItem) {
    const JUKEBOXItemRecord video{1, 1, JUKEBOX_VIDEO, "A.FLV", "", "[ 0:0:1.0 ] a", "a.png", "Tip", 400, 300};
    items = {video};
    EXPECT_TRUE(editItem(1, thenOK([](QWidget& form) {
                             through(form, "Advanced", [](QWidget& advanced) {
                                 press(advanced, "Reset");
                                 EXPECT_TRUE(shows(advanced, "< Use Default Thumbnail >"));
                                 press(advanced, "Cancel");
                             });
                             through(form, "Transcipt  Captions", [](QWidget& texts) {
                                 type(area(texts), "");
                                 press(texts, "Cancel");
                             });
                         })));
    EXPECT_EQ(items, Records<JUKEBOXItemRecord>{video});
}

TEST_F(ItemDialogs, EscapeAsksOnlyBeforeWhatWasTypedIsLost) {
    const Work escape = [](QWidget& form) { QTest::keyClick(&form, Qt::Key_Escape); };
    const auto staysThenGoes = [&](QWidget& form) {
        for (const auto answer : {questions::Answer::No, questions::Answer::Yes}) {
            user.expect("lose your changes", answer);
            escape(form);
            EXPECT_EQ(form.isVisible(), answer == questions::Answer::No) << form.windowTitle().toStdString();
        }
    };
    const Work inRichBox = [](QWidget& form) { type(richBox(form), "An hour's work"); };
    const Work inCaptions = [](QWidget& form) { type(area(form), "[ 0:0:2.0 ] b"); };

    items = {{1, 1, JUKEBOX_PODCAST, "a.mp3", asRichText("Welcome"), "[ 0:0:1.0 ] a"}, {1, 2, JUKEBOX_VIDEO, "a.flv"}};
    for (const auto& [position, texts] : {std::pair(1, "Transcript  Captions"), {2, "Transcipt  Captions"}}) {
        EXPECT_FALSE(editItem(position, escape));
        EXPECT_FALSE(editItem(position, [&, button = texts](QWidget& form) {
            through(form, button, escape);
            for (const Work& write : {inRichBox, inCaptions}) {
                through(form, button, [&](QWidget& inner) {
                    write(inner);
                    staysThenGoes(inner);
                });
            }
            through(form, button, thenOK(inRichBox));
            staysThenGoes(form);
        }));
    }

    TIMELINEItemRecord event{.stTitle = "A title from a file", .stBody = asRichText("Body")};
    inDialog(escape);
    EXPECT_FALSE(editTimelineEvent(event, place));
    inDialog([&](QWidget& form) {
        inRichBox(form);
        EXPECT_FALSE(isEnabled(form, "OK")) << "it has no title yet";
        staysThenGoes(form);
    });
    EXPECT_FALSE(newTimelineEvent(place));
}

TEST_F(ItemDialogs, WrongSubtitlesKeepTheirDialogOpen) {
    JUKEBOXItemRecord item{.stTranscript = asRichText("Welcome")};
    user.expect("No caption informtion entered.").expect("Line 1: Invalid").expect("validated successfully");
    inDialog(thenOK([](QWidget& form) {
        EXPECT_FALSE(isEnabled(form, "OK"));
        press(form, "Validate");
        type(area(form), "[ 00:01");
        press(form, "OK");
        QApplication::clipboard()->setText("[ 0:0:1.0 ] It’s\n[ 0:0:2.0 ] b");
        press(form, "Paste");
        EXPECT_EQ(area(form).text(), "[ 0:0:1.0 ] It's\r\n[ 0:0:2.0 ] b");
        press(form, "Validate");
    }));
    EXPECT_TRUE(editTranscript(item, "Transcript", place));
    EXPECT_EQ(item.stTranscript, asRichText("Welcome"));
}

TEST_F(ItemDialogs, AnEventKeepsWhatTheUserDoesNotChange) {
    TIMELINEItemRecord event{1,     2,      33.125, "A title from a file", "Tip", asRichText("Body"), TIMELINE_EMBED,
                             "<a>", "b.png"};
    TIMELINEItemRecord expected = event;
    inDialog(thenOK([](QWidget& form) {
        for (const QRadioButton* option : form.findChildren<QRadioButton*>()) EXPECT_FALSE(option->isChecked());
    }));
    EXPECT_TRUE(editTimelineEvent(event, place));
    EXPECT_EQ(event, expected);

    inDialog(thenOK([](QWidget& form) {
        choose(form, "Image");
        through(form, "Browse", [](QWidget& source) {
            EXPECT_EQ(source.windowTitle(), "New Image");
            press(source, "Cancel");
        });
        EXPECT_TRUE(shows(form, "the event keeps <a>"));
    }));
    EXPECT_TRUE(editTimelineEvent(event, place));
    EXPECT_EQ(event, expected);

    inDialog(thenOK([](QWidget& form) {
        choose(form, "[ None ]");
        for (const char* percent : {"", "101", "100"}) {
            type(line(form, "Enter a value between 0 - 100"), percent);
            EXPECT_EQ(isEnabled(form, "OK"), percent == std::string("100")) << percent;
        }
    }));
    EXPECT_TRUE(editTimelineEvent(event, place));
    expected.dblPosition = 100;
    expected.iMediaType = TIMELINE_NONE;
    expected.stMediaSource = "";
    EXPECT_EQ(event, expected);
}

TEST_F(ItemDialogs, ADoubleClickEditsTheBodyInFullSize) {
    TIMELINEItemRecord event{.stTitle = "Title"};
    inDialog(thenOK([](QWidget& form) {
        inDialog(thenOK([](QWidget& editor) { type(richBox(editor), "Large"); }));
        QTest::mouseDClick(form.findChild<fernBox*>()->box().viewport(), Qt::LeftButton);
        QApplication::processEvents();
    }));
    EXPECT_TRUE(editTimelineEvent(event, place));
    EXPECT_THAT(event.stBody, testing::HasSubstr("Large"));
}
