#pragma once
#include "club/hall/club_records.h"

// Each job in the club has an award. A member takes that of the job which he has earned.
namespace ClubJobAwardDataCenter {
std::string GetNameByType(int jobType);
int FindClubPosition();  // index of the award for the player's job; -1: there is none
int GetClubRewardId();   // id of the award that the player has earned; -1: none
void ReceiveClubShowJobAward(const GC_Show_Job_Award_Msg& told);
void ReceiveClubGetJobAward(const GC_Get_Job_Award_Msg& taken);
}  // namespace ClubJobAwardDataCenter
