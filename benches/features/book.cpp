// The hero book's entries, filtered and sorted.
#include "benches/measure.h"
#include "content/loader_manager.h"
#include "hero/book/book_list.h"
#include "sample/walks/support/play.h"
#include "schema/tables/hero_rows.wire.h"

static const Bench bookBench("book", [] {
    sample::Play play;
    play.signIn();
    const auto kinds = game::LoaderManager::Instance->GetAllConfigData<game::PartnerData>();
    std::vector<const game::PartnerData*> heroes;
    // Takes every seventh kind and wraps around at the end: with 40 kinds the indices run 0, 7, up
    // to 35, then 2. With fewer than 500 kinds, heroes repeat.
    for (std::size_t i = 0; i < 500; ++i) heroes.push_back(&kinds[i * 7 % kinds.size()]);
    report("book.list_500_heroes", medianMs(51, [&] { game::BookEntries(heroes, {}); }), "ms");
});
