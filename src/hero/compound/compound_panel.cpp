/*
 * Raises a hero by a star at the cost of other heroes, and shows a handbook of heroes. SelectMain
 * sets the hero to raise, its recipe and the material slots, and the list is rebuilt from these.
 * Confirming asks for a preview, which opens a second panel; its callback sends the request. The
 * reply starts a short presentation, and closing what follows it resets the screen. The request
 * handle and the running presentation keep list updates from clearing the hero too early. A
 * separate handbook panel, by camp, stands at the end.
 */
#include "hero/compound/compound_panel.h"

#include "core/bounds.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "engine/clock.h"
#include "hero/compound/ids.h"
#include "hero/compound/one_key_compound.h"
#include "hero/hero_bag.h"
#include "hero/hero_item_info.h"
#include "hero/hero_messages.h"
#include "hero/ids.h"
#include "net/system_module.h"
#include "player/ids.h"
#include "ui/help_panel.h"
#include "ui/ids.h"
#include "ui/panel_gate.h"
#include "ui/reward_panel.h"

using NorvikLocalization::Get;

COMPONENT(HeroHandBookItem, UISuperGridItemCtrl);
COMPONENT(HeroCompoundPanel, UIPanelCtrlBase, OnTabSelectedFunc, OnTabSelected, OnClickHero, OnClickHandBook,
          OnClickMateraialItem, OnClickSureBtn, OnClickHeroAttrBtn, OnEmHelpBtnClicked, OnClickOneKey, OnComposeRebackMsg);
PANEL(HeroCompoundPanel, UIPanelDefine::heroCompoundPanel);
BELONGS_TO(UIPanelDefine::heroCompoundPanel, Functions::CreationArray);
COMPONENT(HeroCompoundShowPanel, UIPanelCtrlBase, OnClickSureBtn);
PANEL(HeroCompoundShowPanel, UIPanelDefine::UIHeroCompoundShowPanel);

void HeroCompoundPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  SystemCGMessage::CG_OpenPanle(2, false);
  Follow(EmDataType::HeroCompoundData, &HeroCompoundPanel::OnReceiveHeroCompound, false);
  Follow(EmDataType::HERO_DATA_LIST, &HeroCompoundPanel::OnReceiveHeroListChange);
  Follow(EmDataType::HeroAdvancePreviewData, &HeroCompoundPanel::OnReceiveHeroAdvancePreviewData, false);
  // A presentation from an earlier opening may have been cut short. It would have unlocked the
  // input only at its end, so it is stopped and the lock is lifted here.
  presenting_.Stop();
  uiAnimationCtrl->ResetAnimation();
  inputReject->SetActive(false);
  heroSuperGrid->SetCallBackFunction(this, &HeroCompoundPanel::OnClickHero);
  funcTabCtrl->SelectTab(!args.empty() && args.Get<int>(0) == FuncHandBook ? FuncHandBook : FuncCompound);
}
void HeroCompoundPanel::CloseClick() {
  // Present holds this lock while the hero turns solid, and the panel can't be closed meanwhile.
  if (!inputReject->ActiveSelf()) UIPanelCtrlBase::CloseClick();
}
void HeroCompoundPanel::OnTabSelectedFunc(int index) {
  // Choosing the current tab again must not throw away the chosen heroes.
  if (funcTabCtrl->isAgain) return;
  // This has to be set before SelectMain, because SelectMain and ShowHero both read it to decide
  // what to show.
  curryFunc = index;
  camp = 0;
  compoundPage->SetActive(index == FuncCompound);
  handBookPage->SetActive(index == FuncHandBook);
  SelectMain(nullptr);
  index == FuncHandBook ? SetListDataHandBook() : btnTabCtrl->SelectTab(0);
}
void HeroCompoundPanel::OnTabSelected(int index) {
  camp = index;
  SetListDataCompound(true);  // the chosen heroes stay, because materials may be of another camp
}

// Recipes.

