using System.Reflection;

namespace Lanternhold;

/// <summary>The favor that a class is. One class may be several: then they differ in their values alone.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true, Inherited = false)]
sealed class FavorAttribute(int id, params Rarity[] rarities) : Attribute
{
    public int Id => id;
    public Rarity[] Rarities => rarities;
}

/// <summary>
/// A favor at work, from its pick to the end of the battle. A member names its rows, takes their values in their order, and says only what it does:
/// <code>[Favor(116, Rare, Epic)] sealed class SilverNow(int silver) : FavorBase { protected override void OnPick() => Pay(silver, Hero); }</code>
/// </summary>
public abstract class FavorBase : Boon, ICredited
{
    readonly List<FavorResumeData> picks = [];
    readonly Listeners hero = [];
    FavorStatConfig config = new();

    /// <summary>What it keeps.</summary>
    protected FavorResumeData Saved => picks[0];

    /// <summary>How often it was picked, if that makes it stronger.</summary>
    protected int Stack => picks.Count;
    protected virtual bool IsStack => false;

    /// <summary>Nights that were won with it.</summary>
    protected int Nights => ModeService.CurrentWave - Saved.wave;

    /// <summary>The night after its pick is not yet won.</summary>
    protected bool IsTonight => Nights == 0;

    /// <summary>It helps in the first night alone.</summary>
    protected virtual bool IsForTonight => false;

    /// <summary>It gives, and takes.</summary>
    bool Lasts => !IsForTonight || IsTonight;

    /// <summary>Whether it takes something now.</summary>
    protected virtual bool Takes => Lasts;

    /// <summary>What it and a card are both about, as long as it works: they go well together.</summary>
    internal string? Shares(FavorStatConfig card) => Lasts && card.FavorId != config.FavorId ? config.about.FirstOrDefault(card.about.Contains) : null;

    /// <summary>What it does with somebody of his about thieves: <see cref="RoadGuard.Help"/>.</summary>
    internal float Wards(UnitBattleInterface unit, int spent) => !Lasts || IsAside ? 0
        : (config.ward?.Of(unit, Math.Clamp(EconomyInGameService.LeftAfter(spent), 0, LikedSilver)) ?? 0) - (config.but is { kind: CatchKind.Thirst } thirst && Whom.IsKeep(unit) ? thirst.part : 0);

    (float Light, int Houses) spared;
    public override (float Light, int Houses) Spared => spared;

    /// <summary>It is reckoned what the coming night would be as if it were not there.</summary>
    protected bool IsAside { get; private set; }

    /// <summary>What it has changed already it takes back for that, and then changes anew.</summary>
    protected virtual void OnAside() { }

    protected T Aside<T>(Func<T> reckon)
    {
        Set(true);
        try { return reckon(); }
        finally { Set(false); }

        void Set(bool isAside)
        {
            IsAside = isAside;
            OnAside();
        }
    }

    /// <summary>The coming night without it.</summary>
    protected virtual RoadForecast Without() => new();

    /// <summary>What the day has shown less of with it.</summary>
    protected virtual (float Light, int Houses) Weigh()
    {
        var (without, with) = (Aside(() => Without() is var night ? (night.Light, night.Houses) : default), new RoadForecast());
        return (without.Light - with.Light, without.Houses - with.Houses);
    }

    /// <summary>Beside that counts what its silver of this day has bought.</summary>
    void Foresee()
    {
        var silver = Saved.paid - Saved.paidBefore;
        (spared, Saved.paidBefore) = (default, Saved.paid);
        if (!Lasts || !BattleManager.IsForetold) return;
        spared = Weigh();
        spared.Light += LastNight.Bought(silver);
    }

    /// <summary>With so many blows less he has time for more of them: that part of each is its work, and no blow shows it.</summary>
    void Ride(EnemyDataContainer guest) { if (Wards(Hero, 0) is > 0 and var blows) Help(Math.Min(1, blows / RoadGuard.blowsToBed) * guest.CurrentHealth / guest.MaxHealth, guest); }

