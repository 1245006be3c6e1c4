// Which of the course's buttons a question page hides until it is answered.
#pragma once

#include "platform/Numbers.h"

enum LockMode : Integer { NO_LOCK, LOCK_FORWARD, LOCK_FORWARD_BACK, LOCK_FORWARD_BACK_MENU, LOCK_BACK };

// Older files have a single flag in its place.
constexpr Integer lockModeOf(Integer bLockForward) {
    return bLockForward == kTrue ? LOCK_FORWARD_BACK : NO_LOCK;
}
