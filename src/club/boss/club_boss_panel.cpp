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

static int NowFloor() { return boss->clubBossInfo ? boss->clubBossInfo->nowBarrierId : 0; }

class ClubBossTabItemCtrl : public UISuperGridCell<ClubBossBean> {
 public:
  CHILD(Label, bossLayerLbl);
  CHILD(UIImageCtrl, bossIcon);
  CHILD(Label, bossLvLimitLbl);  // which club level it takes
  CHILD(SceneObject, bossLock);  // it comes later
  CHILD(SceneObject, bossKilled);
  CHILD(SceneObject, selectBg);  // it is fought now
  void Show() override {
    auto row = clubBossTemplateVODataCenter::GetTemplateVO(data.barrierId, true);
    int now = NowFloor(), opensAt = OpensAt();
    bossLayerLbl->SetText(row ? Get(row->name) : "");
    bossIcon->SetImage(row ? row->icon : 0);
    bossIcon->grey = opensAt > 0;
    bossLvLimitLbl->SetText(opensAt > 0 ? Get("ClubBossLvOpenCondition", opensAt) : "");
    selectBg->SetActive(data.barrierId == now);
    bossKilled->SetActive(data.barrierId < now);
    bossLock->SetActive(data.barrierId > now && opensAt == 0);
  }

 private:
  int OpensAt() const {  // 0: it is open
    int level = ClubDataCenter::club->clubInfo ? ClubDataCenter::club->clubInfo->lv : 0;
    auto opens = ClubTemplateVODataCenter::First([&](auto& row) { return row.bossMaxFloor >= data.barrierId; });
    return opens && opens->clubLevel > level ? opens->clubLevel : 0;
  }
};
COMPONENT(ClubBossTabItemCtrl, UISuperGridItemCtrl);

// What a member has done to the boss. It counts up, and the bar with it.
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
    playerName->markup = false;
    playerName->SetText(data.nickname);
    shown_ = 0;
    whole_ = std::max(boss->roleList.empty() ? 0 : boss->roleList[0].hurt, int64_t{1});
    Step();
  }
  void Step() override {
    if (shown_ >= 1) return;
    shown_ = std::min(shown_ + Clock::DeltaTime(), 1.f);
    float hurt = static_cast<float>(data.hurt) * shown_;
    progress->value = hurt / static_cast<float>(whole_);
    damageLbl->SetText(MUtils::FormatNumber(static_cast<int64_t>(hurt)));
  }

 private:
  float shown_ = 0;    // the part of it
  int64_t whole_ = 1;  // what fills the bar: the first place's
};
COMPONENT(ClubBossHurtRankItem, UISuperGridItemCtrl);

// What a floor gives at the end of the week.
class ClubBossFloorAward : public Component {
 public:
  CHILD(Label, floorName);
  CHILD(AwardGridCtrl, awardGrid);
  void Show(int floor) {
    auto row = clubBossTemplateVODataCenter::GetTemplateVO(floor);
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
  CHILD(ClubBossFloorAward, highestBoss);  // whose weekly reward waits, or would be had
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
    isRankTold_ = false;
    ShowRank(true);
    RefreshBossRebirth();
    AskUntilTold(*this, [] { return ClubbossCGMessage::CG_Get_Club_BossRanking(true); });
  }
  void _OnResume() override {
    UIPanelCtrlBase::_OnResume();
    shownModel_ = 0;
    UpdateBoss();
  }
  void _OnClose() override {
    DisplayModelManager::Release();
    UIPanelCtrlBase::_OnClose();
  }
  void CloseClick() override {  // back to the club, with its news
    UIPanelCtrlBase::CloseClick();
    UIPanelManagerLocal::instance->ClosePanel(UIPanelDefine::ClubInfoPanel);
    if (ClubDataCenter::club->clubInfo) OpenPanel(UIPanelDefine::ClubInfoPanel);
  }
  void Step() override {  // the members don't leave it in peace
    constexpr float shortest = 1, longest = 5;
    auto* floor = Current();
    if (!floor || floor->hp == floor->maxHp || floor->hp <= 0) return;
    nextHitEffectTimer_ -= Clock::DeltaTime();
    if (nextHitEffectTimer_ > 0) return;
    nextHitEffectTimer_ = Random::Seen().Fraction(shortest, longest);
    bossHitEffects[static_cast<size_t>(Random::Seen().Whole(0, static_cast<int>(bossHitEffects.size())))]->Play();
  }
  void OnBossTabSelect(ClubBossTabItemCtrl* tab) {
    int now = NowFloor(), floor = tab->data.barrierId;
    if (floor != now) Tip(floor < now ? "ClubBoss_Killed" : "club_boss_unlock");
  }
  void OnDetail() {
    if (rewardObj->ActiveSelf()) return;  // it may still be on its way up
    constexpr glm::vec3 below{0, -14, 0};
    auto place = rewardObj->position;
    rewardObj->SetActive(true);
    UIAnimCenter::StartAnim(this, rewardObj, place + below, place, CurveMethod::Pos_Linear, UIAnimCenter::DEFAULT_ANIM_TIME);
    UIAnimCenter::StartAnim(&Owner(), rewardObj, 0, 1, CurveMethod::Alpha_Linear, UIAnimCenter::DEFAULT_ANIM_TIME);
    for (size_t i = 0; i < rewardGroups.size(); ++i) rewardGroups[i]->Show(NowFloor() + static_cast<int>(i));
  }
  void OnClickCloseAwardTip() { rewardObj->SetActive(false); }
  void OnAttackBoss() {
    auto* floor = Current();
    if (!floor) return Tip("ClubBossMainPanel_noClubBossInfo");
    if (boss->clubBossInfo->surplustimes <= 0) return Tip("ClubBossMainPanel_noFightTimes");
    if (floor->hp <= 0) return Tip("ClubBossMainPanel_bossDied");
    auto opponent = Make<MineralMaster>(floor->clubBossBattle);
    opponent->heroBeanList.clear();  // nobody knows how it stands
    CommonFormation::Edit(CommonFormation::ClubBossFormationTag, Fight, {.opponent = opponent});
  }
  void OnGetReward() { ClubCGMessage::CG_Receive_Week_Reward(true).Then(AskForBoss); }
  void OnRankingClick() { OpenPanel(UIPanelDefine::UITotalRankPanel, Rankings::ArmyBossRanking); }
  void OnClubBossHelpClick() { UIHelpPanel::Show(Get("Club_ClubBossHelp")); }

