/*
 * Runs the panel over a replayed fight: player details, speed and skipping, skill names, the
 * displays over heroes and the ending. Init reads the shared duel data and sets the usual speed
 * before it chooses the present one, as later speed changes are measured against it. Bars and buff
 * stacks come from pools that grow on demand; a display is free when it has no hero. Step only
 * runs the countdown before skipping is allowed, and ShowEnd waits in a routine before it calls
 * back.
 */
#include "pvp/replay/pvp_panel.h"

#include "battle/duel/pvp_data_center.h"
#include "battle/hud/fight_font.h"
#include "core/localization.h"
#include "core/player_prefer_entries.h"
#include "engine/clock.h"
#include "hero/lineup/common_formation.h"
#include "player/functions.h"
#include "player/role_data_center.h"
#include "pvp/replay/level_manager_pvp.h"
#include "pvp/replay/pvp_actor.h"
#include "scene/game_state.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "ui/anim_center.h"
#include "ui/ids.h"

COMPONENT(PvpPanel, UIPanelCtrlBase, OnPlaySpeed, OnSkipPlay, OnBuffTipsClick, ShowMyAuroraPanel, ShowOppoAuroraPanel);
PANEL(PvpPanel, UIPanelDefine::PvpPanel);

using NorvikLocalization::Get;
using PvpDataCenter::duel;

void PvpPanel::Init() {
  fontsOfFight = languageFonts;
  constexpr float whole = 10000;
  // The setting counts in ten-thousandths: 15000 means 1.5. Anything below normal speed is raised
  // to 1.
  usualSpeed_ = std::max(static_cast<float>(StaticDataCenter::GetConstVO()->pvp.pvpBattlefieldDefaultSpeed) / whole, 1.f);
  for (auto* hidden : {&buffDetailsObj->Owner(), sprCastSkillBlack.Get(), &activitySkillFollow->Owner(),
                       &passiveSkillFollow->Owner(), &plannnerTalkObj->Owner(), &banner->Owner()})
    hidden->SetActive(false);
  speedBtn->SetActive(RoleDataCenter::IsFunctionOpened(Functions::SpeedButton));
  leftPvpInfo->InitPlayerInfo(duel->leftInfo);
  rightPvpInfo->InitPlayerInfo(duel->rightInfo);
  float chosen = PlayerPreferEntries::GetBattleGameSpeed(false);
  // A stored speed below 1 counts as no choice. Nothing is saved here, so the usual speed doesn't
  // become the player's preference.
  PlaySpeed(chosen >= 1 ? chosen : usualSpeed_, false);
  ResetBottomHeroInfos();
  InitSkipBtn();
}
void PvpPanel::InitPlayers() {
  auto &mine = duel->leftInfo, &other = duel->rightInfo;
  bool isUnknown = Main::fight.kind.isOpponentUnknown;
  leftPvpInfo->ShowPlayer(mine.name, mine.Power(), mine.level);
  InitAurora(*myAuroraSp, mine, CommonFormation::Mine);
  InitAurora(*oppoAuroraSp, other, CommonFormation::Opponent);
  // For an unknown opponent -1 replaces power and level, while the name is still passed on.
  rightPvpInfo->ShowPlayer(other.name, isUnknown ? -1 : other.Power(), isUnknown ? -1 : other.level);
}
// Shows the halo that the line-up has earned; grey if there is none.
void PvpPanel::InitAurora(Sprite& badge, const PvpPlayerInfo& player, int side) {
  std::vector<int> heroes;
  for (auto& hero : player.heroBeanList) heroes.push_back(hero.heroId);
  badge.grey = !CommonFormation::CheckHaloEffectID(heroes, side);
  auto first = AuroraTemplateVODataCenter::GetTemplateVO(1);
  // A grey badge borrows the icon of the first aurora, or has no sprite name if that row is
  // missing.
  badge.spriteName = !badge.grey ? CommonFormation::GetAuroraIcon(side) : first ? first->auroraIcon : "";
}
void PvpPanel::ShowBottomHeroInfos() {
  constexpr float below = 300, sliding = 0.3f;
  bottomRoot->SetActive(true);
  // The present position is the target; the slide starts 300 below it.
  auto place = bottomRoot->position;
  UIAnimCenter::StartAnim(this, bottomRoot, place - glm::vec3(0, below, 0), place, CurveMethod::Pos_EaseOut, sliding);
}
void PvpPanel::ClearHeroList() {
  // Drops back to the usual speed without saving, so the player's choice holds for the next fight.
  if (lastPlaySpeed_ > usualSpeed_) PlaySpeed(usualSpeed_, false);
  leftPvpInfo->ClearHeroList();
  rightPvpInfo->ClearHeroList();
}
void PvpPanel::_OnClose() {
  ClearHeroList();
  UIAnimCenter::StopAnim(this);
  UIPanelCtrlBase::_OnClose();
}

