#pragma once
#include "ui/super_grid.h"

// A scroll view that brings the cells of the grid in it into view, at once or gliding there, and marks them.
class UIScrollViewEx : public ScrollView {
 public:
  void MoveToFirst(bool withAnim) { SelectItem(0, {0, 0}, withAnim); }
  void MoveToEnd(bool withAnim) { SelectItem(INT_MAX, {0, 0}, withAnim); }
  void SelectItem(int selectindex, glm::vec2 shift,
                  bool withAnim);  // to the middle, as far as the ends allow, and aside by `shift`
};

// An endless strip: whenever only one end of it is seen, the widget at the other end moves there. It stands with a Grid, which
// says how far apart they are.
class LoopScrollView : public Component {
 public:
  void SetItems(const std::vector<SceneObject*>& items) { itemList.assign(items.begin(), items.end()); }
  void LateStep() override;

 private:
  bool IsSeen(const SceneObject& item) const;
  std::vector<Handle<SceneObject>> itemList;
};
