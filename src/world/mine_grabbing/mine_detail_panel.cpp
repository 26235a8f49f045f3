/*
 * Shows one mine with its holder, helpers and income, and sends what the player wants to do there.
 * _OnOpen draws the mine from the static table and asks the server for the rest; each accepted
 * answer replaces mine_ in RefreshOneMineInfo and is drawn by Show. The buttons that act on the
 * mine send a request but leave mine_ as it is: a confirming event or a refusal makes the panel
 * ask again. Between answers Step counts the holding time locally. Whether the player may take
 * another mine is judged by the stored page, not by mine_.
 */
#include "core/localization.h"
#include "core/notices.h"
#include "core/players_words.h"
#include "core/text.h"
#include "core/time.h"
#include "engine/clock.h"
#include "net/player_names.h"
#include "staticdata/gear/items.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/images.h"
#include "ui/panel.h"
#include "ui/particle_effects.h"
#include "world/mine_grabbing/grab_mine.h"
#include "world/mine_grabbing/ids.h"

using namespace GrabMineDataCenter;
using NorvikLocalization::Get;

namespace {
// One row of the helper list. The panel fills the same rows again after each answer, so a row
// keeps its own copy of the helper for the click that may follow.
class SingleHelperInfo : public Component {
 public:
  CHILD(SceneObject, selfMark);
  CHILD(Label, nameLabel);
  CHILD(Label, vipLabel);
  CHILD(Label, powerLabel);  // what the helper has earned
  CHILD(Sprite, removeBtnUsp);

  void SetHelpInfo(const HelperData& helper, int mineId, bool isOwner) {
    helper_ = helper;
    mineId_ = mineId;
    isOwner_ = isOwner;
    selfMark->SetActive(helper.uid == Session::roleKey);
    // Players choose these names, so markup is switched off before the text is set; otherwise
    // codes in a name could change how it is drawn.
    nameLabel->markup = false;
    nameLabel->SetText(SystemDataCenter::CombineClubAndName(helper.name, helper.clubFlag));
    vipLabel->SetText(Str("V", helper.vipLvl));
    powerLabel->SetText(helper.outPut);
    // For others the button is only dimmed. It still takes clicks, and OnKickBtnClick then
    // explains who may do this.
    removeBtnUsp->SetAlpha(isOwner ? 1 : 0.5f);
  }
  void OnKickBtnClick() {
    if (!isOwner_) return Tip("GrabMineMainPanel_OnlyOwnerKickHelper");
    MUtils::ShowNotice(
        Get("GrabMineMainPanel_IsConfirmToKickHelper", MUtils::Literal(helper_.name)),
        [who = helper_.uid, mine = mineId_] {
          // The ids were copied when the question was opened, because the row may show another
          // helper by the time the player confirms. After a refusal the mine is requested again,
          // as the list may be out of date.
          MineCGMessage::CG_Mine_Kick(who, mine, true).IfRefused([mine] { GetSingleMineDataFromServer(mine); });
        },
        nullptr);
  }

