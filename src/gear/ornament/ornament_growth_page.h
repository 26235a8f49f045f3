#pragma once
#include "gear/enhance/growth_page.h"
#include "gear/ornament/ornament_views.h"

// A page that raises an ornament.
class OrnamentGrowthPage : public GrowthPage {
 protected:
  virtual void ShowOrnament(const OrnamentsInfo& told, const OrnamentsTemplateVO& kind) = 0;
  virtual bool IsFor(const OrnamentDataInfo&) const { return true; }
  std::vector<int64_t> Keys() const override;

 private:
  void Show() override;
};
