#pragma once
#include "gear/soul_gems/gem_data_center.h"
#include "ui/images.h"
#include "ui/super_grid.h"

// What the screens of soul gems share.

// A place for a gem, or a gem in a list.
class YuHunSlotCtrl : public UISuperGridCell<YuHunDataCenter::Gem> {
 public:
  SETTING(int, fixationPos, 0);  // takes only gems of this position; 0: any
  CHILD(SceneObject, yuHunContent);
  CHILD(UIImageCtrl, yuHunIconImg);
  CHILD(UIImageCtrl, yuHunBgPosImg);
  CHILD(UIImageCtrl, yiHunBgFrameImg);
  CHILD(UIImageCtrl, yuHunStarImg);
  CHILD(Label, yuHunNameLab);
  CHILD(Label, yuHunLvLab);
  CHILD(Sprite, lockSprite);
  OPTIONAL_CHILD(SceneObject, yuHunSelectObj);  // marks a gem that was chosen to strengthen another

  void SetYuHunData(YuHunDataCenter::Gem gem) {
    data = std::move(gem);
    Show();
  }
  void Show() override;
};

// An attribute: its name and how much there is of it.
class AddAttCtrl : public Component {
 public:
  CHILD(Label, attributeName);
  CHILD(Label, attributeVal);
  SETTING(bool, isShowPlus, false);
  SETTING(Color, defaultNameColor, {});
  SETTING(Color, defaultValColor, {});
  void SetArrCtrlShow(const AddAtt& attribute);
  void SetLabelColor(const Color& color);
  void ResetLabelColor();
};
// As many rows as there are attributes, each made like the first one.
class AttributeRows : public Component {
 public:
  CHILD(Grid, rows);
  template <class T>
  std::vector<T*> Show(size_t count) {
    while (rows->Owner().Children().size() < count) rows->Owner().Children()[0]->Clone(&rows->Owner(), true);
    std::vector<T*> shown;
    for (auto& row : rows->Owner().Children()) {
      row->SetActive(shown.size() < count);
      if (row->ActiveSelf()) shown.push_back(row->Get<T>());
    }
    rows->Reposition();
    return shown;
  }
};
// All attributes of a gem, the main one first and in another colour.
class YuHunAttributesCtrl : public AttributeRows {
 public:
  void SetYuHunData(const YuHunData& gem);
};

// A suit in a list. It is shown with the number of its gems that nobody wears: those for the position `filterType`; 0: all.
struct YuHunShowTypesItemData {
  Row<SecStoneTypeTemplateVO> stoneTypeTemp;
  int filterType = 0;
  static std::vector<YuHunShowTypesItemData> All(int position);
};
class YuHunShowTypesItemCtrl : public UISuperGridCell<YuHunShowTypesItemData> {
 public:
  CHILD(UIImageCtrl, iconImageCtrl);
  CHILD(Label, yuHunName);
  OPTIONAL_CHILD(Label, des1);  // what two and four gems of the suit do, in short
  OPTIONAL_CHILD(Label, des2);
  OPTIONAL_CHILD(Label, haveNum);
  void Show() override;
};

// What two and four gems of a suit do.
class YuHunSuitSkillCtrl : public Component {
 public:
  CHILD(Label, suitSkillContentTwo);
  CHILD(Label, suitSkillContenFour);
  void ShowYuHunSuitSkill(const YuHunDataCenter::GemsByPosition& worn);            // of all complete suits
  void ShowYuHunSuitSkill(int suit, const YuHunDataCenter::GemsByPosition& worn);  // what isn't reached is grey
};

bool IsLearningAboutGems();  // the guide's present lesson is about gems
