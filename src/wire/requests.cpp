#include "wire/requests.h"

namespace wire {
namespace {

constinit const Request* first = nullptr;

}  // namespace

Request::Request(std::string_view id, std::string_view answer) : id(id), answer(answer), next(first) { first = this; }

const Request* findRequest(std::string_view id) {
    const Request* request = first;
    while (request && request->id != id) request = request->next;
    return request;
}

}  // namespace wire
