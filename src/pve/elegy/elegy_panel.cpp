/*
 * Draws the chain of outposts one chapter at a time and lets the player turn pages, open an
 * outpost or go to the rooms. The shared hymn record feeds it: each update runs SetData, which
 * picks a chapter if none is chosen and redraws the visible page. Two content views take turns,
 * one sliding out while the other slides in. After a duel the cached outpost id leads the player
 * back to the right chapter and then into the details, and the flags of the win are used up once
 * that has happened.
 */
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "engine/routine.h"
#include "net/data_bus.h"
#include "pve/dispatch/dispatch_rooms.h"
#include "pve/dispatch/ids.h"
#include "pve/elegy/ids.h"
#include "pve/elegy/lost_battle_hymn.h"
#include "pve/ids.h"
#include "scene/game_state.h"
#include "scene/guide_event.h"
#include "show/display_model_manager.h"
#include "staticdata/shared/guide.h"
#include "ui/anim_center.h"
#include "ui/ask_until_told.h"
#include "ui/buttons.h"
#include "ui/help_panel.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/particle_effects.h"
#include "ui/red_points.h"

using namespace LostBattleHymnDataCenter;
using NorvikLocalization::Get;

// A missing row gives an empty text, so callers needn't check for null.
static std::string RuleOf(int row) {
  auto rule = elegyConstantTemplateVODataCenter::GetTemplateVO(row, true);
  return rule ? rule->value1 : "";
}

// An outpost on the page of its chapter. The present outpost shows its defender.
class LostBattleHymnLevelItem : public Component {
 public:
  CHILD(Label, levelNameLabel);
  CHILD(Label, descriptionLabel);
  CHILD(HeroModelView, heroTexture);
  CHILD(UITextureCtrl, heroTextureCtrl);
  CHILD(SceneObject, winGo);
  CHILD(SceneObject, currentGo);
  CHILD(SceneObject, lockGo);
  CHILD(SceneObject, redPoint);  // shown when the outpost's box can be opened

  // Items are reused when the page is turned, so every part is set for each standing, not just
  // switched on. A null outpost hides the item and ends here, which also keeps OnClick from being
  // reached with nothing to open.
  void Show(Outpost outpost) {
    outpost_ = outpost;
    Owner().SetActive(static_cast<bool>(outpost));
    if (!outpost) return;
    auto standing = StandingOf(*outpost);
    bool isCurrent = standing == Standing::Current;
    winGo->SetActive(standing == Standing::Won);
    currentGo->SetActive(isCurrent);
    lockGo->SetActive(standing == Standing::NotOpen);
    heroTexture->Owner().SetActive(isCurrent);
    // The model is loaded only for the present outpost; the others make do with the picture.
    if (isCurrent) heroTexture->Show(DefenderOf(*outpost).hero, 0, EmModelDisplayType::LostBattleHymnDetail);
    heroTextureCtrl->SetTexture(outpost->heroPicture);
    constexpr Color dark{1 / 255.f, 1 / 255.f, 1 / 255.f};
    heroTextureCtrl->color = standing == Standing::NotOpen ? dark : Color{};
    levelNameLabel->SetText(standing == Standing::NotOpen ? "?" : Get(outpost->outpostName));
    descriptionLabel->SetText(isCurrent ? Get(outpost->heroDescribe) : "");
    redPoint->SetActive(HasBox(outpost->ID));
    TellBox(*outpost);
  }
  void OnClick() {
    if (StandingOf(*outpost_) == Standing::NotOpen) return Tip("elegyTurn1");
    OpenPanel(UIPanelDefine::UILostBattleHymnDetailPanel, outpost_->ID);
  }

 private:
  Outpost outpost_;
};
COMPONENT(LostBattleHymnLevelItem, Component, OnClick);

