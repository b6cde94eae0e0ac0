#include "Bench.h"

// Prints what things cost on this machine, and fails if anything costs more than it should.
int main() {
    Figures figures;
    std::printf("%-62s %10s %-10s %8s\n", "", "value", "unit", "goal");
    MeasureMemory(figures);
    MeasureStart(figures);
    MeasureScene(figures);
    MeasurePhysics(figures);
    MeasureInterface(figures);
    MeasurePictures(figures);
    MeasureSaving(figures);
    MeasureMine(figures);
    MeasurePlay(figures);
    MeasureTown(figures);
    return figures.IsAnyShort() ? 1 : 0;
}
