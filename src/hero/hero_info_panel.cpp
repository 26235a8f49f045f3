/*
 * Runs the screen of a single hero: it holds the current hero and the list of keys to leaf
 * through, and hands the hero on to the pages behind the tabs. SetDataByHeroKey is the way to
 * change the hero; it refreshes tabs, arrows and lock, and calls ShowPages, which fills the pages
 * and sets the red dots. Notices about changed data lead back to one of these two. HasPage decides
 * which tabs a hero can use, and AttributePage is the fallback because every hero has it.
 */
#include "hero/hero_info_panel.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "hero/hero_growth.h"
#include "hero/hero_messages.h"
#include "hero/hero_sharing.h"
#include "hero/ids.h"
#include "hero/lineup/common_formation.h"
#include "hero/lineup/formation_panel.h"
#include "player/functions.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "scene/guide_event.h"
#include "show/ar_viewer.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "ui/help_panel.h"
#include "ui/ids.h"
#include "ui/red_points.h"

using NorvikLocalization::Get;

COMPONENT(UIHeroInfoPanel, UIPanelCtrlBase, OnPrevBtnClicked, OnNextBtnClicked, OnHeroLockClick, OnClickHelpBtn, OnClickShareBtn,
          OnClickRoomBtn, CheckTabCanSelected, OnTabSelected, OnSlide, OnStrengthenClick, OnStepsClick, OnFatesClick);
PANEL(UIHeroInfoPanel, UIPanelDefine::HeroInfoPanel);

void UIHeroInfoPanel::OnCreate() {
  // The order must match the page constants, which serve as indexes into cellList and for
  // SelectTab.
  tabCtrl->SetTabs({{Get("HeroInfoPanel_Tab_Attributes"), attributePage->rightGroup},
                    {Get("HeroInfoPanel_Tab_Equipment"), &equipmentPage->Owner()},
                    {Get("HeroInfoPanel_Tab_SoulGems"), &yuhunPage->Owner()},
                    {Get("HeroInfoPanel_Tab_Star"), &upgradePage->Owner()},
                    {Get("HeroInfoPanel_Tab_Awaken"), &awakenPage->Owner()}});
  for (auto [dot, page] : {std::pair(upgradeRedPoint.Get(), UpgradePage), std::pair(awakenRedPoint.Get(), AwakenPage)}) {
    dot->SetParent(&tabCtrl->cellList[page]->Owner());  // the tabs move when others are hidden, and the dots move with them
    dot->position = {92, 26, 0};
  }
}

// Arguments are the tab to show, the hero's key, the sort type and the keys to leaf through. Only
// the hero has to be valid: an empty list is replaced by all heroes in the sorted order.
void UIHeroInfoPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  instance = this;
  if (args.size() > 2) CurrySortType = args.Get<HeroListSortType>(2);
  heroListCache = args.Get<std::vector<int64_t>>(3);
  if (heroListCache.empty()) {
    auto all = HeroDataCenter::GetAllHero();
    HeroDataCenter::Sort(all, CurrySortType);
    for (auto& hero : all) heroListCache.push_back(hero->heroServerData->key);
  }
  attributePage->OnFirstOpen();
  ShowGrowth(nullptr);
  SetDataByHeroKey(args.Get<int64_t>(1));
  // SetDataByHeroKey leaves curHeroData alone when the key is unknown, and _OnClose has cleared
  // it, so null here means that the hero wasn't found. The lines below read it without a test.
  if (!curHeroData) return CloseClick();
  tabCtrl->SetBtnVisable(YuhunPage, RoleDataCenter::IsFunctionOpened(Functions::YuHun));
  // Selects a page that every hero has before the wanted tab is tried, since CheckTabCanSelected
  // may turn that one down.
  tabCtrl->SelectTab(AttributePage);
  CheckTabCanSelected(args.Get<int>(0));
  Follow(EmDataType::HERO_DATA_LIST, &UIHeroInfoPanel::OnHeroDataUpdated);
  Follow(EmDataType::ArtifactData, &UIHeroInfoPanel::OnHeroDataUpdated);  // the hero's model holds it
  for (auto type : {EmDataType::ITEM_IN_SLOT, EmDataType::HERO_DEBRIS_DATA_LIST, EmDataType::PLAYERINFO})
    Follow(type, &UIHeroInfoPanel::OnBagUpdated);
  for (auto type : {EmDataType::EQUIP_IN_SLOT, EmDataType::EQUIP_REFINE_DATA, EmDataType::ORNAMENT_IN_SLOT,
                    EmDataType::YuhunStrengthen_ListUpdate})
    Follow(type, &UIHeroInfoPanel::ShowPages);
  Follow(EmDataType::HeroAdvanceLockSkill, &UIHeroInfoPanel::OnAdvancePanelOpenLockSkill, false);
  Follow(EmDataType::HeroAdvancePanelClose, &UIHeroInfoPanel::OnAdvancePanelClose, false);
  DynamicDataCenter::RemoveDataMark(EmDataType::HeroAdvancePreviewData);  // forgets the answer to an earlier request
  Follow(EmDataType::HeroAdvancePreviewData, &UIHeroInfoPanel::OnReceiveHeroAdvancePreviewData, false);
}
void UIHeroInfoPanel::_OnClose() {
  UIPanelCtrlBase::_OnClose();
  // Told while instance and curHeroData are still set.
  if (FormationPanel::instance) FormationPanel::instance->OnHeroInfoPanelClosed();
  instance = nullptr;
  // The next _OnOpen relies on this to notice a hero that doesn't exist, and ShowPages to do
  // nothing without one.
  curHeroData = nullptr;
}

