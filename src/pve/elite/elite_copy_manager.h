#pragma once
#include "battle/level/battle_run.h"
#include "core/per_player.h"
#include "hero/lineup/lineup_messages.h"
#include "net/reward_data.h"
#include "staticdata/battle/elite_copy.h"

struct BattleNormalSetVO;
struct EnemyRatio;

// The elite copy: boards of face-down cards, one after another. Turning a card takes stamina. Behind the cards are boxes, fights,
// and events that change the board's fights. The next board opens once the boss is beaten. The server doesn't tell what a closed
// card is, except perhaps for the boss.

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
  int32_t typeIndex = 0;  // which of the checkpoint's drops the fight gives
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
  std::map<EnumEliteCopySpecialEvent, Row<ChallengeEventTemplateVO>> EliteCopySpecialEventList;  // the events in force
  // The fight that was begun last.
  int32_t pointBoxId = 0;
  EnumEliteCopyCardType EliteBattleType = EnumEliteCopyCardType::Null;
  Row<ChallengeBattleTemplateVO> challengBattleTemplate;
};
extern PerPlayer<Elite> elite;

// Take over what the server tells of the board.
void SetInfoDataInfo(const GC_Elisitcopy_Info_Msg& info);
void UpdateInfo(const CheckpointBoxBean& bean);  // updates a card that was turned
void SetEliteSpecialEvent(const std::vector<int32_t>& eventId, const std::vector<int32_t>& boxId);
void SetTili(int32_t tili);
void SetkeyFragment(int32_t fragments);

const CheckpointBoxBean* GetCheckPointBoxBean(int32_t boxId);  // null when there is none
const CheckpointBoxBean* GetBoxBeanByType(EnumEliteCopyCardType type);
int GetEliteSpecialEvent(EnumEliteCopySpecialEvent kind);  // the parameter of that event; 0: it isn't in effect
bool IsBossBeaten();                                       // whether the boss's card is turned and the boss beaten
// About the present board:
bool CheckGetAllCard();     // whether every card is turned
bool CheckIsAllFinished();  // whether every card is turned and every fight won
int32_t NextCheckpoint();   // the next board; 0: this is the last one
bool IsFinishAllBattle();   // whether all fights of the board are won, also those behind closed cards
bool IsHaveBattleCard();
int GetKilldMonsterCount(EnumEliteCopyCardType type);
// The line-up for these fights: the strongest heroes until the player has chosen others.
std::vector<int64_t> GetEliteCopyFormationHeroData();
void Fight(const CheckpointBoxBean& card);  // starts the fight behind a card: on a battlefield or as a duel

// How the checkpoint and its events change the fight that was set last, in percent.
void SetBattleData(int32_t checkPointId, int32_t boxId, EnumEliteCopyCardType monsterType);
int GetCurryHpRatio();
int GetCurryAtkRatio();
int GetCurryArmorRatio();
int GetCurryMagicResistanceRatio();
int GetSpecialMoneySort();  // 1: the event that halves the money came before the one that doubles it
void PrepareFight(BattleRun& run);
void SendCurryFinish(int32_t endPointHP);

// Whether the player has seen a tip: 1 if so.
int32_t GetEliteCopyTipState(std::string_view tag);
void SetEliteCopyTipState(std::string_view tag, int32_t value);

std::string GetCardIconName(EnumEliteCopyCardType status);
std::string GetSpecialEventIconName(EnumEliteCopySpecialEvent kind);
}  // namespace EliteCopyManager
