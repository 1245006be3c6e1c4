// The web page of the online image library.
#pragma once

namespace modImageManip {

// Opens it in the user's browser. Its address is the setting "ImageLibrary"; while that is empty, the user is told so.
void gImageManip_GetResources();

}  // namespace modImageManip
