/*
 * Fills members of a component by name, going through its schema. Each setter looks up the member,
 * passes its value on if the member can take it, and returns the object itself so that calls can
 * be chained.
 */
#include "sample/standins/fields.h"

namespace sample {

// Gives null without a component as well as for an unknown name. The setters use component_ only
// after a successful find, so one check covers both cases and such a call changes nothing.
const engine::Member* Fields::find(std::string_view member) const {
    return component_ ? component_->schema().find(member) : nullptr;
}

Fields& Fields::refer(std::string_view member, engine::Object& to) {
    const engine::Member* found = find(member);
    if (found && found->attach) found->attach(found->in(*component_), to);
    return *this;
}

Fields& Fields::value(std::string_view member, double number) {
    const engine::Member* found = find(member);
    if (found && found->read) found->read(found->in(*component_), engine::Field{.numbers = {number}});
    return *this;
}

Fields& Fields::value(std::string_view member, std::string text) {
    const engine::Member* found = find(member);
    if (found && found->read) found->read(found->in(*component_), engine::Field{.text = std::move(text)});
    return *this;
}

Fields& Fields::value(std::string_view member, engine::Vec2 pair) {
    const engine::Member* found = find(member);
    if (found && found->read) found->read(found->in(*component_), {.numbers = {pair.x, pair.y}});
    return *this;
}

Fields& Fields::value(std::string_view member, Vec3 point) {
    const engine::Member* found = find(member);
    if (found && found->read) found->read(found->in(*component_), {.numbers = {point.x, point.y, point.z}});
    return *this;
}

Fields& Fields::points(std::string_view member, const std::vector<Vec3>& list) {
    engine::Field all;
    // Each point becomes a Field of three numbers. An empty list is still passed on.
    for (const Vec3 point : list) all.list.push_back({.numbers = {point.x, point.y, point.z}});
    const engine::Member* found = find(member);
    if (found && found->read) found->read(found->in(*component_), all);
    return *this;
}

}  // namespace sample
