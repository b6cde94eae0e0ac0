/*
 * Dresses a weapon in the colours of its metal, sizes it by its merge level and lets it sparkle.
 * The size is either set at once or animated by growth; both write the same scale, so each method
 * that sets it stops growth first.
 */
#include "goods/ProductVisual.h"

#include "data/ResourceKey.h"
#include "data/tuning/CustomerConfig.h"
#include "engine/Animate.h"
#include "engine/Format.h"
#include "engine/graphics/Visual.h"
#include "services/ResourceService.h"

static const Registered<ProductVisual> registeredProductVisual;

void ProductVisual::Authored(Fields& field) { field("sparkle", sparkle); }

void ProductVisual::Initialize(OreType oreType) {
    auto& resources = Service<ResourceService>();
    const std::string metal = ToText(ToBaseType(oreType));
    // Rare ore takes the colours of its base type, so only the line below sets it apart.
    const Material* material = resources.GetMaterial(Format(ResourceKey::PRODUCT_MATERIAL_FORMAT, {metal}));
    auto& visual = Object().Need<Visual>();
    // Without a material the map is empty, so the colours of an earlier metal are not passed on.
    visual.Show(visual.Model(), {.colours = material ? material->colours : std::map<std::string, std::string>()});
    const Material* line =
        IsSpecial(oreType) ? resources.GetMaterial(Format(ResourceKey::PRODUCT_OUTLINE_FILL_MATERIAL_FORMAT, {metal}))
                           : nullptr;
    // Plain ore sets an empty ink here, in place of a line that the pooled weapon may have had
    // before.
    visual.SetInk(line ? line->line : "");
    growth.Stop();
    Object().SetScale(resources.GetCustomerConfig()->defaultScale);
}

void ProductVisual::SetMergeScale(int mergeLevel) {
    growth.Stop();
    Object().SetScale(Service<ResourceService>().GetCustomerConfig()->GetMergeScale(mergeLevel));
}

void ProductVisual::Merge(int mergeLevel) {
    const CustomerConfig& config = *Service<ResourceService>().GetCustomerConfig();
    // If two merges follow quickly, the first growth ends here and only the newer size is aimed
    // at.
    growth.Stop();
    growth = Run(ScaleTo(Object(), config.GetMergeScale(mergeLevel), config.mergeScaleDuration, config.mergeScaleEase));
}

void ProductVisual::PlaySparkle() {
    // There is room for one playing sparkle, so the old one goes back before it is overwritten.
    StopSparkle();
    if (sparkle.IsValid())
        playing = Service<EffectService>().PlayEffect(
            sparkle.ToParam(Object().WorldPosition(), Object().World().Rotation(), &Object()));
}

void ProductVisual::StopSparkle() { Service<EffectService>().ReleaseBehaviour(std::exchange(playing, {})); }
