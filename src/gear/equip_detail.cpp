/*
 * Fills the cards that describe a piece of equipment or an artifact, and sends the wearing
 * requests that their buttons stand for. The type of the first argument decides in _OnOpen which
 * pair of cards is used; the second card shows the chosen thing and the first one the worn thing,
 * if there is one to compare. RefreshDetail stores the thing and the hero, and the button handlers
 * later act on just these stored pointers. Each handler ends in the card's handle, which leads to
 * OnDetailClick, so the panel closes before its own callback runs. Suit bonuses depend on
 * foreignWearer, which has to be set before a foreign hero's piece is opened.
 */
#include "gear/equip_detail.h"

#include "core/format.h"
#include "core/localization.h"
#include "core/text.h"
#include "gear/artifact/ids.h"
#include "hero/hero_attributes.h"
#include "hero/ids.h"
#include "player/equip_queries.h"
#include "staticdata/static_data_center.h"
#include "ui/attribute_icon.h"
#include "ui/item_tips.h"
#include "ui/purse.h"

using NorvikLocalization::Get;

COMPONENT(SuitEquipItem, Component, OnClick);
COMPONENT(UIEquipSuitPanel, Component);
COMPONENT(EquipmentDetailPanel, Component, OnTuoxiaClick, OnReplaceClick, OnDiaoluoClick, OnChuanShangClick, OnArtifactBtnClick);
COMPONENT(UIEquipDetailPanel, UIPanelCtrlBase);
PANEL(UIEquipDetailPanel, UIPanelDefine::UIEquipDetailPanel);

// Key 0 means no hero, so it doesn't match even while a foreign hero is set.
static bool IsForeign(int64_t heroKey) {
  return heroKey != 0 && foreignWearer.hero && foreignWearer.hero->heroServerData->key == heroKey;
}
static void OpenDetails(const SceneObject* source, const Args& args) {
  MUtils::OpenOver(source, UIPanelDefine::UIEquipDetailPanel, args);
}
// For a piece that the player owns, the details also show who wears it.
DETAILS(EquipmentAndDebris, [](auto& reward, auto* source) {
  // rewardId is first looked up among the player's own pieces. If none is found, the number itself
  // is passed on, and ShowPieces builds a piece from it as a template id.
  auto owned = BagDataCenter::GetEquipById(reward.rewardId);
  OpenDetails(source, owned ? Args::Of(owned) : Args::Of(reward.rewardId));
});

bool SuitEquipItem::SetInfo(int equipId, bool isFragment, int64_t heroKey) {
  equipmentID = equipId;
  worn_ = nullptr;
  // A foreign hero's pieces aren't in the player's bag, so they come from foreignWearer and are
  // wrapped in a new EquipDataInfo that OnClick can open.
  if (IsForeign(heroKey)) {
    for (auto& piece : foreignWearer.pieces)
      if (piece.equipId == equipId) worn_ = Make<EquipDataInfo>(piece);
  } else {
    // Without the test for 0, a call for no hero would match pieces in the bag whose own heroKey
    // is 0, and count them as worn.
    for (auto& piece : BagDataCenter::GetEquipsInBag())
      if (heroKey != 0 && piece->equipBagInfo.heroKey == heroKey && piece->equipBagInfo.equipId == equipId) worn_ = piece;
  }
  iconctrl->SetInfo(equipId, ItemKinds::EquipmentAndDebris);
  // For a fragment each piece of the suit counts as present, so none is marked as missing and the
  // caller lights all the bonuses.
  bool has = isFragment || worn_;
  objHaveInSuit->SetActive(!has);
  return has;
}
// A worn piece opens as itself, a lacking one just by its id.
void SuitEquipItem::OnClick() { OpenDetails(&Owner(), worn_ ? Args::Of(worn_) : Args::Of(equipmentID)); }

