/*
 * Plays a card game in checkpoints. Dealing creates all cards of a checkpoint with their hidden
 * contents, shuffles them and chooses the opponents, so that later steps only reveal what is
 * already settled, apart from events and spoils, which are drawn on opening. Turning cards changes
 * the tili, boxes bring spoils and key fragments, and monsters and bosses have to be fought,
 * either by the client or in a duel calculated here. Once the bosses are beaten, the remaining
 * cards are free and the next checkpoint can be dealt.
 */
#include "pve/elite/elite_copy_manager.h"

#include "battle/war_messages.h"
#include "core/text.h"
#include "hero/lineup/common_formation.h"
#include "servers/draw.h"
#include "servers/player/bag.h"
#include "servers/pvp/opponents.h"
#include "servers/refused.h"
#include "servers/social/rankings.h"
#include "staticdata/static_data_center.h"

// The elite copy: deals the cards, and knows what they hide.

using enum EnumEliteCopyCardType;

namespace {
// Both the upper limit and the amount that each day begins with.
constexpr int32_t mostTili = 10;

struct EliteDungeon {
  // Checkpoint 0 means that nothing has been dealt yet. Tili and fragments carry over to the next
  // checkpoint.
  int32_t checkpoint = 0, tili = 0, fragments = 0;
  std::vector<CheckpointBoxBean> cards;

