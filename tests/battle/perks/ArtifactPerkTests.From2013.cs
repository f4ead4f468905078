using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold.Tests;

/// <summary>What the text of each perk promises, seen in a night: artifacts from the Afterglow on.</summary>
public sealed class ArtifactPerkFrom2013Tests : PerkPromises<ArtifactPerkFrom2013Tests>, IPerkPromises
{
    static float Stat(Wearing night, RPGStatType stat) => night.Hero.GetStat(stat);

    /// <summary>How many times as large a stat of his is afterwards.</summary>
    static float Grown(Wearing night, RPGStatType stat, Action act)
    {
        var before = Stat(night, stat);
        act();
        return Stat(night, stat) / before;
    }

    static TroopsDataContainer Soldier(Wearing night)
    {
        var soldier = BattleManager.SpawnAlly(21001, 1, night.Hero.UnitTransform.Position - Vector2.UnitX)!;
        night.Run(.2f);
        return soldier;
    }

    /// <summary>A blow that would end him.</summary>
    static void Fell(Wearing night)
    {
        night.Hero.CurrentHealth = .01f;
        night.BeHit();
    }

    public static Dictionary<(int Item, Rarity Rarity), Action<Wearing>> Promises { get; } = new()
    {
        [(2013, Rare)] = static night =>
        {
            night.Strike();
            Assert.False(night.Has(EffectID.Burning));
            night.Cast();
            night.Strike();
            Assert.True(night.Has(EffectID.Burning));
        },
        [(2013, Unique)] = static night => Assert.InRange(night.Healed(() =>
        {
            night.Cast();
            night.Run(7);
        }), 10, 11),
        [(2013, Divine)] = static night =>
        {
            Assert.True(Grown(night, RPGStatType.Attack, night.Cast) > 1.1f);
            Assert.True(Grown(night, RPGStatType.Attack, () => night.Run(5.2f)) < .95f);
        },
        // each soldier counts for all of them
        [(2014, Rare)] = static night =>
        {
            TroopsDataContainer first = null!;
            var one = Grown(night, RPGStatType.Attack, () => first = Soldier(night));
            var alone = first.GetStat(RPGStatType.Health);
            Assert.True(one > 1 && Grown(night, RPGStatType.Attack, () => Soldier(night)) > 1);
            Assert.True(first.GetStat(RPGStatType.Health) > alone);
        },
        [(2014, Unique)] = static night =>
        {
            var soldier = Soldier(night);
            soldier.HealthChange(-float.MaxValue);
            night.Run(3);
            Assert.Contains(night.Hero.Stats!.GetStatModifiers(RPGStatType.Attack), static bonus => MathF.Abs(bonus.Value - .03f) < .001f);
        },
        [(2014, Divine)] = static night =>
        {
            var soldier = Soldier(night);
            var before = soldier.GetStat(RPGStatType.AttackSpeed);
            night.Hero.HealthChange(-float.MaxValue);
            Assert.True(soldier.GetStat(RPGStatType.AttackSpeed) > 1.3f * before);
        },
        [(2017, Rare)] = static night => Assert.Contains(night.Hero.Stats!.GetStatModifiers(RPGStatType.Attack), static bonus => bonus.Value == .04f),
        [(2017, Unique)] = static night =>
        {
            Fell(night);
            Fell(night);
            Assert.False(BattleManager.IsDie(night.Hero));
            night.Run(3.2f);
            Fell(night);
            Assert.True(BattleManager.IsDie(night.Hero));
        },
        [(2017, Divine)] = static night => Assert.True(Grown(night, RPGStatType.Health, () => night.Kill(3)) > 1.05f),
        [(2018, Rare)] = static night =>
        {
            var far = night.Foe(new(8, 0));
            var near = night.Lost(() => night.Strike());
            night.Strike(foe: far);
            Assert.True(far.MaxHealth - far.CurrentHealth > near);
        },
        [(2018, Unique)] = static night => Assert.Contains(night.Hero.Stats!.GetStatModifiers(RPGStatType.AttackRange), static bonus => bonus.Value == 1),
        [(2018, Divine)] = static night => Assert.Contains(night.Hero.Stats!.GetStatModifiers(RPGStatType.AttackRange), static bonus => bonus.Value == 1.5f),
        [(2019, Rare)] = static night => Assert.Equal(1, night.Healed(() => night.Run(6.1f))),
        [(2019, Unique)] = static night =>
        {
            Assert.Equal(1.3f, Grown(night, RPGStatType.AttackSpeed, () => night.Strike(20)), .05f);
            Assert.True(Grown(night, RPGStatType.AttackSpeed, () => night.Strike()) == 1);
        },
        [(2019, Divine)] = static night =>
        {
            Assert.Equal(0, night.Healed(() => night.Strike()));
            night.Cast();
            Assert.True(night.Healed(() => night.Strike()) > 0);
        },
        [(2021, Rare)] = static night =>
        {
            var soldier = Soldier(night);
            soldier.CurrentHealth /= 2;
            var before = soldier.CurrentHealth;
            Assert.True(night.Healed(() => night.Run(8.2f)) > 0);
            Assert.True(soldier.CurrentHealth > before);
        },
        [(2021, Unique)] = static night =>
        {
            void Weaken() => night.Hero.HealthChange(.2f * night.Hero.MaxHealth - night.Hero.CurrentHealth);
            Weaken();
            Assert.Equal(night.Hero.MaxHealth, night.Hero.CurrentHealth);
            Weaken();
            Assert.True(night.Hero.CurrentHealth < night.Hero.MaxHealth / 2);
        },
        [(2021, Divine)] = static night =>
        {
            night.Hero.CurrentHealth = night.Hero.MaxHealth / 2;
            Assert.True(Grown(night, RPGStatType.Attack, () => night.Hero.HealthChange(10)) > 1.3f);
        },
        [(2022, Rare)] = static night =>
        {
            var (health, attack) = (Stat(night, RPGStatType.Health), Stat(night, RPGStatType.Attack));
            night.BeHit(10);
            Assert.True(Stat(night, RPGStatType.Health) < health && Stat(night, RPGStatType.Attack) > attack);
        },
        [(2022, Unique)] = static night =>
        {
            night.Hero.CurrentHealth = 5;
            BattleManager.TakeDamageByWeapon(night.Foes[0], night.Hero, 1000, 1e6f, DamageType.MeleeDamage);
            Assert.False(BattleManager.IsDie(night.Hero));
            Assert.True(Grown(night, RPGStatType.Attack, () => night.BeHit(5)) > 1);
        },
        // twice as much of it becomes attack
        [(2022, Divine)] = static night =>
        {
            var (health, attack) = (Stat(night, RPGStatType.Health), Stat(night, RPGStatType.Attack));
            night.BeHit(10);
            Assert.True(Stat(night, RPGStatType.Attack) - attack >= .099f * (health - Stat(night, RPGStatType.Health)));
        },
        [(2024, Rare)] = static night =>
        {
            night.Run(16.5f);
            Assert.Contains(night.Foes, static foe => foe.CurrentHealth < foe.MaxHealth);
        },
        [(2024, Unique)] = static night =>
        {
            night.Run(17);
            Assert.Contains(night.Foes, foe => night.Has(EffectID.Slow, foe));
        },
        [(2024, Divine)] = static night =>
        {
            var marbles = 0;
            night.Hero.Observer.Listen(UnitEventName.Perk2024Landing, _ => marbles++);
            night.Run(18);
            Assert.Equal(4, marbles);
        },
        [(2025, Rare)] = static night =>
        {
            Assert.True(night.Has(EffectID.Shield, night.Hero));
            var soldier = Soldier(night);
            night.Run(20);
            Assert.True(night.Has(EffectID.Shield, soldier));
        },
        // from the first round on
        [(2025, Unique)] = static night =>
        {
            night.Run(20);
            Assert.Equal(.1f * night.Hero.MaxHealth, EffectInGameService.GetEffects(night.Hero, EffectGroupID.Buff, EffectID.Shield)![0].GetEffectConfig().value, 5f);
        },
        [(2025, Divine)] = static night =>
        {
            void Break()
            {
                BattleManager.TakeDamageByWeapon(night.Foes[0], night.Hero, 1000, .3f * night.Hero.MaxHealth, DamageType.MeleeDamage);
                Assert.False(night.Has(EffectID.Shield, night.Hero));
                night.Run(1.5f);
            }
            night.Run(20);
            Break();
            Assert.True(night.Has(EffectID.Shield, night.Hero));
            Break();
            Assert.False(night.Has(EffectID.Shield, night.Hero));
        },
        [(2028, Rare)] = static night =>
        {
            night.Run(11.5f);
            Assert.Contains(night.Foes, static foe => foe.CurrentHealth < foe.MaxHealth);
        },
        [(2028, Unique)] = static night => Assert.Equal(1, Surprises(night, 9)),
        [(2028, Divine)] = static night => Assert.Equal(1, Surprises(night, 5.5f)),
        [(2030, Rare)] = static night =>
        {
            float Hit() => night.Lost(() => night.Strike(kind: AttackType.Other));
            var plain = Hit();
            night.Cast();
            night.Run(.3f);
            Assert.Equal(1.12f, Hit() / plain, .01f);
        },
        [(2030, Unique)] = static night =>
        {
            night.Cast();
            night.Run(.3f);
            Assert.True(night.Has(EffectID.Burning));
        },
        [(2032, Rare)] = static night => Assert.True(Grown(night, RPGStatType.Health, night.Cast) > 1.05f),
        [(2032, Unique)] = static night =>
        {
            var before = night.Foes[0].GetStat(RPGStatType.AttackSpeed);
            night.BeHit();
            Assert.Equal(.8f, night.Foes[0].GetStat(RPGStatType.AttackSpeed) / before, .01f);
        },
        [(2032, Divine)] = static night =>
        {
            night.Cast();
            var late = night.Foe(new(3, 3));
            EventGamePlayManager.Emit(EventName.GamePlay.EnemySpawn, late);
            Assert.True(night.Has(EffectID.Slow) && night.Has(EffectID.Slow, late));
            night.Run(9);
            Assert.False(night.Has(EffectID.Slow));
        },
    };

    /// <summary>Stats of his that are better than before.</summary>
    static int Surprises(Wearing night, float seconds)
    {
        RPGStatType[] stats = [RPGStatType.Attack, RPGStatType.Health, RPGStatType.AttackSpeed];
        var before = stats.Select(stat => Stat(night, stat)).ToArray();
        night.Run(seconds);
        return stats.Where((stat, i) => Stat(night, stat) > before[i]).Count();
    }
}
