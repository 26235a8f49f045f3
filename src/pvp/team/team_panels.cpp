// The screens before and after a team fight: the instances, their levels, the search for a team, and the boxes at the end.
#include "battle/hud/ids.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "core/time.h"
#include "net/player_names.h"
#include "pvp/team/ids.h"
#include "pvp/team/team_fighting.h"
#include "pvp/team/team_polling.h"
#include "scene/game_state.h"
#include "scene/ids.h"
#include "staticdata/battle/campaign.h"
#include "staticdata/battle/waves.h"
#include "staticdata/commerce/gifts.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/awards.h"
#include "ui/help_panel.h"
#include "ui/panel.h"
#include "ui/particle_effects.h"
#include "ui/scroll_picker.h"
#include "ui/super_grid.h"

using namespace TeamFightingDataCenter;
using NorvikLocalization::Get;

namespace {
// One instance in the loop of the main screen. The loop tells it through SetSelectState whether it
// is the chosen one, and a click counts only then.
class UITeamFightingMainItemCtrl : public UIScrollLoopItemCtrlBase {
 public:
  CHILD(Label, nameLabel);
  CHILD(Label, openDayLabel);
  CHILD(UITextureCtrl, textureCtrl);
  CHILD(SceneObject, notOpen);

  void SetDataInfo(const Value& data) override {
    instance_ = Load<Level>(data);
    nameLabel->SetText(Get(instance_->teamNameId1));
    openDayLabel->SetText(Get(instance_->openNameId));
    textureCtrl->SetTexture(instance_->teamTypePic);
    textureCtrl->grey = !CheckIsOpen(instance_->openWeek);
    // The picture's grey state doubles as the result of the check, so the mark and the colour
    // can't disagree.
    notOpen->SetActive(textureCtrl->grey);
  }
  void SetSelectState(bool isChosen) override { isChosen_ = isChosen; }
  void OnEnterClicked() {
    // The day is checked again at the click, since it may have changed while the screen was open.
    // This comes before the test for the chosen item, so a closed instance gives its hint even
    // when it isn't chosen.
    if (!CheckIsOpen(instance_->openWeek)) return Tip("TeamFightingTeamPanel_TodayNotOpen");
    if (!isChosen_) return;
    // OwnTeam forgets a team whose time is up, so such a player is led to the levels and not to a
    // room that is gone.
    if (OwnTeam() > 0)
      OpenPanel(UIPanelDefine::TeamFightingTeamPanel);
    else
      OpenPanel(UIPanelDefine::TeamFightingInstancePanel, instance_->teamType);
  }

 private:
  Level instance_;
  bool isChosen_ = false;
};
COMPONENT(UITeamFightingMainItemCtrl, UIScrollLoopItemCtrlBase, OnEnterClicked);

class UITeamFightingMainPanel : public UIPanelCtrlBase {
 public:
  CHILD(UIScrollLoopCtrl, scrollLoopCtrl);
  TEMPLATE(UITeamFightingMainItemCtrl, loopItem);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // The loop starts at the first instance that is open today, or at the first of all if none is.
    scrollLoopCtrl->Set(GetTeamMainList(), loopItem, GetTeamMainListOpenIndex());
  }
  void _OnResume() override {
    UIPanelCtrlBase::_OnResume();
    // Asked on each resume, not just on opening, so that the open levels and the team are up to
    // date when the player comes back from another screen.
    AskUntilTold(*this, [] { return TeamServerCGMessage::CG_Show_Open_Level(true); });
  }
  void OnHelpBtnClicked() { UIHelpPanel::Show(Get("TeamFightingTeamPanel_HelpTips")); }
};
COMPONENT(UITeamFightingMainPanel, UIPanelCtrlBase, OnHelpBtnClicked);
PANEL(UITeamFightingMainPanel, UIPanelDefine::TeamFightingMainPanel);

class UITeamFightingInstanceItemCtrl : public UISuperGridCell<Level> {
 public:
  CHILD(Label, lblContent);
  void Show() override { lblContent->SetText(Get(data->teamNameId2)); }
};
COMPONENT(UITeamFightingInstanceItemCtrl, UISuperGridItemCtrl);

