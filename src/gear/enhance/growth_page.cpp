#include "gear/enhance/growth_page.h"

#include "gear/equip_views.h"

void GrowthPage::Open(int64_t key) {
  key_ = key;
  Opened();
  Refresh();
}
void GrowthPage::Refresh() {
  auto all = Keys();
  auto at = std::find(all.begin(), all.end(), key_);
  if (at == all.end()) at = all.begin();
  key_ = all.empty() ? 0 : *at;
  btnPre->SetActive(at != all.begin());
  btnNext->SetActive(!all.empty() && at + 1 != all.end());
  Owner().SetActive(key_ != 0);
  Show();
}
void GrowthPage::ShowName(const std::string& name, const std::string& wearer) {
  lblName->SetText(wearer.empty() ? name : name + " " + wearer);
}
void GrowthPage::Leaf(int by) {
  auto all = Keys();
  auto at = std::find(all.begin(), all.end(), key_) - all.begin() + by;
  if (at >= 0 && at < std::ssize(all)) Open(all[static_cast<size_t>(at)]);
}
