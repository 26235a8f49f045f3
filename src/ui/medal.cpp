/*
 * Ranks 1 to 3 switch the sprite on and tint it from a table; with other ranks, zero and negatives
 * included, it is switched off.
 */
#include "ui/medal.h"

COMPONENT(RankMedal, Sprite);

void ShowMedal(Sprite& medal, int rank) {
  static const Color metals[] = {{1, 0.84f, 0.35f}, {0.82f, 0.88f, 0.96f}, {0.86f, 0.58f, 0.36f}};
  bool isWorn = rank >= 1 && rank <= static_cast<int>(std::size(metals));
  medal.Owner().SetActive(isWorn);
  if (isWorn) medal.color = metals[rank - 1];
}
void RankMedal::Show(int rank) {
  ShowMedal(*this, rank);
  if (placeLabel) placeLabel->SetText(rank);
}
