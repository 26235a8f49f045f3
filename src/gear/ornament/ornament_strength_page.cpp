/*
 * Lets the player choose up to five ornaments as material and uses them up to raise another one.
 * The page's chosen_ holds the keys of the materials; the list panel edits its own copy and hands
 * it back on OK, while automatic choice and deletion change chosen_ directly. After each such
 * change the page refreshes, and ShowOrnament fills the places from chosen_ before it works out
 * cost, levels and stats from them. Strengthen plays the effects first, then sends the request and
 * clears the choice if the server accepts it.
 */
#include "gear/ornament/ornament_strength_page.h"

#include "core/format.h"
#include "core/localization.h"
#include "core/notices.h"
#include "player/role_data_center.h"
#include "staticdata/static_data_center.h"
#include "ui/flight.h"
#include "ui/purse.h"

using namespace OrnamentDataCenter;
using NorvikLocalization::Get;

COMPONENT(UIOrnamentStrengthItem, Component, OnDeleteClick);
COMPONENT(UIOrnamentStrengthChooseItem, UISuperGridItemCtrl);
COMPONENT(UIOrnamentStrengthChooseListPanel, Component, OnBtnOKClicked, OnBtnCancelClicked);
COMPONENT(OrnamentStrengthPanel, Component, OnPreEquipBtnClicked, OnNextEquipBtnClicked, OnOpenOrnamentListClicked,
          OnDeleteOrnamentClicked, OnAutoAddClicked, OnQiangHuaClicked);

void UIOrnamentStrengthItem::SetBaseData(Ptr<OrnamentDataInfo> ornament) {
  ornamentData = std::move(ornament);
  bool isTaken = ornamentData != nullptr;
  for (auto* part : {&suipianImg->Owner(), &lblEnhanceLev->Owner(), &lblStarLev->Owner(), deleteSuiPianImg.Get()})
    part->SetActive(isTaken);
  addSuiPianImg->SetActive(!isTaken);
  if (!isTaken) return;
  auto& told = ornamentData->OrnamentBagInfo;
  suipianImg->SetInfo(told.itemId, ItemKinds::ornaments);
  moveImg->SetImage(ornamentData->ornamentsTempVO->piture);
  moveImg->Owner().SetActive(false);  // only shown while it flies
  lblEnhanceLev->SetText(Str("Lv.", told.lv));
  lblStarLev->SetText(told.refinelv);
}
void UIOrnamentStrengthItem::PlayItemStrengthEffect(SceneObject& target) {
  if (!ornamentData) return;
  strengthEffect->Play();
  flight_ = PlayItemStrengthAnimation(&target);
}
// Half a second after the place's own effect has started, copies of the hidden picture set out
// from this place towards the target.
Routine UIOrnamentStrengthItem::PlayItemStrengthAnimation(Handle<SceneObject> target) {
  constexpr float DelayAniPlayTime = 0.5f;
  co_await Seconds(DelayAniPlayTime);
  MoveToTargetAnimation::SendCopies(moveImg->Owner(), Owner().WorldPosition(), target);
}
// Hands itself to the page above, which finds the key to remove through this place's ornamentData.
void UIOrnamentStrengthItem::OnDeleteClick() { CallAbove(*this, "OnDeleteOrnamentClicked", Store(this)); }

void UIOrnamentStrengthChooseItem::Show() {
  auto& told = data.data->OrnamentBagInfo;
  iconctrl->SetInfo(told.itemId, ItemKinds::ornaments);
  lblName->SetText(NameOf(*data.data->ornamentsTempVO));
  lblEnhanceLev->SetText(Str("Lv.", told.lv));
  lblStarLev->SetText(told.refinelv);
  lblExp->SetText(data.data->CalculateProvideExp());
  toggle->SetActive(data.have);
}

