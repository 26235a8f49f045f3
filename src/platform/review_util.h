#pragma once
#include "platform/platform_manager.h"

// What a store's reviewers get to see, and whether this is the build for Yayawan.
namespace ReviewUtil {
inline bool IsHideInReview() { return false; }  // nothing is hidden; what the server hides, FunctionOpenMgr knows
inline bool IsChannel() { return PlatformManager::platformType == PlatformManager::PLATFORM_YAYAWAN_ANDROID; }
}  // namespace ReviewUtil