void UIEquipSuitPanel::OpenEquipSuitPanel(const EquipDataInfo& equip, const Ptr<HeroData>& hero) {
  auto& kind = *equip.equipTemplateVO;
  bool isFragment = kind.fragment == 0;  // a fragment's id is the piece's id with two more digits
  // The integer division cuts off the two extra digits: fragment 1234501 leads to the suit of
  // piece 12345.
  auto suit = StaticDataCenter::GetSuitTempByEquipID(isFragment ? kind.equipID / 100 : kind.equipID);
  Owner().SetActive(static_cast<bool>(suit));
  if (!suit) return;
  lblSuitName->SetText(Get(suit->namelange));
  // If there is no hero to count for, wearer becomes 0 and SetInfo finds nothing, so for a whole
  // piece all four are marked as missing.
  auto& counted = equip.equipBagInfo.key == 0 && foreignWearer.hero ? foreignWearer.hero : hero;
  int64_t wearer = equip.IsWorn() ? equip.equipBagInfo.heroKey : counted ? counted->heroServerData->key : 0;
  int has = 0;
  for (size_t i = 0; i < suitEquipList.size(); ++i) has += suitEquipList[i]->SetInfo(suit->equipid[i], isFragment, wearer);

  size_t line = 0;
  auto show = [&](auto& bonuses, size_t count, int pieces) {
    for (size_t i = 0; i < count; ++i, ++line) {
      auto& bonus = bonuses[i];
      lblDes[line]->Owner().SetActive(bonus.attribute != 0);
      lblValue[line]->Owner().SetActive(bonus.attribute != 0);
      bonusIcon[line]->Owner().SetActive(bonus.attribute != 0);
      MUtils::AddAttrIcon(&bonusIcon[line]->Owner(), bonus.attribute);
      bool reached = has >= pieces;
      lblDes[line]->SetText(AttributeName(bonus.attribute));
      lblDes[line]->color = reached ? ParseColor("ffd535") : ParseColor("808080");
      lblValue[line]->SetText("+" + bonus.value);
      lblValue[line]->color = reached ? Color() : ParseColor("808080");
    }
  };
  show(suit->two, 1, 2);
  show(suit->three, 2, 3);
  show(suit->four, 4, 4);
}

// Exactly one of the two stored things may be set, since the button handlers test both. With a
// null piece the handlers send nothing, and the card's texts stay as they were.
void EquipmentDetailPanel::RefreshDetail(Ptr<EquipDataInfo> equipment, Ptr<HeroData> hero, int btn1, int btn2) {
  equipDataInfo = equipment;
  artifactDataInfo = nullptr;
  heroData = hero;
  if (artifactBtn) artifactBtn->SetActive(false);
  if (!equipment) return;
  auto& kind = *equipment->equipTemplateVO;
  icon->SetInfo(kind.equipID, ItemKinds::EquipmentAndDebris);
  nameLabel->SetText(NameOf(kind));
  type->SetText(Get("Bag_EquipmentType") + " " + Get(Str("equipment", static_cast<int>(kind.equipType))));

  using namespace HeroAttributes;
  lines_ = 0;
  struct Line {
    EmHeroAttributes attribute;
    const char* name;
    int value;
  };
  for (auto& [attribute, name, value] :
       std::initializer_list<Line>{{Attack, "Id_HeroInfo_Attack", kind.attack},
                                   {HP, "Id_HeroInfo_HP", kind.hp},
                                   {PhyDefense, "Id_HeroInfo_Armor", kind.armor},
                                   {MagDefense, "Id_HeroInfo_magicResistance", kind.magicResistance},
                                   {TDAttack, "Id_HeroInfo_TDAttack", kind.TDattack}}) {
    // Skipped attributes leave no gap. With attack 120, HP 0 and armor 30, the first two lines are
    // used and lines_ is 2; the loop below hides the others, and Arrange reckons with the two.
    if (value <= 0) continue;
    auto& line = *porpertys[lines_++];
    line.Show(attribute, Str("+", value));
    line.lblAtt->SetText(Get(name));
  }
  for (auto i = static_cast<size_t>(lines_); i < porpertys.size(); ++i) porpertys[i]->Owner().SetActive(false);
  equipSuitPanel->OpenEquipSuitPanel(*equipment, hero);
  int64_t wearerKey = equipment->equipBagInfo.heroKey;
  // A foreign wearer is taken from foreignWearer instead of being looked up by key among the
  // player's heroes.
  auto wearer = IsForeign(wearerKey) ? foreignWearer.hero : HeroDataCenter::GetHeroDataByHeroKey(wearerKey);
  heroIcon->Owner().SetActive(hero && wearer);
  if (hero && wearer) heroIcon->SetPortrait(*wearer);
  SetBottomButtons(btn1, btn2);
}

