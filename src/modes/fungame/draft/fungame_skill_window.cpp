#include "modes/fungame/draft/fungame_skill_window.h"

#include "content/language_manager.h"
#include "model/skill/skill_info.h"
#include "modes/fungame/fungame_manager.h"
#include "ui/motion/slide.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(FunGameSkillWindow)

static constexpr float skillPanelHidden = -900;

void FunGameSkillWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::Independent);
    mPanel->actionBack = [this] { SlideX(mTrTip, skillPanelHidden, [this] { Close(); }); };
}

void FunGameSkillWindow::OnRegisterEvent() {
    whileOpen += FunGameManager::Instance->actionUsedUpdate.add([this](int index, bool used) {
        if (!shown_.mInfo || shown_.mInfo->Index != index) return;
        shown_.mInfo->use = used;  // the manager may have made its entries anew meanwhile
        refreshButton();
    });
}

void FunGameSkillWindow::OnOpenWindow() {
    PlaceX(mTrTip, skillPanelHidden);
    RefreshSkill(shown_);
}

void FunGameSkillWindow::RefreshSkill(const Param& skill) {
    constexpr int typeText = 71;
    shown_ = skill;
    if (!shown_.mSkill) return Close();
    SlideX(mTrTip, 0);
    mPanel->Show(shown_.mSkill, teamSkills);
    labType->setText(LanguageManager::GetLanguage(typeText) + shown_.mSkill->ClassName());
    refreshButton();
}

void FunGameSkillWindow::refreshButton() {
    constexpr int removeText = 410651, useText = 30;
    mTrBtn->setActive(bool(shown_.mInfo));
    if (shown_.mInfo) mLabBtn->setText(LanguageManager::GetLanguage(shown_.mInfo->use ? removeText : useText));
}

void FunGameSkillWindow::OnClickUse() {
    GameUtils::PlaySound("click");
    if (const FunGameInfoPtr& own = shown_.mInfo)
        FunGameManager::Instance->FunGameUseSkill(own->Config, !own->use, own->Index);
}

void FunGameSkillOpener::Show(const FunGameSkillWindow::Param& skill) {
    if (wnd && wnd->HasOpen()) return wnd->RefreshSkill(skill);
    wnd = UIManager::Instance()->OpenWindowByParam<FunGameSkillWindow>(skill);
}

void FunGameSkillOpener::Close() {
    if (wnd && wnd->HasOpen()) wnd->Close();
    wnd = nullptr;
}

}  // namespace game
