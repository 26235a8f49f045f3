/*
 * Keeps a working copy of one line-up in tempFormation, lets taps and drags change it, and hands
 * it to SaveFormation when the player is done. _OnOpen works out how many slots are open, loads
 * the line-up and cuts it to that size. Taps and drops then edit the copy and call UpdateData,
 * which draws both grids, the power and the halo from it. HeroDragItem sits on the cards and turns
 * pointer movements into calls of DragHero, MoveDraggedHero and DropHero. Closing without a save
 * drops the changes, since the next _OnOpen loads the line-up again.
 */
#include "hero/lineup/common_formation_panel.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/td_debug.h"
#include "core/text.h"
#include "engine/input.h"
#include "engine/screen.h"
#include "hero/hero_item_info.h"
#include "hero/hero_queries.h"
#include "hero/lineup/ids.h"
#include "hero/lineup/strength.h"
#include "player/functions.h"
#include "player/role_data_center.h"
#include "scene/ids.h"
#include "staticdata/battle/campaign.h"
#include "staticdata/battle/waves.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "ui/anim_center.h"
#include "ui/head_icons.h"
#include "ui/ids.h"
#include "ui/item_tips.h"

using namespace CommonFormation;
using NorvikLocalization::Get;

COMPONENT(HeroDragItem, Component, OnDragStart, OnDrag, OnDragEnd, OnDrop);
COMPONENT(CommonFormationPanel, UIPanelCtrlBase, OnFormationUpClicked, OnFormationDownClicked, OnSaveFormation, OnGoToChouKa,
          ShowMyAuroraPanel, ShowOppoAuroraPanel, OnOffensive);
PANEL(CommonFormationPanel, UIPanelDefine::BattleFormationPanel, UIPanelDefine::MineralFormationPanel);
OVER_ANY_SCENE(UIPanelDefine::BattleFormationPanel);

// Dragging.

CommonFormationPanel* HeroDragItem::Formation() const { return Owner().GetInParents<CommonFormationPanel>(); }
// The direction of the movement isn't known yet, so the choice between scrolling and dragging
// waits for the first OnDrag.
void HeroDragItem::OnDragStart() {
  hasBegun_ = false;
  scrolls_ = nullptr;
}
void HeroDragItem::OnDrag(glm::vec2 units) {
  if (!hasBegun_) {  // decides whether the list scrolls or the hero is dragged
    hasBegun_ = true;
    auto* list = Owner().GetInParents<ScrollView>();
    if (list && list->MovesAlong(units)) {
      scrolls_ = list;
      // The list learns of the drag only here, so it has to be told of the start before it gets
      // the first movement below.
      list->OnDragStart();
    } else if (auto* item = Owner().Get<UIChooseHeroItem>())
      Formation()->DragHero(*item);
  }
  scrolls_ ? scrolls_->OnDrag(units) : Formation()->MoveDraggedHero();
}
// Runs when the card is disabled too, even if nothing was being dragged, hence the check for a
// panel. scrolls_ keeps its value until the next OnDragStart, so OnDrop can tell a scroll from a
// drag even if it comes after this.
void HeroDragItem::OnDragEnd() {
  if (scrolls_)
    scrolls_->OnDragEnd();
  else if (auto* formation = Formation())
    formation->dragCopy->Owner().SetActive(false);
}
void HeroDragItem::OnDrop(SceneObject* dragged) {
  auto *from = dragged->Get<UIChooseHeroItem>(), *onto = Owner().Get<UIChooseHeroItem>();
  auto* drag = dragged->Get<HeroDragItem>();
  if (from && onto && drag && !drag->scrolls_) Formation()->DropHero(*from, *onto);
}

bool CommonFormationPanel::DragHero(const UIChooseHeroItem& item) {
  auto hero = HeroDataCenter::GetHeroDataByHeroKey(item.data.heroKey);
  // A hero in the list who already stands in the line-up can't be dragged, or he could end up in
  // two slots.
  if (!hero || item.data.isOnFormation) return false;
  dragCopy->showType = item.portrait->showType;
  dragCopy->SetPortrait(*hero);
  dragCopy->Owner().SetActive(true);
  return true;
}
void CommonFormationPanel::MoveDraggedHero() { dragCopy->Owner().SetWorldPosition(glm::vec3(Screen::ToUi(Input::Pointer()), 0)); }

