namespace Lanternhold;

public sealed class NewStarterPackConfig : PackConfig { public int bundleId; }

/// <summary>Which bundles gave something today. What they gave in all is what was bought.</summary>
[Kept(DataPlayerType.PlayerNewStarterPack)]
public sealed class PlayerNewStarterPack : PlayerPackBase
{
    [Key("2")] public HashSet<int> claimedToday = [];

    public override void OnNewDay() => claimedToday.Clear();
}

/// <summary>One handshake, and something every day until all was given: the first pack of a bundle is the handshake, the others follow in their order.</summary>
public sealed class StarterBundle(int bundle) : PackFamily("NewStarterPack", OfferType.NewStarterPack, () => null, Player.Get<PlayerNewStarterPack>)
{
    static HashSet<int> Today => Player.Get<PlayerNewStarterPack>().claimedToday;

    public override IReadOnlyList<PackTemplateConfig> Packs =>
        [.. PackFamilies.Load<NewStarterPackConfig>("NewStarterPackCollection")?.dataGroups.Where(row => row.bundleId == bundle).Select(row => row.config) ?? []];

    /// <summary>Hands were shaken on it.</summary>
    bool IsBegun => Bought.buyDict.ContainsKey(Packs[0].id);

    /// <summary>It waits for that: all that comes with it comes only then.</summary>
    public bool IsUnbegun => IsOffered && !IsBegun;

    public override bool Calls(PackTemplateConfig pack) => IsUnbegun && pack == Packs[0];

    /// <summary>Whoever takes all that is free takes this, too, and at once the first thing of it: nobody should find out days later that it waited for his hand.</summary>
    public override IEnumerable<Action> Free => IsUnbegun ? [Begin] : base.Free;

    void Begin()
    {
        if (HandOver([Packs[0]], PurchaseType.IAP, Packs[0].GetResource(), 1, Source)) foreach (var take in base.Free.ToList()) take();
    }

    /// <summary>They run side by side. One with something that is of no use yet waits for that.</summary>
    public override bool IsOffered => base.IsOffered && Packs.All(Usefulness.IsOfUse) && Packs.Any(pack => GetWay(pack) != null) && (IsBegun || GetWay(Packs[0]) != null);

    /// <summary>What comes next: the handshake, or the thing of today.</summary>
    public override IReadOnlyList<PackTemplateConfig> OnShelf => [.. Packs.Where(pack => GetWay(pack) != null).Take(1)];

    public static IEnumerable<StarterBundle> All => PackFamilies.All.OfType<StarterBundle>();

    public override string? GetLock(PackTemplateConfig pack) =>
        pack == Packs[0] ? null
        : !IsBegun ? Texts.Get("shop", "bundle_first")
        : pack != Packs.FirstOrDefault(other => GetWay(other) != null) ? Texts.Get("common", "buy_previous_pack")
        : Today.Contains(bundle) ? Texts.Get("shop", "bundle_tomorrow") : null;

    protected override void OnPurchased(PackTemplateConfig pack)
    {
        if (pack != Packs[0]) Player.Change<PlayerNewStarterPack>().claimedToday.Add(bundle);
    }
}
