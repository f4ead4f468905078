namespace Lanternhold;

// Skills that look for the hero, and the gates.

/// <summary>Strikes where the hero stood when it was cast; a further blow of the same cast finds him wherever he is.</summary>
public sealed class Ability10015() : BossAbilityLogic(BossAbilityType.Predator, "Attack_3_start")
{
    int count;
    Vector2? marked;

    float damagePercent => config.a;
    protected override float ScaleIndicator => config.b;
    protected override float ScaleMainVfx => config.b;
    protected override Vector2 Target => HeroPlace;

    protected override void ShowIndicator()
    {
        base.ShowIndicator();
        (count, marked) = (0, indicator.Thing?.Position);
    }

    protected override void Execute()
    {
        if (marked is not { } place) return;
        Lay("", count++ == 0 ? place : HeroPlace, OnTriggerAction, ScaleMainVfx);
        indicator.End();
    }

    protected override void OnTriggerAction(UnitBattleInterface target) => Hit(target, damagePercent);
}

/// <summary>Three strikes around the hero, each a little more than a second after its mark: who stands still is safe.</summary>
public sealed class Ability10022() : BossAbilityLogic(BossAbilityType.Predator2, "Attack_10_start")
{
    const int numberAttack = 3;
    const float Warning = 1.2f;

    float damagePercent => config.a;
    float radius => config.c;
    protected override float ScaleIndicator => config.b;
    protected override float ScaleMainVfx => config.b;

    protected override void ShowIndicator() { }

    protected override void Execute()
    {
        for (var i = 0; i < numberAttack; i++)
        {
            var place = U.GetRandomPositionAroundTarget(HeroPlace, radius);
            Lay("_indicator", place, scale: ScaleIndicator, seconds: Warning, gone: () => { if (Goes) Lay("", place, OnTriggerAction, ScaleMainVfx); });
        }
    }

    protected override void OnTriggerAction(UnitBattleInterface target) => Hit(target, damagePercent);
}

/// <summary>Seeds fly after the hero, one by one, and hurt all whom they touch on their way.</summary>
public sealed class Ability10018() : BossAbilityLogic(BossAbilityType.SwampBlossom, "Attack_6_start")
{
    const float Speed = 10;
    const double Pause = 0.3;

    readonly MoveToTarget attack = new();

    int number => (int)config.a;
    float percentDamage => config.b;

    protected override void ShowIndicator() { }
    protected override void Execute() => Series(number, Pause, Shoot);

    void Shoot()
    {
        if (Lay("", Mouth.Position, OnTriggerAction) is not { } shot) return;
        attack.Execute(shot.Object, BattleManager.mainHero?.UnitTransform, Speed, () =>
        {
            shot.ShowImpact(shot.Object.Position);
            shot.Object.SetActive(false);
        }, () => shot.Object.SetActive(false));
    }

    protected override void OnTriggerAction(UnitBattleInterface target) => Hit(target, percentDamage);
}

/// <summary>Doors open here and there on free ground. Whoever steps into one is gone.</summary>
public sealed class Ability10019() : BossAbilityLogic(BossAbilityType.AbyssGate, "Attack_7_start")
{
    const float Around = 8, Width = 2;
    const int Tries = 20;

    static readonly List<Collider> touched = [];

    float number => config.a;

    protected override void ShowIndicator() { }

    protected override void Execute()
    {
        for (var i = 0; i < number; i++)
            if (FreePlace() is { } place) Lay("", place, OnTriggerAction, ScaleMainVfx);
    }

    /// <summary>Never below a building.</summary>
    static Vector2? FreePlace()
    {
        for (var i = 0; i < Tries; i++)
        {
            var place = ModeService.CenterPoint + U.GetRandomInCircle(Around);
            if (Physics.OverlapCircle(place, Width, Sight.Buildings, touched, 1) == 0) return place;
        }
        return null;
    }

    protected override void OnTriggerAction(UnitBattleInterface target) => BattleManager.TakeDamageRaw(float.MaxValue, target);
}