ChooseHeroNeedMaterialItem* HeroCompoundPanel::SlotOf(int64_t heroKey) const {
  // Slot 0 is searched too, and it holds the main hero. Null means that the hero isn't chosen.
  for (auto& slot : materialItemArray)
    if (std::ranges::count(slot->selectedList, heroKey) > 0) return slot;
  return nullptr;
}
ChooseHeroNeedMaterialItem* HeroCompoundPanel::SlotFor(const HeroTemplateVO& hero) const {
  // Prefers the first fitting slot with room and falls back to the first fitting one that is full,
  // so callers must still check IsFull. If slots 1 and 2 both fit and 1 is full, the result is 2;
  // if both are full, it is 1. Null means that the hero fits nowhere.
  ChooseHeroNeedMaterialItem* found = nullptr;
  for (auto& slot : materialItemArray) {
    // Slot 0 is reserved for the main hero, and without a recipe no slot takes anything.
    if (!recipe || slot == materialItemArray[0] || slot->material.heroNum < 1 ||
        !HeroDataCenter::IsMaterial(slot->material, hero))
      continue;
    if (!slot->IsFull()) return slot;
    if (!found) found = slot;
  }
  return found;
}

// Heroes that can get a star now come first.
void HeroCompoundPanel::SetListDataCompound(bool fromStart) {
  // A hero below this value isn't listed, so it can't be picked here, neither to rise nor as a
  // material.
  constexpr int leastStar = 30000;
  struct Candidate {
    Ptr<HeroData> hero;
    bool canRise;
  };
  std::vector<Candidate> candidates;
  for (auto& hero : HeroDataCenter::GetHeroData(camp))
    if (hero->heroTmpl->star >= leastStar) candidates.push_back({hero, HeroDataCenter::CouldUpStar(*hero)});
  // The smaller rank comes first. False sorts before true, hence !canRise, and the minus signs put
  // large numbers first: star 50000 gives -50000, which is ahead of -40000. The key settles what
  // is still equal.
  std::ranges::stable_sort(candidates, [](auto& a, auto& b) {
    auto rank = [](auto& one) {
      auto& row = *one.hero->heroTmpl;
      auto& told = *one.hero->heroServerData;
      return std::tuple(!one.canRise, -row.star, MUtils::Falling(told.fightPower), -row.heroID, told.key);
    };
    return rank(a) < rank(b);
  });
  std::vector<ItemInfo> items;
  for (auto& [hero, canRise] : candidates) {
    int64_t key = hero->heroServerData->key;
    auto& item = items.emplace_back(MUtils::MakeItemInfo(key));
    item.ignoreLock = true;
    // The main hero is compared directly, and SlotOf finds the materials.
    item.isCheck = hero == mainHero || SlotOf(key) != nullptr;
    if (item.isCheck)
      item.checkMarkSpriteName = hero == mainHero ? compoundSelectMark_MainMaterial : compoundSelectMark_Materials;
    // The flag has two meanings. Without a main hero it marks those that can rise, and with one it
    // marks those that fit a slot, even a full one. Greying starts only once a main hero is
    // chosen.
    item.canBeCompoundMaterial = !item.isCheck && (mainHero ? SlotFor(*hero->heroTmpl) != nullptr : canRise);
    item.isGrey = mainHero && !item.isCheck && !item.canBeCompoundMaterial;
  }
  // A new camp or a cleared choice asks for the list from its start. While materials are being
  // picked this is false, so that the player's place isn't lost at each tap.
  heroSuperGrid->SetInfoList(items, heroTempObj, false, fromStart || !mainHero);
  oneKeyCompoundBtn->SetInteractable(!HeroDataCenter::FindOneKeyCompounds().empty());
}

