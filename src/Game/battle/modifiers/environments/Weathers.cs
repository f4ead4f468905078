namespace Lanternhold;

/// <summary>Washing Day Storm: lightning strikes around the hero, whoever stands there.</summary>
public sealed class Environment1() : EnvironmentBattleBase(EnvironmentBattleType.Storm)
{
    public float damage, interval, aroundHero, radius, delay;

    protected override void OnStartNight() => Each(interval, () => SpawnLightning().Forget("Lightning"));

    async Task SpawnLightning()
    {
        var place = EnvironmentBattleService.GetRandomPositionAroundHero(aroundHero);
        var warning = new Use(Lay("0_indicator", place, radius)?.Object);
        try { await Pause(delay); }
        finally { warning.End(); }
        Lay("0", place, radius, unit => Hurt(unit, damage));
    }
}

/// <summary>Falling Sparks: burning stones come down around the hero, but not on the keep. The ground stays hot for a while.</summary>
public sealed class Environment2() : EnvironmentBattleBase(EnvironmentBattleType.Meteor)
{
    public float interval, damage, hotFor, hotInterval, hotDamage, aroundCastle, speed, aroundHero, radius, delay;

    readonly BadGround hot = new(static unit => IsOnFoot(unit) && !IsSpared(unit));
    readonly MoveToPosition flight = new();

    protected override void OnStartNight()
    {
        Each(interval, () => SpawnMeteor().Forget("A burning stone"));
        Each(hotInterval, () => hot.Hurt(hotDamage));
    }

    protected override void OnFinishNight() => hot.Clear();

    async Task SpawnMeteor()
    {
        var place = BesideCastle(EnvironmentBattleService.GetRandomPositionAroundHero(aroundHero));
        var warning = new Use(Lay("0_indicator", place, radius)?.Object);
        try { await Pause(delay); }
        catch { warning.End(); throw; }
        var stone = Lay("0", place + new Vector2(-Camera.Half.X * Rng.Game.Range(1f, 2f), 2 * Camera.Half.Y * Rng.Game.Range(1f, 1.5f)), 0);
        flight.Execute(stone?.Object, place, speed, Land, warning.End);

        void Land()
        {
            PoolService.Despawn(stone);
            warning.End();
            if (!Rages) return;
            Lay("0_impact_collider", place, radius, unit => Hurt(unit, damage));
            hot.Open(PoolService.Spawn<BattleComponent>("GamePlay/Environment/environment_2_1", place), radius, hotFor);
        }
    }

    Vector2 BesideCastle(Vector2 place) => BattleManager.mainBuilding?.UnitTransform.Position is { } castle && Vector2.Distance(place, castle) < aroundCastle
        ? U.GetRandomPositionAroundTarget(castle, aroundCastle) : place;
}

/// <summary>Sour Marsh: each night puddles open somewhere else. Whoever wades through is slow and feels sick. When a boss comes all that lies on the ground is his.</summary>
public sealed class Environment3 : EnvironmentBattleBase
{
    public float moveSpeed, damage, interval, radius;
    public int least, most;

    /// <summary>Nobody has seen them by day: none opens so near to the hero. Looked for so many times.</summary>
    const float spares = 5;
    const int tries = 30;

    readonly BadGround marsh;
    EffectBase? slow;

    /// <summary>Green could as well be good for him.</summary>
    bool isTold;

    public Environment3() : base(EnvironmentBattleType.PoisonSwamp)
    {
        marsh = new(static unit => IsOnFoot(unit) && !unit.UnitId.IsBuilding(), Wade, unit => EffectInGameService.RemoveEffect(slow, unit));
        Hear(EventName.GamePlay.HeroRevive, () => marsh.Renew(BattleManager.mainHero!));
    }

    void Wade(UnitBattleInterface unit)
    {
        EffectInGameService.AddEffect(slow, unit);
        if (isTold || unit != BattleManager.mainHero || BossTrick.IsAnyWaiting) return;
        isTold = true;
        BossWords.Tell(Texts.Get("environment", "sour"), BossTrick.lost);
    }

    protected override void OnStartNight()
    {
        if (BattleManager.CheckBossContainInWave()) return;
        slow ??= EffectFactory.Get(EnumBase.EffectID.Slow)?.SetData(RPGStatType.MoveSpeed, RPGStatModType.BasePercent, moveSpeed, 0, this);
        SpawnSwamp().Forget("The marsh");
        Each(interval, () => marsh.Hurt(damage));
    }

    protected override void OnFinishNight() => marsh.Clear();

    async Task SpawnSwamp()
    {
        for (var left = Rng.Game.Range(least, most + 1); left > 0; left--)
        {
            marsh.Open(PoolService.Spawn<BattleComponent>("GamePlay/Environment/environment_3_0", Place()), radius);
            await Pause(.3f);
        }
    }

    Vector2 Place()
    {
        var place = EnvironmentBattleService.GetRandomPositionInField();
        for (var i = 0; i < tries && Vector2.Distance(place, BossTrick.HeroPlace) < spares + radius; i++) place = EnvironmentBattleService.GetRandomPositionInField();
        return place;
    }
}

