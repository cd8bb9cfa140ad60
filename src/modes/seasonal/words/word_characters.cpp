#include "modes/seasonal/words/word_characters.h"

#include "content/language_manager.h"
#include "engine/base/log.h"
#include "engine/text/literal.h"
#include "modes/seasonal/words/ziji_manager.h"

namespace game {

DEFINE_VIEW(WordCharacters)

void WordCharacters::Show(int pos, bool takesMore) {
    for (int i = 0; i < ZijiManager::characters; ++i) {
        const bool filled = ZijiManager::HasFuil(pos, i);
        const std::string sprite = engine::join("cjhd-z", i + 1);
        mSprIcons.at(std::size_t(i))->setSprite(filled ? sprite : engine::join(sprite, "-", i + 1));
        mTrAdds.at(std::size_t(i))->setActive(takesMore && !filled && ZijiManager::Holds(i));
    }
}

std::string WordTitle(const std::string& creator) {
    constexpr int somebodysWord = 410336;
    return LanguageManager::GetLanguage(somebodysWord, engine::literal(creator));
}

}  // namespace game