// Every change of the main hero goes through here, and null clears the screen. Calling it with the
// same hero empties the material slots. Dropping the request handle makes a late reply to an
// earlier request count as foreign.
void HeroCompoundPanel::SelectMain(Ptr<HeroData> hero) {
  raising_ = {};
  mainHero = hero;
  auto* row = hero ? hero->heroTmpl.row : nullptr;
  // Recipe is null for a hero that can't get a star. It is set only together with a main hero, so
  // other methods may take a recipe as proof that mainHero exists.
  recipe =
      row && row->canStar == 1 ? HeroDataCenter::GetCompoundFormulaTempDataByMainMaterial(row->heroID, row->campType) : nullptr;
  for (size_t i = 0; i < materialItemArray.size(); ++i)
    materialItemArray[i]->SetInfo(recipe ? recipe->heroes[i] : HeroMaterial());
  // Slot 0 gets its hero only after the loop has given it its need. The other slots wait for the
  // player.
  if (recipe) materialItemArray[0]->RefreshInfo({hero->heroServerData->key});
  materialItemTable->SetActive(static_cast<bool>(recipe));
  sureBtnObj->SetActive(static_cast<bool>(recipe));
  cannotUpstarObj->SetActive(hero && !recipe);
  compoundUnSelectShowObj->SetActive(!hero && curryFunc == FuncCompound);
  compoundTitle->SetText(Get(hero ? "HeroCompoundPanel_title_right1" : "HeroCompoundPanel_title_right"));
  // Shows the result of the recipe if there is one, else the hero itself, and 0 shows none. It
  // sets the portrait, so the transparency has to be applied afterwards.
  ShowHero(recipe ? recipe->heroID : row ? row->heroID : 0);
  if (recipe && heroBigPhoto->heroModel) heroBigPhoto->heroModel->SetAlpha(0.6f);  // transparent: the player doesn't own it yet
  SetListDataCompound();
}
// The handbook shows a hero that can get a star with that star.
void HeroCompoundPanel::ShowHero(int heroId) {
  // Keeps the id that was asked for, even if the portrait below shows the next star. If 101 rises
  // to 102, the picture is of 102 while shownHeroId stays 101, and the attribute button uses 101.
  shownHeroId = heroId;
  auto row = HeroTemplateVODataCenter::GetTemplateVO(heroId);
  // Limited to the handbook, because SelectMain already passes the risen id. Looking it up again
  // would show one star too many.
  auto risen = row && curryFunc == FuncHandBook
                   ? HeroDataCenter::GetCompoundFormulaTempDataByMainMaterial(row->heroID, row->campType)
                   : nullptr;
  if (risen) row = HeroTemplateVODataCenter::GetTemplateVO(heroId = risen->heroID);
  // Id 0 is the normal way to show nothing, so it brings no error.
  if (heroId > 0 && !row)
    UIPopTipsManager::PopText(
        Str("Can't find HeroTemplateVO where heroID = ", heroId, " from formulaTemplateVO.heroID = ", heroId));
  heroBigPhoto->Owner().SetActive(static_cast<bool>(row));
  infoBtnObj->SetActive(static_cast<bool>(row));
  if (row) heroBigPhoto->SetPortrait(row, {}, 0, 0, 0);
}

void HeroCompoundPanel::ToggleMaterial(const HeroData& hero) {
  int64_t key = hero.heroServerData->key;
  // Edits a copy of the keys and hands it to RefreshInfo, so the slot learns of the change.
  auto change = [&](ChooseHeroNeedMaterialItem& slot, auto edit) {
    auto keys = slot.selectedList;
    edit(keys);
    slot.RefreshInfo(keys);
  };
  // Taking a hero out comes before all checks, so it works even if the hero has become busy or the
  // slots are full.
  if (auto* holds = SlotOf(key)) return change(*holds, [&](auto& keys) { std::erase(keys, key); });
  auto* slot = SlotFor(*hero.heroTmpl);
  // The order decides which reason the player reads: first that the hero is busy, then that all
  // slots are full, and last that no slot with room accepts it.
  if (auto why = HeroDataCenter::GetWhyBusy(hero); !why.empty())
    Tip(why);
  else if (std::ranges::all_of(materialItemArray, [](auto& one) { return one->IsFull(); }))
    Tip("immortalGarden_finish");
  else if (!slot || slot->IsFull())
    Tip("immortalGarden_noChoice");
  else
    change(*slot, [&](auto& keys) { keys.push_back(key); });
}
void HeroCompoundPanel::OnClickHero(UIChooseHeroItem* item) {
  auto hero = HeroDataCenter::GetHeroDataByHeroKey(item->data.heroKey);
  // The cell may still show a hero that has left the bag since the list was built.
  if (!hero) return;
  // The first tap picks the main hero, and a second tap on it clears everything. A main hero
  // without a recipe can't take materials, so another tap replaces it. Only then is a tapped hero
  // a material.
  if (!mainHero) return SelectMain(hero);
  if (hero == mainHero) return SelectMain(nullptr);
  if (!recipe) return SelectMain(hero);
  ToggleMaterial(*hero);
  SetListDataCompound();
}
// Takes the heroes out of a place for materials. If it is empty, the list scrolls to a hero that fits.
void HeroCompoundPanel::OnClickMateraialItem(ChooseHeroNeedMaterialItem* item) {
  // The other slots follow from the main hero's recipe, so removing it clears them too.
  if (item == materialItemArray[0]) return SelectMain(nullptr);
  if (item->selectedList.empty()) {
    for (int i = 0; i < heroSuperGrid->Count(); ++i)
      if (heroSuperGrid->GetBaseData<ItemInfo>(i).canBeCompoundMaterial) return heroSuperGrid->SelectItem(i, false, true, false);
    return;
  }
  item->RefreshInfo({});
  SetListDataCompound();
}