// Two slots of the line-up change places. A hero from the list below replaces the one in the slot.
void CommonFormationPanel::DropHero(const UIChooseHeroItem& from, const UIChooseHeroItem& onto) {
  bool isFromSlot = from.data.stanceType == ItemInfo::HeroStance, isOntoSlot = onto.data.stanceType == ItemInfo::HeroStance;
  // The dragged card must hold a hero, while the slot it lands on may be empty. One of the two
  // must be a slot: dropping a card of the list on another one of the list does nothing.
  if (from.data.heroKey <= 0 || from.data.isOnFormation || onto.data.isOnFormation || (!isFromSlot && !isOntoSlot)) return;
  // Either end can be the slot: a hero dragged from his slot onto the list gives his place to the
  // hero he lands on.
  auto slot = static_cast<size_t>(isOntoSlot ? onto.nDataIndex : from.nDataIndex);
  if (static_cast<int>(slot) >= limitNum) return;
  // The line-up may be shorter than the row of slots. With 2 entries and a drop on index 3 it
  // grows to 4, and index 2 becomes emptySlot.
  if (tempFormation.size() <= slot) tempFormation.resize(slot + 1, emptySlot);
  if (isFromSlot && isOntoSlot)
    std::swap(tempFormation[static_cast<size_t>(from.nDataIndex)], tempFormation[slot]);
  else
    tempFormation[slot] = isOntoSlot ? from.data.heroKey : onto.data.heroKey;
  UpdateData(false);
}

// The panel.

void CommonFormationPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  functionTag = args.Has<int64_t>(0) ? ConvertType(args.Get<int>(0)) : args.Get<std::string>(0);  // links pass the type
  if (functionTag.empty()) return;
  TDDebug::LogUI("CommonFormationPanel Opened from tag: " + functionTag);
  callBack = args.Has<std::function<void()>>(1) ? args.Get<std::function<void()>>(1) : nullptr;
  mm = args.Has<Ptr<MineralMaster>>(2) ? args.Get<Ptr<MineralMaster>>(2) : nullptr;
  // The third argument is either an opponent or a wave number, so it is read as a number only when
  // no opponent was found there.
  int wave = !mm && args.size() > 2 ? args.Get<int>(2) : 0;
  saveFormationClosePanel = args.size() < 4 || args.Get<bool>(3);

  // Needs functionTag, and sets the limitNum by which the line-up is cut below.
  LimitSlots();
  tempFormation = LoadFormation(functionTag);
  beyond_.clear();
  if (std::ssize(tempFormation) > limitNum) {
    auto beyond = tempFormation.begin() + limitNum;
    // With 3 open slots and a saved main line-up of 5, the last 2 heroes go to beyond_ and
    // OnSaveFormation puts them back. For other kinds the surplus is dropped.
    if (functionTag == BattleFormationTag) beyond_.assign(beyond, tempFormation.end());
    tempFormation.erase(beyond, tempFormation.end());
  }
  dragCopy->Owner().SetActive(false);
  playerNameLbl->markup = opponentNameLbl->markup = false;
  playerNameLbl->SetText(RoleDataCenter::Info().name);
  upFormationGrid->SetCallBackFunction(this, &CommonFormationPanel::OnFormationUpClicked);
  downFormationGrid->SetCallBackFunction(this, &CommonFormationPanel::OnFormationDownClicked);
  // These line-ups are arranged ahead of a fight, so the save button takes the place of the fight
  // button.
  static const std::set<std::string> forLater = {PVPFormationTag_MineralDefense, PVPFormationTag_ArenaNewDefense,
                                                 AllStarFormationTag, HangUpFormationTag};
  bool isDefence = forLater.contains(functionTag);
  fightFomationBtn->SetActive(!isDefence);
  saveFomationBtn->SetActive(isDefence);
  gotoChoukaBtn->SetActive(RoleDataCenter::IsFunctionOpened(Functions::Recruit) && !IsPvpFormation(functionTag));
  SetFirstWinRewardInfo(wave);
  UpdateData(true);
}
void CommonFormationPanel::_OnClose() {
  mm = nullptr;
  UIPanelCtrlBase::_OnClose();
}

