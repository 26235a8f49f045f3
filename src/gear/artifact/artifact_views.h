#pragma once
#include "gear/artifact/artifact_data_center.h"
#include "hero/hero_places.h"
#include "ui/item_icon.h"
#include "ui/panel.h"
#include "ui/particle_effects.h"

// What the artifact panels share.

// An artifact as it looks at a grade. Among others the lowest has a frame of its own; where only it is spoken of, that of its
// grade.
enum class ArtifactFrame { AmongOthers, OfGrade };
void ShowArtifact(UIIconCtrl& icon, const ArtifactTemplateVO& kind, int grade, ArtifactFrame frame = ArtifactFrame::AmongOthers);

// One element: its level, and what that gives.
class UIArtifactStrengthenAttCtrl : public Component {
 public:
  CHILD(Label, lblName);
  CHILD(Label, lblElementLevel);
  CHILD(Label, lblValue);
  OPTIONAL_CHILD(ProgressBar, progress);
  OPTIONAL_CHILD(UIParticleEffect, fullEffect);  // when it rises before the player's eyes
  void SetData(const ArtifactDataInfo& artifact, EmHeroAttributes element, int most, bool showsMost);
  void Forget() { shownKey_ = {}; }  // what has risen since is no news
  void PlayUnitEffect() {
    fullEffect->Stop();
    fullEffect->Play();
  }

 private:
  std::pair<int64_t, int> shownKey_;  // of the artifact, and the element
  int shownLevel_ = 0, shownValue_ = 0;
};
class UIArtifactFiveElementsProperty : public Component {
 public:
  CHILDREN(UIArtifactStrengthenAttCtrl, elements, 6);
  // The levels as they are, or over the highest that a grade allows. What gives nothing takes no line.
  void SetFiveProperty(const ArtifactDataInfo& artifact, std::optional<int> gradeOfLimit = {});
};

// A refined attribute in words, in the colour of its grade; empty when the line holds none.
struct RefineText {
  std::string name, value;
  std::string both;  // for a sentence, with the name of its grade
  explicit RefineText(const SuccinctPropData& line);
  static std::string NameOf(const SuccinctPropData& line);  // or that it has none yet, or isn't open
};
class UIArtifactRefineProperty : public Component {
 public:
  CHILDREN(Label, lblRefineTitle, 5);
  CHILDREN(Label, lblRefineValue, 5);
  void SetRefineProperty(const ArtifactDataInfo& artifact);
};

void ShowWhereToGet(const ArtifactTemplateVO& kind);
bool CanRefine(const ArtifactDataInfo& artifact);
void OpenRefining(const Ptr<ArtifactDataInfo>& artifact);  // or tells from which grade on

// An artifact in short, for a hero that wears it or could.
class ArtifactCard : public Component {
 public:
  CHILD(UIIconCtrl, artifactIconCtrl);
  CHILD(Label, lblName);
  CHILD(Label, lblLevel);
  CHILD(Label, lblDes);
  CHILD(Label, lblEquipHeroName);
  CHILD(UIArtifactFiveElementsProperty, fiveProperty);
  CHILD(UIArtifactRefineProperty, refineProperty);
  CHILD(SceneObject, strengthenBtn);  // to the heroes, when it is shown for none
  CHILD(SceneObject, advanceBtn);
  CHILD(SceneObject, putOnBtn);
  CHILD(SceneObject, takeOffBtn);
  CHILD(SceneObject, canStrongRedpoint);
  Callback<> handle;  // after each button

  void RefreshDetail(Ptr<ArtifactDataInfo> artifact, Ptr<HeroData> hero);
  void OnPutUpClick() { Equip(artifactDataInfo->Key()); }
  void OnTakeOffClick() { Equip(0); }
  void OnGotoDetail();
  void OnGotoHeroList();

 private:
  void Equip(int64_t key);
  Ptr<ArtifactDataInfo> artifactDataInfo;
  Ptr<HeroData> equipHero;
};

// The base of the panels about one of the player's artifacts, which leaf through all. Opened with it, or with nothing for the
// first.
class ArtifactPanel : public UIPanelCtrlBase {
 public:
  CHILD(UIIconCtrl, icon);
  CHILD(Label, lblArtifactName);
  CHILD(Label, equipedHero);
  OPTIONAL_CHILD(SceneObject, preBtn);
  OPTIONAL_CHILD(SceneObject, nextBtn);

  void _OnOpen(const Args& args) override;
  void _OnResume() override { Refresh(); }  // perhaps with more to pay with
  void OnPreArtifactBtnClicked() { Leaf(-1); }
  void OnNextArtifactBtnClicked() { Leaf(1); }

 protected:
  virtual void Show() {}
  void Refresh();
  int Grade() const { return artifactDataInfo->artifactBagInfo.artifactGrade; }
  Ptr<ArtifactDataInfo> artifactDataInfo;

 private:
  void Leaf(int by);
};
