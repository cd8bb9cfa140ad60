// The stage in which a run is played, and what its battles are called.
#include "battle/play/control/battle_kinds.h"
#include "content/audio_source_manager.h"
#include "content/joined_words.h"
#include "content/language_manager.h"
#include "core/battle_type.h"
#include "modes/eternal/eternal_manager.h"
#include "modes/eternal/eternal_terms.h"
#include "modes/eternal/map/eternal_combat_window.h"
#include "start/stage/player_stage.h"
#include "ui/ui_manager.h"

namespace game {

class EternalStage : public PlayerStage {
public:
    COMPONENT(EternalStage)

protected:
    void OnInitScene(Completion completion) override {
        PlayerStage::OnInitScene(std::move(completion));
        AudioSourceManager::Instance->PlayBGM("bgm_adventure", true);
    }
    void OnRunStart() override {
        UIManager::Instance()->OpenWindow<EternalCombatWindow>();
        PlayerStage::OnRunStart();
    }
};

static std::optional<std::string> eternalCombatName(const CombatData&, bool) {
    const EternalManager& eternal = *EternalManager::Instance;
    return GameUtils::JoinWords(
        GameUtils::WithNote(LanguageManager::GetLanguage(410033), Eternal::DifficultyName(eternal.EternalDiff)),
        engine::join(Eternal::ChapterOf(eternal.Level()), "-", eternal.NowBattleGridID % 100));
}

static const BattleKindEntry eternalBattles{BattleType::eternal,
                                            [](BattleKind& kind) { kind.combatName = eternalCombatName; }};

}  // namespace game
