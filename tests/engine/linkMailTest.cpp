/*
 * Plays a mail server on this machine that offers a login but no encryption, and checks that
 * sendMail reports a failure and sends no AUTH.
 */
#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include <thread>

#include "engine/link/mail.hpp"

TEST(Mail, GivesNoPasswordToAServerThatDoesNotEncrypt) {
    int door = socket(AF_INET, SOCK_STREAM, 0);
    // The port stays 0, so bind picks a free one, and getsockname below reads it back for
    // sendMail.
    sockaddr_in at{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof at;
    ASSERT_EQ(bind(door, reinterpret_cast<sockaddr*>(&at), size), 0);
    ASSERT_EQ(listen(door, 1), 0);
    getsockname(door, reinterpret_cast<sockaddr*>(&at), &size);

    std::string heard;
    std::thread server([&] {
        int client = accept(door, nullptr, nullptr);
        char bytes[1000];
        ssize_t count = 0;
        // Sends the greeting first, then the same answer to whatever arrives; the loop ends when
        // the client hangs up.
        for (std::string answer = "220 here\r\n"; send(client, answer.data(), answer.size(), MSG_NOSIGNAL) > 0 &&
                                                  (count = recv(client, bytes, sizeof bytes, 0)) > 0;
             answer = "250 AUTH PLAIN LOGIN\r\n")
            heard.append(bytes, size_t(count));
        close(client);
    });
    std::string failure = sendMail({.server = "127.0.0.1",
                                    .port = ntohs(at.sin_port),
                                    .sender = "a@b",
                                    .password = "secret",
                                    .recipient = "c@d",
                                    .subject = std::string(100, '\x80'),  // no letter begins
                                    .text = "t"});
    // The thread writes heard without a lock, so it must have ended before heard is read.
    server.join();
    close(door);
    EXPECT_NE(failure, "");
    EXPECT_TRUE(heard.starts_with("EHLO"));
    EXPECT_EQ(heard.find("AUTH"), heard.npos) << heard;
}
