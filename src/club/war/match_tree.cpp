// The tournament tree: eight clubs, four, two, and the champion.
#include "club/war/club_war.h"
#include "club/war/ids.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/players_words.h"
#include "core/text.h"
#include "pvp/bracket.h"
#include "ui/panel.h"

using namespace ClubWarDataCenter;
using NorvikLocalization::Get;

namespace {
// A match takes two neighbouring nodes, 2i and 2i + 1. Nodes 0 to 7 are the first round, 8 to 11
// the second, 12 and 13 the last.
constexpr size_t firstNodes[] = {0, 8, 12}, nodeCount = 14;  // index of each round's first node

struct MatchNode {
  enum Result { None, Win, Lose };
  int clubId = 0;  // 0: no club has reached this node yet
  std::string clubName;
  Result result = None;
};
using MatchNodes = std::array<MatchNode, nodeCount>;

MatchNodes NodesOf(const GC_Club_Fight_Match_Info_Msg& told) {
  MatchNodes nodes;
  for (auto& match : told.matchInfos) {
    if (match.round < 1 || match.round > std::size(firstNodes) || match.groupId < 1) continue;
    // Round and group both count from 1. Round 2, group 2 gives 8 + 2 * 1 = 10, so its clubs stand
    // at nodes 10 and 11.
    size_t at = firstNodes[match.round - 1] + 2 * (match.groupId - 1u);
    if (at + 1 >= nodeCount) continue;
    auto result = [&](int club) {
      return match.winClubId < 1 ? MatchNode::None : match.winClubId == club ? MatchNode::Win : MatchNode::Lose;
    };
    nodes[at] = {match.clubId1, match.clubName1, result(match.clubId1)};
    // Without an opponent the second node keeps club 0 and is shown as empty.
    if (match.clubId2 > 0) nodes[at + 1] = {match.clubId2, match.clubName2, result(match.clubId2)};
  }
  // With four clubs or fewer, the second round is the last.
  constexpr size_t fewMatches = 3;
  // Four clubs play two matches and then one, three in all, so nothing fills the last round. The
  // war must be finished, because the next step takes node 9 as the winner whenever node 8 isn't.
  if (war->clubWarData && war->clubWarData->clubFightStatus == EmClubWarStatus::Finished &&
      told.matchInfos.size() == fewMatches) {
    auto& winner = nodes[firstNodes[1] + (nodes[firstNodes[1]].result == MatchNode::Win ? 0 : 1)];
    nodes[firstNodes[2]] = {winner.clubId, winner.clubName, MatchNode::Win};  // the last round's winner is shown as the champion
  }
  return nodes;
}
// The round counts from 0 here, unlike in RoundOf. Club 0 matches any empty node, so the answer
// means nothing for it; SetData hides both marks of an empty node anyway.
bool StandsIn(const MatchNodes& nodes, size_t round, int club) {
  auto end = round + 1 < std::size(firstNodes) ? firstNodes[round + 1] : nodeCount;
  return std::any_of(nodes.begin() + static_cast<ptrdiff_t>(firstNodes[round]), nodes.begin() + static_cast<ptrdiff_t>(end),
                     [=](auto& node) { return node.clubId == club; });
}

class ClubWarQueryTheMatchNodeCtrl : public Component {
 public:
  CHILD(SceneObject, fullGroup);
  CHILD(Label, clubNameLabel);
  CHILD(Label, emptyText);
  CHILD(SceneObject, selfMark);
  OPTIONAL_CHILD(SceneObject, winMark);
  OPTIONAL_CHILD(SceneObject, loseMark);
  void SetData(const MatchNode& node, bool isAlive, int round) {
    bool isEmpty = node.clubId < 1;
    fullGroup->SetActive(!isEmpty);
    emptyText->Owner().SetActive(isEmpty);
    auto& data = war->clubWarData;
    // An empty node has one of three reasons: the pairs of the first round aren't known yet, the
    // round has come but nobody was drawn here, or the round is still ahead. During the fights of
    // round 1, an empty node of round 1 has no opponent, while one of round 2 has nobody yet.
    bool isUnknown = !data || !IsOpened() || (data->round == 1 && data->roundStatus == EmClubWarRoundStatus::Preparing);
    bool isPaired = data && (round <= data->round || data->clubFightStatus == EmClubWarStatus::Finished);
    emptyText->SetText(Get(isUnknown ? "ClubWar_PairingUnknown" : isPaired ? "ClubWar_NoOpponent" : "ClubWar_NobodyYet"));
    clubNameLabel->markup = false;
    clubNameLabel->SetText(node.clubName);
    selfMark->SetActive(IsMyClub(node.clubId));
    // A club that is out gets the lose mark on its earlier nodes too, even where it won the match.
    // The two marks never show together.
    if (winMark) winMark->SetActive(!isEmpty && isAlive && node.result == MatchNode::Win);
    if (loseMark) loseMark->SetActive(!isEmpty && (!isAlive || node.result == MatchNode::Lose));
  }
};
COMPONENT(ClubWarQueryTheMatchNodeCtrl, Component);

// Opened with the server's message about the matches.
class ClubWarQueryTheMatchPanel : public UIPanelCtrlBase {
 public:
  CHILDREN(ClubWarQueryTheMatchNodeCtrl, nodes, nodeCount);
  CHILDREN(SceneObject, lines, nodeCount);  // lines from each node to the next round
  CHILD(ClubWarQueryTheMatchNodeCtrl, championNode);
  CHILD(SceneObject, lastWar);  // hidden if there hasn't been a war yet
  CHILD(Label, lastChampion);
  CHILDREN(Sprite, viewBtns, nodeCount / 2);  // one for each match

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    auto told = args.Get<GC_Club_Fight_Match_Info_Msg>(0);
    shown_ = NodesOf(told);
    MatchNode champion;
    // Only the last round can name the champion. In a small war, NodesOf has put him at node 12.
    // If nobody has won yet, the club stays 0.
    for (size_t i = firstNodes[2]; i < nodeCount; ++i)
      if (shown_[i].result == MatchNode::Win) champion = shown_[i];
    size_t furthest = 0;
    for (auto& match : told.matchInfos)
      if (match.round >= 1 && match.round <= std::size(firstNodes)) furthest = std::max<size_t>(furthest, match.round - 1u);
    for (size_t i = 0; i < nodeCount; ++i) {
      int club = shown_[i].clubId;
      // Once there is a champion, he alone is alive. Until then, every club in the furthest round
      // with a match counts, including one that has just lost there.
      bool isAlive = champion.clubId > 0 ? champion.clubId == club : StandsIn(shown_, furthest, club);
      nodes[i]->SetData(shown_[i], isAlive, RoundOf(i));
      Paint(*lines[i], WayFrom(i));
    }
    // This is round 4, one past the last, so an empty champion's node can't count as paired before
    // the war is finished.
    championNode->SetData(champion, true, static_cast<int>(std::size(firstNodes)) + 1);
    lastChampion->markup = false;
    lastChampion->SetText(told.clubName);
    lastWar->SetActive(!told.clubName.empty());
    for (size_t i = 0; i < viewBtns.size(); ++i) {
      // Button i belongs to nodes 2i and 2i + 1: button 4 starts at node 8 and appears with round
      // 2. Buttons of past rounds stay visible but grey.
      viewBtns[i]->Owner().SetActive(war->clubWarData && RoundOf(2 * i) <= war->clubWarData->round);
      viewBtns[i]->grey = !CanBeSeen(i);
    }
  }
  void OnViewBtnClicked(int pairing) {
    auto index = static_cast<size_t>(pairing);
    auto &first = shown_.at(2 * index), &second = shown_.at(2 * index + 1);
    auto tip = [](const std::string& text) { UIPopTipsManager::PopText(text); };
    // The buttons are painted only when the panel opens, so the state is checked again at the
    // click. Each refusal tells the player its own reason.
    if (!CanBeSeen(index)) return tip(Get("ClubWarQueryTheMatchPanel_CanntSeeBattleReport"));
    if (!IsFighting() || (first.clubId < 1 && second.clubId < 1)) return tip(Get("ClubWarQueryTheMatchPanel_WarHasNotBegan"));
    if (first.clubId < 1 || second.clubId < 1)
      return tip(
          Get("ClubWarQueryTheMatchPanel_CanntSeeBattleReport2", MUtils::Literal((first.clubId < 1 ? second : first).clubName)));
    ClubfightCGMessage::CG_Club_Fight_Info(first.clubId, true);
  }