// Speed and skipping. Players of low levels have to watch for a while before they can skip.
void PvpPanel::PlaySpeed(float speed, bool save) {
  lastPlaySpeed_ = speed;
  Main::SetGameSpeed(speed);
  if (save) PlayerPreferEntries::SetBattleGameSpeed(speed, false);
  // The usual speed is always labelled as x 1, even if it is really 1.5.
  labelSpeed->SetText(speed == usualSpeed_ ? "x 1" : Str("x ", speed));
}
void PvpPanel::OnPlaySpeed() {
  using RoleDataCenter::IsFunctionOpenedAndShowTips;
  // Each tap moves on from the usual speed to 2, then 3, then back. If 3 isn't open yet, a tap at
  // 2 leads back to the usual speed; if 2 isn't open, the speed stays as it is.
  if (lastPlaySpeed_ <= usualSpeed_) {
    if (IsFunctionOpenedAndShowTips(Functions::PvpSpeed2)) PlaySpeed(2, true);
  } else
    PlaySpeed(lastPlaySpeed_ == 2 && IsFunctionOpenedAndShowTips(Functions::PvpSpeed3) ? 3 : usualSpeed_, true);
}
void PvpPanel::InitSkipBtn() {
  auto& wait = StaticDataCenter::GetConstVO()->pvp.pVPBattleSkip;
  bool mayBeSkipped = Main::fight.kind.maySkip && RoleDataCenter::IsFunctionOpened(Functions::PvpSkipButton);
  skipBtn->Owner().SetActive(mayBeSkipped);
  // Remembered only once, because the next line may move the button, and a later Init would take
  // the moved place for the original.
  if (!speedPlace_) speedPlace_ = speedBtn->position;
  // Takes the place of the skip button only if this kind of fight can't be skipped. A button
  // hidden because the player hasn't opened the function leaves it where it was.
  speedBtn->position = Main::fight.kind.maySkip ? *speedPlace_ : skipBtn->Owner().position;
  // The setting holds the highest level that has to wait and the seconds: with 30 and 10, a player
  // of level 30 waits 10 seconds and one of level 31 not at all. A shorter list means no wait.
  canSkipTime_ = mayBeSkipped && wait.size() >= 2 && RoleDataCenter::Info().lv <= wait[0] ? static_cast<float>(wait[1]) : 0;
  skipBtnLab->Owner().SetActive(canSkipTime_ > 0);
  skipBtn->SetState(canSkipTime_ <= 0);
}
void PvpPanel::Step() {
  if (canSkipTime_ <= 0) return;
  skipBtnLab->SetText(static_cast<int>(canSkipTime_));
  // The wait stands still while the game is paused. It otherwise runs in unscaled time, so a
  // higher speed doesn't shorten it.
  if (Clock::TimeScale() <= 0) return;
  canSkipTime_ -= Clock::UnscaledDeltaTime();
  if (canSkipTime_ > 0) return;
  skipBtnLab->Owner().SetActive(false);
  skipBtn->SetState(true);
}
void PvpPanel::OnSkipPlay() {
  if (canSkipTime_ <= 0 && RoleDataCenter::IsFunctionOpenedAndShowTips(Functions::PvpSkip))
    LevelManagerPVP::instance->SkipBattle();
}

void PvpPanel::ShowSkillName(PvpActorAI& caster, const std::string& name, int iconId, bool isActive) {
  constexpr float aside = 220, lasts = 2, appearing = 0.2f, outside = 1000, sliding = 0.2f;
  auto* follow = isActive ? activitySkillFollow.Get() : passiveSkillFollow.Get();
  (isActive ? activitySkillName : passiveSkillName)->SetText(name);
  (isActive ? activitySkillIcon : passiveSkillIcon)->SetImage(iconId);
  follow->Owner().SetActive(true);
  follow->SetDeactiveTime(lasts);
  // The name appears at 220 to the left of a camp hero and to the right of the others.
  follow->SetFollow(&caster.Owner(), {caster.isCampHero ? -aside : aside, caster.BarHeight(), 0});
  UIAnimCenter::StartAnim(this, &follow->Owner(), CurveMethod::Scale_Appear, appearing);
  // A passive skill is done here; an active one also slides in from its caster's side and plays an
  // effect.
  if (!isActive) return;
  UIAnimCenter::StartAnim(this, activitySkillRoatTrans, {caster.isCampHero ? -outside : outside, 0, 0}, glm::vec3(0),
                          CurveMethod::Pos_EaseOut, sliding);
  // Stopped first, so that a second skill soon after the first starts the effect from the
  // beginning.
  activitySkillEffect->Stop();
  activitySkillEffect->Play();
}
void PvpPanel::ShowPlannnerTalk(PvpActorAI& boss, const std::string& words) {
  constexpr float aside = 150;
  lblPlannerTalk->SetText(words);
  plannnerTalkObj->Owner().SetActive(true);
  plannnerTalkObj->SetFollow(&boss.Owner(), {aside, boss.BarHeight(), 0});
  // Restarts the spring and the two seconds after which the behaviour hides its object.
  behaviorPlannnerTalk->Init();
}
void PvpPanel::EnableAllSkillShow() {
  for (auto* follow : {activitySkillFollow.Get(), passiveSkillFollow.Get()}) follow->Owner().SetActive(false);
}

