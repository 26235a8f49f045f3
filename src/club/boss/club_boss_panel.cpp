/*
 * The screen of the club's boss: tabs for the floors, the boss with its health and skills, the
 * members' damage and the weekly rewards. Opening it subscribes to the data events and asks for
 * boss info and damage ranking; the answers arrive as events that lead to UpdateBoss and
 * UpdateRank. These read the shared boss data, so the panel itself keeps little more than what it
 * has already shown. An attack goes through the line-up screen, which is given Fight to call.
 */
#include "club/boss/club_boss_data_center.h"
#include "club/boss/ids.h"
#include "club/hall/club_messages.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "engine/clock.h"
#include "engine/random.h"
#include "hero/hero_skill_views.h"
#include "hero/lineup/common_formation.h"
#include "player/role_data_center.h"
#include "player/vip_messages.h"
#include "player/vip_privileges.h"
#include "show/display_model_manager.h"
#include "show/model_pose.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/shared/social.h"
#include "staticdata/static_data_center.h"
#include "staticdata/world/clubs.h"
#include "ui/anim_center.h"
#include "ui/ask_until_told.h"
#include "ui/awards.h"
#include "ui/buttons.h"
#include "ui/countdown.h"
#include "ui/help_panel.h"
#include "ui/ids.h"
#include "ui/medal.h"
#include "ui/panel_gate.h"
#include "ui/super_grid.h"

using namespace ClubBossDataCenter;
using NorvikLocalization::Get;

// The tabs compare floor ids with this one, so ids must rise in the order in which bosses are
// fought. Without info it is 0, and floors with positive ids count as still to come.
static int NowFloor() { return boss->clubBossInfo ? boss->clubBossInfo->nowBarrierId : 0; }

class ClubBossTabItemCtrl : public UISuperGridCell<ClubBossBean> {
 public:
  CHILD(Label, bossLayerLbl);
  CHILD(UIImageCtrl, bossIcon);
  CHILD(Label, bossLvLimitLbl);  // the club level that opens this floor
  CHILD(SceneObject, bossLock);  // an open floor that comes later
  CHILD(SceneObject, bossKilled);
  CHILD(SceneObject, selectBg);  // the current floor
  void Show() override {
    auto row = clubBossTemplateVODataCenter::GetTemplateVO(data.barrierId, true);
    int now = NowFloor(), opensAt = OpensAt();
    bossLayerLbl->SetText(row ? Get(row->name) : "");
    bossIcon->SetImage(row ? row->icon : 0);
    bossIcon->grey = opensAt > 0;
    bossLvLimitLbl->SetText(opensAt > 0 ? Get("ClubBossLvOpenCondition", opensAt) : "");
    // With floor 5 as the current one, tab 4 shows as killed, tab 5 as selected and tab 6 as
    // locked. If the club's level is too low for floor 6, the tab is grey and names the level
    // instead of showing the lock.
    selectBg->SetActive(data.barrierId == now);
    bossKilled->SetActive(data.barrierId < now);
    bossLock->SetActive(data.barrierId > now && opensAt == 0);
  }

 private:
  int OpensAt() const {  // the club level that opens this floor; 0: it is open
    int level = ClubDataCenter::club->clubInfo ? ClubDataCenter::club->clubInfo->lv : 0;
    // Takes the first row that reaches this floor, so the table must be sorted by club level. If
    // level 3 reaches floor 10 and level 4 reaches floor 15, floor 12 needs level 4: a club of
    // level 3 gets 4, a club of level 4 gets 0. A floor that no row reaches counts as open.
    auto opens = ClubTemplateVODataCenter::First([&](auto& row) { return row.bossMaxFloor >= data.barrierId; });
    return opens && opens->clubLevel > level ? opens->clubLevel : 0;
  }
};
COMPONENT(ClubBossTabItemCtrl, UISuperGridItemCtrl);

