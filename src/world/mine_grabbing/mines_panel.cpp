/*
 * Shows the mines of an area page by page, together with the player's own mines. area_ and page_
 * hold the player's choice: they go into the requests, and RefreshPageMineInfo drops a reply that
 * doesn't match both. The places are first drawn as free from the static table, then the occupied
 * ones are filled with the server's data. The page is requested again after confirmed actions, on
 * resuming, and at a fixed interval until the panel closes.
 */
#include "core/localization.h"
#include "core/notices.h"
#include "core/players_words.h"
#include "core/text.h"
#include "net/player_names.h"
#include "player/shops/combine_shops.h"
#include "pvp/entrance/ids.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/buttons.h"
#include "ui/help_panel.h"
#include "ui/particle_effects.h"
#include "world/mine_grabbing/grab_mine.h"
#include "world/mine_grabbing/ids.h"
#include "world/mines/page_strip.h"

using namespace GrabMineDataCenter;
using NorvikLocalization::Get;

namespace {
// A mine of the page, free or occupied.
class SingleMineInfo : public Component {
 public:
  CHILD(UIImageCtrl, imgCtrl);
  CHILD(Label, mineName);
  CHILD(SceneObject, selfMark);
  CHILD(SceneObject, emptySign);
  CHILD(SceneObject, nbMineEffect);  // shown on the best mines
  CHILD(SceneObject, holder);        // everything about the holder
  CHILD(Label, nameLabel);
  CHILD(Label, lvLabel);
  CHILD(Label, vipLabel);
  CHILD(Label, weakenLabel);
  CHILD(Label, buffLabel);
  CHILD(Label, AddbuffLabel);
  CHILDREN(SceneObject, help, mostHelpers);
  CHILD(Label, outputLabel);

  // Puts the place back into the free state and remembers the mine for the click. It has to run
  // before SetMineInfoByServerdata, which sets neither the picture nor the mine's name and doesn't
  // make a hidden place visible.
  void SetMineInfoByLocaldata(const mineTemplateVO& row) {
    constexpr int best = 4;
    row_ = row;
    Owner().SetActive(true);
    imgCtrl->SetImage(row.pictureId);
    mineName->SetText(Get(row.name));
    nbMineEffect->SetActive(row.grade == best);
    selfMark->SetActive(false);
    holder->SetActive(false);
    emptySign->SetActive(true);
  }
  void SetMineInfoByServerdata(const MineData& mine, int addition) {
    // Whole percents; the rest is cut off: 1550 becomes 15%.
    auto percent = [](int tenThousandths) { return Str(tenThousandths / 100, "%"); };
    auto hour = StaticDataCenter::GetProduceDataByID(produceTemplateVO::HourOf(mine.time));
    holder->SetActive(true);
    emptySign->SetActive(false);
    selfMark->SetActive(mine.uid == Session::roleKey);
    nameLabel->markup = false;
    nameLabel->SetText(SystemDataCenter::CombineClubAndName(mine.name, mine.clubFlag));
    lvLabel->SetText(Str("Lv.", mine.level));
    vipLabel->SetText(Str("V", mine.viplvl));
    weakenLabel->SetText(percent(hour ? hour->fatigue : 0));
    // 10 percent per helper, as in OutputOf: 2 helpers give 20%.
    buffLabel->SetText(Str(mine.helped * 10, "%"));
    AddbuffLabel->SetText(percent(addition));
    for (int i = 0; i < mostHelpers; ++i) help[i]->SetActive(i < mine.helped);
    outputLabel->SetText(MUtils::FormatNumber(mine.outPut));
  }
  void OnMineBtnClick() { OpenPanel(UIPanelDefine::GrabMineDetailPanel, row_.ID); }

