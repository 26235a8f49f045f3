#pragma once
#include "core/per_player.h"
#include "net/messages.h"
#include "staticdata/gear/pets.h"

struct GC_Show_Pet_Info_Msg {
  static constexpr int16_t wireId = 11217;
  int32_t feedback = 0;
  int32_t wishNum = 0;
  int64_t lastTime = 0;  // of the last wish, by the server's clock
  int32_t id = 0;        // PetTemplateVO
  std::vector<int32_t> fashionDress;
  int32_t onFashionDressId = 0;
  int64_t fight = 0;
  Extension extension;
};
struct GC_Pet_Up_Msg {
  static constexpr int16_t wireId = 11219;
  int32_t feedback = 0;
  int32_t type = 0;  // 2: the pet has advanced
  int32_t crit = 0;
  int32_t id = 0;
  int32_t full = 0;
  int32_t wishNum = 0;     // wishes that this step has brought
  int32_t nowWishNum = 0;  // wishes after this step; when the pet has advanced, those that are left for its next form
  int64_t fight = 0;       // 0: as before
  Extension extension;
};
// Replies that bring nothing but their result code.
using GC_Pet_Change_Dress_Msg = BareReply<11221>;
using GC_Pet_Unlock_Dress_Msg = BareReply<11223>;

class PetCGMessage : CGMessage {
 public:
  static constexpr Request<11216> CG_Show_Pet_Info{};
  static constexpr Request<11218> CG_Pet_Up{};
  static constexpr Request<11220, int32_t> CG_Pet_Change_Dress{"fashionDressId"};  // 0 takes it off
  static constexpr Request<11222, int32_t> CG_Pet_Unlock_Dress{"fashionDressId"};
};

// The player's pet. Wishes advance it. They are lost if no new one comes for some time.
namespace PetDataCenter {
struct Pet {
  int32_t curPetID = 0, curUnrealID = 0;  // the pet's form and its dress: both PetTemplateVO
  int32_t openWishValue = 0;
  int64_t curPetPower = 0;
  int64_t lastTime = 0;
  std::vector<int32_t> ownPetUnrealList;
};
extern PerPlayer<Pet> pet;
void AskAgain();  // asks the server for the pet's data, several times if it refuses

std::vector<int> SetUnrealList();  // all dresses that there are
int64_t WishEnds();                // when they are lost, by the server's clock; 0: none
}  // namespace PetDataCenter
