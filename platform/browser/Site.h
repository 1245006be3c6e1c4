// One folder as a web site of its own, with storage of its own. Its pages reach no other file and no network.
#pragma once

#include <QUrl>
#include <QWebEngineProfile>

class Site : public QObject {
    Q_OBJECT
  public:
    static void registerScheme();

    // Paths are the machine's here.
    explicit Site(QString placeholderFile);
    void serve(const QString& folder);

    QWebEngineProfile& profile() { return profile_; }
    QUrl address(const QString& page) const;
    static QUrl placeholder();
    // Also true for what pages make up themselves, such as "about:blank".
    static bool holds(const QUrl& address);
    // The file behind an address, in exactly its letter case; "" when the folder has none.
    QString fileOf(const QUrl& address) const;
    // False for a document that needs a program of its own.
    static bool canShow(const QString& file);

  signals:
    void pageTurned();  // in any window or frame
    // What a page wanted and did not get: an address outside the site, a file of the site that no page can show.
    void refused(const QUrl& address);
    void documentWanted(const QString& file);

  private:
    class Server;
    class Fence;
    QString root() const;

    QString placeholderFile_, folder_;
    int edition_ = 0;
    QWebEngineProfile profile_;  // without a name, so that it keeps nothing on the disk
};
