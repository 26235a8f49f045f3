// Panels of the club war: the overview, the battlefield with its cities, and the attacks.
#include "battle/duel/pvp_data_center.h"
#include "club/hall/club_name.h"
#include "club/war/club_war.h"
#include "club/war/ids.h"
#include "club/war/war_stars.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/players_words.h"
#include "core/text.h"
#include "engine/clock.h"
#include "hero/hero_portrait.h"
#include "hero/lineup/ids.h"
#include "net/data_bus.h"
#include "player/membership_badge.h"
#include "player/role_data_center.h"
#include "player/shops/combine_shops.h"
#include "player/vip_widgets.h"
#include "staticdata/gear/pets.h"
#include "staticdata/static_data_center.h"
#include "staticdata/world/clubs.h"
#include "ui/ask_until_told.h"
#include "ui/buttons.h"
#include "ui/countdown.h"
#include "ui/help_panel.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/panel_gate.h"
#include "ui/particle_effects.h"
#include "ui/super_grid.h"

using namespace ClubWarDataCenter;
using NorvikLocalization::Get;

namespace {

void Show(ClubNameCtrl& plate, const ClubFightGroupClubInfo* club) {
  plate.Owner().SetActive(club != nullptr);
  if (club) plate.SetData(club->clubName, club->lv, club->memberNum, IsMyClub(club->clubId));
}

// When the stage ends, requests the next one. If it has already ended, it doesn't ask again, because the server may be a little
// late.
void CountDownStage(UICountDownTimer& timer) {
  int64_t left = LeftOfStage();
  timer.StartCountDown(left, left > 0 ? RequireMemberList : nullptr);
}

// Why the player's club has no battlefield in this round: the key of a text. Null: it has one.
const char* WhyNoBattle() {
  return !IsMyClubInMatch() ? "ClubWarMainPanel_YourClubHasNotTakeIn" : !ClubAt(1) ? "ClubWarMainPanel_YourAreLuckyDog" : nullptr;
}

class ClubWarMainPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, statusLabel);
  CHILD(UICountDownTimer, countdownCtrl);
  CHILD(ClubNameCtrl, myClubNameCtrl);
  CHILD(ClubNameCtrl, enemyClubNameCtrl);
  CHILD(SceneObject, myClubEmptyMark);
  CHILD(SceneObject, enemyClubEmptyMark);
  CHILD(SceneObject, myFormationBtn);
  CHILD(SceneObject, clubFormationBtn);
  CHILD(SceneObject, distributionBtn);
  CHILD(SceneObject, preparingGroup);
  CHILD(SceneObject, fightingGroup);
  CHILD(SceneObject, accountGroup);
  CHILD(ClubNameCtrl, winnerNameCtrl);
  CHILD(SceneObject, championMark);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    RequireMemberList();
    SetData();
    Follow(EmDataType::CLUB_WAR_MAIN_DATA, &ClubWarMainPanel::SetData, false);
  }
  void OnHelpBtnClicked() { UIHelpPanel::Show(Get("ClubWar_Help")); }
  void OnContributionRankBtnClicked() { OpenPanel(UIPanelDefine::ClubWarRankingPanel); }
  void OnShopBtnClicked() { OpenShop(CombineShopType::WUEXPLOITSHOP); }
  void OnQueryTheMatchBtnClicked() { ClubfightCGMessage::CG_Club_Fight_Match_Info(true); }
  void OnMyFormationBtnClicked() {
    constexpr int firstPlace = 1;
    if (std::ranges::count(war->myClubMemberList, Session::roleKey, &ClubFightMemberInfo::Uid) == 0)
      return Tip("ClubWarMainPanel_YourAreNorInFormaton");
    OpenPanel(UIPanelDefine::FormationPanel, firstPlace, true);
  }
  void OnMyClubFormationBtnClicked() { ShowFormation(0); }
  void OnEnemyClubFormationBtnClicked() { ShowFormation(1); }
  void OnEnterBattleFieldClicked() {
    if (auto* why = WhyNoBattle()) return Tip(why);
    OpenPanel(UIPanelDefine::ClubWarMainBattlePanel);
  }
  void OnDistributionBtnClicked() {
    constexpr int warehouse = 4;
    OpenPanel(UIPanelDefine::ClubInfoPanel, warehouse);
  }

 private:
  static void ShowFormation(size_t slot) {
    if (auto* club = ClubAt(slot); club && IsPreparing())
      ClubfightCGMessage::CG_Club_Fight_Member_Detail_Info(0, club->clubId, true);
  }
  void SetData() {
    auto& data = war->clubWarData;
    if (!data) return;
    ::Show(*myClubNameCtrl, IsOpened() ? ClubAt(0) : nullptr);
    ::Show(*enemyClubNameCtrl, IsOpened() ? ClubAt(1) : nullptr);
    myClubEmptyMark->SetActive(!myClubNameCtrl->Owner().ActiveSelf());
    enemyClubEmptyMark->SetActive(!enemyClubNameCtrl->Owner().ActiveSelf());
    bool isOver = data->clubFightStatus == EmClubWarStatus::Finished;
    const char* stage = IsPreparing()    ? "ClubWar_Preparing"
                        : IsFighting()   ? "ClubWar_Fighting"
                        : IsAccounting() ? "ClubWar_Accounting"
                                         : nullptr;
    constexpr int afterTheLast = 4;
    statusLabel->SetText(Get(Str("ClubWar_Stage", isOver ? afterTheLast : data->round)) + (stage ? Get(stage) : ""));
    CountDownStage(*countdownCtrl);
    preparingGroup->SetActive(IsPreparing());
    fightingGroup->SetActive(IsFighting());
    accountGroup->SetActive(IsAccounting());
    distributionBtn->SetActive(IsAccounting());
    clubFormationBtn->SetActive(IsPreparing() && IsMyClubInMatch());
    myFormationBtn->SetActive(IsPreparing() && IsMyClubInMatch() && data->isEmbattle != 1);
    auto winner = std::ranges::find(data->groupClubInfo, data->clubId, &ClubFightGroupClubInfo::clubId);
    ::Show(*winnerNameCtrl, winner == data->groupClubInfo.end() ? nullptr : &*winner);
    championMark->SetActive(isOver && winner != data->groupClubInfo.end());
  }
};
COMPONENT(ClubWarMainPanel, UIPanelCtrlBase, OnHelpBtnClicked, OnContributionRankBtnClicked, OnShopBtnClicked,
          OnQueryTheMatchBtnClicked, OnMyFormationBtnClicked, OnMyClubFormationBtnClicked, OnEnemyClubFormationBtnClicked,
          OnEnterBattleFieldClicked, OnDistributionBtnClicked);