// The furthest wave that the player has reached, or the last one before it that the tables know.
static Row<BattleNormalSetVO> FurthestWave() {
  int furthest = RoleDataCenter::War().maxWave;
  if (auto wave = BattleNormalSetVODataCenter::GetTemplateVO(furthest)) return wave;
  Row<BattleNormalSetVO> known;
  // Overwrites known as long as the rows aren't beyond furthest, so it counts on rising wave
  // numbers. With rows 1, 5, 10 and 15 and furthest 12 it ends at 10. The first row is taken in
  // any case, so the result is null only for an empty table.
  for (auto* wave : BattleNormalSetVODataCenter::Rows())
    if (!known || wave->waveID <= furthest) known = wave;
  return known;
}
// How many heroes fight depends on how far the campaign has come.
void CommonFormationPanel::LimitSlots() {
  auto& constants = StaticDataCenter::GetConstVO()->club;
  maxNum = constants.squad_max_num;
  nextOpenWaveDesc.clear();
  if (functionTag == ClubBossFormationTag) {
    // A negative limit becomes 0, because limitNum is later converted to an unsigned size.
    limitNum = std::max(constants.squad_club_limit_num, 0);
    return;
  }
  auto reached = FurthestWave();
  // The main and the idle line-up read pvePlayer, the other kinds that get here pvpPlayer. The
  // same column serves for the limit and for finding the wave that opens another slot.
  auto slots = functionTag == BattleFormationTag || functionTag == HangUpFormationTag ? &BattleNormalSetVO::pvePlayer
                                                                                      : &BattleNormalSetVO::pvpPlayer;
  limitNum = reached ? (*reached).*slots : 0;
  // If no wave gives more slots, nextOpenWaveDesc stays empty and LockedSlot shows a general text
  // instead.
  if (auto next = BattleNormalSetVODataCenter::First([&](auto& wave) { return wave.*slots > limitNum; }))
    nextOpenWaveDesc = Get(next->levelInfoName);
}
// Just the first locked slot gets a text that tells why it is locked; those after it are plain.
ItemInfo CommonFormationPanel::LockedSlot(bool isFirst) const {
  ItemInfo slot{.itemType = ItemKinds::Hero, .heroType = ItemInfo::UnOpen};
  if (!isFirst) return slot;
  if (functionTag == ClubBossFormationTag)
    slot.customTips = Get("club_boss_limit");
  else if (nextOpenWaveDesc.empty())
    slot.customTips = Get("EquipDetailPanel_btn04");
  else {
    slot.customTips = Get("OpenAtWavePVE", nextOpenWaveDesc);
    slot.customLockTips = Get("playerWave", nextOpenWaveDesc);
  }
  return slot;
}
bool CommonFormationPanel::IsInLineup(int64_t heroKey) const { return std::ranges::count(tempFormation, heroKey) > 0; }

