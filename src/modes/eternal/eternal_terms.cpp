#include "modes/eternal/eternal_terms.h"

#include "content/language_manager.h"
#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "ui/notice/tips_window.h"
#include "ui/notice/toasts.h"
#include "ui/ui_manager.h"

namespace game::Eternal {

bool IsFallen(const PartnerInfo& hero) { return hero.EternalHpRate() < 1; }
bool IsWounded(const PartnerInfo& hero) { return !IsFallen(hero) && hero.EternalHpRate() < fullHp; }

std::string DifficultyName(int difficulty) { return LanguageManager::GetMercenaryHard(difficulty + 1); }
std::string TeamName(int index) { return LanguageManager::GetLanguage(283, index); }
std::string TeamEmblem(int index) { return engine::join("yhzc-xd", index); }

void ShowRules() { UIManager::Instance()->OpenWindow<TipsWindow>()->ShowTips(6010, 410110); }

void ShowGain(int item, int count) {
    if (const ItemInfoPtr gain = ItemInfo::NewItemInfo(item, count))
        GameNotice::ShowAchieve({gain->Icon(), gain->Name(), count, gain->Quality(), gain->ItemType()});
}

}  // namespace game::Eternal
