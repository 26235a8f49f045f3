#include "core/localization.h"
#include "core/text.h"
#include "gear/ids.h"
#include "gear/soul_gems/gem_views.h"
#include "gear/soul_gems/ids.h"
#include "hero/ids.h"
#include "staticdata/static_data_center.h"
#include "ui/item_tips.h"
#include "ui/panel.h"

using NorvikLocalization::Get;
using YuHunDataCenter::Gem;
using YuHunDataCenter::GemsByPosition;

// All about a gem, and what can be done with it.
class YuHunDetailCtrl : public Component {
 public:
  CHILD(YuHunSlotCtrl, yuHunSlotCtrl);
  CHILD(YuHunAttributesCtrl, attrsGrid);
  CHILD(YuHunSuitSkillCtrl, suitSkillCtrl);
  CHILD(SceneObject, isDressedObj);
  CHILD(SceneObject, lockBtnObj);    // shown while the gem is locked
  CHILD(SceneObject, unlockBtnObj);  // shown while it isn't
  CHILD(SceneObject, putOnBtnObj);
  CHILD(SceneObject, replaceBtnObj);
  CHILD(SceneObject, takeOffBtnObj);
  CHILD(SceneObject, strengthBtnObj);

  // Shows the gem with the buttons for a hero who could wear it; 0: no hero.
  void SetDetailShow(const Gem& gem, int64_t heroKey) {
    auto worn = YuHunDataCenter::GetHeroYuHunDic(heroKey);
    SetDetailShow(gem, worn);
    targetHeroKey = heroKey;
    auto& told = gem->serverData;
    auto there = worn.find(gem->templateData->position);
    bool isEmpty = there == worn.end(), isThis = !isEmpty && there->second->serverData.yuhunKey == told.yuhunKey;
    putOnBtnObj->SetActive(heroKey > 0 && isEmpty);
    takeOffBtnObj->SetActive(isThis);
    replaceBtnObj->SetActive(!isEmpty && !isThis);
    strengthBtnObj->SetActive(told.yuhunLv < StaticDataCenter::GetConstVO()->soulGem.yuhunLevelLimit);
    isDressedObj->SetActive(told.heroKey != 0 && told.heroKey == heroKey);
    lockBtnObj->SetActive(told.isLock == YuHunLockStausType::Lock);
    unlockBtnObj->SetActive(told.isLock != YuHunLockStausType::Lock);
  }
  // Shows the gem without buttons. `worn` decides which effects of its suit are lit.
  void SetDetailShow(const Gem& gem, const GemsByPosition& worn) {
    Owner().SetActive(true);
    curryYuHunData = gem;
    yuHunSlotCtrl->SetYuHunData(gem);
    attrsGrid->SetYuHunData(*gem);
    suitSkillCtrl->ShowYuHunSuitSkill(gem->templateData->typeID, worn);
    for (auto* action :
         {&isDressedObj, &lockBtnObj, &unlockBtnObj, &putOnBtnObj, &replaceBtnObj, &takeOffBtnObj, &strengthBtnObj})
      (*action)->SetActive(false);
  }

  void OnClickPutOnBtn() {
    YuhunCGMessage::CG_Dress_Yuhun(targetHeroKey, {Key()}, true);
    Close();
  }
  void OnClickTakeOffBtn() {
    YuhunCGMessage::CG_Unsnatch_Yuhun(curryYuHunData->serverData.heroKey, {Key()}, true);
    Close();
  }
  void OnClickLockBtn() { YuHunDataCenter::SendMsgChangeCG_Lock_Yuhun(*curryYuHunData); }
  void OnClickStrengthBtn() {
    OpenPanel(UIPanelDefine::YuHunStrengtheningPanel, Key());
    Close();
  }

 private:
  int64_t Key() const { return curryYuHunData->serverData.yuhunKey; }
  void Close() { CallAbove(*this, "CloseClick", {}); }
  Gem curryYuHunData;
  int64_t targetHeroKey = 0;
};
COMPONENT(YuHunDetailCtrl, Component, OnClickPutOnBtn, OnClickTakeOffBtn, OnClickLockBtn, OnClickStrengthBtn);