// Draws everything from tempFormation, so each change of it must be followed by a call. init is
// true for the first fill after opening, which shows the power without the bounce.
void CommonFormationPanel::UpdateData(bool init) {
  bool isPve = functionTag == BattleFormationTag, isClubBoss = functionTag == ClubBossFormationTag;
  auto marked = [&](ItemInfo item, ItemInfo::StanceType stance) {
    item.ignoreLock = !isClubBoss;
    item.showType = isPve ? ItemInfo::ST_Job : ItemInfo::ST_Camp;
    item.stanceType = stance;
    return item;
  };
  int64_t power = 0;
  std::vector<int> heroIds;
  std::vector<ItemInfo> slots, heroes;
  // With maxNum 6 and limitNum 4, indices 0 to 3 are open, 4 is locked with a text and 5 is locked
  // without one. Should limitNum be the larger one, the open slots are still drawn.
  for (int i = 0; i < std::max(maxNum, limitNum); ++i) {
    ItemInfo slot = i < limitNum ? ItemInfo{.itemType = ItemKinds::Hero} : LockedSlot(i == limitNum);
    if (i < std::ssize(tempFormation)) {
      auto& key = tempFormation[static_cast<size_t>(i)];
      if (auto hero = HeroDataCenter::GetHeroDataByHeroKey(key)) {
        slot = MUtils::MakeItemInfo(key);
        power += hero->heroServerData->fightPower;
        heroIds.push_back(hero->heroTmpl->heroID);
      } else {
        // key is a reference into tempFormation, so a hero whom the player no longer has is taken
        // out of the line-up itself and isn't saved again.
        key = emptySlot;
      }
    }
    slots.push_back(marked(slot, ItemInfo::HeroStance));
  }
  for (auto& hero : MUtils::SortHeroList(HeroDataCenter::GetAllHero())) {
    int64_t key = hero->heroServerData->key;
    heroes.push_back(marked(MUtils::MakeItemInfo(key), ItemInfo::HeroListStance));
    // Comes after the loop over the slots, which has cleared the keys of missing heroes by now.
    heroes.back().isOnFormation = IsInLineup(key);
  }
  upFormationGrid->SetInfoList(slots, upItem);
  downFormationGrid->SetInfoList(heroes, downItem, false, init);

  // totalPower still holds the power drawn last time, so this comparison has to come before the
  // assignment.
  if (!init && power != totalPower)
    UIAnimCenter::StartAnim(this, &totalPowerLbl->Owner(), glm::vec3(1), glm::vec3(1), CurveMethod::Scale_Bounce, 0.4f);
  totalPower = power;
  totalPowerLbl->SetText(totalPower);
  // ShowHalo has to come first, because GetAuroraID tells about the halo that was last looked up
  // for that side.
  ShowHalo(*myAuroraSp, heroIds, Mine);
  GetAuroraID(Mine) != 0 ? myAuroraEffect->PlayLoop() : myAuroraEffect->Stop();
  // Comes last because it compares the opponent with the new totalPower.
  ShowOpponent();
}

// Without a halo the first one is shown in grey, so that the player sees that there are halos.
void CommonFormationPanel::ShowHalo(Sprite& sprite, const std::vector<int>& heroIds, int side) {
  auto halo = CheckHaloEffectID(heroIds, side);
  auto first = AuroraTemplateVODataCenter::GetTemplateVO(1);
  sprite.spriteName = halo ? GetAuroraIcon(side) : first ? first->auroraIcon : "";
  sprite.grey = !halo;
}

void CommonFormationPanel::ShowOpponent() {
  opponentRoot->SetActive(mm && mm->roleId != 0);
  if (!opponentRoot->ActiveSelf()) return;
  bool isTower = functionTag == PVPClimbTowerTag;
  bool isUnknown = isTower || functionTag == PVPFormaionTag_EliteCopy || functionTag == ClubBossFormationTag;
  MUtils::SetHeadIcon(mm->image, opponentHeadIcon);
  MUtils::SetHeadIconFrame(mm->headFrameId, opponentHeadIconFrame);
  opponentNameLbl->SetText(Get(mm->roleName));
  opponentPowerLbl->SetText(isUnknown ? "??????" : std::to_string(mm->fight));
  bool isCompared = functionTag != PVPFormaionTag_EliteCopy;
  // For the elite copy both sides are passed as 0, so the background says nothing about who is
  // stronger. Towers and club bosses hide the number too, but are still compared here.
  enemyPowerfulBg->spriteName = MineralDataCenter::GetBgByFightDynamic(isCompared ? mm->fight : 0, isCompared ? totalPower : 0);

  std::vector<int> heroIds;
  auto heroes = MUtils::MakeItemInfo(mm->heroBeanList);
  for (auto& hero : heroes) {
    heroIds.push_back(hero.itemId);
    if (isTower) hero.itemLv = 0;
  }
  // Fills the row up with empty cards: 3 heroes and maxNum 6 give 6 cards. The halo isn't
  // affected, since heroIds was collected before. An empty list stays empty, which hides the row.
  if (!heroes.empty()) heroes.resize(std::max(heroes.size(), static_cast<size_t>(maxNum)));
  for (auto& hero : heroes) hero.stanceType = ItemInfo::BossStance;
  opponentHeroes->SetActive(!heroes.empty());
  opponentFormationGrid->SetInfoList(heroes, opponentItem);
  ShowHalo(*oppoAuroraSp, heroIds, Opponent);
}

