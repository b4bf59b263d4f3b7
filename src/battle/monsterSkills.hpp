#pragma once
// Apart from the other kinds, since a new way to attack shouldn't build the whole fight again.

// What a monster's skill does when it is cast, and what it does as the second skill that a dash, a leap or a delayed
// bullet sets off.
enum MonsterSkillType : int {
    Fan = 1,  // bullets side by side
    Dash = 2,
    Leap = 3,
    DelayBullets = 5,
    Burst = 6,      // only as a second skill: hurts the hero when he is near
    Blast = 7,      // cast: one strike of lightning
    Lightning = 8,  // strikes one after another
};
