#pragma once
// Points and directions of the battle ground. z is only the draw depth (smaller in front), but distances count it.
#include "engine/core/angle.hpp"

struct Vec3 {
    float x = 0, y = 0, z = 0;
    friend constexpr Vec3 operator+(Vec3 a, Vec3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
    friend constexpr Vec3 operator-(Vec3 a, Vec3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
    friend constexpr Vec3 operator*(Vec3 a, float k) { return {a.x * k, a.y * k, a.z * k}; }
    friend constexpr Vec3 operator-(Vec3 a) { return {-a.x, -a.y, -a.z}; }
    constexpr Vec3& operator+=(Vec3 b) { return *this = *this + b; }
    constexpr Vec3& operator-=(Vec3 b) { return *this = *this - b; }
    bool operator==(const Vec3&) const = default;
    constexpr explicit operator bool() const { return x != 0 || y != 0 || z != 0; }
};

inline float dot(Vec3 a, Vec3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
inline float length(Vec3 a) { return std::sqrt(dot(a, a)); }
inline float distance(Vec3 a, Vec3 b) { return length(a - b); }
// Zero stays zero, since it has no direction.
inline Vec3 normalized(Vec3 a) {
    float size = length(a);
    return size > 0 ? a * (1 / size) : Vec3{};
}

inline float angleOf(Vec3 direction) { return std::atan2(direction.y, direction.x) * degreesPerRadian; }
inline Vec3 directionOf(float degrees) {
    return {std::cos(degrees * radiansPerDegree), std::sin(degrees * radiansPerDegree), 0};
}
inline Vec3 rotated(Vec3 a, float degrees) {  // about z
    if (degrees == 0) return a;
    Vec3 to = directionOf(degrees);
    return {a.x * to.x - a.y * to.y, a.x * to.y + a.y * to.x, a.z};
}
