/*
 * The list shows a card for each hero that can be sent to a post, and in some modes also posted
 * heroes and free places of the line-up. Fill copies the heroes from LevelTowerHero into the
 * cards. A click hands the card's copy to SendHero, which makes the checks and puts the hero on
 * the selected post; a drag selects the post under the pointer and then goes the same way as a
 * click. The names over the heroes are separate and follow them on their own.
 */
#include "battle/hud/hero_list.h"

#include "battle/actor/hero.h"
#include "battle/hud/battle_panel.h"
#include "battle/hud/bubbling.h"
#include "battle/level/input_manager.h"
#include "battle/level/level_manager_battle.h"
#include "battle/level/tower.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/per_player.h"
#include "core/text.h"
#include "engine/input.h"
#include "engine/screen.h"
#include "hero/lineup/ids.h"
#include "hero/lineup/my_formation.h"
#include "player/role_data_center.h"
#include "resources/asset_bundle_loader.h"
#include "scene/game_state.h"
#include "scene/level_info.h"
#include "show/attachment_points.h"
#include "staticdata/battle/models.h"
#include "staticdata/shared/guide.h"
#include "staticdata/shared/role.h"
#include "ui/anim_center.h"
#include "ui/list_items.h"
#include "ui/panel.h"

COMPONENT(UIHeroTowerOnItem, Component, OnClick, OnDragStart, OnDrag, OnDragEnd, OnOtherFinger);
COMPONENT(UIBattleHeroList, Component);
COMPONENT(UIHeroTitle, UIFollowMainCam);

static void Tell(const char* key) { Tip(key); }

// A locked place takes no hero; Init has to unlock it first.
void UIHeroTowerOnItem::SetData(const TowerHeroData& data) {
  if (isLocked_) return Log::Error("This pos is locked");
  data_ = data;
  ShowPlace(true);
  heroPortrait->SetPortrait(data.heroTemp, data.heroBean.get());
  heroPortrait->SetCampToJob(data.heroTemp->Job());  // the hero's job is what matters for a post
  heroPortrait->SetLevel(data.heroBean ? data.heroBean->lv : 0, "LV.");
  heroPortrait->SetGrey(data.isDead || !data.isFree);
  buildRes->SetText(Str(data.heroTemp->buildRes));
  if (recommended) recommended->SetActive(data.isTuiJian);
  if (lent) lent->SetActive(data.IsLent());
}
// Makes the card an empty place. The cleared heroTemp is how OnClick, Step and MayBeDragged
// recognize one. The caller sets unlockLevel before, because the text for a locked place is made
// here.
void UIHeroTowerOnItem::Init(int index, bool isLocked) {
  data_ = {};
  thisIndex_ = index;
  isLocked_ = isLocked;
  ShowPlace(false);
  placeSign->spriteName = isLocked ? "lock" : "plus";
  unlockLv->SetText(isLocked ? NorvikLocalization::Get("MainPlayerLv", unlockLevel) : "");
  if (recommended) recommended->SetActive(false);
  if (lent) lent->SetActive(false);
}
void UIHeroTowerOnItem::ShowPlace(bool isTaken) {
  heroPortrait->Owner().SetActive(isTaken);
  cost->SetActive(isTaken);
  emptyPlace->SetActive(!isTaken);
}
// Checked every frame, because the resources change during the battle while the card's data stays
// the same.
void UIHeroTowerOnItem::Step() {
  bool isDear = data_.heroTemp && battleRun.heroRes < data_.heroTemp->buildRes;
  buildRes->color = isDear ? Color{1, 0.4f, 0.35f} : Color{};
}
void UIHeroTowerOnItem::OnClick() {
  if (isLocked_) return Tip("BattleTowerOpenLevel", unlockLevel);
  // An empty place leads to the line-up in the city, with the number of this place. That leaves
  // the battle, so it is refused during a fight, and the heroes' positions are sent to the server
  // first.
  if (!data_.heroTemp) {
    if (LevelManagerBattle::IsFighting()) return Tell("battle_hero_in_fight");
    LevelTowerHero::SendHeroXyToServer();
    Main::SetChangeScenePanel(UIPanelDefine::FormationPanel, Args::Of(thisIndex_));
    return Main::StartCityScene();
  }
  if (data_.isDead) return Tell("ManAlreadyDead");
  if (!data_.isFree) return Tell("battle_hero_already_sendin");
  Owner().GetInParents<UIBattleHeroList>()->SendHero(data_);
}
// While the guide shows how to drag a card, only that card can be dragged.
bool UIHeroTowerOnItem::MayBeDragged() const {
  auto step = LevelManagerBattle::guideStep(false);
  bool isShown = step && step->presentation == EmGuidePresentation::SkillDragging;
  return data_.heroTemp && (!isShown || UIBattleHeroList::isPointedAt(Owner()));
}

