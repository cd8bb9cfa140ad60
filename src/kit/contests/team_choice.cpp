#include "kit/contests/team_choice.h"

#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(TeamChoice)

void TeamChoice::SetColors(Color selected, Color unselected) {
    for (const auto& button : mListSimpleBtn) button->SetInfo("fl-an2-2", "fl-an1-1", selected, unselected);
}

void TeamChoice::Offer(std::vector<Option> options) {
    options_ = std::move(options);
    for (std::size_t i = 0; i < mListSimpleBtn.size(); ++i) {
        mListSimpleBtn[i]->object().setActive(i < options_.size());
        if (i < options_.size()) mListSimpleBtn[i]->mLabName->setText(options_[i].caption);
    }
    mGrid->layout();
    shown_.reset();
    onUpdate();
}

void TeamChoice::Select(int value) {
    selected_ = value;
    onUpdate();
}

int TeamChoice::Selected() const {
    const bool offered = std::ranges::count(options_, *selected_, &Option::value) > 0;
    return offered || options_.empty() ? *selected_ : options_.front().value;
}

void TeamChoice::onUpdate() {
    const int value = Selected();
    if (std::exchange(shown_, value) == value) return;
    for (std::size_t i = 0; i < std::min(mListSimpleBtn.size(), options_.size()); ++i)
        mListSimpleBtn[i]->RefreshSelect(options_[i].value == value);
}

void TeamChoice::OnClickTeamBtn(Node& button) {
    GameUtils::PlaySound("click");
    for (std::size_t i = 0; i < std::min(mListSimpleBtn.size(), options_.size()); ++i)
        if (&mListSimpleBtn[i]->object() == &button) Select(options_[i].value);
    if (actionChoose) actionChoose(selected_);
}

}  // namespace game