// Works on a copy of the page's choice, so Cancel leaves that choice as it was.
void UIOrnamentStrengthChooseListPanel::Open(int64_t target, std::vector<int64_t> chosen) {
  target_ = target;
  chosen_ = std::move(chosen);
  Owner().SetActive(true);
  grid->SetCallBackFunction(this, &UIOrnamentStrengthChooseListPanel::CalculateChoosedItemCount);
  UpdateGridUI(true);
}
void UIOrnamentStrengthChooseListPanel::UpdateGridUI(bool fromTheStart) {
  list_.clear();
  for (auto& ornament : GetShiPingsNotEquipExceptKey(target_))
    list_.push_back({ornament, std::ranges::find(chosen_, ornament->Key()) != chosen_.end()});
  // Chosen ornaments come first and both groups keep their order: A, B, C, D with B and D chosen
  // becomes B, D, A, C.
  std::ranges::stable_partition(list_, &OrnamentStrengthChooseItemData::have);
  // Drops keys whose ornaments are no longer offered. Otherwise they would still count towards the
  // limit of five and be handed back on OK without being visible.
  std::erase_if(chosen_,
                [&](int64_t key) { return std::ranges::none_of(list_, [&](auto& one) { return one.data->Key() == key; }); });
  grid->SetInfoList(list_, chooseItem, false, fromTheStart);
  lblNoMaterial->Owner().SetActive(list_.empty());
  ShowExp();
}
void UIOrnamentStrengthChooseListPanel::CalculateChoosedItemCount(UIOrnamentStrengthChooseItem* item) {
  auto& tapped = list_[static_cast<size_t>(item->nDataIndex)];
  // At the limit a tap can still remove a chosen ornament, but not add another.
  if (!tapped.have && std::ssize(chosen_) >= most) return MUtils::ShowNoticeWithoutCancel(Get("Ornament_MaxChoose_FiveItems"));
  tapped.have = !tapped.have;
  int64_t key = tapped.data->Key();
  tapped.have ? chosen_.push_back(key) : void(std::erase(chosen_, key));
  // The list is shown again without being rebuilt or sorted, so a tapped ornament keeps its
  // position until the next UpdateGridUI.
  grid->SetInfoList(list_, chooseItem);
  ShowExp();
}
void UIOrnamentStrengthChooseListPanel::ShowExp() {
  int exp = 0;
  for (auto& one : list_)
    if (one.have) exp += one.data->CalculateProvideExp();
  lblChoosedExp->SetText(exp);
}
void UIOrnamentStrengthChooseListPanel::OnBtnOKClicked() {
  // Closed before the callback, so that the page's refresh finds the list inactive and doesn't
  // rebuild it.
  Close();
  choosedItemEvent(chosen_);
}

// Adds up the filled places, not chosen_, so the places must be up to date. Materials that give
// 120 and 80 experience make 200, which is both the gain and the price in silver.
int OrnamentStrengthPanel::TotalMoney() const {
  int money = 0;
  for (auto& item : useItems) money += item->ornamentData ? item->ornamentData->CalculateProvideExp() : 0;
  return money;
}
// An ornament that no longer exists counts as being at its limit, but without a notice. This stops
// the button handlers before they work with a stale key.
bool OrnamentStrengthPanel::IsAtLimit() const {
  auto ornament = GetShiPingByKey(Key());
  if (!ornament) return true;
  bool isAtLimit = ornament->OrnamentBagInfo.lv >= MaxLevel(ornament->ornamentsTempVO->grade, RoleDataCenter::Info().lv);
  if (isAtLimit) MUtils::ShowNoticeWithoutCancel(Get("OrnamentEnhanceReachMax"));
  return isAtLimit;
}
void OrnamentStrengthPanel::SetStrengthOrnaments(std::vector<int64_t> chosen) {
  chosen_ = std::move(chosen);
  Refresh();
}
void OrnamentStrengthPanel::OnOpenOrnamentListClicked() {
  if (IsAtLimit()) return;
  if (GetShiPingsNotEquipExceptKey(Key()).empty()) return Tip("Ornament_Strength_NoOrnamentsNotEquip");
  ornamentListPanel->Open(Key(), chosen_);
}
void OrnamentStrengthPanel::OnDeleteOrnamentClicked(UIOrnamentStrengthItem* item) {
  if (!item->ornamentData) return;
  std::erase(chosen_, item->ornamentData->Key());
  Refresh();
}
void OrnamentStrengthPanel::OnAutoAddClicked() {
  if (IsAtLimit()) return;
  constexpr int plain = 2;
  auto all = GetSPLessQualityNotEquipExceptKey(plain, Key());
  if (all.empty()) return Tip("Ornament_Strength_NoOrnaments");
  chosen_.clear();
  // Replaces the earlier choice with the first ornaments found, at most as many as there are
  // places; fewer are fine.
  for (auto& ornament : all | std::views::take(useItems.size())) chosen_.push_back(ornament->Key());
  Refresh();
}
void OrnamentStrengthPanel::OnQiangHuaClicked() {
  if (IsAtLimit()) return;
  if (chosen_.empty()) return Tip("Ornament_Strength_NoMaterials");
  // While a run is under way, further touches are ignored, so the same materials aren't sent
  // twice.
  if (!strengthening_.Running() && CanPay({ItemKinds::Silver, 0, TotalMoney()})) strengthening_ = Strengthen();
}
Routine OrnamentStrengthPanel::Strengthen() {
  constexpr float DelayAniPlayTime = 1.12f, DelaySendMsgToServerTime = 2, longest = 3;
  // The key and the choice are copied because the page could change while the routine waits.
  int64_t key = Key();
  auto materials = chosen_;
  auto blocked = ForceInputCtrl::ShowForceInputPanel("", longest);
  for (auto& item : useItems) item->PlayItemStrengthEffect(icon->Owner());
  co_await Seconds(DelayAniPlayTime);
  strengthEffect->Play();
  // The remaining 0.88 seconds after the first 1.12, so the request goes out 2 seconds after the
  // start.
  co_await Seconds(DelaySendMsgToServerTime - DelayAniPlayTime);
  // Input is given back before the wait for the server, whose answer may take longer than the
  // effects.
  blocked = nullptr;
  bool isTaken = co_await OrnamentCGMessage::CG_Streng_Ornaments(key, materials, true);
  if (isTaken) SetStrengthOrnaments({});  // the materials are used up, even if the list doesn't show it yet
}