void HeroCompoundPanel::OnClickHandBook(Button* button) {
  auto* item = button->Owner().Get<UIChooseHeroItem>();
  if (!item || IsShown(item->data.itemId)) return;
  ShowHero(item->data.itemId);
  handBookGrid->RefreshShowingItem();  // the chosen one is marked
}

// Asks again if a hero that would be used up has a higher level than the one that gets the star.
void HeroCompoundPanel::OnClickSureBtn() {
  // Slot 0 is checked as well, but SelectMain has filled it whenever there is a recipe.
  if (!recipe || std::ranges::any_of(materialItemArray, [](auto& slot) { return !slot->IsFull(); }))
    return Tip("HeroSystem_InsufficientHero");
  // Only a strictly higher level asks: against a main hero of level 60, a material of 60 passes
  // and one of 61 asks. The main hero in slot 0 can't exceed itself, and keys without a hero are
  // skipped.
  bool hasHigher = std::ranges::any_of(materialItemArray, [&](auto& slot) {
    return std::ranges::any_of(slot->selectedList, [&](int64_t key) {
      auto hero = HeroDataCenter::GetHeroDataByHeroKey(key);
      return hero && hero->heroServerData->lv > mainHero->heroServerData->lv;
    });
  });
  if (!hasHigher) return AskForPreview();
  MUtils::ShowNotice(Get("HeroSystem_HigherLv"), Bound(this, [this] { AskForPreview(); }), [] {});
}
void HeroCompoundPanel::AskForPreview() {
  // The question may be answered after a list change has cleared the main hero, so it is checked
  // again.
  if (mainHero) HeronewCGMessage::CG_Preview_HeroDetail(2, mainHero->heroServerData->key, true);
}
void HeroCompoundPanel::OnReceiveHeroAdvancePreviewData(const Args& args) {
  auto message = args.Get<Ptr<GC_Preview_HeroDetail_Msg>>(0);
  // The player may have picked another hero since the preview was asked for. A preview that isn't
  // of the current recipe's result is dropped.
  if (!message || !mainHero || !recipe || message->showHeroDetailedList->heroId != recipe->heroID) return;
  constexpr int precious = 2;
  std::string name;
  // Looks for a material of quality 3 or more in slots where the recipe names no particular hero,
  // since only there did the player have a choice. Slot 0 is left out. If several qualify, the
  // last name stays; an empty one means that no further question is needed.
  for (auto& slot : materialItemArray)
    for (int64_t key : slot == materialItemArray[0] || slot->material.heroID ? std::vector<int64_t>() : slot->selectedList)
      if (auto hero = HeroDataCenter::GetHeroDataByHeroKey(key); hero && hero->heroTmpl->heroQuality > precious)
        name = Get(hero->heroTmpl->nameType);
  VoidDelegate send = Bound(this, [this] { SendCompoundMsg(); });
  // HeroCompoundShowPanel reads these by position, so their order must match its _OnOpen.
  OpenPanel(UIPanelDefine::UIHeroCompoundShowPanel, mainHero, message->showHeroDetailedList, name, send);
}
void HeroCompoundPanel::SendCompoundMsg() {
  if (!recipe) return;
  // This has to be asked before the request goes out, since afterwards the new form would count as
  // owned.
  resultIsNew = !RoleDataCenter::CheckHeroIsOwend(recipe->heroID);
  auto keys = [&](size_t slot) { return materialItemArray[slot]->selectedList; };
  // The handle lets OnReceiveHeroCompound tell this request from those of other screens. Slot 0,
  // the main hero, goes as the first material, and the keys must follow the order of the slots.
  raising_ = HeronewCGMessage::CG_Hero_Up_Star(1,
                                               {{.id = recipe->ID,
                                                 .material1Keys = keys(0),
                                                 .material2Keys = keys(1),
                                                 .material3Keys = keys(2),
                                                 .material4Keys = keys(3)}},
                                               true);
  composeRebackMsg.Begin(raising_);
}
void HeroCompoundPanel::OnReceiveHeroCompound(const Args& args) {
  if (!raising_.WasTaken()) return;  // another screen has asked for it, and shows it
  raising_ = {};
  auto message = args.Get<Ptr<GC_Hero_Up_Star_Msg>>(0);
  if (!message || !mainHero) return;
  // Present needs the second hero of the first entry. With fewer than two there is nothing to
  // present, so the screen resets at once.
  if (message->heroNewOldBeanList.empty() || message->heroNewOldBeanList[0].heroDetailedList.size() < 2) return OnShowHeroClose();
  // The hero with the new star may be a new one, with another key.
  if (auto hero = HeroData::Of(message->heroNewOldBeanList[0].heroDetailedList[1])) presenting_ = Present(hero);
}
// The transparent hero becomes solid. Then a form that the player has never owned may be presented; others are shown as a reward.
Routine HeroCompoundPanel::Present(Ptr<HeroData> hero) {
  constexpr float seconds = 2;
  constexpr int frames = 30;
  // Blocks closing until the animation is over.
  inputReject->SetActive(true);
  compoundEffect->Play();
  double ends = Clock::RealTime() + seconds;
  float alpha = 0.5f;
  auto model = heroBigPhoto->heroModel;  // empty if a picture is shown instead
  for (int i = 0; i < frames; ++i) {
    // Each frame closes a thirtieth of the remaining gap: 0.5 becomes about 0.517, and after 30
    // frames about 0.82. It never reaches 1 by itself, so the line after the loop sets it.
    if (model) model->SetAlpha(alpha += (1 - alpha) / frames);
    co_await NextFrame();
  }
  if (model) model->SetAlpha(1);
  // The whole takes at least two seconds at any frame rate. If the frames took 0.5 seconds, 1.5
  // are waited; if they took 3, the wait is 0.
  co_await RealSeconds(static_cast<float>(std::max(0., ends - Clock::RealTime())));
  inputReject->SetActive(false);
  // Both ways of showing the hero end in this callback, which resets the screen.
  VoidDelegate closed = Bound(this, [this] { OnShowHeroClose(); });
  if (resultIsNew && hero->heroTmpl->showBirthAction == 1)
    OpenPanel(UIPanelDefine::UIHeroComposePanel, hero, false, closed);
  else
    ShowRewards({{ItemKinds::Hero, hero->heroTmpl->heroID, 1}}, {.closed = closed, .source = heroesComposed});
}
void HeroCompoundPanel::OnShowHeroClose() {
  // Completes what SendCompoundMsg began with Begin. A reply without a hero to present comes here
  // directly.
  composeRebackMsg.Show();
  compoundEffect->Stop();
  SelectMain(nullptr);
}
void HeroCompoundPanel::OnReceiveHeroListChange() {
  // Raising a star changes the hero list itself. Without this check, that change would clear the
  // main hero before or during its presentation.
  if (raising_.IsOpen() || raising_.WasTaken() || presenting_.Running()) return;  // the hero that gets the star stays in view
  if (!mainHero) return SetListDataCompound();
  auto& row = *mainHero->heroTmpl;
  bool isHere = HeroDataCenter::GetHeroDataByHeroKey(mainHero->heroServerData->key) != nullptr;
  // If the main hero's row now leads to another recipe, the hero has changed its form and the
  // filled slots no longer apply.
  bool hasRisen = recipe && HeroDataCenter::GetCompoundFormulaTempDataByMainMaterial(row.heroID, row.campType) != recipe;
  bool isUsedUp = std::ranges::any_of(materialItemArray, [](auto& slot) { return slot->MissesOne(); });
  // A main hero that is gone or has risen clears the choice. If only a material is missing, the
  // main hero is selected again with empty material slots. Otherwise the choice stays and just the
  // list is redrawn.
  !isHere || hasRisen ? SelectMain(nullptr) : isUsedUp ? SelectMain(mainHero) : SetListDataCompound();
}