void EquipmentDetailPanel::RefreshDetail(Ptr<ArtifactDataInfo> artifact, Ptr<HeroData> hero, int btn1, int btn2) {
  artifactDataInfo = artifact;
  equipDataInfo = nullptr;
  heroData = hero;
  if (!artifact) return;
  auto& kind = *artifact->artifactTempVO;
  auto& told = artifact->artifactBagInfo;
  ShowArtifact(*icon, kind, told.artifactGrade);
  nameLabel->SetText(Get(kind.artifactName));
  type->SetText(ArtifactDataCenter::GetArtifactSkillDes(kind, told.artifactGrade));
  // The attributes that the five elements raise.
  constexpr int names[] = {1, 15, 3, 11, 12};
  lines_ = static_cast<int>(porpertys.size());
  for (int i = 0; i < lines_; ++i) {
    int element = i + 1, level = artifact->Level(element);
    int value = level > 0 ? ArtifactDataCenter::GetAttrValue(told.artifactId, level, told.artifactGrade, element) : 0;
    porpertys[static_cast<size_t>(i)]->Show(static_cast<EmHeroAttributes>(names[i]), "+" + MUtils::FormatNumber(value));
  }
  // This has to happen before SetBottomButtons, because Arrange keeps room for each part that is
  // still active.
  equipSuitPanel->Owner().SetActive(false);
  heroIcon->Owner().SetActive(false);
  if (artifactBtn) artifactBtn->SetActive(true);
  SetBottomButtons(btn1, btn2);
}

void EquipmentDetailPanel::SetBottomButtons(int btn1, int btn2) {
  SetButton(*button1, btn1);
  // The second button can't stand alone: a negative btn1 hides the whole grid, so btn2 is dropped
  // too. Arrange comes last because it needs to know whether the grid shows.
  SetButton(*button2, btn1 < 0 ? None : btn2);
  buttonGrid->Owner().SetActive(btn1 >= 0);
  buttonGrid->Reposition();
  Arrange();
}
void EquipmentDetailPanel::SetButton(Button& button, int action) {
  button.Owner().SetActive(action >= 0);
  // An action beyond PutOn, such as OfTemplate, shows the button but leaves the handler and label
  // that it already has.
  if (action < TakeOff || action > PutOn) return;
  // The order must match the enum Action, whose value is the index. Action 2, WhereToGet, gets
  // OnDiaoluoClick and the text EquipDetailPanel_btn02.
  constexpr void (EquipmentDetailPanel::*does[])() = {&EquipmentDetailPanel::OnTuoxiaClick, &EquipmentDetailPanel::OnReplaceClick,
                                                      &EquipmentDetailPanel::OnDiaoluoClick,
                                                      &EquipmentDetailPanel::OnChuanShangClick};
  button.clicked = Bound(this, does[action]);
  if (auto* label = button.Owner().GetBelow<Label>()) label->SetText(Get(Str("EquipDetailPanel_btn0", action)));
}
// From the top down: the head, a line for each attribute, the suit, the buttons.
void EquipmentDetailPanel::Arrange() {
  constexpr int head = 178, line = 46, edge = 24;
  // With three lines, a suit panel 200 high and no buttons, height starts at 178 + 138 = 316. The
  // suit takes 208 and is placed 316 + 104 = 420 below the widget's position, and the background
  // ends up 524 + 24 = 548 high.
  int height = head + line * lines_;
  for (auto* part : {&equipSuitPanel->Owner(), &buttonGrid->Owner()}) {
    if (!part->ActiveSelf()) continue;
    int room = part->Get<Widget>()->height + 8;
    part->position.y = widget->Owner().position.y - static_cast<float>(height + room / 2);
    height += room;
  }
  widget->height = height + edge;
}

