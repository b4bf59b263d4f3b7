#pragma once
#include "engine/link/host.hpp"
#include "foundation/settings.hpp"

inline void openPrivacyPage() { host::openWebPage(FSConfig::Ins().ContentServer_URL + "qvtm2024/corvid/Privacy.html"); }
