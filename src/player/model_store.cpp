// What the models of heroes and items, and windows that know no player, ask of the store.
#include "engine/text/literal.h"
#include "model/hero_store.h"
#include "model/item/item_info.h"
#include "player/fun_manager.h"
#include "player/partner_returns.h"
#include "player/player_looks.h"
#include "player/player_requests.h"
#include "player/rune_store.h"
#include "player/team_manager.h"
#include "player/team_parts.h"

namespace game {
namespace {

class ModelStore final : public IGameData, public IHeroStore {
public:
    explicit ModelStore(TeamManager& team) : team(team) {}
    ~ModelStore() override {
        if (&heroStore() == this) setHeroStore(nullptr);
    }
    void Init() override { setHeroStore(this); }
    void Clear() override {}

    std::string PlayerName() const override { return engine::literal(team.name); }
    int Level() const override { return team.Level(); }
    int Gold() const override { return team.Gold(); }
    int MercenaryLevel() const override { return team.MercenaryLevel(); }

    PartnerPtr GetPartner(std::int64_t id) override { return team.GetPartner(id); }
    PartnerPtr GetPartnerByConfigID(int id) override { return team.GetPartnerByConfigID(id); }
    int GetParnterCloth(int id) override { return team.looks->GetParnterCloth(id); }
    bool IsPartnerCardOpen() const override { return FunManager::IsOpen(FunType::partnercard); }

    FatePtr GetPartnerFate(int id) override { return team.GetPartnerFate(id); }
    SkillPtr GetSkillInfo(int id) override { return team.GetSkillInfo(id); }
    std::vector<RunePtr> GetRunesByPartner(std::int64_t id) override { return team.runes->GetRunesByPartner(id); }

    int GetItemCountByConfigID(int id) const override { return team.GetItemCountByConfigID(id); }
    std::vector<ItemInfoPtr> GetPartnerCards(int hero) override { return team.GetItemList(hero); }
    bool CanCombinItem(int id, int count) override { return team.returns->CanCombinItem(id, count); }
    ItemPtr GetOptionalItemByMat(const IItemInfo& material) const override {
        return team.returns->GetOptionalItemByMat(material.ConfigId());
    }
    int CountInPackage(const IItemInfo& material) const override {
        return team.returns->CountInPackage(material.ConfigId());
    }
    ItemPtr GetRuneDecomposedItemInfo(std::int64_t id) const override {
        const RunePtr rune = team.runes->GetRune(id);
        return rune ? RuneStore::GetRuneDecomposedItemInfo(*rune) : nullptr;
    }
    void UseItem(const IItemInfo& item, int count) override {
        const auto* stack = dynamic_cast<const ItemInfo*>(&item);
        if (stack && stack->id) team.requests->UseItem(stack->id, count);
    }
    void StorySeen(int line) override {
        team.SetLastAdventureStory(line);
        if (team.AdventureStory() < line) team.SetAdventureStory(line);
    }

private:
    TeamManager& team;
};

}  // namespace

std::unique_ptr<IGameData> makeModelStore(TeamManager& team) { return std::make_unique<ModelStore>(team); }

}  // namespace game
