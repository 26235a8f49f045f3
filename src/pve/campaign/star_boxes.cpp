/*
 * Works out which star boxes of a level or chapter can be opened, draws them along a bar of stars,
 * and asks for their gifts. PlaceOf gathers the boxes, the gifts and the star counts, and BoxOf
 * turns one box of that place into a StarBoxInfo; the red dots, the bar and the panel all build on
 * this pair. The progress itself is read from the shared campaign data and isn't changed here.
 * FbStarBoxesCtrl::Show has to run before ShowStars and Opens, which rely on the maximum and the
 * box states it leaves behind.
 */
#include "pve/campaign/star_boxes.h"

#include "core/localization.h"
#include "core/text.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "pve/campaign/ids.h"
#include "pve/campaign/wave_entry.h"
#include "ui/anim_center.h"
#include "ui/keep_playing.h"
#include "ui/progress.h"
#include "ui/red_points.h"

using namespace BattleFieldDataCenter;
using NorvikLocalization::Get;

COMPONENT(FbStarAwardBox, Component, OnBtnOpenClicked);
COMPONENT(FbStarBoxesCtrl, Component);
COMPONENT(FbStarAwardUIpanel, UIPanelCtrlBase, OnBtnGetStarAwardClicked, OnClick);
PANEL(FbStarAwardUIpanel, UIPanelDefine::FbStarAwardUIpanel);

namespace {
using enum EmAwardState;

// The boxes are a view into the static row and are not owned, while the gifts are a copy of the
// campaign's state at the time of the call.
struct Place {  // a normal level, or a chapter of elite or nightmare waves
  std::span<const StarBox> boxes;
  std::vector<GiftInfo> gifts;
  int stars = 0, allStars = 0;
};
// A missing row leaves the place without boxes, and a level or chapter without stored progress
// leaves it without gifts, so callers get an empty place instead of an error.
Place PlaceOf(EmFbDifficulty difficulty, int id) {
  Place place;
  if (difficulty == EmFbDifficulty::Normal) {
    auto row = BattleLevelInfoVODataCenter::GetTemplateVO(id, true);
    if (row) place.boxes = row->boxes;
    if (auto level = campaign->levels.find(id); level != campaign->levels.end()) place.gifts = level->second.GiftInfoList;
    place.stars = GetNormalStarTotalNumberByLevelID(id);
    place.allStars = GetNormalLevelTotalStar(id);
    return place;
  }
  bool isElite = difficulty == EmFbDifficulty::Elite;
  auto& waves = isElite ? campaign->elite : campaign->nightmare;
  auto row = GetBattleChapterTemplateVO(id, isElite ? ChapterType::Elite : ChapterType::Nightmare);
  if (row) place.boxes = row->boxes;
  if (auto* gifts = GetGifts(waves, id)) place.gifts = gifts->giftInfoList;
  place.stars = GetSpecialStars(waves, id);
  // The total for a chapter is the highest number of stars that one of its boxes asks for: boxes
  // at 10, 20 and 30 stars give 30.
  for (auto& box : place.boxes) place.allStars = std::max(place.allStars, box.stars);
  return place;
}
StarBoxInfo BoxOf(const Place& place, EmFbDifficulty difficulty, int id, int boxId) {
  StarBoxInfo info{.levelOrChapterID = id, .boxId = boxId, .difficulty = difficulty};
  // Box ids start at 1. An id of 0 becomes -1 and, as an unsigned index, a huge number, so the
  // range check below turns it away too. The info then keeps 0 stars and the state NONE.
  auto index = static_cast<size_t>(boxId - 1);
  if (index >= place.boxes.size()) return info;
  info.starNum = place.boxes[index].stars;
  bool isTaken = std::ranges::any_of(place.gifts, [&](auto& gift) { return gift.giftId == boxId && gift.state == ALREADY_GET; });
  // A taken box stays taken whatever the stars say. Otherwise the stars decide: a box at 20 is out
  // of reach with 18 stars and ready with exactly 20.
  info.awardState = isTaken ? ALREADY_GET : place.stars >= info.starNum ? CAN_GET : CAN_NOT_GET;
  return info;
}
int PointsToWin(int wave) {
  auto row = BattleNormalSetVODataCenter::GetTemplateVO(wave);
  return row ? row->npcLv : 0;
}
}  // namespace

