/*
 * Fills the shared views of soul gems: a gem's cell, rows of attributes, a suit in a list and the
 * text of suit effects. The callers hand in the gems or suits, the views look up names and
 * descriptions in the static tables and write them into their child labels and images. Views are
 * filled again when the data changes, so hiding, emptying and recolouring matter as much as
 * filling.
 */
#include "gear/soul_gems/gem_views.h"

#include "core/localization.h"
#include "core/text.h"
#include "guidance/guide/beginners_guide.h"
#include "staticdata/static_data_center.h"

using NorvikLocalization::Get;

COMPONENT(YuHunSlotCtrl, UISuperGridItemCtrl);
COMPONENT(AddAttCtrl, Component);
COMPONENT(AttributeRows, Component);
COMPONENT(YuHunAttributesCtrl, AttributeRows);
COMPONENT(YuHunShowTypesItemCtrl, UISuperGridItemCtrl);
COMPONENT(YuHunSuitSkillCtrl, Component);

// A gem that can't be shown here is dropped from `data` itself, so the hero page's tap handler
// also sees an empty place. The test for a missing template must come first, because the next one
// reads the position from it. With fixationPos 3, a gem of position 5 is logged and the cell stays
// empty.
void YuHunSlotCtrl::Show() {
  if (data && !data->templateData) data = nullptr;
  if (data && fixationPos > 0 && data->templateData->position != fixationPos) {
    Log::Error(MUtils::Format("御魂数据错误: 固定{0}位置御魂 数据为位置{1}", fixationPos, data->templateData->position));
    data = nullptr;
  }
  yuHunContent->SetActive(static_cast<bool>(data));
  if (yuHunSelectObj) yuHunSelectObj->SetActive(data && YuHunDataCenter::IsSelected(data->serverData.yuhunKey));
  if (!data) return;
  constexpr int starImages = 9007050;
  constexpr float open = 0.05f;
  auto& kind = *data->templateData;
  yuHunIconImg->SetImage(kind.icon);
  yuHunBgPosImg->SetImage(kind.positionFrame);
  yiHunBgFrameImg->SetImage(kind.frame);
  yuHunStarImg->SetImage(starImages + kind.starLv);
  auto suit = SecStoneTypeTemplateVODataCenter::GetTemplateVO(kind.typeID, true);
  yuHunNameLab->SetText(suit ? Get(suit->typeName) : "");
  yuHunLvLab->SetText(Str("+", data->serverData.yuhunLv));
  // An unlocked gem keeps its lock faintly visible at alpha 0.05.
  lockSprite->SetAlpha(data->serverData.isLock == YuHunLockStausType::Lock ? 1 : open);
}

void AddAttCtrl::SetArrCtrlShow(const AddAtt& attribute) {
  Owner().SetActive(true);
  attributeName->SetText(AddAttHelper::GetAttrName(attribute));
  attributeVal->SetText((isShowPlus ? "+ " : "") + AddAttHelper::GetAttrVal(attribute));
}
void AddAttCtrl::SetLabelColor(const Color& color) { attributeName->color = attributeVal->color = color; }
void AddAttCtrl::ResetLabelColor() {
  attributeName->color = defaultNameColor;
  attributeVal->color = defaultValColor;
}
void YuHunAttributesCtrl::SetYuHunData(const YuHunData& gem) {
  auto all = gem.Attributes();
  auto lines = Show<AddAttCtrl>(all.size());
  for (size_t i = 0; i < lines.size(); ++i) {
    lines[i]->SetArrCtrlShow(all[i]);
    // Extra rows are cloned from the first one, which may already be orange from an earlier gem,
    // so the others need their default colours back.
    i == 0 ? lines[i]->SetLabelColor(ParseColor("ff9c00")) : lines[i]->ResetLabelColor();
  }
}

std::vector<YuHunShowTypesItemData> YuHunShowTypesItemData::All(int position) {
  std::vector<YuHunShowTypesItemData> suits;
  for (auto* row : SecStoneTypeTemplateVODataCenter::Rows()) suits.push_back({row, position});
  return suits;
}
void YuHunShowTypesItemCtrl::Show() {
  auto& suit = *data.stoneTypeTemp;
  iconImageCtrl->SetImage(suit.icon);
  yuHunName->SetText(Get(suit.typeName));
  if (des1) des1->SetText(Get("YuhunX2") + ": " + Get(suit.twoDescribeType));
  if (des2) des2->SetText(Get("YuhunX4") + ": " + Get(suit.fourDescribeType));
  if (haveNum) haveNum->SetText(YuHunDataCenter::GetAllYuHunByType(suit.ID, {.position = data.filterType}).size());
}

bool IsLearningAboutGems() {
  auto step = BeginnersGuideLogic::GetCurGuideTemplate();
  return step && step->groupID == StaticDataCenter::GetConstVO()->guide.guideSecStone_GroupID;
}

void YuHunSuitSkillCtrl::ShowYuHunSuitSkill(const YuHunDataCenter::GemsByPosition& worn) {
  std::string two, four;
  // The colour tag is written once, before the first line, and colours the lines added after it
  // too.
  auto add = [](std::string& lines, const TextKey& text) { lines += (lines.empty() ? "[00ff78]" : "\n") + Get(text); };
  // A suit with four gems adds to both texts, one with two or three only to the first. Worn counts
  // of 4 and 2 thus give two lines for two gems and one for four.
  for (auto [suit, count] : AddAttHelper::CountSuits(worn))
    if (auto row = count >= 2 ? SecStoneTypeTemplateVODataCenter::GetTemplateVO(suit, true) : nullptr) {
      add(two, row->twoDescribe);
      if (count >= 4) add(four, row->fourDescribe);
    }
  suitSkillContentTwo->SetText(two);
  suitSkillContenFour->SetText(four);
}
void YuHunSuitSkillCtrl::ShowYuHunSuitSkill(int suit, const YuHunDataCenter::GemsByPosition& worn) {
  auto row = SecStoneTypeTemplateVODataCenter::GetTemplateVO(suit, true);
  Owner().SetActive(static_cast<bool>(row));
  if (!row) return;
  auto counts = AddAttHelper::CountSuits(worn);
  // A suit of which nothing is worn counts as 0, so both effects are grey. With three gems the
  // first is green and the second grey.
  auto lit = [&](int pieces) { return counts[suit] >= pieces ? "[00ff78]" : "[766c90]"; };
  suitSkillContentTwo->SetText(lit(2) + Get(row->twoDescribe));
  suitSkillContenFour->SetText(lit(4) + Get(row->fourDescribe));
}
