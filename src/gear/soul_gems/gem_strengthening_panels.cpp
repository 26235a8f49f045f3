#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "engine/ui/popup_list.h"
#include "gear/soul_gems/gem_views.h"
#include "gear/soul_gems/ids.h"
#include "hero/ids.h"
#include "staticdata/static_data_center.h"
#include "ui/help_panel.h"
#include "ui/panel.h"
#include "ui/particle_effects.h"
#include "ui/progress.h"
#include "ui/purse.h"
#include "ui/tabs.h"

using NorvikLocalization::Get;
using YuHunDataCenter::Gem;

static const SoulGemConstants& Rules() { return StaticDataCenter::GetConstVO()->soulGem; }

// Strengthens a gem by using up others, whose experience it gets. Opened with its key.
class YuHunStrengtheningPanel : public UIPanelCtrlBase {
 public:
  CHILD(YuHunSlotCtrl, headIcon);
  CHILD(Label, strengthNextLv);
  CHILD(SceneObject, strengthNewAttr);  // the gem will gain another attribute
  CHILD(ProgressBar, strengthProgress);
  CHILD(Label, strengthProgressLbl);
  CHILD(YuHunAttributesCtrl, subAttrItemCtrl);
  CHILD(Label, addAttrLbl);  // the main attribute at the new level
  CHILD(Label, costItem);
  CHILD(PopupList, filterTypeLab);
  CHILD(UITabCtrl, posFilterCtl);  // all, then each position
  CHILD(UISuperGrid, YuHunGrid);
  TEMPLATE(YuHunSlotCtrl, YuHunItem);
  CHILD(UIParticleEffect, strengthEffect);