// A member's damage to the boss. The number counts up while the bar fills.
class ClubBossHurtRankItem : public UISuperGridCell<BossHurtRank> {
 public:
  CHILD(RankMedal, oneOfThreeIcon);
  CHILD(Label, rankLbl);
  CHILD(Label, playerName);
  CHILD(ProgressBar, progress);
  CHILD(Label, damageLbl);
  void Show() override {
    oneOfThreeIcon->Show(data.ranking);
    rankLbl->SetText(data.ranking);
    // A nickname is free text, so it is shown literally and not read as markup.
    playerName->markup = false;
    playerName->SetText(data.nickname);
    shown_ = 0;
    // At least 1, so that an empty list or a first member without damage doesn't cause a division
    // by zero.
    whole_ = std::max(boss->roleList.empty() ? 0 : boss->roleList[0].hurt, int64_t{1});
    // Draws the starting state at once, so the cell doesn't keep the values of the member it
    // showed before.
    Step();
  }
  void Step() override {
    if (shown_ >= 1) return;
    // The count takes one second and is capped at 1 so that a long frame can't overshoot. For a
    // damage of 300 against a best of 600, half a second shows 150 and a quarter of the bar; the
    // end shows 300 and half of it.
    shown_ = std::min(shown_ + Clock::DeltaTime(), 1.f);
    float hurt = static_cast<float>(data.hurt) * shown_;
    progress->value = hurt / static_cast<float>(whole_);
    damageLbl->SetText(MUtils::FormatNumber(static_cast<int64_t>(hurt)));
  }

 private:
  float shown_ = 0;    // the shown part of the damage, 0 to 1
  int64_t whole_ = 1;  // the damage that fills the whole bar: that of the first member in the list
};
COMPONENT(ClubBossHurtRankItem, UISuperGridItemCtrl);

// The rewards of a floor at the end of the week.
class ClubBossFloorAward : public Component {
 public:
  CHILD(Label, floorName);
  CHILD(AwardGridCtrl, awardGrid);
  void Show(int floor) {
    auto row = clubBossTemplateVODataCenter::GetTemplateVO(floor);
    // A floor without a table row, such as one past the last, hides the whole block.
    Owner().SetActive(row != nullptr);
    if (!row) return;
    floorName->SetText(Get(row->name));
    awardGrid->ShowAwards(row->reward3_show);
  }
};
COMPONENT(ClubBossFloorAward, Component);

class ClubBossMainPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, bossTabGrid);
  TEMPLATE(ClubBossTabItemCtrl, bossTabItem);
  CHILD(Label, bossNameLbl);
  CHILD(Label, hpNumLbl);
  CHILD(ProgressBar, hpSlider);
  CHILDREN(UIHeroSkillShowItem, skills, 4);
  CHILDREN(UIParticleEffect, bossHitEffects, 3);
  CHILD(AwardGridCtrl, bossKillRewardGrid);
  CHILD(UIButton3, fightBtn);
  CHILD(Label, fightTimesLab);
  CHILD(UICountDownTimer, bossRebirthCoolDown);
  CHILD(UISuperGrid, dmgRankGrid);
  TEMPLATE(ClubBossHurtRankItem, dmgRankItem);
  CHILD(SceneObject, dmgNoRank);
  CHILD(ClubBossFloorAward, highestBoss);  // the floor whose weekly reward the player can take, or else the current floor
  CHILD(UIButton3, getWeekRwardBtn);
  CHILD(SceneObject, cantWeekRwardLbl);
  CHILD(SceneObject, rewardObj);  // the weekly rewards of the next floors
  CHILDREN(ClubBossFloorAward, rewardGroups, 3);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    rewardObj->SetActive(false);
    bossTabGrid->SetCallBackFunction(this, &ClubBossMainPanel::OnBossTabSelect);
    Follow(EmDataType::ARMY_BOSS_INFOLIST, &ClubBossMainPanel::UpdateBoss, false);
    Follow(EmDataType::ARMY_BOSS_HURTRANKLIST, &ClubBossMainPanel::UpdateRank, false);
    Follow(EmDataType::VipLevelData, &ClubBossMainPanel::RefreshBossRebirth, false);
    // Until the ranking arrives, an empty list means only that nothing is known yet, so the "no
    // rank" notice must stay hidden.
    isRankTold_ = false;
    ShowRank(true);
    RefreshBossRebirth();
    AskUntilTold(*this, [] { return ClubbossCGMessage::CG_Get_Club_BossRanking(true); });
  }
  void _OnResume() override {
    UIPanelCtrlBase::_OnResume();
    // Forgetting the model makes UpdateCenter show it again after a pause, even if the boss is
    // still the same.
    shownModel_ = 0;
    UpdateBoss();
  }
  void _OnClose() override {
    DisplayModelManager::Release();
    UIPanelCtrlBase::_OnClose();
  }
  void CloseClick() override {  // returns to the club's panel, which then shows the latest data
    UIPanelCtrlBase::CloseClick();
    UIPanelManagerLocal::instance->ClosePanel(UIPanelDefine::ClubInfoPanel);
    if (ClubDataCenter::club->clubInfo) OpenPanel(UIPanelDefine::ClubInfoPanel);
  }
  void Step() override {  // plays hits on the boss now and then, as if other members were fighting
    constexpr float shortest = 1, longest = 5;
    auto* floor = Current();
    // No hits on a boss that is unhurt or dead, or while the current floor is unknown.
    if (!floor || floor->hp == floor->maxHp || floor->hp <= 0) return;
    nextHitEffectTimer_ -= Clock::DeltaTime();
    if (nextHitEffectTimer_ > 0) return;
    // The next hit follows after a random wait of 1 to 5 seconds.
    nextHitEffectTimer_ = Random::Seen().Fraction(shortest, longest);
    bossHitEffects[static_cast<size_t>(Random::Seen().Whole(0, static_cast<int>(bossHitEffects.size())))]->Play();
  }
  // A tap only explains why another floor can't be fought; the current floor needs no tip.
  void OnBossTabSelect(ClubBossTabItemCtrl* tab) {
    int now = NowFloor(), floor = tab->data.barrierId;
    if (floor != now) Tip(floor < now ? "ClubBoss_Killed" : "club_boss_unlock");
  }
  void OnDetail() {
    if (rewardObj->ActiveSelf()) return;  // the page may still be sliding in
    constexpr glm::vec3 below{0, -14, 0};
    // The resting place is read from the object itself. Read in the middle of a slide, it would be
    // too low, and the page would end there.
    auto place = rewardObj->position;
    rewardObj->SetActive(true);
    UIAnimCenter::StartAnim(this, rewardObj, place + below, place, CurveMethod::Pos_Linear, UIAnimCenter::DEFAULT_ANIM_TIME);
    UIAnimCenter::StartAnim(&Owner(), rewardObj, 0, 1, CurveMethod::Alpha_Linear, UIAnimCenter::DEFAULT_ANIM_TIME);
    // On floor 5 the three groups show floors 5, 6 and 7.
    for (size_t i = 0; i < rewardGroups.size(); ++i) rewardGroups[i]->Show(NowFloor() + static_cast<int>(i));
  }
  void OnClickCloseAwardTip() { rewardObj->SetActive(false); }
  void OnAttackBoss() {
    auto* floor = Current();
    if (!floor) return Tip("ClubBossMainPanel_noClubBossInfo");
    // Current returns a floor only if the info is stored, so the info needs no check of its own
    // here.
    if (boss->clubBossInfo->surplustimes <= 0) return Tip("ClubBossMainPanel_noFightTimes");
    if (floor->hp <= 0) return Tip("ClubBossMainPanel_bossDied");
    // Works on a copy, so clearing the heroes leaves the stored floor untouched.
    auto opponent = Make<MineralMaster>(floor->clubBossBattle);
    opponent->heroBeanList.clear();  // the line-up of the boss isn't known
    // Fight looks up the current floor again when it is called, since the club may have moved on
    // while the player was choosing heroes.
    CommonFormation::Edit(CommonFormation::ClubBossFormationTag, Fight, {.opponent = opponent});
  }
  // The fresh info then decides whether the reward button stays.
  void OnGetReward() { ClubCGMessage::CG_Receive_Week_Reward(true).Then(AskForBoss); }
  void OnRankingClick() { OpenPanel(UIPanelDefine::UITotalRankPanel, Rankings::ArmyBossRanking); }
  void OnClubBossHelpClick() { UIHelpPanel::Show(Get("Club_ClubBossHelp")); }

 private:
  // Used on opening, on VIP news and when the revival countdown ends; the display changes only
  // once the answer is published.
  void RefreshBossRebirth() { AskUntilTold(*this, AskForBoss); }
  void UpdateBoss() {
    auto& info = boss->clubBossInfo;
    if (!info || info->clubBossBeanList.empty()) return;
    auto& floors = info->clubBossBeanList;
    auto* now = Current();
    auto* shown = now ? now : floors.data();  // if the current floor isn't in the list, the first one is shown
    bossTabGrid->SetInfoList(floors, bossTabItem);
    // The shown floor is an element of this same list, so the difference of the pointers is its
    // index.
    bossTabGrid->SelectItem(static_cast<int>(shown - floors.data()));
    UpdateCenter(*shown);

    auto vip = RoleDataCenter::GetVipPrivilegeTemplateVo();
    // Reads "3/5" with 3 fights left of 5; without a VIP row only the fights left are shown.
    fightTimesLab->SetText(vip ? Str(info->surplustimes, '/', vip->bossFightTimes) : std::to_string(info->surplustimes));
    int64_t relives = boss->untilRelive.Left();
    bossRebirthCoolDown->Owner().SetActive(relives > 0);
    if (relives > 0) bossRebirthCoolDown->StartCountDown(relives, Bound(this, &ClubBossMainPanel::RefreshBossRebirth));
    // The fight button and the countdown take turns: while the boss is coming back, only the
    // countdown is visible.
    fightBtn->Owner().SetActive(relives <= 0);
    // Checks `now` and not `shown`, because the first floor may stand in for an unknown current
    // one and can't be fought.
    fightBtn->SetState(now && info->surplustimes > 0);

    // The field holds a floor and not a flag: 4 means that the reward of floor 4 can be taken,
    // even if the club is already on floor 6.
    bool hasReward = info->isReceieve > 0;
    highestBoss->Show(hasReward ? info->isReceieve : info->nowBarrierId);
    getWeekRwardBtn->Owner().SetActive(hasReward);
    cantWeekRwardLbl->SetActive(!hasReward);
  }
  void UpdateCenter(const ClubBossBean& floor) {
    auto row = clubBossTemplateVODataCenter::GetTemplateVO(floor.barrierId, true);
    if (!row) return;
    // 2500 of 10000 health gives 0.25, shown as "25.00%". A maximum of 0 gives an empty bar
    // instead of a division by zero.
    float left = floor.maxHp > 0 ? static_cast<float>(floor.hp) / static_cast<float>(floor.maxHp) : 0;
    bossNameLbl->SetText(Get(row->bossName));
    hpNumLbl->SetText(MUtils::Format("{0:0.00}%", left * 100));
    hpSlider->value = left;
    bossKillRewardGrid->ShowAwards(row->reward2_show);
    auto& known = boss->clubBossInfo->skillList;
    // Slots beyond the known skills are set with skill 0, so they don't keep a skill of the
    // previous boss.
    for (size_t i = 0; i < skills.size(); ++i) skills[i]->SetData(HeroSkillInfo::OfSkill(i < known.size() ? known[i] : 0));
    // Boss info arrives often; showing the same model again would restart its entrance each time.
    if (shownModel_ != row->model) {
      shownModel_ = row->model;
      DisplayModelManager::ShowModel(row->model, true, EmModelDisplayType::WorldBossModelDisplayInfo, Wake, false, nullptr,
                                     false);
    }
  }
  // The model plays its entrance first and some other animation from time to time.
  static void Wake(float) {
    auto& place = *DisplayModelManager::instance->showModelCtrl;
    place.SetAnimaArray({});  // without the animations that a world boss plays
    // A model that already carries a ModelPose keeps it instead of getting a second one.
    auto* pose = place.modelObj->GetOrAdd<ModelPose>();
    pose->StartModelPos('A');
    pose->ShowPos(AniType::ChuSheng01);
  }
  // From now on an empty ranking really means that nobody has hurt the boss. Unlike on opening,
  // the list isn't told to start from the top.
  void UpdateRank() {
    isRankTold_ = true;
    ShowRank(false);
  }
  void ShowRank(bool fromTop) {
    dmgNoRank->SetActive(isRankTold_ && boss->roleList.empty());
    dmgRankGrid->SetInfoList(boss->roleList, dmgRankItem, false, fromTop);
  }
  // Seconds until the next hit; starting at 0, the first one plays as soon as a hurt boss is
  // known.
  float nextHitEffectTimer_ = 0;
  // The model last handed to the display; 0 stands for none.
  int shownModel_ = 0;
  bool isRankTold_ = false;
};
COMPONENT(ClubBossMainPanel, UIPanelCtrlBase, OnDetail, OnClickCloseAwardTip, OnAttackBoss, OnGetReward, OnRankingClick,
          OnClubBossHelpClick);
PANEL(ClubBossMainPanel, UIPanelDefine::ClubBossMainPanel);
BELONGS_TO_CLUB(UIPanelDefine::ClubBossMainPanel, ClubFunctions::ArmyBoss);
