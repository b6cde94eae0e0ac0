/*
 * Tells whether a place lies within the tool's reach, seen from above, so that height makes no
 * difference.
 */
#include "player/MineAttackAreaInfo.h"

bool MineAttackAreaInfo::IsReached(Vector3 place) const {
    Vector3 way = place - Centre();
    way.y = 0;
    if (ShapeType == MineAttackShapeType::Rect) {
        // This is a distance in metres only while Forward has length 1.
        const float ahead = Dot(Forward, way);
        return ahead >= 0 && ahead <= AttackHeight && std::abs(Dot(Right(), way)) <= AttackWidth / 2;
    }
    return way.Length() <= AttackRange && AngleBetween(Forward, way) <= AttackAngle;
}
