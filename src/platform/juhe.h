#pragma once
#include "platform/base_platform.h"

// Payment by scanning a code, which Apple's builds offer beside the store.
namespace Juhe {
bool IsChosen(const PlatformOrder& order);
void PayByCode(const PlatformOrder& order);
}  // namespace Juhe
