/*
 * Keeps a cell's index and entry, and redraws it through OnChange when the index changes or the
 * caller forces it.
 */
#include "ui/widgets/scroll_cell.h"

#include "engine/base/log.h"
#include "engine/ui/unseen.h"

namespace game {

DEFINE_VIEW(BetterScrollObject)

void BetterScrollObject::setCurIndex(int index) {
    if (index == mCurIndex) return;
    mCurIndex = index;
    OnChange();
}

void BetterScrollObject::SetData(int index, const ScrollItem& data, bool force) {
    if (index >= 0) {
        const int before = std::exchange(lastIndex_, index);
        // Told only when the same index gets a different entry. The exchange runs either way, so
        // the next call compares with this entry; SetNullData leaves it alone.
        if (!data.IsStill(std::exchange(last_, data)) && before == index) engine::ui::standsForAnother(object());
    }
    mData = data;
    if (index == mCurIndex && !force) return;
    mCurIndex = index;
    OnChange();
}

void BetterScrollObject::SetNullData() {
    mCurIndex = -1;
    mData = {};
}

void BetterScrollObject::reportType(const ScrollItem& given, const char* wanted) const {
    engine::error(className(), " shows entries of type ", wanted, ", but its list was given ", given.typeName());
}

}  // namespace game