 private:
  void RefreshBossRebirth() { AskUntilTold(*this, AskForBoss); }
  void UpdateBoss() {
    auto& info = boss->clubBossInfo;
    if (!info || info->clubBossBeanList.empty()) return;
    auto& floors = info->clubBossBeanList;
    auto* now = Current();
    auto* shown = now ? now : floors.data();  // after the last one the first is seen again
    bossTabGrid->SetInfoList(floors, bossTabItem);
    bossTabGrid->SelectItem(static_cast<int>(shown - floors.data()));
    UpdateCenter(*shown);

    auto vip = RoleDataCenter::GetVipPrivilegeTemplateVo();
    fightTimesLab->SetText(vip ? Str(info->surplustimes, '/', vip->bossFightTimes) : std::to_string(info->surplustimes));
    int64_t relives = boss->untilRelive.Left();
    bossRebirthCoolDown->Owner().SetActive(relives > 0);
    if (relives > 0) bossRebirthCoolDown->StartCountDown(relives, Bound(this, &ClubBossMainPanel::RefreshBossRebirth));
    fightBtn->Owner().SetActive(relives <= 0);
    fightBtn->SetState(now && info->surplustimes > 0);

    bool hasReward = info->isReceieve > 0;
    highestBoss->Show(hasReward ? info->isReceieve : info->nowBarrierId);
    getWeekRwardBtn->Owner().SetActive(hasReward);
    cantWeekRwardLbl->SetActive(!hasReward);
  }
  void UpdateCenter(const ClubBossBean& floor) {
    auto row = clubBossTemplateVODataCenter::GetTemplateVO(floor.barrierId, true);
    if (!row) return;
    float left = floor.maxHp > 0 ? static_cast<float>(floor.hp) / static_cast<float>(floor.maxHp) : 0;
    bossNameLbl->SetText(Get(row->bossName));
    hpNumLbl->SetText(MUtils::Format("{0:0.00}%", left * 100));
    hpSlider->value = left;
    bossKillRewardGrid->ShowAwards(row->reward2_show);
    auto& known = boss->clubBossInfo->skillList;
    for (size_t i = 0; i < skills.size(); ++i) skills[i]->SetData(HeroSkillInfo::OfSkill(i < known.size() ? known[i] : 0));
    if (shownModel_ != row->model) {
      shownModel_ = row->model;
      DisplayModelManager::ShowModel(row->model, true, EmModelDisplayType::WorldBossModelDisplayInfo, Wake, false, nullptr,
                                     false);
    }
  }
  // It enters, and then does something now and then.
  static void Wake(float) {
    auto& place = *DisplayModelManager::instance->showModelCtrl;
    place.SetAnimaArray({});  // in place of the steps that world bosses have
    auto* pose = place.modelObj->GetOrAdd<ModelPose>();
    pose->StartModelPos('A');
    pose->ShowPos(AniType::ChuSheng01);
  }
  void UpdateRank() {
    isRankTold_ = true;
    ShowRank(false);
  }
  void ShowRank(bool fromTop) {
    dmgNoRank->SetActive(isRankTold_ && boss->roleList.empty());
    dmgRankGrid->SetInfoList(boss->roleList, dmgRankItem, false, fromTop);
  }
  float nextHitEffectTimer_ = 0;
  int shownModel_ = 0;
  bool isRankTold_ = false;
};
COMPONENT(ClubBossMainPanel, UIPanelCtrlBase, OnDetail, OnClickCloseAwardTip, OnAttackBoss, OnGetReward, OnRankingClick,
          OnClubBossHelpClick);
PANEL(ClubBossMainPanel, UIPanelDefine::ClubBossMainPanel);
BELONGS_TO_CLUB(UIPanelDefine::ClubBossMainPanel, ClubFunctions::ArmyBoss);
