#pragma once
#include "ui/rewards.h"

// The contents of an item that is a gift bag. Empty for other items.
Rewards InGiftBag(int item);
