#include "ui/chat_line.h"

#include <gtest/gtest.h>

#include "engine/text/layout.h"
#include "engine/ui/label.h"
#include "support/client.h"
#include "ui/widgets/ui_group.h"

namespace game {

TEST(ChatLine, ShowsLinksAndLeavesOutMalformedOnes) {
    Client client;
    client.loadContent();
    auto& group = engine::create("line").add<UIGroup>();
    group.mRegionWidth = 2000;
    GameUtils::ChatLine line;
    line.parts = {{"Text", "Ann: "}, {"Item", "0,1"},          {"Item", "sword"}, {"Partner", "7|Bram"},
                  {"Partner", "7"},  {"Formation", "Wall|12"}, {"Face", "face3"}, {"Secret", "x"},
                  {"Formation", ""}, {"Text", "an admin"}};
    line.rank = 3;
    const auto texts = [&] {
        std::vector<engine::ui::Label*> labels;
        group.object().collect(labels);
        std::string all;
        for (const auto* label : labels) all += label->text() + ";";
        return all;
    };
    GameUtils::ChatInfoGroud(group, line);
    EXPECT_EQ(texts(), "Ann: ;[No. 3  Bram];[Wall  12];an*;");

    group.ClearData();
    line.parts = {{"Text", "[ff0000]red"}, {"Partner", "7|b"}};
    line.rank = 0;
    GameUtils::ChatInfoGroud(group, line);
    EXPECT_EQ(engine::text::withoutTags(texts()), "[ff0000]red;[b];");
}

}  // namespace game
