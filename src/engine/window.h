#pragma once

// The window or device that shows the picture.
namespace Screen {
bool IsSeen();                      // false while the window is minimised
void LockOrientation(bool locked);  // true: the picture stays as it is when the device is turned
}  // namespace Screen
