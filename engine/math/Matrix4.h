// A 4x4 transformation matrix. Points are column vectors, so a * b applies b first.
#pragma once

#include "engine/math/Quaternion.h"
#include "engine/math/Vector4.h"

namespace Engine {

struct Matrix4 {
    float cells[4][4] = {}; // by row, then column

    static const Matrix4 Identity;

    static Matrix4 Translation(const Vector3& offset);
    // Scales first, then rotates, then moves.
    static Matrix4 Placement(const Vector3& position, const Quaternion& rotation, const Vector3& scale);
    // Projection matrices of a camera that looks along its z axis. They map what it sees to -1..1 on each axis, z from
    // the near to the far plane.
    static Matrix4 Perspective(float verticalFieldOfView, float aspect, float near, float far);
    static Matrix4 Orthographic(float left, float right, float bottom, float top, float near, float far);

    constexpr float& operator()(int row, int column) { return cells[row][column]; }
    constexpr float operator()(int row, int column) const { return cells[row][column]; }
    constexpr Vector4 column(int index) const {
        return {cells[0][index], cells[1][index], cells[2][index], cells[3][index]};
    }

    Matrix4 Inverse() const;       // all zeros if there is none
    Matrix4 AffineInverse() const; // faster; only for matrices without projection
    Matrix4 Transposed() const;

    constexpr Vector3 TransformPoint(const Vector3& point) const {
        return TransformDirection(point) + Vector3{cells[0][3], cells[1][3], cells[2][3]};
    }
    constexpr Vector3 TransformDirection(const Vector3& direction) const {
        const auto [x, y, z] = direction;
        return {cells[0][0] * x + cells[0][1] * y + cells[0][2] * z,
                cells[1][0] * x + cells[1][1] * y + cells[1][2] * z,
                cells[2][0] * x + cells[2][1] * y + cells[2][2] * z};
    }
    Vector3 ProjectPoint(const Vector3& point) const; // divides by w; zero if w is 0

    friend Matrix4 operator*(const Matrix4& a, const Matrix4& b);
    friend Vector4 operator*(const Matrix4& matrix, const Vector4& vector);
};

inline constexpr Matrix4 Matrix4::Identity{{{1, 0, 0, 0}, {0, 1, 0, 0}, {0, 0, 1, 0}, {0, 0, 0, 1}}};

} // namespace Engine
