using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Whomever he sends to bed makes him sturdier until morning.</summary>
[Perk(2010, Rare)]
sealed class BedtimeSnack(float chance, float health) : PerkBase
{
    protected override void OnInit()
    {
        var heart = Growing(RPGStatType.Health, health);
        HearOwner(UnitEventName.Kill, () => { if (Roll(chance)) heart.Grow(); });
    }
}

[Perk(2010, Unique)]
sealed class BedtimeStretch(float chance, float attack) : PerkBase
{
    protected override void OnInit()
    {
        var strength = Growing(RPGStatType.Attack, attack);
        HearOwner(UnitEventName.Kill, () => { if (Roll(chance)) strength.Grow(); });
    }
}

/// <summary>After some of them a soldier grows. He is tall for a while, and strong for as long as he stands.</summary>
[Perk(2010, Divine)]
sealed class GrowthSpurt(int enemies, float attack, float health, float seconds, float size) : PerkBase
{
    readonly HashSet<UnitBattleInterface> strong = [];
    readonly Dictionary<UnitBattleInterface, Vector2> tall = [];
    int count;

    protected override void OnInit()
    {
        LastingBonuses.Add(this, strong.Contains, RPGStatType.Attack, new(RPGStatModType.BasePercent, attack));
        LastingBonuses.Add(this, strong.Contains, RPGStatType.Health, new(RPGStatModType.BasePercent, health));
        HearOwner(UnitEventName.Kill, _ => { if (++count >= enemies) Grow(); });
        Hear(EventName.GamePlay.TroopsDie, troop =>
        {
            strong.Remove(troop);
            Shrink(troop);
        });
        Nightly(() => count = 0, () => { foreach (var one in tall.Keys.ToArray()) Shrink(one); });
    }

    void Grow()
    {
        if (BattleManager.allyList.FindAll(one => !BattleManager.IsDie(one) && !tall.ContainsKey(one)) is not { Count: > 0 } small) return;
        count = 0;
        var one = Rng.Game.Pick(small);
        tall[one] = one.UnitTransform.LocalScale;
        one.UnitTransform.LocalScale *= size;
        if (strong.Add(one)) LastingBonuses.GiveTo(one);
        After(seconds, () => Shrink(one));
    }

    void Shrink(UnitBattleInterface one) { if (tall.Remove(one, out var before)) one.UnitTransform.LocalScale = before; }
}
