using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold.Tests;

/// <summary>What the text of each perk promises, seen in a night: mounts from the one that dodges to the stump that walks.</summary>
public sealed class MountPerkTo3021Tests : PerkPromises<MountPerkTo3021Tests>, IPerkPromises
{
    /// <summary>What perks add to a stat of his.</summary>
    static float Given(Wearing night, RPGStatType stat) => night.Hero.Stats!.GetStatModifiers(stat).Where(static bonus => bonus.Source is PerkBase).Sum(static bonus => bonus.Value);

    /// <summary>How much of a hit that takes a fifth of his health his shield takes.</summary>
    static float Shielded(Wearing night)
    {
        var (before, hit) = (night.Hero.CurrentHealth, night.Hero.MaxHealth / 5);
        BattleManager.TakeDamageRaw(hit, night.Hero);
        return (hit - before + night.Hero.CurrentHealth) / night.Hero.MaxHealth;
    }

    /// <summary>A shield of his ends, whoever gave it.</summary>
    static void BreakShield(Wearing night)
    {
        var shield = EffectFactory.Get(EffectID.Shield)!.SetValue(.01f, 60);
        EffectInGameService.AddEffect(shield, night.Hero);
        EffectInGameService.RemoveEffect(shield, night.Hero);
    }

    /// <summary>What others do is not counted.</summary>
    static void Rest(Wearing night) => EffectInGameService.AddEffect(EffectFactory.Get(EffectID.Stun)!.SetDuration(60), night.Hero);

