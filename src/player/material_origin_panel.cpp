/*
 * Lists the sources of an item and decides for each whether its button or a lock shows. SetData
 * looks up the item and its row of sources, drops those that lead nowhere, and hands the rest to
 * the grid, whose cells work out their own state from the player's progress. It runs on opening,
 * on resuming and after news about battles, so it has to rebuild everything from the stored
 * arguments.
 */
#include "player/material_origin_panel.h"

#include "core/format.h"
#include "core/localization.h"
#include "core/quality.h"
#include "core/text.h"
#include "player/functions.h"
#include "player/go_to.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "scene/ids.h"
#include "staticdata/battle/waves.h"
#include "staticdata/shared/functions.h"
#include "ui/ids.h"

using NorvikLocalization::Get;

COMPONENT(MaterialOriginListItem, UISuperGridItemCtrl, OnGoToBtnClicked);
COMPONENT(MaterialOriginPanel, UIPanelCtrlBase, OnClick);
PANEL(MaterialOriginPanel, UIPanelDefine::MaterialOriginPanel);

namespace {
// What the player has to reach first. Nothing: the way is open. An empty text: the tables don't say.
std::optional<std::string> ClosedUntil(const std::string& panel, int page, const std::string& function) {
  // Waves are compared with the player's furthest wave of the same difficulty: with maxWave 29,
  // normal wave 30 is closed and its name is returned as the reason. Without a page, or with one
  // that has no wave, the panel counts as open.
  if (panel == UIPanelDefine::UIFbLevelPanel) {
    auto wave = page > 0 ? BattleNormalSetVODataCenter::GetTemplateVO(page, true) : nullptr;
    if (!wave) return std::nullopt;
    auto& war = RoleDataCenter::War();
    int furthest = EnumCollection::IsElite(*wave)       ? war.maxWaveEssence
                   : EnumCollection::IsNightmare(*wave) ? war.maxHardWave
                                                        : war.maxWave;
    return page <= furthest ? std::nullopt : std::optional(Get(wave->levelInfoName));
  }
  int id = MUtils::PraseInt(function, -1);
  if (RoleDataCenter::IsFunctionOpened(id)) return std::nullopt;
  auto row = NewFunctionTemplateVODataCenter::GetTemplateVO(id, true);
  // A required wave takes precedence over a required level, so a row with both names just the
  // wave.
  if (auto wave = row && row->openWave > 0 ? BattleNormalSetVODataCenter::GetTemplateVO(row->openWave, true) : nullptr)
    return Get(row->openWaveType == 1 ? "WaveOpen_After" : "WaveOpen_At", Get(wave->levelInfoName));
  return row && row->openLv > 0 ? Get("LevelOpen_At", row->openLv) : "";
}
}  // namespace

void MaterialOriginListItem::Show() {
  // A target such as "SomePanel,12" gives the panel's name and page 12. Without a second part the
  // page is -1, which later checks treat as no wave.
  auto target = MUtils::Split(data.goTo, ",");
  panelName = target.empty() ? "" : std::string(target[0]);
  pageId = target.size() > 1 ? MUtils::PraseInt(target[1], -1) : -1;
  icon->SetImage(data.picture);
  std::string text = Get(data.obtainType);
  // The translated text holds two labels in one, divided by a bar; a missing part leaves its label
  // blank.
  auto parts = MUtils::Split(text, "|");
  section->SetText(parts.empty() ? "" : std::string(parts[0]));
  way->SetText(parts.size() > 1 ? std::string(parts[1]) : "");
  auto closed = ClosedUntil(panelName, pageId, data.goToArgument);
  // An empty reason still means closed: the lock shows, the text is blank and the button is
  // hidden. So test whether there is a value, not whether the text is empty.
  openCondition->SetText(closed.value_or(""));
  for (auto* note : {functionUnopenTip.Get(), &openCondition->Owner()}) note->SetActive(closed.has_value());
  goToBtn->Owner().SetActive(!closed);
  SetLevelInfo();
}
void MaterialOriginListItem::SetLevelInfo() {
  auto wave = panelName == UIPanelDefine::UIFbLevelPanel && pageId > 0 ? BattleNormalSetVODataCenter::GetTemplateVO(pageId, true)
                                                                       : nullptr;
  // Normal waves beyond maxWave count as not played, without asking the hook. Other difficulties
  // ask it whatever the progress.
  bool isReached = wave && (!EnumCollection::IsNormal(*wave) || pageId <= RoleDataCenter::War().maxWave);
  auto played = !wave ? std::nullopt : isReached ? playsToday(*wave) : std::optional(0);
  // The label needs a daily limit and a known count, so it stays hidden while the server hasn't
  // told the count.
  bool isCounted = wave && wave->rePlayTimes > 0 && played;
  instancePlayTimes->Owner().SetActive(isCounted);
  if (!isCounted) return;
  // With rePlayTimes 3 and one fight today it shows a green 2/3; after three fights a red 0/3.
  int left = wave->rePlayTimes - *played;
  auto text = Str(left < 1 ? "[ff1800]" : "[5eff19]", left, "[-]/", wave->rePlayTimes);
  instancePlayTimes->SetText(Get("MaterialOrigin_InstancePlayTimes", text));
}

