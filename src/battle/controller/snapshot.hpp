#pragma once
// An interrupted fight goes on from its last wave. The file consists of exactly these 112 bytes.
#include <array>
#include <optional>

#include "foundation/fileHeader.hpp"
#include "foundation/install.hpp"

struct FightGate_StartInfo;
struct GateBattlingInfo;

struct SSR {
    FileHeader header{29042, 24, 7, 30};
    int64_t cfgVer = 0;  // of the design data: after an update the fight can't go on
    Version ClientVer;
    float hp = 0;
    int32_t exp = 0, gold = 0;
    uint8_t level = 0;
    uint8_t unused1[3] = {};
    int32_t gateId = 0;
    int16_t waveId = 0;
    uint8_t model = 0, difficult = 0;
    int16_t seconds = 0;
    uint8_t unused2[2] = {};
    int32_t killNum = 0;
    std::array<int32_t, 6> skillZhudong{}, skillBeidong{};  // active and passive ones
    uint8_t SkillRandomNum = 0, reliveNum = 0;
    uint8_t unused3[2] = {};

    static void Save(const GateBattlingInfo&, bool isWaveOver = false);
    void restore(GateBattlingInfo&) const;  // to the state that was saved
    static std::optional<SSR> Value();      // none when there is no valid one. An invalid file is deleted
    static void Clear();
    static std::optional<FightGate_StartInfo> unfinished();  // an interrupted fight, or a paid one that hasn't begun
};
static_assert(sizeof(SSR) == 112);