// Shows a gem beside the one that the hero wears in the same position. Opened with the gem, the hero's key and, for another
// player's gem, all gems of its hero.
class YuHunDetailPanel : public UIPanelCtrlBase {
 public:
  CHILD(YuHunDetailCtrl, detailPanel1);
  CHILD(YuHunDetailCtrl, detailPanel2);
  SETTING(float, apart, 340);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    curryYuHunData = args.Get<Gem>(0);
    targetHeroKey = args.Get<int64_t>(1);
    isForeign = args.Has<GemsByPosition>(2);
    allYuHun = args.Get<GemsByPosition>(2);
    if (!curryYuHunData || !curryYuHunData->templateData) return CloseClick();
    RefreshDetialShow();
    if (!isForeign) Follow(EmDataType::YuhunStrengthen_ListUpdate, &YuHunDetailPanel::RefreshDetialShow);
  }
  void OnClickOutside() {
    if (!IsLearningAboutGems()) CloseClick();
  }

 private:
  void RefreshDetialShow() {
    int64_t key = curryYuHunData->serverData.yuhunKey;
    if (auto now = YuHunDataCenter::GetYuHunByKey(key); now && !isForeign) curryYuHunData = now;
    isForeign ? detailPanel1->SetDetailShow(curryYuHunData, allYuHun)
              : detailPanel1->SetDetailShow(curryYuHunData, targetHeroKey);
    auto worn = isForeign ? GemsByPosition() : YuHunDataCenter::GetHeroYuHunDic(targetHeroKey);
    auto there = worn.find(curryYuHunData->templateData->position);
    bool compares = there != worn.end() && there->second->serverData.yuhunKey != key;
    if (compares) detailPanel2->SetDetailShow(there->second, targetHeroKey);
    detailPanel2->Owner().SetActive(compares);
    detailPanel1->Owner().position.x = compares ? -apart : 0;
    detailPanel2->Owner().position.x = apart;
  }
  Gem curryYuHunData;
  int64_t targetHeroKey = 0;
  GemsByPosition allYuHun;
  bool isForeign = false;
};
COMPONENT(YuHunDetailPanel, UIPanelCtrlBase, OnClickOutside);
PANEL(YuHunDetailPanel, UIPanelDefine::YuHunDetailUIPanel);

// Gems of one kind differ in their attributes. So the details are those of the player's own gem, whose key stands in `param`.
DETAILS(Yuhun, [](auto& reward, auto* source) {
  auto gem = YuHunDataCenter::GetYuHunByKey(MUtils::Parse<int64_t>(reward.param).value_or(0));
  if (gem) MUtils::OpenOver(source, UIPanelDefine::YuHunDetailUIPanel, Args::Of(gem, int64_t{0}, GemsByPosition()));
});

// Shows a gem that was drawn. Opened with the gem, a title, and true if the player can't lock it.
class YuHunShowPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, title);
  CHILD(Label, yuhunName);
  CHILD(Label, desc);
  CHILD(YuHunSlotCtrl, yuhunIcon);
  CHILD(YuHunAttributesCtrl, attrs);
  CHILD(SceneObject, lockObj);
  CHILD(Sprite, lockSp);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    UIPanelManagerLocal::instance->ClosePanel(UIPanelDefine::YuHunSelectTypePanel);
    yuhunData = args.Get<Gem>(0);
    locking_.Stop();
    if (!yuhunData || !yuhunData->templateData) return CloseClick();
    title->SetText(args.Get<std::string>(1));
    lockObj->SetActive(!args.Get<bool>(2));
    attrs->SetYuHunData(*yuhunData);
    auto suit = SecStoneTypeTemplateVODataCenter::GetTemplateVO(yuhunData->templateData->typeID, true);
    yuhunName->SetText(suit ? Get(suit->typeName) : "");
    desc->SetText(suit ? Get(suit->twoDescribe) + "\n" + Get(suit->fourDescribe) : "");
    ShowLock();
  }
  void OnLock() {
    if (!locking_.Running()) locking_ = ChangeLock();
  }

 private:
  Routine ChangeLock() {
    auto before = yuhunData;
    auto changed = *yuhunData;
    changed.serverData.isLock = IsLocked() ? YuHunLockStausType::UnLock : YuHunLockStausType::Lock;
    yuhunData = Make<const YuHunData>(changed);
    ShowLock();
    bool isChanged = co_await YuHunDataCenter::SendMsgChangeCG_Lock_Yuhun(*before);
    if (isChanged) co_return;
    yuhunData = before;
    ShowLock();
  }
  bool IsLocked() const { return yuhunData->serverData.isLock == YuHunLockStausType::Lock; }
  void ShowLock() {
    yuhunIcon->SetYuHunData(yuhunData);
    lockSp->spriteName = IsLocked() ? "ty_suotou2_btn" : "ty_suotou1_btn";
  }
  Gem yuhunData;
  Routine locking_;
};
COMPONENT(YuHunShowPanel, UIPanelCtrlBase, OnLock);
PANEL(YuHunShowPanel, UIPanelDefine::YuHunShowPanel);
