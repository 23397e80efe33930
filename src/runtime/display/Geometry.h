#pragma once
#include <algorithm>
#include <cmath>

struct Point {
    double x = 0, y = 0;
    bool operator==(const Point&) const = default;
};

struct Rect {
    double x = 0, y = 0, width = 0, height = 0;
    bool operator==(const Rect&) const = default;

    bool isEmpty() const { return width <= 0 || height <= 0; }
    bool contains(Point point) const { return point.x >= x && point.y >= y && point.x < x + width && point.y < y + height; }

    // The smallest rectangle around both; an empty one adds nothing.
    Rect with(const Rect& other) const {
        if (isEmpty()) return other;
        if (other.isEmpty()) return *this;
        const double left = std::min(x, other.x), top = std::min(y, other.y);
        return {left, top, std::max(x + width, other.x + other.width) - left, std::max(y + height, other.y + other.height) - top};
    }

    // What both cover.
    Rect within(const Rect& other) const {
        const double left = std::max(x, other.x), top = std::max(y, other.y);
        const double right = std::min(x + width, other.x + other.width), bottom = std::min(y + height, other.y + other.height);
        return {left, top, std::max(right - left, 0.0), std::max(bottom - top, 0.0)};
    }
};

// From one system of coordinates to another: x' = a x + c y + tx, y' = b x + d y + ty.
struct Matrix {
    double a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;
    bool operator==(const Matrix&) const = default;

    Point operator*(Point p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }

    // First `inner`, then this.
    Matrix operator*(const Matrix& inner) const {
        return {a * inner.a + c * inner.b, b * inner.a + d * inner.b,        a * inner.c + c * inner.d,
                b * inner.c + d * inner.d, a * inner.tx + c * inner.ty + tx, b * inner.tx + d * inner.ty + ty};
    }

    // The box around a rectangle after the move.
    Rect operator*(const Rect& r) const {
        const double left = std::min(a * r.width, 0.0) + std::min(c * r.height, 0.0),
                     top = std::min(b * r.width, 0.0) + std::min(d * r.height, 0.0);
        const Point corner = *this * Point{r.x, r.y};
        return {corner.x + left, corner.y + top, std::abs(a * r.width) + std::abs(c * r.height),
                std::abs(b * r.width) + std::abs(d * r.height)};
    }

    // The way back; everything lands on one point where there is none.
    Matrix inverse() const {
        const double size = a * d - b * c;
        if (size == 0) return {0, 0, 0, 0, 0, 0};
        return {d / size, -b / size, -c / size, a / size, (c * ty - d * tx) / size, (b * tx - a * ty) / size};
    }

    double scaleX() const { return std::hypot(a, b); }
    double scaleY() const { return std::hypot(c, d); }
};
