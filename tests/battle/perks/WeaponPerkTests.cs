using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold.Tests;

/// <summary>What the text of each perk promises, seen in a night. The item has just that rarity, so the perks below it are at work too.</summary>
public sealed class WeaponPerkTests
{
    static readonly Dictionary<(int Item, Rarity Rarity), Action<Wearing>> promises = new()
    {
        // who hits is hit, and who stands around him
        [(1000, Rare)] = static night =>
        {
            night.BeHit(100);
            night.Run(.2f);
            Assert.True(night.Lost(0) > 0 && night.Lost(1) > 0);
        },
        [(1000, Unique)] = static night =>
        {
            night.Strike(100);
            night.Run(.2f);
            Assert.True(night.Lost(1) > 0);
        },
        [(1000, Divine)] = static night => Assert.True(night.Healed(() => night.BeHit(100)) > 0),
        [(1001, Rare)] = static night =>
        {
            for (var i = 0; i < 30; i++)
            {
                night.Hero.Observer.Emit(UnitEventName.DoAttack);
                night.Strike();
            }
            night.Run(.2f);
            Assert.True(night.Lost(1) > 0);
        },
        // 12 s, less a fifth of a second with each hit
        [(1001, Unique)] = static night =>
        {
            night.Cast();
            var ready = false;
            night.Hero.Observer.Listen(UnitEventName.ActiveSkillFinish, () => ready = true);
            for (var i = 0; i < 100; i++)
            {
                night.Strike();
                night.Run(.02f);
            }
            Assert.True(ready);
        },
        [(1001, Divine)] = static night =>
        {
            var lucky = 0;
            night.Hero.Observer.Listen(UnitEventName.CritDmg, () => lucky++);
            night.Strike(1000);
            Assert.InRange(lucky, 1000 * (night.Hero.GetStat(RPGStatType.CritChance) + .05f), 300);
        },
        [(1002, Rare)] = static night => Assert.InRange(night.Lost(() => night.Strike(100)), 101, float.MaxValue),
        [(1002, Unique)] = static night =>
        {
            night.Strike();
            Assert.False(night.Has(EffectID.Stun));
            night.Strike(kind: AttackType.Active);
            Assert.True(night.Has(EffectID.Stun));
        },
        // some of the splashes come a moment later
        [(1002, Divine)] = static night =>
        {
            night.Strike(100);
            Assert.True(night.Lost(() => night.Run(.4f)) > 0);
        },
        [(1003, Rare)] = static night =>
        {
            night.Strike();
            night.Run(1);
            Assert.True(night.Lost(1) > 0);
        },
        [(1003, Unique)] = static night =>
        {
            night.Strike();
            Assert.True(night.Has(EffectID.Slow));
        },
        // wherever the last hop ends
        [(1003, Divine)] = static night =>
        {
            night.Hero.Observer.Emit(UnitEventName.LastRicochet, night.Foes[1].UnitTransform.Position);
            night.Run(.2f);
            Assert.True(night.Lost(1) > 0);
        },
    };

    public static TheoryData<int, Rarity> All()
    {
        var all = new TheoryData<int, Rarity>();
        foreach (var (item, rarity) in promises.Keys) all.Add(item, rarity);
        return all;
    }

    [Theory, MemberData(nameof(All))]
    public void It_keeps_its_promise(int item, Rarity rarity)
    {
        using var night = Wearing.Item(item, rarity);
        promises[(item, rarity)](night);
    }
}