// The handbook shows heroes at their highest level and step.
void HeroCompoundPanel::OnClickHeroAttrBtn() {
  // On the other page the hero is shown as it would be right after rising, at level 1 and step 0.
  bool isBest = curryFunc == FuncHandBook;
  int level = isBest ? HeroDataCenter::GetHeroMaxLevel(shownHeroId) : 1;
  int stepLv = isBest ? HeroDataCenter::GetHeroMaxStep(shownHeroId) : 0;
  OpenPanel(UIPanelDefine::HeroAttributePanel, 1, shownHeroId, level, stepLv);
}
void HeroCompoundPanel::OnEmHelpBtnClicked() {
  UIHelpPanel::Show(Get(curryFunc == FuncHandBook ? "Help_HeroCompoundPanel_HandBook" : "Help_HeroCompoundPanel"));
}
void HeroCompoundPanel::OnClickOneKey() {
  // The next panel sends requests of its own. Without a handle this panel ignores their replies.
  raising_ = {};
  OpenPanel(UIPanelDefine::UIOneKeyCompoundPanel);
}

// The handbook: the highest quality first, in lines of four.

bool HeroDataCenter::CheckHeroIsUnLocked(int heroID) {
  auto row = HeroTemplateVODataCenter::GetTemplateVO(heroID, true);
  // Having owned one form unlocks all with the same base: if 102 was owned and shares its
  // baseheroID with 101, both are unlocked.
  return row && std::ranges::any_of(heroes->everOwned, [&](int owned) {
           auto form = HeroTemplateVODataCenter::GetTemplateVO(owned);
           return form && form->baseheroID == row->baseheroID;
         });
}

