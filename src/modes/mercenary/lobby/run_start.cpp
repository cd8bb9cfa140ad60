#include "modes/mercenary/lobby/run_start.h"

#include "content/language_manager.h"
#include "core/game_time.h"
#include "core/text_format.h"
#include "model/rows.h"
#include "modes/mercenary/run/mercenary_manager.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/mercenary_rows.wire.h"
#include "ui/notice/game_notice.h"

namespace game {

bool IsRunUnderWay() { return MercenaryManager::Instance->mercenaryData != nullptr; }

void ContinueRun() {
    MercenaryManager& run = *MercenaryManager::Instance;
    if (run.IsEndless)
        run.StartMercenary({}, 1, 1, 1);
    else
        run.StartMercenary(run.configID, {});
}

void AskToContinueRun() {
    constexpr int question = 3266, textEndless = 410073;
    const MercenaryManager& run = *MercenaryManager::Instance;
    GameNotice::ShowConfrimWindow(question, ContinueRun, {},
                                  {run.IsEndless ? LanguageManager::GetLanguage(textEndless)
                                                 : LanguageManager::GetMercenaryHard(run.configID)});
}

int RunCooldown() {
    const std::int64_t end = std::int64_t(TeamManager::Instance->MercenaryTime()) + GameParamData::Instance.mercenaryCd;
    return IsRunUnderWay() ? 0 : int(std::max<std::int64_t>(end - GameTime::CurrentTime(), 0));
}

bool CheckRunCooldown() {
    constexpr int noticeWait = 3017;
    const int left = RunCooldown();
    if (left > 0) GameNotice::ShowNotcie(noticeWait, Utils::GetNormalCDString(left));
    return left <= 0;
}

bool CheckRunLevel(int difficulty) {
    constexpr int noticeLevel = 3140;
    const auto* data = row<MercenaryData>(difficulty);
    if (!data || data->needLevel <= TeamManager::Instance->Level()) return true;
    GameNotice::ShowNotcie(noticeLevel, data->needLevel);
    return false;
}

void RunStartButton::Init(engine::ui::Node* button, engine::ui::Label* label) {
    button_ = button;
    label_ = label;
}

void RunStartButton::Show(std::string lacking) {
    constexpr int textStart = 260, textContinue = 261;
    const bool underWay = IsRunUnderWay();
    lacking_ = underWay ? std::string() : std::move(lacking);
    mbInCD = RunCooldown() > 0;
    engine::ui::setGrey(button_, mbInCD || !lacking_.empty());
    label_->setGrey(false);  // it says why
    label_->setText(!lacking_.empty() ? lacking_ : LanguageManager::GetLanguage(underWay ? textContinue : textStart));
}

void RunStartButton::Update() {
    constexpr int textOpensIn = 410526;
    if (!mbInCD) return;
    if (const int left = RunCooldown(); left > 0)
        label_->setText(LanguageManager::GetLanguage(textOpensIn, Utils::GetNormalCDString(left)));
    else
        Show(lacking_);
}

}  // namespace game