// All that the wave may drop.
Rewards SpoilsOf(const BattleNormalSetVO& wave) {
  // The wave lists rows of spoils, and each row can hold several items. Unknown rows and empty
  // entries are passed over.
  Rewards rewards;
  for (int id : wave.spoils)
    if (auto row = BattleSpoilsTemplateVODataCenter::GetTemplateVO(id, true))
      for (auto& spoil : row->spoils)
        if (spoil.item) rewards.AddItem(spoil.item.kind, spoil.item.id, spoil.item.count);
  return rewards;
}

// The levels of an instance. Opened with its type.
class UITeamFightingInstancePanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, lblInstanceTitle);
  CHILD(Label, lblReceiveAwardNum);
  CHILD(Label, lblWaveDes);
  CHILD(UITextureCtrl, textCtrl);
  CHILD(SceneObject, textureShadow);  // shown over a level that isn't open yet
  CHILD(UISuperGrid, instanceGrid);
  TEMPLATE(UITeamFightingInstanceItemCtrl, instanceItem);
  CHILD(AwardGridCtrl, awardGrid);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    lblReceiveAwardNum->SetText(Str(team->CurDrawCount, '/', StaticDataCenter::GetConstVO()->world.bonusNum));
    int type = args.Get<int>(0);
    auto levels = GetTeamCurLevelList(type);
    furthest_ = GetOpenNewLevelByType(type);
    instanceGrid->SetCallBackFunction(this, &UITeamFightingInstancePanel::OnItemClick);
    instanceGrid->SetInfoList(levels, instanceItem, false, true);
    // Starts with the furthest open level. The server's number may exceed the table: 5 with four
    // levels selects index 3. Without levels nothing is selected.
    if (!levels.empty()) Select(std::min(furthest_, static_cast<int>(levels.size()) - 1));
  }
  void OnItemClick(UITeamFightingInstanceItemCtrl* item) { Select(item->nDataIndex); }
  // The 0 for a missing selection never reaches the other screen, as Leave returns before opening
  // it.
  void OnFormTeamBtnClick() { Leave(UIPanelDefine::TeamFightingTeamPanel, Args::Of(Selected() ? Selected()->id : 0, true)); }
  void OnMatchBtnClick() { Leave(UIPanelDefine::TeamFightingTimePanel, Args::Of(Selected() ? Selected()->id : 0)); }

 private:
  Level Selected() const { return instanceGrid->GetBaseData<Level>(instanceGrid->selectedIndex); }
  // The common way out to the room or to the search. Indexes and furthest_ both count from 0, so
  // with furthest_ at 2 the first three levels may be left for, and the fourth gives a hint.
  void Leave(const char* panel, const Args& args) {
    if (!Selected()) return;
    if (instanceGrid->selectedIndex > furthest_) return Tip("TeamFightingTeamPanel_JoinButMyNotOpen");
    CloseClick();
    OpenPanel(panel, args);
  }
  // Used on opening and for clicks. Levels that aren't open can be looked at too; they get the
  // shadow here and are only refused in Leave.
  void Select(int index) {
    instanceGrid->SelectItem(index);
    auto level = Selected();
    if (!level) return;
    lblInstanceTitle->SetText(Get(level->teamNameId1));
    lblWaveDes->SetText(Get(level->battleMode));
    textCtrl->SetTexture(level->battlePic);
    textureShadow->SetActive(index > furthest_);
    // If the battle has no wave in the table, the awards shown before stay as they are.
    if (auto wave = BattleNormalSetVODataCenter::GetTemplateVO(level->battleId)) awardGrid->ShowAwards(SpoilsOf(*wave));
  }
  int furthest_ = 0;
};
COMPONENT(UITeamFightingInstancePanel, UIPanelCtrlBase, OnItemClick, OnFormTeamBtnClick, OnMatchBtnClick);
PANEL(UITeamFightingInstancePanel, UIPanelDefine::TeamFightingInstancePanel);

