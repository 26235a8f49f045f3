#pragma once
#include "gear/artifact/artifact_data_center.h"
#include "hero/hero_places.h"
#include "ui/item_icon.h"
#include "ui/panel.h"
#include "ui/particle_effects.h"

// What the artifact panels share.

// In lists (AmongOthers) an artifact has its icon, and one of the lowest grade a frame of its own. With OfGrade it has the
// picture of its model, at its own grade or at `modelGrade`, in the frame of its grade.
enum class ArtifactFrame { AmongOthers, OfGrade };
void ShowArtifact(UIIconCtrl& icon, const ArtifactTemplateVO& kind, int grade, ArtifactFrame frame = ArtifactFrame::AmongOthers,
                  std::optional<int> modelGrade = {});

// One element: its level, and how much that adds.
class UIArtifactStrengthenAttCtrl : public Component {
 public:
  CHILD(Label, lblName);
  CHILD(Label, lblElementLevel);
  CHILD(Label, lblValue);
  OPTIONAL_CHILD(ProgressBar, progress);
  OPTIONAL_CHILD(UIParticleEffect, fullEffect);  // plays when the element rises while it is shown
  void SetData(const ArtifactDataInfo& artifact, EmHeroAttributes element, int most, bool showsMost);
  void Forget() { shownKey_ = {}; }  // the next SetData plays no effect
  void PlayUnitEffect() {
    fullEffect->Stop();
    fullEffect->Play();
  }

 private:
  std::pair<int64_t, int> shownKey_;  // the artifact's key, and the element
  int shownLevel_ = 0, shownValue_ = 0;
};
class UIArtifactFiveElementsProperty : public Component {
 public:
  CHILDREN(UIArtifactStrengthenAttCtrl, elements, 6);
  // With `gradeOfLimit`, each level is shown with the highest that this grade allows: "3/10". Elements that add nothing are left
  // out.
  void SetFiveProperty(const ArtifactDataInfo& artifact, std::optional<int> gradeOfLimit = {});
};

// A refined attribute in words, in the colour of its grade. Empty if the line holds none.
struct RefineText {
  std::string name, value;
  std::string both;  // name and value for a sentence, with the name of the grade
  explicit RefineText(const SuccinctPropData& line);
  static std::string NameOf(const SuccinctPropData& line);  // for a line without one, a text that says why
};
class UIArtifactRefineProperty : public Component {
 public:
  CHILDREN(Label, lblRefineTitle, 5);
  CHILDREN(Label, lblRefineValue, 5);
  void SetRefineProperty(const ArtifactDataInfo& artifact);
};

void ShowWhereToGet(const ArtifactTemplateVO& kind);
bool CanRefine(const ArtifactDataInfo& artifact);
void OpenRefining(const Ptr<ArtifactDataInfo>& artifact);  // if the grade is too low, a notice says so

// A short view of an artifact, with buttons for a hero who wears it or could.
class ArtifactCard : public Component {
 public:
  CHILD(UIIconCtrl, artifactIconCtrl);
  CHILD(Label, lblName);
  CHILD(Label, lblLevel);
  CHILD(Label, lblDes);
  CHILD(Label, lblEquipHeroName);
  CHILD(UIArtifactFiveElementsProperty, fiveProperty);
  CHILD(UIArtifactRefineProperty, refineProperty);
  CHILD(SceneObject, strengthenBtn);  // leads to the list of heroes; hidden if a hero is given
  CHILD(SceneObject, advanceBtn);
  CHILD(SceneObject, putOnBtn);
  CHILD(SceneObject, takeOffBtn);
  CHILD(SceneObject, canStrongRedpoint);
  Callback<> handle;  // called after each button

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

// The base of panels that show one of the player's artifacts, with buttons to the previous and the next one. Opened with an
// artifact, or with nothing for the first one.
class ArtifactPanel : public UIPanelCtrlBase {
 public:
  CHILD(UIIconCtrl, icon);
  CHILD(Label, lblArtifactName);
  CHILD(Label, equipedHero);
  OPTIONAL_CHILD(SceneObject, preBtn);
  OPTIONAL_CHILD(SceneObject, nextBtn);

  void _OnOpen(const Args& args) override;
  void _OnResume() override { Refresh(); }  // the player may be able to pay more now
  void OnPreArtifactBtnClicked() { Leaf(-1); }
  void OnNextArtifactBtnClicked() { Leaf(1); }

 protected:
  virtual void Show() {}
  virtual int ModelGrade() const { return artifactDataInfo->artifactTempVO->basicgrade; }  // for the picture
  void Refresh();
  int Grade() const { return artifactDataInfo->artifactBagInfo.artifactGrade; }
  Ptr<ArtifactDataInfo> artifactDataInfo;

 private:
  void Leaf(int by);
};
