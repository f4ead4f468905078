using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold.Tests;

/// <summary>What the text of each perk promises, for the artifacts up to 2012.</summary>
public sealed class FirstArtifactPerkTests : PerkPromises<FirstArtifactPerkTests>, IPerkPromises
{
    public static Dictionary<(int Item, Rarity Rarity), Action<Wearing>> Promises { get; } = new()
    {
        // one at half his health gets half of it
        [(2001, Rare)] = static night => Assert.Equal(12.5f, Gift(night, .5f), .5f),
        [(2001, Unique)] = static night =>
        {
            var before = night.Hero.GetStat(RPGStatType.AttackSpeed);
            night.Run(8.5f);
            Assert.True(night.Hero.GetStat(RPGStatType.AttackSpeed) > before);
            night.Run(4);
            Assert.Equal(before, night.Hero.GetStat(RPGStatType.AttackSpeed));
        },
        [(2001, Divine)] = static night =>
        {
            Assert.Equal(40, Gift(night, .4f), .5f);
            Assert.Equal(15, Gift(night, .6f), .5f);
        },
        [(2002, Rare)] = static night =>
        {
            night.Run(10.2f);
            Assert.True(night.Has(EffectID.Shield, night.Hero));
            night.Run(6);
            Assert.False(night.Has(EffectID.Shield, night.Hero));
        },
        [(2002, Unique)] = static night =>
        {
            night.Run(16.3f);
            Assert.True(night.Has(EffectID.Stun));
        },
        [(2002, Divine)] = static night =>
        {
            night.Run(9.5f);
            var friend = Friend(night);
            night.Run(.8f);
            Assert.True(night.Has(EffectID.Shield, friend));
        },
        [(2003, Rare)] = static night =>
        {
            var friend = Friend(night);
            var before = friend.GetStat(RPGStatType.MeleeDamage);
            night.Run(.3f);
            Assert.Equal(1.05f, friend.GetStat(RPGStatType.MeleeDamage) / before, .01f);
            friend.UnitTransform.Position += new Vector2(0, -9);
            night.Run(.1f);
            Assert.Equal(before, friend.GetStat(RPGStatType.MeleeDamage), .01f);
        },
        [(2003, Unique)] = static night =>
        {
            var far = night.Foe(new(5, 0));
            Assert.True(night.Lost(() => night.Strike(foe: far), night.Foes.IndexOf(far)) > night.Lost(() => night.Strike()) + 5);
        },
        [(2003, Divine)] = static night =>
        {
            var friend = Friend(night);
            var before = friend.GetStat(RPGStatType.AttackRange);
            night.Run(.3f);
            Assert.Equal(1.35f, friend.GetStat(RPGStatType.AttackRange) / before, .01f);
        },
        [(2004, Rare)] = static night =>
        {
            night.Strike(50);
            Assert.True(night.Has(EffectID.Slow));
        },
        [(2004, Unique)] = static night =>
        {
            night.BeHit(100);
            Assert.True(night.Has(EffectID.Freeze));
        },
        [(2004, Divine)] = static night =>
        {
            var plain = night.Lost(() => night.Strike());
            night.Strike(50);
            Assert.Equal(1.5f, night.Lost(() => night.Strike()) / plain, .01f);
        },
        [(2005, Rare)] = static night => Assert.Equal(.12f, night.Hero.GetStat(RPGStatType.ReductionActiveCooldown), .001f),
        [(2005, Unique)] = static night =>
        {
            var before = night.Hero.GetStat(RPGStatType.Attack);
            night.Cast();
            Assert.Equal(1.2f, night.Hero.GetStat(RPGStatType.Attack) / before, .02f);
            night.Run(5.2f);
            Assert.Equal(before, night.Hero.GetStat(RPGStatType.Attack));
        },
        [(2005, Divine)] = static night =>
        {
            var ready = 0;
            night.Hero.Observer.Listen(UnitEventName.ActiveSkillFinish, () => ready++);
            for (var i = 0; i < 20; i++)
            {
                night.Cast();
                night.Run(.1f);
            }
            Assert.InRange(ready, 1, 19);
        },
        [(2006, Rare)] = static night => Assert.Equal(1, Bolts(night, 13)),
        [(2006, Unique)] = static night => Assert.InRange(Bolts(night, 12 * 12 + 2), 13, 59),
        [(2006, Divine)] = static night =>
        {
            night.Run(12.2f);
            Assert.Contains(night.Foes, foe => night.Has(EffectID.Stun, foe));
        },
        [(2007, Rare)] = static night => Assert.True(night.Healed(() => night.BeHit(100)) > 0),
        [(2007, Unique)] = static night =>
        {
            var friend = Friend(night);
            friend.CurrentHealth = 1;
            night.BeHit(100);
            Assert.True(friend.CurrentHealth > 1);
        },
        [(2007, Divine)] = static night =>
        {
            var most = 0f;
            night.Hero.Observer.Listen(UnitEventName.Perk2007RareActive, health => most = health);
            night.BeHit(100);
            Assert.Equal(.11f, most / night.Hero.MaxHealth, .001f);
        },
        [(2008, Rare)] = static night =>
        {
            night.Hero.CurrentHealth = night.Hero.MaxHealth * .2f;
            night.Run(1.1f);
            Assert.InRange(night.Hero.CurrentHealth / night.Hero.MaxHealth, .235f, .25f);
        },
        [(2008, Unique)] = static night =>
        {
            var well = night.Hero.GetStat(RPGStatType.Attack);
            night.Hero.HealthChange(-night.Hero.MaxHealth / 2, true);
            Assert.True(night.Hero.GetStat(RPGStatType.Attack) < well);
        },
        [(2008, Divine)] = static night =>
        {
            var speed = night.Hero.GetStat(RPGStatType.MoveSpeed);
            night.Hero.HealthChange(-night.Hero.MaxHealth / 2, true);
            Assert.True(night.Hero.GetStat(RPGStatType.MoveSpeed) > speed);
            var health = night.Hero.CurrentHealth;
            var done = night.Lost(() => night.Strike(50));
            Assert.Equal(.3f * done, night.Hero.CurrentHealth - health, 1f);
        },
        [(2009, Rare)] = static night =>
        {
            night.BeHit();
            Assert.True(night.Has(EffectID.Poison) && !night.Has(EffectID.Poison, night.Foes[1]));
        },
        [(2009, Unique)] = static night =>
        {
            var far = night.Foe(new(6, 0));
            Assert.Equal(1.08f, night.Lost(() => night.Strike()) / night.Lost(() => night.Strike(foe: far), night.Foes.IndexOf(far)), .01f);
        },
        [(2009, Divine)] = static night =>
        {
            var health = night.Hero.MaxHealth;
            night.BeHit(3);
            night.Hero.HealthChange(-float.MaxValue);
            night.Run(.3f);
            Assert.InRange(night.Lost(1), .79f * health, .81f * health);
            Assert.True(night.Lost() > night.Lost(1) && !night.Has(EffectID.Poison));
        },
        [(2010, Rare)] = static night =>
        {
            var before = night.Hero.MaxHealth;
            night.Kill(12);
            Assert.True(night.Hero.MaxHealth > before);
        },
        [(2010, Unique)] = static night =>
        {
            var before = night.Hero.GetStat(RPGStatType.Attack);
            night.Kill(12);
            Assert.True(night.Hero.GetStat(RPGStatType.Attack) > before);
        },
        [(2010, Divine)] = static night =>
        {
            var friend = Friend(night);
            var (health, size) = (friend.MaxHealth, friend.UnitTransform.LocalScale);
            night.Kill(10);
            Assert.Equal((1.5f, size * 1.3f), (friend.MaxHealth / health, friend.UnitTransform.LocalScale));
            night.EndNight();
            Assert.Equal(size, friend.UnitTransform.LocalScale);
        },
        [(2012, Rare)] = static night =>
        {
            night.Run(13);
            Assert.Contains(night.Foes, foe => foe.CurrentHealth < foe.MaxHealth);
        },
        [(2012, Unique)] = static night =>
        {
            night.Run(13.2f);
            var burning = night.Foes.FindIndex(foe => night.Has(EffectID.Slow, foe));
            Assert.True(night.Lost(() => night.Run(1.1f), burning) > 0);
            night.Run(5);
            Assert.False(night.Has(EffectID.Slow, night.Foes[burning]));
        },
        [(2012, Divine)] = static night =>
        {
            var stars = 0;
            night.Hero.Observer.Listen(UnitEventName.Perk2012RareActive, _ => stars++);
            night.Run(12 * 8 + 2);
            Assert.InRange(stars, 10, 23);
        },
    };

    static TroopsDataContainer Friend(Wearing night) => BattleManager.SpawnAlly(21001, 1, night.Hero.UnitTransform.Position - Vector2.UnitX)!;

    /// <summary>What the hero gets when a soldier tires out beside him, with so much of his health left.</summary>
    static float Gift(Wearing night, float left)
    {
        var friend = Friend(night);
        night.Hero.CurrentHealth = night.Hero.MaxHealth * left;
        friend.HealthChange(-float.MaxValue);
        // all at once, unlike what comes back by itself
        var most = 0f;
        for (var i = 0; i < 100; i++)
        {
            var before = night.Hero.CurrentHealth;
            night.Run(.02f);
            most = MathF.Max(most, night.Hero.CurrentHealth - before);
        }
        return most;
    }

    static int Bolts(Wearing night, float seconds)
    {
        var bolts = 0;
        night.Hero.Observer.Listen(UnitEventName.Perk2006RareActive, _ => bolts++);
        night.Run(seconds);
        return bolts;
    }
}
