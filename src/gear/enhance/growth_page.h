#pragma once
#include "ui/item_icon.h"

// What the pages that raise a piece of gear share: the piece, and leafing through all that can be raised there.
class GrowthPage : public Component {
 public:
  CHILD(SceneObject, btnPre);
  CHILD(SceneObject, btnNext);
  CHILD(UIIconCtrl, icon);
  CHILD(Label, lblName);
  CHILD(Label, lblLevel);
  CHILD(Label, lblStarLev);  // the stage of its refining

  // The key of a piece, and for equipment also that of its wearer, because several pieces may share a key.
  using Piece = std::pair<int64_t, int64_t>;
  void Open(Piece piece);  // an empty one opens the first piece
  void Refresh();          // after anything has changed
  void OnPreEquipBtnClicked() { Leaf(-1); }
  void OnNextEquipBtnClicked() { Leaf(1); }
  int64_t Key() const { return piece_.first; }

 protected:
  Piece piece_{};
  virtual std::vector<Piece> Pieces() const = 0;  // the pieces that this page can raise, in their order
  virtual bool Has(Piece piece) const = 0;        // the player owns the piece, even if this page can't raise it
  virtual void Show() = 0;                        // shows piece_, whose key is 0 if there is no piece
  virtual void Opened() {}
  void ShowName(const std::string& name, const std::string& wearer);

 private:
  void Leaf(int by);
};
