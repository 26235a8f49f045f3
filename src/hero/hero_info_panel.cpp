#include "hero/hero_info_panel.h"

#include "hero/hero_messages.h"

COMPONENT(UIHeroInfoPanel, UIPanelCtrlBase, OnPrevBtnClicked, OnNextBtnClicked, OnHeroLockClick);
PANEL(UIHeroInfoPanel, UIPanelDefine::HeroInfoPanel);

void UIHeroInfoPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  instance = this;
  heroListCache = args.Get<std::vector<int64_t>>(3);
  if (heroListCache.empty())
    for (auto& hero : HeroDataCenter::GetAllHero()) heroListCache.push_back(hero->heroServerData->key);
  attributePage->OnFirstOpen();
  SetDataByHeroKey(args.Get<int64_t>(1));
  if (!curHeroData) return CloseClick();
  Follow(EmDataType::HERO_DATA_LIST, &UIHeroInfoPanel::OnHeroDataUpdated);
  Follow(EmDataType::ITEM_IN_SLOT, &UIHeroInfoPanel::OnBagUpdated);
  Follow(EmDataType::PLAYERINFO, &UIHeroInfoPanel::OnBagUpdated);
  DynamicDataCenter::RemoveDataMark(EmDataType::HeroAdvancePreviewData);  // an old one is of no interest
  Follow(EmDataType::HeroAdvancePreviewData, &UIHeroInfoPanel::OnReceiveHeroAdvancePreviewData, false);
}
void UIHeroInfoPanel::_OnClose() {
  UIPanelCtrlBase::_OnClose();
  instance = nullptr;
  curHeroData = nullptr;
}

void UIHeroInfoPanel::SetDataByHeroKey(int64_t heroKey) {
  auto hero = HeroDataCenter::GetHeroDataByHeroKey(heroKey);
  if (!hero) return;
  curHeroData = hero;
  attributePage->SetData(hero);
  int place = PlaceInList();
  btnPrev->SetActive(place > 0);
  btnNext->SetActive(place >= 0 && place + 1 < std::ssize(heroListCache));
  bool isLocked = hero->heroServerData->lockHero == 1;
  heroLockedObj->SetActive(isLocked);
  heroUnLockObj->SetActive(!isLocked);
}
void UIHeroInfoPanel::OnHeroDataUpdated() {
  if (HeroDataCenter::GetHeroDataByHeroKey(GetCurHeroKey()))
    SetDataByHeroKey(GetCurHeroKey());
  else
    CloseClick();  // it is gone
}

int UIHeroInfoPanel::PlaceInList() const {
  auto at = std::find(heroListCache.begin(), heroListCache.end(), GetCurHeroKey());
  return at == heroListCache.end() ? -1 : static_cast<int>(at - heroListCache.begin());
}
void UIHeroInfoPanel::Leaf(int by) {
  int place = PlaceInList(), next = place + by;
  if (place >= 0 && next >= 0 && next < std::ssize(heroListCache)) SetDataByHeroKey(heroListCache[next]);
}
void UIHeroInfoPanel::OnHeroLockClick() {
  HeronewCGMessage::CG_Lock_Hero(curHeroData->heroServerData->lockHero == 0, GetCurHeroKey(), true);
}

void UIHeroInfoPanel::OnReceiveHeroAdvancePreviewData(const Args& args) {
  auto message = args.Get<Ptr<GC_Preview_HeroDetail_Msg>>(0);
  if (message && curHeroData)
    uimgr->OpenPanel(UIPanelDefine::HeroAdvancePanel, Args::Of(curHeroData, message->showHeroDetailedList));
}
void UIHeroInfoPanel::OnHeroAdvanced(Ptr<HeroAttributeBean> before, Ptr<HeroAttributeBean> after) {
  uimgr->ClosePanel(UIPanelDefine::HeroAdvancePanel);
  uimgr->OpenPanel(UIPanelDefine::HeroAdvanceSuccessPanel, Args::Of(before, after));
}
