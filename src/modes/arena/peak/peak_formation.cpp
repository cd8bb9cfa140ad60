#include "modes/arena/peak/peak_formation.h"

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "core/battle_type.h"
#include "formation/window/array_window.h"
#include "model/hero/partner_info.h"
#include "modes/arena/peak/peak_manager.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

// One formation, which the player may copy from those that he has saved. Closing drops his moves unasked.
class PeakArrayRules : public ArrayRules {
    static FormationInfo stored() {
        FormationInfo blank;
        blank.index = 1;
        return PeakManager::Instance->GetFormation().value_or(blank);
    }

    std::vector<FormationInfo> Formations() const override { return {stored()}; }
    std::optional<FormationInfo> First() const override { return stored(); }
    bool HasLocks() const override { return false; }
    bool CheckNormalChange() const override { return false; }
    bool MayAdopt(const PartnerInfo& hero) const override {
        return hero.KingdomPilao() == 0 && hero.KingdomTeam() == 0;
    }

    std::string NameOf(const FormationInfo& formation) const override {
        if (!formation.name.empty()) return formation.name;
        return GameUtils::JoinWords(LanguageManager::GetLanguage(410451), LanguageManager::GetLanguage(51, ""));
    }
    std::string EditedName() const override { return NameOf(Edited()); }
    ArrayButtons Buttons() const override {
        return {.rename = false, .adopt = true, .confirmText = Param().challengeLanId};
    }

    void Follow(engine::Subscriptions& whileOpen) override {
        whileOpen += PeakManager::Instance->actionFormationChange.add([this] { OnStored(); });
    }
};

}  // namespace

void OpenPeakFormation() {
    constexpr int save = 95;
    const auto saved = [](const FormationInfo& formation, int) {
        PeakManager::Instance->SetFormation(formation.mListPos);
        UIManager::Instance()->CloseWindow<ArrayWindow>();
    };
    ArrayWindow::Open({.formationType = FormationType::peak,
                       .battleType = BattleType::peak,
                       .challengeLanId = save,
                       .callbackOK = saved,
                       .rules = std::make_shared<PeakArrayRules>()});
}

}  // namespace game
