using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Something that comes again and again, all night.</summary>
abstract class Nightly(float every) : FavorBase
{
    ProgressThread? thread;

    protected override void OnStartNight() => thread = ThreadService.IntervalInBattle(thread, every, ToString()).Subscribe(Strike).Start();
    protected override void OnFinishNight() => Rest();
    protected override void OnRemove() => Rest();

    void Rest()
    {
        thread?.Dispose();
        thread = null;
    }

    protected abstract void Strike();

    /// <summary>All of the Gloam who are there now: some may fall meanwhile.</summary>
    protected static EnemyDataContainer[] Gloam => [.. BattleManager.enemyList];

    /// <summary>A part of his own health, so that guests of any level feel it. Nothing of a boss's: his fight is the hero's.</summary>
    protected static float PartOf(EnemyDataContainer guest, float part) => BattleManager.IsBoss(guest) ? 0 : part * guest.MaxHealth;
}

/// <summary>A cloud goes with the hero: who wants it to rain somewhere has to ride there.</summary>
[Favor(103, Legendary)]
sealed class HerosRain(float part, float every, float radius) : Nightly(every)
{

    protected override void OnStartNight()
    {
        base.OnStartNight();
        PoolService.Spawn("GamePlay/Favor/cloud", Hero.UnitTransform.Position, parent: Hero.UnitTransform);
    }

    protected override void Strike()
    {
        foreach (var enemy in Gloam)
        {
            if (Vector2.Distance(enemy.UnitTransform.Position, Hero.UnitTransform.Position) > radius) continue;
            PoolService.Spawn("GamePlay/Favor/drops", enemy.UnitTransform.Position);
            if (PartOf(enemy, part) is > 0 and var damage) Hurt(damage, enemy);
        }
    }
}

/// <summary>The ground burns those who walk on it.</summary>
abstract class HotGround(float every) : Nightly(every)
{
    // long enough to hurt once
    const float lasts = 1.2f;

    public override FavorNow? Now => FavorNow.Guests("boots", static entry => !entry.enemyId.Is(UnitTag.Fly));

    /// <summary>How much it hurts him where he walks.</summary>
    protected abstract float Heat(EnemyDataContainer guest);

    protected override void Strike()
    {
        foreach (var enemy in Gloam)
            if (enemy.Unit.Object.Layer != GameConstant.Faction.Layer.Fly && Heat(enemy) is > 0 and var damage) EffectInGameService.AddEffect(EffectFactory.Get(EffectID.Burning)!.SetValue(damage, lasts, this), enemy);
    }
}

[Favor(106, Legendary)] sealed class HotFeet(float part, float every) : HotGround(every) { protected override float Heat(EnemyDataContainer guest) => PartOf(guest, part); }

/// <summary>Only around buildings; where one falls, it cools down.</summary>
[Favor(106, Unique)]
sealed class WarmStones(float damage, float every, float size) : HotGround(every)
{
    const float small = 1.2f, large = 2.4f;

    readonly List<(BuildingDataContainer Building, float Reach, SceneObject? Glow)> warm = [];

    protected override void OnStartNight()
    {
        base.OnStartNight();
        warm.Clear();
        foreach (var building in Standing(static building => !building.isDependency))
        {
            var reach = size * (building.Is(UnitTag.Castle) ? large : small);
            var glow = PoolService.Spawn("GamePlay/Favor/warm_stones", building.UnitTransform.Position);
            glow?.LocalScale = new(reach);
            warm.Add((building, reach, glow));
        }
    }

    protected override void Strike()
    {
        foreach (var (building, _, glow) in warm) if (building.buildingData.isDie) glow?.SetActive(false);
        warm.RemoveAll(static one => one.Building.buildingData.isDie);
        base.Strike();
    }