void HeroHandBookItem::Show() {
  // Each quality has colours of its own, from the top of the letters to their foot.
  constexpr std::pair<const char*, const char*> colors[] = {{"3fb710", "c7ffab"}, {"bb1efc", "fca6ff"}, {"ff7800", "ffde6a"}};
  titleLab->SetText(data.title);
  // Quality 1 takes the first pair and 3 the last. Any other value leaves the colours as they are,
  // so the array is never read out of range.
  if (data.quality >= 1 && data.quality <= std::ssize(colors)) {
    auto& [top, bottom] = colors[data.quality - 1];
    titleLab->topColor = ParseColor(top);
    titleLab->bottomColor = ParseColor(bottom);
  }
  // The last line of a quality may hold fewer heroes than there are cells, and the rest are
  // switched off.
  for (size_t i = 0; i < heroes.size(); ++i) {
    heroes[i]->Owner().SetActive(i < data.heroes.size());
    if (i >= data.heroes.size()) continue;
    heroes[i]->data = data.heroes[i];
    // The mark is set on the cell's own copy each time it is shown, which is why OnClickHandBook
    // only has to refresh the visible lines.
    heroes[i]->data.isCheck = Owner().GetInParents<HeroCompoundPanel>()->IsShown(data.heroes[i].itemId);
    heroes[i]->Show();
  }
}
void HeroCompoundPanel::SetListDataHandBook() {
  // std::greater makes the map run from the highest quality to the lowest.
  std::map<int, std::vector<ItemInfo>, std::greater<>> byQuality;
  for (auto& entry : HeroDataCenter::GetAllHandBookHeroTempListByCamp(0))
    if (auto row = HeroTemplateVODataCenter::GetTemplateVO(entry->heroID, true))
      byQuality[row->heroQuality].push_back({.itemType = ItemKinds::Hero,
                                             .itemId = row->heroID,
                                             .itemLv = HeroDataCenter::GetHeroMaxLevel(row->heroID),
                                             .sortValue = entry->order,
                                             .isGrey = !HeroDataCenter::CheckHeroIsUnLocked(row->heroID)});
  std::vector<HeroHandBookLine> lines;
  constexpr size_t inLine = 4;
  for (auto& [quality, heroes] : byQuality) {
    // Higher sortValue comes first, and equal ones keep the order of the source list.
    std::ranges::stable_sort(heroes, std::greater(), &ItemInfo::sortValue);
    // Nine heroes give lines of 4, 4 and 1, with at being 0, 4 and 8. Only the first has the
    // title.
    for (size_t at = 0; at < heroes.size(); at += inLine)
      lines.push_back({quality,
                       at == 0 ? Get(Str("heroQuality_", quality)) : "",
                       {heroes.begin() + static_cast<std::ptrdiff_t>(at),
                        heroes.begin() + static_cast<std::ptrdiff_t>(std::min(at + inLine, heroes.size()))}});
  }
  // This comes before the grid is filled, so that no cell is marked from an earlier visit.
  ShowHero(0);  // none until the player touches one
  handBookGrid->SetInfoList(lines, handBookTempObj, false, true);
}

