#pragma once
#include "staticdata/commerce/products.h"

// The payment vendor of some builds without a shop: the player chooses one of its two ways to pay.
namespace JieShenPayGameSdk {
void InitSDK();
void Pay(const std::string& orderID, Row<ChargeTemplateVO> product);
}  // namespace JieShenPayGameSdk
