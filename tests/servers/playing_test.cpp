#include "tests/playing.h"

#include "net/server_time.h"
#include "net/system_module.h"
#include "staticdata/table.h"

TEST_F(Playing, TakesTheServersKeysAndTime) {
  Table::LoadAll("sample/tables");  // a new day at the servers goes by them
  static bool hasKeys;
  hasKeys = false;
  SystemGCHandler::LoginAuthenSucc = [] { hasKeys = true; };
  SystemGCHandler::RequestKey();
  Run(0.3);
  SystemGCHandler::LoginAuthenSucc = [] {};
  EXPECT_TRUE(hasKeys);

  servers.Fail("13401", Fault::Hold);
  SystemCGMessage::CG_Sys_GetTime(false);
  SystemDataCenter::receiveSerTimeMsgSerTime = 0;
  Run(4);
  EXPECT_EQ(SystemDataCenter::receiveSerTimeMsgSerTime, 0);
  Run(2);  // it has been asked again
  EXPECT_GT(SystemDataCenter::receiveSerTimeMsgSerTime, 1'700'000'000'000);
}
