#include "kit/results/challenge_fail_text_ui.h"

#include "account/notices/board_window.h"
#include "content/language_manager.h"
#include "doors/arena.h"
#include "doors/campaign.h"
#include "doors/city.h"
#include "doors/eternal.h"
#include "doors/formation.h"
#include "doors/hero.h"
#include "doors/mercenary_lobby.h"
#include "doors/skills.h"
#include "doors/social.h"
#include "doors/tavern.h"
#include "doors/trials.h"
#include "player/fun_manager.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(ChallengeFailTextUI)

static bool isBuilding(AdviceLink link) { return link > AdviceLink::none && link <= AdviceLink::eternal; }

static FunType featureBehind(AdviceLink link) {
    if (isBuilding(link)) return FunManager::GetFunType(CityUIType(link));
    return link == AdviceLink::skills ? FunType::skill : link == AdviceLink::lineup ? FunType::lineup : FunType::none;
}

static void follow(AdviceLink link) {
    switch (link) {
        case AdviceLink::none: break;
        case AdviceLink::adventure: return Door::OpenCampaign();
        case AdviceLink::mercenary: return Door::OpenMercenaryReady(true);
        case AdviceLink::arena: return Door::OpenArena();
        case AdviceLink::market: return Door::OpenMarket();
        case AdviceLink::pub: return Door::OpenPub();
        case AdviceLink::mail: return Door::OpenMail();
        case AdviceLink::board: UIManager::Instance()->OpenWindow<BoardWindow>(); break;
        case AdviceLink::brave: return Door::OpenBrave();
        case AdviceLink::eternal: return Door::OpenEternal();
        case AdviceLink::heroBook: return Door::OpenPartnerBook();
        case AdviceLink::skills: return Door::OpenSkills();
        case AdviceLink::lineup: return Door::OpenLineup();
    }
}

void ChallengeFailTextUI::SetText(int desLid, int linkType, int btnLid) {
    constexpr int unlocksAt = 252, go = 410050;
    mType = AdviceLink(linkType);
    mLabDes->setText(LanguageManager::GetLanguage(desLid));
    mTrBtn->setActive(mType != AdviceLink::none);
    if (mType == AdviceLink::none) return;
    if (const FunType feature = featureBehind(mType); !FunManager::IsOpen(feature))
        mLabBtn->setText(LanguageManager::GetLanguage(unlocksAt, FunManager::GetOpenLevel(feature)));
    else
        mLabBtn->setText(LanguageManager::GetLanguage(isBuilding(mType) ? go : btnLid));
}

void ChallengeFailTextUI::OnClickBtn() {
    constexpr int notOpen = 42;
    GameUtils::PlaySound("ui_toggle");
    FunManager::IsOpen(featureBehind(mType)) ? follow(mType) : GameNotice::ShowNotcie(notOpen);
}

}  // namespace game