    /// <summary>Which part of the keep's light is with the boss before he comes.</summary>
    internal virtual float Pawned => 0;

    /// <summary>Those of his who can be seen now, buildings too.</summary>
    internal static IEnumerable<UnitBattleInterface> There(Func<UnitBattleInterface, bool> wanted) =>
        LastingBonuses.Everybody.Where(unit => unit.Unit.Object.ActiveInHierarchy && unit is not BuildingDataContainer { Level: 0 } && wanted(unit));

    internal static List<BuildingDataContainer> Houses => Standing(static building => building.Is(UnitTag.House));

    /// <summary>Those that can still grow to level 2.</summary>
    internal static List<BuildingDataContainer> SmallHouses => Houses.FindAll(static house => house.Level == 1 && !house.IsHighest);

    /// <summary>What it would change at once, asked of a card that lies on the table. None for those whose words say it all.</summary>
    public virtual FavorNow? Now => null;

    /// <summary>Beside all that the player has he would not notice it: then it is not offered.</summary>
    public virtual bool IsUnfelt => false;

    /// <summary>So much silver each morning is not worth a card until the battle is over: less than a quarter of what the next one brings anyway.</summary>
    protected static bool IsLittle(float silver) => silver * (ModeService.GetMaxWave() - ModeService.CurrentWave) < EconomyInGameService.NextMorning() / 4;

    /// <summary>Who came because of it, and whom it holds now: what they do, and what is done to them, is its work.</summary>
    protected readonly HashSet<UnitBattleInterface> touched = [];

    protected void Hold(UnitBattleInterface guest, EffectBase effect)
    {
        touched.Add(guest);
        EffectInGameService.AddEffect(effect, guest, () => touched.Remove(guest));
    }

    static readonly RPGStatType[] blows = [RPGStatType.Attack, RPGStatType.AttackSpeed, RPGStatType.BuildingTargetCount];

    /// <summary>Its part in what somebody has lost by a hit: all of it, or what it has added to who struck.</summary>
    protected virtual float PartIn(in Hit hit)
    {
        if (hit.Source == this || touched.Contains(hit.Defender)) return 1;
        if (hit.Attacker is not { Stats: { } stats } by) return 0;
        if (touched.Contains(by)) return 1;
        // how hard it strikes is no matter there
        if (hit.Defender is EnemyDataContainer { IsLulled: true }) return BattleManager.HomeOf(by) is BuildingDataContainer home ? Math.Clamp(Wards(home, 0) / RoadGuard.Most(home), 0, 1) : 0;
        var part = by == Hero && BattleManager.IsKept && RoadGuard.IsThief(hit.Defender.UnitId) ? Wards(by, 0) / RoadGuard.blowsToBed : 0;
        foreach (var stat in blows)
        {
            var all = stats.GetStatModifiers(BattleManager.OwnStat(by, stat));
            for (var i = 0; i < all.Count; i++) if (all[i].Source == this && all[i].Value > 0) part += all[i].Value / (1 + SumOf(all[i].Kind, all));
        }
        return Math.Min(1, part);

        // bonuses of one kind are parts of the same
        static float SumOf(RPGStatModType kind, IReadOnlyList<RPGStatModifier> all)
        {
            var sum = 0f;
            for (var i = 0; i < all.Count; i++) if (all[i].Kind == kind) sum += all[i].Value;
            return sum;
        }
    }

    /// <summary>Who has lost half of his health by it counts for a half, whoever sends him to bed. A boss is the hero's, but a blow at him is a blow.</summary>
    void Count(Hit hit)
    {
        if (hit.Defender is EnemyDataContainer guest && PartIn(hit) is > 0 and var part) Help(BattleManager.IsBoss(guest) ? 0 : part * hit.Taken, guest);
    }

