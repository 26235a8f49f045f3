/*
 * Lets the player lend a hero to a castle, place lent heroes in it, take them down, or start the
 * fight there. view_ decides what the lower part offers and what a click means: the same hero
 * lists show details, place, remove or lend depending on it. Clicks only send requests or change
 * view_; the heroes on screen change when a followed event runs RefreshUI, which first corrects
 * view_ and castleId_ and then redraws from the shared club battle data. A separate countdown
 * restarts itself at each opening and closing time.
 */
#include "club/instance/ids.h"
#include "club/instance/lent_hero_item.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "hero/hero_data_center.h"
#include "hero/ids.h"
#include "net/server_time.h"
#include "player/role_data_center.h"
#include "scene/game_state.h"
#include "staticdata/static_data_center.h"
#include "ui/countdown.h"
#include "ui/panel.h"
#include "ui/purse.h"

using namespace ClubBattleDataCenter;
using NorvikLocalization::Get;

// A castle and the heroes lent to it. In the lower part the player lends a hero, places heroes of others, or starts the fight.
class UIClubFbHelpHeroPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, castleName);
  CHILD(UISuperGrid, upHeroGrid);
  TEMPLATE(ClubFbHeroItem, upHero);
  CHILD(SceneObject, arrowLeft);
  CHILD(SceneObject, arrowRight);
  CHILD(Label, btmLabelTitle);
  CHILD(SceneObject, btmGoCost);
  CHILD(Label, btmLabelCost);
  CHILD(SceneObject, btmHeroes);
  CHILD(UISuperGrid, btmHeroGrid);
  TEMPLATE(ClubFbHeroItem, btmHero);
  CHILD(SceneObject, btmGoInfomation);
  CHILD(Label, btmLabelInfomation);
  CHILD(UICountDownTimer, btmLabelTime);
  CHILD(Button, btmButton);
  CHILD(Label, btmLabelButton);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    castleId_ = args.Get<int>(0);
    // Waiting() is never one of the two views with heroes, so the first hero list after opening
    // differs from shownHeroes_ and starts at the top.
    view_ = shownHeroes_ = Waiting();
    upHeroGrid->SetCallBackFunction(this, &UIClubFbHelpHeroPanel::OnHeroUpItemClicked);
    btmHeroGrid->SetCallBackFunction(this, &UIClubFbHelpHeroPanel::OnBottomHeroClicked);
    Follow(EmDataType::CLUB_BATTLE_MY_HERO, &UIClubFbHelpHeroPanel::MyHeroHelpSuccess, false);
    for (auto type : {EmDataType::CLUB_BATTLE_HERO_UPDATE, EmDataType::CLUB_BATTLE_ENTER, EmDataType::CLUB_BATTLE_BUY_CHALLENGE,
                      EmDataType::CLUB_BATTLE_SEL_LEVEL})
      Follow(type, &UIClubFbHelpHeroPanel::RefreshUI, false);
    CountDown();
    RefreshUI();
  }
  void OnBtnLeft() { GoTo(GetNextCastle(castleId_, true)); }
  void OnBtnRight() { GoTo(GetNextCastle(castleId_, false)); }
  void OnBottomButton() {
    if (view_ == INFOMATION_IS_FIGHT) return StartBattlePVE();
    // The grey button still gets an answer here: a player without the right to arrange heroes is
    // told so, and view_ stays as it is.
    if (view_ == INFOMATION_WAIT_FIGHT && !MayArrange()) return Tip("clubfb_change_tip");
    // The fight view has already returned above, so what remains is one waiting view or the other:
    // waiting for the fight leads to changing heroes, waiting for support leads to lending one.
    view_ = view_ == INFOMATION_WAIT_FIGHT ? INFOMATION_IS_CHANGE : INFOMATION_IS_SUPPORT;
    RefreshUI();
  }
  void OnHeroUpItemClicked(ClubFbHeroItem* slot) {
    auto& lent = slot->data;
    if (!lent || lent->heroDetailed->heroId < 1) return;  // an empty slot, or a hero whose data hasn't arrived yet
    // In the change view a click takes the hero down from the shown castle at once, without a
    // question. In the other views it opens the hero's details.
    if (view_ == INFOMATION_IS_CHANGE) {
      ClubBattleCGMessage::CG_Club_Help_Hero_Down(ClubId(), lent->rolekey, castleId_, true).IfRefused(LookAgain);
      return;
    }
    OpenPanel(UIPanelDefine::HeroDetailedAttributePanel,
              Args::Of(HeroHelpInfo{lent->rolekey, lent->roleName, lent->heroDetailed, lent->heroEquipInfoList}));
  }
  void OnBottomHeroClicked(ClubFbHeroItem* slot) {
    // No null check as in the upper grid: ShowHeroes passes its lists on without padding them with
    // empty slots.
    auto& lent = *slot->data;
    if (view_ == INFOMATION_IS_CHANGE) {
      ClubBattleCGMessage::CG_Club_Help_Hero_Up(ClubId(), lent.rolekey, castleId_, true).IfRefused(LookAgain);
      return;
    }
    // Lending asks first, while placing a hero in the change view doesn't. The hero and the castle
    // are copied into the callback, so the request names what was clicked even if the player has
    // switched castles or the grid has been refilled by then.
    MUtils::ShowNotice(
        Get("club_myhero_up"),
        [hero = lent.heroDetailed->heroId, castle = castleId_] {
          ClubBattleCGMessage::CG_Club_Help_Hero(ClubId(), hero, castle, true).IfRefused(LookAgain);
        },
        nullptr);
  }

 private:
  // What the lower part shows: a text with a button, or heroes.
  enum View {
    INFOMATION_WAIT_SUPPORT = 1,
    INFOMATION_IS_SUPPORT,
    INFOMATION_IS_CHANGE,
    INFOMATION_WAIT_FIGHT,
    INFOMATION_IS_FIGHT
  };

  static bool MayArrange() { return ClubDataCenter::MayI(&JobTemplateVO::changeHero); }
  static View Waiting() { return IsMyHeroHelped() ? INFOMATION_WAIT_FIGHT : INFOMATION_WAIT_SUPPORT; }
  // RefreshUI leaves the support and change views alone, so a player who is choosing heroes keeps
  // his list while he moves between castles.
  void GoTo(int castleId) {
    castleId_ = castleId;
    RefreshUI();
  }
  void MyHeroHelpSuccess(const Args& args) {
    if (args.empty()) return;
    Tip("club_myhero_up_success");
    // RefreshUI would keep the support view, so it has to be left here first. RefreshUI then
    // settles the final view: the fight view if the fights are on, otherwise what Waiting() says.
    view_ = INFOMATION_WAIT_FIGHT;
    RefreshUI();
  }
  void RefreshUI() {
    // The fights override every other view, even a half-finished choice of heroes. Once they are
    // over, the fight view falls into the last branch and becomes a waiting view again, while the
    // support and change views stay until the player acts.
    if (IsFighting())
      view_ = INFOMATION_IS_FIGHT;
    else if (view_ != INFOMATION_IS_SUPPORT && view_ != INFOMATION_IS_CHANGE)
      view_ = Waiting();
    // The castle found may have another id than the one asked for. Taking over its id before
    // anything is drawn keeps the name, the heroes and later requests on the same castle. With no
    // castle, the old id stays.
    if (auto castle = CastleInPlaceOf(castleId_)) castleId_ = castle->castleId;
    auto row = ClubBattleTemplateVODataCenter::GetTemplateVO(castleId_, true);
    castleName->SetText(row ? Get(row->nameID + "_desc") : "");
    auto lent = GetCastleHeroList(castleId_);
    // With a helpNum of 5 and three lent heroes, two null entries follow, which the cells draw as
    // empty slots. With seven heroes, the last two are cut off.
    lent.resize(static_cast<size_t>(StaticDataCenter::GetClubConstVO()->helpNum));  // the strongest heroes, then empty slots
    upHeroGrid->SetInfoList(lent, upHero);
    for (auto* arrow : {arrowLeft.Get(), arrowRight.Get()}) arrow->SetActive(battle->castleCount > 1);
    RefreshBottom();
  }
  void RefreshBottom() {
    bool isSupport = view_ == INFOMATION_IS_SUPPORT, hasHeroes = isSupport || view_ == INFOMATION_IS_CHANGE;
    btmHeroes->SetActive(hasHeroes);
    btmGoInfomation->SetActive(!hasHeroes);
    btmGoCost->SetActive(isSupport);
    btmLabelTitle->SetText(Get(hasHeroes ? "ArenaLineUp_own" : "clubfb_info_title"));
    // The text and the button below belong to the views without heroes, so they are left untouched
    // here. Castle 0 stands for no particular castle: the change view offers that same list
    // whichever castle is shown above.
    if (hasHeroes) return ShowHeroes(isSupport ? MyHeroes() : GetCastleHeroList(0));
    // The last digit of the id picks the text: castle 12 uses the key clubfb_info_des2.
    btmLabelInfomation->SetText(Get(Str("clubfb_info_des", castleId_ % 10)));
    auto castle = GetCastleInfo(castleId_);
    // During the fights the button appears only on the player's own castle, and only while its PVE
    // part isn't complete. This matters because StartBattlePVE uses the player's castle, not
    // castleId_. In the waiting views the button is always there.
    btmButton->Owner().SetActive(view_ != INFOMATION_IS_FIGHT ||
                                 (castle && castleId_ == battle->myCastleId && castle->isCompletePve == 0));
    btmButton->Owner().Get<Sprite>()->grey = view_ == INFOMATION_WAIT_FIGHT && !MayArrange();
    btmLabelButton->SetText(Get(view_ == INFOMATION_IS_FIGHT     ? "clubfb_beginbattle"
                                : view_ == INFOMATION_WAIT_FIGHT ? "clubfb_switchhero"
                                                                 : "CommunitySupport_others"));
  }
  void ShowHeroes(const LentHeroes& heroes) {
    if (auto level = ClubLevelTemplateVODataCenter::GetTemplateVO(battle->fightLevel)) btmLabelCost->SetText(level->helpCost);
    // The last argument is true only when the list belongs to another view than the one before.
    // Going from support to change gives true and starts at the top; the next refresh in the
    // change view compares equal and gives false, so an event doesn't make the list jump.
    btmHeroGrid->SetInfoList(heroes, btmHero, false, std::exchange(shownHeroes_, view_) != view_);
  }
  // Wraps the player's heroes in the type used for lent ones, so that the same cells can draw
  // them. Every entry carries the player's own role key, which is why the request to lend one
  // names the hero by heroId instead.
  static LentHeroes MyHeroes() {
    auto& role = RoleDataCenter::Info();
    auto owned = HeroDataCenter::GetAllHero();
    HeroDataCenter::Sort(owned, HeroListSortType::SortByPower);
    LentHeroes heroes;
    for (auto& hero : owned)
      heroes.push_back(Make<ClubHeroHelpInfo>(
          ClubHeroHelpInfo{.rolekey = role.roleKey, .roleName = role.name, .heroDetailed = hero->heroServerData}));
    return heroes;
  }
  void StartBattlePVE() {
    auto castle = GetMyCastleInfo();
    // With no castle of his own the press does nothing. With no fights left it offers to buy one
    // instead of loading the scene.
    if (castle) castle->challenge > 0 ? Main::StartClubPVEScene(siege, castle->waveId) : BuyChallenge(castle->castleId);
  }
  static void BuyChallenge(int castleId) {
    int price = StaticDataCenter::GetClubConstVO()->clubBattleCost;
    MUtils::ShowNotice(
        Get("clubfb_buy_times", price),
        [price, castleId] {
          // The purse is checked when the player agrees, not when the question appears, because
          // his diamonds can change in between.
          if (CanPay({ItemKinds::Diamond, 0, price}))
            ClubBattleCGMessage::CG_Club_BuyChallenge_Info(ClubId(), castleId, true).IfRefused(LookAgain);
        },
        nullptr);
  }
  // Counts down to the beginning of the fights, or to their end. The panel of all castles asks for the new status then.
  void CountDown() {
    auto rules = StaticDataCenter::GetClubConstVO();
    // isOpen picks both the target time and the text, and the lambda keeps its own copy, so the
    // two agree for the whole countdown. When it runs out, CountDown runs again and reads the
    // state anew.
    bool isOpen = IsTimeForFights();
    auto next = SystemDataCenter::NextTimeOfDay(isOpen ? rules->closeTime : rules->battleTime);
    btmLabelTime->SetShowTimeFunc([=](int64_t left) {
      return Get(isOpen ? "clubfb_battle_end_time" : "clubfb_challenge_time", MUtils::GetHourMinuteSecondString(left));
    });
    // Both times are in milliseconds on the server's clock. One hour before closing, the
    // difference is 3600000.
    btmLabelTime->StartCountDown(next.Milliseconds() - SystemDataCenter::GetServerLocalTime(),
                                 Bound(this, &UIClubFbHelpHeroPanel::CountDown));
  }
  int castleId_ = 0;
  // shownHeroes_: the view whose hero list is shown; it keeps its scroll position
  View view_ = INFOMATION_WAIT_SUPPORT, shownHeroes_ = view_;
};
COMPONENT(UIClubFbHelpHeroPanel, UIPanelCtrlBase, OnBtnLeft, OnBtnRight, OnBottomButton, OnHeroUpItemClicked);
PANEL(UIClubFbHelpHeroPanel, UIPanelDefine::ClubFbHelpHeroPanel);