void MaterialOriginListItem::OnGoToBtnClicked() {
  // Closes this panel only if the jump succeeded, so the player keeps the list otherwise.
  if (GoToPanel(data.goTo)) UIPanelManagerLocal::instance->ClosePanel(UIPanelDefine::MaterialOriginPanel);
}

void MaterialOriginPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  if (args.size() < 2) return Log::Error("The params should be in this way: itemId, itemType, whetherShowCount(Optional)");
  mItemId = args.Get<int>(0);
  mItemType = args.Get<int>(1);
  mItemGrade = args.Get<int>(3);
  title->SetText(Get(args.size() > 4 ? args.Get<std::string>(4) : "MaterialOriginPanel_title"));
  materialOwnedCount->Owner().SetActive(args.Get<bool>(2));
  SetData();
  // Both events may change how often a wave was fought.
  for (auto news : {EmDataType::BATTLE_FIELD_LEVEL_INFO, EmDataType::BATTLE_FIELD_WAR_INFO})
    Follow(news, &MaterialOriginPanel::SetData, false);
}
// The recruited heroes below it are old by now, so their panel closes too.
void MaterialOriginPanel::_OnClose() {
  if (uimgr->IsPanelOpen(UIPanelDefine::RecruitResultPanel)) uimgr->ClosePanel(UIPanelDefine::RecruitResultPanel);
}
void MaterialOriginPanel::SetData() {
  auto info = GetCommonItemInfo(mItemType, mItemId, true);
  // Must come before the name is set, since the grade picks its colour. A grade of 0 leaves the
  // table's grade.
  if (mItemGrade > 0) info.grade = mItemGrade;
  materialOwnedCount->SetText(Get("BackpackHoldingQuantity", info.ownCount));
  materialName->SetText(MUtils::GetHeroQualityColor(info.grade) + info.myName + "[-]");
  materialDesc->SetText(info.desc);
  // The label above already shows the owned number; it is cleared here so that the icon gets 0
  // instead.
  info.ownCount = 0;
  materialIcon->SetInfoWithJudge(info);

  std::vector<ObtainWay> open;
  int key = obtainTemplateVO::KeyOf(static_cast<EItemType>(mItemType), mItemId);
  bool isSecret = info.myName.find("???") != std::string::npos;
  auto row = isSecret ? nullptr : obtainTemplateVODataCenter::GetTemplateVO(key);
  if (!row && !isSecret) Log::Warning(Str("产出表错误 产出Id = ", key, "+物品类型", mItemType));
  if (row)
    for (auto& one : row->ways)
      if (!one.goTo.empty() && (one.goTo != UIPanelDefine::SignInPanel || isSignInShow())) open.push_back(one);
  emptyObj->SetActive(open.empty());
  ways->SetInfoList(open, wayItem, false, true);
}
