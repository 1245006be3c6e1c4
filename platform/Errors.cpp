#include "platform/Errors.h"

namespace errors {

std::string message(int number) {
    switch (number) {
        case kInvalidArgument:
            return "A value is not allowed here";
        case kOverflow:
            return "A number is too large";
        case kOutOfMemory:
            return "Not enough memory";
        case kOutsideList:
            return "A position lies outside its list";
        case kWrongType:
            return "A value is of the wrong type";
        case kFileNotFound:
            return "File not found";
        case kDevice:
            return "The device reports an error";
        case kDiskFull:
            return "The disk is full";
        case kPastEndOfFile:
            return "The file ends too early";
        case kPermissionDenied:
            return "Permission denied";
        case kNoAccess:
            return "No access to this file or folder";
        case kPathNotFound:
            return "Folder not found";
        case kNoObject:
            return "An object does not exist";
        default:
            return "Unexpected error";
    }
}

}  // namespace errors
