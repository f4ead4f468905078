using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold.Tests;

/// <summary>What the text of each perk promises, seen in a night. The item has just that rarity, so the perks below it are at work too.</summary>
public sealed class WeaponPerkTests : PerkPromises<WeaponPerkTests>, IPerkPromises
{
    public static Dictionary<(int Item, Rarity Rarity), Action<Wearing>> Promises { get; } = new()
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
        [(1004, Rare)] = static night =>
        {
            var before = night.Hero.GetStat(RPGStatType.AttackSpeed);
            night.Cast();
            Assert.True(night.Hero.GetStat(RPGStatType.AttackSpeed) > before);
            night.Run(8);
            Assert.Equal(before, night.Hero.GetStat(RPGStatType.AttackSpeed));
        },
        [(1004, Unique)] = static night => Assert.Equal(2, night.MostAtOnce()),
        // one in each kind of soup
        [(1004, Divine)] = static night =>
        {
            var friend = BattleManager.SpawnAlly(21001, 1, night.Hero.UnitTransform.Position - Vector2.UnitX)!;
            night.Cast();
            var kinds = 0;
            friend.Observer.Listen(UnitEventName.HealthChange, _ => kinds |= 1);
            night.Foes[0].Observer.Listen(UnitEventName.TakeDamageSuccess, hit => kinds |= hit.attackType == AttackType.BasicAttack ? 2 : 0);
            night.Run(3);
            Assert.Equal(3, kinds);
        },
        [(1005, Rare)] = static night => Assert.True(night.Healed(() => night.Kill()) > 0),
        [(1005, Unique)] = static night =>
        {
            night.BeHit(300);
            night.Run(.2f);
            Assert.True(night.Lost() > 0);
        },
        [(1005, Divine)] = static night =>
        {
            night.Strike(50);
            Assert.False(BattleManager.IsDie(night.Foes[0]));
            night.Foes[0].CurrentHealth /= 5;
            night.Strike(50);
            Assert.True(BattleManager.IsDie(night.Foes[0]));
        },
        // the ice hurts when it melts
        [(1006, Rare)] = static night =>
        {
            while (!night.Has(EffectID.Freeze)) night.Strike();
            Assert.True(night.Lost(() => night.Run(1.2f), 1) > 0);
            Assert.True(night.Has(EffectID.Slow, night.Foes[1]));
        },
        [(1006, Unique)] = static night => Assert.Equal(3, night.MostAtOnce()),
        [(1006, Divine)] = static night =>
        {
            Assert.Equal(4, night.MostAtOnce());
            while (!night.Has(EffectID.Slow, night.Foes[1]))
            {
                night.Strike();
                Assert.False(night.Has(EffectID.Freeze));
                night.Run(.02f);
            }
        },
        [(1007, Rare)] = static night =>
        {
            night.Strike();
            Assert.True(night.Has(EffectID.Slow));
        },
        [(1007, Unique)] = static night => Assert.Equal(2, night.Loudest(), .1f),
        [(1007, Divine)] = static night => Assert.Equal(3, night.Loudest(), .1f),
        [(1008, Rare)] = static night =>
        {
            var plain = night.Lost(() => night.Strike(kind: AttackType.Other));
            night.Poison();
            Assert.Equal(1.1f, night.Lost(() => night.Strike(kind: AttackType.Other)) / plain, .01f);
        },
        [(1008, Unique)] = static night =>
        {
            var before = night.Foes[0].GetStat(RPGStatType.MeleeDamage);
            night.Poison(3);
            Assert.Equal(.7f, night.Foes[0].GetStat(RPGStatType.MeleeDamage) / before, .01f);
        },
        [(1008, Divine)] = static night =>
        {
            for (var i = 0; i < 8 && !night.Has(EffectID.Poison, night.Foes[1]); i++)
            {
                var foe = night.Foe(new(1.4f, .4f));
                night.Poison(1, foe);
                foe.HealthChange(-float.MaxValue);
            }
            Assert.True(night.Has(EffectID.Poison, night.Foes[1]));
        },
        [(1009, Rare)] = static night =>
        {
            night.Run(2);
            Assert.True(night.Has(EffectID.Slow, night.Foes[1]));
        },
        [(1009, Unique)] = static night =>
        {
            night.Run(2);
            Assert.All(night.Foes, foe => Assert.True(foe.CurrentHealth < foe.MaxHealth));
        },
        [(1009, Divine)] = static night =>
        {
            night.Run(2);
            night.Foes.Find(foe => foe == night.Hero.GetTargetToAttack())!.CurrentHealth = .01f;
            night.Run(.3f);
            Assert.Contains(night.Foes, foe => night.Has(EffectID.Stun, foe));
        },
        // the sixth hit in a row reaches the others
        [(1011, Rare)] = static night =>
        {
            night.Strike(4);
            night.Run(.1f);
            Assert.Equal(0, night.Lost(1));
            night.Strike(2);
            night.Run(.1f);
            Assert.True(night.Lost(1) > 0);
        },
        [(1011, Unique)] = static night =>
        {
            night.Strike(100);
            Assert.True(night.Has(EffectID.Stun));
        },
        [(1011, Divine)] = static night =>
        {
            var strikes = 0;
            night.Hero.Observer.Listen(UnitEventName.Perk1011DivineAttack, () => strikes++);
            night.Strike(30);
            night.Run(2);
            Assert.True(strikes > 0);
        },
        [(1013, Rare)] = static night =>
        {
            night.Strike(100);
            Assert.True(night.Has(EffectID.Stun));
        },
        [(1013, Unique)] = static night =>
        {
            var (speed, sooner) = (night.Hero.GetStat(RPGStatType.AttackSpeed), 0f);
            night.Hero.Observer.Listen(UnitEventName.ReductionActiveCooldown, seconds => sooner += seconds);
            night.Kill();
            Assert.Equal(0, sooner);
            night.Cast();
            night.Kill(2);
            Assert.Equal((true, 1), (night.Hero.GetStat(RPGStatType.AttackSpeed) > speed, sooner));
        },
        [(1013, Divine)] = static night =>
        {
            var grades = new HashSet<float>();
            night.Foes[0].Observer.Listen(UnitEventName.TakeDamageSuccess, hit => grades.Add(hit.totalPercentDamageStatMod));
            night.Strike(300);
            Assert.Equal([0, .5f, 1.5f], grades.Order());
        },
        [(1014, Rare)] = static night => Assert.True(night.Lost(() => night.Strike(30)) > night.Foes[0].MaxHealth / 20),
        [(1014, Unique)] = static night =>
        {
            night.Strike(200);
            Assert.True(BattleManager.IsDie(night.Foes[0]));
        },
        [(1014, Divine)] = static night =>
        {
            night.Kill();
            night.Run(.2f);
            Assert.True(night.Lost(1) > 0);
        },
        [(1017, Rare)] = static night => Assert.True(night.Healed(() => night.Strike(100)) > 0),
        [(1017, Unique)] = static night =>
        {
            var before = night.Hero.GetStat(RPGStatType.AttackSpeed);
            night.Kill(3);
            Assert.True(night.Hero.GetStat(RPGStatType.AttackSpeed) > before);
        },
        // the skill reaches half as far again
        [(1017, Divine)] = static night =>
        {
            var before = night.Hero.GetStat(RPGStatType.AttackRange);
            night.Cast();
            Assert.Equal(1.5f, night.Hero.GetStat(RPGStatType.AttackRange) / before, .01f);
        },
        [(1018, Rare)] = static night =>
        {
            night.Kill();
            night.Run(.2f);
            Assert.True(night.Lost(1) > 0);
        },
        [(1018, Unique)] = static night =>
        {
            night.Strike(50);
            Assert.True(night.Lost(() => night.Run(1)) > 0);
        },
        [(1018, Divine)] = static night =>
        {
            var comets = 0;
            foreach (var foe in night.Foes) foe.Observer.Listen(UnitEventName.TakeDamageSuccess, hit => comets += hit.attackType == AttackType.Other ? 1 : 0);
            night.Cast();
            night.Run(3);
            Assert.True(comets >= 3);
        },
        [(1019, Rare)] = static night =>
        {
            night.Strike(1000);
            Assert.Equal(2, night.Hero.Observer.GetPerkDataDeliveryData(UnitEventName.Perk1019More).a);
            night.Run(5);
        },
        [(1019, Unique)] = static night =>
        {
            var before = night.Hero.GetStat(RPGStatType.Attack);
            night.Strike(5);
            Assert.True(night.Hero.GetStat(RPGStatType.Attack) > before);
        },
        [(1019, Divine)] = static night =>
        {
            var before = night.Hero.GetStat(RPGStatType.AttackRange);
            night.Cast();
            Assert.Equal(before + 1.5f, night.Hero.GetStat(RPGStatType.AttackRange), .01f);
        },
        [(1021, Rare)] = static night =>
        {
            EffectInGameService.AddEffect(EffectFactory.Get(EffectID.Slow)!.SetData(RPGStatType.MoveSpeed, RPGStatModType.BasePercent, -.1f, 5, night.Hero), night.Foes[1]);
            Assert.True(night.Has(EffectID.BurningNoVfx, night.Foes[1]));
        },
        [(1021, Unique)] = static night =>
        {
            var friend = BattleManager.SpawnAlly(21001, 1, night.Hero.UnitTransform.Position)!;
            var before = friend.GetStat(RPGStatType.AttackSpeed);
            night.Cast();
            night.Run(2);
            Assert.True(friend.GetStat(RPGStatType.AttackSpeed) > before);
        },
        [(1021, Divine)] = static night =>
        {
            night.Cast();
            night.Hero.UnitTransform.Position -= new Vector2(6, 0);
            Assert.True(night.Healed(() => night.Run(1.5f)) > 0);
        },
        [(1022, Rare)] = static night =>
        {
            var lashes = 0;
            foreach (var foe in night.Foes) foe.Observer.Listen(UnitEventName.TakeDamageSuccess, hit => lashes += hit.GetAttacker() is TroopsDataContainer { UnitId: 21024 } ? 1 : 0);
            night.Run(5);
            Assert.Equal((2, true), (BattleManager.allyList.Count(static one => one.UnitId == 21024), lashes > 0));
        },
        [(1022, Unique)] = static night =>
        {
            night.Strike();
            Assert.True(night.Has(EffectID.Slow));
        },
        [(1022, Divine)] = static night =>
        {
            night.Cast();
            night.Run(5);
            Assert.Equal(4, BattleManager.allyList.Count(static one => one.UnitId == 21024));
            night.Run(6);
            Assert.Equal(2, BattleManager.allyList.Count(static one => one.UnitId == 21024));
        },
        [(1024, Rare)] = static night =>
        {
            Burn(night);
            night.Strike(100);
            Assert.True(night.Has(EffectID.Burning, night.Foes[1]));
        },
        [(1024, Unique)] = static night =>
        {
            var plain = night.Lost(() => night.Strike(kind: AttackType.Other));
            Burn(night);
            Assert.Equal(1.15f, night.Lost(() => night.Strike(kind: AttackType.Other)) / plain, .01f);
        },
        [(1024, Divine)] = static night =>
        {
            Burn(night);
            night.Foes[0].HealthChange(-float.MaxValue);
            night.Run(.2f);
            Assert.True(night.Lost(1) > 0);
        },
        [(1025, Rare)] = static night =>
        {
            for (var i = 0; i < 200; i++) night.Hero.Observer.Emit(UnitEventName.Perk1025Active, night.Foes[0]);
            Assert.True(BattleManager.IsDie(night.Foes[0]));
        },
        [(1025, Unique)] = static night =>
        {
            var (hits, before) = (0, night.Hero.GetStat(RPGStatType.Attack));
            night.Hero.Observer.Listen(UnitEventName.Perk1025Active, _ => hits++);
            night.Strike();
            Assert.Equal(0, hits);
            night.Cast();
            night.Strike();
            Assert.Equal(1, hits);
            night.Run(.2f);
            Assert.True(night.Hero.GetStat(RPGStatType.Attack) > before);
        },
        [(1025, Divine)] = static night =>
        {
            var friends = BattleManager.allyList.Count;
            night.Cast();
            night.Kill(2);
            night.Run(.3f);
            Assert.True(BattleManager.allyList.Count >= friends + 2);
        },
        [(1028, Rare)] = static night =>
        {
            var before = night.Hero.GetStat(RPGStatType.AttackSpeed);
            night.Strike(100);
            Assert.True(night.Hero.GetStat(RPGStatType.AttackSpeed) > 5 * before);
        },
        [(1028, Unique)] = static night =>
        {
            var plain = night.Lost(() => night.Strike());
            night.BeHit(100);
            Assert.True(night.Lost(() => night.Strike()) > 1.5f * plain);
        },
        [(1028, Divine)] = static night =>
        {
            var lucky = 0;
            night.Hero.Observer.Listen(UnitEventName.CritDmg, () => lucky++);
            night.Strike(10);
            Assert.Equal(10, lucky);
        },
        [(1030, Rare)] = static night =>
        {
            night.Strike();
            Assert.True(night.Has(EffectID.Slow));
        },
        [(1030, Unique)] = static night =>
        {
            var clocks = 0;
            night.Hero.Observer.Listen(UnitEventName.Perk1030UniqueActive, _ => clocks++);
            night.Kill(20);
            Assert.InRange(clocks, 1, 19);
        },
        [(1030, Divine)] = static night => Assert.True(night.MostAtOnce() >= 2),
        [(1032, Rare)] = static night => Assert.True(night.Loudest() > 1.3f),
        [(1032, Unique)] = static night =>
        {
            var before = night.Hero.GetStat(RPGStatType.AttackSpeed);
            night.Strike(100);
            Assert.Equal(1.3f, night.Hero.GetStat(RPGStatType.AttackSpeed) / before, .05f);
        },
        [(1032, Divine)] = static night =>
        {
            var calls = 0;
            night.Hero.Observer.Listen(UnitEventName.Perk1032DivineActive, _ => calls++);
            night.Cast();
            night.Hero.Observer.Emit(UnitEventName.DoAttack);
            Assert.Equal(2, calls);
        },
    };

    static void Burn(Wearing night) =>
        EffectInGameService.AddEffect(EffectFactory.Get(EffectID.Burning)!.SetValue(.01f, 5, night.Hero), night.Foes[0]);
}
