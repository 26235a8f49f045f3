#include "battle/war_messages.h"

PerPlayer<std::optional<GC_War_End_Msg>> BattleFieldDataCenter::battleJieSuanMsg;
