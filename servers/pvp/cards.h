#pragma once
#include "servers/draw.h"
#include "staticdata/battle/flip_cards.h"

// Turns over a card after a fight that was won, and gives what is on it. Says which it was.
inline int32_t TurnCard() {
  auto* card = Draw(CardTemplateVODataCenter::Rows(), [](auto* one) { return one->weight; });
  GameServer::Give(card->item);
  return card->ID;
}
