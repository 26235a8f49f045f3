/*
 * Fills in a side's beast and its five flags, and gathers the text that a tap shows. InitInfo runs
 * SetTexture first, because that starts strTips_ anew, and then SetFlag, which appends a passage
 * for each soul it finds.
 */
#include "pvp/replay/pvp_god_beast.h"

#include "core/format.h"
#include "core/localization.h"
#include "core/quality.h"
#include "staticdata/gear/pets.h"
#include "staticdata/static_data_center.h"
#include "ui/item_tips.h"

COMPONENT(PvpPanelGodBeast, Component, OnClick);

using NorvikLocalization::Get;

static float Percent(int value) { return StaticDataCenter::GetPercent(value * 100); }
static std::string Named(int grade, const TextKey& name) { return MUtils::GetItemQualityColor(grade) + Get(name) + "[-]"; }

void PvpPanelGodBeast::InitInfo(int petId, std::optional<std::array<int32_t, 5>> souls) {
  // Cleared on each call, or a soul from the previous beast would suppress the closing line.
  hasSoul_ = false;
  SetTexture(petId);
  // Unknown souls become five zeros, which hides the flags.
  auto known = souls.value_or(std::array<int32_t, 5>());
  for (int i = 0; i < std::ssize(known); ++i) SetFlag(i, known[static_cast<size_t>(i)]);
  // Question marks appear only for an existing beast whose souls aren't known. Known but empty
  // souls, or no beast at all, give the ordinary text.
  if (!hasSoul_) strTips_ += "\n" + (souls || petId < 1 ? Get("role_no_club") : "??????");
}
void PvpPanelGodBeast::SetTexture(int petId) {
  if (particleEffect) {
    particleEffect->Init(petId);
    particleEffect->Play();
  }
  // Without a beast the picture of the first one stands in, shown grey.
  auto row = SacredTemplateVODataCenter::GetTemplateVO(std::max(petId, 1));
  if (row) textureCtrl->SetTexture(row->model);
  textureCtrl->grey = petId < 1;
  strTips_ = petId < 1 || !row ? Get("godbeast_tips_no")
                               : Get("godbeast_tips", Named(row->grade, row->sacredNameID), Percent(row->propertyValue1),
                                     Percent(row->propertyValue2));
}
void PvpPanelGodBeast::SetFlag(int index, int flagId) {
  auto& icon = imageCtrlFlags.at(static_cast<size_t>(index));
  icon->Owner().SetActive(flagId != 0);
  auto row = flagId != 0 ? FlagTemplateVODataCenter::GetTemplateVO(flagId) : nullptr;
  // An id without a row adds no text and doesn't count as a soul.
  if (!row) return;
  icon->SetImage(row->picture);
  hasSoul_ = true;
  strTips_ += Get("godbeast_tips_soul", Named(row->grade, row->flagNameID), Percent(row->effectValue));
}
void PvpPanelGodBeast::OnClick() { UICommonTipsPanel::Show(strTips_, &textureCtrl->Owner()); }
