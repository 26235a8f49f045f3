#pragma once

namespace Main {
// The picture lies on its side, whichever: it turns with the device, unless that is locked.
void LockScreenOrientation(bool islock);
}  // namespace Main
