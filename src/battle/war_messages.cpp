/*
 * Keeps the server's judgement and sends a refused result a second time.
 */
#include "battle/war_messages.h"

PerPlayer<std::optional<GC_War_End_Msg>> BattleFieldDataCenter::battleJieSuanMsg;

void TellResult(const std::function<Asked()>& tell) {
  tell().IfRefused([tell] { tell(); });
}