// The figure's object exists at once and the model is added when it has loaded, so the drag
// doesn't wait for it.
void UIHeroTowerOnItem::OnDragStart() {
  if (data_.isDead) return Tell("ManAlreadyDead");
  if (!MayBeDragged()) return;
  dragged_ = this;
  dragModel_ = SceneObject::Create("Dragged", LevelInfo::instance ? &LevelInfo::instance->Owner() : nullptr);
  dragModel_->rotation = Upright(180);  // the figure faces the player
  int model = data_.heroBean ? HeroDataCenter::GetHeroModel(HeroData{data_.heroTemp, data_.heroBean}) : data_.heroTemp->model;
  AssetBundleLoader::LoadAsset(
      InstanceMarkManager::GetAssetBundleNameByResourseId(model, false),
      [to = dragModel_](Ptr<const Asset> asset) {
        // The drag may have ended and destroyed the object before the model was loaded. The
        // captured handle shows this.
        if (!asset || !to) return;
        for (auto& standIn : to->Children()) Destroy(standIn.get());
        asset->Instantiate(to.Get());
      },
      AssetBundleLoader::TemporaryAssetType::Model);
  // Puts the figure under the pointer before the first movement. OnDrag ignores its argument and
  // reads the pointer itself.
  OnDrag({});
}
void UIHeroTowerOnItem::OnDrag(glm::vec2) {
  if (!dragModel_) return;
  auto* under = Input::Touched(Input::Pointer());
  bool isOverField =
      InputManager::RaycastGround(Screen::ToUi(Input::Pointer())) && (!under || !under->GetInParents<UIBattleHeroList>());
  // The figure is visible only over the field and not over the list. OnDragEnd reads this state to
  // decide whether the drop counts.
  dragModel_->SetActive(isOverField);
  dragModel_->SetWorldPosition(InputManager::clickedGroundPos);
}
void UIHeroTowerOnItem::EndDrag() {
  if (dragModel_) Destroy(dragModel_.Get());
  dragModel_ = nullptr;
}
void UIHeroTowerOnItem::OnDragEnd() {
  if (!dragModel_) return;
  // Must be read before EndDrag, which destroys the figure.
  bool isOverField = dragModel_->ActiveSelf();
  EndDrag();
  auto* tower = isOverField ? InputManager::RaycastPost(Screen::ToUi(Input::Pointer())) : nullptr;
  if (!tower) return;
  // The argument holds a kind and a number in one value: 30005 would be kind 3 and number 5. If
  // the guide's next step names a post in this way, a drop on any other post is refused.
  constexpr int kind = 10000;
  auto step = LevelManagerBattle::guideStep(false), next = LevelManagerBattle::guideStep(true);
  if (step && step->presentation == EmGuidePresentation::SkillDragging && next &&
      next->finishArgument2 / kind == static_cast<int>(EmGuideBindType::towerMark) &&
      LevelManagerBattle::GetTowerOfGuide(next->finishArgument2 % kind) != tower)
    return Log::Error("BeginnersGuide not findTower or wron tower");
  // SendHero takes the post from the selection, so the post has to be selected before OnClick.
  TowerCtrl::ClearSelectTower();
  tower->SelectTower(true);
  OnClick();
}

