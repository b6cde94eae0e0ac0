/*
 * Builds a small physics scene for tests: the constructor lays out floor, border walls and rocks
 * as colliders under one object, and Hit throws balls out of a rock into it. CellAt gives the
 * place for rocks and walls alike. Tests reach the results through rocks and balls. Hit needs a
 * Random among the scene's services.
 */
#pragma once
#include "engine/Random.h"
#include "engine/Scene.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"

// A room of cells of 3 x 3 m on a thick floor, with walls of blocks, and rocks behind a free strip. Balls jump out of
// them.
class TestRoom {
public:
    TestRoom(Scene& scene, int columns, int rows) : object(scene.Root().AddChild("Room")), columns(columns) {
        const Vector3 middle = (CellAt(0, 0) + CellAt(columns - 1, rows - 1)) * 0.5f;
        // 10 m thick with its centre 5 m down, so its top is at height 0.
        Collider::AddTo(
            object.AddChild("Floor", middle),
            {.layer = "Ground", .centre = {0, -5, 0}, .size = {(columns + 2) * cell, 10, (rows + 2) * cell}});
        for (int column = 0; column < columns; ++column) {
            AddWall(column, -1);
            AddWall(column, rows);
        }
        for (int row = 0; row < rows; ++row) {
            AddWall(-1, row);
            AddWall(columns, row);
        }
        // Rows 0 and 1 stay free; with two rows or fewer there are no rocks.
        for (int row = 2; row < rows; ++row) {
            for (int column = 0; column < columns; ++column) {
                rocks.push_back(&object.AddChild("Rock", CellAt(column, row)));
                Collider::AddTo(*rocks.back(), {.layer = "Rock", .centre = {0, 0.6f, 0}, .radius = 0.9f});
            }
        }
    }

    // Columns lie evenly around x = 0: of 4, column 0 is at (0 - 1.5) * 3 = -4.5 and column 3 at
    // 4.5. Column -1 and row -1 work too, for the walls.
    Vector3 CellAt(int column, int row) const { return {(column - (columns - 1) * 0.5f) * cell, 0, row * cell}; }

    void Hit(const SceneObject& rock, int ballCount) {
        auto& random = object.scene.services.Get<Random>();
        for (int i = 0; i < ballCount; ++i) {
            SceneObject& ball = object.AddChild("Ball", rock.Position() + Vector3{0, 0.6f, 0});
            ball.layer = "Ore";
            balls.push_back(&ball.Add<Body>());
            balls.back()->gravityFactor = 2;
            balls.back()->Push({random.Between(-4, 4), random.Between(3, 9), random.Between(-4, 4)});
        }
    }

    std::vector<SceneObject*> rocks;
    std::vector<Body*> balls;

private:
    static constexpr float cell = 3;  // m

    void AddWall(int column, int row) {
        Collider::AddTo(object.AddChild("Wall", CellAt(column, row)),
                        {.layer = "Ground", .centre = {0, 5, 0}, .size = {cell, 10, cell}});
    }

    SceneObject& object;
    int columns;
};
