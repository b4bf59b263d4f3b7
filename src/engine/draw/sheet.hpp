#pragma once
// How an entity of the world looks. Plain bytes: battle templates carry it, systems change it in place.
#include <array>

#include "engine/core/color.hpp"
#include "engine/core/enum.hpp"
#include "engine/draw/pictures.hpp"

// A sheet is one picture that is moved, squashed and turned.
ENUM(Motion, uint8_t, still,
     // Roles, which have rows:
     walker,   // on two feet or four
     flyer,    // beats its wings
     floater,  // in the air, without wings
     slider,   // close to the ground: snakes, spiders
     hopper,   // without legs: all of it hops
     // Things:
     spin,    // a full turn in a row
     pulse,   // breathes in size
     flame,   // flickers
     burst,   // grows and fades: blasts, smoke, a landing
     strike,  // is there at once, and fades: a slash
     bolt,    // is there at once, flickers, and is gone: lightning
     drop,    // comes down from above and bounces
     rise,    // grows, rises and fades: a light that is set free
     grow)    // from nothing to its full size: a time that runs out

enum class RoleRow : uint8_t;  // what a role does: the fight has them

struct Sheet {
    Picture picture;
    Picture blink;  // takes its place while it blinks
    Motion motion = Motion::still;
    uint8_t columns = 8;  // frames in a row
    RoleRow row{};
    bool once = false;  // holds the last frame instead of starting again
    bool paused = false;
    bool frozen = false;      // of blue ice, and still
    bool mirrored = false;    // looks to the left
    bool yields = false;      // to the lamp, half clear: its carrier sees what comes; on the ground also to newer ones
    bool lies = false;        // ground, and what belongs to it: takes the light of its place
    bool flat = false;        // lies on the ground, whatever its depth: no camera enlarges it
    float frame = 0;          // position in the row, with its fraction
    float speed = 0;          // frames a second; 0 leaves `frame` to the entity's own system
    float rest = 1;           // seconds since a role took its last step
    float age = 0;            // seconds since it was made, of who comes unseen since he shows
    float left = 1;           // seconds until its time ends it, while that is known
    float lean = 0;           // degrees, clockwise around its feet
    float fallsFrom = 0;      // height above its place where a role's row began, as a part of its own
    float size = 1;           // height in world units at scale 1
    float beam = 0;           // above 0: stretched to this length along `turn` (lightning, fire jets)
    float fill = 1;           // the part that is shown, from the left
    float bar = -1;           // hit points in a bar above it, 0 to 1; below 0 there is no bar
    float rim = 0;            // width of a mark's outline, as a part of half its height; overlapping marks share one
    float shadow = 0;         // width of the flat shadow as a part of the picture's; 0: none
    float depth = 0;          // added to the entity's z: smaller is in front
    Color tint;               // multiplies
    Color flash{0, 0, 0, 0};  // added within its outline: a hit
};

// Pictures that take turns, one for each frame of the same entity's Sheet, which has their speed.
struct Frames {
    std::array<Picture, 8> pictures{};
};

// Words that float over the battle ground: damage, healing.
struct Label {
    char words[16] = "";
    float size = 48;  // in canvas units, whatever the camera shows
    Color top, bottom;
};