void UIBattleHeroList::OnEnabled() {
  RefreshHeroGrid();
  if (isPlayHeroListAnim) return;
  constexpr float seconds = 0.4f, below = 140;
  // The place is remembered only the first time. If the list were enabled again while it slides
  // in, its position then would be taken for the final one, and the list would end too low.
  if (!restPlace_) restPlace_ = heroListTable->position;
  auto rest = *restPlace_;
  UIAnimCenter::StartAnim(this, heroListTable, rest - glm::vec3(0, below, 0), rest, CurveMethod::Pos_EaseOut, seconds);
  heroQiziCoverTrans->Owner().SetActive(true);
  UIAnimCenter::StartAnim(this, &heroQiziCoverTrans->Owner(), 1.f, 0.f, CurveMethod::Alpha_Linear, seconds);
}
void UIBattleHeroList::ShowHeroListFlash() {
  constexpr float seconds = 0.5f;
  // From now on OnEnabled lets the list slide in again.
  isPlayHeroListAnim = false;
  animFlash->Owner().SetActive(!RoleDataCenter::isGuided());
  UIAnimCenter::StartAnim(this, &animFlash->Owner(), 0.7f, 0.f, CurveMethod::Alpha_EaseIn, seconds);
}
void UIBattleHeroList::RefreshHeroGrid() {
  // Nothing is filled while a card is held, since the card could get another hero in the middle of
  // the drag. Such a call is dropped, not made up for later.
  if (instance && instance->Running() && !UIHeroTowerOnItem::IsHeld()) instance->Fill();
}
bool UIBattleHeroList::IsReachMaxPveCount() { return LevelTowerHero::HeroCountOnTower() >= LevelTowerHero::HeroCountLimit(); }
void UIBattleHeroList::RecommendHero() {
  auto* tower = TowerCtrl::selectedTower.Get();
  // Only an empty selected post asks for a type of hero. Without one, or with a taken one, the
  // recommendation is cleared.
  LevelTowerHero::SetRecommendHero(tower && !tower->myHero ? tower->recommendHeroType : EmRecommendHeroType::None);
}
static bool IsNightmare() { return EnumCollection::IsNightmare(battleRun.waveData); }
static bool IsLimited() { return Main::IsInWarHighestPveBattle() || Main::IsInTeamFightingPveBattle(); }
bool UIBattleHeroList::KeepsPosted() { return IsNightmare() || IsLimited(); }
void UIBattleHeroList::Fill() {
  // Comes before the heroes are copied, so that what it changes in them reaches the cards.
  RecommendHero();
  std::vector<TowerHeroData> shown;
  // Posted heroes usually lose their card. Where KeepsPosted is true they keep it, and SetData
  // shows it grey.
  for (auto& hero : LevelTowerHero::heroList)
    if (hero.isFree || KeepsPosted()) shown.push_back(hero);
  if (IsLimited() && std::ssize(shown) > maxHeroCount) shown.resize(static_cast<size_t>(maxHeroCount));
  auto limit = static_cast<size_t>(LevelTowerHero::HeroCountLimit());
  // In a nightmare battle free places fill the list up to the limit: 5 heroes with a limit of 8
  // give 3 of them. More heroes than the limit are all shown.
  SetHeroListData(shown, IsNightmare() ? std::max(shown.size(), limit) : shown.size());
}
// The first free place of the line-up, counted from 1.
static int FreePlace(size_t which) {
  // The parameter counts the free places from 0. If 1, 2 and 4 are taken, 0 gives 3 and 1 gives 5.
  // Places have no upper end here, so the search always finds one.
  auto& lineUp = ArenaDataCenter::GetMyFormation();
  for (int place = 1;; ++place) {
    if (std::ranges::count(lineUp, place, &ArenaEmbattleInfo::index) > 0) continue;
    if (which == 0) return place;
    --which;
  }
}
static void ShowFreePlace(UIHeroTowerOnItem& card, int place) {
  // The first level whose pvpPlayer reaches this place opens it. If there is none, the level is 0
  // and the place isn't locked.
  auto opens = PlayerExpTemplateVODataCenter::First([=](auto& level) { return level.pvpPlayer >= place; });
  card.unlockLevel = opens ? opens->lv : 0;
  card.Init(place, card.unlockLevel > RoleDataCenter::Info().lv);
}
// Fits all cards on the screen: if there are many they are smaller and stand in several lines.
void UIBattleHeroList::FitTable(size_t places) {
  auto* grid = heroListTable->Get<Grid>();
  if (!grid) return;
  // The wider of the two insets is subtracted on both sides, which keeps the usable width
  // symmetrical.
  auto cutOut = Screen::CutOut();
  // How many cards fit side by side at full size.
  float most = (Screen::Size().x - 2 * std::max(cutOut.x, cutOut.z)) / grid->cellWidth;
  auto count = std::max(static_cast<int>(places), 1);
  // With n lines the cards shrink to 1/n, so n times as many fit in a line. For 14 cards where 8
  // fit at full size, one line is too short, and two lines of 7 at half size are enough. A single
  // line keeps full size and sets perLine to 0.
  int lines = 1;
  auto perLine = [&] { return (count + lines - 1) / lines; };
  while (static_cast<float>(perLine()) > most * static_cast<float>(lines)) ++lines;
  grid->perLine = lines > 1 ? perLine() : 0;
  heroListTable->scale = glm::vec3(std::min(1.f / static_cast<float>(lines), most / static_cast<float>(perLine())));
  grid->dirty = true;
}
void UIBattleHeroList::SetHeroListData(const std::vector<TowerHeroData>& heroes, size_t places) {
  ProvideItems(heroItemList_, *heroListTable, heroTowerOnItem, static_cast<int>(places));
  // The heroes come first, then the free places. Cards left from a longer list are hidden.
  for (size_t i = 0; i < heroItemList_.size(); ++i) {
    heroItemList_[i]->Owner().SetActive(i < places);
    if (i < heroes.size())
      heroItemList_[i]->SetData(heroes[i]);
    else if (i < places)
      ShowFreePlace(*heroItemList_[i], FreePlace(i - heroes.size()));
  }
  FitTable(places);
  // The hint stays as long as at least one living hero isn't on a post.
  SendHeroConstTipObj->Owner().SetActive(std::ranges::any_of(heroes, [](auto& hero) { return hero.isFree && !hero.isDead; }));
}
// True while the guide is showing something else first.
static bool IsHeldBack() {
  constexpr int group = 360, wave = 10102;
  auto step = LevelManagerBattle::guideStep(false);
  return Main::waveID == wave && step && step->groupID == group && (step->stepID == 1 || step->stepID == 2);
}
// The first check that fails decides which message the player sees, so their order matters.
// Nothing changes until HeroIn is called.
void UIBattleHeroList::SendHero(const TowerHeroData& hero) {
  constexpr int mostLent = 4;
  auto& onPosts = LevelTowerHero::heroList;
  auto lent = std::ranges::count_if(onPosts, [](auto& each) { return !each.isFree && each.IsLent(); });
  auto* tower = TowerCtrl::selectedTower.Get();
  // Without a selection the hero goes to the first empty post.
  if (!tower) tower = LevelManagerBattle::GetFirstEmptyTowerCtrl();
  if (IsReachMaxPveCount()) return Tell("hero_battle_limit");
  // If another player's hero stands on the post, the limit for lent heroes isn't given as the
  // reason. The later check for a taken post answers instead.
  bool isOtherPlayers = tower && tower->myHero && tower->myHero->playerKey != Session::roleKey;
  if (hero.IsLent() && lent >= mostLent && !isOtherPlayers) return Tell("hero_shousha_limit");
  if (battleRun.heroRes < hero.heroTemp->buildRes) return Tell("hero_no_enough_resource");
  // The only refusal without a message.
  if (IsHeldBack()) return;
  if (!tower || tower->myHero) return Tell("hero_already_in");
  // If HeroIn fails, the post stays selected for another try.
  if (LevelTowerHero::HeroIn(*tower, hero)) TowerCtrl::ClearSelectTower();
}

