// What the rest of the game asks of the run.
#include "doors/mercenary.h"
#include "model/rows.h"
#include "modes/mercenary/run/mercenary_manager.h"

namespace game {

bool Door::HasMercenaryRun() { return MercenaryManager::Instance && MercenaryManager::Instance->mercenaryData; }
bool Door::IsMercenaryRunEndless() { return MercenaryManager::Instance && MercenaryManager::Instance->IsEndless; }
int Door::MercenaryRunDifficulty() { return MercenaryManager::Instance ? MercenaryManager::Instance->Rules().id : 0; }
const TeamInfo* Door::MercenaryTeam() { return MercenaryManager::Instance; }

int Door::MercenaryAttribute(AttributeName name) {
    return MercenaryManager::Instance ? MercenaryManager::Instance->GetTeamAttribute(name) : 0;
}

engine::Subscription Door::OnMercenaryAttributeChange(std::function<void()> then) {
    if (!MercenaryManager::Instance) return {};
    return MercenaryManager::Instance->actionAttributeChange.add([then](AttributeName, int, int) { then(); });
}

std::string Door::MercenaryName(int difficulty) {
    const auto* rules = row<MercenaryData>(difficulty);
    return rules ? MercenaryManager::NameOfDifficulty(*rules) : std::string();
}

std::string Door::MercenaryEndlessName() {
    const MercenaryManager* run = MercenaryManager::Instance;
    return run ? run->GetMercenaryName(&run->Rules(), true) : std::string();
}

int Door::MercenaryLineupReached(int lineup) {
    if (!MercenaryManager::Instance) return 0;
    for (const IntPair& reached : MercenaryManager::Instance->GetFormationLineups())
        if (reached.first == lineup) return reached.second;
    return 0;
}

// ---- for the tutorial

void Door::StartFirstMercenaryRun() { MercenaryManager::Instance->StartMercenary(1); }

std::optional<Door::RunStanding> Door::MercenaryStanding() {
    const MercenaryManager* run = MercenaryManager::Instance;
    if (!run) return std::nullopt;
    const MercenaryData& rules = run->Rules();
    return RunStanding{.difficulty = rules.id,
                       .level = run->Level(),
                       .round = run->Round(),
                       .canBuyLevel = run->mercenaryData && rules.addExpCost <= run->MercenaryCoin() &&
                                      run->MaxExp() - run->Exp() <= rules.addExp && run->Level() < run->MaxLevel()};
}

void Door::MercenaryFormationChange(std::int64_t hero, int cell) {
    if (MercenaryManager::Instance) MercenaryManager::Instance->MercenaryFormationChange(hero, cell);
}

void Door::LimitMercenaryShop(const std::vector<int>& positions) {
    if (MercenaryManager::Instance) MercenaryManager::Instance->ShopCanBuyList = positions;
}

}  // namespace game
