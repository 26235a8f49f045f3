#pragma once
#include "battle/level/battle_run.h"
#include "core/per_player.h"
#include "hero/lineup/lineup_messages.h"
#include "net/reward_data.h"
#include "staticdata/battle/elite_copy.h"

struct BattleNormalSetVO;
struct EnemyRatio;

// The elite copy: boards of face-down cards, one after another. Turning one takes stamina. Behind them are boxes, events that
// hold for the board's fights, and those fights; the next board opens once the boss is beaten. A card that is still closed comes
// without what it is; only the boss may be known.

struct CheckpointBoxBean {
  enum Kill { NotYet = 0, Beaten = 1, Ended = 3 };  // of a fight; an event is in force until it has ended
  enum Fight { TowerDefence = 1, Duel };
  int32_t boxId = 0;  // the card's place on the board, from 1
  int32_t tiliChange = 0;
  EnumEliteCopyCardType status{};
  int32_t isOpen = 0;
  int32_t specialId = 0;  // of an event: its ChallengeEventTemplateVO
  int32_t isKill = NotYet;
  int32_t monsterId = 0;  // the wave of its fight
  int32_t fightType = 0;
  int32_t state = 0;      // above 0: the fight drops nothing
  int32_t typeIndex = 0;  // which of the checkpoint's drops it is
  std::vector<::RewardData> RewardData;
  MineralMaster mainMineralMaster;  // the opponent of a duel
  Extension extension;

  bool Is(EnumEliteCopyCardType type) const { return status == type; }
  bool IsFight() const { return Is(EnumEliteCopyCardType::EliteMonster) || Is(EnumEliteCopyCardType::Boss); }
};
struct GC_Elisitcopy_Info_Msg {
  static constexpr int16_t wireId = 14401, answers[] = {14400, 14414};
  int32_t feedback = 0;
  int32_t checkpointId = 0, tili = 0, keyFragmentNum = 0;
  std::vector<int32_t> specialId, boxId;  // the events in force, and the cards that brought them
  std::vector<CheckpointBoxBean> checkpointBoxBean;
  Extension extension;
};
struct GC_Elisitcopy_open_Msg {
  static constexpr int16_t wireId = 14403;
  int32_t feedback = 0;
  int32_t checkpointId = 0, tili = 0;
  int32_t count = 0;  // fragments of keys that were found
  int32_t keyFragmentNum = 0;
  std::vector<int32_t> specialId, boxId;
  std::vector<CheckpointBoxBean> checkpointBoxBean;  // the cards that were turned
  Extension extension;
};
struct GC_Elisitcopy_finish_Msg {
  static constexpr int16_t wireId = 14411;
  int32_t feedback = 0;
  Extension extension;
};
struct GC_Elisitcopy_openBox_Msg {
  static constexpr int16_t wireId = 14406, answers[] = {14407};
  int32_t feedback = 0;
  int32_t keyFragmentNum = 0;
  Extension extension;
};

// Replies that bring nothing but their result code.
using GC_Elisitcopy_nextIn_Msg = BareReply<14415>;

class ElisitcopyCGMessage : CGMessage {
 public:
  static constexpr Request<14400> CG_Elisitcopy_Info{};
  static constexpr Request<14402, std::vector<int32_t>> CG_Elisitcopy_open{"boxIndexList"};
  static constexpr Request<14407> CG_Elisitcopy_openBox{};
  static constexpr Request<14410, int32_t, int32_t> CG_Elisitcopy_finish{"boxIndex", "hp"};
  static constexpr Request<14414> CG_Elisitcopy_nextIn{};
  static constexpr Request<14416, int32_t> CG_ElisitcopyPvp_Fight{"boxIndex"};
};

namespace EliteCopyManager {
struct Elite {
  std::optional<GC_Elisitcopy_Info_Msg> EliteCopyInfoData;  // kept up to date with each card that is turned
  std::map<EnumEliteCopySpecialEvent, Row<ChallengeEventTemplateVO>> EliteCopySpecialEventList;  // in force
  // The fight that was begun last.
  int32_t pointBoxId = 0;
  EnumEliteCopyCardType EliteBattleType = EnumEliteCopyCardType::Null;
  Row<ChallengeBattleTemplateVO> challengBattleTemplate;
};
extern PerPlayer<Elite> elite;

// What the server has told of the board.
void SetInfoDataInfo(const GC_Elisitcopy_Info_Msg& info);
void UpdateInfo(const CheckpointBoxBean& bean);  // a card that was turned
void SetEliteSpecialEvent(const std::vector<int32_t>& eventId, const std::vector<int32_t>& boxId);
void SetTili(int32_t tili);
void SetkeyFragment(int32_t fragments);

const CheckpointBoxBean* GetCheckPointBoxBean(int32_t boxId);  // null when there is none
const CheckpointBoxBean* GetBoxBeanByType(EnumEliteCopyCardType type);
int GetEliteSpecialEvent(EnumEliteCopySpecialEvent kind);  // the parameter of that event; 0: it isn't in effect
bool IsBossBeaten();                                       // and turned
// Of the board that was told last.
bool CheckGetAllCard();     // every card is turned
bool CheckIsAllFinished();  // and every fight is won
int32_t NextCheckpoint();   // 0: this is the last one
bool IsFinishAllBattle();   // so are all that the checkpoint has, known or not
bool IsHaveBattleCard();
int GetKilldMonsterCount(EnumEliteCopyCardType type);
std::vector<int64_t> GetEliteCopyFormationHeroData();  // the strongest heroes, until the player has chosen others
void Fight(const CheckpointBoxBean& card);             // there, or in a duel

// What the checkpoint and its events make of the fight that was set last, in percents.
void SetBattleData(int32_t checkPointId, int32_t boxId, EnumEliteCopyCardType monsterType);
int GetCurryHpRatio();
int GetCurryAtkRatio();
int GetCurryArmorRatio();
int GetCurryMagicResistanceRatio();
int GetSpecialMoneySort();  // 1: the event that halves the money came before the one that doubles it
void PrepareFight(BattleRun& run);
void SendCurryFinish(int32_t endPointHP);

// Which tips the player has seen: 1 for those.
int32_t GetEliteCopyTipState(std::string_view tag);
void SetEliteCopyTipState(std::string_view tag, int32_t value);

std::string GetCardIconName(EnumEliteCopyCardType status);
std::string GetSpecialEventIconName(EnumEliteCopySpecialEvent kind);
}  // namespace EliteCopyManager