PANEL(ClubWarMainPanel, UIPanelDefine::ClubWarMainPanel);
BELONGS_TO_CLUB(UIPanelDefine::ClubWarMainPanel, ClubFunctions::WuExploit);

// A city on the battlefield. It burns when some of its stars have been taken.
class ClubWarBattleFieldMemberCtrl : public Component {
 public:
  CHILD(Label, playerNameLabel);
  CHILD(ClubWarStarCtrl, starCtrl);
  CHILD(Sprite, citySprite);
  CHILD(UIParticleEffect, fire);
  CHILD(UIParticleEffect, smoke);  // shown when all stars have been taken
  SETTING(int, index, 0);          // place on the page
  void SetData(const ClubFightMemberInfo* member) {
    int star = member ? member->star : MAX_STAR;
    playerNameLabel->markup = false;
    playerNameLabel->SetText(member ? member->Name : Get("ClubWarMainBattlePanel_EmptyCity"));
    starCtrl->SetStar(star);
    citySprite->grey = star >= MAX_STAR;
    Burn(*fire, star > 0 && star < MAX_STAR);
    Burn(*smoke, star >= MAX_STAR);
  }
  void OnClick() { CallAbove(*this, "OnCityClicked", Store(this)); }

 private:
  static void Burn(UIParticleEffect& effect, bool burns) { burns ? effect.PlayLoop() : effect.Stop(); }
};
COMPONENT(ClubWarBattleFieldMemberCtrl, Component, OnClick);

class ClubWarKillRankItemCtrl : public UISuperGridCell<KillHeroInfo> {
 public:
  CHILD(Label, nameLabel);
  CHILD(Label, killNumLabel);
  void Show() override {
    nameLabel->markup = false;
    nameLabel->SetText(data.name);
    killNumLabel->SetText(data.killHeroCount);
  }
};
COMPONENT(ClubWarKillRankItemCtrl, UISuperGridItemCtrl);