 private:
  HelperData helper_;
  int mineId_ = 0;
  bool isOwner_ = false;
};
COMPONENT(SingleHelperInfo, Component, OnKickBtnClick);

// One mine, and what can be done there. Opened with its id.
class GrabMineDetailPanel : public UIPanelCtrlBase {
 public:
  CHILD(UIImageCtrl, imgCtrl);
  CHILD(Label, mineName);
  CHILD(SceneObject, freeSign);
  CHILD(SceneObject, holder);  // everything about the holder
  CHILD(SceneObject, SelfMark);
  CHILD(Label, NameLabel);
  CHILD(Label, VipLabel);
  CHILD(Label, FightLabel);
  CHILD(Label, TiedLabel);  // how much weaker the holder is by now
  CHILD(Label, ContinueTimeLabel);
  CHILD(Label, RewardLabel);
  CHILD(Label, RewardDescLabel);
  CHILD(Label, NowRewardLabel);
  CHILD(Label, CanGrabRewardLabel);
  CHILD(Label, GrabRewardRateLabel);
  CHILD(SceneObject, EmptyHelperSign);
  CHILDREN(SingleHelperInfo, grabHelperList, mostHelpers);
  CHILD(SceneObject, btnGrabEmpty);
  CHILD(SceneObject, btnGrab);
  CHILD(SceneObject, grabHelpBtn);
  CHILD(SceneObject, cancelBtn);
  CHILD(Sprite, timeSetBtn);
  CHILD(Label, cancelLabel);
  CHILD(SceneObject, costRoot);
  CHILD(UIImageCtrl, costImg);
  CHILD(Label, costLabel);
  CHILD(Label, helperDesc);
  CHILD(Label, wholeDesc);
  CHILD(UIParticleEffect, successEffect);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    row_ = mineTemplateVODataCenter::GetTemplateVO(args.Get<int>(0), true);
    if (!row_) return;
    auto coin = coinTemplateVODataCenter::GetTemplateVO(row_->cost.kind);
    imgCtrl->SetImage(row_->pictureId);
    mineName->SetText(Get(row_->name));
    costImg->SetImage(coin ? coin->piture : 0);
    costLabel->SetText(row_->cost.count);
    auto first = StaticDataCenter::GetTemplateVOByAreaId(MineAreaType::NormalArea);
    wholeDesc->SetText(Get("GrabMineDetail_Tips_GrabCostAndGet", first ? first->cost.count : 0, ""));
    // helpproduce is in hundredths of a percent: 1000 is shown as 10%.
    helperDesc->SetText(Get("GrabMineDetail_Tips_helperDesc", Str(StaticDataCenter::GetConstVO()->world.helpproduce / 100, "%")));
    ShowPurse(*this);
    // Forgets the mine shown before, so that its holder doesn't appear under the new name. Until
    // the answer arrives the mine counts as neither free nor held, and Show hides the buttons for
    // taking, helping and leaving.
    mine_.reset();
    Show();
    // The panel subscribes before it asks, so that even a quick answer finds its receiver.
    Follow(EmDataType::GetOneMine_Data, &GrabMineDetailPanel::RefreshOneMineInfo, false);
    // These confirmations carry too little to redraw the mine, so they lead to a new request.
    // Taking a mine is handled separately, because it also plays the effect.
    for (auto done : {EmDataType::Mine_KickPlayer, EmDataType::HelpMineSuccess, EmDataType::GiveUpMine,
                      EmDataType::HelperGiveUpMine, EmDataType::GrabMineSettime})
      Follow(done, &GrabMineDetailPanel::Ask, false);
    Follow(EmDataType::OccupyMineSuccess, &GrabMineDetailPanel::Occupied, false);
    Ask();
  }
  // Shows how long the mine has been held. Each full minute adds to its output, so the server is asked for the new amounts.
  void Step() override {
    if (!mine_ || mine_->uid == 0 || !isUIActive()) return;
    // exchange stores the new second and returns the old one, so the label is written only when
    // the second changes, not in every frame.
    int time = static_cast<int>(held_.Passed() / 1000), before = std::exchange(shownTime_, time);
    if (time == before) return;
    ContinueTimeLabel->SetText(MUtils::GetTimeString(static_cast<float>(time)));
    // Comparing whole minutes also works if a slow frame skips the exact moment: from 118 to 121
    // seconds the minute goes from 1 to 2.
    if (time / 60 != before / 60) Ask();
  }
  void OnGragEmptyClick() {
    if (MayTake()) LookAfter(MineCGMessage::CG_Mine_Occupy(row_->ID, true));
  }
  void OnGrabBtnClick() {
    if (!MayTake()) return;
    // Comes after the checks, so a click that fails them leaves the flag alone, and before the
    // request, so the callback is in place when the duel starts.
    AwaitDuel();
    LookAfter(MineCGMessage::CG_Mine_Loot(row_->ID, true));
  }
  void OnHelpMineActionClick() {
    if (mine_ && mine_->helperList.size() >= mostHelpers) return Tip("GrabMineDetail_ShowTips_helpersIsFull");
    // Helping has no price, so unlike the two ways of taking a mine it checks only HasRoom.
    if (HasRoom()) LookAfter(MineCGMessage::CG_Mine_Help(row_->ID, true));
  }
  // Asks for confirmation, and shows what the player has earned so far.
  void OnCancelBtnClick() {
    if (!mine_) return;
    // One button serves owners and helpers. Being in the helper list decides which request is sent
    // and whose earnings are shown.
    auto* helper = Helper();
    MUtils::ShowNotice(
        Str(Get("GrabMineDetail_IsConfirmToGiveUp"), "\n\n",
            Get("GrabMineDetail_Earned", helper ? helper->outPut : mine_->outPut)),
        [isHelper = helper != nullptr, mine = row_->ID] {
          // Works with the copied isHelper, because the pointer leads into mine_, which an answer
          // may replace while the question is still open.
          auto asked = isHelper ? MineCGMessage::CG_Mine_Helper_GiveUp(mine, true) : MineCGMessage::CG_Mine_GiveUp(mine, true);
          asked.IfRefused([mine] { GetSingleMineDataFromServer(mine); });
        },
        nullptr);
  }
  void OnTimeSetBtnClick() {
    // The button is only grey for others and still takes clicks, so the reason is told here. A
    // mine that hasn't been loaded yet is treated like an empty one.
    if (!mine_ || mine_->uid == 0) return Tip("GrabMineDetail_Tips_SetTimeWithEmpty");
    if (!IsOwner()) return Tip("GrabMineDetail_Tips_SetTimeWithOwner");
    OpenPanel(UIPanelDefine::GrabMineSetTimePanel, *mine_, row_->pictureId);
  }

