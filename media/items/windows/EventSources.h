// The dialogs that choose the podcast and the image of a timeline event.
#pragma once

#include <string>

#include "media/MediaSelection.h"

// Both are true after OK. The names are those of files in the project's user images.
bool editEventPodcast(std::string& audio, std::string& picture, std::string_view caption, const MediaPlace& place);
bool editEventImage(std::string& image, std::string_view caption, const MediaPlace& place);
