namespace Lanternhold;

/// <summary>The perk that a class is: of an item, from a rarity on. One class may be several: then they differ in their values alone.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true, Inherited = false)]
sealed class PerkAttribute(int itemId, Rarity rarity) : Attribute
{
    public int ItemId => itemId;
    public Rarity Rarity => rarity;
}

/// <summary>
/// What an item does for whoever wears it, from one of its rarities on. A member names its item, takes its values in their order, and says only what it does:
/// <code>[Perk(2007, Rare)] sealed class Nap(float healing, float chance) : PerkBase { protected override void OnInit() => HearBlows(_ => { if (Roll(chance)) Heal(healing); }); }</code>
/// All that it is made of ends with it, so nobody cleans up: README.md lists the parts.
/// </summary>
public abstract partial class PerkBase : Boon, ICredited, IUnitBattleInterfaceSource
{
    readonly Listeners own = [];
    readonly List<EventId> told = [];
    ItemPerkConfig config = new();
    bool isReal;

    protected int ItemId { get; private set; }

    /// <summary>Who wears the item: the hero, or a keeper from another hill.</summary>
    protected UnitBattleInterface Owner { get; private set; } = null!;

    /// <summary>Damages are parts of this.</summary>
    protected float lastAttack => Owner.GetStat(RPGStatType.Attack);

    /// <summary>From nightfall until the night is won: the battle itself calls it night until the next morning.</summary>
    protected static bool IsNight => BattleManager.IsNight && LastingBonuses.IsNight;

    /// <summary>Nothing of it may happen any more, whatever was waiting.</summary>
    protected bool IsOver { get; private set; }

    /// <summary>Its pooled objects: this, and what a member adds to it, "_impact".</summary>
    protected string Path => $"GamePlay/Item/Item4{ItemId}/4{ItemId}_perk_{config.rarityUnlock.ToString().ToLowerInvariant()}";

    // ---- its course

    internal void Init(UnitBattleInterface owner, int itemId, ItemPerkConfig config, bool isReal)
    {
        (Owner, ItemId, this.config, this.isReal) = (owner, itemId, config, isReal);
        own.Add(UnitEventName.Die, EndNightly);
        // only then he is well again
        Hear(EventName.GamePlay.HeroRevive, () => { if (Owner == Hero) BeginNightly(); });
        Hear(EventName.GamePlay.FinishNight, EndNight);
        Hear(EventName.GamePlay.StartNight, BeginAnew);
        if (PerkFactory.NameOf(itemId, config.rarityUnlock) is { } name && PerkFactory.ValuesOf(config) is var values) Tell(name, values[0], values[1], values[2], values[3], values[4]);
        Begin();
        own.Begin(owner.Observer);
        BeginDays();
        BattleDay.At(Nightfall.Boons, BeginNightly);
        if (IsNight) BeginNightly();
    }

    public override void Remove()
    {
        if (IsOver) return;
        IsOver = true;
        own.End();
        BattleDay.Stop(Nightfall.Boons, BeginNightly);
        EndNight();
        SendHome();
        foreach (var name in told) Owner.Observer.SetPerkDataDeliveryData(name, default);
        base.Remove();
    }

    // ---- what it hears

    /// <summary>Hears what happens to its owner, or what he does.</summary>
    protected void HearOwner(EventId name, Action listener) => own.Add(name, listener);
    protected void HearOwner<T>(Event<T> name, Action<T> listener) => own.Add(name, listener);

    /// <summary>Each hit of the owner that has landed and counts as a blow: for whoever rolls or counts.</summary>
    protected void HearBlows(Action<TakeDamageBaseDelivery> listener) => HearOwner(UnitEventName.AttackTarget, hit => { if (hit.isBlow) listener(hit); });

    protected static bool Roll(float chance) => Rng.Game.Chance(chance);

    // ---- what it tells

    /// <summary>Leaves numbers with the owner, for other perks and for his weapon. They read them when they need them, so nobody has to be there first.</summary>
    protected void Tell(EventId name, float a = 0, float b = 0, float c = 0, float d = 0, float e = 0)
    {
        if (!told.Contains(name)) told.Add(name);
        Owner.Observer.SetPerkDataDeliveryData(name, new(a, b, c, d, e, prefabKey: Path));
    }

    /// <summary>What somebody has told: <c>Told(UnitEventName.Perk1002DivineActive).a</c> is 0 as long as nobody has; <c>IsTold</c> says whether.</summary>
    protected PerkDataDelivery Told(Event<PerkDataDelivery> name) => Owner.Observer.GetPerkDataDeliveryData(name);

    // ---- in the lists of sources and of damage

    protected override bool IsListed => isReal;
    public UnitBattleInterface GetUnitSource() => Owner;
    public override SourceType SourceType => SourceType.Perk;
    public override int Rarity => (int)config.rarityUnlock;
    public override string GetIconPath() => ItemService.GetIconResourcePath(ItemId);
    public override string GetLocalizeName() => $"{Texts.Get("common", "perk")} {Texts.Get("rarity", $"rarity_{Rarity}")}";
    public override string GetLocalizeDes() => config.GetLocalize(ItemId);
    public (DamageSource, int) Credit => (DamageSource.perk_4, ItemId);
    int ICredited.Name => Rarity;
    public override string ToString() => $"perk {ItemId} {config.rarityUnlock}";
}