void UIHeroInfoPanel::SetDataByHeroKey(int64_t heroKey) {
  auto hero = HeroDataCenter::GetHeroDataByHeroKey(heroKey);
  // An unknown key changes nothing; the hero shown before stays.
  if (!hero) return;
  curHeroData = hero;
  attributePage->SetData(hero);
  ShowPages();
  for (int page : {UpgradePage, AwakenPage}) tabCtrl->SetBtnVisable(page, HasPage(page));
  // This tab is only greyed, not hidden, so that a click on it can tell the player which level is
  // needed.
  EnableTabCtrl(YuhunPage, HasPage(YuhunPage));
  if (!HasPage(tabCtrl->curSelect)) tabCtrl->SelectTab(AttributePage);  // the hero before had one that this one lacks
  // A hero outside the list has place -1, which turns both arrows off.
  int place = PlaceInList();
  btnPrev->SetActive(place > 0);
  btnNext->SetActive(place >= 0 && place + 1 < std::ssize(heroListCache));
  bool isLocked = hero->heroServerData->lockHero == 1;
  heroLockedObj->SetActive(isLocked);
  heroUnLockObj->SetActive(!isLocked);
}
// Changes only the look of the tab. The refusal itself is in CheckTabCanSelected and
// OnTabSelected.
void UIHeroInfoPanel::EnableTabCtrl(int index, bool enable) {
  auto& cell = tabCtrl->cellList[static_cast<size_t>(index)]->Owner();
  for (auto* sprite : cell.AllBelow<Sprite>()) sprite->grey = !enable;
  for (auto* label : cell.AllBelow<Label>()) label->color = enable ? Color() : Color{0.63f, 0.63f, 0.63f};
}
// Needs curHeroData to be set. Pages other than soul gems, star and awakening are there for every
// hero.
bool UIHeroInfoPanel::HasPage(int page) const {
  auto& row = *curHeroData->heroTmpl;
  return page == YuhunPage     ? RoleDataCenter::IsOpenYuHunFunction(curHeroData->heroServerData->lv)
         : page == UpgradePage ? static_cast<bool>(HeroDataCenter::GetUpStarRecipe(row))
                               : page != AwakenPage || HeroDataCenter::GetAwakening(row);
}
void UIHeroInfoPanel::OnHeroDataUpdated() {
  // Goes before SetDataByHeroKey, so that the arrows are worked out from heroes that still exist.
  std::erase_if(heroListCache, [](int64_t key) { return !HeroDataCenter::GetHeroDataByHeroKey(key); });  // used up meanwhile
  if (HeroDataCenter::GetHeroDataByHeroKey(GetCurHeroKey()))
    SetDataByHeroKey(GetCurHeroKey());
  else
    CloseClick();  // the hero is gone
}