bool StarBoxInfo::IsChallenge() const {
  // The third box of level 102 is a challenge, and its ChallengeWave is 102 * 100 + 70 + 3 =
  // 10273. The third box of level 101 is an ordinary one.
  constexpr int firstLevel = 101, last = 3;
  return difficulty == EmFbDifficulty::Normal && levelOrChapterID > firstLevel && boxId == last;
}
Rewards StarBoxInfo::Gift() const {
  // The gift is looked up again from the ids, so a StarBoxInfo can be handed around without
  // carrying its rewards. An id out of range gives no rewards.
  auto place = PlaceOf(difficulty, levelOrChapterID);
  auto index = static_cast<size_t>(boxId - 1);
  return index < place.boxes.size() ? Rewards(place.boxes[index].gift) : Rewards();
}

// Both ends of the range are included, and a last chapter below the first gives false. Boxes that
// ask for 0 stars are skipped, because BoxOf would call them ready with no stars at all.
bool HasBoxAmong(EmFbDifficulty difficulty, int firstChapter, int lastChapter) {
  for (int chapter = firstChapter; chapter <= lastChapter; ++chapter) {
    auto place = PlaceOf(difficulty, chapter);
    for (int boxId = 1; boxId <= std::ssize(place.boxes); ++boxId)
      if (auto box = BoxOf(place, difficulty, chapter, boxId); box.starNum > 0 && box.awardState == CAN_GET) return true;
  }
  return false;
}
static const RedPointRule eliteBoxDot("EliteBoxWaits", {EmDataType::BATTLE_FIELD_LEVEL_INFO}, [] {
  return HasBoxAmong(EmFbDifficulty::Elite, 1, ChapterOf(RoleDataCenter::War().maxWaveEssence));
});
static const RedPointRule nightmareBoxDot("NightmareBoxWaits", {EmDataType::BATTLE_FIELD_LEVEL_INFO}, [] {
  return HasBoxAmong(EmFbDifficulty::Nightmare, 1, ChapterOf(RoleDataCenter::War().maxHardWave));
});

// The opening is played only when the same level or chapter was shown before and its box went from
// ready to taken. Turning to another level therefore doesn't set it off, nor does the first call,
// since a new info has the state NONE. The old info has to be compared before it is overwritten.
void FbStarAwardBox::Show(const StarBoxInfo& shown) {
  bool isSame = info.difficulty == shown.difficulty && info.levelOrChapterID == shown.levelOrChapterID;
  bool opens = isSame && info.awardState == CAN_GET && shown.awardState == ALREADY_GET;
  info = shown;
  Owner().SetActive(info.starNum > 0);
  if (info.starNum < 1) return;
  lblStarNumber->SetText(info.starNum);
  bool isReady = info.awardState == CAN_GET;
  // On normal levels the lid is already up when the box is ready; elite and nightmare boxes stay
  // closed until they are taken.
  bool isLidUp = info.awardState == ALREADY_GET || (isReady && info.difficulty == EmFbDifficulty::Normal);
  objNotOpen->SetActive(!isLidUp);
  objAlreadyOpen->SetActive(isLidUp);
  takenMark->SetActive(info.awardState == ALREADY_GET);
  KeepPlaying(*effectReady, isReady);
  if (opens) effectOpen->Play();
}
void FbStarAwardBox::HoldBack() { effectReady->Stop(); }
void FbStarAwardBox::Open(float seconds) {
  effectOpen->Play();
  effectReady->Play(seconds);
}
void FbStarAwardBox::OnBtnOpenClicked() { OpenPanel(UIPanelDefine::FbStarAwardUIpanel, info); }

