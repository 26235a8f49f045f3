/*
 * Fills an item icon from a CommonItemInfoBundle and decides what a tap on it does. Both SetInfo
 * overloads and SetNone build a bundle and pass it to SetInfoWithJudge, which sets or hides each
 * part, so that an icon can be reused for another item without traces of the last. The parts that
 * a template may lack go through Show, which yields false for a missing one. Filling ends with
 * ListenToTaps, which switches touch on only if OnClick would have something to do.
 */
#include "ui/item_icon.h"

#include "core/localization.h"
#include "core/quality.h"
#include "core/text.h"
#include "staticdata/gear/items.h"
#include "ui/item_tips.h"

using namespace ItemKinds;

COMPONENT(UIIconCtrl, Component, OnClick, SetNone, SetGrey);

namespace {
// Shows or hides a part. Returns whether the part exists and is shown.
template <class T>
bool Show(const Handle<T>& part, bool on) {
  if (part) part->Owner().SetActive(on);
  return part && on;
}
void ShowImage(const Handle<UIImageCtrl>& part, int image) {
  if (Show(part, image > 0)) part->SetImage(image);
}
bool HasHeroStars(int type) { return type == HeroDebris || type == Hero || type == HeroDebrisNotSingle; }
}  // namespace

void UIIconCtrl::SetInfo(int id, int type, int64_t count, bool formateNum) {
  auto info = GetCommonItemInfo(type, id);
  info.ownCount = count;
  SetInfoWithJudge(info, formateNum);
}

// Stores kind, id and grade first, because OnClick later opens the tip from these fields.
void UIIconCtrl::SetInfoWithJudge(const CommonItemInfoBundle& bundle, bool formateNum) {
  itemType = bundle.itemType;
  itemId = bundle.itemID;
  itemGrade = bundle.grade;
  constexpr int firstHeroGrade = 10000;
  // Grades from 10000 up take their colour from the hero scale, lower ones from the item scale.
  // The closing [-] ends the colour.
  if (Show(lblName, !bundle.myName.empty()))
    lblName->SetText(
        (itemGrade < firstHeroGrade ? MUtils::GetItemQualityColor(itemGrade) : MUtils::GetHeroQualityColor(itemGrade)) +
        bundle.myName + "[-]");
  if (Show(lblNumber, bundle.ownCount > 0 || showZeroCount))
    lblNumber->SetText(formateNum ? MUtils::FormatNumber(bundle.ownCount) : std::to_string(bundle.ownCount));
  ShowImage(iconImg, bundle.iconID);
  ShowImage(heroLevelImg, bundle.heroLevelIconID);
  if (heroLevelImg) heroLevelImg->color = MUtils::GetQualityColor(itemGrade);

  ShowImage(yuHunFrameBg, bundle.yuHunFrameID);
  // A soul frame takes the place of the quality background, so the two never show together.
  if (Show(qualityBg, itemGrade > 0 && bundle.yuHunFrameID == 0))
    qualityBg->spriteName = MUtils::GetQualityBgName(itemGrade, bundle.isGoldEdge);
  if (Show(heroFragmentMark, bundle.isHeroFragment()))
    heroFragmentMark->spriteName = MUtils::GetFragmentQualityBgName(itemGrade, bundle.isGoldEdge);
  SetStarSpriteWithJudge(itemType, bundle.textStar);
  if (Show(campType, HasHeroStars(itemType) && bundle.campType > 0)) MUtils::SetHeroCampIcon(bundle.campType, campType);

  // A soul gem lies smaller in its frame.
  constexpr int firstGemStar = 9007050;
  constexpr float inFrame = 0.762f;
  bool isGem = itemType == YuhunGift || itemType == Yuhun;
  ShowImage(yuHunPosIcon, bundle.yuHunPosImgID);
  // The pictures of the stars follow one another by id: 3 stars give 9007050 + 3 = 9007053.
  ShowImage(yuHunStarImageCtrl, isGem && bundle.itemStar > 0 ? firstGemStar + bundle.itemStar : 0);
  // Set in both cases, since an icon that held a gem before would otherwise stay small.
  iconImg->Owner().scale = glm::vec3(bundle.yuHunPosImgID > 0 && bundle.yuHunFrameID > 0 ? inFrame : 1);

  // Other kinds skip the lookup; the null row then hides the label.
  auto passes = itemType == TimeItem ? limitItemTemplateVODataCenter::GetTemplateVO(itemId, true) : nullptr;
  if (Show(timeLbl, static_cast<bool>(passes))) timeLbl->SetText(NorvikLocalization::Get("limitTime_showTime", passes->Name));
  ListenToTaps();
}

