/*
 * Runs single web requests in the background, each with an HttpClient of its own, and settles the
 * returned Answer with the body or a failure.
 */
#include "net/httpHelperLit.hpp"

#include "engine/core/join.hpp"
#include "engine/core/worker.hpp"
#include "engine/link/http.hpp"

template <class Ask>
static Answer<std::string> answerOf(Ask ask) {
    Answer<std::string> answer;
    inBackground(ask, [answer](HttpReply reply) {
        // Integer division accepts 200 to 299. With status 0 there is no reply to quote, so
        // `failure` explains it.
        if (reply.status / 100 == 2)
            answer.arrive(std::move(reply.body));
        else
            answer.fail({reply.status, reply.status ? join(reply.status, ' ', reply.reason) : reply.failure});
    });
    return answer;
}

Answer<std::string> HttpHelperLit::Get(std::string url) {
    return answerOf([=] { return HttpClient().get(url); });
}
Answer<std::string> HttpHelperLit::Post(std::string url, Fields fields) {
    return answerOf([=] { return HttpClient().postForm(url, fields); });
}
