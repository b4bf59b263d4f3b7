/*
 * Opens web pages through the host, and shows the address as a message when that fails.
 */
#pragma once
#include "engine/link/host.hpp"
#include "foundation/settings.hpp"
#include "kit/messages.hpp"

inline void openPage(const std::string& url) {
    if (!host::openWebPage(url)) toast(url);  // the player may open it elsewhere
}
inline void openPrivacyPage() { openPage(FSConfig::Ins().ContentServer_URL + "qvtm2024/corvid/Privacy.html"); }
