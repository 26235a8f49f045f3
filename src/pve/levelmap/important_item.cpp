/*
 * Shows the reward that a wave promises, once the player's progress has reached the wave its row
 * names. SetData fills in the icon and effects and starts two endless routines, one that lets the
 * icon hover and one that changes the captions.
 */
#include "pve/levelmap/important_item.h"

#include "core/localization.h"
#include "player/role_data_center.h"
#include "staticdata/static_data_center.h"
#include "ui/anim_center.h"

COMPONENT(FbWaveImportentItem, Component);

bool FbWaveImportentItem::IsTime() {
  auto& from = StaticDataCenter::GetConstVO()->guide.waveShow_BeginnerStepID;
  return from.size() > 1 && hasReached(from[0], from[1]);
}
static void Play(UIParticleEffect& effect, const std::string& name) {
  // An effect whose name is unchanged is not cleared.
  if (effect.uiEffectName != name) {
    effect.uiEffectName = name;
    effect.Clear();
  }
  if (name.empty())
    effect.Stop();
  else
    effect.PlayLoop();
}
void FbWaveImportentItem::SetData(int waveShowId) {
  auto row = waveShowId > 0 ? waveShowTemplateVODataCenter::GetTemplateVO(waveShowId, true) : nullptr;
  bool isSeen = row && RoleDataCenter::War().maxTongguanWave >= row->waveID;
  // Read before SetActive below changes it. A repeated call leaves the running animations alone,
  // but an item that was hidden is set up anew.
  bool isSame = std::exchange(shown_, waveShowId) == waveShowId && Owner().ActiveSelf();
  Owner().SetActive(isSeen);
  if (!isSeen || isSame) return;
  icon->SetInfo(row->gift.id, row->gift.kind, row->gift.count);
  Play(*headEffect, row->iconEffect);
  Play(*boxEffect, row->boxEffect);
  // The texts are copied because the routine needs them across its waits.
  telling_ = TellInTurn({row->DesID.begin(), row->DesID.end()});
  hovering_ = Hover();
}
Routine FbWaveImportentItem::Hover() {
  constexpr float height = 10, way = 2;
  for (bool rises = true;; rises = !rises) {
    UIAnimCenter::StartAnim(this, &icon->Owner(), glm::vec3(0, rises ? height : 0, 0), CurveMethod::Pos_EaseInOut, way);
    co_await Seconds(way);
  }
}
Routine FbWaveImportentItem::TellInTurn(std::vector<std::string> texts) {
  constexpr float shown = 3, fading = 0.5f;
  // No texts end the routine at once; three are shown as 0, 1, 2, 0, for four seconds each.
  for (size_t i = 0; !texts.empty(); i = (i + 1) % texts.size()) {
    itemChedanLbl->SetText(NorvikLocalization::Get(texts[i]));
    UIAnimCenter::StartAnim(this, &itemChedanLbl->Owner(), 0.f, 1.f, CurveMethod::Alpha_Linear, fading);
    co_await Seconds(fading + shown);
    UIAnimCenter::StartAnim(this, &itemChedanLbl->Owner(), 1.f, 0.f, CurveMethod::Alpha_Linear, fading);
    co_await Seconds(fading);
  }
}
