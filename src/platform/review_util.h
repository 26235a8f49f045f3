#pragma once
#include "platform/platform_manager.h"

// What a shop sees of the game while it examines a build: all there is.
namespace ReviewUtil {
constexpr bool IsHideInReview() { return false; }
inline bool IsChannel() { return PlatformManager::platformType == PlatformManager::PLATFORM_YAYAWAN_ANDROID; }
}  // namespace ReviewUtil
