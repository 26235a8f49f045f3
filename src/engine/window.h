#pragma once

// The window or device that shows the picture.
namespace Screen {
bool IsSeen();                      // not while it is minimised
void LockOrientation(bool locked);  // the picture stays when the device is turned round
}  // namespace Screen