// A club's stars and attacks.
class ClubWarSideCtrl : public Component {
 public:
  CHILD(Label, clubName);
  CHILD(Label, starLabel);
  CHILD(ProgressBar, starSlider);
  CHILD(Label, attackNum);
  CHILD(SceneObject, selfMark);
  void SetData(const ClubFightGroupClubInfo& club) {
    constexpr int all = MAX_STAR * MAX_MEMBER;
    clubName->markup = false;
    clubName->SetText(club.clubName);
    starLabel->SetText(Str(static_cast<int>(club.star), '/', all));
    starSlider->value = static_cast<float>(club.star) / all;
    attackNum->SetText(club.fightNum);
    selfMark->SetActive(IsMyClub(club.clubId));
  }
};
COMPONENT(ClubWarSideCtrl, Component);

// The cities of one club at a time, five on a page.
class ClubWarBattleFieldPanel : public UIPanelCtrlBase {
 public:
  CHILD(ClubWarSideCtrl, myClub);
  CHILD(ClubWarSideCtrl, enemyClub);
  CHILD(UICountDownTimer, countdownCtrl);
  CHILD(SceneObject, switchToMyClubBtn);
  CHILD(SceneObject, switchToEnemyClubBtn);
  CHILDREN(ClubWarBattleFieldMemberCtrl, memberCtrlArray, 5);
  CHILD(Label, myOwnAttackNum);
  CHILD(Widget, blackMask);
  CHILD(SceneObject, prevBtn);
  CHILD(SceneObject, nextBtn);
  CHILD(Label, heroKillLogLabel);
  CHILD(SceneObject, heroSkillRankDlg);
  CHILD(UISuperGrid, heroKillRankList);
  TEMPLATE(ClubWarKillRankItemCtrl, killRankItem);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    blackMask->Owner().SetActive(false);
    heroSkillRankDlg->SetActive(false);
    page_ = 0;
    showsEnemy_ = true;
    RequireMemberList();
    Follow(EmDataType::CLUB_WAR_MEMBER_LIST, &ClubWarBattleFieldPanel::SetData, false);
    Follow(EmDataType::CLUB_WAR_MAIN_DATA, &ClubWarBattleFieldPanel::ShowRound, false);
    SetData();
  }
  void OnHelpBtnClicked() { UIHelpPanel::Show(Get("ClubWarMainBattlePanel_Help")); }
  void OnSituationBtnClicked() {
    if (auto* club = ClubAt(0)) ClubfightCGMessage::CG_Club_Fight_Info(club->clubId, true);
  }
  void OnHeroKillLogClicked() {
    if (!war->clubWarData) return;
    heroSkillRankDlg->SetActive(true);
    heroKillRankList->SetInfoList(war->clubWarData->killHeroCount, killRankItem, false, true);
  }
  void OnHeroSkillRankDlgClicked() { heroSkillRankDlg->SetActive(false); }
  void OnSwitchToMyClubBtnClicked() { Turn(page_, false); }
  void OnSwitchToEnemyClubBtnClicked() { Turn(page_, true); }
  void OnPrevBtnClicked() { Turn(page_ - 1, showsEnemy_); }
  void OnNextBtnClicked() { Turn(page_ + 1, showsEnemy_); }
  void OnCityClicked(ClubWarBattleFieldMemberCtrl* city) {
    OpenPanel(UIPanelDefine::ClubWarCityInfoPanel, page_ * perPage + city->index, showsEnemy_);
  }

 private:
  void ShowRound() {
    auto* why = war->clubWarData ? WhyNoBattle() : nullptr;
    if (!why) return SetData();
    Tip(why);
    ClosePanel();
  }
  void SetData() {
    auto *mine = ClubAt(0), *other = ClubAt(1);
    if (!mine || !other) return;
    myClub->SetData(*mine);
    enemyClub->SetData(*other);
    CountDownStage(*countdownCtrl);
    myOwnAttackNum->SetText(Str(AttacksLeft(), '/', StaticDataCenter::GetConstVO()->club.clubWarChallengeNum));
    std::string best;
    constexpr size_t told = 2;
    auto& kills = war->clubWarData->killHeroCount;
    for (size_t i = 0; i < std::min(told, kills.size()); ++i)
      best +=
          Str(i > 0 ? "\n" : "", Get("ClubWarMainBattlePanel_KillHero", MUtils::Literal(kills[i].name), kills[i].killHeroCount));
    heroKillLogLabel->SetText(best);
    heroKillLogLabel->Owner().SetActive(!best.empty());
    ShowCities();
  }
  void ShowCities() {
    for (int i = 0; i < perPage; ++i)
      memberCtrlArray[static_cast<size_t>(i)]->SetData(GetMemberInfo(page_ * perPage + i, !showsEnemy_));
    prevBtn->SetActive(page_ > 0);
    nextBtn->SetActive(page_ < pages - 1);
    switchToEnemyClubBtn->SetActive(!showsEnemy_);
    switchToMyClubBtn->SetActive(showsEnemy_);
  }
  void Turn(int page, bool showsEnemy) {
    page_ = std::clamp(page, 0, pages - 1);
    showsEnemy_ = showsEnemy;
    ShowCities();
    fading_ = Fade();
  }
  Routine Fade() {
    constexpr float seconds = 0.4f;
    blackMask->Owner().SetActive(true);
    for (float time = 0; time < seconds; time += Clock::DeltaTime()) {
      blackMask->SetAlpha(1 - time / seconds);
      co_await NextFrame();
    }
    blackMask->Owner().SetActive(false);
  }
  static constexpr int perPage = 5, pages = MAX_MEMBER / perPage;
  int page_ = 0;
  bool showsEnemy_ = true;
  Routine fading_;
};
COMPONENT(ClubWarBattleFieldPanel, UIPanelCtrlBase, OnHelpBtnClicked, OnSituationBtnClicked, OnHeroKillLogClicked,
          OnHeroSkillRankDlgClicked, OnSwitchToMyClubBtnClicked, OnSwitchToEnemyClubBtnClicked, OnPrevBtnClicked,
          OnNextBtnClicked, OnCityClicked);
