#include "player/material_origin_panel.h"

#include "core/format.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/quality.h"
#include "core/text.h"
#include "player/functions.h"
#include "player/role_data_center.h"
#include "scene/game_state.h"
#include "staticdata/battle/waves.h"
#include "staticdata/shared/functions.h"

using NorvikLocalization::Get;

COMPONENT(MaterialOriginListItem, UISuperGridItemCtrl, OnGoToBtnClicked);
COMPONENT(MaterialOriginPanel, UIPanelCtrlBase);
PANEL(MaterialOriginPanel, UIPanelDefine::MaterialOriginPanel);

namespace {
std::string WaveName(int wave) {
  auto row = BattleNormalSetVODataCenter::GetTemplateVO(wave, true);
  return row ? Get(row->levelInfoName) : "";
}
// What must come first; nothing when the way is open.
std::string ClosedUntil(const std::string& panel, int page, const std::string& function) {
  if (panel == UIPanelDefine::UIFbLevelPanel) {
    auto wave = page > 0 ? BattleNormalSetVODataCenter::GetTemplateVO(page, true) : nullptr;
    auto& war = RoleDataCenter::War();
    return !wave || page <= (EnumCollection::IsNormal(*wave) ? war.maxWave : war.maxWaveEssence)
               ? ""
               : MUtils::Format(Get("WaveOpen_At"), WaveName(page));
  }
  int id = MUtils::PraseInt(function, -1);
  if (RoleDataCenter::IsFunctionOpened(id)) return "";
  auto row = NewFunctionTemplateVODataCenter::GetTemplateVO(id, true);
  if (row && row->openWave > 0)
    return MUtils::Format(Get(row->openWaveType == 1 ? "WaveOpen_After" : "WaveOpen_At"), WaveName(row->openWave));
  return MUtils::Format(Get("LevelOpen_At"), row ? row->openLv : 0);
}

// Panels that only their own feature can open; the others simply open.
struct Lead {
  const char* panel;
  int function;
  const char* how;
};
constexpr Lead leads[] = {
    {"City/ArenaPanel", 12, "Main.StartArenaScene"},
    {"City/InfiniteTowerPanel", 29, "Main.StartTowerScene"},
    {"Competition/CompetitionPanel", 0, "CompetitionDataCenter.HasDataInfo"},
    {"City/ActivityPanel", 0, "OperationActivityDataCenter.IsShowActivityBtn"},
    {"City/UILimitRecruitPanel", 72, "OperationActivityDataCenter.IsActivityOpen"},
    {"City/OperationLimitGodHeroPanel", 114, "OperationActivityDataCenter.IsActivityOpen"},
};
// The function that a page of the combined shop belongs to.
int ShopFunction(int page) {
  constexpr int functions[] = {12, 27, 47, 93, 47, 101, 106, 115, 131};
  return page >= 0 && page < static_cast<int>(std::size(functions)) ? functions[page] : functions[1];
}
}  // namespace

void MaterialOriginListItem::Show() {
  auto target = MUtils::Split(data.goTo, ",");
  panelName = target.empty() ? "" : std::string(target[0]);
  pageId = target.size() > 1 ? MUtils::PraseInt(target[1], -1) : -1;
  icon->SetImage(data.picture);
  std::string text = Get(data.obtainType);
  auto parts = MUtils::Split(text, "|");
  section->SetText(parts.empty() ? "" : std::string(parts[0]));
  way->SetText(parts.size() > 1 ? std::string(parts[1]) : "");
  auto closed = ClosedUntil(panelName, pageId, data.goToArgument);
  openCondition->SetText(closed);
  openCondition->Owner().SetActive(!closed.empty());
  goToBtn->Owner().SetActive(closed.empty());
}

void MaterialOriginListItem::OnGoToBtnClicked() {
  auto& scene = *UIPanelManagerLocal::instance;
  for (auto& lead : leads)
    if (panelName == lead.panel) {
      if (RoleDataCenter::IsFunctionOpenedAndShowTips(lead.function))
        UIPopTipsManager::PopText(Get("desID104")), NotBuiltYet(lead.how);
      return;
    }
  if (panelName == UIPanelDefine::CombineShopPanel && !RoleDataCenter::IsFunctionOpenedAndShowTips(ShopFunction(pageId))) return;
  constexpr int clubs = 47;
  if (scene.IsClubPanel(panelName) && !Main::IsInClub()) {
    if (RoleDataCenter::IsFunctionOpenedAndShowTips(clubs)) NotBuiltYet("ClubCGMessage.CG_Get_Club_Id");
    return;
  }

  auto args = pageId < 0 ? Args() : Args::Of(pageId, pageId);
  if (Main::IsInPVPCity() || (panelName == UIPanelDefine::FriendPanel && !Main::IsInCity())) {
    Main::SetChangeScenePanel(panelName, args);
    return Main::StartCityScene();
  }
  if (panelName == UIPanelDefine::FriendPanel) scene.ClearPanelWithoutMainCity();
  scene.OpenPanel(panelName, args);
  scene.ClosePanel(UIPanelDefine::MaterialOriginPanel);
}

void MaterialOriginPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  mItemId = args.Get<int>(0), mItemType = args.Get<int>(1), mItemGrade = args.Get<int>(3);
  title->SetText(Get(args.size() > 4 ? args.Get<std::string>(4) : "MaterialOriginPanel_title"));
  materialOwnedCount->Owner().SetActive(args.Get<bool>(2));
  SetData();
}
void MaterialOriginPanel::SetData() {
  auto info = GetCommonItemInfo(mItemType, mItemId, true);
  if (mItemGrade > 0) info.grade = mItemGrade;
  materialOwnedCount->SetText(MUtils::Format(Get("BackpackHoldingQuantity"), info.ownCount));
  materialName->SetText(MUtils::GetItemQualityColor(info.grade) + info.myName + "[-]");
  materialDesc->SetText(info.desc);
  info.ownCount = 0;
  materialIcon->SetInfoWithJudge(info);

  std::vector<ObtainWay> open;
  int key = obtainTemplateVO::KeyOf(static_cast<EItemType>(mItemType), mItemId);
  if (auto row = obtainTemplateVODataCenter::GetTemplateVO(key, true))
    for (auto& one : row->ways)
      if (!one.goTo.empty()) open.push_back(one);
  emptyObj->SetActive(open.empty());
  ways->SetInfoList(open, wayItem, false, true);
}
