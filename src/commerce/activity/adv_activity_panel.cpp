#include "commerce/activity/activity_records.h"
#include "commerce/activity/ids.h"
#include "commerce/sign_in/sign_in_logic.h"
#include "core/per_player.h"
#include "staticdata/shared/pictures.h"
#include "ui/ids.h"
#include "ui/images.h"
#include "ui/panel.h"

// Pictures of what is on, one after another. Who has seen them all is led to today's sign-in.

static PerPlayer<std::vector<AdvFigureBean>> CurremtAdvFigureList;
static void GC_Get_AdvFigure(const GC_Get_AdvFigure_Msg& message) { *CurremtAdvFigureList = message.advFigureList; }
MESSAGES(AdvertGCMessage);
void AdvertGCMessage::CollectObservers() { On(13020, GC_Get_AdvFigure); }

class AdvActivityPanel : public UIPanelCtrlBase {
 public:
  CHILD(UITextureCtrl, textureCtr);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    pictures_.clear();
    for (auto& one : *CurremtAdvFigureList)
      if (int id = static_cast<int>(one.picId); TextureDataDataCenter::GetTemplateVO(id, true)) pictures_.push_back(id);
    currentPage_ = 0;
    if (!pictures_.empty()) textureCtr->SetTexture(pictures_[0]);
  }
  void GetNextTexture() {
    ++currentPage_;
    if (currentPage_ < pictures_.size()) return void(textureCtr->SetTexture(pictures_[currentPage_]));
    CloseClick();
    if (!SignInLogic::IsTodaySignIned() && SignInLogic::HasData())
      UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::SignInPanel);
  }

 private:
  std::vector<int> pictures_;
  size_t currentPage_ = 0;
};
COMPONENT(AdvActivityPanel, UIPanelCtrlBase, GetNextTexture);
PANEL(AdvActivityPanel, UIPanelDefine::UIAdvActivityPanel);