PANEL(ClubWarBattleFieldPanel, UIPanelDefine::ClubWarMainBattlePanel);

class ClubWarCityLogItemCtrl : public UISuperGridCell<FightInfo> {
 public:
  CHILD(SceneObject, selfMark);
  CHILD(Label, playerNameLabel);
  CHILD(UIVIPCtrl, vipCtrl);
  CHILD(Label, logLabel);
  void Show() override {
    selfMark->SetActive(data.uid == Session::roleKey);
    playerNameLabel->markup = false;
    playerNameLabel->SetText(data.name);
    vipCtrl->SetVIP(data.vipLv);
    logLabel->SetText(Get(data.result == 1 ? "ClubWarCityInfoPanel_AttackSucceed" : "ClubWarCityInfoPanel_AttackFailed"));
  }
  void OnReviewBtnClicked() { WatchAgain(data.reportId); }
};
COMPONENT(ClubWarCityLogItemCtrl, UISuperGridItemCtrl, OnReviewBtnClicked);

// A city, its defender and the attacks on it. Opened with the city's index and whether it belongs to the enemy.
class ClubWarCityInfoPanel : public UIPanelCtrlBase {
 public:
  CHILD(SceneObject, emptyGroup);
  CHILD(SceneObject, fullGroup);
  CHILD(Label, titleLabel);
  CHILD(Label, starTitleLabel1);
  CHILD(Label, starTitleLabel2);
  CHILD(ClubWarStarCtrl, starCtrl);
  CHILD(Label, starPercentLabel);
  CHILD(Label, duardianNameLabel);
  CHILD(Label, fightPowerLabel);
  CHILD(Label, remainGroupCountLabel);
  CHILD(UIImageCtrl, petCtrl);
  CHILD(UISuperGrid, heroGrid);
  TEMPLATE(ClubWarCityHeroCtrl, heroItem);
  CHILD(UISuperGrid, logGrid);
  TEMPLATE(ClubWarCityLogItemCtrl, logItemPrefab);
  CHILD(UIButton3, attackBtn);
  CHILD(SceneObject, nextBtn);
  CHILD(SceneObject, prevBtn);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    isEnemy_ = args.Get<bool>(1);
    shownLog_ = 0;
    Follow(EmDataType::CLUB_WAR_CITY_INFO, &ClubWarCityInfoPanel::SetData, false);
    Follow(EmDataType::CLUB_WAR_MEMBER_LIST, &ClubWarCityInfoPanel::ShowMembers, false);
    Follow(EmDataType::CLUB_WAR_MAIN_DATA, &ClubWarCityInfoPanel::ShowRound, false);
    Go(args.Get<int>(0));
  }
  void OnNextBtnClicked() { Go(city_ + 1); }
  void OnPrevBtnClicked() { Go(city_ - 1); }
  void OnAttackBtnClicked() {
    auto* defender = Defender();
    if (!defender) return;
    if (AttacksLeft() < 1) return Tip("ClubWarCityInfoPanel_InsuffientAttackNum");
    PvpDataCenter::Await({});
    ClubfightCGMessage::CG_Club_Fight_battle(defender->Uid, 0, true).Then(RequireMemberList);
  }

 private:
  // The city's defender. He stays the same while the player looks at the city, even if a new member list has another order.
  const ClubFightMemberInfo* Defender() const {
    auto& members = isEnemy_ ? war->enemyClubMemberList : war->myClubMemberList;
    auto defender = std::ranges::find(members, defender_, &ClubFightMemberInfo::Uid);
    return defender == members.end() ? nullptr : &*defender;
  }
  void FindDefender() {
    auto* defender = GetMemberInfo(city_, !isEnemy_);
    defender_ = defender ? defender->Uid : 0;
  }
  void Go(int city) {
    city_ = std::clamp(city, 0, MAX_MEMBER - 1);
    opponent_ = Opponent();
    prevBtn->SetActive(city_ > 0);
    nextBtn->SetActive(city_ < MAX_MEMBER - 1);
    FindDefender();
    Ask();
    SetData();
  }
  void Ask() {
    AskUntilTold(*this, [this, who = defender_] {
      auto* defender = who == defender_ ? Defender() : nullptr;  // null: the player has gone on to another city
      if (!defender) return Asked();
      auto asked = ClubfightCGMessage::CG_Club_Fight_City_Info(0, defender->clubId, who, true);
      asked.IfRefused(RequireMemberList);  // the defender may have left his club
      return asked;
    });
  }
  static int Opponent() { return ClubAt(1) ? ClubAt(1)->clubId : 0; }
  // In the next round there are other cities, and nobody has attacked them yet.
  void ShowRound() {
    if (war->clubWarData && WhyNoBattle()) return ClosePanel();
    if (opponent_ != Opponent()) Go(city_);
  }
  // Requests the city again if its stars have changed, because then somebody has attacked it.
  void ShowMembers() {
    if (defender_ == 0) FindDefender();
    auto* defender = Defender();
    if (defender && defender->star != shownStar_) Ask();
    SetData();
  }
  void SetData() {
    auto* defender = Defender();
    shownStar_ = defender ? defender->star : MAX_STAR;
    titleLabel->SetText(Str(Get("ClubWarCityInfoPanel_Title"), city_ + 1));
    auto title = Str("ClubWarCityInfoPanel_", isEnemy_ ? "My" : "Enemy", "StarTitle");
    starTitleLabel1->SetText(Get(title + "1"));
    starTitleLabel2->SetText(Get(title + "2"));
    starCtrl->SetStar(shownStar_);
    starPercentLabel->SetText(MUtils::Format("{0:0.##}%", static_cast<float>(shownStar_) * 100 / MAX_STAR));
    emptyGroup->SetActive(!defender);
    fullGroup->SetActive(defender != nullptr);
    if (!defender) return;
    duardianNameLabel->markup = false;
    duardianNameLabel->SetText(defender->Name);
    UIBlueDiamondCtrl::ShowBefore(*duardianNameLabel, MemberOf(*defender));
    fightPowerLabel->SetText(defender->Battle);
    remainGroupCountLabel->Owner().SetActive(shownStar_ < MAX_STAR);  // the parent also holds a star
    remainGroupCountLabel->SetText(Str('X', MAX_STAR - shownStar_));
    attackBtn->Owner().SetActive(!IsMyClub(defender->clubId));
    attackBtn->SetState(shownStar_ < MAX_STAR);
    auto* city = GetCityInfo(defender->Uid);
    auto pet = city ? PetTemplateVODataCenter::GetTemplateVO(city->petId) : nullptr;
    petCtrl->SetImage(pet ? pet->headIcon : 0);
    heroGrid->SetInfoList(city ? city->heroInfo : std::vector<ClubFightCityHeroInfo>(), heroItem, false, true);
    logGrid->SetInfoList(city ? city->fightInfo : std::vector<FightInfo>(), logItemPrefab, false,
                         std::exchange(shownLog_, defender->Uid) != defender->Uid);
  }
  int city_ = 0, shownStar_ = 0, opponent_ = 0;
  int64_t defender_ = 0;
  bool isEnemy_ = false;
  int64_t shownLog_ = 0;  // the defender whose log is shown; it keeps its scroll position
};
COMPONENT(ClubWarCityInfoPanel, UIPanelCtrlBase, OnNextBtnClicked, OnPrevBtnClicked, OnAttackBtnClicked);
PANEL(ClubWarCityInfoPanel, UIPanelDefine::ClubWarCityInfoPanel);
}  // namespace