    public static Dictionary<(int Item, Rarity Rarity), Action<Wearing>> Promises { get; } = new()
    {
        // 3 %, and 2 % for each point of his speed
        [(3013, Rare)] = static night => Assert.Equal(.03f + MathF.Min(.12f, .02f * night.Hero.GetStat(RPGStatType.MoveSpeed)), Given(night, RPGStatType.Dodge), .001f),
        // 6 s, and the next one counts on from there
        [(3013, Unique)] = static night =>
        {
            Rest(night);
            night.Hero.UnitTransform.Position += new Vector2(-9, 0);
            night.Hero.Observer.Emit(UnitEventName.Dodge);
            Assert.Equal(.1f, Given(night, RPGStatType.Attack), .001f);
            night.Run(6.1f);
            Assert.Equal(0, Given(night, RPGStatType.Attack));
            for (var i = 0; i < 3; i++) night.Hero.Observer.Emit(UnitEventName.Dodge);
            Assert.Equal(.3f, Given(night, RPGStatType.Attack), .001f);
        },
        [(3013, Divine)] = static night =>
        {
            var speed = night.Hero.GetStat(RPGStatType.MoveSpeed);
            Rest(night);
            night.Run(8.1f);
            Assert.False(night.Has(EffectID.Stun, night.Hero));
            Assert.True(night.Hero.GetStat(RPGStatType.MoveSpeed) > 1.5f * speed);
            night.Run(4.1f);
            Assert.Equal(speed, night.Hero.GetStat(RPGStatType.MoveSpeed), .01f);
        },
        [(3014, Rare)] = static night => Assert.True(night.Healed(() => night.Strike()) > 0),
        // he sends nobody himself
        [(3014, Unique)] = static night =>
        {
            Rest(night);
            Assert.True(night.Healed(() =>
            {
                night.Foes[3].HealthChange(-float.MaxValue);
                night.Run(1);
            }) > 0);
            var far = night.Foe(new(8, 0));
            Assert.Equal(0, night.Healed(() =>
            {
                far.HealthChange(-float.MaxValue);
                night.Run(2);
            }));
        },
        [(3014, Divine)] = static night =>
        {
            var health = Given(night, RPGStatType.Health);
            night.Kill(4);
            Assert.Equal((.12f, .12f), (MathF.Round(Given(night, RPGStatType.Attack), 3), MathF.Round(Given(night, RPGStatType.Health) - health, 3)));
        },
        [(3017, Rare)] = static night => Assert.Equal(.08f, Shielded(night), .001f),
        [(3017, Unique)] = static night =>
        {
            Rest(night);
            Assert.True(night.Lost(() =>
            {
                BreakShield(night);
                night.Run(.2f);
            }, 1) > 0);
        },
        [(3017, Divine)] = static night =>
        {
            Rest(night);
            night.Run(.2f);
            var hits = Enumerable.Range(0, 6).Select(_ => night.Lost(() => night.Strike())).Order().ToArray();
            Assert.Equal(hits[0], hits[3], .1f);
            Assert.Equal(1.5f, hits[4] / hits[3], .1f);
        },
        [(3018, Rare)] = static night =>
        {
            Rest(night);
            Assert.Equal(0, night.Lost(() => night.Run(4)));
            Assert.True(night.Lost(() => night.Run(2)) > 0);
        },
        [(3018, Unique)] = static night =>
        {
            Rest(night);
            Assert.True(night.Lost(() => night.Run(4)) > 0);
        },
        // one in three or so sets off four more
        [(3018, Divine)] = static night =>
        {
            var rockets = 0;
            night.Hero.Observer.Listen(UnitEventName.AttackTarget, hit => { if (hit.attackType == AttackType.Other) rockets++; });
            night.Run(60);
            Assert.InRange(rockets, 22, 40);
        },
        [(3019, Rare)] = static night =>
        {
            Assert.Equal(0, Shielded(night));
            night.Run(15.1f);
            Assert.Equal(.08f, Shielded(night), .001f);
        },
        [(3019, Unique)] = static night =>
        {
            var speed = night.Hero.GetStat(RPGStatType.MoveSpeed);
            BreakShield(night);
            Assert.Equal(.3f, Given(night, RPGStatType.AttackSpeed));
            Assert.True(night.Hero.GetStat(RPGStatType.MoveSpeed) > 1.2f * speed);
            night.Run(4.1f);
            Assert.Equal((0, speed), (Given(night, RPGStatType.AttackSpeed), night.Hero.GetStat(RPGStatType.MoveSpeed)));
        },
        // 5 s, and the next one after 8
        [(3019, Divine)] = static night =>
        {
            var pace = night.Foes[0].GetStat(RPGStatType.AttackSpeed);
            BreakShield(night);
            night.Run(.2f);
            Assert.Equal(.25f, night.Hero.GetStat(RPGStatType.RangeResistance), .001f);
            Assert.True(night.Has(EffectID.Slow) && night.Foes[0].GetStat(RPGStatType.AttackSpeed) < .8f * pace);
            night.Run(5);
            BreakShield(night);
            night.Run(.2f);
            Assert.Equal((0, pace), (night.Hero.GetStat(RPGStatType.RangeResistance), night.Foes[0].GetStat(RPGStatType.AttackSpeed)));
            Assert.False(night.Has(EffectID.Slow));
        },
        [(3021, Rare)] = static night => Assert.Equal((.04f, .04f), (Given(night, RPGStatType.Attack), Given(night, RPGStatType.Health))),
        [(3021, Unique)] = static night => Assert.Equal(.15f, night.Hero.GetStat(RPGStatType.MeleeResistance), .001f),
        [(3021, Divine)] = static night =>
        {
            Rest(night);
            night.Hero.HealthChange(-.6f * night.Hero.MaxHealth);
            Assert.Equal(.6f, night.Hero.GetStat(RPGStatType.MeleeResistance), .001f);
            night.Run(8.1f);
            night.BeHit();
            Assert.Equal(.15f, night.Hero.GetStat(RPGStatType.MeleeResistance), .001f);
            night.Run(15.1f);
            night.BeHit();
            Assert.Equal(.6f, night.Hero.GetStat(RPGStatType.MeleeResistance), .001f);
        },
    };
}