  void OnCreate() override {
    posFilterCtl->_HandleFunName = "OnPosChoose";
    YuHunGrid->SetCallBackFunction(this, &YuHunStrengtheningPanel::OnYuhunItemClick);
  }
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    YuhunKey = args.Get<int64_t>(0);
    yuhunData = YuHunDataCenter::GetYuHunByKey(YuhunKey);
    if (!yuhunData || !yuhunData->templateData) return CloseClick();
    isEffectPlayOver = isStrengMsgOver = true;
    YuHunDataCenter::ClearSelection();
    std::vector<std::string> orders;
    for (auto* name : {"StarUp", "StarDown", "LvUp", "LvDown", "Type", "GainTime"})
      orders.push_back(Get(Str("YuhunSortType_", name)));
    filterTypeLab->SetItems(orders);
    posFilterCtl->SelectTab(0);
    UpdateStatic();
    Follow(EmDataType::GC_Show_YuhunDetail_Strengthen, &YuHunStrengtheningPanel::OnReceiveStrength, false);
    Follow(EmDataType::YuhunStrengthen_StaticUpdate, &YuHunStrengtheningPanel::UpdateStatic, false);
    Follow(EmDataType::YuhunStrengthen_AttrUpdate, &YuHunStrengtheningPanel::UpdateDynamic, false);
    Follow(EmDataType::YuhunStrengthen_ListUpdate, &YuHunStrengtheningPanel::UpdateList, false);
  }
  void _OnClose() override {
    UIPanelCtrlBase::_OnClose();
    YuHunDataCenter::ClearSelection();
  }

  void OnPosChoose(int) { Relist(); }
  void OnSortChoose(int) { Relist(); }
  void OnYuhunItemClick(YuHunSlotCtrl* slot) {
    int64_t key = slot->data->serverData.yuhunKey;
    if (IsAtWork() || (!YuHunDataCenter::IsSelected(key) && !CanAddYuHunItem())) return;
    if (!YuHunDataCenter::RemoveSelection(key)) YuHunDataCenter::AddSelection(key);
    slot->Show();
    DynamicDataCenter::ReceiveSubData(EmDataType::YuhunStrengthen_AttrUpdate);
  }
  // Adds the least valuable gems to the choice until the gem would reach one more level.
  void OneKeyLaunch() {
    if (IsAtWork() || !CanAddYuHunItem()) return;
    int target = Preview().level + 1;
    bool hasAdded = false;
    auto food = YuHunDataCenter::GetAllYuHunByFilterConditions(Food());
    std::ranges::sort(food, {}, [](auto& gem) {
      auto& kind = *gem->templateData;
      auto& told = gem->serverData;
      return std::tuple(kind.starLv, told.yuhunLv, kind.id, told.getTime, told.yuhunKey);
    });
    for (auto& gem : food) {
      if (Preview().level >= target) break;
      if (gem->templateData->starLv > Rules().yuhunMaxStar) continue;
      if (YuHunDataCenter::AddSelection(gem->serverData.yuhunKey)) hasAdded = true;
    }
    if (!hasAdded) Tip("secStoneInterface60");
    DynamicDataCenter::ReceiveSubData(EmDataType::YuhunStrengthen_AttrUpdate);
    DynamicDataCenter::ReceiveData(EmDataType::YuhunStrengthen_ListUpdate);
  }
  void OnStrength() {
    if (IsAtWork()) return;
    if (YuHunDataCenter::GetSelection().empty()) return Tip("secStoneInterface61");
    if (RoleDataCenter::GetMoneyNum(ItemKinds::Silver) < YuHunDataCenter::GetSelectionNeedGold())  // may be too much for CanPay
      return ShowWhereToGet(ItemKinds::Silver);
    bool hasPrecious = std::ranges::any_of(YuHunDataCenter::GetSelection(), [](int64_t key) {
      auto gem = YuHunDataCenter::GetYuHunByKey(key);
      return gem && gem->templateData->starLv >= Rules().yuhunMaxStar;
    });
    if (!hasPrecious) return SureStrength();
    MUtils::ShowNotice(Get("secStoneInterface43"), &Owner(), "SureStrength", "CancelStrength", Get("secStoneInterface44"),
                       Get("secStoneInterface45"));
  }
  void SureStrength() {
    isEffectPlayOver = isStrengMsgOver = false;
    SendBatch();
    UIBlackPanel::ShowWithPanel(nullptr);  // blocks touches until the effect has ended
    constexpr float duration = 1.8f;
    strengthEffect->Play(duration, [this] {
      UIBlackPanel::Follow();
      isEffectPlayOver = true;
      MsgAndEffectOver();
    });
  }
  void CloseClick() override {
    if (!IsAtWork()) UIPanelCtrlBase::CloseClick();
  }
  void CancelStrength() {}
  // After a refusal, shows what the requests before it have reached. The gems that are left stay chosen.
  void Step() override {
    if (isStrengMsgOver || !feeding_.WasRefused()) return;
    isStrengMsgOver = true;
    MsgAndEffectOver();
  }
  void OnClickHelpBtn() { UIHelpPanel::Show(Get("yuhunMainProTips_4")); }

 private:
  YuHunDataCenter::GemFilter Food() const { return {.ignoreLocked = true, .ignoreYuhunKey = YuhunKey}; }
  YuHunDataCenter::Growth Preview() const { return YuHunDataCenter::GrowthBy(*yuhunData, YuHunDataCenter::GetSelectionExp()); }
  bool IsAtWork() const { return !isEffectPlayOver; }
  bool CanAddYuHunItem() const {
    int limit = Rules().yuhunLevelLimit;
    if (Preview().level < limit) return true;
    Tip(yuhunData->serverData.yuhunLv >= limit ? "full_scale_can_not_lv" : "secStoneInterface63");
    return false;
  }
  // The server takes a limited number of gems at once.
  void SendBatch() {
    sent_ = YuHunDataCenter::GetSelectionFixationnums(std::max(Rules().yuHunStrengthOnceUseMax, 1));
    feeding_ = YuhunCGMessage::CG_Strengthen_Yuhun(YuhunKey, sent_, true);
  }
  void OnReceiveStrength(const Args& args) {
    auto message = args.Get<GC_Show_YuhunDetail_Msg>(0);
    if (isStrengMsgOver || message.yuhunInfoBean.empty() || message.yuhunInfoBean[0].yuhunKey != YuhunKey) return;
    YuHunDataCenter::ClearSelection(sent_);
    if (!YuHunDataCenter::GetSelection().empty()) return SendBatch();
    isStrengMsgOver = true;
    MsgAndEffectOver();
  }
  void MsgAndEffectOver() {
    if (!isStrengMsgOver || !isEffectPlayOver) return;
    auto now = YuHunDataCenter::GetYuHunByKey(YuhunKey);
    if (!now) return CloseClick();
    auto before = std::exchange(yuhunData, now);
    if (now->serverData.yuhunLv > before->serverData.yuhunLv)
      OpenPanel(UIPanelDefine::YuHunStrengtheningSuccessUIPanel, before, now);
    else if (now->serverData.yuhunExp > before->serverData.yuhunExp)
      Tip("secStoneInterface41");
    UpdateStatic();
    if (!YuHunDataCenter::GetSelection().empty()) UpdateDynamic();
    ShowList(true);
  }

  // Shows the gem as it is now.
  void UpdateStatic() {
    headIcon->SetYuHunData(yuhunData);
    subAttrItemCtrl->SetYuHunData(*yuhunData);
    for (auto* label : {strengthNextLv.Get(), costItem.Get()}) label->Owner().SetActive(false);
    strengthNewAttr->SetActive(false);
    addAttrLbl->SetText("");
    ShowProgress();
  }
  // Shows what the chosen gems would make of it.
  void UpdateDynamic() {
    if (YuHunDataCenter::GetSelectionExp() < 1)
      return DynamicDataCenter::ReceiveSubData(EmDataType::YuhunStrengthen_StaticUpdate);
    int level = yuhunData->serverData.yuhunLv, next = Preview().level;
    for (auto* label : {strengthNextLv.Get(), costItem.Get()}) label->Owner().SetActive(true);
    strengthNextLv->SetText(Str("+", next));
    costItem->SetText(MUtils::FormatNumber(YuHunDataCenter::GetSelectionNeedGold()));
    strengthNewAttr->SetActive(
        std::ranges::any_of(Rules().yuhunUnlockPro, [&](int unlocks) { return unlocks > level && unlocks <= next; }));
    auto then = next > level ? YuHunDataCenter::GetYuHunMainProperty(*yuhunData, next) : std::vector<AddAtt>();
    addAttrLbl->SetText(then.empty() ? "" : AddAttHelper::GetAttrVal(then[0]));
    ShowProgress();
  }
  void ShowProgress() {
    auto& told = yuhunData->serverData;
    bool isFull = told.yuhunLv >= Rules().yuhunLevelLimit;
    auto row = YuHunDataCenter::GetSecStoneLvTmpl(yuhunData->templateData->starLv, isFull ? told.yuhunLv - 1 : told.yuhunLv);
    int needed = row ? row->currentLvlUpExp : 0;
    int64_t has = isFull ? needed : told.yuhunExp + YuHunDataCenter::GetSelectionExp();
    strengthProgressLbl->SetText(Str(has, "/", needed));
    strengthProgress->value = ShareOf(has, needed);
  }
  void UpdateList() {
    if (!isEffectPlayOver) return;
    auto now = YuHunDataCenter::GetYuHunByKey(YuhunKey);
    if (now && isStrengMsgOver) {  // the player may have locked it in the panel above
      yuhunData = now;
      headIcon->SetYuHunData(now);
    }
    ShowList(false);
  }
  void Relist() {
    ShowList(true);
    DynamicDataCenter::ReceiveData(EmDataType::YuhunStrengthen_ListUpdate);
  }
  void ShowList(bool fromStart) {
    using enum YuhunSortType;
    static constexpr std::array orders{StarUp, StarDown, LvUp, LvDown, Type, GainTime};
    auto filter = Food();
    filter.position = posFilterCtl->curSelect;
    auto order = orders.at(static_cast<size_t>(filterTypeLab->value));
    YuHunGrid->SetInfoList(YuHunDataCenter::FilterAndSort(filter, order), YuHunItem, false, fromStart);
  }

  int64_t YuhunKey = 0;
  std::vector<int64_t> sent_;  // the gems of the last request
  Asked feeding_;
  Gem yuhunData;  // as it was before strengthening, until the whole result is shown
  bool isStrengMsgOver = true, isEffectPlayOver = true;
};
COMPONENT(YuHunStrengtheningPanel, UIPanelCtrlBase, OnPosChoose, OnSortChoose, OneKeyLaunch, OnStrength, SureStrength,
          CancelStrength, OnClickHelpBtn);