void CommonFormationPanel::SetFirstWinRewardInfo(int waveID) {
  auto wave = BattleNormalSetVODataCenter::GetTemplateVO(waveID);
  awardTrans->SetActive(static_cast<bool>(wave));
  if (!wave) return;
  Rewards rewards;
  if (wave->PlayerExp > 0) rewards.AddItem(ItemKinds::PlayerExp, 0, wave->PlayerExp);
  // An item is shown only if the wave has exactly one entry of spoils, and then it is the first
  // item of that entry.
  auto spoils = wave->spoils.size() == 1 ? BattleSpoilsTemplateVODataCenter::GetTemplateVO(wave->spoils[0]) : nullptr;
  if (spoils) rewards.AddItem(spoils->spoils[0].item.kind, spoils->spoils[0].item.id, spoils->spoils[0].item.count);
  rewardRes->ShowAwards(rewards);
  readyGet->SetActive(isWaveWon(waveID));
}

void CommonFormationPanel::OnFormationUpClicked(UIChooseHeroItem* item) {
  if (item->data.heroType == ItemInfo::UnOpen) return item->portrait->OnClickLock();
  if (!IsInLineup(item->data.heroKey)) return;
  // The slot is emptied rather than erased, so the others keep their places: taking 12 out of 11,
  // 12, 13 leaves 11, empty, 13.
  std::ranges::replace(tempFormation, item->data.heroKey, emptySlot);
  UpdateData(false);
}
void CommonFormationPanel::OnFormationDownClicked(UIChooseHeroItem* item) {
  int64_t key = item->data.heroKey;
  if (IsInLineup(key)) return OnFormationUpClicked(item);
  // Gaps are filled before the line-up grows. With 4 open slots and 11, empty, 13, a tap on 14
  // gives 11, 14, 13, the next hero is appended as the fourth, and one more gets the tip.
  auto free = std::ranges::find(tempFormation, emptySlot);
  if (free != tempFormation.end())
    *free = key;
  else if (std::ssize(tempFormation) >= limitNum)
    return Tip("Auto_battleTeamFull_tips");
  else
    tempFormation.push_back(key);
  UpdateData(false);
}

void CommonFormationPanel::OnSaveFormation() {
  if (std::ranges::none_of(tempFormation, [](int64_t key) { return key > 0; })) return Tip("Auto_battleTeam_tips");
  auto heroes = tempFormation;
  // Pads the open part to its full length, so that the heroes of beyond_ return to the indices
  // they had.
  if (!beyond_.empty()) heroes.resize(static_cast<size_t>(limitNum), emptySlot);
  // A hero from beyond_ may have been put into an open slot meanwhile; his old place is then
  // emptied, so he isn't saved twice. With 3 open slots, 11, 12, 14 and beyond_ 14, 15 are saved
  // as 11, 12, 14, empty, 15.
  for (int64_t key : beyond_) heroes.push_back(IsInLineup(key) ? emptySlot : key);
  // Holds copies and not the panel, because it may run after the panel has closed. Taking callBack
  // out means that a second save doesn't run it again.
  auto goOn = [tag = functionTag, saved = std::exchange(callBack, nullptr)] {
    if (tag == PVPFormationTag_MineralDefense) mineDefenceSaved();
    if (saved) saved();
  };
  auto kept = SaveFormation(functionTag, heroes);
  if (saveFormationClosePanel) CloseClick();
  // The server fights duels with the line-up that it has saved. If it refuses this one, it would use the old one, so these fights
  // wait for its answer.
  static const std::set<std::string> foughtHere = {BattleFormationTag, DailyInstanceTag, EliteCopyFormationTarget};
  foughtHere.contains(functionTag) ? goOn() : kept.IfTaken(goOn);
}

void CommonFormationPanel::OnGoToChouKa() {
  CloseClick();
  OpenPanel(UIPanelDefine::RecruitPanel);
}
// These numbers aren't values of Side, where the opponent is 0: the two buttons pass 1 and 2.
void CommonFormationPanel::ShowMyAuroraPanel() { OpenPanel(UIPanelDefine::UIAuroraPanel, 1); }
void CommonFormationPanel::ShowOppoAuroraPanel() { OpenPanel(UIPanelDefine::UIAuroraPanel, 2); }
void CommonFormationPanel::OnOffensive(Button* button) {
  if (!button) return Log::Error("OnOffensive needs the button that was touched");
  UIItemDetailTipsPanel::Show(Get("Offensive_Title"), Get("Offensive_Content"), &button->Owner());
}
