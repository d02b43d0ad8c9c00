#pragma once
#include <algorithm>
#include <cmath>
#include <cstdint>

namespace Engine {

struct Vec2 {
    float x = 0, y = 0;

    constexpr Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
    constexpr Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
    constexpr Vec2 operator*(float k) const { return {x * k, y * k}; }
    constexpr Vec2 operator/(float k) const { return {x / k, y / k}; }
    constexpr Vec2 operator-() const { return {-x, -y}; }
    constexpr Vec2& operator+=(Vec2 o) { return *this = *this + o; }
    constexpr Vec2& operator-=(Vec2 o) { return *this = *this - o; }
    constexpr bool operator==(const Vec2&) const = default;
};

constexpr Vec2 Scale(Vec2 a, Vec2 b) {
    return {a.x * b.x, a.y * b.y};
}
constexpr float Dot(Vec2 a, Vec2 b) {
    return a.x * b.x + a.y * b.y;
}
inline float Length(Vec2 v) {
    return std::hypot(v.x, v.y);
}
constexpr Vec2 Lerp(Vec2 a, Vec2 b, float t) {
    return a + (b - a) * t;
}

/// A place in the world. The picture is flat; z only decides what lies in front: the smaller, the nearer.
struct Vec3 {
    float x = 0, y = 0, z = 0;

    constexpr Vec3() = default;
    constexpr Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    constexpr Vec3(Vec2 v, float z = 0) : x(v.x), y(v.y), z(z) {}
    constexpr Vec2 XY() const { return {x, y}; }

    constexpr Vec3 operator+(Vec3 o) const { return {x + o.x, y + o.y, z + o.z}; }
    constexpr Vec3 operator-(Vec3 o) const { return {x - o.x, y - o.y, z - o.z}; }
    constexpr Vec3 operator*(float k) const { return {x * k, y * k, z * k}; }
    constexpr Vec3 operator-() const { return {-x, -y, -z}; }
    constexpr Vec3& operator+=(Vec3 o) { return *this = *this + o; }
    constexpr bool operator==(const Vec3&) const = default;
};

inline float Length(Vec3 v) {
    return std::sqrt(v.x * v.x + v.y * v.y + v.z * v.z);
}
constexpr Vec3 Lerp(Vec3 a, Vec3 b, float t) {
    return a + (b - a) * t;
}

/// An upright rectangle; y grows upwards.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    constexpr float Right() const { return x + width; }
    constexpr float Top() const { return y + height; }
    constexpr Vec2 Min() const { return {x, y}; }
    constexpr Vec2 Size() const { return {width, height}; }
    constexpr Vec2 Center() const { return {x + width / 2, y + height / 2}; }
    constexpr bool Contains(Vec2 p) const { return p.x >= x && p.x < Right() && p.y >= y && p.y < Top(); }
    constexpr bool Overlaps(const Rect& o) const {
        return x < o.Right() && o.x < Right() && y < o.Top() && o.y < Top();
    }
    constexpr Rect Intersect(const Rect& o) const {
        float left = std::max(x, o.x), bottom = std::max(y, o.y);
        return {left, bottom, std::max(0.f, std::min(Right(), o.Right()) - left),
                std::max(0.f, std::min(Top(), o.Top()) - bottom)};
    }
    constexpr bool operator==(const Rect&) const = default;
};

/// Colour with straight alpha, each part 0 to 1.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    constexpr Color operator*(Color o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    constexpr bool operator==(const Color&) const = default;
};

constexpr Color Lerp(Color a, Color b, float t) {
    return {a.r + (b.r - a.r) * t, a.g + (b.g - a.g) * t, a.b + (b.b - a.b) * t, a.a + (b.a - a.a) * t};
}

constexpr float RadiansPerDegree = 0.017453292519943295f;

/// A flat transform: p -> (a·x + c·y + tx, b·x + d·y + ty).
struct Affine {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    /// Scales first, then turns counter-clockwise, then moves.
    static Affine From(Vec2 position, float degrees, Vec2 scale) {
        if (degrees == 0) return {scale.x, 0, 0, scale.y, position.x, position.y};
        float angle = degrees * RadiansPerDegree, s = std::sin(angle), k = std::cos(angle);
        return {k * scale.x, s * scale.x, -s * scale.y, k * scale.y, position.x, position.y};
    }
    constexpr Vec2 operator*(Vec2 p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    /// The inner transform first, then this one.
    constexpr Affine operator*(const Affine& in) const {
        return {a * in.a + c * in.b, b * in.a + d * in.b,        a * in.c + c * in.d,
                b * in.c + d * in.d, a * in.tx + c * in.ty + tx, b * in.tx + d * in.ty + ty};
    }
    /// The same, with that point as its origin.
    constexpr Affine At(Vec2 place) const {
        Vec2 origin = *this * place;
        return {a, b, c, d, origin.x, origin.y};
    }
    /// One unit to the right and one upwards, as they are seen from outside.
    constexpr Vec2 Right() const { return {a, b}; }
    constexpr Vec2 Up() const { return {c, d}; }
    /// The upright rectangle around a transformed one.
    constexpr Rect Around(const Rect& in) const {
        Vec2 middle = *this * in.Center();
        float width = std::abs(a * in.width) + std::abs(c * in.height),
              height = std::abs(b * in.width) + std::abs(d * in.height);
        return {middle.x - width / 2, middle.y - height / 2, width, height};
    }
    constexpr float Determinant() const { return a * d - b * c; }
    /// A transform squeezed flat has no way back: its inverse maps everything to the origin.
    constexpr Affine Inverse() const {
        float det = Determinant();
        if (det == 0) return {0, 0, 0, 0, 0, 0};
        Affine r{d / det, -b / det, -c / det, a / det, 0, 0};
        r.tx = -(r.a * tx + r.c * ty);
        r.ty = -(r.b * tx + r.d * ty);
        return r;
    }
    constexpr bool operator==(const Affine&) const = default;
};

/// A step of that length, its direction counted counter-clockwise from the right.
inline Vec2 Toward(float degrees, float length) {
    return Affine::From({}, degrees, {1, 1}) * Vec2{length, 0};
}

}  // namespace Engine
