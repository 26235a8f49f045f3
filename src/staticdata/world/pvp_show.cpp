/*
 * Registers the table of duel effects and turns a row's text of hit frames into numbers, in
 * written order.
 */
#include "staticdata/world/pvp_show.h"

#include "core/text.h"

TABLE(PvpShowTemplateVO);
REFERENCE(PvpShowTemplateVO, effectId, EffectTemplateVO);

std::vector<int> PvpShowTemplateVO::HitFrames() const {
  std::vector<int> frames;
  for (auto piece : MUtils::Split(keyFrame, "|,;#"))
    if (auto frame = MUtils::Parse<int>(piece)) frames.push_back(*frame);  // an empty part isn't a hit
  return frames;
}