 private:
  mineTemplateVO row_;
};
COMPONENT(SingleMineInfo, Component, OnMineBtnClick);

// The player's mine in an area.
class MyMineData : public Component {
 public:
  SETTING(MineAreaType, area, MineAreaType::NormalArea);
  CHILD(UIImageCtrl, image);
  CHILD(Label, status);

  void RefreshMineInfo(const GC_Tab_Data_Msg& page) {
    constexpr int noMine = 9022009;
    // MineIn reads the stored page. That is the same one as the parameter, because
    // GetCurrentMinePageData stores a page before publishing it.
    mine_ = MineIn(area);
    auto row = mine_ ? mineTemplateVODataCenter::GetTemplateVO(mine_) : nullptr;
    image->SetImage(row ? row->LittlePicID : noMine);
    auto own = std::ranges::find(page.infoList, mine_, &MyMineInfo::mineId);
    // Without a mine, row is null, so the status says empty whatever the search has found.
    bool has = row && own != page.infoList.end();
    status->SetText(Get(!has                                       ? "GrabMine_Empty"
                        : own->status == MyMineInfo::OwnererStatus ? "GrabMine_Have_Exploited"
                                                                   : "GrabMine_Have_Assisted"));
  }
  void OnMineBtnClick() {
    if (mine_ == 0) return Tip("GrabMine_None_tips");
    OpenPanel(UIPanelDefine::GrabMineDetailPanel, mine_);
  }

 private:
  int mine_ = 0;
};
COMPONENT(MyMineData, Component, OnMineBtnClick);

// Links pass their arguments as texts.
int NumberOf(const Args& args, size_t index) {
  // The fallback of 0 for a text is harmless as a page number, because ShowPage raises it to 1.
  return args.Has<std::string>(index) ? MUtils::PraseInt(args.Get<std::string>(index), 0) : args.Get<int>(index);
}

// A page of mines. May be opened with the page and the area.
class GrabMinePanle : public UIPanelCtrlBase {
 public:
  static constexpr int places = 6;
  CHILD(SceneObject, NormalAreaButton);
  CHILD(SceneObject, GoldAreaButton);
  CHILD(SceneObject, IsGMActivityOpen);
  CHILD(Label, GMActivityOpenValue);
  CHILDREN(SingleMineInfo, mineInfoList, places);
  CHILDREN(MyMineData, mymineData, 2);
  CHILD(UISuperGrid, pageGrid);
  TEMPLATE(MineralPageItemCtrl, pageItem);
  CHILD(Sprite, moveLeftBtn);  // these scroll the page numbers
  CHILD(Sprite, moveRightBtn);
  CHILD(UIButton3, turnLeftBtn);
  CHILD(UIButton3, turnRightBtn);
  CHILD(UIParticleEffect, successEffect);
  CHILD(SceneObject, clubUp);
  CHILD(Label, clubUpTip);
  CHILD(Label, clubUpPercent);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    ShowPurse(*this);
    // Plays the effect for a mine won since the last celebration, if the detail panel hasn't done
    // so already.
    CelebrateOn(*successEffect);
    // The event and the club's bonus are known only from a page of the server, so both signs stay
    // hidden until one arrives.
    IsGMActivityOpen->SetActive(false);
    clubUp->SetActive(false);
    pageGrid->SetCallBackFunction(this, &GrabMinePanle::OnPageClicked);
    Follow(EmDataType::GetOnePageMineData, &GrabMinePanle::RefreshPageMineInfo, false);
    for (auto done : {EmDataType::Mine_KickPlayer, EmDataType::HelpMineSuccess, EmDataType::GiveUpMine,
                      EmDataType::GrabMineSettime, EmDataType::HelperGiveUpMine, EmDataType::OccupyMineSuccess})
      Follow(done, &GrabMinePanle::Ask, false);
    // Everything but the number of the gold area means the normal area. This must be set before
    // ShowPage, which limits the page to the number of pages in area_.
    area_ = NumberOf(args, 1) == static_cast<int>(MineAreaType::GoldArea) ? MineAreaType::GoldArea : MineAreaType::NormalArea;
    ShowPage(NumberOf(args, 0));
    // Fills the page at once with free mines, so the panel isn't empty while the server is being
    // asked.
    ShowPlaces();
    asking_ = AskAgain();
  }
  void _OnResume() override {
    // _OnOpen sends no request itself, and its routine waits before the first one. page_ and area_
    // are read at each attempt, so a repeated request asks for the page chosen by then.
    AskUntilTold(*this, [this] { return GetOnePageMineDataFromServer(page_, area_); });
  }
  void _OnClose() override {
    // AskAgain never ends by itself; without this it would go on asking for a page that nobody
    // sees.
    asking_.Stop();
    UIPanelCtrlBase::_OnClose();
  }
  void Step() override {
    // Tolerance at both ends, so that an arrow is already dimmed when the strip rests just short
    // of its end.
    constexpr float almost = 2;
    float offset = ScrolledBy();
    moveLeftBtn->SetAlpha(offset > almost ? 1 : dim);
    moveRightBtn->SetAlpha(offset < pageGrid->FarthestOffset() - almost ? 1 : dim);
  }
  void OnPageClicked(MineralPageItemCtrl* page) {
    ShowPage(page->data.number);
    // This request isn't kept in turning_, so it doesn't block the buttons that turn the page.
    Ask();
  }
  void OnMoveLeftBtnClick() { ScrollPages(-2); }
  void OnMoveRightBtnClick() { ScrollPages(2); }
  void OnNormalAreaClick() { ChangeArea(MineAreaType::NormalArea); }
  void OnGoldAreaClick() { ChangeArea(MineAreaType::GoldArea); }
  // The page can't be turned again before it has arrived.
  void MoveToNextPage() {
    if (!turning_.IsOpen()) Turn(page_ + 1);
  }
  void MoveToPrePage() {
    if (!turning_.IsOpen()) Turn(page_ - 1);
  }
  void OnShopBtnClick() { OpenShop(CombineShopType::MINESHOP); }
  void OnGrabInfoBtnClick() { OpenPanel(UIPanelDefine::GrabMineMessagePanel); }
  void OnHelpInfoBtnClick() { UIHelpPanel::Show(Get("GrabMineMainPanel_HelpInfo")); }

