/*
 * Shows help topics as a list of questions and answers. Choosing a topic marks its button, looks
 * up its row by helpID and parses the row's text into entries for the list. The chosen topic is
 * remembered, so that a change of language can build the same list again with new texts.
 */
#include "app/login/notice_list.h"
#include "core/localization.h"
#include "core/text.h"
#include "staticdata/shared/texts.h"

// A topic of the help: a row of the help table.
class UISetting_FAQCtrl : public Component {
 public:
  SETTING(int, helpID, 0);
  SETTING(std::string, normalSprite, "btn_blue");
  SETTING(std::string, selectSprite, "btn_gold");
  void Select(bool on) { Owner().Get<Sprite>()->spriteName = on ? selectSprite : normalSprite; }
};
COMPONENT(UISetting_FAQCtrl, Component);

class SettingHelpPage : public Component {
 public:
  CHILD(UINoticeListCtrl, contentList);
  void OnEnabled() override {
    // Opening the page goes back to the first topic; without topics the list stays as it is.
    if (auto topics = Topics(); !topics.empty()) Show(*topics[0]);
  }
  void OnHelpItemClick(Button* topic) { Show(*topic->Owner().Get<UISetting_FAQCtrl>()); }
  void OnLocalize() {
    if (shown_) Show(*shown_);
  }

 private:
  std::vector<UISetting_FAQCtrl*> Topics() const { return Owner().AllBelow<UISetting_FAQCtrl>(); }

  void Show(UISetting_FAQCtrl& topic) {
    for (auto* other : Topics()) other->Select(other == &topic);
    shown_ = &topic;
    auto row = HelpTemplateVODataCenter::GetTemplateVO(topic.helpID, true);
    // A topic without a row in the help table shows the saved announcement instead, or an empty
    // list if none is saved.
    contentList->ShowNotices(Read(row ? row->HelpTitle : GameSettingData::AnnouncementSave.value_or("")),
                             UICollapsibleListCtrl::allExpanded);
  }

  // The text's format is "a&KEY&2|b&KEY&1", highest index first. The first line of each text is the question.
  static std::vector<NoticeInfo> Read(const std::string& text) {
    std::vector<NoticeInfo> entries;
    for (auto entry : MUtils::Split(text, "|")) {
      auto fields = MUtils::Split(entry, "&");
      // Skips entries without a text key, such as the empty one from an empty text.
      if (fields.size() < 2) continue;
      auto number = [&](size_t at) { return at < fields.size() ? MUtils::Parse<int>(fields[at]).value_or(0) : 0; };
      auto info = NorvikLocalization::Get(fields[1]);
      // Without a line break the whole text becomes the title and the body stays empty.
      auto end = info.find('\n');
      auto title = info.substr(0, end);
      entries.push_back({title, end == info.npos ? "" : info.substr(end + 1), number(2),
                         static_cast<NoticeInfo::NoticeType>(number(3)), number(4)});
    }
    // Reversing also turns round entries of equal index: a, b, c with indexes 2, 1, 2 are sorted
    // to b, a, c and end as c, a, b.
    std::ranges::stable_sort(entries, {}, &NoticeInfo::index);
    std::ranges::reverse(entries);
    return entries;
  }
  Handle<UISetting_FAQCtrl> shown_;
};
COMPONENT(SettingHelpPage, Component, OnHelpItemClick, OnLocalize);
