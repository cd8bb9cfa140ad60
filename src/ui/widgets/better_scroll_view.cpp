// Data, cells and places. How the list moves stands in better_scroll_motion.cpp.
#include "ui/widgets/better_scroll_view.h"

#include <algorithm>
#include <cmath>

namespace game {

DEFINE_COMPONENT(BetterScrollView)
DEFINE_COMPONENT(UIDragBetterScrollView)

using engine::Vec2;
using engine::Vec3;
using engine::ui::Box;
using engine::ui::Panel;

namespace {
constexpr Vec3 parked(10000);
// The first number from `from` on that leaves this rest.
int next(int from, int rest, int cycle) { return from + ((rest - from) % cycle + cycle) % cycle; }
int parts(float whole, float part) { return int(std::ceil(whole / std::max(1.0f, part))); }
}  // namespace

void BetterScrollView::onCreated() {
    if (Panel* view = panel(); view && !view->clips()) view->setClip(Panel::Clip::Soft);
    mbReSetIng = TargetCell && panel();
    if (TargetCell) TargetCell->object().setActive(false);
}

// ---- cells

void BetterScrollView::ReSetCells() {
    if (mbReSetIng || !TargetCell || !panel()) return;
    mDataList.clear();
    for (const auto& cell : mScrollBase)
        if (cell) engine::destroy(&cell->object());
    mScrollBase.clear();
    saved_ = SaveRefreshType::none;
    mbReSetIng = true;
}

int BetterScrollView::neededCells() const {
    const Panel& view = *panel();
    const int across = parts(view.width(), CellWidth) + 1, down = parts(view.height(), CellHeight) + 1;
    const int line = std::max(int(MaxPerNum), 1);
    const int all = is(Movement::Vertical)     ? line * (down + (OnCalculationLength ? 1 : 0))
                    : is(Movement::Horizontal) ? line * across
                                               : across * down;
    return std::min(all, MAX_CELL_COUNT);
}

void BetterScrollView::createCells() {
    mMaxCellCount = neededCells();
    if (const int missing = mMaxCellCount - int(mScrollBase.size()); missing > 0) {
        for (int i = std::min(missing, std::max(1, int(preInstNum))); i > 0; --i)
            mScrollBase.emplace_back(engine::copy(TargetCell->object(), &object()).template get<BetterScrollObject>());
        return;
    }
    mbReSetIng = false;
    for (const auto& cell : mScrollBase) {
        cell->object().resetLocal();
        cell->object().setLocalPosition(parked);
        cell->object().setActive(true);
    }
    mLastX = mLastY = -1;
    mLastLocalPos = Vec3(-1);  // they show their entries in the next frame
    UpdateRowCol();
    ResetPosition();
    UpdateScrollbars(true);
    followBars();
    if (saved_ == SaveRefreshType::toEnd) ToEnd();
    if (saved_ == SaveRefreshType::toObject) MoveTo(savedItem_);
    saved_ = SaveRefreshType::none;
    savedItem_ = {};
    OnScrollInitFinish(mScrollBase);
}

engine::Object* BetterScrollView::GetTransByIndex(int place) const {
    if (place < 0 || place >= int(mScrollBase.size())) return nullptr;
    const int first = is(Movement::Horizontal) ? mLastX * mRowNum : mLastX + mLastY * mColNum;
    const auto shows = [=](const auto& cell) { return cell->CurIndex() == first + place; };
    const auto found = std::ranges::find_if(mScrollBase, shows);
    return found == mScrollBase.end() ? nullptr : nodeOf(found->get());
}

// ---- data

void BetterScrollView::ClearData() {
    mDataList.clear();
    mListCalculationLen.clear();
    if (mbReSetIng) return;
    for (auto cell = mScrollBase.rbegin(); cell != mScrollBase.rend(); ++cell) (*cell)->SetData(-1, {});
    mLastX = mLastY = -1;
    mLastLocalPos = Vec3(-1);  // the cells are parked within this frame, unless new data comes
}

void BetterScrollView::AddItem(ScrollItem item) {
    mDataList.push_back(std::move(item));
    dataChanged();
}

void BetterScrollView::dataChanged() {
    if (mbReSetIng) return;
    mLastX = mLastY = -1;
    UpdateRowCol();
    UpdateCell();
    UpdateScrollbars(true);
}

void BetterScrollView::RefreshCurrent(bool force) {
    if (mbReSetIng) return;
    if (force) {  // lengths may have changed, too
        UpdateRowCol();
        UpdateScrollbars(true);
    }
    mLastX = mLastY = -1;
    UpdateCell(force);
}

void BetterScrollView::UpdateRowCol() {
    const int count = int(mDataList.size());
    mListCalculationLen.clear();
    const bool oneLine = is(Movement::Vertical) || is(Movement::Horizontal);
    if (OnCalculationLength && oneLine) {
        float end = 0;
        for (int i = 0; i < count; ++i)
            mListCalculationLen.push_back(end += OnCalculationLength(i, mDataList[std::size_t(i)]));
    }
    int line = mListCalculationLen.empty() ? int(MaxPerNum) : 1;
    if (!oneLine && line < 1 && panel()) line = int(panel()->width() / std::max(1.0f, float(CellWidth)));
    if (oneLine || MaxPerNum < 1) line = std::min(line, count);
    line = std::max(line, 1);
    const int lines = (count + line - 1) / line;
    mColNum = is(Movement::Horizontal) ? lines : line;
    mRowNum = is(Movement::Horizontal) ? line : lines;
}

// May be one early, which the additional cell covers.
int BetterScrollView::BinarySearch(float key) const {
    int low = 0, high = int(mListCalculationLen.size());
    while (low < high) {
        const int middle = (low + high) / 2;
        if (key > mListCalculationLen[std::size_t(middle)])
            low = middle + 1;
        else
            high = middle - 1;
    }
    return low;
}

// A cell serves every n-th line: when the list moves on by a line, only the cells of one line are drawn anew.
void BetterScrollView::UpdateCell(bool force) {
    const Panel* view = panel();
    if (mbReSetIng || !view || mScrollBase.empty()) return;
    const Vec3 at = object().localPosition();
    const Vec2 offset = glm::max(Vec2(BeginPosition.x - at.x, at.y - BeginPosition.y), Vec2(0));
    const bool horizontal = is(Movement::Horizontal), vertical = is(Movement::Vertical);
    int column = 0, row = 0;
    if (!mListCalculationLen.empty()) {
        (vertical ? row : column) = BinarySearch(vertical ? offset.y : offset.x);
    } else {
        if (!vertical) column = int(offset.x / std::max(1.0f, float(CellWidth)));
        if (!horizontal) row = int(offset.y / std::max(1.0f, float(CellHeight)));
    }
    if (column == mLastX && row == mLastY) return;
    mLastX = column;
    mLastY = row;

    const int cells = int(mScrollBase.size()), count = int(mDataList.size());
    int across = std::clamp(mColNum, 1, cells), down = std::clamp(mRowNum, 1, cells);
    if (horizontal) {
        across = cells / down;
    } else {
        if (!vertical) across = std::min(across, parts(view->width(), CellWidth) + 1);
        down = cells / across;
    }
    for (int i = 0; i < cells; ++i) {
        BetterScrollObject& cell = *mScrollBase[std::size_t(i)];
        int index = count;
        if (i < across * down) {
            const int c = next(column, horizontal ? i / down : i % across, across);
            const int r = next(row, horizontal ? i % down : i / across, down);
            if (c < mColNum && r < mRowNum) index = horizontal ? r + c * mRowNum : c + r * mColNum;
            if (index < count) place(cell, c, r, index);
        }
        if (index < count) {
            cell.SetData(index, mDataList[std::size_t(index)], force);
        } else {
            cell.SetNullData();
            cell.object().setLocalPosition(parked);
        }
    }
}

void BetterScrollView::place(BetterScrollObject& cell, int column, int row, int index) const {
    Vec3 at(CellWidth * float(column), -CellHeight * float(row), 0);
    if (!mListCalculationLen.empty()) {
        const float start = index ? mListCalculationLen[std::size_t(index) - 1] : 0;
        at = is(Movement::Vertical) ? Vec3(0, -start, 0) : Vec3(start, 0, 0);
    }
    cell.object().setLocalPosition(at);
}

// ---- places

const Box& BetterScrollView::bounds() {
    if (mCalculatedBounds) return mBounds;
    mCalculatedBounds = true;
    const float w = CellWidth, h = CellHeight;
    mBounds.empty = false;
    mBounds.min = {-w / 2, h / 2 - h * float(std::max(1, mRowNum)), 0};
    mBounds.max = {w * float(std::max(1, mColNum)) - w / 2, h / 2, 0};
    if (!mListCalculationLen.empty()) {
        const float first = mListCalculationLen.front(), all = mListCalculationLen.back();
        if (is(Movement::Vertical)) {
            mBounds.min.y = h / 2 - all;
        } else {
            mBounds.min.x = -first / 2;
            mBounds.max.x = all - first / 2;
        }
    }
    onDragFinished();
    return mBounds;
}

void BetterScrollView::ResetPosition() {
    if (!object().activeInHierarchy()) return;
    mCalculatedBounds = false;
    mMomentum = Vec3(0);
    mScroll = 0;
    SetDragAmount(0, 0, false);
    BeginPosition = object().localPosition();
    const Vec2 start = relativePositionOnReset;
    if (start != Vec2(0)) SetDragAmount(start.x, start.y, false);
    SetDragAmount(start.x, start.y, true);
}

float BetterScrollView::endOffset(bool vertical) const {
    const float seen = vertical ? panel()->height() : panel()->width();
    if (OnCalculationLength)
        return std::max(0.0f, (mListCalculationLen.empty() ? 0 : mListCalculationLen.back()) - seen);
    return (vertical ? CellHeight * float(mRowNum) : CellWidth * float(mColNum)) - seen;
}

Vec3 BetterScrollView::goalOf(int index) const {
    const bool vertical = is(Movement::Vertical);
    if (!vertical && !is(Movement::Horizontal)) return Vec3(0);
    float way =
        vertical ? CellHeight * float(index / std::max(1, mColNum)) : CellWidth * float(index / std::max(1, mRowNum));
    if (!mListCalculationLen.empty()) way = index ? mListCalculationLen[std::size_t(index) - 1] : 0;
    way = std::min(way, std::max(0.0f, endOffset(vertical)));
    return BeginPosition + (vertical ? Vec3(0, way, 0) : Vec3(-way, 0, 0));
}

Vec3 BetterScrollView::endGoal() const {
    if (is(Movement::Vertical)) return BeginPosition + Vec3(0, endOffset(true), 0);
    if (is(Movement::Horizontal)) return BeginPosition - Vec3(endOffset(false), 0, 0);
    return BeginPosition;
}

Vec3 BetterScrollView::MoveToPosition(const ScrollItem& item) {
    if (mbReSetIng) {
        saved_ = SaveRefreshType::toObject;
        savedItem_ = item;
        return Vec3(0);
    }
    const auto found = std::find(mDataList.begin(), mDataList.end(), item);
    if (found == mDataList.end() || !panel()) {
        ResetPosition();
        return Vec3(0);
    }
    return goalOf(int(found - mDataList.begin())) - object().localPosition();
}

void BetterScrollView::MoveTo(const ScrollItem& item) {
    const Vec3 way = MoveToPosition(item);
    if (mbReSetIng) return;
    mLastX = mLastY = -1;
    mLastLocalPos = Vec3(-1);
    MoveRelative(way);
}

Vec3 BetterScrollView::ToEndPosition() {
    if (mbReSetIng || !panel()) return Vec3(0);
    mLastX = mLastY = -1;
    return endGoal() - object().localPosition();
}

void BetterScrollView::ToEnd() {
    if (mbReSetIng)
        saved_ = SaveRefreshType::toEnd;
    else
        MoveRelative(ToEndPosition());
}

bool BetterScrollView::IsEnd() const {
    return !mbReSetIng && panel() && BeginPosition.y + endOffset(true) <= object().localPosition().y;
}

}  // namespace game
