#pragma once
#include "servers/draw.h"
#include "staticdata/battle/flip_cards.h"

// Turns a random card after a victory, and gives its reward. Returns the card's id.
inline int32_t TurnCard() {
  auto* card = Draw(CardTemplateVODataCenter::Rows(), [](auto* one) { return one->weight; });
  GameServer::Give(card->item);
  return card->ID;
}
