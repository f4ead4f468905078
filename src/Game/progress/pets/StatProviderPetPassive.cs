namespace Lanternhold;

/// <summary>What pets give the hero: all by their levels, and those who fight also by their habits and by being there.</summary>
sealed class StatProviderPetPassive() : StatProviderBase(StatProviderType.Pet)
{
    public override void ApplyStatProvider(StatDelivery hero)
    {
        hero.powerBase += (long)PetService.GetPetPower();
        hero.powerModifierDelivery.AddModifier(PetService.GetPetUpgradeEffectStatModifierDelivery());
        hero.nonPowerModifierDelivery.AddModifier(PetService.GetPetPassiveStatModifierDelivery());
    }

    public override string GetOnlineCode() => ResourceDecodeHelper.Encode(HeroStatViewService.GetPetOnlineDataDelivery());

    public override void ApplyOnlineStatProvider(StatDelivery hero, object data)
    {
        if (data is not PetOnlineDataDelivery pets) return;
        hero.powerModifierDelivery.AddModifier(pets.powerModifierDelivery);
        hero.nonPowerModifierDelivery.AddModifier(pets.nonPowerModifierDelivery);
    }
}