// Null hides the name and ends the following.
void UIHeroTitle::SetActor(HeroAI* hero) {
  Owner().SetActive(hero != nullptr);
  SetFollow(hero ? &hero->Owner() : nullptr, {0, hero ? hero->actorHeight + 30 : 0, 0});
  if (!hero) return;
  labelName->SetText(hero->actorInfo.name);
  SetDepth();
}
// The label takes the number right after its frame, so the two stay together in the order of
// drawing.
void UIHeroTitle::SetDepth() {
  spriteFrame->depth = depthNow_++;
  labelName->depth = depthNow_++;
}
// The name is hidden where it wouldn't fit on the screen, or would cover a selected hero's buttons or a speech bubble.
void UIHeroTitle::LateStep() {
  // Comes first, because the checks below need this frame's position.
  UIFollowMainCam::LateStep();
  glm::vec2 place(Owner().WorldPosition()), half(spriteFrame->width / 2, spriteFrame->height / 2);
  // Only the left and right edges are checked.
  bool isWhole = std::abs(place.x) + half.x < Screen::Size().x / 2;
  bool isSpoken = BubblingMgr::instance && BubblingMgr::instance->Covers(place, half);
  bool isFree = isWhole && !isSpoken && !UIBattlePanel::instance->battleOperation->Covers(*spriteFrame);
  // Only the frame and the label are switched off, not the title's own object, so this method goes
  // on running and can show the name again.
  spriteFrame->Owner().SetActive(isFree);
  labelName->Owner().SetActive(isFree);
}
HeroAI* UIHeroTitle::Hero() const { return transFollow ? transFollow->Get<HeroAI>() : nullptr; }
