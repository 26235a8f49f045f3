/*
 * Shows the hall of the palace with its guests and their joint bonuses, and greets a hero who can
 * newly live there. UIHaremPanel asks the server on opening and after news of a game or gift, and
 * draws when Show_Harem_Info comes in; a click on an unlocked guest opens that guest's own screen.
 * GetNewHaremHeroPanel works apart from it: it adds up the guest's skills for a card, and a click
 * sends a spark to the palace in the city before the card closes.
 */
#include "city/ids.h"
#include "city/scene_ui_panel.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "gear/palace/ids.h"
#include "gear/palace/palace.h"
#include "guidance/functions/function_panels.h"
#include "scene/background_drag.h"
#include "staticdata/battle/heroes.h"
#include "staticdata/shared/attributes.h"
#include "staticdata/shared/bonus_names.h"
#include "ui/ask_until_told.h"
#include "ui/super_grid.h"

using namespace HaremDataCenter;
using NorvikLocalization::Get;

// One guest in the hall's grid. Locked guests are listed as well, under a mask, and the panel
// answers a click on them with a tip.
class HaremItemData : public UISuperGridCell<SingleHaremData> {
 public:
  CHILD(UITextureCtrl, bgtexture);
  CHILD(Label, nameLabel);
  CHILD(Label, fitNumLabel);
  CHILD(SceneObject, unactiveMask);
  void Show() override {
    bgtexture->SetTexture(data.haremdata->treasure);
    auto hero = HeroTemplateVODataCenter::GetTemplateVO(data.haremdata->heroID, true);
    nameLabel->SetText(hero ? Get(hero->nameType) : "");
    fitNumLabel->SetText(data.fitNum);
    unactiveMask->SetActive(!data.isUnlock);
  }
};
COMPONENT(HaremItemData, UISuperGridItemCtrl);

// The hall of the palace: its guests, and what all of them together add to the heroes.
class UIHaremPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, interactLabel);
  CHILD(Label, attackLabel);
  CHILD(Label, hpLabel);
  CHILD(Label, physicLabel);
  CHILD(Label, magicLabel);
  CHILD(UISuperGrid, grid);
  TEMPLATE(HaremItemData, itemPerfab);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    grid->SetCallBackFunction(this, &UIHaremPanel::OnGuestClicked);
    // The handler that draws is in place before RefreshdatafromServer asks, so the answer finds
    // it.
    Follow(EmDataType::Show_Harem_Info, &UIHaremPanel::Show_Harem_Info, false);
    for (auto news : {EmDataType::Harem_Interact, EmDataType::Harem_Award})
      Follow(news, &UIHaremPanel::RefreshdatafromServer, false);
    RefreshdatafromServer();
  }
  void OnGuestClicked(HaremItemData* guest) {
    if (guest->data.isUnlock)
      OpenPanel(UIPanelDefine::UIHaremSinglePanel, guest->data.haremdata->heroID);
    else
      Tip("Harem_unHaveHaremTips");
  }

 private:
  // Draws nothing itself: after a game or gift the hall keeps its old numbers until the answer
  // leads to Show_Harem_Info.
  void RefreshdatafromServer() {
    AskUntilTold(*this, [] { return HaremCGMessage::CG_Show_Harem_Info(true); });
  }
  void Show_Harem_Info() {
    interactLabel->SetText(Str(InteractionsLeft(), '/', Rules().interactionTimes));
    using namespace HeroAttributes;
    const std::pair<Label*, int> gains[] = {
        {attackLabel, Attack}, {hpLabel, HP}, {physicLabel, PhyDefense}, {magicLabel, MagDefense}};
    for (auto& [label, type] : gains) label->SetText(Str('+', GetTotal(type)));
    grid->SetInfoList(GetGuests(), itemPerfab);
  }
};
COMPONENT(UIHaremPanel, UIPanelCtrlBase);
PANEL(UIHaremPanel, UIPanelDefine::UIHaremPanel);

// Greets a hero who can live in the palace from now on, and shows where that is.
class GetNewHaremHeroPanel : public FunctionCardPanel {
 public:
  void _OnOpen(const Args& args) override {
    auto hero = HeroTemplateVODataCenter::GetTemplateVO(args.Get<int>(0), true);
    auto guest = HaremTemplateVODataCenter::GetTemplateVO(args.Get<int>(0), true);
    // A hero missing from either table can't be presented, so the card closes before anything is
    // read from them.
    if (!hero || !guest) return ClosePanel();
    // Kinds keep the order in which they first occur. Skills (1, 10), (2, 5), (1, 20) become (1,
    // 30), (2, 5); a type of 0 or less is an unused entry and adds nothing.
    std::vector<std::pair<int, int>> gains;  // skills of one kind count together
    for (auto& skill : guest->skills) {
      auto same = std::ranges::find(gains, skill.type, &std::pair<int, int>::first);
      if (same != gains.end())
        same->second += skill.parameter;
      else if (skill.type > 0)
        gains.emplace_back(skill.type, skill.parameter);
    }
    std::string text;
    for (auto [type, value] : gains) text += Str(text.empty() ? "" : ",  ", MUtils::GetBonusText(type, value));
    Present(hero->piture, Get(hero->nameType), text);
  }
  void OnClick() override {
    // Further clicks during the flight would start a second spark.
    if (isFlying_) return;
    constexpr int palace = 95;
    // The card can open where there is no city scene or no such building. The target is then null
    // and the view stays where it is.
    auto* building = SceneUIPanel::instance ? SceneUIPanel::instance->GetBuilding(palace) : nullptr;
    // The palace stands at the city's edge. The flying spark would leave the screen if the view didn't move there.
    if (auto& view = UIScreenBackgroundDrag::instance; building && view) view->AutoMove({building->Owner().WorldPosition().x, 0});
    // The card closes from the callback and not right here, as the spark is still flying when Fly
    // returns.
    Fly(building ? &building->Owner() : nullptr, nullptr, [this] { ClosePanel(); });
  }
};
COMPONENT(GetNewHaremHeroPanel, FunctionCardPanel);
PANEL(GetNewHaremHeroPanel, UIPanelDefine::GetNewHaremHeroPanel);