void FbStarBoxesCtrl::Show(EmFbDifficulty difficulty, int levelOrChapterID) {
  auto place = PlaceOf(difficulty, levelOrChapterID);
  // This has to be set before ShowStars below, which measures the stars against it.
  most_ = place.allStars;
  float width = static_cast<float>(sliderAward->Owner().Get<Widget>()->width);
  for (size_t i = 0; i < awardBoxItems.size(); ++i) {
    auto box = BoxOf(place, difficulty, levelOrChapterID, static_cast<int>(i) + 1);
    awardBoxItems[i]->Show(box);
    auto& at = awardBoxItems[i]->Owner().position;
    // The bar's position is its middle, hence the 0.5. On a bar 400 wide with 30 stars in all, a
    // box at 15 stars sits in the middle and one at 30 sits 200 to the right. The maximum of at
    // least 1 prevents a division by zero when a place has no stars.
    at.x = sliderAward->Owner().position.x +
           width * (static_cast<float>(box.starNum) / static_cast<float>(std::max(most_, 1)) - 0.5f);
  }
  ShowStars(place.stars);
}
void FbStarBoxesCtrl::ShowStars(int stars) {
  lableStarNumber->SetText(Str(stars, " / ", most_));
  sliderAward->value = ShareOf(stars, most_);
  // Without the first test a place with no stars at all would count as full, since 0 >= 0.
  KeepPlaying(*starProgFullEffect, most_ > 0 && stars >= most_);
}
void FbStarBoxesCtrl::Bounce(bool isRewardReady) {
  constexpr float breath = 1.2f;
  // Repeated calls with the same answer leave a running animation alone instead of starting it
  // over.
  if (bounces_ == isRewardReady) return;
  bounces_ = isRewardReady;
  if (isRewardReady)
    UIAnimCenter::StartAnim(this, allStarImg, CurveMethod::Scale_Breath, breath, {}, true);
  else
    UIAnimCenter::StopAnim(this);
}

glm::vec3 FbStarBoxesCtrl::EndOfBar() const {
  auto& bar = sliderAward->Owner();
  float width = static_cast<float>(bar.Get<Widget>()->width);
  // Measured from the middle of the bar in its own space and then taken to the world: at a width
  // of 400 and a value of 0.75 the point lies 100 to the right of the middle.
  return glm::vec3(bar.WorldMatrix() * glm::vec4(width * (sliderAward->value - 0.5f), 0, 0, 1));
}
// Goes by the states that the last Show stored in the boxes. With 9 stars before the fight, a
// ready box at 10 is returned, while one at 5 was reached earlier and is passed over. If several
// qualify, the first in the row wins.
FbStarAwardBox* FbStarBoxesCtrl::Opens(int before) const {
  for (auto& box : awardBoxItems)
    if (box->info.awardState == CAN_GET && box->info.starNum > before) return box.Get();
  return nullptr;
}

void FbStarAwardUIpanel::_OnOpen(const Args& args) {
  info_ = args.Get<StarBoxInfo>(0);
  awardGrid->ShowAwards(info_.Gift());
  Follow(EmDataType::BATTLE_FIELD_LEVEL_INFO, &FbStarAwardUIpanel::UpdateAward);
  UpdateAward();
}
void FbStarAwardUIpanel::UpdateAward() {
  auto place = PlaceOf(info_.difficulty, info_.levelOrChapterID);
  // The info from the opening may be outdated, so the state is worked out again from the current
  // campaign data; the ids stay the same.
  info_ = BoxOf(place, info_.difficulty, info_.levelOrChapterID, info_.boxId);
  bool isChallenge = info_.IsChallenge();
  auto* text = isChallenge                       ? info_.awardState == ALREADY_GET ? "FBStarBox_Finished" : "FBStarBox_Challenge"
               : info_.awardState == ALREADY_GET ? "FB_Award_AlreadyGet"
               : info_.awardState == CAN_GET     ? "FB_Award_CanGet"
                                                 : "FB_Award_NotReach";
  buttonText->SetText(Get(text));
  button->SetInteractable(info_.awardState == CAN_GET);
  // Only a challenge box that isn't taken yet has a tip. If it asks for 30 stars and the player
  // has 27, the tip names the 3 that are missing.
  tipText->SetText(!isChallenge || info_.awardState == ALREADY_GET ? ""
                   : info_.awardState == CAN_GET
                       ? "[5eff19]" + Get("FBStarBox_CanChallengeTip", PointsToWin(info_.ChallengeWave()))
                       : "[ff1800]" + Get("FBStarBox_NotOpenTip", info_.starNum - place.stars));
}
// The state isn't tested here, because UpdateAward lets the button react only when the box is
// ready. Challenge boxes come first: they belong to normal levels and would otherwise fall through
// to the plain request at the end.
void FbStarAwardUIpanel::OnBtnGetStarAwardClicked() {
  int id = info_.levelOrChapterID;
  if (info_.IsChallenge())
    AskForFight(info_.ChallengeWave());
  else if (info_.difficulty == EmFbDifficulty::Elite)
    WarCGMessage::CG_EliteWar_getReward(id, info_.boxId, true);
  else if (info_.difficulty == EmFbDifficulty::Nightmare)
    WarCGMessage::CG_HardWave_getReward(id, info_.boxId, true);
  else
    WarCGMessage::CG_War_getReward(id, info_.boxId, true);
  CloseClick();
}
