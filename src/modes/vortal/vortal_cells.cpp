#include "modes/vortal/vortal_cells.h"

#include "content/hero_lookups.h"
#include "content/language_manager.h"
#include "engine/text/literal.h"
#include "kit/heroes/fill_grid.h"
#include "kit/items/item_looks.h"
#include "modes/vortal/vortal_war_manager.h"
#include "player/player_looks.h"
#include "schema/tables/contest_rows.wire.h"
#include "schema/tables/profile_rows.wire.h"
#include "ui/mode_widgets.h"
#include "ui/widget_helpers.h"

namespace game {

// ---- VortalWarTeamUI

DEFINE_VIEW(VortalWarTeamUI)

static constexpr int vortalHeadSize = 73, vortalEmptyHeadSize = 80;

void VortalWarTeamUI::SetInfo(const VortalWarTeamInfo* team, VortalWarTeamShowType kind) {
    if (!team) return showNobody("dfs-dz-txd", vortalEmptyHeadSize);
    partnerID = team->id;
    ShowHead(mSprIcon, mSprIconFrame, team->icon);
    mSprIcon->setSize(vortalHeadSize, vortalHeadSize);
    mLabName->setText(engine::literal(team->name));
    mLabJiFen->setText(kind == VortalWarTeamShowType::jifen ? std::to_string(team->jifen) : "");
}

void VortalWarTeamUI::ChangeIconName() {
    if (const HeadIconData* head = PlayerLooks::GetRandomHeadIcon(lasticon)) lasticon = head->id;
    showNobody(GameUtils::GetHeadIcon(lasticon), vortalHeadSize);
}

void VortalWarTeamUI::showNobody(const std::string& icon, int size) {
    partnerID = 0;
    mSprIcon->setSprite(icon);
    mSprIcon->setSize(size, size);
    mSprIconFrame->setSprite("zc-jsd");
    mLabName->setText("");
    mLabJiFen->setText("");
}

void VortalWarTeamUI::ClickUI() {
    if (!actionClick) return;
    GameUtils::PlaySound("click");
    actionClick(partnerID);
}

// ---- VortalHeroUI

DEFINE_VIEW(VortalHeroUI)

void VortalHeroUI::Show(int config, int level, int cloth) {
    showFace(config, level, cloth);
    if (level == 0) mLabLevel->setText("");
}

// ---- VortalRewardUI

DEFINE_VIEW(VortalRewardUI)

void VortalRewardUI::Show(const std::vector<IconPtr>& items) {
    FillGrid(*mGrid, *mItem, mListEternalItemUI, items.size(), [&](EternalItemUI& cell, std::size_t i) {
        cell.SetInfo(items[i], true);
        cell.actionClickItem = ShowIconTip;
    });
}

// ----

void Vortal::ShowBand(engine::ui::Sprite* emblem, engine::ui::Label* name, int points) {
    const VortalWarRankData* band = VortalWarManager::GetVortalWarRankData(points);
    if (band) emblem->setSprite(band->icon);
    if (band && name) name->setText(LanguageManager::GetLanguage(band->name));
}

void Vortal::InitBattleTypes(TeamChoice& choice, std::function<void(int type)> chosen) {
    std::vector<TeamChoice::Option> types;
    for (int type = 0; type < battleTypes; ++type) types.push_back({type, GetBattleTypeName(type)});
    choice.SetColors(engine::rgb(0xfae3aa), engine::rgb(0xa0c8dc));
    choice.Offer(std::move(types));
    choice.actionChoose = std::move(chosen);
}

}  // namespace game
