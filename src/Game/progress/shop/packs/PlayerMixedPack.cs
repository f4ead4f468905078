namespace Lanternhold;

/// <summary>A family whose packs renew at different times.</summary>
public abstract class PlayerMixedPack(Func<PackFamily> family) : PlayerPackBase(Renews.Daily)
{
    public override void OnNewDay() => Renew(Renews.Daily);
    public override void OnNewWeek() => Renew(Renews.Weekly);
    public override void OnNewMonth() => Renew(Renews.Monthly);

    void Renew(Renews when)
    {
        foreach (var pack in family().Packs) if (pack.packResetType == when) buyDict.Remove(pack.id);
    }
}
