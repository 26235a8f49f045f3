/*
 * Shows the buffs of heroes as icons, notices, stack counts and a list of names. PvpPanelBuffCtrl
 * clones a notice into waiting_ for each new buff or tip, and an icon into shown_ if the buff has
 * a picture; its Step then releases the notices one at a time. The displays over heroes share
 * PvpHeroFollower, which makes them transparent while their hero isn't seen. PvpBuffDetails stands
 * apart: it lays out its lines, sizes the box to them and only then places it near the clicked
 * object.
 */
#include "pvp/replay/pvp_buffs.h"

#include "core/localization.h"
#include "engine/clock.h"
#include "engine/screen.h"
#include "pvp/replay/pvp_actor.h"
#include "ui/list_items.h"

COMPONENT(PvpPanelBuffCtrl_buffs_list, Component);
COMPONENT(PvpPanelBuffCtrl_buffs_add, Component);
COMPONENT(PvpPanelBuff, Component);
COMPONENT(PvpHeroFollower, UIFollowMainCam);
COMPONENT(PvpPanelBuffCtrl, PvpHeroFollower);
COMPONENT(PvpBuffStackCtrl, PvpHeroFollower);
COMPONENT(PvpBuffDetailsCtrl, Component);
COMPONENT(PvpBuffDetails, Component);

void PvpPanelBuffCtrl_buffs_list::SetBuff(const SkillBuffTemplateVO& buff) {
  buffId = buff.buffId;
  // startTime is used as the number of rounds left, which NextRound counts down.
  roundNum = buff.startTime;
  buffIcon->SetImage(buff.iconId);
  UpdateRound();
}
void PvpPanelBuffCtrl_buffs_list::NextRound() {
  --roundNum;
  UpdateRound();
}
void PvpPanelBuffCtrl_buffs_list::UpdateRound() {
  constexpr int forEver = 20;
  // The number stays hidden above 20 rounds, but the count goes on: a buff that starts with 22
  // shows 20 after two rounds.
  buffRounds->Owner().SetActive(roundNum <= forEver);
  buffRounds->SetText(roundNum);
}

void PvpPanelBuffCtrl_buffs_add::Step() {
  constexpr float lasts = 1, rises = 50;
  time_ += Clock::DeltaTime();
  // After half a second the notice has risen by 25 and is half transparent.
  float share = std::min(time_ / lasts, 1.f);
  Owner().position = {0, rises * share, 0};
  DamageDes->SetAlpha(1 - share);
  DamageIcon->SetAlpha(1 - share);
  // The notice removes itself. PvpPanelBuffCtrl dropped it from its queue when the tween began, so
  // nothing else has to clean up.
  if (share >= 1) Destroy(&Owner());
}

void ShowBuffIcons(std::span<const Handle<UIImageCtrl>> icons, const std::vector<int>& buffList) {
  for (size_t i = 0; i < icons.size(); ++i) {
    // Icons beyond the end of the list get no row and are hidden; buffs beyond the last icon are
    // ignored.
    auto row = i < buffList.size() ? SkillBuffTemplateVODataCenter::GetTemplateVO(buffList[i]) : nullptr;
    icons[i]->Owner().SetActive(row && row->iconId > 0);
    if (row && row->iconId > 0) icons[i]->SetImage(row->iconId);
  }
}

void PvpHeroFollower::LateStep() {
  UIFollowMainCam::LateStep();
  auto* hero = transFollow ? transFollow->Get<PvpActorAI>() : nullptr;
  // Works through the alpha and leaves the object's active state to its owner. Without a followed
  // hero the alpha is 0 as well.
  if (auto* area = Owner().Get<Widget>()) area->SetAlpha(hero && hero->IsSeen() ? 1 : 0);
}