// The name is set a second time after SetInfoWithJudge, which had wrapped it in the colour of the
// grade. The number is redone too, because here showOneCount decides about a count of 0.
void UIIconCtrl::SetInfo(const std::string& name, int64_t number, int imageID, int grade, int heroUpImg, bool isGoldPurpleHero) {
  CommonItemInfoBundle parts;
  parts.myName = name;
  parts.ownCount = number;
  parts.iconID = imageID;
  parts.grade = grade;
  parts.heroLevelIconID = heroUpImg;
  parts.isGoldEdge = isGoldPurpleHero;
  SetInfoWithJudge(parts, false);
  if (lblName) lblName->SetText(name);
  Show(lblNumber, number > 0 || showOneCount);
  lblNumber->SetText(number);
}

// The number is hidden last, since with showZeroCount an empty bundle would show a 0.
void UIIconCtrl::SetNone() {
  CommonItemInfoBundle nothing;
  SetInfoWithJudge(nothing);
  Show(lblNumber, false);
}

// Gear appends the number to equipStarName, so 3 stars give "equipment_star03" by default; heroes
// and their fragments get a name from MUtils. Other kinds show no stars.
void UIIconCtrl::SetStarSpriteWithJudge(int type, int starNum) {
  bool ofGear = type == EquipmentAndDebris || type == ornaments;
  if (Show(stars, starNum > 0 && (ofGear || HasHeroStars(type))))
    stars->spriteName = ofGear ? equipStarName + std::to_string(starNum) : MUtils::GetHeroStarSPName(starNum);
}
// Reaches the sprites and labels below this object. Going back sets labels to the default Color,
// not to a colour they had before.
void UIIconCtrl::SetGrey(bool grey) {
  for (auto* sprite : Owner().AllBelow<Sprite>()) sprite->grey = grey;
  for (auto* label : Owner().AllBelow<Label>()) label->topColor = label->bottomColor = grey ? Color{0.6f, 0.6f, 0.6f} : Color{};
}

// An empty function removes the replacement, and taps fall back to the tip or functionName.
void UIIconCtrl::SetOnClickFunc(std::function<void(UIIconCtrl&)> call) {
  clicked_ = std::move(call);
  ListenToTaps();
}
// Must run after a change to what a tap does. A Touchable is added only when needed; otherwise an
// existing one is just switched off.
void UIIconCtrl::ListenToTaps() {
  bool listens = clicked_ || showTipsOnClick || !functionName.empty();
  if (listens)
    Owner().GetOrAdd<Touchable>()->SetEnabled(true);
  else if (auto* touch = Owner().Get<Touchable>())
    touch->SetEnabled(false);
}
// The first that applies wins: the function that was set, the tip, the named operation on
// msgReceiver, and last the same operation on a parent.
void UIIconCtrl::OnClick() {
  if (clicked_)
    clicked_(*this);
  else if (showTipsOnClick)
    MUtils::ShowItemPoptips({.rewardKind = itemType, .rewardId = itemId, .quality = itemGrade}, &Owner());
  else if (!functionName.empty() && msgReceiver)
    msgReceiver->Tell(functionName, Store(this));
  else if (!functionName.empty())
    CallAbove(*this, functionName, Store(this));
}