/// <summary>
/// Open Window: gusts blow over friend and foe. Each makes them slower, until they freeze. Where the hero would freeze is seen on the ground, and whoever has left that is warm again.
/// He does not feel them once a boss has come, since he has to get away then, nor in a night that is foretold: he rides from crowd to crowd, and they would hide what freezes. Soldiers are only slow, since nobody can look after them.
/// </summary>
public sealed class Environment4 : EnvironmentBattleBase
{
    /// <summary>Seconds in which a gust is seen and heard before it bites.</summary>
    const float Ahead = 1.2f;

    /// <summary>So high above his feet the hero reads why he is frozen.</summary>
    const float head = 3.4f;

    /// <summary>How much ground freezes below the hero, and seconds for which he sees it.</summary>
    const float ice = 1.7f, Notice = 3;

    public float interval, slowFor, moveSpeed, frozenFor, damage;
    public int least, most, toFreeze;

    readonly Dictionary<UnitBattleInterface, int> frost = [];

    /// <summary>One for each depth of frost.</summary>
    EffectBase?[] slows = [];
    EffectBase? freeze;
    bool isSpared;

    public Environment4() : base(EnvironmentBattleType.FrozenWind)
    {
        // whoever gets up again is warm
        Hear(EventName.GamePlay.HeroRevive, () => frost.Remove(BattleManager.mainHero!));
        Hear(EventName.GamePlay.BossSpawn, () => isSpared = true);
    }

    protected override void OnStartNight()
    {
        isSpared = BattleManager.IsForetold;
        freeze ??= EffectFactory.Get(EnumBase.EffectID.Freeze)?.SetDuration(frozenFor, this);
        if (slows.Length == 0) slows = [.. Enumerable.Range(0, toFreeze).Select(stacks => EffectFactory.Get(EnumBase.EffectID.Slow)?.SetData(RPGStatType.MoveSpeed, RPGStatModType.BasePercent, moveSpeed * stacks, slowFor, this))];
        Blow().Forget("The wind");
    }

    protected override void OnFinishNight()
    {
        frost.Clear();
        isSpared = isMarked = false;
    }

    async Task Blow()
    {
        while (true)
        {
            // the player needs as long for it when the game runs faster
            var notice = Notice * Math.Max(1, Time.Scale);
            await Pause(interval - notice);
            var (gain, left) = (Gain, toFreeze - 1 - (BattleManager.mainHero is { } rider ? frost.GetValueOrDefault(rider) : 0));
            var mark = gain <= left || isSpared || BattleManager.IsWinWave || BossTrick.OwnsGround || BattleManager.IsDie(BattleManager.mainHero) ? null : BossMark.Lay(BossTrick.HeroPlace, ice, Notice);
            isMarked = mark != null;
            if (mark != null)
            {
                BossWords.Warn(Texts.Get("environment", "gust"), notice, () => isMarked);
                PoolService.Spawn<FavorSign>("GamePlay/Favor/sign", BossTrick.HeroPlace)?.Show(GetIconPath());
                Leave(mark).Forget("The ice below the hero");
            }
            await Pause(notice - Ahead);
            Lay("0", Camera.Position, 0);
            await Pause(Ahead);
            if (!isSpared && Chill(BattleManager.mainHero, isMarked ? gain : Math.Min(gain, left))) BossTrick.Say(Texts.Get("environment", "frozen"), BossTrick.HeroPlace + new Vector2(0, head), Tint.White);
            if (isMarked) mark!.End();
            isMarked = false;
            foreach (var enemy in BattleManager.enemyList.ToArray()) Chill(enemy, Gain);
            foreach (var soldier in BattleManager.allyList.ToArray()) Chill(soldier, Math.Min(Gain, toFreeze - 1 - frost.GetValueOrDefault(soldier)));
        }
    }

    /// <summary>The hero is where he will freeze, and has not left it yet.</summary>
    bool isMarked;

    /// <summary>Who has left it may fight on there: it is gone, and can't freeze him when he comes back.</summary>
    async Task Leave(BossMark mark)
    {
        while (isMarked && !BattleManager.IsWinWave && BossTrick.IsIn(mark)) await Pause(0);
        if (!isMarked) return;
        mark.End();
        frost.Remove(BattleManager.mainHero!);
        isMarked = false;
    }

    int Gain => Rng.Game.Range(least, most + 1);

    /// <summary>Says whether that has frozen him.</summary>
    bool Chill(UnitBattleInterface? unit, int gain)
    {
        if (unit == null || BattleManager.IsDie(unit)) return false;
        var had = frost.GetValueOrDefault(unit);
        Hurt(unit, damage * gain);
        var now = frost[unit] = had + gain;
        if (BattleManager.IsDie(unit) || EffectInGameService.IsFreeze(unit)) return false;
        if (had < toFreeze) EffectInGameService.RemoveEffect(slows[had], unit);
        if (now < toFreeze)
        {
            EffectInGameService.AddEffect(slows[now], unit);
            return false;
        }
        EffectInGameService.AddEffect(freeze, unit);
        frost[unit] = 0;
        return true;
    }
}