void PvpPanelBuffCtrl::Announce(int iconId, const std::string& text) {
  auto* notice = buffCtrlAddObj->Owner().Clone(buffAddTab, true)->Get<PvpPanelBuffCtrl_buffs_add>();
  // Tips come with icon 0 and show their text alone.
  iconId > 0 ? notice->DamageIcon->SetImage(iconId) : notice->DamageIcon->HideImage();
  notice->DamageDes->SetText(text);
  waiting_.push_back(notice);
}
void PvpPanelBuffCtrl::AddBuff(const SkillBuffTemplateVO& buff, PvpActorAI& actor) {
  Announce(buff.iconId, NorvikLocalization::Get(buff.nameId));
  // A buff without a picture is announced but never enters shown_, so a later RemoveBuff for it
  // finds nothing and returns.
  if (buff.iconId > 0) {
    auto* entry = buffCtrlObj->Owner().Clone(&buffListTab->Owner())->Get<PvpPanelBuffCtrl_buffs_list>();
    entry->Owner().SetActive(true);
    entry->SetBuff(buff);
    shown_.push_back(entry);
  }
  ResetBindTrans(actor);
  buffListTab->dirty = true;
}
void PvpPanelBuffCtrl::AddTips(const std::string& tips, PvpActorAI& actor) {
  Announce(0, tips);
  ResetBindTrans(actor);
}
void PvpPanelBuffCtrl::NextRound() {
  for (auto& entry : shown_) entry->NextRound();
}
void PvpPanelBuffCtrl::UpdateBuff(int buffId) {
  // Counts down each entry with this id, so a buff that was added twice loses a round on both
  // icons, whereas RemoveBuff takes away one entry.
  for (auto& entry : shown_)
    if (entry->buffId == buffId) entry->NextRound();
}
void PvpPanelBuffCtrl::RemoveBuff(int buffId) {
  auto at = std::ranges::find_if(shown_, [&](auto& entry) { return entry->buffId == buffId; });
  if (at == shown_.end()) return;
  (*at)->Owner().SetActive(false);
  // Has to come before the erase, which invalidates the iterator.
  Destroy(&(*at)->Owner());
  shown_.erase(at);
  buffListTab->dirty = true;
}
void PvpPanelBuffCtrl::RemoveAllBuff() {
  // Empties shown_ first, so it holds no handles to the icons while they are being destroyed.
  for (auto& entry : std::exchange(shown_, {})) Destroy(&entry->Owner());
}
void PvpPanelBuffCtrl::ResetBindTrans(PvpActorAI& actor) {
  constexpr float aboveBar = 50;
  SetFollow(&actor.Owner(), {0, actor.BarHeight() + aboveBar, 0});
}
void PvpPanelBuffCtrl::Step() {
  if (delay_ > 0) {
    delay_ -= Clock::DeltaTime();
    return;
  }
  if (waiting_.empty()) return;
  // An empty handle starts nothing but still uses up its turn and the delay after it.
  if (waiting_.front()) waiting_.front()->BeginTween();
  waiting_.pop_front();
  // With the default of 0.8 seconds the next notice starts when the last one has risen by 40 and
  // is almost gone.
  delay_ = tweenBuffAddDelay;
}

void PvpBuffStackCtrl::SetActor(PvpActorAI& actor, int buffStack, BuffType type) {
  type_ = type;
  lblBuffStack->SetText(buffStack);
  constexpr float above = 350, belowFeet = -50;
  SetFollow(&actor.Owner(), {0, type == BuffType::PvpStacks ? above : belowFeet, 0});
  Owner().SetActive(true);
}
void PvpBuffStackCtrl::Clear() {
  // IsFree looks at the followed object, so letting go of it is what makes this display available
  // again.
  SetFollow(nullptr);
  Owner().SetActive(false);
}

bool PvpBuffDetailsCtrl::SetBuffInfo(int buffId) {
  auto row = SkillBuffTemplateVODataCenter::GetTemplateVO(buffId);
  // Returns before touching the icon or the text, so a rejected line keeps its old content and
  // relies on the caller to hide it.
  if (!row || row->iconId <= 0) return false;
  buffIcon->SetImage(row->iconId);
  buffDetails->SetText(NorvikLocalization::Get(row->nameId));
  return true;
}
void PvpBuffDetails::SetPvpBuffDetails(const std::vector<int>& buffList, SceneObject& clicked) {
  constexpr float high = 50;
  ProvideItems(lines_, *moveTrans, line, static_cast<int>(buffList.size()));
  int shown = 0;
  // Runs over the lines, not the buffs: lines left from a longer list must be hidden.
  for (size_t i = 0; i < lines_.size(); ++i) {
    bool isSeen = i < buffList.size() && lines_[i]->SetBuffInfo(buffList[i]);
    lines_[i]->Owner().SetActive(isSeen);
    // Counts visible lines only, so that skipped buffs leave no gap. The first two sit at 25 and
    // 75.
    if (isSeen) lines_[i]->Owner().position.y = high * (static_cast<float>(shown++) + 0.5f);
  }
  Owner().SetActive(shown > 0);
  int tall = static_cast<int>(high) * shown;
  backGround->SetSize(backGround->width, tall);
  // Half the height keeps the lower edge at 0: two lines make a box 100 tall with its centre at
  // 50.
  backGround->Owner().position.y = static_cast<float>(tall) / 2;
  // Must follow SetSize, because the limits depend on the new height.
  MofifyPosition(clicked);
}
void PvpBuffDetails::MofifyPosition(const SceneObject& clicked) {
  constexpr float above = 100;
  // Keeps the box on the screen: 400 wide on a screen of 1000, its centre may lie from -300 to
  // 300. A box wider than the screen gives 0, which keeps the bounds of the clamp in order.
  float edge = std::max(Screen::Size().x / 2 - static_cast<float>(backGround->width) / 2, 0.f);
  auto at = clicked.WorldPosition();
  float highest = Screen::Size().y / 2 - static_cast<float>(backGround->height);  // the box grows upwards
  moveTrans->SetWorldPosition({std::clamp(at.x, -edge, edge), std::min(at.y + above, highest), 0});
}
