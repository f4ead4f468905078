using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Each soldier nearby makes him and all of them stronger. Whoever has been with him stays so until morning.</summary>
[Perk(2014, Rare)]
sealed class Together(float attack, float health, float radius) : PerkBase
{
    readonly HashSet<UnitBattleInterface> met = [], near = [];
    readonly RPGStatModifier strength = new(RPGStatModType.BasePercent), heart = new(RPGStatModType.BasePercent);

    protected override void OnInit()
    {
        LastingBonuses.Add(this, IsTogether, RPGStatType.Attack, strength);
        LastingBonuses.Add(this, IsTogether, RPGStatType.Health, heart);
        Surround(radius, one =>
        {
            if (one is not TroopsDataContainer || !near.Add(one)) return;
            if (met.Add(one)) LastingBonuses.GiveTo(one);
            Count();
        }, one => { if (near.Remove(one)) Count(); });
    }

    bool IsTogether(UnitBattleInterface unit) => unit == Owner || met.Contains(unit);

    void Count() => (strength.Value, heart.Value) = (attack * near.Count, health * near.Count);

    protected override void OnFinishNight()
    {
        met.Clear();
        near.Clear();
        Count();
    }
}

/// <summary>He fights on for those who have tired out.</summary>
[Perk(2014, Unique)]
sealed class ForTheTired(float attack, float health) : PerkBase
{
    protected override void OnInit()
    {
        foreach (var bonus in (GrowingBonus[])[Growing(RPGStatType.Attack, attack), Growing(RPGStatType.Health, health)])
        {
            Hear(EventName.GamePlay.TroopsDie, _ => bonus.Grow());
            HearOwner(UnitEventName.Die, bonus.Reset);
        }
    }
}

/// <summary>And all who are there fight on for him.</summary>
[Perk(2014, Divine)]
sealed class ForTheHero(float attack, float speed, float seconds, float pause) : PerkBase
{
    double ready;

    protected override void OnInit()
    {
        var haste = EffectFactory.Get(EnumBase.EffectID.Haste)!.SetData(RPGStatType.AttackSpeed, RPGStatModType.BasePercent, speed, seconds, this);
        HearOwner(UnitEventName.Die, () =>
        {
            if (Time.Now < ready) return;
            ready = Time.Now + pause;
            HashSet<UnitBattleInterface> there = [.. BattleManager.allyList];
            LastingBonuses.Add(this, there.Contains, RPGStatType.Attack, new(RPGStatModType.BasePercent, attack));
            foreach (var one in there) Put(haste, one);
            After(seconds, Calm);
        });
    }

    void Calm() => LastingBonuses.Remove(this);

    protected override void OnFinishNight()
    {
        Calm();
        ready = 0;
    }
}