// Asks for a team until there is one. Opened with the level.
class UITeamFightingTimePanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, lblMatchTime);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    level_ = args.Get<int>(0);
    // Starts at 1 because the first request is sent at the end of this function, not by Step.
    polling_ = {.asked = 1};
    lblMatchTime->SetText(MUtils::GetHourMinSecond(0));
    // The panel listens before it asks, so that the answer can't be missed.
    Follow(EmDataType::TeamFightingMatchLoading, &UITeamFightingTimePanel::TakeAnswer);
    matching_ = TeamServerCGMessage::CG_Match_Team(level_, true);
  }
  void Step() override {
    // While a request is under way no other one is sent, and the shown time isn't renewed either.
    if (matching_.IsOpen() || !isUIActive()) return;
    if (polling_.IsDue()) matching_ = TeamServerCGMessage::CG_Match_Team(level_, true);
    // Rounded up to full seconds: 0.2 is shown as 1.
    lblMatchTime->SetText(MUtils::GetHourMinSecond(static_cast<int>(std::ceil(polling_.time))));
  }

 private:
  void TakeAnswer(const Args& answer) {
    // No team was found, or the answer belongs to an earlier search.
    if (answer.empty() || answer.Get<GC_Match_Team_Msg>(0).teamId <= 0) return;
    // The room needs no arguments here, because ReceiveTeamMatchData has stored the id of the
    // found team before this event.
    CloseClick();
    OpenPanel(UIPanelDefine::TeamFightingTeamPanel);
  }
  int level_ = 0;
  TeamPolling polling_;
  Asked matching_;
};
COMPONENT(UITeamFightingTimePanel, UIPanelCtrlBase);
PANEL(UITeamFightingTimePanel, UIPanelDefine::TeamFightingTimePanel);

class UITeamFightingCreateItemCtrl : public UIScrollPickerItemCtrlBase {
 public:
  CHILD(Label, lblContent);
  void SetInfo(const Value& text) override { lblContent->SetText(Load<std::string>(text)); }
};
COMPONENT(UITeamFightingCreateItemCtrl, UIScrollPickerItemCtrlBase);

// The choice for whom a team is meant: a wave, and a range of levels.
class UITeamFightingCreateTeamPanel : public UIPanelCtrlBase {
 public:
  CHILD(UIScrollPickerCtrl, waveScrollPiecker);
  CHILD(UIScrollPickerCtrl, lvScrollPiecker);
  TEMPLATE(UITeamFightingCreateItemCtrl, pickerItem);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    std::vector<std::string> waves, levels;
    for (int i = 1; i <= 10; ++i) {
      waves.push_back(std::to_string(i));
      // The ranges overlap, each starting one level after the last: 10~20 for the first entry,
      // 11~21 for the second, and 19~29 for the tenth.
      levels.push_back(Str(i + 9, '~', i + 19));
    }
    waveScrollPiecker->Set(waves, pickerItem, 3);
    lvScrollPiecker->Set(levels, pickerItem, 4);
  }
};
COMPONENT(UITeamFightingCreateTeamPanel, UIPanelCtrlBase);
PANEL(UITeamFightingCreateTeamPanel, UIPanelDefine::TeamFightingCreateTeamPanel);

// A box: its content is shown first, then covered while the boxes are mixed. In the end it tells who has received it.
class UITeamFightingDrawItemCtrl : public Component {
 public:
  CHILD(SceneObject, cover);
  CHILD(SceneObject, awardAlreadyObj);
  CHILD(AwardCtrl, awardCtrl);
  CHILD(UIParticleEffect, turnEffect);
  CHILD(Label, lblReceiveInfo);

  // Null stands for a card without a box: it keeps boxId 0 and stays covered. The fight result
  // must be there, which the panel checks before it calls this.
  void SetInfo(const TeamDrawInfo* box) {
    box_ = box ? *box : TeamDrawInfo();
    turnEffect->Play();
    auto& me = *team->fightResultMsg;
    // Names the receiver at once for the boxes of others, but not for the player's own, which he
    // learns after the mixing. Both ids are compared, as a user id counts only within its server.
    Reveal(box_.userId != me.userId || box_.serverId != me.serverId);
    bool isKnown = box && giftTemplateVODataCenter::GetTemplateVO(box_.boxId);
    awardCtrl->Owner().SetActive(isKnown);
    if (box && !isKnown) Log::Error("boxId is not in giftTemplateVO!");
    if (isKnown) awardCtrl->SetRewardData({.rewardKind = ItemKinds::GoodieBag, .rewardId = box_.boxId, .rewardCount = 1});
  }
  // Hides the content and the receiver, so that the cards look alike while they move. The box
  // itself is kept for TurnOver.
  void StartTurn() {
    cover->SetActive(true);
    awardAlreadyObj->SetActive(false);
    lblReceiveInfo->SetText("");
  }
  void TurnOver() {
    Reveal(true);
    turnEffect->Stop();
  }

