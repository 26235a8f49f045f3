/*
 * Introduces a duel with a versus screen and pages of hints, and provides the pair of player cards
 * that marks a winner. PvpPanelStart reads both sides from the duel, lets them fly in and counts
 * down in Step; when the time is up and loading is over, it tells the level and closes. The hint
 * panel pauses the game, turns its arguments into rows on opening and shows one at a time through
 * ViewSelect. Closing it can start the fight.
 */
#include "pvp/replay/pvp_start.h"

#include "battle/duel/pvp_data_center.h"
#include "core/localization.h"
#include "engine/clock.h"
#include "player/membership_badge.h"
#include "pvp/replay/ids.h"
#include "pvp/replay/level_manager_pvp.h"
#include "pvp/replay/pvp_side.h"
#include "scene/game_state.h"
#include "scene/loading_manager.h"
#include "staticdata/battle/campaign.h"
#include "staticdata/static_data_center.h"
#include "ui/anim_center.h"
#include "ui/head_icons.h"
#include "ui/list_items.h"

COMPONENT(PvpPanelStartInfo, Component);
COMPONENT(PvpPanelStart, UIPanelCtrlBase);
COMPONENT(PvpVSRoleInfoCtrl, Component);
COMPONENT(PvpVSInfoCtrl, Component);
COMPONENT(PvpPanel_BeforTipCtrl, Component);
COMPONENT(PvpPanel_BeforTip, UIPanelCtrlBase, OnClickNextBtn, OnClickPrevBtn);
PANEL(PvpPanelStart, UIPanelDefine::PvpPanelStart);
PANEL(PvpPanel_BeforTip, UIPanelDefine::PvpPanelBeforTip);
OVER_ANY_SCENE(UIPanelDefine::PvpPanelStart);

// A power of -1 means unknown and is shown as question marks.
static std::string PowerOf(const PvpPlayerInfo& info) {
  int64_t power = info.Power();
  return power == -1 ? "???????" : std::to_string(power);
}
void PvpPanelStartInfo::Init(const PvpPlayerInfo& info, bool showFirst) {
  labelName->markup = false;
  labelName->SetText(info.name);
  UIBlueDiamondCtrl::ShowBefore(*labelName, MemberOf(info));
  labelLevel->SetText(Str("Lv.", info.level));
  labelFightCap->SetText(PowerOf(info));
  goFirst->SetActive(showFirst);
  beastCtrl->Owner().SetActive(info.godBeast.petId > 0);
  beastCtrl->SetIcon(info.godBeast);
  if (auto* touch = beastCtrl->Owner().Get<Touchable>()) touch->SetEnabled(false);  // its details would lie over the fight
  auto most = static_cast<size_t>(StaticDataCenter::GetConstVO()->battle.maxFormationSize);
  auto& heroes = info.heroBeanList;
  // A wrong number of heroes is only logged: an empty list shows no cards, and a long one is cut
  // to most.
  if (heroes.empty()) Log::Error("There is no hero in list.");
  if (heroes.size() > most) Log::Error(Str("Too many(", heroes.size(), ") actors in list."));
  ProvideItems(heroCtrls_, *gridCtrl, itemPrefab, static_cast<int>(std::min(heroes.size(), most)));
  for (size_t i = 0; i < heroCtrls_.size(); ++i)
    if (i < heroes.size())
      ShowHero(*heroCtrls_[i], heroes[i], info.name);
    else
      heroCtrls_[i]->Owner().SetActive(false);
}

