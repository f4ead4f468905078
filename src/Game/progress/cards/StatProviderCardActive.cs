namespace Lanternhold;

/// <summary>Cards are worth something by their stars. What they always do for the hero is seen in his stats.</summary>
sealed class StatProviderCardActive() : StatProviderBase(StatProviderType.Card)
{
    public override string GetOnlineCode() => CardService.GetCardEquipCode();

    public override void ApplyStatProvider(StatDelivery hero)
    {
        hero.powerBase += (long)CardService.GetPetPower();
        foreach (var card in CardService.GetAllItem())
            if (CardService.GetCardInfo(card.id) is { } config)
                foreach (var (gain, bonus) in PlainCards.Bonuses(PlainCards.Of(card.id), config.data.At(card.star)))
                    if (gain.Target is CardTarget.Hero or CardTarget.Fighters or CardTarget.Everybody && gain.Holds) hero.nonPowerModifierDelivery.AddModifier(gain.Stat, bonus);
    }
}
