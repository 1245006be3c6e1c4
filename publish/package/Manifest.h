// imsmanifest.xml: tells a learning management system which parts (SCOs) a SCORM 1.2 package has and where they start.
#pragma once

#include "document/Project.h"
#include "output/Lines.h"
#include "publish/Builder.h"

namespace modManifest {

// One SCO for the whole course or one for each section, as the order's publish type says.
Lines mfPopulate_imsmanifest(const Project& project, const BuildOrder& order);

// The Oracle LMS gets the sections of a multi-SCO package inside one item, and no home page.
inline bool isWrapped(const PublishSettings& settings) {
    return settings.PublishType == PUBLISH_MULTI_SCO && settings.LMSOutput == ORACLE_LMS;
}

}  // namespace modManifest