  // The reference is valid only until the next deal, which replaces the cards.
  CheckpointBoxBean& Card(int32_t id) {
    auto card = std::ranges::find(cards, id, &CheckpointBoxBean::boxId);
    return card == cards.end() ? throw std::invalid_argument("there is no such card") : *card;
  }
  bool IsBossBeaten() const {
    // Every boss card must be beaten, and closed ones count as well. If there is no boss at all,
    // this is true.
    return std::ranges::none_of(cards, [](auto& card) { return card.Is(Boss) && card.isKill != CheckpointBoxBean::Beaten; });
  }
  // Accepts costs as negative numbers: 9 with 3 more stops at 10, and 1 with 2 less stops at 0.
  void Refresh(int32_t by) { tili = std::clamp(tili + by, 0, mostTili); }
};
const ChallengeBattleTemplateVO& CheckpointRow(int32_t checkpoint) {
  auto row = ChallengeBattleTemplateVODataCenter::GetTemplateVO(checkpoint, true);
  return row ? *row : throw std::invalid_argument("there is no such checkpoint");
}
void Deal(EliteDungeon& dungeon, int32_t checkpoint) {
  // Looked up before anything is changed. After the last checkpoint this throws, and the old cards
  // are still there.
  auto& row = CheckpointRow(checkpoint);
  dungeon.checkpoint = checkpoint;
  dungeon.cards.clear();
  // The typeIndex counts from 0 within each type. It later decides between duel and tower defence,
  // and picks the entry in the drop list.
  auto add = [&](EnumEliteCopyCardType type, int count, std::string_view flipChange) {
    for (int i = 0; i < count; ++i)
      dungeon.cards.push_back({.tiliChange = MUtils::PraseInt(flipChange, 0), .status = type, .typeIndex = i});
  };
  add(EliteMonster, row.MonsterNum, row.MonsterFlipChange);
  add(Boss, row.BossNum, row.BossFlipChange);
  add(SpecialEvent, row.NextEvent, row.NextFlipChange);
  add(Box, row.ItemNum, row.ItemFlipChange);
  add(LoseBox, row.unhappyNum, row.unhappyFlipChange);
  add(HappinessBox, row.happyNum, row.happyFlipChange);
  add(NullBox, row.nullNum, row.nullFlipChange);
  add(JokerBox, row.jokerNum, row.jokerFlipChange);
  // Shuffles from the back: each round swaps the last open position with a random one up to and
  // including itself.
  for (size_t left = dungeon.cards.size(); left > 1; --left)
    std::swap(dungeon.cards[left - 1], dungeon.cards[static_cast<size_t>(Roll(0, static_cast<int>(left) - 1))]);
  int32_t place = 0;
  for (auto& card : dungeon.cards) {
    // Numbered after the shuffle and from 1, so the ID says nothing about what a card hides.
    card.boxId = ++place;
    if (!card.IsFight()) continue;
    // Elite monsters alternate: 0 is a tower defence, 1 a duel, 2 a tower defence again. Bosses
    // are never duels.
    bool isDuel = card.Is(EliteMonster) && card.typeIndex % 2 == 1;
    card.fightType = isDuel ? CheckpointBoxBean::Duel : CheckpointBoxBean::TowerDefence;
    // The opponents get stronger with each checkpoint.
    int64_t opponent = SeasonRobot(std::clamp(66 - 5 * checkpoint + Roll(-2, 2), 1, 70));
    // The number drawn above is 59 to 63 at checkpoint 1, 1 to 3 at checkpoint 13, and always 1
    // from 14 on. Only duels use it.
    if (isDuel)
      card.mainMineralMaster = MasterOf(opponent, DuelistOf(opponent));
    else
      card.monsterId = Draw(MUtils::GetIntArrayInString(card.Is(Boss) ? row.BOSSID : row.MonsterID, '|'));
  }
}

// What the client may know of a card. Of closed cards it only knows the boss's, and that only from a certain checkpoint on.
CheckpointBoxBean Seen(const CheckpointBoxBean& card, int32_t checkpoint) {
  if (card.isOpen == 1) return card;
  bool isKnown = card.Is(Boss) && checkpoint >= StaticDataCenter::GetConstVO()->campaign.eliteBattleShowBoss;
  // Everything else stays at its default, so neither the cost nor the opponent of a closed card
  // reaches the client.
  return {.boxId = card.boxId, .status = isKnown ? Boss : Null};
}
template <class Message>
void AddEvents(const EliteDungeon& dungeon, Message& told) {
  // Fills two lists in step: the same position in both belongs to the same card. All open events
  // are listed, not only new ones.
  for (auto& card : dungeon.cards)
    if (card.isOpen == 1 && card.specialId > 0) {
      told.specialId.push_back(card.specialId);
      told.boxId.push_back(card.boxId);
    }
}
void Tell(const EliteDungeon& dungeon) {
  GC_Elisitcopy_Info_Msg told{.checkpointId = dungeon.checkpoint, .tili = dungeon.tili, .keyFragmentNum = dungeon.fragments};
  AddEvents(dungeon, told);
  for (auto& card : dungeon.cards) told.checkpointBoxBean.push_back(Seen(card, dungeon.checkpoint));
  Reply(told);
}

// Adds the fragments to found and leaves it to the caller to credit them to the dungeon.
void Open(EliteDungeon& dungeon, CheckpointBoxBean& card, int32_t& found) {
  auto& row = CheckpointRow(dungeon.checkpoint);
  card.isOpen = 1;
  if (card.Is(SpecialEvent))
    card.specialId = Draw(ChallengeEventTemplateVODataCenter::Rows(), [](auto* event) { return event->EventWeight; })->EventID;
  if (!card.Is(Box)) return;
  // Draws twice: first one of the checkpoint's spoils rows, then a single item from it by weight.
  auto spoils = ChallengeSpoilsTemplateVODataCenter::GetTemplateVO(Draw(MUtils::GetIntArrayInString(row.SpoilsID, '|')), true);
  auto won = Draw(spoils->spoils, [](auto& spoil) { return spoil.weight; }).item;
  Give(won);
  // Stored with the card, so that it still shows its contents when the dungeon is sent again.
  card.RewardData = {{won.kind, won.id, won.count}};
  found += row.KeyShardDrop;
}
// The rewards of a won fight. After the boss the checkpoint is finished.
std::vector<RewardData> Beat(EliteDungeon& dungeon, CheckpointBoxBean& card) {
  auto& row = CheckpointRow(dungeon.checkpoint);
  bool isBoss = card.Is(Boss);
  card.isKill = CheckpointBoxBean::Beaten;
  auto& tili = isBoss ? row.BossWinChange : row.MonsterWinChang;
  dungeon.Refresh(tili.empty() ? 0 : tili[0]);
  std::vector<RewardData> won;
  // The list needs an entry for every card of this kind, otherwise at() throws.
  auto spoils = ChallengeSpoilsTemplateVODataCenter::GetTemplateVO(
      (isBoss ? row.BOSSDrop : row.MonsterDrop).at(static_cast<size_t>(card.typeIndex)), true);
  // The state is set for all cards when a boss falls, so fights after that bring no spoils. The
  // first boss still pays, because his own state is set only further down.
  if (card.state == 0)
    for (auto& spoil : spoils->spoils)
      if (spoil.item) {
        Give(spoil.item);
        won.push_back({spoil.item.kind, spoil.item.id, spoil.item.count});
      }
  if (isBoss)
    for (auto& other : dungeon.cards) other.state = 1;
  return won;
}
CheckpointBoxBean& FightOf(EliteDungeon& dungeon, int32_t id, int32_t type) {
  auto& card = dungeon.Card(id);
  // The type must match, so a duel can't be finished by the message for tower defences. A lost
  // fight stays available, since only a victory marks the card.
  if (card.isOpen != 1 || !card.IsFight() || card.fightType != type || card.isKill == CheckpointBoxBean::Beaten)
    throw std::invalid_argument("there is no such fight");
  return card;
}
}  // namespace

