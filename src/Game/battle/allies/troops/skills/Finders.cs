namespace Lanternhold;

// Troops that look for somebody special.

/// <summary>The heavy ones first, then those who tear down buildings, then whoever is near.</summary>
static class BerserkerTaste
{
    public static int Rank(UnitBattleInterface target) => target.Unit.Object.Tag switch { "Tanker" => 0, "BuildingDestroyer" => 1, _ => 2 };
}

public sealed class TroopBerserkerDetect : TroopDetectTarget
{
    protected override int Sort(UnitBattleInterface a, UnitBattleInterface b) =>
        BerserkerTaste.Rank(a).CompareTo(BerserkerTaste.Rank(b)) is not 0 and var order ? order : base.Sort(a, b);
}

public sealed class TroopBerserkerAttack : TroopDetectToAttack
{
    protected override int Sort(UnitBattleInterface a, UnitBattleInterface b) =>
        BerserkerTaste.Rank(a).CompareTo(BerserkerTaste.Rank(b)) is not 0 and var order ? order : base.Sort(a, b);
}

/// <summary>A slow shot is worth most on whoever has most health.</summary>
public sealed class TroopCrossBowDetectTarget : TroopDetectTarget
{
    public TroopCrossBowDetectTarget() => Max = 10;

    protected override int Sort(UnitBattleInterface a, UnitBattleInterface b) => b.CurrentHealth.CompareTo(a.CurrentHealth) is not 0 and var order ? order : base.Sort(a, b);
}

/// <inheritdoc cref="TroopCrossBowDetectTarget"/>
public sealed class TroopCrossBowDetectToAttackTarget : TroopDetectToAttack
{
    public TroopCrossBowDetectToAttackTarget() => Max = 10;

    protected override int Sort(UnitBattleInterface a, UnitBattleInterface b) => b.CurrentHealth.CompareTo(a.CurrentHealth) is not 0 and var order ? order : base.Sort(a, b);
}

/// <summary>Aims also at those who have just left its reach: its bolt flies on.</summary>
public sealed class Troop22009DetectToAttack : TroopDetectToAttack
{
    protected override bool IsLost(UnitBattleInterface target) => BattleManager.IsDie(target);
}

/// <summary>Reaches farther the larger it is.</summary>
public sealed class Troop21008DetectToAttack : TroopDetectToAttack
{
    [Field] public SceneObject? scale;

    protected override float Radius => base.Radius * MathF.Abs(scale?.LocalScale.X ?? 1);
}
