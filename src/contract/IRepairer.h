#pragma once

class TrainingDummy;

// Whoever can mend a broken training dummy: the miner, or a hired repairer. Several may work on one.
class IRepairer {
public:
    virtual void Interaction(TrainingDummy& trainingDummy) = 0;
    virtual void RepairFinished(TrainingDummy& trainingDummy) = 0;
    virtual float RepairTime() const = 0;  // s, for one who works alone

protected:
    ~IRepairer() = default;
};
