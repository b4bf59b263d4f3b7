#pragma once
struct PlayerData {};    // the hero
struct AIPlayerData {};  // the duel opponent