    protected void Help(float many, UnitBattleInterface at) => EventGamePlayManager.Emit(EventName.GamePlay.CardHelped, (this, many, at));

    public override float SilverBrought => picks.Sum(static pick => pick.paid);
    public override float SilverAtDawn => Saved.paid - Saved.paidBefore;
    protected override void OnPay(float silver) => Saved.paid += silver;

    /// <summary>Over whom its drawing rises as its first night falls: through them it works. Silver and gold do so by day.</summary>
    protected virtual IEnumerable<UnitBattleInterface> Workers => config.kind == FavorKind.Home ? [] : [Hero];

    /// <summary>The values of its row as its words tell them: what the player gets by them.</summary>
    public virtual float[] Told(float[] values) => values;

    /// <summary>By how much a stat of some grows with a further part of its base. That of a favor at work is what it brought when it came, so later ones change no words.</summary>
    protected float Felt(IEnumerable<UnitBattleInterface> units, RPGStatType stat, float part)
    {
        var later = FavorService.Since(this);
        var (before, after) = (0f, 0f);
        foreach (var unit in units)
        {
            var type = BattleManager.OwnStat(unit, stat);
            if (unit.Stats?.GetStat(type) is not { } own) continue;
            before += LastingBonuses.AtNight(unit, type, own.StatBaseValue, counts: Counts);
            after += LastingBonuses.AtNight(unit, type, own.StatBaseValue, new(RPGStatModType.BasePercent, part), Counts);
        }
        if (before <= 0) return part;
        var felt = after / before - 1;
        return MathF.Round(felt, MathF.Abs(felt) < .1f ? 3 : 2);

        bool Counts(object? source) => source is not FavorBase favor || !later.Contains(favor);
    }

    /// <summary>That one goes to bed as soon as a boss comes.</summary>
    internal virtual bool Rests(UnitBattleInterface building) => false;

    /// <summary>How many more come from there by night with the next level of that building.</summary>
    public virtual int Sends(BuildingDataContainer building) => 0;

    /// <summary>How many things more tonight's boss asks for in his last act, or fewer.</summary>
    internal virtual int Orders => 0;

    /// <summary>How tonight's boss fights because of it.</summary>
    internal virtual BossMood? Mood => null;

    /// <summary>How many times as much of what thieves have taken each answer to him brings home.</summary>
    internal virtual float Brings => 1;

    /// <summary>And how many times as many guests.</summary>
    internal virtual float Wakes(BuildingDataContainer next) => 1;

    /// <summary>How much worse it guards the keep for the silver that the next level of that building costs.</summary>
    internal float Minds(BuildingDataContainer next) => Wakes(next) - 1 + Wards(Keep, 0) - Wards(Keep, next.Price);

    // ---- its course

    public void Init(FavorStatConfig config, FavorResumeData saved)
    {
        this.config = config;
        picks.Add(saved);
        Hear(EventName.GamePlay.Wounded, Count);
        Hear(EventName.GamePlay.ThiefRidden, Ride);
        Hear(EventName.GamePlay.StartNight, () =>
        {
            Foresee();
            if (!IsTonight) return;
            foreach (var worker in Workers) ShowOver(worker);
            // whatever comes of it, the player has chosen it for this night
            if (config.kind != FavorKind.Home) Help(0, Hero);
        });
        Begin();
        hero.Begin(Hero.Observer);
        config.but?.Begin(this, () => Takes);
    }

    /// <summary>Whether a further pick belongs to this one.</summary>
    internal bool Adds(FavorResumeData further)
    {
        if (!IsStack || further.id != Saved.id || further.rarity != Saved.rarity) return false;
        picks.Add(further);
        return true;
    }

    /// <summary>Its days begin. What comes once comes now, unless it has come before the battle was saved; so has what it brings each morning.</summary>
    internal void Give()
    {
        BeginDays();
        foreach (var pick in picks.FindAll(pick => !pick.isGiven))
        {
            pick.isGiven = true;
            ShowOver(Hero);
            config.but?.Show(this);
            OnPick();
        }
    }