void PvpPanelStart::_OnOpen(const Args& args) {
  constexpr float flying = 0.3f, versus = 1.2f, aside = 400;
  UIPanelCtrlBase::_OnOpen(args);
  auto &left = PvpDataCenter::duel->leftInfo, &right = PvpDataCenter::duel->rightInfo;
  isRunning_ = true;
  // The timer starts at 0.3 + 1.2 = 1.5 seconds. Step shows goVS once 1.2 are left, which is when
  // the sides have landed, so its own constant versus must stay equal to this one.
  vsTimer_ = flying + versus;
  goVS->SetActive(false);
  // With equal power the left side is marked as first, so exactly one side has the mark.
  leftInfo->Init(left, left.Power() >= right.Power());
  rightInfo->Init(right, left.Power() < right.Power());
  auto fly = [&](SceneObject& side, float from, Callback<> done) {
    auto place = side.position;
    UIAnimCenter::StartAnim(this, &side, place + glm::vec3(from, 0, 0), place, CurveMethod::Pos_Linear, flying, std::move(done));
  };
  fly(leftInfo->Owner(), -aside, {});
  fly(rightInfo->Owner(), aside, {});
}
void PvpPanelStart::Step() {
  constexpr float versus = 1.2f;
  if (!isRunning_) return;
  // Unscaled time keeps the intro at its length whatever the speed of the game.
  vsTimer_ -= Clock::UnscaledDeltaTime();
  if (vsTimer_ <= versus) goVS->SetActive(true);
  // If loading takes longer, the timer runs on below zero and the screen stays until loading is
  // done.
  if (vsTimer_ > 0 || LoadingManager::IsLoading()) return;
  isRunning_ = false;
  if (LevelManagerPVP::instance) LevelManagerPVP::instance->StartScreenOver();
  ClosePanel();
}

void PvpVSRoleInfoCtrl::SetData(const PvpPlayerInfo& info, bool isWin) {
  labelName->markup = false;
  labelName->SetText(info.name);
  labelLevel->SetText(Str("Lv.", info.level));
  MUtils::SetHeadIcon(info.image, spriteHead, true);
  labelFightCap->SetText(PowerOf(info));
  objWinMark->SetActive(isWin);
}
// isMeWin speaks of the left side; the other gets the opposite, so there is no draw here.
void PvpVSInfoCtrl::SetData(bool isMeWin) {
  meInfo->SetData(PvpDataCenter::duel->leftInfo, isMeWin);
  otherInfo->SetData(PvpDataCenter::duel->rightInfo, !isMeWin);
}

void PvpPanel_BeforTipCtrl::SetInfo(const BattlefailurePvpTemplateVO& hint) {
  constexpr int margin = 100;
  image->SetTexture(hint.pictureId);
  title->SetText(NorvikLocalization::Get(hint.titleDes));
  for (size_t i = 0; i < bubbles.size(); ++i) {
    auto& at = hint.tipsLocation[i];
    auto& bubble = *bubbles[i];
    bubble.Owner().SetActive(!hint.describe[i].empty());
    if (hint.describe[i].empty()) continue;
    desLab[i]->SetText(NorvikLocalization::Get(hint.describe[i]));
    // The text has to be set before it is measured: printed 60 high, it gives a bubble of 160.
    bubble.SetSize(bubble.width, static_cast<int>(desLab[i]->PrintedSize().y) + margin);
    bubble.Owner().position = at.size() < 2 ? glm::vec3(0) : glm::vec3(at[0], at[1], 0);
  }
}

void PvpPanel_BeforTip::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  hints_.clear();
  std::vector<int> ids;
  // The ids come as one list in the first argument or as single numbers, read up to the first
  // argument that isn't one.
  if (args.Has<std::vector<int>>(0)) ids = args.Get<std::vector<int>>(0);
  for (size_t i = 0; i < args.size() && args.Has<int64_t>(i); ++i) ids.push_back(args.Get<int>(i));
  // Ids without a row are dropped, so hints_ can end up empty even if ids were given.
  for (int id : ids)
    if (auto row = BattlefailurePvpTemplateVODataCenter::GetTemplateVO(id)) hints_.push_back(row);
  nextBtn->SetActive(false);
  prevBtn->SetActive(hints_.size() > 1);
  page->Owner().SetActive(!hints_.empty());
  ViewSelect(0);
  WhileOpen(Main::Pause());
}
// The index wraps around: with three hints, 3 leads back to the first. The next button is hidden
// on the last one, at index 2.
void PvpPanel_BeforTip::ViewSelect(size_t index) {
  if (hints_.empty()) return;
  index_ = index % hints_.size();
  page->SetInfo(*hints_[index_]);
  nextBtn->SetActive(index_ + 1 < hints_.size());
}
void PvpPanel_BeforTip::_OnClose() {
  UIPanelCtrlBase::_OnClose();
  auto* duel = LevelManagerPVP::instance.Get();
  if (duel && !duel->IsShowingHeroes()) duel->StartFight();  // otherwise the fight begins by itself when the heroes have appeared
}
