/*
 * Keeps the server's advert list for each player and pages through it in a panel. A new message
 * replaces the whole list. The panel takes its own filtered copy when it opens, so a message that
 * arrives meanwhile doesn't disturb the pages or currentPage_.
 */
#include "commerce/activity/adverts.h"
#include "commerce/activity/ids.h"
#include "commerce/sign_in/sign_in_logic.h"
#include "core/per_player.h"
#include "staticdata/shared/pictures.h"
#include "ui/ids.h"
#include "ui/images.h"
#include "ui/panel.h"

// Shows pictures that advertise activities, one after another. After the last one the daily sign-in opens.

static PerPlayer<std::vector<AdvFigureBean>> CurremtAdvFigureList;
static void GC_Get_AdvFigure(const GC_Get_AdvFigure_Msg& message) { *CurremtAdvFigureList = message.advFigureList; }
std::vector<AdvFigureBean> ActivitydataCenter::GetTextIdByOrder() {
  std::vector<AdvFigureBean> known;
  // Leaves out pictures that the texture table doesn't have, so the panel has no page for them.
  for (auto& one : *CurremtAdvFigureList)
    if (TextureDataDataCenter::GetTemplateVO(static_cast<int>(one.picId), true)) known.push_back(one);
  return known;
}
MESSAGES(AdvertGCMessage);
void AdvertGCMessage::CollectObservers() { On(GC_Get_AdvFigure); }

class AdvActivityPanel : public UIPanelCtrlBase {
 public:
  CHILD(UITextureCtrl, textureCtr);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    pictures_ = ActivitydataCenter::GetTextIdByOrder();
    currentPage_ = 0;
    if (!pictures_.empty()) ShowPicture();
  }
  void GetNextTexture() {
    ++currentPage_;
    // If there are no pictures, the first call already closes the panel.
    if (currentPage_ < pictures_.size()) return ShowPicture();
    CloseClick();
    // Sign-in opens only if its data are there and today's sign-in is still to be done.
    if (!SignInLogic::IsTodaySignIned() && SignInLogic::HasData()) OpenPanel(UIPanelDefine::SignInPanel);
  }

 private:
  void ShowPicture() { textureCtr->SetTexture(static_cast<int>(pictures_[currentPage_].picId)); }
  std::vector<AdvFigureBean> pictures_;
  size_t currentPage_ = 0;
};
COMPONENT(AdvActivityPanel, UIPanelCtrlBase, GetNextTexture);
PANEL(AdvActivityPanel, UIPanelDefine::UIAdvActivityPanel);