    protected override float Heat(EnemyDataContainer guest) =>
        warm.Exists(one => Vector2.DistanceSquared(one.Building.UnitTransform.Position, guest.UnitTransform.Position) < one.Reach * one.Reach) ? damage : 0;
}

// ---- frost

abstract class Freezing(float chance, float seconds) : FavorBase
{
    readonly EffectBase frost = EffectFactory.Get(EffectID.Freeze)!;

    /// <summary>Seconds for which a boss freezes at most, and for which none does so again: his fight is the hero's.</summary>
    const float brief = 1.5f, thaws = 8;
    double next;

    protected void Touch(UnitBattleInterface victim)
    {
        if (victim is not EnemyDataContainer || !Rng.Game.Chance(chance)) return;
        var isBoss = BattleManager.IsBoss(victim);
        if (isBoss && Time.Now < next) return;
        if (isBoss) next = Time.Now + thaws;
        frost.SetDuration(isBoss ? Math.Min(seconds, brief) : seconds, this);
        Hold(victim, frost);
    }
}

/// <summary>All who fight for the player, and his towers.</summary>
[Favor(118, Unique)]
sealed class ColdBlows(float chance, float seconds) : Freezing(chance, seconds)
{
    public override FavorNow? Now => FavorNow.Of(Whom.IsTroop);
    protected override void OnInit() => Hear(EventName.GamePlay.Struck, hit => { if (hit.isBlow) Touch(hit.defender); });
}

[Favor(234, Legendary)]
sealed class ColdHands(float chance, float seconds) : Freezing(chance, seconds)
{
    protected override void OnInit() => HearHero(UnitEventName.BasicAttackTrigger, hit => Touch(hit.defender));
}

/// <summary>Snow falls around the hero: some freeze, and all are slower. A boss is only slower: his fight is the hero's.</summary>
[Favor(118, Legendary)]
sealed class ColdSnap(float every, float chance, float seconds, float slow) : Nightly(every)
{
    public override FavorNow? Now => FavorNow.Crowd;

    readonly EffectBase frost = EffectFactory.Get(EffectID.Freeze)!, snow = EffectFactory.Get(EffectID.Slow)!;

    protected override void OnInit()
    {
        frost.SetDuration(seconds, this);
        snow.SetData(RPGStatType.Slow, RPGStatModType.BasePercent, slow, 0, this);
        LastingBonuses.Add(this, static unit => unit is EnemyDataContainer, snow);
    }

    protected override void OnStartNight()
    {
        base.OnStartNight();
        PoolService.Spawn("GamePlay/Favor/snow", Hero.UnitTransform.Position, parent: Hero.UnitTransform);
    }

    protected override void Strike() { foreach (var enemy in Gloam) if (!BattleManager.IsBoss(enemy) && Rng.Game.Chance(chance)) Hold(enemy, frost); }
}

/// <summary>The hero gets up with a jolt.</summary>
[Favor(122, Unique)]
sealed class QuickRecovery(float sooner, float radius, float seconds) : FavorBase
{
    readonly EffectBase stun = EffectFactory.Get(EffectID.Stun)!;
    readonly List<IUnitBody> near = [];

    protected override void OnInit()
    {
        stun.SetDuration(seconds, this);
        LastingBonuses.Add(this, static unit => unit is HeroDataContainer, RPGStatType.RespawnCooldown, new(RPGStatModType.BasePercent, sooner));
        HearHero(UnitEventName.Revive, () =>
        {
            if (!BattleManager.IsNight) return;
            if (PoolService.Spawn("GamePlay/Favor/jolt", Hero.UnitTransform.Position) is { } jolt) jolt.LocalScale = new(radius);
            U.GetNearTargets(Hero.UnitTransform.Position, radius, GameConstant.Faction.Gloam, int.MaxValue, near, static body => !BattleManager.IsDie(body.UnitOfBody));
            foreach (var body in near.ToArray()) if (body.UnitOfBody is { } guest) Hold(guest, stun);
        });
    }
}
