#include "platform/browser/Site.h"

#include <QFile>
#include <QFileInfo>
#include <QMimeDatabase>
#include <QWebEngineDownloadRequest>
#include <QWebEngineSettings>
#include <QWebEngineUrlRequestInterceptor>
#include <QWebEngineUrlRequestJob>
#include <QWebEngineUrlScheme>
#include <QWebEngineUrlSchemeHandler>

#include "platform/media/PictureKinds.h"

namespace {

constexpr char kScheme[] = "course", kHost[] = "preview";

const PictureKind* pictureKind(const QString& file) {
    return pictureKindNamed(QFileInfo(file).suffix().toStdString());
}

// What a course consists of does not depend on the machine's table of types.
QByteArray typeOf(const QString& file) {
    static const QHash<QString, QByteArray> kTypes{
        {"htm", "text/html"}, {"html", "text/html"}, {"css", "text/css"}, {"js", "text/javascript"}};
    if (const PictureKind* const picture = pictureKind(file)) return "image/" + QByteArray(picture->name.data());
    const QByteArray known = kTypes.value(QFileInfo(file).suffix().toLower());
    return !known.isEmpty() ? known
                            : QMimeDatabase().mimeTypeForFile(file, QMimeDatabase::MatchExtension).name().toLatin1();
}

QUrl addressOf(const QString& path) {
    QUrl address;
    address.setScheme(kScheme);
    address.setHost(kHost);
    address.setPath(path);
    return address;
}

}  // namespace

class Site::Server : public QWebEngineUrlSchemeHandler {
  public:
    explicit Server(Site& site) : QWebEngineUrlSchemeHandler(&site), site_(site) {}

    void requestStarted(QWebEngineUrlRequestJob* job) override {
        const QString path = site_.fileOf(job->requestUrl());
        auto* const file = new QFile(path, job);  // a file can seek, and so can a sound or film
        if (!path.isEmpty() && file->open(QFile::ReadOnly)) return job->reply(typeOf(path), file);
        qWarning("The preview has no file %s", qUtf8Printable(job->requestUrl().path()));
        job->fail(QWebEngineUrlRequestJob::UrlNotFound);
    }

  private:
    Site& site_;
};

class Site::Fence : public QWebEngineUrlRequestInterceptor {
  public:
    explicit Fence(Site& site) : QWebEngineUrlRequestInterceptor(&site), site_(site) {}

    void interceptRequest(QWebEngineUrlRequestInfo& request) override {
        if (holds(request.requestUrl())) return;
        request.block(true);
        emit site_.refused(request.requestUrl());
    }

  private:
    Site& site_;
};

// With a host, pages have one origin and can call each other. Without LocalAccess, no "file:" is in their reach.
void Site::registerScheme() {
    QWebEngineUrlScheme scheme(kScheme);
    scheme.setSyntax(QWebEngineUrlScheme::Syntax::Host);
    scheme.setFlags(QWebEngineUrlScheme::SecureScheme | QWebEngineUrlScheme::CorsEnabled);
    QWebEngineUrlScheme::registerScheme(scheme);
}

Site::Site(QString placeholderFile) : placeholderFile_(std::move(placeholderFile)) {
    profile_.installUrlSchemeHandler(kScheme, new Server(*this));
    profile_.setUrlRequestInterceptor(new Fence(*this));
    profile_.settings()->setAttribute(QWebEngineSettings::PlaybackRequiresUserGesture, false);
    profile_.settings()->setAttribute(QWebEngineSettings::ErrorPageEnabled, false);
    // A download that nobody accepts does not start.
    connect(&profile_, &QWebEngineProfile::downloadRequested, this, [this](const QWebEngineDownloadRequest* download) {
        if (download->url() == placeholder()) return;  // a file of the program's own
        if (const QString file = fileOf(download->url()); !file.isEmpty()) emit documentWanted(file);
    });
}

void Site::serve(const QString& folder) {
    folder_ = QFileInfo(folder).canonicalFilePath();
    ++edition_;
}

// The engine never asks again for a picture or style sheet that it remembers. So each edition has other addresses.
QString Site::root() const {
    return QString("/%1/").arg(edition_);
}

QUrl Site::address(const QString& page) const {
    return addressOf(root() + page);
}

QUrl Site::placeholder() {
    return addressOf("/default.htm");
}

bool Site::holds(const QUrl& address) {
    return QStringList{kScheme, "about", "data", "blob", "javascript"}.contains(address.scheme());
}

QString Site::fileOf(const QUrl& address) const {
    if (address == placeholder()) return placeholderFile_;
    if (address.scheme() != kScheme || folder_.isEmpty()) return {};
    const QString name = address.path().section('/', 2);  // of whatever edition
    if (name.contains(QChar(0))) return {};
    const QFileInfo file(QFileInfo(folder_ + '/' + name).canonicalFilePath());
    return file.isFile() && file.filePath().startsWith(folder_ + '/') ? file.filePath() : QString();
}

bool Site::canShow(const QString& file) {
    return pictureKind(file) || QByteArrayList{"text/html", "text/plain"}.contains(typeOf(file));
}
