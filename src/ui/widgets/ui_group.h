// Text and small pictures in rows, as in a chat line.
//     mGroup->SetText({LabelElement{"Ann: "}, GifElement{"face3", 30, 30},
//                      LabelElement{"[Sword]", [=] { show(sword); }}});
// Rows start at the node, or at the upper left of the widget on it, and go down.
#pragma once
#include <functional>
#include <string>
#include <variant>
#include <vector>

#include "ui/widgets/ui_gif.h"

namespace game {

struct LabelElement {
    LabelElement(std::string text, std::function<void()> onClick = {}, engine::Color color = {}, int fontSize = 0)
        : text(std::move(text)), onClick(std::move(onClick)), color(color), fontSize(fontSize) {}
    std::string text;  // may have line breaks
    std::function<void()> onClick;
    engine::Color color;
    int fontSize;  // 0: the group's
};
struct SpriteElement {
    SpriteElement(std::string spriteName, int width = 0, int height = 0, std::function<void()> onClick = {})
        : spriteName(std::move(spriteName)), width(width), height(height), onClick(std::move(onClick)) {}
    std::string spriteName;
    int width, height;  // 0: natural
    std::function<void()> onClick;
};
struct GifElement {
    GifElement(std::string spriteName, int width = 0, int height = 0, int horCount = 2, int verCount = 1,
               float time = 0.2f, UIGif::WrapMode wrapMode = UIGif::WrapMode::Loop)
        : spriteName(std::move(spriteName)),
          width(width),
          height(height),
          horCount(horCount),
          verCount(verCount),
          time(time),
          wrapMode(wrapMode) {}
    std::string spriteName;
    int width, height, horCount, verCount;
    float time;  // seconds a frame
    UIGif::WrapMode wrapMode;
};
using WidgetElement = std::variant<LabelElement, SpriteElement, GifElement>;

class UIGroup : public engine::Component {
public:
    DECLARE_COMPONENT(UIGroup)
    VALUE(std::string, mAtlas, "")
    VALUE(int, mFontDefaultSize, 16)
    VALUE(int, mSpacingX, 0)
    VALUE(int, mSpacingY, 0)
    VALUE(int, mRegionWidth, 200)  // of a row; what changes these lays out again by ProcessElement
    VALUE(int, mMaxRow, 0)         // 0: any number
    VALUE(int, mDepth, 0)
    VALUE(bool, mKeepsWords, false)  // measures the letters and breaks between words, in place of GetNewUIGroupText

    void SetText(std::vector<WidgetElement> elements);
    void InsertEnd(std::vector<WidgetElement> elements);
    void InsertFirst(WidgetElement element);
    void ClearData();  // takes everything away; without elements the others leave all as it was
    void ProcessElement();
    int width() const { return mWidth; }
    int height() const { return mHeight; }
    void setDepth(int depth);

    // The text in parts that fit into rows, the first of which has less room. A letter counts as wide as it is high.
    static std::vector<std::string> GetNewUIGroupText(std::string_view text, int firstWidth, int fontSize,
                                                      int fullWidth);

private:
    using Pieces = std::vector<engine::Handle<engine::ui::Widget>>;
    struct Row {
        std::vector<engine::ui::Widget*> widgets;
        int height = 0, left = 0;  // width that is still free
    };
    template <class T> T& claim(Pieces& spare);
    void add(engine::ui::Widget& widget, bool newRow);
    bool addPicture(engine::ui::Sprite& widget, int width, int height);
    bool addElement(const LabelElement& element, Pieces& spare);
    bool addElement(const SpriteElement& element, Pieces& spare);
    bool addElement(const GifElement& element, Pieces& spare);
    std::vector<std::string> breakAtWords(std::string_view text, int fontSize, Pieces& spare);
    bool full() const { return mMaxRow > 0 && int(rows_.size()) >= mMaxRow; }

    std::vector<WidgetElement> elements_;
    Pieces used_;
    std::vector<Row> rows_;  // while they are laid out
    int mWidth = 0, mHeight = 1;
};

// Pieces that no group needs at the moment.
class GroupContainer : public engine::Component {
public:
    DECLARE_COMPONENT(GroupContainer)
    static void Park(engine::ui::Widget& widget);
    static engine::ui::Widget* TakeOut(std::string_view className);  // the oldest; none: make one
    static int count();

private:
    static inline engine::Handle<GroupContainer> instance;  // gone with its scene
    std::vector<engine::Handle<engine::ui::Widget>> parked_;
};

}  // namespace game
