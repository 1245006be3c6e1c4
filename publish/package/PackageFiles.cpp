#include "publish/package/PackageFiles.h"

#include "common/ProgramSettings.h"
#include "platform/Text.h"
#include "platform/files/Files.h"
#include "publish/package/Manifest.h"

namespace modManifest {
namespace {

constexpr char kManifest[] = "imsmanifest.xml";
constexpr const char* kSchemas[] = {"imsmd_rootv1p2p1.xsd", "imscp_rootv1p1p2.xsd", "ims_xml.xsd",
                                    "adlcp_rootv1p2.xsd"};
constexpr char kOracleExtensions[] = "ila_mdextensions.xsd";

void mfPopulate_DeleteManifestFiles(const std::string& root) {
    for (const char* name : {kManifest, kOracleExtensions}) files::removeFile(root + name).orThrow();
    for (const char* name : kSchemas) files::removeFile(root + name).orThrow();
}

void writeSchema(const char* name, const BuildOrder& order) {
    const char* const set = order.settings.LMSOutput == ORACLE_LMS ? "schemas\\oracle\\" : "schemas\\standard\\";
    const std::string schema = files::read(program().gstAppPath + set + name);
    files::write(order.folders.Root + name, text::replaceAll(schema, "\n", "\r\n")).orThrow();
}

void mfPopulate_CreateManifestFiles(const Project& project, const BuildOrder& order) {
    modJS::DoFiles_FileWrite(mfPopulate_imsmanifest(project, order), order.folders.Root + kManifest).orThrow();
    for (const char* name : kSchemas) writeSchema(name, order);
    if (order.settings.LMSOutput == ORACLE_LMS) writeSchema(kOracleExtensions, order);
}

void mfPopulate_CreateQX5Files(const BuildOrder& order) {
    const std::string source = projectFile(order);
    if (!files::exists(source)) {
        throw RuntimeError(errors::kFileNotFound, "A catalogue carries the project file, but " + files::shown(source) +
                                                      " is not there. Save the project first.");
    }
    files::copyFile(source, order.folders.Root + order.projectName + ".qx6", files::Existing::Replace).orThrow();
}

// Of whatever name: the project may have been saved under another one since its last catalogue.
void mfPopulate_DeleteQX5Files(const std::string& root) {
    for (const char* pattern : {"*.qx6", "*.qx5"}) {
        for (const files::Entry& file : files::list(root, pattern)) files::removeFile(root + file.name).orThrow();
    }
}

}  // namespace

void writePackageFiles(const Project& project, const BuildOrder& order) {
    const PublishKind kind = order.settings.PublishType;
    mfPopulate_DeleteManifestFiles(order.folders.Root);
    if (order.settings.FullCourse && (kind == PUBLISH_MULTI_SCO || kind == PUBLISH_SINGLE_SCO)) {
        mfPopulate_CreateManifestFiles(project, order);
    }
    mfPopulate_DeleteQX5Files(order.folders.Root);
    if (kind == PUBLISH_CATALOGUE) mfPopulate_CreateQX5Files(order);
    if (isWrapped(order.settings)) {
        files::removeFile(order.folders.Root + "index.htm").orThrow();
        files::removeFolder(order.folders.Sections + "section_0").orThrow();
    }
}

}  // namespace modManifest
