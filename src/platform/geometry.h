// Points, rectangles, colours and the affine transform of the scene. Lengths are field units, angles
// radians that turn counter-clockwise on the screen.
#pragma once

#include <algorithm>
#include <cmath>

namespace wendlecott {

struct Vec {
  double x = 0;
  double y = 0;

  friend Vec operator+(Vec a, Vec b) { return {a.x + b.x, a.y + b.y}; }
  friend Vec operator-(Vec a, Vec b) { return {a.x - b.x, a.y - b.y}; }
  friend Vec operator*(Vec a, double f) { return {a.x * f, a.y * f}; }
  friend bool operator==(Vec a, Vec b) = default;
};

inline double Distance(Vec a, Vec b) {
  return std::hypot(a.x - b.x, a.y - b.y);
}

struct Rect {
  double x = 0;
  double y = 0;
  double w = 0;
  double h = 0;

  static Rect Centred(Vec size, Vec at = {}) {
    return {at.x - size.x / 2, at.y - size.y / 2, size.x, size.y};
  }
  bool Empty() const { return w <= 0 || h <= 0; }
  Vec Middle() const { return {x + w / 2, y + h / 2}; }
  bool Contains(Vec p) const { return p.x >= x && p.x < x + w && p.y >= y && p.y < y + h; }
  friend bool operator==(Rect a, Rect b) = default;
};

// The part that both cover; empty when they don't meet.
inline Rect Common(Rect a, Rect b) {
  const double x = std::max(a.x, b.x), y = std::max(a.y, b.y);
  return {x, y, std::max(0.0, std::min(a.x + a.w, b.x + b.w) - x),
          std::max(0.0, std::min(a.y + a.h, b.y + b.h) - y)};
}

// Red, green and blue from 0 to 1.
struct Color {
  double r = 1;
  double g = 1;
  double b = 1;

  friend Color operator*(Color a, Color b) { return {a.r * b.r, a.g * b.g, a.b * b.b}; }
  friend bool operator==(Color a, Color b) = default;
};

// Maps a point p to (a p.x + c p.y + x, b p.x + d p.y + y).
struct Transform {
  double a = 1, b = 0, c = 0, d = 1;
  double x = 0, y = 0;

  static Transform At(Vec position, Vec scale, double angle) {
    if (angle == 0) return {scale.x, 0, 0, scale.y, position.x, position.y};
    const double cosine = std::cos(angle), sine = std::sin(angle);
    return {scale.x * cosine, -scale.x * sine, scale.y * sine, scale.y * cosine, position.x, position.y};
  }

  Vec Apply(Vec p) const { return {a * p.x + c * p.y + x, b * p.x + d * p.y + y}; }

  // The outer transform after the inner one.
  friend Transform operator*(const Transform& outer, const Transform& inner) {
    return {outer.a * inner.a + outer.c * inner.b,           outer.b * inner.a + outer.d * inner.b,
            outer.a * inner.c + outer.c * inner.d,           outer.b * inner.c + outer.d * inner.d,
            outer.a * inner.x + outer.c * inner.y + outer.x, outer.b * inner.x + outer.d * inner.y + outer.y};
  }

  double Determinant() const { return a * d - b * c; }

  // Undoes Apply. A transform that flattens everything (scale 0) has no way back; it gives its own place.
  Vec Undo(Vec p) const {
    const double det = Determinant();
    if (det == 0) return {0, 0};
    const Vec q{p.x - x, p.y - y};
    return {(d * q.x - c * q.y) / det, (a * q.y - b * q.x) / det};
  }
};

}  // namespace wendlecott
