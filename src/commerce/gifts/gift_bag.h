#pragma once
#include "ui/rewards.h"

// What lies in the gift bag that an item is. Other items hold nothing.
Rewards InGiftBag(int item);
