// What a phone's host does when the game asks its store for a product: everyone pays at once.
#include "host/application.h"

void OpenSampleStores() {
  Host::MethodOf("com.calderwyn.ostrel.GooglePlayGameSdk", "GooglePay") = [](auto& args) -> Host::Answer {
    auto receipt = std::get<std::string>(args.at(0)) + "|signature|9.99|GPA.1|client|gold3|1|0||token";
    Host::SendMessage("OnGoogleCallback", R"({"callbackType":"GooglePay","code":0,"data":")" + receipt + "\"}");
    return {};
  };
  Host::MethodOf("com.calderwyn.ios.AppStoreGameSDK", "SDKBuyProduct") = [](auto& args) -> Host::Answer {
    Host::SendMessage("OnSendBuyProductSendResult", "another#AAAA");
    Host::SendMessage("OnSendBuyProductSendResult", std::get<std::string>(args.at(2)) + "#AAAA");
    return {};
  };
}