EVERY_DAY(EliteDungeon& dungeon) { dungeon.tili = mostTili; }
ON(ElisitcopyCGMessage::CG_Elisitcopy_Info, EliteDungeon& dungeon) {
  // The first look at the dungeon deals the first checkpoint.
  if (dungeon.checkpoint == 0) Deal(dungeon, 1);
  Tell(dungeon);
}
ON(ElisitcopyCGMessage::CG_Elisitcopy_open, EliteDungeon& dungeon, std::vector<int32_t> ids) {
  GC_Elisitcopy_open_Msg told{.checkpointId = dungeon.checkpoint};
  // Turning cards doesn't beat a boss, so this holds for the whole list.
  bool isFree = dungeon.IsBossBeaten();
  for (int32_t id : ids) {
    auto& card = dungeon.Card(id);
    // Tested for each card, because the one before may have used the last tili. An ID that appears
    // twice fails too, as its card is open by then.
    if (card.isOpen == 1 || (!isFree && dungeon.tili < 1)) throw std::runtime_error("the card can't be turned");
    Open(dungeon, card, told.count);
    // The change is added, so a cost is negative in the table. One tili is enough to turn a card
    // that costs 2, and leaves 0.
    if (!isFree) dungeon.Refresh(card.tiliChange);
    told.checkpointBoxBean.push_back(card);
  }
  told.tili = dungeon.tili;
  // The dungeon's fragments are raised first, and the new total is what the client gets.
  told.keyFragmentNum = dungeon.fragments += told.count;
  AddEvents(dungeon, told);
  Reply(told);
}
ON(ElisitcopyCGMessage::CG_Elisitcopy_openBox, EliteDungeon& dungeon) {
  int forKey = StaticDataCenter::GetConstVO()->campaign.lokiTrickKey;
  auto treasure = ChallengeTreasureTemplateVODataCenter::GetTemplateVO(dungeon.checkpoint);
  // A checkpoint without a treasure row is refused before any fragments are taken.
  if (dungeon.fragments < forKey || !treasure) return Reply(GC_Elisitcopy_openBox_Msg{.feedback = Refused::ItemMissing});
  dungeon.fragments -= forKey;
  GiveAndShow(treasure->starGift1);
  Reply(GC_Elisitcopy_openBox_Msg{.keyFragmentNum = dungeon.fragments});
}
// The client has played the fight. The remaining hearts are the result.
ON(ElisitcopyCGMessage::CG_Elisitcopy_finish, EliteDungeon& dungeon, int32_t id, int32_t hearts) {
  auto& card = FightOf(dungeon, id, CheckpointBoxBean::TowerDefence);
  constexpr int32_t allStars = 3;
  GC_War_End_Msg result{.win = hearts > 0, .waveId = card.monsterId, .num = 1, .star = hearts > 0 ? allStars : 0};
  // Without hearts the card isn't touched, and the player can fight it again.
  if (hearts > 0) result.RewardsList = {{Beat(dungeon, card)}};
  Reply(GC_Elisitcopy_finish_Msg{});
  Reply(result);
}
ON(ElisitcopyCGMessage::CG_ElisitcopyPvp_Fight, EliteDungeon& dungeon, int32_t id) {
  auto& card = FightOf(dungeon, id, CheckpointBoxBean::Duel);
  constexpr int won = 52;
  // The opponent is rebuilt from the ID stored when the cards were dealt, so it is the one the
  // card showed.
  auto record = Fight(Duelist::Of(Me(), CommonFormation::ConvertTag(CommonFormation::PVPFormaionTag_EliteCopy)),
                      DuelistOf(card.mainMineralMaster.roleId));
  // Beat is called only for a victory, because it pays the spoils itself.
  ShowDuel(record, won, record.iswin == 1 ? Beat(dungeon, card) : std::vector<RewardData>());
}
ON(ElisitcopyCGMessage::CG_Elisitcopy_nextIn, EliteDungeon& dungeon) {
  if (!dungeon.IsBossBeaten()) return Reply(GC_Elisitcopy_nextIn_Msg{.feedback = -5140});
  // Must come before the ranking, which uses the checkpoint it sets. If there is no further one it
  // throws, and the score stays as it was.
  Deal(dungeon, dungeon.checkpoint + 1);
  SetRankScore(Me(), Rankings::EliteCopyRanking, dungeon.checkpoint);
  Reply(GC_Elisitcopy_nextIn_Msg{});
  Tell(dungeon);
}
