/*
 * Rewards players for sharing links, for inviting others and for friends who were online
 * yesterday. An invitation is stored on both sides: the new player keeps his inviter, and the
 * inviter's list of players feeds the invitation rewards and Activity. ActiveDays supplies the
 * days that Activity counts. What was taken is kept with the player, so that a reward isn't given
 * twice.
 */
#include "servers/social/sharing.h"
#include "player/role_records.h"
#include "servers/player/bag.h"
#include "servers/promises.h"
#include "servers/realm.h"
#include "servers/refused.h"
#include "social/sharing/share_data_center.h"
#include "staticdata/commerce/activities.h"
#include "staticdata/shared/social.h"
#include "staticdata/static_data_center.h"

COMES_UNASKED(GC_Update_Share_Msg);
COMES_AT_LOGIN(GC_Get_InvitationRewardList_Msg, GC_Get_Share_Msg, GC_Get_ShareList_Msg);

// Shared links, and players who were invited with a code.

namespace {
struct SharedLinks {
  // A task without an entry can still be shared.
  std::map<int32_t, int32_t> status;  // by task
};
struct Invited {
  // Zero means that the player hasn't used a code, and it is set once.
  int64_t by = 0;
  std::vector<int64_t> players;
  std::set<int32_t> taken;
  int64_t activeTaken = 0;  // the last day on which the reward for active friends was taken
};
// The last two days on which the player was online.
struct ActiveDays {
  int64_t last = 0, before = 0;
};
std::string CodeOf(int64_t id) { return Str("NV", id); }
// Stores the status as well as sending it, so the client and the saved state change together.
void TellShare(SharedLinks& links, int32_t task, int32_t status) {
  links.status[task] = status;
  Reply(GC_Update_Share_Msg{.share = {task, status}});
}
GC_Get_ActionCount_Msg Activity(const Invited& mine) {
  int64_t today = Realm::Running().Day(), yesterday = today - 1;
  GC_Get_ActionCount_Msg told{.getactionstatus = mine.activeTaken == today};
  for (auto id : mine.players) {
    auto& active = Players().at(id).Get<ActiveDays>();
    told.todayactivecount += active.last == today;
    // Both days are needed because a friend who is online today has moved yesterday to before. On
    // day 10, a friend with last 10 and before 9 counts for today and for yesterday.
    told.yestodayactivecount += active.last == yesterday || active.before == yesterday;
  }
  return told;
}
}  // namespace

// Gives an empty name if no player has the stored id.
std::string InviterOf(Player& player) {
  auto inviter = Players().find(player.Get<Invited>().by);
  return inviter == Players().end() ? "" : inviter->second.Get<RoleInfoBean>().name;
}

// The old day moves on before today replaces it. A second run on the same day would push yesterday
// out of before.
EVERY_DAY(ActiveDays& active) { active.before = std::exchange(active.last, Realm::Running().Day()); }
AT_LOGIN(Player& me, SharedLinks& links, Invited& mine) {
  GC_Get_ShareList_Msg tasks;
  for (auto* row : ShareTemplateVODataCenter::Rows()) {
    auto known = links.status.find(row->taskID);
    tasks.shareList.push_back({row->taskID, known == links.status.end() ? Share::CanShare : known->second});
  }
  Reply(tasks);
  Reply(GC_Get_Share_Msg{.invitationcount = static_cast<int32_t>(mine.players.size()),
                         .invitationstatus = mine.by != 0,
                         .invitationnum = CodeOf(me.id)});
  Reply(GC_Get_InvitationRewardList_Msg{.rewardidlist = {mine.taken.begin(), mine.taken.end()}});
}
ON(ShareCGMessage::CG_Share, SharedLinks& links, int32_t task) {
  if (!ShareTemplateVODataCenter::CheckHasID(task) || links.status.contains(task))
    throw BadData("it can't be shared, or was before");
  Reply(GC_Share_Msg());
  TellShare(links, task, Share::CanTake);
}
ON(ShareCGMessage::CG_Give_ShareReward, SharedLinks& links, int32_t task) {
  auto row = ShareTemplateVODataCenter::GetTemplateVO(task);
  if (!row || links.status[task] != Share::CanTake) throw BadData("there is nothing to take");
  GiveAndShow(row->rewards);
  Reply(GC_Give_ShareReward_Msg());
  TellShare(links, task, Share::Taken);
}

ON(ShareCGMessage::CG_Invitation, Player& me, Invited& mine, std::string code) {
  enum { NoSuchCode = -1846, OwnCode = -1849 };
  if (code == CodeOf(me.id)) return Reply(GC_Invitation_Msg{.feedback = OwnCode});
  // Whole codes are compared instead of reading a number from the text, so "NV012" doesn't find
  // player 12.
  auto inviter = std::find_if(Players().begin(), Players().end(), [&](auto& one) { return CodeOf(one.first) == code; });
  // A player who already has an inviter gets the same answer as for an unknown code.
  if (mine.by != 0 || inviter == Players().end()) return Reply(GC_Invitation_Msg{.feedback = NoSuchCode});
  mine.by = inviter->first;
  inviter->second.Get<Invited>().players.push_back(me.id);
  GiveAndShow({{ItemKinds::GoodieBag, StaticDataCenter::GetConstVO()->commerce.invitegift, 1}});
  Reply(GC_Invitation_Msg());
}
ON(ShareCGMessage::CG_Get_Invitation, Invited& mine) {
  Reply(GC_Get_Invitation_Msg{.invitationcount = static_cast<int32_t>(mine.players.size())});
}
ON(ShareCGMessage::CG_Get_InvitationReward, Invited& mine, int32_t id) {
  auto row = InviteTemplateVODataCenter::GetTemplateVO(id);
  // The insert comes last, so a request with too few invited players doesn't mark the reward as
  // taken.
  if (!row || std::ssize(mine.players) < row->inviteNum || !mine.taken.insert(id).second)
    throw BadData("there is nothing to take");
  GiveAndShow(row->rewards);
  Reply(GC_Get_InvitationReward_Msg{.invitationid = id});
}
ON(ShareCGMessage::CG_Get_ActionCount, Invited& mine) { Reply(Activity(mine)); }
ON(ShareCGMessage::CG_Get_ActionReward, Invited& mine) {
  auto activity = Activity(mine);
  // The first row whose range holds yesterday's count wins, both ends included: 2 friends fit a
  // row from 1 to 3. The day is noted before giving, which blocks further rewards until the next
  // day.
  for (auto* row : ActiveTemplateVODataCenter::Rows())
    if (activity.getactionstatus == 0 && activity.yestodayactivecount >= row->activeNum1 &&
        activity.yestodayactivecount <= row->activeNum2) {
      mine.activeTaken = Realm::Running().Day();
      GiveAndShow(row->rewards);
      return Reply(GC_Get_ActionReward_Msg());
    }
  Reply(GC_Get_ActionReward_Msg{Refused::NothingLeft});  // a new day may have begun since the player looked
}
