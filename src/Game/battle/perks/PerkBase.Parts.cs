namespace Lanternhold;

// What perks are made of. All of it ends with the perk, and what belongs to a night with that night.
public abstract partial class PerkBase
{
    readonly List<(Action Begin, Action End)> nightly = [];
    readonly List<ProgressThread> waiting = [];
    readonly List<GrowingBonus> growing = [];
    readonly List<TroopsDataContainer> friends = [];
    readonly Dictionary<UnitBattleInterface, Listeners> watched = [];
    readonly Dictionary<UnitBattleInterface, double> hurtAt = [];

    // ---- damage and healing

    /// <summary>Damage of this perk, in the list of damage too. It takes what it says, whatever protects the one who gets it.</summary>
    protected void Hurt(float damage, UnitBattleInterface? whom) => BattleManager.TakeDamageByPerk(Owner, whom, damage, ItemId, Rarity);

    /// <summary>Damage of ground that hurts again and again. Where several such places overlap, only one of them does.</summary>
    protected void HurtOnGround(float damage, UnitBattleInterface whom, float pulse)
    {
        if (Time.Now - hurtAt.GetValueOrDefault(whom, double.MinValue) < .9f * pulse) return;
        hurtAt[whom] = Time.Now;
        Hurt(damage, whom);
    }

    /// <summary>Damage as if by the weapon. Others may change it, and what hears blows hears it.</summary>
    protected void Strike(float damage, UnitBattleInterface? whom, AttackType kind = AttackType.Other, DamageType type = DamageType.MeleeDamage) =>
        BattleManager.TakeDamageByWeapon(Owner, whom, ItemId, damage, type, attackType: kind);

    /// <summary>Gives the owner back a part of his whole health.</summary>
    protected void Heal(float part, bool isShowVfx = true)
    {
        if (BattleManager.IsDie(Owner)) return;
        var health = Owner.MaxHealth * part;
        Owner.HealthChange(health, isShowVfx);
        BattleManager.ShowDamage(health, Owner.UnitTransform.Position, HealChangeTypes.Regend);
    }

    /// <summary>Sends somebody to bed at once, whatever his health. Bosses only yawn.</summary>
    protected void Finish(UnitBattleInterface whom)
    {
        if (BattleManager.IsDie(whom) || U.IsBoss(whom.UnitId)) return;
        ShowAbove(whom);
        Hurt(whom.CurrentHealth, whom);
    }

    // ---- areas

    /// <summary>
    /// An area with its looks at a place, which does something to each whom it meets. Its template says whom, and how long it is there:
    /// <c>&lt;BattleComponent like="GamePlay/Explosion/explosion" hits="Enemies" /&gt;</c> once, one like "GamePlay/VFX/area_fire" for some seconds.
    /// </summary>
    /// <param name="interval">Seconds after which it meets everybody inside again.</param>
    /// <param name="look">What its template is called beside that of the perk: "_smoke".</param>
    protected BattleComponent? Burst(Vector2 place, float radius, Action<UnitBattleInterface>? meet = null, Action<UnitBattleInterface>? leave = null, float interval = 0, float seconds = 0, string look = "")
    {
        var area = PoolService.Spawn<BattleComponent>(Path + look, place);
        area.StartLogic(Owner.Unit, OnTriggerAction: meet, OnEndTriggerAction: leave, radius: radius, existTime: seconds, intervalOnOffCollider: interval);
        return area;
    }

    /// <summary>An area that goes with the owner by night, as long as he stands. Whoever is in it when it ends leaves it.</summary>
    protected void Surround(float radius, Action<UnitBattleInterface> meet, Action<UnitBattleInterface>? leave = null, float interval = 0, string look = "")
    {
        var aura = default(Use);
        Nightly(() => aura = SurroundFor(0, radius, meet, leave, interval, look), () => aura.End());
    }

    /// <summary>The same for some seconds, or until whoever calls it ends it.</summary>
    protected Use SurroundFor(float seconds, float radius, Action<UnitBattleInterface>? meet = null, Action<UnitBattleInterface>? leave = null, float interval = 0, string look = "")
    {
        if (Burst(Owner.UnitTransform.Position, radius, meet, leave, interval, seconds, look) is not { } area) return default;
        area.Object.SetParent(Owner.UnitTransform);
        return new(area.Object);
    }

    /// <summary>Something that is only seen, on a unit; it goes by itself, or when its use is ended.</summary>
    protected Use Show(UnitBattleInterface whom, UnitView place = UnitView.EffectLeg, string look = "") => new(whom.ShowEffect(Path + look, place));

    /// <summary>The same where he stands, in front of everybody: for a moment that nobody shall miss in a crowd.</summary>
    protected void ShowAbove(UnitBattleInterface whom) => PoolService.Spawn(Path, whom.UnitTransform.Position);

    /// <summary>The same from one place to another. Its drawing leads to the right, and is 1 unit long.</summary>
    protected void Show(Vector2 from, Vector2 to) { if (PoolService.Spawn(Path, from, (to - from).Angle()) is { } line) line.LocalScale = new(Vector2.Distance(from, to), 1); }

    // ---- bonuses

    /// <summary>A bonus of the owner for as long as the perk is there. It may begin with nothing: a new Value counts at once.</summary>
    protected RPGStatModifier Hold(RPGStatType stat, float value = 0, RPGStatModType kind = RPGStatModType.BasePercent)
    {
        var bonus = new RPGStatModifier(kind, value);
        LastingBonuses.Add(this, Owner, stat, bonus);
        return bonus;
    }