 private:
  void Ask() {
    // The request may be repeated later, when the panel already shows another mine. The comparison
    // with row_ then yields an empty Asked instead of asking for the old mine.
    AskUntilTold(*this, [this, mine = row_] { return mine == row_ ? GetSingleMineDataFromServer(mine->ID) : Asked(); });
  }
  void LookAfter(Asked asked) {  // if the request is refused, another player may have been faster: requests the mine again
    asked.IfRefused(Bound(this, [this] { Ask(); }));
  }
  void Occupied() {
    CelebrateOn(*successEffect);
    Ask();
  }
  // uid 0 means a free mine, which must not count as the player's own even if roleKey were 0.
  bool IsOwner() const { return mine_ && mine_->uid != 0 && mine_->uid == Session::roleKey; }
  // The result points into mine_ and is valid only until the next answer replaces it.
  const HelperData* Helper() const {
    if (!mine_) return nullptr;
    auto helper = std::ranges::find(mine_->helperList, Session::roleKey, &HelperData::uid);
    return helper == mine_->helperList.end() ? nullptr : &*helper;
  }
  bool HasRoom() const {
    // A mine where the player helps counts as well, since infoList holds both kinds. Before the
    // first page has arrived MineIn gives 0, so the request is sent and may be refused.
    if (MineIn(row_->areaid) == 0) return true;
    Tip("GrabMineDetail_ShowTips_HaveOwnMine", AreaName(row_->areaid));
    return false;
  }
  // The price is checked first, and room only if that succeeds, so the player isn't shown two
  // obstacles at once.
  bool MayTake() const { return CanTake(*row_) && HasRoom(); }
  void RefreshOneMineInfo(const Args& args) {
    if (args.empty()) return;
    auto mine = args.Get<GC_Mine_Data_Msg>(0);
    if (!row_ || mine.mineId != row_->ID) return;  // the reply belongs to a mine that was shown before
    mine_ = std::move(mine);
    // The server sends seconds, held_ counts milliseconds. The product is made in 64 bits, because
    // 32 bits would overflow after about 24 days.
    held_ = int64_t{1000} * mine_->time;
    // Must follow the new time. If it stayed at 0 while the mine had been held for 90 seconds,
    // Step would see a new minute and ask again at once.
    shownTime_ = mine_->time;
    // The stored page still lists this mine as the player's, but the answer names him neither as
    // owner nor as helper. Without a new page HasRoom would go on refusing him other mines in this
    // area.
    if (MineIn(row_->areaid) == row_->ID && !IsOwner() && !Helper()) AskForOwnMines();
    Show();
  }

