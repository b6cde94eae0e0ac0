#pragma once
#include "engine/Fields.h"

class CustomerEntity;

// Customers one behind the other. The first point is where they are served. They look where their points do.
class CustomerLine final : public Component {
public:
    void Authored(Fields& field) override;

    // False if it is full, or he stands there already. The last two place everybody at once: as a saved game had them.
    bool Accept(CustomerEntity& customer);
    bool Restore(CustomerEntity& customer);
    bool RestoreFront(CustomerEntity& customer);

    CustomerEntity* Peek() const;  // the first one
    void Dequeue();                // he goes, and all others move up
    void PlaceAll();
    void Clear() { queue.clear(); }

    bool IsFull() const { return queue.size() >= points.size(); }
    bool HasCustomer() const { return !queue.empty(); }
    const std::vector<Ref<CustomerEntity>>& Customers() const { return queue; }

private:
    bool CanTake(const CustomerEntity& customer) const;
    void WalkAll();

    std::vector<Ref<SceneObject>> points;
    std::vector<Ref<CustomerEntity>> queue;
};
