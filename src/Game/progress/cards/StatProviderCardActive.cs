namespace Lanternhold;

/// <summary>Cards are worth something by their stars. What they do for the hero is seen in his stats.</summary>
sealed class StatProviderCardActive() : StatProviderBase(StatProviderType.Card)
{
    public override void ApplyStatProvider(StatDelivery hero)
    {
        hero.powerBase += (long)CardService.GetPetPower();
        foreach (var (target, stat, bonus) in CardsInGame.GetBonuses())
            if (target is CardTarget.Hero or CardTarget.Everybody) hero.nonPowerModifierDelivery.AddModifier(stat, bonus);
    }
}
