// What the editor holds true of a page: the fields that follow from others.
#pragma once

#include <string>

#include "document/Project.h"

// The attempts that go with an additional feedback: 2 when it says anything, else 1.
Integer FeedbackFinal_Check(const std::string& plainText);

// Brings up to date what follows from other fields, and replaces a lock mode or colour that the page cannot have. Runs
// when a page is shown and after each edit. Most templates have no such field.
void settle(MCQRecord& page);
void settle(SELECTLISTRecord& page);
void settle(DRAGDROPRecord& page);
void settle(SINGLECOLRecord& page);
void settle(FILLGAPRecord& page);
void settle(QUIZRESULTSRecord& page);
void settle(TEXTGRAPHRecord& page);
void settle(TextsAround& page);
void settle(FLASH_TEXTRecord& page);
