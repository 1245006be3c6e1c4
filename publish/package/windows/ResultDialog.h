// Tells how a publish has ended.
#pragma once

#include "publish/package/Publishing.h"

class QWidget;

void DisplayComplete(const PublishResult& result, QWidget& owner);