// Key 0 takes the artifact off. The change is announced before the request goes out, and a refusal
// calls EquipmentStays. Callers must have checked heroData.
void EquipmentDetailPanel::Equip(int64_t artifactKey) {
  HeroDataCenter::EquipmentWillChange(*heroData->heroServerData);
  ArtifactCGMessage::CG_Equip_Artifact(heroData->heroServerData->key, artifactKey).IfRefused(HeroDataCenter::EquipmentStays);
}
void EquipmentDetailPanel::OnArtifactBtnClick() {
  if (!artifactDataInfo) return;
  OpenPanel(UIPanelDefine::ArtifactDetailPanel, artifactDataInfo);
  handle();
}
void EquipmentDetailPanel::OnTuoxiaClick() {
  if (artifactDataInfo && heroData) Equip(0);
  if (equipDataInfo && heroData) {
    HeroDataCenter::EquipmentWillChange(*heroData->heroServerData);
    EquipCGMessage::CG_Unsnatch_Equip(heroData->heroServerData->key, {equipDataInfo->equipBagInfo.key})
        .IfRefused(HeroDataCenter::EquipmentStays);
  }
  handle();
}
void EquipmentDetailPanel::OnReplaceClick() {
  // An artifact that isn't worn fails this test and, having no equipDataInfo, reaches
  // OnChuanShangClick below, which puts it on.
  if (artifactDataInfo && heroData && artifactDataInfo->IsWorn()) {
    OpenPanel(UIPanelDefine::ChooseEquipmentPanel, EmEquipPosition::SHENQI, artifactDataInfo, heroData);
    return handle();
  }
  // Without a worn piece there is nothing to replace, so the piece is put on. OnChuanShangClick
  // calls handle itself; calling it here as well would run it twice.
  if (!equipDataInfo || !heroData || !equipDataInfo->IsWorn()) return OnChuanShangClick();
  OpenPanel(UIPanelDefine::ChooseEquipmentPanel, equipDataInfo->equipTemplateVO->equipType, equipDataInfo, heroData);
  handle();
}
EItemType EquipmentDetailPanel::GetEquipType(EmEquipPosition pos) {
  switch (pos) {
    case EmEquipPosition::FABAO:
    case EmEquipPosition::HUFU:
      return ItemKinds::ornaments;
    case EmEquipPosition::SHENQI:
      return ItemKinds::Artifact;
    default:
      // This relies on the enum's order: the places for equipment have lower values than FABAO.
      return pos < EmEquipPosition::FABAO ? ItemKinds::EquipmentAndDebris : ItemKinds::None;
  }
}
void EquipmentDetailPanel::OnDiaoluoClick() {
  if (equipDataInfo)
    ShowWhereToGet(GetEquipType(equipDataInfo->equipTemplateVO->equipType), equipDataInfo->equipTemplateVO->equipID);
  handle();
}
void EquipmentDetailPanel::OnChuanShangClick() {
  if (artifactDataInfo && heroData) Equip(artifactDataInfo->Key());
  if (equipDataInfo && heroData) {
    HeroDataCenter::EquipmentWillChange(*heroData->heroServerData);
    EquipCGMessage::CG_Dress_Equip(heroData->heroServerData->key, equipDataInfo->equipBagInfo.key)
        .IfRefused(HeroDataCenter::EquipmentStays);
  }
  handle();
}

void UIEquipDetailPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  // Drops the callback of an earlier opening, which would otherwise run after this one's buttons.
  handle = {};
  for (Component* card :
       std::initializer_list<Component*>{detailPanel1, detailPanel2, artifactDetailPanel1, artifactDetailPanel2})
    card->Owner().SetActive(false);
  args.Has<Ptr<ArtifactDataInfo>>(0) ? ShowArtifacts(args) : ShowPieces(args);
}
static void PutBeside(Component& worn, Component& chosen, bool isWorn) {
  worn.Owner().SetActive(isWorn);
  chosen.Owner().SetActive(true);
  auto width = static_cast<float>(chosen.Owner().Get<Widget>()->width) * chosen.Owner().scale.x;
  // Each card moves by half the scaled width of the chosen one plus 10. With a width of 400 at
  // scale 1 they stand at -210 and 210, which leaves a gap of 20 between equal cards. A single
  // card stays in the middle.
  auto aside = isWorn ? width / 2 + 10 : 0;
  worn.Owner().position.x = -aside;
  chosen.Owner().position.x = aside;
}
void UIEquipDetailPanel::ShowArtifacts(const Args& args) {
  auto artifact = args.Get<Ptr<ArtifactDataInfo>>(0);
  if (!artifact || !artifact->artifactTempVO) return CloseClick();
  auto worn = args.Has<Ptr<ArtifactDataInfo>>(1) ? args.Get<Ptr<ArtifactDataInfo>>(1) : nullptr;
  if (worn == artifact) worn = nullptr;  // the worn artifact itself was opened, so there is nothing to compare
  for (auto* card : {artifactDetailPanel1.Get(), artifactDetailPanel2.Get()})
    card->handle = Bound(this, &UIEquipDetailPanel::OnDetailClick);
  if (worn) artifactDetailPanel1->RefreshDetail(worn, nullptr);
  artifactDetailPanel2->RefreshDetail(artifact, args.Get<Ptr<HeroData>>(2));
  PutBeside(*artifactDetailPanel1, *artifactDetailPanel2, worn != nullptr);
}
void UIEquipDetailPanel::ShowPieces(const Args& args) {
  auto piece = args.Has<Ptr<EquipDataInfo>>(0) ? args.Get<Ptr<EquipDataInfo>>(0)
                                               : Make<EquipDataInfo>(EquipBagInfo{.equipId = args.Get<int>(0)});
  if (!piece || !piece->equipTemplateVO) return CloseClick();
  auto worn = args.Has<Ptr<EquipDataInfo>>(1) ? args.Get<Ptr<EquipDataInfo>>(1) : nullptr;
  auto hero = args.Get<Ptr<HeroData>>(2);
  // The actions are optional, and without them the chosen card has no buttons.
  int first = args.size() > 3 ? args.Get<int>(3) : EquipmentDetailPanel::None;
  int second = args.size() > 4 ? args.Get<int>(4) : EquipmentDetailPanel::None;

  for (auto* card : {detailPanel1.Get(), detailPanel2.Get()}) card->handle = Bound(this, &UIEquipDetailPanel::OnDetailClick);
  // The worn card gets no buttons, so an action can concern only the chosen piece.
  if (worn) detailPanel1->RefreshDetail(worn, hero, EquipmentDetailPanel::None, EquipmentDetailPanel::None);
  detailPanel2->RefreshDetail(piece, hero, first, second);
  PutBeside(*detailPanel1, *detailPanel2, worn != nullptr);
  // The taller card is centred on the screen, and the tops of both are level.
  int height = std::max(worn ? detailPanel1->widget->height : 0, detailPanel2->widget->height);
  for (auto& card : {detailPanel1, detailPanel2})
    card->Owner().position.y = static_cast<float>(height - card->Owner().Get<Widget>()->height) / 2;
}
void UIEquipDetailPanel::OnDetailClick() {
  // The copy is needed because _OnOpen clears handle: if the callback opens this panel again, it
  // would otherwise be wiped while it runs.
  auto call = handle;
  CloseClick();
  call();
}
