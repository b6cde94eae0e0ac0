#pragma once
#include "contract/GameNouns.h"
#include "contract/InGameCommand.h"
#include "data/names/WeaponPlaces.h"

// Builds, hires, opens or improves what stands at a place.
class PlaceCommand : public InGameCommand {
public:
    virtual PlaceType Place() const = 0;     // None: there is no such place
    virtual int State() const { return 1; }  // that it then has, or a higher one
    bool ApplyTo(UserCacheService& user, const DesignData& design) const override;

protected:
    // To be asked when all fields are read that say which place it is.
    void NeedPlace(const Fields& field) const { field.Need(Place() != PlaceType::None, "there is no such place"); }

    // One of several places of a kind, which are numbered from 1.
    static constexpr PlaceType PlaceNumber(PlaceType first, int number, int count) {
        return number >= 1 && number <= count ? static_cast<PlaceType>(static_cast<int>(first) + number - 1)
                                              : PlaceType::None;
    }
};
