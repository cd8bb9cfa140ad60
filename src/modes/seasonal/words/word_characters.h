// The nine characters of a word: which are in, and where the player could put one of his own.
#pragma once
#include "ui/view_base.h"

namespace game {

class WordCharacters : public ui::View {
public:
    DECLARE_VIEW(WordCharacters)
    UI_LIST(Sprite, mSprIcons, {9})
    UI_LIST(Node, mTrAdds, {9})

    void Show(int pos, bool takesMore);  // `pos` has a bit for each that is in
};

std::string WordTitle(const std::string& creator);

}  // namespace game