void OrnamentStrengthPanel::Opened() {
  // A run that still waits for its effects must not go on after the page has been opened for
  // another ornament.
  strengthening_.Stop();
  strengthEffect->Stop();  // it belonged to another ornament
  chosen_.clear();
  ornamentListPanel->Close();
  ornamentListPanel->choosedItemEvent = Bound(this, &OrnamentStrengthPanel::SetStrengthOrnaments);
}
void OrnamentStrengthPanel::ShowOrnament(const OrnamentsInfo& told, const OrnamentsTemplateVO& kind) {
  auto isGone = [&](int64_t key) {  // used up, or worn in the meantime
    auto ornament = GetShiPingByKey(key);
    return !ornament || ornament->IsWorn();
  };
  // Must happen before the places are filled: the remaining keys close up without gaps, and places
  // beyond them are emptied with null.
  std::erase_if(chosen_, isGone);
  for (size_t i = 0; i < useItems.size(); ++i)
    useItems[i]->SetBaseData(i < chosen_.size() ? GetShiPingByKey(chosen_[i]) : nullptr);
  if (ornamentListPanel->Owner().ActiveSelf()) ornamentListPanel->UpdateGridUI();

  // TotalMoney reads the places, so this has to follow the loop that fills them.
  int highest = MaxLevel(kind.grade, RoleDataCenter::Info().lv), gain = TotalMoney();
  constexpr int anyPlayer = std::numeric_limits<int>::max();  // levels beyond the player's present limit are shown too
  // The levels to be gained, from the experience held plus the gain: an ornament at level 3 that
  // Grown takes to level 5 shows "Lv.+2".
  int levels = gain > 0 ? Grown(kind, told.lv, told.exp + gain, anyPlayer).level - told.lv : 0;
  bool isHighest = told.lv >= StaticDataCenter::GetConstVO()->gear.upperLimit;  // the last level that any ornament can reach
  // The row of the next level holds the experience needed for it. At the last level there is no
  // next one, so the ornament's own row is used. Without a row the text is empty and both bars
  // stand at 0.
  auto next = StaticDataCenter::GetOrnamentsUpTemplateData(kind.grade, isHighest ? told.lv : told.lv + 1);
  lbltOrnamentLev->SetText(Str("Lv.", told.lv, "/", highest));
  lblOrnamentLevTo->SetText(levels > 0 ? Str("Lv.+", levels) : "");
  lblOrnamentExp->SetText(next ? Str(told.exp + gain, "/", next->exp) : "");
  // The first bar shows the present experience and the second adds the gain. With 30 held, 50 to
  // gain and 100 needed, the bars show 30 and 80 of 100, and the text reads "80/100".
  expSlider->value = next ? ShareOf(told.exp, next->exp) : 0;
  expSliderTo->value = next ? ShareOf(told.exp + gain, next->exp) : 0;
  ShowStats(property, [&](auto& stat) {
    // The growth per level times the levels gained: a stat that grows by 5 shows 10 more for two
    // levels. Stats that this kind doesn't raise give an empty text.
    int value = stat.At(kind, told.lv), more = kind.*stat.up * levels;
    if (kind.*stat.up == 0 || (value == 0 && more == 0)) return std::string();
    return more == 0 ? stat.Text(value) : Str(stat.Text(value), " [5eff19]+ ", stat.Text(more), "[-]");
  });
  lblConsumeYinLiang->SetPrice({ItemKinds::Silver, 0, gain});
  // Compared with the player's present limit, not the absolute one, so both buttons can work again
  // once the player's level has raised it.
  btnQiangHua->SetInteractable(told.lv < highest);
  btnOneKeyAddMaterial->SetInteractable(told.lv < highest);
}
