/*
 * Shows the card looks of one tab and describes the chosen one. nowChangeFrame carries the choice:
 * the list's refresh or a cell's ownership check hands it to RefreshDes, which turns it into
 * marker, texts and button, and OnClickFrameDes reads it later to pick the way to obtain that
 * look. Putting a look into use goes out as a request through TeamManager.
 */
#include "social/profile/pages/partner_skill_page.h"

#include "content/language_manager.h"
#include "doors/mercenary_lobby.h"
#include "hero/skills/skill_ui.h"
#include "player/player_looks.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "schema/tables/battle_rows.wire.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PartnerSkillPage)

namespace {

constexpr int defaultCardLook = 1, endlessCardLook = 2;

bool ownsCardLook(const CombatSkillCardData& look) {
    return look.id == defaultCardLook || TeamManager::Instance->HasCombatSkillFlag(look.id);
}

}  // namespace

void PartnerSkillPage::OnInitPage() {
    LookPage::OnInitPage();
    mScrollFrame->WireCells<SkillFrameUI>([this](SkillFrameUI& cell) {
        cell.CheckHasIconFrame = [this](const CombatSkillCardData& look) {
            // The check doubles as the selection: a look that isn't owned gets described too,
            // although the cell receives false.
            RefreshDes(&look);
            return ownsCardLook(look);
        };
        cell.actionHeadIconFrame = [](const CombatSkillCardData& look) {
            TeamManager::Instance->requests->ChangeCombatCard(look.id);
        };
    });
}

void PartnerSkillPage::RefreshRightIconFrame() {
    const TeamManager& team = *TeamManager::Instance;
    // A stored card of 0 counts as look 1. List fills nowChangeFrame just when it is null, so an
    // earlier choice survives a change of tab.
    List(team.looks->GetCombatSkillCard(mSelectFrameUnLock), nowChangeFrame,
         std::max(team.SkillCard(), defaultCardLook));
    RefreshDes(nowChangeFrame);
}

void PartnerSkillPage::RefreshDes(const CombatSkillCardData* look) {
    constexpr int textCard = 410761;
    nowChangeFrame = look;
    Mark(look);
    mTrFrameDes->setActive(look != nullptr);
    if (!look) return;
    const std::string name = LanguageManager::GetLanguage(look->nameLid);
    mTrBtn->setActive(!ownsCardLook(*look));
    mLabName->setText(name + LanguageManager::GetLanguage(textCard));
    mLabDes->setText(Describe(look->desLid, name));
}

void PartnerSkillPage::OnClickFrameDes() {
    constexpr int noticeNotRunning = 3045;
    GameUtils::PlaySound("click");
    if (!nowChangeFrame) return;
    nowChangeFrame->id == endlessCardLook ? Door::OpenMercenaryEndless() : GameNotice::ShowNotcie(noticeNotRunning);
}

}  // namespace game
