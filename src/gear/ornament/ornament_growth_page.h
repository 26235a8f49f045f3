/*
 * Fits the general page for raising gear to ornaments: subclasses narrow the choice with IsFor and
 * draw their own part in ShowOrnament.
 */
#pragma once
#include "gear/enhance/growth_page.h"
#include "gear/ornament/ornament_views.h"

// A page that raises an ornament.
class OrnamentGrowthPage : public GrowthPage {
 protected:
  virtual void ShowOrnament(const OrnamentsInfo& told, const OrnamentsTemplateVO& kind) = 0;
  virtual bool IsFor(const OrnamentDataInfo&) const { return true; }
  std::vector<Piece> Pieces() const override;
  // Asks only whether the ornament still exists, not whether IsFor accepts it.
  bool Has(Piece piece) const override { return OrnamentDataCenter::GetShiPingByKey(piece.first) != nullptr; }

 private:
  void Show() override;
};
