/*
 * Fills the list of tiers from the config table and marks the one the player's points fall in,
 * next to his own rank, points and tier. All of it is read once when the page opens, and no event
 * refreshes it while it stays open.
 */
#include "modes/fungame/pages/fungame_point_page.h"

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "content/loader_manager.h"
#include "modes/fungame/fungame_manager.h"
#include "ui/motion/slide.h"

namespace game {

DEFINE_VIEW(FunGamePointGroup)
DEFINE_VIEW(FunGamePointPage)

static constexpr float tiersHidden = -900;

void FunGamePointPage::OnOpenPage() {
    constexpr int lastTierWithAnEnd = 4;
    // Put outside first, so that the slide has the same start on every opening.
    PlaceX(mTrTip, tiersHidden);
    SlideX(mTrTip, 0);
    const FunGameStanding& own = FunGameManager::Instance->standing;
    std::size_t next = 0;
    for (const FunCompetitionRankData& tier : LoaderManager::Instance->GetAllConfigData<FunCompetitionRankData>()) {
        // Tiers go into the groups in table order, and those beyond the last group are left out.
        if (next == mListUI.size()) break;
        FunGamePointGroup& group = *mListUI[next++];
        group.mSprBk->setSprite(IsInTier(tier, own.MyPoint) ? "dlddw-d2" : "dlddw-d1");
        group.mSprIcon->setSprite(tier.icon);
        group.mLabName->setText(LanguageManager::GetLanguage(tier.name));
        // Up to id 4 a tier shows both its limits. A later one shows its lower limit alone, so a
        // min of 2000 reads "2000+".
        group.mLabScore->setText(tier.id <= lastTierWithAnEnd ? GameUtils::Range(tier.min, tier.max)
                                                              : engine::join(tier.min, "+"));
        group.mReward->Show(tier.reward);
    }
    mLabPoint->setText(own.MyPoint);
    mLabRank->setText(own.MyRank > 0 ? std::to_string(own.MyRank) : "---");
    // Without a matching tier the icon and the name keep what they showed before.
    if (const FunCompetitionRankData* tier = LastFunGameTier(own.MyPoint)) {
        mSprIcon->setSprite(tier->icon);
        mLabName->setText(LanguageManager::GetLanguage(tier->name));
    }
}

void FunGamePointPage::OnClosePage() { SlideX(mTrTip, tiersHidden); }

}  // namespace game
