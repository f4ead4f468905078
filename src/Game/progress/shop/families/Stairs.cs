namespace Lanternhold;

[Kept(DataPlayerType.PlayerStepupDeal)] public sealed class PlayerStepupDeal() : PlayerPackBase(Renews.Daily);

/// <summary>Steps: each opens the next one, and the next day they begin anew.</summary>
public sealed class Stairs() : PackFamily("stepup_deal", OfferType.SetupDeal, () => PackFamilies.Load<PackConfig>("StepupDealCollection"), Player.Get<PlayerStepupDeal>)
{
    /// <summary>What is for later stays on its step: the gift at the top is promised.</summary>
    protected override bool IsOfUse(PackTemplateConfig pack) => true;

    public override bool IsInOrder => true;

    public override string? GetLock(PackTemplateConfig pack) =>
        Wares.TakeWhile(other => other != pack).LastOrDefault() is { } before && !Bought.buyDict.ContainsKey(before.id) ? Texts.Get("common", "buy_previous_pack") : null;
}
