#pragma once
#include "engine/core/record.hpp"

struct sm_monster {
    RECORD(sm_monster);
    FIELD(int, id);
    FIELD(int, monsterResID);  // its template, 1100 when there is none
    FIELD(Text, name);         // the boss bar leaves out what stands in parentheses
    FIELD(float, scale);
    FIELD(int, level);           // unused
    FIELD(Text, displayEffect);  // an E_MonsterDisplayEffect name
    FIELD(int, monsterType);     // 1 small, 2 big, 3 boss, 4 runner, 5 casts and vanishes, 6 explodes
    FIELD(int, isBianshen);      // unused: the wave decides
    FIELD(int, attack);          // on touch, and the base of its skills
    FIELD(float, atkRange);      // distance at which it starts its skills
    FIELD(float, speed);         // units a second
    FIELD(int, hp);
    FIELD(int, isVarHp);                   // 1: hp × the hero's level in the fight
    FIELD(Text, droplist);                 // item:percent,… or one of several items: "7_8_9:50"
    FIELD(Text, skill);                    // four monster skills at most
    FIELD(int, skill_freq_min);            // unused
    FIELD(int, skill_freq_max);            // unused
    FIELD(float, repulse_distance);        // knock-back factor, up to 0.01 none, below 0 towards the hero
    FIELD(float, death_repulse_distance);  // how far it slides when killed
    FIELD(int, shieldLayers);
    FIELD(int, hasCollider);      // unused
    FIELD(Text, imgBig);          // picture in the world-boss window
    FIELD(int, damageByPercent);  // damage as percent of the hero's hit points, in place of attack
};

struct sm_monster_Skill {
    RECORD(sm_monster_Skill);
    FIELD(int, skillId);
    FIELD(float, warning_size);
    FIELD(int, warning_show);    // 1: a mark on the ground before a dash, a jump or a delayed blast
    FIELD(int, skillType);       // MonsterSkillType
    FIELD(float, atkRate);       // damage = the monster's × this
    FIELD(int, bullet_res);      // template
    FIELD(int, bullet_num);      // an even fan has one more
    FIELD(float, bullet_size);   // of a dash its length, of a strike its radius
    FIELD(float, bullet_speed);  // units a second; of a flying bullet three units a second
    FIELD(float, bullet_rotationSpeed);
    FIELD(float, bullet_ejectInterval);  // seconds from one bullet to the next; of a single strike its delay
    FIELD(float, bullet_ejectAngle);     // degrees from one bullet to the next
    FIELD(float, bullet_sustainTime);    // seconds
    FIELD(Text, bullet_hitType);         // EF_BulletHitType names
    FIELD(float, bullet_explodeRange);   // scale of the blast at the end of a jump, reach of a burst
    FIELD(int, bullet_destructible);     // 1: skills that orbit the hero destroy it
    FIELD(int, bullet_damageTimes);
    FIELD(int, bullet_canTrack);  // 1: it follows the hero, a jump lands on him
    FIELD(int, bullet_RotateToDirection);
    FIELD(float, repulse_distance);  // unused
    FIELD(int, waves);               // casts before the monster rests
    FIELD(int, waveAngle);           // degrees added for each cast still to come
    FIELD(float, waveInterval);      // seconds
    FIELD(int, aim_type);            // unused
    FIELD(float, coolTime);          // seconds of rest
    FIELD(int, buffId);              // unused
    FIELD(int, subSkill);            // set off by a dash, a jump's landing or delayed bullets
    FIELD(float, damageDelay);       // seconds in which a strike is seen and doesn't hurt yet
};