// The outposts of a chapter, side by side, every second one a little higher.
class LostBattleHymnContentView : public Component {
 public:
  static constexpr int most = 4;
  CHILDREN(LostBattleHymnLevelItem, levels, most);
  SETTING(float, wide, 1640);
  void Show(int chapter) {
    constexpr float rise = 36;
    auto& outposts = OutpostsOf(chapter);
    auto count = static_cast<float>(std::min<size_t>(outposts.size(), most));
    for (size_t i = 0; i < most; ++i) {
      levels[i]->Show(i < outposts.size() ? outposts[i] : Outpost());
      // The places are centered on 0 and share the width evenly. With 4 outposts and a width of
      // 1640 the step is 410, so x is -615, -205, 205 and 615; with 2 outposts it is -410 and 410.
      // Odd indexes sit 36 above the middle, even ones 36 below.
      levels[i]->Owner().position = {(static_cast<float>(i) + 0.5f - count / 2) * wide / count, i % 2 ? rise : -rise, 0};
    }
  }
};
COMPONENT(LostBattleHymnContentView, Component);

// The screen of the hymn, one chapter at a time. After a duel it opens the outpost that was fought for.
class LostBattleHymnPanel : public UIPanelCtrlBase {
 public:
  CHILD(UITextureCtrl, bgTextureCtrl);
  CHILD(Label, chapterLabel);
  CHILD(Label, levelProgressLabel);
  CHILD(UIImageCtrl, iconImageCtrl);
  CHILDREN(LostBattleHymnContentView, content, 2);  // one is seen; the other comes in when the page is turned
  CHILD(UIButton3, leftButton);
  CHILD(UIButton3, rightButton);
  CHILD(SceneObject, leftPoint);  // shown when a box waits in an earlier chapter
  CHILD(SceneObject, rightPoint);
  CHILD(SceneObject, zudadevOnHookButton);
  CHILD(SceneObject, boatEffect);  // shown while heroes are away
  CHILD(UIParticleEffect, numEffect);
  CHILD(UIParticleEffect, rightArrowEffect);
  CHILD(UIParticleEffect, turnPageEffectGo);
  CHILD(UIParticleEffect, turnPageLeftEffectGo);
  CHILD(SceneObject, mask);  // blocks touches while a page is turned

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    mask->SetActive(false);
    // If the screen was closed during a turn, the mask may still be up, the routine running and
    // the views out of place. All of this is set back before any data is shown.
    turning_.Stop();
    content[0]->Owner().position = {};
    content[0]->Owner().SetActive(true);
    content[1]->Owner().SetActive(false);
    // Chapter 0 means that none is chosen yet; SetData then goes to the newest one.
    page_ = chapter_ = returnedTo_ = 0;
    content[0]->Show(0);
    SetData();
    Follow(EmDataType::LostBattleHymnUpdateData, &LostBattleHymnPanel::SetData, false);
    Follow(EmDataType::ZudadevOnHookRooms, &LostBattleHymnPanel::ShowBoat, false);
    // Asked only if no state has arrived since the player's record was made. The answer raises the
    // update event followed above, which runs SetData again.
    if (!hymn->isTold) AskUntilTold(*this, [] { return ElegyCGMessage::CG_Request_Elegy(ElegyCGMessage::ShowAll, 0); });
    if (!ZudadevOnHookDataCenter::rooms->isTold) AskUntilTold(*this, [] { return ElegyCGMessage::CG_Elegy_Auto_Init(); });
  }
  // While ShowFought is pending the flags must stay as they are, because TellNewRoom still reads
  // IsLevelWin. They are used up at a resume without that pending call, so each effect plays once.
  void _OnResume() override {
    UIPanelCtrlBase::_OnResume();
    if (IsCallPending(&LostBattleHymnPanel::ShowFought)) return;  // the outpost that was fought for is shown first
    hymn->CacheCurrentLevelID = 0;                                // if it is still set, the duel was refused
    if (hymn->IsLevelWin) {
      hymn->IsLevelWin = false;
      numEffect->Play();
    }
    if (hymn->OpenNewChapter) {
      hymn->OpenNewChapter = false;
      rightArrowEffect->Play();
    }
    TellGuide(EmGuideEvent::ZudadevOnHookGuide, hymn->CurrentLevelID);
  }
  void OnLeftBtnClicked() { chapter_ > 1 ? Turn(-1) : Tip("elegyTurn4"); }
  // Example for the reminder: winning the last outpost of chapter 2 makes chapter 3 the newest,
  // while returnedTo_ and chapter_ are both 2. If a box still waits in chapter 2, the player is
  // asked first. Slide clears returnedTo_, so later turns go ahead without the question.
  void OnRightBtnClicked() {
    if (chapter_ >= Newest()) return Tip(IsLastChapter(chapter_) ? "elegyTurn3" : "elegyTurn2");
    // Before the first turn to a new chapter the player is reminded of boxes that are still closed in the old one.
    if (chapter_ == returnedTo_ && chapter_ + 1 == Newest() && ChapterDataHaveReward(chapter_))
      return MUtils::ShowNotice(Get("elegyTurn5"), &Owner(), "Confirm", "Cancel");
    Turn(1);
  }
  void Confirm() { Turn(1); }
  void Cancel() {}
  void OnHelpBtnClicked() { UIHelpPanel::Show(Get(RuleOf(1))); }
  void OnStoryBtnClicked() { OpenPanel(UIPanelDefine::UILostBattleHymnHelpPanel); }
  void OnRoomsBtnClicked() { OpenPanel(UIPanelDefine::UIZudadevOnHookPanel); }
  // The exchange clears the cached id while passing it on. If it stayed set, the next SetData
  // would lead the player to the same outpost again.
  void ShowFought() {
    TellNewRoom();
    OpenPanel(UIPanelDefine::UILostBattleHymnDetailPanel, std::exchange(hymn->CacheCurrentLevelID, 0));
  }
  // Slide has already switched page_ to the view that came in, so 1 - page_ is the one that went
  // out.
  void EndTurn() {
    mask->SetActive(false);
    content[1 - page_]->Owner().SetActive(false);
  }

 private:
  static int Newest() { return GetChapterID(hymn->CurrentLevelID); }
  // Runs on opening and on every update, and does nothing until the state is known. An update
  // leaves a chapter that is already chosen as it is, so the player isn't moved away from the page
  // being read.
  void SetData() {
    if (!hymn->isTold || Newest() == 0) return;
    zudadevOnHookButton->SetActive(ZudadevOnHookDataCenter::WarsoonOnHookIsOpen());
    ShowProgress();
    // The id stays set until ShowFought takes it, so the check for a pending call keeps a second
    // update from scheduling it twice.
    if (hymn->CacheCurrentLevelID && !IsCallPending(&LostBattleHymnPanel::ShowFought)) {
      returnedTo_ = chapter_ = GetChapterID(hymn->CacheCurrentLevelID);
      CallLater(&LostBattleHymnPanel::ShowFought, 0);
    }
    if (chapter_ == 0) chapter_ = Newest();
    ShowChapter();
  }
  void ShowBoat() { boatEffect->SetActive(!ZudadevOnHookDataCenter::rooms->AllRoomDataByServer.empty()); }
  static void TellNewRoom() {
    auto room = elegyAutoHouseTemplateVODataCenter::GetTemplateVO(ZudadevOnHookDataCenter::GetNewOpenRoomID());
    // The insert comes last on purpose: the room is noted only when the other conditions hold, and
    // a room already in the set ends the function. So each new room is announced once.
    if (!room || !hymn->IsLevelWin || !ZudadevOnHookDataCenter::rooms->NewOpenRoomList.insert(room->ID).second) return;
    Tip("elegyAutoTipsClient15", Get(room->houseName));
    RedPointManager::Publish("ZudadevOnHookClient", 1);
  }
  void ShowChapter() {
    content[page_]->Show(chapter_);
    if (auto row = elegyPassagesTemplateVODataCenter::GetTemplateVO(chapter_, true)) {
      bgTextureCtrl->SetTexture(row->passagesMap);
      bgTextureCtrl->color = ParseColor(row->passagesResourcesColorValue);
      chapterLabel->SetText(Get(row->passagesName));
    }
    leftButton->Owner().SetActive(chapter_ > 1);
    rightButton->Owner().SetActive(!IsLastChapter(chapter_));
    // Before a chapter that isn't reached yet the arrow stays visible in its other state, and a
    // tap explains why the page can't be turned.
    rightButton->SetState(chapter_ < Newest());
    bool left = false, right = false;
    // The shown chapter is left out, since its outposts carry their own red dots. With chapter 2
    // open and boxes waiting in 1 and 4, both arrows get a dot.
    for (int chapter = 1; chapter <= Newest(); ++chapter)
      if (chapter != chapter_ && ChapterDataHaveReward(chapter)) (chapter < chapter_ ? left : right) = true;
    leftPoint->SetActive(left);
    rightPoint->SetActive(right);
    RedPointManager::Publish("LostBattleHymnLeftPage", left);
    RedPointManager::Publish("LostBattleHymnRightPage", right);
  }
  // Shows how many outposts are won, of those that the next milestone asks for.
  void ShowProgress() {
    auto now = elegyOutpostTemplateVODataCenter::GetTemplateVO(hymn->CurrentLevelID, true);
    auto goals = MUtils::SplitToIntList(RuleOf(3), "|"), icons = MUtils::SplitToIntList(RuleOf(4), "|");
    if (!now) return;
    // After the last victory no further outpost becomes the present one, so IsComplete adds the
    // one that the row's number would leave out.
    int count = now->currentOutpostNum + IsComplete();
    if (goals.empty()) return levelProgressLabel->SetText(count);
    // Picks the first goal above the count, or the last goal when all are reached. With goals 10,
    // 20 and 30, a count of 10 shows "10 / 20" and a count of 30 shows "30 / 30".
    auto goal = std::min(std::ranges::upper_bound(goals, count), goals.end() - 1);
    levelProgressLabel->SetText(Str(count, " / ", *goal));
    // The icon is found by the goal's place in its list. If the icon list is shorter, the image
    // stays unchanged.
    if (auto at = static_cast<size_t>(goal - goals.begin()); at < icons.size()) iconImageCtrl->SetImage(icons[at]);
  }
  // The mask is also the lock: it is up from here until EndTurn, so a second turn can't start
  // while one is running.
  void Turn(int by) {
    if (mask->ActiveSelf()) return;
    mask->SetActive(true);
    (by > 0 ? turnPageLeftEffectGo : turnPageEffectGo)->Play();  // the page goes to the left, or comes back
    turning_ = Slide(by);
  }
  // The old page leaves at 0.3 s and the new one follows at 0.6 s, each moving for 0.5 s, so a
  // turn takes about 1.1 s. EndTurn hangs on the second animation because that one ends last.
  Routine Slide(int by) {
    constexpr float after = 0.3f, between = 0.3f, away = 2000, duration = 0.5f;
    co_await Seconds(after);
    chapter_ += by;
    returnedTo_ = 0;
    auto side = glm::vec3(by > 0 ? away : -away, 0, 0);
    // The order matters: `out` is taken with the old page_, then page_ is switched inside the
    // second initializer. ShowChapter below therefore fills the view that comes in.
    auto &out = content[page_]->Owner(), &in = content[page_ = 1 - page_]->Owner();
    in.position = side;
    in.SetActive(true);
    ShowChapter();
    UIAnimCenter::StartAnim(this, &out, {}, -side, CurveMethod::Pos_Linear, duration);
    co_await Seconds(between);
    UIAnimCenter::StartAnim(this, &in, side, {}, CurveMethod::Pos_Linear, duration, Bound(this, &LostBattleHymnPanel::EndTurn));
  }
  Routine turning_;
  int page_ = 0, chapter_ = 0;
  int returnedTo_ = 0;  // the chapter of the last duel, until the page is turned
};
COMPONENT(LostBattleHymnPanel, UIPanelCtrlBase, OnLeftBtnClicked, OnRightBtnClicked, Confirm, Cancel, OnHelpBtnClicked,
          OnStoryBtnClicked, OnRoomsBtnClicked);
PANEL(LostBattleHymnPanel, UIPanelDefine::UILostBattleHymnPanel);
