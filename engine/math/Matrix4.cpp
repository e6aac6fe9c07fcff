/*
 * Builds, inverts and applies 4x4 transformations, with the translation in the last column.
 * Perspective puts a point's depth into w, and ProjectPoint divides by it afterwards; the other
 * builders leave w at 1. Both inverses signal failure by an all-zero matrix, so callers have to
 * check for that rather than expect an error.
 */
#include "engine/math/Matrix4.h"

#include <utility>

namespace Engine {

Matrix4 Matrix4::Translation(const Vector3& offset) {
    return {{{1, 0, 0, offset.x}, {0, 1, 0, offset.y}, {0, 0, 1, offset.z}, {0, 0, 0, 1}}};
}

// The first three columns are where the scaled axes end up after the rotation, which gives the
// product of translation, rotation and scale without multiplying matrices.
Matrix4 Matrix4::Placement(const Vector3& position, const Quaternion& rotation, const Vector3& scale) {
    const Vector3 x = rotation * Vector3{scale.x, 0, 0};
    const Vector3 y = rotation * Vector3{0, scale.y, 0};
    const Vector3 z = rotation * Vector3{0, 0, scale.z};
    return {{{x.x, y.x, z.x, position.x}, {x.y, y.y, z.y, position.y}, {x.z, y.z, z.z, position.z}, {0, 0, 0, 1}}};
}

// The last row copies z into w, so dividing by w makes distant things smaller. With near 1 and far
// 3 the third row is 2z - 3: z = 1 gives -1 / 1 = -1, and z = 3 gives 3 / 3 = 1. The near plane
// must not be 0, nor equal to the far one.
Matrix4 Matrix4::Perspective(float verticalFieldOfView, float aspect, float near, float far) {
    const float height = 1 / std::tan(verticalFieldOfView * 0.5f * Math::RadiansPerDegree);
    const float depth = far - near;
    return {{{height / aspect, 0, 0, 0},
             {0, height, 0, 0},
             {0, 0, (far + near) / depth, -2 * far * near / depth},
             {0, 0, 1, 0}}};
}

Matrix4 Matrix4::Orthographic(float left, float right, float bottom, float top, float near, float far) {
    const float width = right - left;
    const float height = top - bottom;
    const float depth = far - near;
    // Each axis is scaled to a length of 2 and then centred. From left 0 to right 4, x becomes
    // 0.5x - 1, which runs from -1 to 1.
    return {{{2 / width, 0, 0, -(right + left) / width},
             {0, 2 / height, 0, -(top + bottom) / height},
             {0, 0, 2 / depth, -(far + near) / depth},
             {0, 0, 0, 1}}};
}

// Gauss-Jordan elimination with partial pivoting.
Matrix4 Matrix4::Inverse() const {
    // Every row operation is applied to both matrices. Once `from` has become the identity, `to`
    // holds the inverse.
    Matrix4 from = *this;
    Matrix4 to = Identity;
    for (int column = 0; column < 4; ++column) {
        int pivot = column;
        for (int row = column + 1; row < 4; ++row) {
            // Dividing by the largest candidate keeps rounding errors small and avoids a zero on
            // the diagonal where a lower row can replace it.
            if (std::abs(from(row, column)) > std::abs(from(pivot, column))) pivot = row;
        }
        if (from(pivot, column) == 0) return {};
        std::swap(from.cells[pivot], from.cells[column]);
        std::swap(to.cells[pivot], to.cells[column]);
        // Taken before the loop, because the loop overwrites the diagonal cell. The same goes for
        // `factor` below.
        const float scale = 1 / from(column, column);
        for (int i = 0; i < 4; ++i) {
            from(column, i) *= scale;
            to(column, i) *= scale;
        }
        for (int row = 0; row < 4; ++row) {
            if (row == column) continue;
            const float factor = from(row, column);
            for (int i = 0; i < 4; ++i) {
                from(row, i) -= factor * from(column, i);
                to(row, i) -= factor * to(column, i);
            }
        }
    }
    return to;
}

// The rows of the inverse 3x3 part are cross products of its columns, divided by the volume they
// span. A scale of 2 at x = 6 has volume 8 and first row (0.5, 0, 0), so its x offset is -3. The
// last row is taken to be 0, 0, 0, 1 without a check.
Matrix4 Matrix4::AffineInverse() const {
    const Vector3 x = column(0).xyz();
    const Vector3 y = column(1).xyz();
    const Vector3 z = column(2).xyz();
    const Vector3 yz = Vector3::Cross(y, z);
    const float volume = Vector3::Dot(x, yz);
    if (volume == 0) return {};
    const Vector3 rows[] = {yz / volume, Vector3::Cross(z, x) / volume, Vector3::Cross(x, y) / volume};
    const Vector3 position = column(3).xyz();
    Matrix4 inverse;
    for (int i = 0; i < 3; ++i) {
        inverse(i, 0) = rows[i].x;
        inverse(i, 1) = rows[i].y;
        inverse(i, 2) = rows[i].z;
        inverse(i, 3) = -Vector3::Dot(rows[i], position);
    }
    inverse(3, 3) = 1;
    return inverse;
}

Matrix4 Matrix4::Transposed() const {
    Matrix4 transposed;
    for (int row = 0; row < 4; ++row) {
        for (int column = 0; column < 4; ++column) transposed(column, row) = cells[row][column];
    }
    return transposed;
}

Vector3 Matrix4::ProjectPoint(const Vector3& point) const {
    const Vector4 projected = *this * Vector4{point, 1};
    return projected.w == 0 ? Vector3::Zero : projected.xyz() / projected.w;
}

Matrix4 operator*(const Matrix4& a, const Matrix4& b) {
    Matrix4 product;
    for (int row = 0; row < 4; ++row) {
        for (int column = 0; column < 4; ++column) {
            product(row, column) = a(row, 0) * b(0, column) + a(row, 1) * b(1, column) + a(row, 2) * b(2, column) +
                                   a(row, 3) * b(3, column);
        }
    }
    return product;
}

Vector4 operator*(const Matrix4& matrix, const Vector4& vector) {
    Vector4 result;
    for (int row = 0; row < 4; ++row) {
        result[row] = matrix(row, 0) * vector.x + matrix(row, 1) * vector.y + matrix(row, 2) * vector.z +
                      matrix(row, 3) * vector.w;
    }
    return result;
}

} // namespace Engine
