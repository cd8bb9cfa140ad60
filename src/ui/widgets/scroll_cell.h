// The cells of list views. See better_scroll_view.h for an example.
#pragma once
#include "engine/ui/view.h"
#include "ui/widgets/scroll_item.h"

namespace game {

class BetterScrollObject : public engine::ui::View {
public:
    DECLARE_VIEW(BetterScrollObject)
    int CurIndex() const { return mCurIndex; }  // of the entry it shows, -1: none
    void setCurIndex(int index);
    const ScrollItem& Data() const { return mData; }
    // Draws only when the index changes, or when forced.
    void SetData(int index, const ScrollItem& data, bool force = false);
    void SetNullData();  // without a redraw

    virtual void OnInit() {}    // once, when the cell is made
    virtual void OnChange() {}  // also with index -1 and no data, when the list is cleared

    Shape shape() const override { return Shape::Cell; }
    void onCreated() override { OnInit(); }

protected:
    void reportType(const ScrollItem& given, const char* wanted) const;

private:
    int mCurIndex = -1;
    ScrollItem mData;
    int lastIndex_ = -1;  // that it has really shown, with the entry
    ScrollItem last_;
};

// A cell for entries of one type.
template <class T, class Base = BetterScrollObject> class ScrollCell : public Base {
public:
    virtual void OnShow(const T& data) = 0;
    // What it shows, for its handlers. An empty cell can't be touched; asking it ends the handler.
    const T& Data() const {
        const T* data = Base::Data().template as<T>();
        if (!data) engine::throwMissing();
        return *data;
    }
    void OnChange() final {
        const ScrollItem& item = Base::Data();
        if (const T* data = item.as<T>())
            OnShow(*data);
        else if (item)
            this->reportType(item, typeid(T).name());
    }
};

}  // namespace game
