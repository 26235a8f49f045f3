/*
 * Sets up the card tables and draws a card with a chance proportional to its weight.
 */
#include "staticdata/battle/flip_cards.h"

#include "engine/random.h"

TABLE(CardTemplateVO);
TABLE(CardboxTemplateVO);

int StaticDataCenter::GetRandomCardIDByWeight() {
  auto cards = CardTemplateVODataCenter::Rows();
  int total = 0;
  for (auto* card : cards) total += card->weight;
  int drawn = total > 0 ? Random::Seen().Whole(0, total) : 0;
  for (auto* card : cards) {
    // With weights 2 and 3, a draw of 0 or 1 gives the first card and 2 to 4 the second.
    drawn -= card->weight;
    if (drawn < 0) return card->ID;
  }
  // If all weights are 0, no card is hit above and the first one is taken.
  return cards.empty() ? 0 : (*cards.begin())->ID;
}