 private:
  // Uncovers the card unless it has no box. The receiver is shown only if the caller wants it and
  // there is one, since serverId 0 means nobody.
  void Reveal(bool tellsReceiver) {
    bool isTaken = tellsReceiver && box_.serverId > 0;
    cover->SetActive(box_.boxId == 0);
    awardAlreadyObj->SetActive(isTaken);
    // Names are chosen by players, so they are shown as plain text and signs in them don't act as
    // markup.
    lblReceiveInfo->markup = false;
    lblReceiveInfo->SetText(isTaken ? SystemDataCenter::CombineLadderPlayerName(box_.name, box_.serverId) : "");
  }
  TeamDrawInfo box_;
};
COMPONENT(UITeamFightingDrawItemCtrl, Component);

// Mixes the boxes for the players to watch. The server has already decided who receives what.
class UITeamFightingDrawPanel : public UIPanelCtrlBase {
 public:
  CHILD(UIParticleEffect, backEffect);
  CHILD(SceneObject, drawBtn);
  CHILD(SceneObject, returnBtn);
  CHILDREN(UITeamFightingDrawItemCtrl, teamDrawItemList, 5);
  SETTING(float, mixingSeconds, 1.2f);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // Mixing from an earlier opening must not go on moving the cards while they are filled anew.
    mixing_.Stop();
    ShowButtons(false);
    auto& result = team->fightResultMsg;
    // Cards beyond the end of drawList get null and stay covered. Boxes beyond the number of cards
    // aren't shown.
    for (size_t i = 0; i < teamDrawItemList.size(); ++i)
      if (result) teamDrawItemList[i]->SetInfo(i < result->drawList.size() ? &result->drawList[i] : nullptr);
  }
  void _OnResume() override {
    UIPanelCtrlBase::_OnResume();
    backEffect->Play();
  }
  void _OnPause() override {
    UIPanelCtrlBase::_OnPause();
    backEffect->Stop();
  }
  void CloseClick() override {}  // can only be left by the button that leads to the city
  // The panel holds the routine, so that _OnOpen can stop it.
  void OnDrawBtnClick() { mixing_ = Mix(); }
  void OnReturnBtnClick() { Main::StartCityScene(); }

 private:
  void ShowButtons(bool isDrawn) {
    returnBtn->SetActive(isDrawn);
    drawBtn->SetActive(!isDrawn);
  }
  // Covers the boxes and moves them in circles, then shows who has received which.
  Routine Mix() {
    // With the button gone, a second click can't start another mixing, which would take the moving
    // positions for the places of the cards.
    drawBtn->SetActive(false);
    std::vector<glm::vec3> places;
    for (auto& card : teamDrawItemList) {
      card->StartTurn();
      places.push_back(card->Owner().position);
    }
    constexpr float turns = 3;
    for (float time = 0; time < mixingSeconds; time += Clock::DeltaTime()) {
      for (size_t i = 0; i < places.size(); ++i) {
        // The angle of card i in radians. With three turns in 1.2 seconds, one full turn is done
        // after 0.4 seconds. Adding i sets each card one radian ahead of the one before, so they
        // don't move in step.
        float way = turns * 2 * glm::pi<float>() * time / mixingSeconds + static_cast<float>(i);
        // Reckoned from the stored place and not from the last position, so errors don't add up.
        // The circle has a radius of 40; card 0 starts at the offset (0, 40).
        teamDrawItemList[i]->Owner().position = places[i] + 40.f * glm::vec3(std::sin(way), std::cos(way), 0);
      }
      co_await NextFrame();
    }
    for (size_t i = 0; i < places.size(); ++i) {
      // The last frame leaves the card somewhere on its circle, so it is put back exactly before
      // it is turned over.
      teamDrawItemList[i]->Owner().position = places[i];
      teamDrawItemList[i]->TurnOver();
    }
    // The button for the way back appears only now. As CloseClick does nothing, the player stays
    // until he has seen the result.
    ShowButtons(true);
  }
  Routine mixing_;
};
COMPONENT(UITeamFightingDrawPanel, UIPanelCtrlBase, OnDrawBtnClick, OnReturnBtnClick);
PANEL(UITeamFightingDrawPanel, UIPanelDefine::TeamFightingDrawPanel);
}  // namespace