int UIHeroInfoPanel::PlaceInList() const {
  auto at = std::find(heroListCache.begin(), heroListCache.end(), GetCurHeroKey());
  return at == heroListCache.end() ? -1 : static_cast<int>(at - heroListCache.begin());
}
void UIHeroInfoPanel::Leaf(int by) {
  int place = PlaceInList(), next = place + by;
  // The list doesn't wrap around: one back from place 0 gives -1 and nothing happens. The test of
  // place matters too, as a hero outside the list would otherwise go from -1 to 0 and jump to the
  // first hero.
  if (place >= 0 && next >= 0 && next < std::ssize(heroListCache)) SetDataByHeroKey(heroListCache[next]);
}
void UIHeroInfoPanel::OnSlide(EmSlideDirection way) {
  // Sliding is ignored until the guide is finished. A slide to the right goes to the next hero,
  // any other to the one before.
  if (isGuideFinished()) Leaf(way == EmSlideDirection::right ? 1 : -1);
}
void UIHeroInfoPanel::OnFatesClick() {
  if (curHeroData) OpenPanel(UIPanelDefine::UIFateTriggerPanel, curHeroData);
}

// Shows at most one of the two pages; null matches neither and hides both.
void UIHeroInfoPanel::ShowGrowth(const Component* page) {
  strengthenPage->Owner().SetActive(page == strengthenPage.Get());
  advancePage->Owner().SetActive(page == advancePage.Get());
}
void UIHeroInfoPanel::OnStrengthenClick() {
  bool isOpen = strengthenPage->Owner().ActiveSelf() || advancePage->Owner().ActiveSelf();
  auto cost = heroExpTemplateVODataCenter::GetTemplateVO(curHeroData->heroServerData->lv);
  bool isStep = cost && HeroDataCenter::IsStep(*cost);
  // The button closes whichever page is open. Otherwise the hero's level chooses: the step page if
  // leaving it takes a step, else the page for plain levels.
  isOpen ? ShowGrowth(nullptr) : isStep ? ShowGrowth(advancePage.Get()) : ShowGrowth(strengthenPage.Get());
}
void UIHeroInfoPanel::OnStepsClick() {
  // Swaps the two pages. The strengthen page also calls this by name when its hero needs a step.
  strengthenPage->Owner().ActiveSelf() ? ShowGrowth(advancePage.Get()) : ShowGrowth(strengthenPage.Get());
}

void UIHeroInfoPanel::CheckTabCanSelected(int index) {
  // Soul gems have two conditions, the player's function and the hero's level, and each gives its
  // own message.
  if (index == YuhunPage) {
    if (!RoleDataCenter::IsFunctionOpenedAndShowTips(Functions::YuHun)) return;
    if (!RoleDataCenter::IsOpenYuHunFunction(curHeroData->heroServerData->lv))
      return Tip("secStoneInterface59", StaticDataCenter::GetConstVO()->soulGem.triggerLvl);
  }
  // Other pages that the hero lacks are passed over without a message, and the open tab isn't
  // selected again.
  if (index != tabCtrl->curSelect && HasPage(index)) tabCtrl->SelectTab(index);
}
void UIHeroInfoPanel::OnTabSelected(int index) {
  // HasPage is true for AttributePage with any hero, so the fallback can't be turned away in its
  // turn.
  curHeroData && !HasPage(index) ? tabCtrl->SelectTab(AttributePage) : ShowPages();
}
void UIHeroInfoPanel::OnBagUpdated() {
  // ShowPages doesn't touch the attribute page, so its costs need their own refresh.
  attributePage->RefreshCosts();
  ShowPages();
}
void UIHeroInfoPanel::ShowPages() {
  // Notices and tab changes can come in while no hero is set.
  if (!curHeroData) return;
  // Hidden pages are filled as well, so that a tab shows the right hero as soon as it is selected.
  equipmentPage->SetData(curHeroData);
  yuhunPage->SetData(curHeroData);
  upgradePage->SetData(curHeroData);
  awakenPage->SetData(curHeroData);
  strengthenPage->SetData(curHeroData);
  advancePage->SetData(curHeroData);
  using namespace CommonFormation;
  int64_t key = GetCurHeroKey();
  bool showsDots = RedPointManager::IsShowRedPoint();
  equipmentRedPoint->SetActive(showsDots &&
                               (HeroDataCenter::ChechHeroEquipMentRedPoint(key) || HeroDataCenter::HasStrongArtifact(key)));
  // Only the step dot is limited to these line-ups; the others light up for any hero.
  bool isNeeded =
      std::ranges::any_of(std::array{PVPFormationTag_ArenaNewDefense, BattleFormationTag, PVPFormationTag_MineralDefense},
                          [&](auto* tag) { return IsInDefFormationByTarget(tag, key); });
  heroSpecialLvUpRedPoint->SetActive(showsDots && isNeeded && HeroDataCenter::CouldTakeStep(*curHeroData));
  // CouldRise is asked of the page itself, so its SetData above must have run for this hero.
  upgradeRedPoint->SetActive(showsDots && upgradePage->CouldRise());
  awakenRedPoint->SetActive(showsDots && HeroDataCenter::CouldAwaken(*curHeroData));
  strengthenRedPoint->SetActive(showsDots && HeroDataCenter::CouldStrength(*curHeroData));
}

