/*
 * Draws a level's map: each stage with its number, stars and icon, and the marks around the chosen
 * one. RefreshOrigin fills in the stages and passes them the click action, then reveal shows them
 * at once or, driven by a tween, one after another. A click travels from the stage through that
 * action to whoever set actionClickIndex.
 */
#include "modes/origin/origin_level_ui.h"

#include "engine/base/log.h"
#include "engine/scene/tween.h"
#include "modes/origin/origin_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(OriginUI)
DEFINE_VIEW(OriginLevelUI)

void OriginUI::SetOrigin(int level, int stage) {
    const OriginManager& tree = *OriginManager::Instance;
    index = stage;
    mLabLevel->setText(engine::join(level, "-", stage));
    for (std::size_t i = 0; i < mListStar.size(); ++i)
        mListStar[i]->setActive(OriginManager::IsFlagTrue(tree.GetLevelRankStar(level, stage), int(i)));
    if (!mSprLine) return;
    // Stages 5 and 10 get icons of their own, in an open and a closed form.
    const bool open = tree.CanCombat(level, stage), boss = stage % 5 == 0;
    mSprLine->setSprite(open ? "qyzs-gqx02" : "qyzs-gqx01");
    mSprIcon->setSprite(open ? (boss ? "qyzs-gq02" : "qyzs-gq01") : (boss ? "qyzs-gq022" : "qyzs-gq011"));
}

void OriginUI::OnClickOrigin() {
    GameUtils::PlaySound("click");
    // The index is 0 until SetOrigin has run, and such a click is ignored.
    if (index >= 1 && actionClickOrigin) actionClickOrigin(index);
}

void OriginLevelUI::RefreshOrigin(int level, int select, bool refresh) {
    constexpr float secondsEach = 0.075f;
    int stage = 0;
    for (const auto& node : mListUI) {
        node->SetOrigin(level, ++stage);
        node->actionClickOrigin = actionClickIndex;
        if (stage != select) continue;
        mTrSelect->setLocalPosition(node->object().localPosition());
        mSprSelect->setSize(int(node->SelectScale().x), int(node->SelectScale().y));
        mTrSelect2->setLocalPosition(node->SelectPos());
    }

    const float all = float(stage);
    // An earlier animation would go on calling reveal with its old selection, so it ends first.
    engine::tween::kill(object());
    reveal(refresh ? 0 : all, select);
    // Ten stages take 0.75 seconds, and the linear ease gives each the same share.
    if (refresh)
        engine::tween::run(object(), secondsEach * all, [this, all, select](float share) {
            reveal(share * all, select);
        }).ease(std::identity());
}

// So many have grown, and the next one is growing.
void OriginLevelUI::reveal(float stages, int select) {
    constexpr float smallest = 0.2f;
    for (std::size_t i = 0; i < mListUI.size(); ++i) {
        // At 3.5 the first three stages are full, the fourth is half grown at scale 0.6, and the
        // rest are hidden.
        const float grown = std::clamp(stages - float(i), 0.f, 1.f);
        mListUI[i]->object().setActive(grown > 0);
        mListUI[i]->object().setLocalScale(engine::Vec3(std::lerp(smallest, 1.f, grown)));
        if (mListUI[i]->mSprLine) mListUI[i]->mSprLine->object().setActive(grown >= 1);
    }
    // The mark waits until the chosen stage has fully grown.
    mTrSelect->setActive(stages >= float(select));
}

}  // namespace game
