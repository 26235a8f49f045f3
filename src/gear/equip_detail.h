#pragma once
#include "gear/artifact/artifact_views.h"
#include "gear/equip_views.h"
#include "hero/hero_portrait.h"
#include "ui/item_icon.h"
#include "ui/panel.h"

// Another player's hero whose details are open, and what that hero wears. Suits are counted by those pieces then.
struct ForeignWearer {
  Ptr<HeroData> hero;
  std::vector<EquipBagInfo> pieces;
};
inline ForeignWearer foreignWearer;

// One of the pieces of a suit. A tap tells more about it.
class SuitEquipItem : public Component {
 public:
  CHILD(UIIconCtrl, iconctrl);
  CHILD(SceneObject, objHaveInSuit);                            // shown while the hero lacks the piece
  bool SetInfo(int equipId, bool isFragment, int64_t heroKey);  // returns whether the hero wears it
  void OnClick();

 private:
  int equipmentID = 0;
  Ptr<EquipDataInfo> worn_;
};

// The suit that a piece belongs to, and what two, three and four pieces of it give. What the hero has reached is lit.
class UIEquipSuitPanel : public Component {
 public:
  CHILD(Label, lblSuitName);
  CHILDREN(SuitEquipItem, suitEquipList, 4);
  CHILDREN(UIImageCtrl, bonusIcon, 7);
  CHILDREN(Label, lblDes, 7);  // one bonus for two pieces, two for three, four for four
  CHILDREN(Label, lblValue, 7);
  // Counts the pieces on the hero who wears `equip`. If nobody wears it, the pieces of `hero` count, or those of the foreign
  // wearer if the player doesn't own `equip`. Without a suit the panel hides.
  void OpenEquipSuitPanel(const EquipDataInfo& equip, const Ptr<HeroData>& hero);
};

// A piece of equipment on a card, with up to two buttons.
class EquipmentDetailPanel : public Component {
 public:
  enum Action { None = -1, TakeOff, Replace, WhereToGet, PutOn, OfTemplate = 10 };
  CHILD(Sprite, widget);  // the background, which grows with the text
  CHILD(UIIconCtrl, icon);
  CHILD(HeroPortraitCtrl, heroIcon);  // the hero who wears the piece
  CHILD(Label, nameLabel);
  CHILD(Label, type);
  CHILDREN(EquipAttributeCtrl, porpertys, 5);
  CHILD(UIEquipSuitPanel, equipSuitPanel);
  CHILD(Grid, buttonGrid);
  CHILD(Button, button1);
  CHILD(Button, button2);
  OPTIONAL_CHILD(SceneObject, artifactBtn);  // opens the artifact's own panel
  Callback<> handle;                         // called after each button

  void RefreshDetail(Ptr<EquipDataInfo> equipment, Ptr<HeroData> hero, int btn1, int btn2);
  void RefreshDetail(Ptr<ArtifactDataInfo> artifact, Ptr<HeroData> hero, int btn1, int btn2);
  static EItemType GetEquipType(EmEquipPosition pos);  // what kind of thing is worn in a place
  void OnTuoxiaClick();
  void OnReplaceClick();
  void OnDiaoluoClick();
  void OnChuanShangClick();
  void OnArtifactBtnClick();

 private:
  void SetBottomButtons(int btn1, int btn2);
  void SetButton(Button& button, int action);
  void Arrange();
  void Equip(int64_t artifactKey);
  Ptr<EquipDataInfo> equipDataInfo;  // one of these two is set
  Ptr<ArtifactDataInfo> artifactDataInfo;
  Ptr<HeroData> heroData;
  int lines_ = 0;
};

// Shows a piece of equipment or an artifact, and beside it the one that the hero wears now. Opened with the thing or a piece's
// id, the worn one, the hero, and the actions of a piece's two buttons.
class UIEquipDetailPanel : public UIPanelCtrlBase {
 public:
  CHILD(EquipmentDetailPanel, detailPanel1);
  CHILD(EquipmentDetailPanel, detailPanel2);
  CHILD(ArtifactCard, artifactDetailPanel1);
  CHILD(ArtifactCard, artifactDetailPanel2);
  Callback<> handle;  // after a button has done something; to be set after opening

  void _OnOpen(const Args& args) override;
  void OnDetailClick();

 private:
  void ShowPieces(const Args& args);
  void ShowArtifacts(const Args& args);
};
