#pragma once
// A phone that receives text messages, and an account for its number.
#include "engine/core/md5.hpp"
#include "sdk/forms/userManager.hpp"
#include "tests/flow/lobby.hpp"

struct Phone : Lobby {
    std::mutex lock;
    std::string message;  // the last text message

    Phone() {
        UserManager::user.reset();
        textMessage = [this](const std::string& phone, const std::string& words) {
            std::lock_guard hold(lock);
            message = phone + words;
        };
    }
    ~Phone() override { textMessage = {}; }

    std::string code() {
        std::lock_guard hold(lock);
        size_t at = message.find("验证码：");
        return at == message.npos ? "" : message.substr(at + strlen("验证码："), 6);
    }
    // Waits for the answer to a request to any of the services.
    template <class T>
    static auto awaited(Answer<T> answer) {
        auto outcome = std::make_shared<Outcome<T>>();
        keepOutcome(answer, outcome);
        while (answer.open()) {
            awaitArrival();
            runArrived();
        }
        return *outcome;
    }
    // Returns the refusal, or "" for success.
    static std::string asked(SdkOperation what, SdkRequest::Secrets paras) {
        return awaited(UserManager::send(what, std::move(paras))).refusal.why;
    }
    void registerPhone(const std::string& phone, const std::string& password) {
        ASSERT_EQ(asked(SdkOperations::registrationCode, {phone, "砂海遗城"}), "");
        ASSERT_EQ(asked(SdkOperations::registration, {phone, md5(password), code()}), "");
    }
};