PANEL(YuHunStrengtheningPanel, UIPanelDefine::YuHunStrengtheningPanel);

// An attribute before and after.
class YuHunStrengtheningSuccess_GridItem : public Component {
 public:
  CHILD(Label, attrNameLab);
  CHILD(Label, attrOldValLab);
  CHILD(Label, attrNewValLab);
  CHILD(SceneObject, newAttrObj);
  void ShowAttrChange(const AddAtt* before, const AddAtt& now) {
    Owner().SetActive(true);
    auto value = AddAttHelper::GetAttrVal(now);
    attrNameLab->SetText(AddAttHelper::GetAttrName(now));
    attrOldValLab->SetText(before ? AddAttHelper::GetAttrVal(*before) : value.ends_with('%') ? "0%" : "0");
    attrNewValLab->SetText((!before || now.attvalue > before->attvalue ? "[ff9c00]" : "") + value);
    newAttrObj->SetActive(!before);
  }
};
COMPONENT(YuHunStrengtheningSuccess_GridItem, Component);

// Shows what strengthening has changed. Opened with the gem before and after.
class YuHunStrengtheningSuccessPanel : public UIPanelCtrlBase {
 public:
  CHILD(YuHunSlotCtrl, yuHunSlotCtrl);
  CHILD(Label, newYuHunLv);
  CHILD(AttributeRows, attrs);
  CHILD(SceneObject, lockObj);
  CHILD(SceneObject, unLockObj);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    auto before = args.Get<Gem>(0);
    newYuHunData = args.Get<Gem>(1);
    if (!before || !newYuHunData) return CloseClick();
    oldYuHunData = before;
    newYuHunLv->SetText(Str("+", newYuHunData->serverData.yuhunLv));
    ShowAttributes();
    Follow(EmDataType::YuhunStrengthen_ListUpdate, &YuHunStrengtheningSuccessPanel::ShowLock);
    ShowLock();
  }
  void OnClickLockBtns() { YuHunDataCenter::SendMsgChangeCG_Lock_Yuhun(*newYuHunData); }

 private:
  // Main attributes are compared with the old main attributes, the others with the old others.
  void ShowAttributes() {
    auto &was = oldYuHunData->serverData, &is = newYuHunData->serverData;
    auto all = newYuHunData->Attributes();
    auto rows = attrs->Show<YuHunStrengtheningSuccess_GridItem>(all.size());
    for (size_t i = 0; i < rows.size(); ++i) {
      auto& among = i < is.mainAddAtt.size() ? was.mainAddAtt : was.assistantAddAtt;
      auto same =
          std::ranges::find_if(among, [&](auto& one) { return one.attid == all[i].attid && one.atttype == all[i].atttype; });
      rows[i]->ShowAttrChange(same == among.end() ? nullptr : &*same, all[i]);
    }
  }
  void ShowLock() {
    if (auto now = YuHunDataCenter::GetYuHunByKey(newYuHunData->serverData.yuhunKey)) newYuHunData = now;
    auto shown = *oldYuHunData;
    shown.serverData.isLock = newYuHunData->serverData.isLock;
    yuHunSlotCtrl->SetYuHunData(Make<const YuHunData>(shown));
    bool isLocked = newYuHunData->serverData.isLock == YuHunLockStausType::Lock;
    lockObj->SetActive(isLocked);
    unLockObj->SetActive(!isLocked);
  }
  Gem oldYuHunData, newYuHunData;
};
COMPONENT(YuHunStrengtheningSuccessPanel, UIPanelCtrlBase, OnClickLockBtns);
PANEL(YuHunStrengtheningSuccessPanel, UIPanelDefine::YuHunStrengtheningSuccessUIPanel);