 private:
  static constexpr float dim = 0.4f;
  ScrollView& Strip() const { return *pageGrid->Owner().GetInParents<ScrollView>(); }
  // The view's offset gets more negative as the strip moves on; the changed sign gives the
  // distance from the start.
  float ScrolledBy() const { return -Strip().offset.x; }
  void ScrollPages(int pages) {
    float wanted = ScrolledBy() + static_cast<float>(pages) * pageGrid->cellWidth;
    // With cells 80 wide and 100 scrolled, two pages forward want 260, which a farthest offset of
    // 200 limits to 200; two back want -60, which becomes 0. The inner max keeps the upper bound
    // from falling below 0, as clamp needs ordered bounds.
    Strip().SpringTo({-std::clamp(wanted, 0.f, std::max(pageGrid->FarthestOffset(), 0.f)), 0});
  }
  Routine AskAgain() {
    constexpr float refreshDataTime = 40;
    for (;;) {
      co_await RealSeconds(refreshDataTime);
      Ask();
    }
  }
  void Ask() { GetOnePageMineDataFromServer(page_, area_); }
  void ChangeArea(MineAreaType area) {
    // A click on the area already shown must not throw the player back to page 1.
    if (area_ == area) return;
    area_ = area;
    ShowPage(1);
    Ask();
  }
  void Turn(int page) {
    // Checked here because ShowPage would merely limit the number: turning back from page 1 would
    // request the same page again.
    if (page < 1 || page > StaticDataCenter::GetMinePageCount(area_)) return;
    ShowPage(page);
    turning_ = GetOnePageMineDataFromServer(page_, area_);
  }
  // Shows the page's number. The old mines stay visible until the server has sent the new ones.
  void ShowPage(int page) {
    int last = StaticDataCenter::GetMinePageCount(area_);
    // With 5 pages, 9 becomes 5 and 0 becomes 1. If the area has no pages, max keeps the bounds in
    // order and page_ is 1, while both turn buttons are off.
    page_ = std::clamp(page, 1, std::max(last, 1));
    NormalAreaButton->SetActive(area_ == MineAreaType::NormalArea);
    GoldAreaButton->SetActive(area_ == MineAreaType::GoldArea);
    std::vector<MinePage> pages;
    for (int i = 1; i <= last; ++i) pages.push_back({.number = i, .isShown = i == page_});
    strip_.Show(*pageGrid, pageItem, pages);
    turnLeftBtn->SetState(page_ > 1);
    turnRightBtn->SetState(page_ < last);
  }
  void ShowPlaces() {  // shows all mines of the page as free, with the data of the tables
    // Hides all places first, since a page may have fewer mines than places.
    for (auto& place : mineInfoList) place->Owner().SetActive(false);
    for (auto& row : StaticDataCenter::GetMineDataByPageAndArea(page_, area_))
      if (auto* place = PlaceOf(*row)) place->SetMineInfoByLocaldata(*row);
  }
  SingleMineInfo* PlaceOf(const mineTemplateVO& row) const {
    // Positions count from 1, the list from 0. A position outside the page gives null, and the
    // callers skip that mine.
    return row.position >= 1 && row.position <= places ? mineInfoList[static_cast<size_t>(row.position - 1)].Get() : nullptr;
  }
  void RefreshPageMineInfo(const Args& args) {
    if (args.empty()) return;
    auto page = args.Get<GC_Tab_Data_Msg>(0);
    // The player may have turned the page since asking, and AskForOwnMines repeats the stored
    // page, which needn't be this one. Drawing such a reply would put wrong mines under the page
    // number.
    if (page.tab != page_ || page.areaId != static_cast<int>(area_)) return;
    IsGMActivityOpen->SetActive(page.addition > 0);
    GMActivityOpenValue->SetText(MUtils::Format("{0:00}%", page.addition / 100));
    // mineList holds only occupied mines, so all places are set to free first; otherwise a mine
    // that was given up would keep its last holder.
    ShowPlaces();
    for (auto& mine : page.mineList)
      if (auto row = mineTemplateVODataCenter::GetTemplateVO(mine.mineId))
        if (auto* place = PlaceOf(*row)) place->SetMineInfoByServerdata(mine, page.addition);
    for (auto& own : mymineData) own->RefreshMineInfo(page);
    int bonus = CheckClubUpCondition(page.clubMemberNum);
    // Shown only if the page names a club and its number of members has a bonus.
    clubUp->SetActive(!page.clubName.empty() && bonus != 0);
    clubUpTip->SetText(Get("GrabMine_ClubUpTip", MUtils::Literal(page.clubName), page.clubMemberNum));
    clubUpPercent->SetText(MUtils::GetPercentString(static_cast<float>(bonus)));
  }
  MineAreaType area_ = MineAreaType::NormalArea;
  int page_ = 1;
  // The last request made by turning the page. While it is open, MoveToNextPage and MoveToPrePage
  // do nothing.
  Asked turning_;
  MinePageStrip strip_;
  Routine asking_;
};
COMPONENT(GrabMinePanle, UIPanelCtrlBase, OnNormalAreaClick, OnGoldAreaClick, MoveToNextPage, MoveToPrePage, OnMoveLeftBtnClick,
          OnMoveRightBtnClick, OnShopBtnClick, OnGrabInfoBtnClick, OnHelpInfoBtnClick);
PANEL(GrabMinePanle, UIPanelDefine::GrabMinePanle);
}  // namespace
