/*
 * Holds the table of layouts: which animations play and where camera, model and stage stand for a
 * display type. Find builds the table on its first call and then hands out pointers into it, so
 * changes by SetLoginBgName and SetMonsterInfo last and reach whoever uses the layout next.
 * GetDisplayInfo also writes the animation list into the layout on each call, following the
 * entrance choice that ShowModel made just before.
 */
#include "show/display_model_manager.h"

using enum AniType;
const std::vector<ModelAnimation> ModelDisplayInfo::animationArrayA{{ChuSheng01, 0, true}, {DaiJi01, 4}, {ZhanDouDaiJi01, 4}};
const std::vector<ModelAnimation> ModelDisplayInfo::animationArrayB{{DaiJi01, 4}};
const std::vector<ModelAnimation> ModelDisplayInfo::animationArrayC{{DaiJi01, 4}, {ZhanDouDaiJi01, 0}};
const std::vector<ModelAnimation> ModelDisplayInfo::animationArrayD{{ZhanDouDaiJi01, 0}, {GongJi01, 0}};

glm::vec3 ByShape::Now() const {
  float shape = static_cast<float>(Screen::Width()) / static_cast<float>(Screen::Height());
  // The share of wide runs from 0 at 4:3 to 1 at 16:9 and is clamped beyond both. At 3:2 it is
  // (1.5 - 1.33333) * 2.25 = 0.375, so a narrow x of 0 and a wide x of 80 give 30. Without narrow,
  // both ends are equal and the shape has no effect.
  return glm::mix(narrow.value_or(wide), wide, std::clamp((shape - 1.33333f) * 2.25f, 0.f, 1.f));
}

namespace {
using Type = EmModelDisplayType;
using Order = EmModelAnimationOrder;

std::map<Type, ModelDisplayInfo> MakeLayouts() {
  const glm::vec3 left{-178, 0, 0}, right{178, 0, 0};
  // Fields that an entry doesn't name keep their defaults. Even an empty entry matters, because a
  // type without one gets null from GetDisplayInfo.
  std::map<Type, ModelDisplayInfo> all{
      {Type::HeroPanelHeroDisplayInfo, {.modelRotate = {0, -30, 0}}},
      {Type::FormationHeroDisplayInfo, {.animationOrder = Order::DaiJi, .modelRotate = {0, -30, 0}}},
      {Type::MonsterModelDisplayInfo,
       {.animationOrder = Order::DaiJi_GongJi, .cameraPos = {{0, -58, 480}}, .stagePos = {{0, -150, 0}}}},
      {Type::WorldBossModelDisplayInfo, {.animationOrder = Order::ZhanDouDaiJi, .modelScale = glm::vec3(1.2f)}},
      {Type::LimitRecruitHeroDisplayInfo, {}},
      {Type::ArmyBossModelDisplayInfo, {.animationOrder = Order::ZhanDouDaiJi, .modelScale = glm::vec3(1.2f)}},
      {Type::RecruitModelDisplayInfo, {}},
      {Type::PetModelDisplayInfo, {.animationOrder = Order::DaiJi}},
      {Type::competitionDisplayInfoTop1, {.animationOrder = Order::DaiJi, .cameraPos = {{0, 110, 640}}}},
      {Type::competitionDisplayInfoTop2, {.animationOrder = Order::DaiJi, .modelPosition = {{-270, 0, 0}}}},
      {Type::competitionDisplayInfoTop3, {.animationOrder = Order::DaiJi, .modelPosition = {{270, 0, 0}}}},
      {Type::haremDisplayInfo, {.animationOrder = Order::DaiJi, .showStage = false}},
      {Type::LoginHeroDisplayInfo, {.bgName = "t_loginbg", .enableLight = false, .showStage = false}},
      {Type::ChaoBelles, {.animationOrder = Order::DaiJi}},
      {Type::HitPlannner, {.animationOrder = Order::ZhanDouDaiJi}},
      {Type::HeroSubstitution1,
       {.animationOrder = Order::DaiJi,
        .cameraPos = {{0, 64, 640}},
        .modelPosition = {right},
        .modelRotate = {0, -35, 0},
        .enableLight = false,
        .showStage = false}},
      {Type::HeroSubstitution2,
       {.animationOrder = Order::DaiJi,
        .cameraPos = {{0, 64, 640}},
        .isShowModelCtrl1 = true,
        .modelPosition = {left},
        .modelRotate = {0, 35, 0},
        .enableLight = false,
        .showStage = false}},
      {Type::HeroRecruitPanel, {.animationOrder = Order::DaiJi}},
      {Type::HeroSubstitutionShiTai1, {.animationOrder = Order::DaiJi, .modelPosition = {right}}},
      {Type::HeroSubstitutionShiTai2, {.animationOrder = Order::DaiJi, .modelPosition = {left}}},
      {Type::HeroDirectionRecruit, {}},
      {Type::FbGuajiDisplayInfo, {.animationOrder = Order::DaiJi, .showStage = false}},
      {Type::ArModelHit, {.showStage = false}},
      {Type::AllStarTop8RankInfo, {.animationOrder = Order::DaiJi}},
      {Type::AllStarMainPanel, {.animationOrder = Order::DaiJi}},
      {Type::LostBattleHymnDetail, {.animationOrder = Order::ZhanDouDaiJi}},
  };
  // Each assignment replaces a whole layout, so the changes to single fields have to follow the
  // loop.
  for (auto type :
       {Type::NormalArtifactInfo, Type::UpLeftArtifactInfo, Type::UpRightArtifactInfo, Type::InheritanceRightArtifactInfo})
    all[type] = {.animationOrder = Order::DaiJi, .cameraPos = {{0, 60, 320}}, .showStage = false};
  // Layouts for two artifacts side by side.
  all[Type::UpLeftArtifactInfo].enableLight = false;
  all[Type::UpLeftArtifactInfo].cameraPos = {{0, -21, 430}};
  all[Type::UpLeftArtifactInfo].modelPosition = {{60, 0, 0}};
  all[Type::InheritanceRightArtifactInfo].modelPosition = {{-77, 0, 0}};
  // OnModelLoaded knows only the layout, so the layout has to carry its own type for IsShown.
  for (auto& [type, layout] : all) layout.displayType = type;
  return all;
}
ModelDisplayInfo* Find(Type type) {
  // Built once and not resized afterwards, so the pointers stay good. SetDisplayInfo relies on
  // that when it compares them to tell whether the layout is already in use.
  static auto layouts = MakeLayouts();
  auto found = layouts.find(type == Type::FormationPetDisplayInfo ? Type::FormationHeroDisplayInfo : type);
  return found == layouts.end() ? nullptr : &found->second;
}
}  // namespace