 private:
  // Counts from 1, as the server's round does, so the two can be compared directly.
  static int RoundOf(size_t node) { return node < firstNodes[1] ? 1 : node < firstNodes[2] ? 2 : 3; }
  static bool CanBeSeen(size_t pairing) {
    auto& data = war->clubWarData;
    return data && RoundOf(2 * pairing) == data->round && data->clubFightStatus != EmClubWarStatus::Finished;
  }
  // The line from a node to the next round. The finalists' lines are golden.
  BracketLine WayFrom(size_t node) const {
    auto& one = shown_[node];
    if (one.clubId < 1 || one.result == MatchNode::None) return BracketLine::Faint;
    // A loser of round 2 did win round 1, so his line is plain rather than faint. A winner's line
    // is golden only if he reaches the last round, which makes a finalist's lines golden from
    // round 1 on.
    if (one.result == MatchNode::Lose) return RoundOf(node) == 2 ? BracketLine::Plain : BracketLine::Faint;
    return StandsIn(shown_, 2, one.clubId) ? BracketLine::Gold : BracketLine::Plain;
  }
  // Filled once at opening; later news about the war doesn't change it.
  MatchNodes shown_;
};
COMPONENT(ClubWarQueryTheMatchPanel, UIPanelCtrlBase, OnViewBtnClicked);
PANEL(ClubWarQueryTheMatchPanel, UIPanelDefine::ClubWarQueryTheMatchPanel);
}  // namespace