void UIHeroInfoPanel::OnClickHelpBtn() { UIHelpPanel::Show(Get("Help_HeroInfoPanel")); }
void UIHeroInfoPanel::OnClickShareBtn() { SystemDataCenter::ShareHeroInCity(GetCurHeroKey(), false); }
void UIHeroInfoPanel::OnClickRoomBtn() {
  ArGameManager::OpenGame(HeroDataCenter::GetHeroModel(*curHeroData), true, curHeroData->heroTmpl->heroID);
}
void UIHeroInfoPanel::OnHeroLockClick() {
  // Asks for the opposite of the present state: a lockHero of 0 requests a lock. The icons don't
  // change here but in SetDataByHeroKey, from the hero's data.
  HeronewCGMessage::CG_Lock_Hero(curHeroData->heroServerData->lockHero == 0, GetCurHeroKey(), true);
}

void UIHeroInfoPanel::OnReceiveHeroAdvancePreviewData(const Args& args) {
  if (!isUIActive()) return;  // a screen above has asked for it
  auto message = args.Get<Ptr<GC_Preview_HeroDetail_Msg>>(0);
  // Compares the template id, not the key: a preview of the same hero id is for a step and opens
  // the advance panel.
  if (message && curHeroData &&
      message->showHeroDetailedList->heroId == curHeroData->heroTmpl->heroID)  // otherwise the preview is for a new star
    OpenPanel(UIPanelDefine::HeroAdvancePanel, curHeroData, message->showHeroDetailedList);
}
void UIHeroInfoPanel::OnHeroAdvanced(Ptr<HeroAttributeBean> before, Ptr<HeroAttributeBean> after) {
  // The preview is closed before the success panel opens, so it doesn't stay on screen with the
  // old values.
  uimgr->ClosePanel(UIPanelDefine::HeroAdvancePanel);
  attributePage->OnHeroAdvanced();
  OpenPanel(UIPanelDefine::HeroAdvanceSuccessPanel, before, after);
}
void UIHeroInfoPanel::HeroStarUped(Ptr<HeroAttributeBean> before, Ptr<HeroAttributeBean> after) {
  // A star gained by another hero isn't shown here.
  if (after->key != GetCurHeroKey()) return;
  // OnShowHeroClose is called at once if the star page isn't in view; otherwise it is handed to
  // the success panel as its closing callback.
  if (!upgradePage->Owner().Active()) return upgradePage->OnShowHeroClose();  // the screen that has raised the star shows it
  VoidDelegate closed = Bound(this, [this] { upgradePage->OnShowHeroClose(); });
  OpenPanel(UIPanelDefine::HeroUpgradeSuccessPanel, before, after, closed);
}
