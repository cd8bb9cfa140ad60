#include "items/bag/bag_decompose_bar.h"

#include "content/language_manager.h"
#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(BagSelectUI)
DEFINE_VIEW(BagDecomposeBar)

static constexpr float togglesHidden = -400;  // below the tallest screens

void BagSelectUI::Init() {
    constexpr int maxed = 65204;
    mLabName->setText(index == Decomposition::maxedHeroes ? LanguageManager::GetLanguage(maxed)
                                                          : LanguageManager::GetQualityDes(index));
}

void BagSelectUI::OnClickQuality() {
    GameUtils::PlaySound("ui_toggle");
    if (!actionClickQuality) return;
    SetIsSelect(!IsSelect());
    actionClickQuality(index, IsSelect());
}

void BagDecomposeBar::Init(BagItemType tab, const RuneKinds& kinds, std::function<void()> changed) {
    tab_ = tab;
    kinds_ = &kinds;
    changed_ = std::move(changed);
    for (const auto& toggle : mGoQualitys) {
        toggle->actionClickQuality = [this](int quality, bool on) { OnClickQuality(quality, on); };
        toggle->Init();
    }
    Leave();
}

void BagDecomposeBar::showMode() {
    mTrFenjie->setActive(!ticks_);
    mTrMode->setActive(ticks_.has_value());
    changed_();
}

void BagDecomposeBar::OnClickFenjie() {
    GameUtils::PlaySound("click");
    ticks_.emplace(tab_);
    showMode();
}

void BagDecomposeBar::Leave() {
    ticks_.reset();
    for (const auto& toggle : mGoQualitys) toggle->SetIsSelect(false);
    PlaceY(mTrQualitys, togglesHidden);
    showMode();
}

void BagDecomposeBar::ShowSelect(bool show) { SlideY(mTrQualitys, show ? shownY.value : togglesHidden); }

void BagDecomposeBar::OnClickSelect() {
    GameUtils::PlaySound("click");
    ShowSelect(std::abs(mTrQualitys->localPosition().y - togglesHidden) < 5);
}

void BagDecomposeBar::OnClickQuality(int quality, bool on) {
    GameUtils::PlaySound("click");
    if (!ticks_) return;
    if (on) {
        const int marks = ticks_->TickQuality(quality, int(mGoQualitys.size()), *kinds_);
        for (int i = 0; i < marks; ++i) mGoQualitys[std::size_t(i)]->SetIsSelect(true);
    } else {
        ticks_->UntickQuality(quality);
    }
    changed_();
}

void BagDecomposeBar::OnClickOk() {
    GameUtils::PlaySound("click");
    if (!ticks_ || ticks_->Ticked().empty()) return Leave();
    ticks_->Send([self = Handle(this)] {
        if (self) self->Leave();
    });
}

}  // namespace game