    /// <summary>A bonus of the owner by night alone.</summary>
    protected void HoldByNight(RPGStatType stat, float value, RPGStatModType kind = RPGStatModType.BasePercent) =>
        LastingBonuses.Add(this, Owner, stat, kind, _ => LastingBonuses.IsNight ? value : 0);

    /// <summary>A bonus of the owner that grows with each <see cref="GrowingBonus.Grow"/>, up to a cap, and begins anew each night.</summary>
    /// <param name="pause">Seconds without growth after which it is gone. With <paramref name="cap"/> as its step it is a bonus for some seconds.</param>
    protected GrowingBonus Growing(RPGStatType stat, float step, float cap = float.MaxValue, float pause = 0, RPGStatModType kind = RPGStatModType.BasePercent)
    {
        var bonus = new GrowingBonus(Hold(stat, kind: kind), step, cap, pause);
        growing.Add(bonus);
        return bonus;
    }

    // ---- effects: made once, put on any number of units

    protected EffectBase Slow(float part, float seconds) => EffectFactory.Get(EffectID.Slow)!.SetData(RPGStatType.Slow, RPGStatModType.BasePercent, part, seconds, this);

    /// <summary>One that only lasts: a stun, ice, roots, fear.</summary>
    protected EffectBase Lasting(EffectID kind, float seconds) => EffectFactory.Get(kind)!.SetDuration(seconds, this);

    /// <summary>Takes so much damage in a unit's place. For a new size set its data again.</summary>
    protected EffectBase Shield(float health, float seconds) => EffectFactory.Get(EffectID.Shield)!.SetValue(health, seconds, this);

    protected static void Put(EffectBase effect, UnitBattleInterface? whom) => EffectInGameService.AddEffect(effect, whom);

    // ---- time

    /// <summary>Again and again by night, as long as the owner stands; for the first time after so many seconds, which are asked anew each night.</summary>
    protected void Every(Func<float> seconds, Action act)
    {
        ProgressThread? rhythm = null;
        Nightly(() => rhythm = ThreadService.IntervalInBattle(rhythm, seconds(), $"{this}").Subscribe(act).Start(), () => rhythm?.Dispose());
    }

    /// <inheritdoc cref="Every(Func{float}, Action)"/>
    protected void Every(float seconds, Action act) => Every(() => seconds, act);

    /// <summary>Once, after some seconds of this night.</summary>
    /// <param name="instead">One that waits no longer: <c>pause = After(3, Forget, pause)</c> begins the time anew.</param>
    protected ProgressThread After(float seconds, Action act, ProgressThread? instead = null)
    {
        instead?.Dispose();
        waiting.Remove(instead!);
        ProgressThread? wait = null;
        wait = ThreadService.TimerInBattle(null, seconds, $"{this}").Subscribe(() =>
        {
            waiting.Remove(wait!);
            wait!.Dispose();
            act();
        }).Start();
        waiting.Add(wait);
        return wait;
    }

    /// <summary>Once, for a second blow or a volley: as soon as it looks right, whatever the game speed.</summary>
    protected void Soon(float seconds, Action act)
    {
        Act().Forget($"{this}");

        async Task Act()
        {
            await SkillClock.Wait(seconds);
            if (!IsOver && IsNight) act();
        }
    }

    // ---- others

    /// <summary>Hears the hits of somebody else, or those that he gets, until <see cref="Leave"/> or the end of the night.</summary>
    protected void Watch(UnitBattleInterface whom, Event<TakeDamageBaseDelivery> name, Action<TakeDamageBaseDelivery> listener)
    {
        if (watched.ContainsKey(whom)) return;
        (watched[whom] = new() { { name, listener } }).Begin(whom.Observer);
    }

    protected void Leave(UnitBattleInterface whom) { if (watched.Remove(whom, out var heard)) heard.End(); }

    // ---- friends

    /// <summary>Those whom it has called and who still stand.</summary>
    protected IReadOnlyList<TroopsDataContainer> Friends
    {
        get
        {
            friends.RemoveAll(static friend => BattleManager.IsDie(friend));
            return friends;
        }
    }

    /// <summary>Calls somebody to fight along, with stats of his own, until he tires out or is sent home: <c>Summon(21018, place, (RPGStatType.Attack, part * lastAttack))</c>.</summary>
    protected TroopsDataContainer? Summon(int unitId, Vector2 place, params ReadOnlySpan<(RPGStatType Stat, float Value)> stats)
    {
        if (BattleManager.SpawnAlly(unitId, 1, place) is not { } friend) return null;
        foreach (var (stat, value) in stats) friend.OverrideStatBase(stat, value);
        friends.Add(friend);
        return friend;
    }

    /// <summary>They are gone at once, and nobody mourns them.</summary>
    protected void SendHome()
    {
        foreach (var friend in friends.ToArray()) friend.HealthChangeWithOptionalEvent(-float.MaxValue);
        friends.Clear();
    }

    // ---- the night

    /// <summary>What goes on by night as long as the owner stands.</summary>
    protected void Nightly(Action begin, Action end) => nightly.Add((begin, end));

    void BeginNightly()
    {
        if (!IsNight || BattleManager.IsDie(Owner)) return;
        EndNightly();
        foreach (var (begin, _) in nightly) begin();
    }

    void EndNightly() { foreach (var (_, end) in nightly) end(); }

    void EndNight()
    {
        EndNightly();
        foreach (var wait in waiting) wait.Dispose();
        waiting.Clear();
        foreach (var heard in watched.Values) heard.End();
        watched.Clear();
        hurtAt.Clear();
        BeginAnew();
    }

    /// <summary>Also when the night comes: whoever tires out at its very end is counted by day.</summary>
    void BeginAnew() { foreach (var bonus in growing) bonus.Reset(); }
}
