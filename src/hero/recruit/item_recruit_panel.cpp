/*
 * Offers a choice of camps as toggles and sends the draw that belongs to the chosen one. Each
 * change of a toggle restyles all choices, and both opening and closing clear them, so no choice
 * outlives the panel.
 */
#include "core/localization.h"
#include "core/notices.h"
#include "hero/ids.h"
#include "hero/recruit/recruit_messages.h"
#include "staticdata/commerce/recruit.h"
#include "ui/panel.h"

// Spends an item of the bag on a hero of the camp that the player chooses.
class ItemRecruitPanel : public UIPanelCtrlBase {
 public:
  CHILDREN(Toggle, recruitTypsToggle, 3);
  SETTING(std::vector<int>, recruitTempIDs, {});  // for each toggle the id of its draw

  void OnCreate() override {
    for (auto& choice : recruitTypsToggle) choice->changed = Bound(this, &ItemRecruitPanel::ShowChoice);
  }
  void _OnOpen(const Args&) override { Reset(); }
  void _OnClose() override {
    UIPanelCtrlBase::_OnClose();
    Reset();
  }
  void OnConfirmClick() {
    // Toggles and ids are paired by index, and the shorter list sets the end. The first toggle
    // that is on and has a template row wins; if there is none, the tip appears and the panel
    // stays open.
    for (size_t i = 0; i < std::min(recruitTypsToggle.size(), recruitTempIDs.size()); ++i)
      if (auto row =
              recruitTypsToggle[i]->value ? PubFreeTemplateVODataCenter::GetTemplateVO(recruitTempIDs[i], true) : nullptr) {
        // The follow-up captures nothing of the panel, which closes right after sending.
        RecruitCGMessage::CG_Hero_Recruit(row->ID, row->systemType, false, false).Then([] {
          RecruitCGMessage::CG_Show_Recruit(false);
        });
        return CloseClick();
      }
    Tip("ItemRecruitPanel_selectCamp");
  }

 private:
  void Reset() {
    for (auto& choice : recruitTypsToggle) choice->Set(false);
    ShowChoice(false);
  }
  // Reads every toggle afresh; the argument is ignored.
  void ShowChoice(bool) {
    for (auto& choice : recruitTypsToggle) {
      choice->Owner().scale = glm::vec3(choice->value ? 1.05f : 1);
      if (auto* picture = choice->Owner().GetBelow<Sprite>())
        picture->color = choice->value ? Color{} : Color{0.63f, 0.63f, 0.63f, 1};
    }
  }
};
COMPONENT(ItemRecruitPanel, UIPanelCtrlBase, OnConfirmClick);
PANEL(ItemRecruitPanel, UIPanelDefine::UIItemRecruitPanel);