// The last question before a hero gets its star.

void HeroCompoundShowPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  auto hero = args.Get<Ptr<HeroData>>(0);
  auto preview = args.Get<Ptr<HeroAttributeBean>>(1);
  if (!hero || !preview) return;
  heightHeroName = args.Get<std::string>(2);
  sureCallBack = args.Get<VoidDelegate>(3);
  comparison->Show(*hero->heroServerData, *preview);
  beforHeroPortrait->SetPortrait(*hero);
  afterHeroPortrait->SetPortrait(HeroTemplateVODataCenter::GetTemplateVO(preview->heroId, true), preview.get());
}
void HeroCompoundShowPanel::OnClickSureBtn() {
  // The name is empty unless a precious material would be used up; only then is there one more
  // question.
  if (heightHeroName.empty()) return Sure();
  MUtils::ShowNotice(Get("HeroCompoundPanel_tips", heightHeroName), Bound(this, [this] { Sure(); }), [] {});
}
void HeroCompoundShowPanel::Sure() {
  // The callback is taken out first, so a second press can't send the request twice, and the local
  // copy outlives the closing of the panel.
  auto go = std::exchange(sureCallBack, nullptr);
  CloseClick();
  if (go) go();
}

// The handbook as a panel of its own. A tap opens a hero, and from there the player can leaf through the others.
class HeroHandBookUI : public UIPanelCtrlBase {
 public:
  CHILD(UITabCtrl, btnTabCtrl);  // camps
  CHILD(UISuperGrid, heroSuperGrid);
  TEMPLATE(UIChooseHeroItem, heroTempObj);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    heroSuperGrid->SetCallBackFunction(this, &HeroHandBookUI::OnClickHero);
    btnTabCtrl->SelectTab(0);
  }
  void OnTabSelected(int index) {
    std::vector<ItemInfo> heroes;
    // Tabs count from 0 but camps here from 1: tab 0 lists camp 1.
    for (auto& entry : HeroDataCenter::GetAllHandBookHeroTempListByCamp(index + 1))
      heroes.push_back({.itemType = ItemKinds::Hero,
                        .itemId = entry->heroID,
                        .itemLv = HeroDataCenter::GetHeroMaxLevel(entry->heroID),
                        .isGrey = !HeroDataCenter::CheckHeroIsUnLocked(entry->heroID)});
    heroSuperGrid->SetInfoList(heroes, heroTempObj, false, true);
  }
  void OnClickHero(UIChooseHeroItem* item) {
    // ShownHero reads this index, so it has to be set before the panel opens.
    shown_ = item->nDataIndex;
    heroSuperGrid->SelectItem(shown_, false, false);
    OpenPanel(UIPanelDefine::heroStaticSHowPanel, ShownHero());
  }

 private:
  Args ShownHero() {
    auto leaf = [&](int by) -> VoidDelegate {
      // At either end there is no callback. With five heroes and shown_ at 0 the first is null,
      // and at 4 the second is.
      if (shown_ + by < 0 || shown_ + by >= heroSuperGrid->Count()) return nullptr;
      return Bound(this, [this, by] { NextOrPrev(by); });
    };
    return Args::Of(heroSuperGrid->GetBaseData<ItemInfo>(shown_).itemId, leaf(-1), leaf(1));
  }
  void NextOrPrev(int by) {
    // No range check is needed here, because ShownHero hands out a callback only for a step that
    // stays inside the list.
    shown_ += by;
    heroSuperGrid->SelectItem(shown_, false, true);
    // The open panel is updated in place and gets new callbacks, since the ends of the list depend
    // on the new position.
    if (auto* panel = uimgr->TryGetPanel(UIPanelDefine::heroStaticSHowPanel)) panel->Call("RefreshShow", Store(ShownHero()));
  }
  int shown_ = 0;
};
COMPONENT(HeroHandBookUI, UIPanelCtrlBase, OnTabSelected, OnClickHero);
PANEL(HeroHandBookUI, UIPanelDefine::heroHandBookPanel);
