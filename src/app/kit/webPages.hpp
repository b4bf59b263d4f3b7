/*
 * Opens web pages through the host; if that fails, the player sees the address in a toast.
 */
#pragma once
#include "app/kit/messages.hpp"
#include "engine/link/host.hpp"
#include "foundation/settings.hpp"

inline void openPage(const std::string& url) {
    if (!host::openWebPage(url)) toast(url);  // the player may open it elsewhere
}
inline void openPrivacyPage() { openPage(FSConfig::Ins().ContentServer_URL + "qvtm2024/corvid/Privacy.html"); }
