using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

abstract class BlobFriends : PerkBase
{
    protected void Call(int blobs, int unit, float attack, float health)
    {
        for (var i = 0; i < blobs; i++)
            if (Summon(unit, Owner.UnitTransform.Position, (RPGStatType.Attack, attack * lastAttack), (RPGStatType.Health, health * Owner.MaxHealth)) is { } blob) Show(blob);
    }
}

[Perk(3028, Rare)]
sealed class ManyFriends(float seconds, int blobs, float attack, float health, int unit) : BlobFriends
{
    protected override void OnInit() => Every(seconds, () => Call(blobs, unit, attack, health));
}

/// <summary>Sometimes one falls off when he attacks.</summary>
[Perk(3028, Unique)]
sealed class Spill(float chance, int blobs, int unit, float attack, float health) : BlobFriends
{
    protected override void OnInit() => HearOwner(UnitEventName.DoAttack, () => { if (Roll(chance)) Call(blobs, unit, attack, health); });
}

/// <summary>The more of them, the stronger are they and he.</summary>
[Perk(3028, Divine)]
sealed class Wobble(float attack, float health, float mostAttack, float mostHealth, int unit) : PerkBase
{
    protected override void OnInit()
    {
        foreach (var (stat, part, most) in ((RPGStatType, float, float)[])[(RPGStatType.Attack, attack, mostAttack), (RPGStatType.Health, health, mostHealth)])
            LastingBonuses.Add(this, one => one == Owner || one.UnitId == unit, stat, RPGStatModType.BasePercent,
                _ => LastingBonuses.IsNight ? MathF.Min(most, part * Troops(unit).Count) : 0, EventName.GamePlay.TroopsSpawn, EventName.GamePlay.TroopsDie);
    }
}