    /// <summary>Whoever looks what helps him does not find what has helped already.</summary>
    internal void Unlist() { if (!Lasts) SourceService.RemoveSource(this); }

    public override void Remove()
    {
        hero.End();
        base.Remove();
    }

    // ---- what members are made of

    /// <summary>Hears what happens to the hero, until the battle ends.</summary>
    protected void HearHero(EventId name, Action listener) => hero.Add(name, listener);
    protected void HearHero<T>(Event<T> name, Action<T> listener) => hero.Add(name, listener);

    protected void Hurt(float damage, UnitBattleInterface? whom, DamageType type = DamageType.MeleeDamage) => BattleManager.TakeDamageRaw(damage, whom, damageType: type, source: this);

    // ---- in the lists of sources and of damage

    public override SourceType SourceType => SourceType.Favor;
    public override int Rarity => (int)config.rarityUnlock;
    public override string GetIconPath() => config.IconPath;
    public override string GetLocalizeName() => config.Name;
    public override string GetLocalizeDes()
    {
        var values = Saved.told ?? Told(config.Values(FavorService.ScaleAt(Saved.wave)));
        return $"{config.GetLocalize(ColorUtils.Green, values)} {config.ward?.Named}".TrimEnd() + $"\n{string.Join(": ", new[] { config.Excuse(values), config.but?.Told.Words }.Where(static words => !string.IsNullOrEmpty(words)))}".TrimEnd();
    }

    public (DamageSource, int) Credit => (DamageSource.favor, config.FavorId);
    int ICredited.Name => Rarity;
    public override string ToString() => $"favor {Saved.id} {Saved.rarity}";
}

/// <summary>Finds the class of a favor, and hands it the values of its row.</summary>
static class FavorFactory
{
    static readonly Lazy<Dictionary<(int, Rarity), Type>> classes = new(static () =>
        Family.ByKeys<(int, Rarity), FavorBase>(static type => type.GetCustomAttributes<FavorAttribute>().SelectMany(static own => own.Rarities, static (own, rarity) => (own.Id, rarity))));

    /// <summary>None for those that only strengthen somebody.</summary>
    public static Type? ClassOf(int id, Rarity rarity) => classes.Value.GetValueOrDefault((id, rarity));

    /// <summary>It only strengthens somebody.</summary>
    public static bool IsPlain(FavorStatConfig config) => ClassOf(config.FavorId, config.rarityUnlock) == null;

    public static bool IsInVain(FavorStatConfig config) =>
        ClassOf(config.FavorId, config.rarityUnlock)?.GetCustomAttribute<NeedsAttribute>()?.AreMet(config) == false || Strengthening.IsForNobody(config.FavorId, config.rarityUnlock)
        || Get(config, ModeService.CurrentWave) is { IsUnfelt: true };

    /// <summary>It is worth more, the more there is of some buildings or troops.</summary>
    public static bool IsOfHold(FavorStatConfig config) =>
        ClassOf(config.FavorId, config.rarityUnlock)?.GetCustomAttribute<NeedsAttribute>()?.IsOfHold == true || Strengthening.IsOfHold(config.FavorId, config.rarityUnlock);

    public static IEnumerable<(int Id, Rarity Rarity)> All => classes.Value.Keys.Concat(Strengthening.All);

    /// <param name="nights">That were won when it was picked.</param>
    public static FavorBase? Get(FavorStatConfig config, int nights)
    {
        var values = config.Values(FavorService.ScaleAt(nights));
        if (ClassOf(config.FavorId, config.rarityUnlock) is { } type) return Family.Make<FavorBase>(type, values);
        if (Strengthening.Of(config.FavorId, config.rarityUnlock) is { } gains) return new Strengthening(gains, values);
        Log.Error($"No exist item: {config.FavorId} - {config.rarityUnlock}");
        return null;
    }
}