ModelDisplayInfo* DisplayModelManager::GetDisplayInfo(EmModelDisplayType displayType) {
  auto* layout = Find(displayType);
  if (!layout) return nullptr;
  // Indexed by the number of the EmModelAnimationOrder value, so the lists must stand in the
  // enum's order, and a new value needs an entry here.
  const std::vector<ModelAnimation>* orders[] = {&ModelDisplayInfo::animationArrayB, &ModelDisplayInfo::animationArrayA,
                                                 &ModelDisplayInfo::animationArrayC, &ModelDisplayInfo::animationArrayD};
  // A hero that doesn't enter gets animationArrayB, which is DaiJi01 alone, whatever order the
  // layout names.
  layout->animationArray = *orders[isShowBirthAction < 1 ? 0 : static_cast<int>(layout->animationOrder)];
  return layout;
}
void DisplayModelManager::SetLoginBgName(const std::string& bgName) {
  // A login background already in view stays, since SetDisplayInfo doesn't load the background
  // again for the layout in use.
  if (!bgName.empty()) Find(Type::LoginHeroDisplayInfo)->bgName = bgName;
}

// Call it before ShowModel. CreateModel reads turn and scale when it makes the object, so a
// monster that already stands there keeps its old ones.
void ModelDisplayInfo::SetMonsterInfo(float tempPosY, float tempRotateY, float tempSize) {
  auto& layout = *Find(Type::MonsterModelDisplayInfo);
  // The monster layout's stage lies at y -150, so a tempPosY of 0 puts the model at the same y and
  // 20 puts it at -130.
  layout.modelPosition.wide.y = tempPosY - 150;
  layout.modelRotate = {0, tempRotateY, 0};
  layout.modelScale = glm::vec3(tempSize);
}
