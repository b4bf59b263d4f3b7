#include "engine/link/mail.hpp"

#include <curl/curl.h>

#include <memory>

#include "engine/core/base64.hpp"
#include "engine/core/join.hpp"
#include "engine/core/worker.hpp"

namespace {
template <auto release>
struct Release {
    template <class T>
    void operator()(T* thing) const {
        release(thing);
    }
};
using Lines = std::unique_ptr<curl_slist, Release<curl_slist_free_all>>;
Lines lines(std::initializer_list<std::string> texts) {
    curl_slist* list = nullptr;
    for (auto& text : texts) list = curl_slist_append(list, text.c_str());
    return Lines(list);
}
// Encodes a text for a mail header, which must be ASCII. So the text can't break out of its line either.
std::string encoded(const std::string& words) {
    std::string text;
    // In pieces of 45 bytes, since an encoded word may be 75 long; never cut inside a character of up to four bytes.
    for (size_t at = 0; at < words.size();) {
        size_t end = std::min(at + 45, words.size());
        while (end < words.size() && end > at + 41 && (words[end] & 0xC0) == 0x80) end--;
        text += join(text.empty() ? "" : "\r\n ", "=?UTF-8?B?", Base64Util::Encode(words.substr(at, end - at), false),
                     "?=");
        at = end;
    }
    return text;
}
}  // namespace

std::string sendMail(const Mail& mail) {
    std::unique_ptr<CURL, Release<curl_easy_cleanup>> curl(curl_easy_init());
    if (!curl) return "no mail client";
    Lines recipients = lines({mail.recipient});
    Lines headers = lines({"From: " + mail.sender, "To: " + mail.recipient, "Subject: " + encoded(mail.subject)});
    std::unique_ptr<curl_mime, Release<curl_mime_free>> body(curl_mime_init(curl.get()));
    curl_mimepart* text = curl_mime_addpart(body.get());
    curl_mime_data(text, mail.text.data(), mail.text.size());
    curl_mime_type(text, "text/plain; charset=utf-8");
    curl_mime_encoder(text, "base64");

    char why[CURL_ERROR_SIZE] = "";
    auto set = [&](CURLoption option, auto value) { curl_easy_setopt(curl.get(), option, value); };
    set(CURLOPT_ERRORBUFFER, why);
    // On port 465 the connection is encrypted from the start, on others when the server was asked for it.
    set(CURLOPT_URL, join(mail.port == 465 ? "smtps://" : "smtp://", mail.server, ":", mail.port).c_str());
    set(CURLOPT_USE_SSL, long(CURLUSESSL_ALL));
    set(CURLOPT_USERNAME, mail.sender.c_str());
    set(CURLOPT_PASSWORD, mail.password.c_str());
    set(CURLOPT_MAIL_FROM, mail.sender.c_str());
    set(CURLOPT_MAIL_RCPT, recipients.get());
    set(CURLOPT_HTTPHEADER, headers.get());
    set(CURLOPT_MIMEPOST, body.get());
    set(CURLOPT_TIMEOUT_MS, 200'000L);
    set(CURLOPT_QUICK_EXIT, 1L);
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_NOPROGRESS, 0L);
    set(
        CURLOPT_XFERINFOFUNCTION,
        +[](void*, curl_off_t, curl_off_t, curl_off_t, curl_off_t) -> int { return backgroundEnds(); });
    CURLcode result = curl_easy_perform(curl.get());
    return result == CURLE_OK ? "" : *why ? why : curl_easy_strerror(result);
}