  void Show() {
    // isHeld is false both for a free mine and before the answer. Where the difference matters,
    // mine_ is tested as well.
    bool isHeld = mine_ && mine_->uid != 0, isIn = IsOwner() || Helper();
    size_t helpers = isHeld ? mine_->helperList.size() : 0;
    // Runs over the rows, not the helpers, so unused rows are hidden and a list longer than
    // mostHelpers can't lead past the last row.
    for (size_t i = 0; i < grabHelperList.size(); ++i) {
      grabHelperList[i]->Owner().SetActive(i < helpers);
      if (i < helpers) grabHelperList[i]->SetHelpInfo(mine_->helperList[i], row_->ID, IsOwner());
    }
    EmptyHelperSign->SetActive(helpers == 0);
    btnGrabEmpty->SetActive(mine_ && !isHeld);
    btnGrab->SetActive(isHeld && !isIn);
    grabHelpBtn->SetActive(isHeld && !isIn && helpers < mostHelpers);
    cancelBtn->SetActive(isIn);
    timeSetBtn->grey = !IsOwner();
    cancelLabel->SetText(Get(IsOwner() ? "GrabMineDetail_GiveUp" : "GrabMineDetail_Leave"));
    costRoot->SetActive(mine_ && !isIn);
    SelfMark->SetActive(IsOwner());
    ShowHolder(isHeld);
  }
  void ShowHolder(bool isHeld) {
    freeSign->SetActive(mine_ && !isHeld);
    holder->SetActive(isHeld);
    // A free mine is treated as held for 0 seconds, so the player sees what it would yield at the
    // start.
    auto hour = StaticDataCenter::GetProduceDataByID(produceTemplateVO::HourOf(isHeld ? mine_->time : 0));
    auto hours = produceTemplateVODataCenter::Rows();
    if (!hour && !hours.empty()) hour = hours.back();  // after the last hour of the table, its row stays valid
    if (!hour) return;
    // Comes before the return, because the income is shown for free mines too.
    SetProduceInfo(*hour, isHeld);
    if (!isHeld) return;
    NameLabel->markup = false;
    NameLabel->SetText(SystemDataCenter::CombineClubAndName(mine_->name, mine_->clubFlag));
    VipLabel->SetText(mine_->viplvl > 0 ? Str("V", mine_->viplvl) : "");
    ContinueTimeLabel->SetText(MUtils::GetTimeString(static_cast<float>(mine_->time)));
    FightLabel->SetText(Weakened(mine_->fightPower, *hour));
    TiedLabel->SetText(hour->fatigue > 0 ? Get("GrabMineDetail_FightLabel", static_cast<float>(hour->fatigue) / 100) : "");
    NowRewardLabel->SetText(mine_->outPut);
    CanGrabRewardLabel->SetText(mine_->caRob);
    GrabRewardRateLabel->SetText(Get("GrabMineDetail_NowRewardLabel", mine_->outPut != 0 ? hour->rob / 100 : 0));
  }
  // Shows the income per minute and the bonuses in it.
  void SetProduceInfo(const produceTemplateVO& hour, bool isHeld) {
    // Percent per helper. It must match the 0.1 per helper in OutputOf, or the text would
    // contradict the income above it.
    constexpr int each = 10;
    auto& page = grabbing->CurrentMineMsg;
    // For a free mine time, helpers and addition are all 0, so OutputOf drops the club's bonus as
    // well. A missing page counts as no event and no club.
    int time = isHeld ? mine_->timeAddition : 0, helpers = isHeld ? static_cast<int>(mine_->helperList.size()) : 0;
    int addition = isHeld && page ? page->addition : 0, club = page ? CheckClubUpCondition(page->clubMemberNum) : 0;
    RewardLabel->SetText(
        Get("GrabMineDetail_RewardPerMinute", OutputOf(*row_, hour.produceunittimenum, helpers, addition, club, time)));
    const std::pair<const char*, int> gains[] = {{"GrabMineDetail_time_addition", time},
                                                 {"GrabMineDetail_Ownhelper_addition", helpers * each},
                                                 {"GrabMineDetail_OperateActivity_addition", addition / 100}};
    std::array<std::string, std::size(gains)> why;
    bool has = false;
    // Gains of 0 stay empty, and the comma is set only before a gain that follows another. With
    // time 0, 2 helpers and addition 1500, the first text is empty, the second tells 20 and the
    // third 15 after a comma.
    for (size_t i = 0; i < why.size(); ++i)
      if (auto [key, percent] = gains[i]; percent > 0) {
        why[i] = Str(has ? " , " : "", Get(key, percent));
        has = true;
      }
    RewardDescLabel->SetText(has ? MUtils::Format("（{0} {1} {2}）", why[0], why[1], why[2]) : "");
  }
  Row<mineTemplateVO> row_;
  std::optional<GC_Mine_Data_Msg> mine_;
  Elapsed held_;       // how long the present holder has had the mine
  int shownTime_ = 0;  // the number of seconds on the screen
};
COMPONENT(GrabMineDetailPanel, UIPanelCtrlBase, OnGragEmptyClick, OnGrabBtnClick, OnHelpMineActionClick, OnCancelBtnClick,
          OnTimeSetBtnClick);
PANEL(GrabMineDetailPanel, UIPanelDefine::GrabMineDetailPanel);
}  // namespace
