// Small cells for one hero of some player. A tap shows the hero: another player's is asked from the server.
#pragma once
#include "model/fwd.h"
#include "ui/view_base.h"

namespace NFMsg {
struct MsgFormationPartner;
struct MsgFormationPos;
struct MsgHistoryPartner;
}  // namespace NFMsg

namespace game {

class HeroFaceUI : public engine::ui::View {
public:
    using Self = HeroFaceUI;
    UI(Label, mLabLevel)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprBk)  // of its advancement
    UI(Sprite, mSprRare)
    UI(Sprite, mSprStar)
    UI_ON(OnClickPartner)
    void SetGrey(bool grey);

protected:
    // The thousands of the level are its advancement. False: there is no such hero, and the cell is empty.
    bool showFace(int config, int level, int cloth);
    virtual int lastFramedStep() const { return 3; }    // of advancement
    virtual bool showsOwnHero() const { return true; }  // at a tap on a cell without an owner

    std::int64_t id = 0;  // of its owner; below 1: the player's own, or only its kind
    PartnerPtr own_;

private:
    int config_ = 0;
};

// Of a team, with a row of single stars.
class ArenaFormationUI : public HeroFaceUI {
public:
    DECLARE_VIEW(ArenaFormationUI)
    UI(Grid, mGridStar)
    void SetPartner(const NFMsg::MsgFormationPartner* hero, std::int64_t owner);  // none: an empty cell
    void SetPartner2(const NFMsg::MsgFormationPos* place, std::int64_t owner);    // one of the player's

private:
    void showStars(int count);
    std::vector<Handle<Sprite>> starList;
};

// Of those that a player shows on his card.
class ShownHeroUI : public HeroFaceUI {
public:
    DECLARE_VIEW(ShownHeroUI)
    void Show(const NFMsg::MsgHistoryPartner* hero, std::int64_t owner);  // none: an empty cell
};

}  // namespace game
