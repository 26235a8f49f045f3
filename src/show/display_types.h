#pragma once
#include "show/animation_controller.h"

// The screens that show a model: each has a layout of its own.
enum class EmModelDisplayType : int {
  None,
  Normal,
  HeroPanelHeroDisplayInfo,
  FormationHeroDisplayInfo,
  MonsterModelDisplayInfo,
  WorldBossModelDisplayInfo,
  LimitRecruitHeroDisplayInfo,
  ArmyBossModelDisplayInfo,
  RecruitModelDisplayInfo,
  PetModelDisplayInfo,
  competitionDisplayInfo,
  competitionDisplayInfoTop1,
  competitionDisplayInfoTop2,
  competitionDisplayInfoTop3,
  haremDisplayInfo,
  FormationPetDisplayInfo,
  LoginHeroDisplayInfo,
  NormalArtifactInfo,
  UpLeftArtifactInfo,
  UpRightArtifactInfo,
  InheritanceRightArtifactInfo,
  ChaoBelles,
  HitPlannner,
  HeroSubstitution1,
  HeroSubstitution2,
  HeroRecruitPanel,
  HeroSubstitutionShiTai1,
  HeroSubstitutionShiTai2,
  HeroDirectionRecruit,
  FbGuajiDisplayInfo,
  AllStarTop8RankInfo,
  AllStarMainPanel,
  LostBattleHymnDetail,
  ArModelHit = 101
};

// A step of what a shown model does.
struct ModelAnimation {
  ModelAnimation(AniType emName, int time, bool isOnce = false) : animtion(ClipName(emName)), time(time), isOnce(isOnce) {}
  std::string animtion;
  int time;     // seconds; 0: as long as the clip
  bool isOnce;  // for the first step only: it isn't repeated
};
enum class EmModelAnimationOrder : int { DaiJi, ChuSheng_DaiJi_ZhanDouDaiji, ZhanDouDaiJi, DaiJi_GongJi };

// A value for screens of 16:9 and another for those of 4:3; shapes between them get a value between the two.
struct ByShape {
  glm::vec3 wide{0};
  std::optional<glm::vec3> narrow{};
  glm::vec3 Now() const;
};

// How a model is shown: the camera, what stands behind and below it, and what it does.
struct ModelDisplayInfo {
  EmModelDisplayType displayType{};
  EmModelAnimationOrder animationOrder = EmModelAnimationOrder::ChuSheng_DaiJi_ZhanDouDaiji;
  std::vector<ModelAnimation> animationArray{};  // set by animationOrder, unless the hero only stands

  std::string bgName{};  // a picture that fills the view; none: what lies below is seen
  glm::vec2 bgSize{1920, 1080};
  std::string bgEffectName{};
  std::vector<std::pair<std::string, std::string>> multilanguageBgEffectName{};  // a language, and its additional effect

  bool cameraOrthographic = false;
  float cameraOrthographicSize = 150, cameraFieldOfView = 35;
  ByShape cameraPos{{0, 92, 480}};
  glm::vec3 cameraRotation{0, 180, 0};  // degrees

  bool isShowModelCtrl1 = false;  // the layout is for the second model
  ByShape modelPosition{};
  glm::vec3 modelScale{1}, modelRotate{0};

  bool enableLight = true, showStage = true;
  std::string stageResName = "HighQualityModelStandStage";
  ByShape stagePos{}, stageScale{{1, 1, 1}};

  static const std::vector<ModelAnimation> animationArrayA, animationArrayB, animationArrayC, animationArrayD;
  // The next monster's place, direction and size.
  static void SetMonsterInfo(float tempPosY, float tempRotateY, float tempSize);
};