// Bars and buffs over the heroes.
void PvpPanel::ShowHpAndMpSlikder_Pvp(PvpActorAI& actor) {
  // Looks for this hero's own bar first, then for a free one, and clones a new one only if both
  // fail. Taking a free bar first could give a hero two.
  auto at = std::ranges::find_if(bars_, [&](auto& bar) { return bar->owner == &actor.Owner(); });
  if (at == bars_.end()) at = std::ranges::find_if(bars_, [](auto& bar) { return !bar->owner; });
  if (at == bars_.end()) at = bars_.insert(at, actorBar->Owner().Clone(actorBars)->Get<HpAndMpSlider_PVP>());
  auto& bar = **at;
  // Only a change of owner resets the bar. Otherwise the shadow would shrink from the previous
  // hero's hit points; for the same hero that movement is wanted. The test must come before
  // ShowSlider, which sets the owner.
  if (bar.owner != &actor.Owner()) {
    bar.ResetSlider();
    bar.InitSlider(actor.maxHp, actor.curHp);
  }
  bar.ShowSlider(actor.Owner(), actor.curHp, actor.maxHp, actor.curMp, PvpDataCenter::MostMana(), actor.BarHeight());
}
void PvpPanel::HideHpAndMpSlikder_Pvp(const PvpActorAI& actor) {
  for (auto& bar : bars_)
    if (bar->owner == &actor.Owner()) bar->HideSlider();
}
void PvpPanel::HideHpAndMpAllSlikder_Pvp() {
  for (auto& bar : bars_) bar->HideSlider();
}
void PvpPanel::ShowBuffStack(bool isLeft, size_t place, int count, BuffType type, PvpActorAI& actor) {
  // Creates an empty list the first time this side and place are used.
  auto& shown = shownStacks_[{isLeft, place}];
  // One display for each type: a repeated buff updates its count instead of adding another.
  auto same = std::ranges::find_if(shown, [&](auto& stack) { return stack->GetBuffType() == type; });
  if (same != shown.end()) return (*same)->SetActor(actor, count, type);
  auto free = std::ranges::find_if(stacks_, [](auto& stack) { return stack->IsFree(); });
  if (free == stacks_.end()) free = stacks_.insert(free, buffStackItem->Owner().Clone(actorBars)->Get<PvpBuffStackCtrl>());
  // Stored twice: stacks_ keeps the display for reuse, while shown records where it is in use.
  shown.push_back(*free);
  (*free)->SetActor(actor, count, type);
}
void PvpPanel::ClearBuffStack(bool isLeft, size_t place) {
  // Takes the entry out of the map as well. The freed displays may soon serve another hero, and an
  // old entry would then change or clear them there.
  auto shown = shownStacks_.extract({isLeft, place});
  if (!shown.empty())
    for (auto& stack : shown.mapped()) stack->Clear();
}

void PvpPanel::ClearAllBuffStack() {
  // Goes through the whole pool, which includes everything in shownStacks_, so the map can simply
  // be emptied.
  for (auto& stack : stacks_) stack->Clear();
  shownStacks_.clear();
}

void PvpPanel::PlayEndEffect(std::function<void()> done) { ending_ = ShowEnd(std::move(done)); }
// Takes done by value, so that it lives in the routine and is still there after the wait.
Routine PvpPanel::ShowEnd(std::function<void()> done) {
  constexpr float appearing = 0.35f, lasts = 3;
  EnableAllSkillShow();
  bool isWon = PvpDataCenter::IsWon(), isOthers = PvpDataCenter::IsOthers();
  // Picked once before the wait, so the same object is switched off afterwards. If isOthers holds,
  // the victory effect and colour appear whatever the result.
  auto& effect = isWon || isOthers ? effectEndVictory_obj : effectEndFaile_obj;
  effect->SetActive(true);
  banner->Owner().SetActive(true);
  banner->SetText(PvpDataCenter::Ending());
  banner->color = isWon || isOthers ? Color{1, 0.85f, 0.4f} : Color{0.7f, 0.75f, 0.9f};
  UIAnimCenter::StartAnim(this, &banner->Owner(), CurveMethod::Scale_ElasticAppear, appearing);
  co_await Seconds(lasts);
  banner->Owner().SetActive(false);
  effect->SetActive(false);
  // Comes last, so that the callback finds the banner and the effect already hidden.
  done();
}
