#pragma once
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string>

// Client of a real-time messaging service, used only to translate texts. It sends requests to two web pages of the service.
// Callbacks run at the start of a frame, and never after the client was destroyed.
class RtmClient {
 public:
  struct Settings {
    std::string gate;  // an address that ends with /
    int32_t project = 0;
    int64_t uid = 0;
    std::string token, language;
    std::map<std::string, std::string> attributes;
    bool reconnects = true;
    double timeout = 20;  // seconds
  };
  struct Text {
    std::string words, source, target;  // without a source the service finds out the language
    std::string type = "chat", profanity = "censor";
    double timeout = 3;
  };
  struct Listener {
    std::function<void(const std::string& fault)> login;  // `fault` is empty if the login succeeded
    std::function<void()> close;                          // the connection is lost
  };
  using Answer = std::function<void(const std::string* targetText, const std::string& fault)>;

  RtmClient(Settings settings, Listener listener);
  void Login();
  void Translate(const Text& text, Answer done);

 private:
  struct State {
    Settings settings;
    Listener listener;
    bool isOpen = false;
  };
  static void Login(const std::shared_ptr<State>& state);
  static void Lose(const std::shared_ptr<State>& state);
  std::shared_ptr<State> state_;
};
