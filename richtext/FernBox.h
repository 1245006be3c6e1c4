// The rich-text control: text with links, in one of three views. In editor mode it has tabs for the views and a
// toolbar. Its members keep the names that hosts know; Members.h has all of them, the rare ones too, by their
// identifiers.
#pragma once

#include <QFrame>
#include <map>
#include <optional>
#include <string>

#include "platform/ui/Controls.h"
#include "richtext/HostText.h"
#include "richtext/Table.h"
#include "richtext/TextView.h"
#include "richtext/Toolbar.h"
#include "richtext/Views.h"

// The font of a box. Setting its name or its size gives the whole text that name or size.
class BoxFont {
  public:
    explicit BoxFont(TextView* text) : rtf(text) { set("MS Sans Serif", 8.25); }
    const QString& Name() const { return name_; }
    double Size() const { return size_; }
    void setName(const QString& name) { set(name, size_); }
    void setSize(double points) { set(name_, points); }
    void set(const QString& name, double points);

  private:
    TextView* rtf;
    QString name_;
    double size_;
};

class dlgLinks;

class fernBox : public QFrame {
    Q_OBJECT
  public:
    explicit fernBox(QWidget* parent = nullptr);

    // --- The text, with its links in every view
    const std::string& TextRTF() const { return master_; }
    void setTextRTF(const std::string& text);
    // In the Edit view a link reads as its label, elsewhere as caption, byte 22 and target (LinksAs). All positions
    // index this text, in which CR LF ends a paragraph.
    QString Text() const { return hostText().text(); }
    void setText(const QString& text);
    BoxFont& Font() { return font_; }

    int SelStart() const { return selected().start; }
    int SelLength() const { return selected().length; }
    void setSelStart(int position) { select({position, 0}); }
    void setSelLength(int length) { select({SelStart(), length}); }
    void SelectEnd() { setSelStart(hostText().length()); }
    void SelectAll() { select({0, hostText().length()}); }
    QString SelText() const { return hostText().text().mid(SelStart(), SelLength()); }
    // The text looks like the one it replaces.
    void setSelText(const QString& text);
    std::string SelRTF() const { return rtf->selection().toRtf(); }
    void setSelRTF(const std::string& text);
    // Selects the first match and returns its position, -1 without one. An argument of -3 is one that is not given.
    int find(const QString& text, int start = 0, int end = -3, int options = -3);
    void Undo() { rtf->undo(); }
    void Redo() { rtf->redo(); }

    // --- How the selection looks, nothing for "mixed". Only font and size change in every view.
    std::optional<bool> SelBold() const { return rtf->common(&richtext::Format::bold); }
    std::optional<bool> SelItalic() const { return rtf->common(&richtext::Format::italic); }
    std::optional<bool> SelUnderline() const { return rtf->common(&richtext::Format::underline); }
    std::optional<bool> SelBullet() const { return rtf->commonBullet(); }
    std::optional<Long> SelColor() const;
    std::optional<double> SelFontSize() const;
    std::optional<QString> SelFontName() const;
    void setSelBold(bool bold);
    void setSelItalic(bool italic);
    void setSelUnderline(bool underline);
    void setSelBullet(bool bullet);
    void setSelColor(Long colour);
    void setSelFontSize(double points) { rtf->setPointSize(points); }
    void setSelFontName(const QString& name) { rtf->setFontName(name); }

    // --- Views
    bool isEditor() const { return editor_; }
    void setEditor(bool editor);
    int getCurrentView() const { return view_; }
    void switchView(int view);
    bool Locked() const { return locked_; }
    void setLocked(bool locked);

    // --- Links
    // The folder that holds the included files, as a program path: "Follow Link" looks for them there.
    void setIncludedFolder(const std::string& folder) { includedFolder_ = folder; }
    void insertLink();
    void insertLinkSilent(int LinkType, const QString& caption, const QString& link);
    // Hosts call it after each load. There is nothing to do: links never lose their look.
    void refreshLinks() {}
    // While set, links change and go in the Edit view without a question.
    bool isMod() const { return modified_; }
    void setMod(bool modified);

    // --- Tables. Columns and rows count from 1; what a cell gets is read as RTF.
    void startTable(int cols, int rws);
    void addcell(int x, int Y, const std::string& str);
    // Puts the table in place of the selection, unless that touches a link. It can be changed and put in again.
    void finishTable();

    // Around the text: border, back colour, scroll bars.
    TextView& box() const { return *rtf; }

  signals:
    void change();
    void SelChange();
    // Of an included file the path is the one to copy from; empty when an edit has left the file as it was.
    void LinkAdded(int typeLink, const std::string& fullpath);
    void LinkEdited(int typeLink, const std::string& fullpath);
    void Click();
    void DblClick();
    // Places are in twips of the text's box.
    void MouseDown(int Button, int Shift, double x, double Y);
    void MouseMove(int Button, int Shift, double x, double Y);
    void MouseUp(int Button, int Shift, double x, double Y);
    void Resize();
    // For a container that saves its boxes: this property is another one now.
    void propertyChanged(const char* name);

  protected:
    void showEvent(QShowEvent* event) override;
    void resizeEvent(QResizeEvent* event) override;

  private:
    struct Range {
        int start;
        int length;
    };
    HostText hostText() const;
    Range selected() const;
    void select(Range range);

    void load(const RichText& text);
    void textEdited();
    void connectMouse();
    void addEditorParts();
    void ChangeView(View view);

    // Puts a link in place of the selection; without a caption the selected text becomes it. False when there is none.
    bool InsertHyperlink(const QString& URL, QString caption);
    QString selectedCaption() const;
    using LinkEvent = void (fernBox::*)(int, const std::string&);
    void takeLink(const dlgLinks& dialog, LinkEvent raised);
    void editLink(const richtext::Piece& link);
    void removeLink(const richtext::Piece& link);
    void followLink(const richtext::Piece& link) const;
    void showMenu(QPoint place);

    TextView* rtf;
    ui::TabStrip* ssViews = nullptr;  // in editor mode only
    Toolbar* frmToolbox = nullptr;
    QWidget* surface_ = nullptr;  // a line in the colour of the view
    BoxFont font_;
    std::string master_;
    std::string includedFolder_;
    // Where the included files that were linked here came from: the host may copy them later.
    std::map<QString, QString> chosenFiles_;
    // What the host selected: a match inside a label has no place of its own in the document.
    std::optional<Range> selectedByHost_;
    View view_ = kPreview;
    bool editor_ = false;
    bool shownOnce_ = false;
    bool changingView_ = false;
    bool locked_ = false;
    bool modified_ = false;
    std::optional<clsRTFtable> currentTable_;
};
