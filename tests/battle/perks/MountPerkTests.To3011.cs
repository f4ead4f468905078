/*
 * Holds the checks for the mounts 3000 to 3011, which PerkPromises takes from the static Promises
 * table by item and rarity. Grown, Taken and the night's own Lost and Healed measure a change
 * around an action, so a check mostly states a ratio or a difference. Cushion and Refreshed are
 * whole checks that two mounts share, and Grass and Spiders run the clock until a perk has done
 * its work. Their running times are matched to the intervals of the perks, so a change of one
 * needs a look at the other.
 */
using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold.Tests;

/// <summary>What the text of each perk promises, seen in a night: mounts up to the one with the mosquitoes.</summary>
public sealed class MountPerkTo3011Tests : PerkPromises<MountPerkTo3011Tests>, IPerkPromises
{
    /// <summary>How many times as large a stat of his is afterwards.</summary>
    static float Grown(Wearing night, RPGStatType stat, Action act)
    {
        // The result is 1 when nothing changes and below 1 when the stat falls. A stat that starts
        // at 0 cannot be measured this way, as the division gives no usable number.
        var before = night.Hero.GetStat(stat);
        act();
        return night.Hero.GetStat(stat) / before;
    }

    /// <summary>
    /// From full health this leaves him a fifth, enough to stay alive and little enough for perks
    /// that look at missing health.
    /// </summary>
    static void Hurt(Wearing night) => night.Hero.HealthChange(-.8f * night.Hero.MaxHealth);

    /// <summary>What a hit takes from him.</summary>
    static float Taken(Wearing night)
    {
        var before = night.Hero.CurrentHealth;
        night.BeHit();
        // Falls below zero when he ends up with more than before, which one of the checks counts
        // on.
        return before - night.Hero.CurrentHealth;
    }

    /// <summary>A cushion comes after 15 seconds, and holds 3 from the first hit.</summary>
    static void Cushion(Wearing night)
    {
        // The first hit still hurts, as no cushion is there yet. After 15.1 s the next one is
        // caught and starts the 3 s. At 2.5 s it still holds, at 3.5 s it is over.
        Assert.True(Taken(night) > 0);
        night.Run(15.1f);
        Assert.Equal(0, Taken(night));
        night.Run(2.5f);
        Assert.Equal(0, Taken(night));
        night.Run(1);
        Assert.True(Taken(night) > 0);
    }

    /// <summary>His blows heal him once a cushion is gone.</summary>
    static void Refreshed(Wearing night)
    {
        Assert.Equal(0, night.Healed(() => night.Strike()));
        night.Run(15.1f);
        // This hit is needed: it starts the 3 s of the cushion, and without it the cushion would
        // not run out in the next step.
        night.BeHit();
        night.Run(3.2f);
        Assert.True(night.Healed(() => night.Strike()) > 0);
    }

    /// <summary>Somebody in the grass that has just grown for him.</summary>
    static TroopsDataContainer Grass(Wearing night)
    {
        var friend = BattleManager.SpawnAlly(21001, 1, night.Hero.UnitTransform.Position - 3 * Vector2.UnitX)!;
        // Half his health is gone, which makes him the one who needs it most, and the stun keeps
        // him on the spot where the grass grows. The 8 s then cover one interval.
        friend.HealthChange(-.5f * friend.MaxHealth);
        EffectInGameService.AddEffect(EffectFactory.Get(EffectID.Stun)!.SetDuration(60), friend);
        night.Run(8);
        return friend;
    }

    static int Spiders(Wearing night)
    {
        // This runs the night on by 20.1 s, so reading the count twice would give two different
        // moments.
        night.Run(20.1f);
        return BattleManager.allyList.Count(static one => one.UnitId == 21026);
    }

    public static Dictionary<(int Item, Rarity Rarity), Action<Wearing>> Promises { get; } = new()
    {
        [(3000, Rare)] = static night => Assert.True(Grown(night, RPGStatType.MoveSpeed, () => night.Strike()) > 1.1f),
        [(3000, Unique)] = static night => Assert.True(Grown(night, RPGStatType.Attack, () => night.Strike()) > 1),
        // five of them are as many as count
        [(3000, Divine)] = static night =>
        {
            // The strike comes first because it raises Attack by the perk below. That share is
            // then already in the baseline, and Grown sees only the kills. A sixth kill must add
            // nothing.
            night.Strike();
            Assert.True(Grown(night, RPGStatType.Attack, () => night.Kill(5)) > 1.2f);
            Assert.Equal(1, Grown(night, RPGStatType.Attack, () => night.Kill()), .001f);
        },
        [(3001, Rare)] = static night =>
        {
            night.Strike(200);
            night.Run(.2f);
            Assert.True(night.Has(EffectID.Stun) && night.Lost(1) > 0);
        },
        [(3001, Unique)] = static night => Assert.True(Grown(night, RPGStatType.MoveSpeed, () => Hurt(night)) < .95f),
        [(3001, Divine)] = static night =>
        {
            Hurt(night);
            // Badly hurt, he stuns with a plain strike, while the check of the Rare perk goes up
            // to 200 for it.
            night.Strike();
            night.Run(.2f);
            Assert.True(night.Has(EffectID.Stun));
        },
        // every 8 s, for whoever needs it most
        [(3002, Rare)] = static night =>
        {
            var friend = Grass(night);
            var before = friend.CurrentHealth;
            night.Run(5);
            Assert.InRange(friend.CurrentHealth / before, 1.1f, 1.2f);
        },
        [(3002, Unique)] = static night =>
        {
            var friend = Grass(night);
            // Hides the Taken of the class inside this check, and measures the friend instead of
            // the hero.
            float Taken()
            {
                var before = friend.CurrentHealth;
                BattleManager.TakeDamageByWeapon(night.Foes[0], friend, 0, 2, DamageType.RangedDamage);
                return before - friend.CurrentHealth;
            }
            var covered = Taken();
            // The covered hit had to be measured first. Now he is out of the grass, and 1.1 s let
            // its protection end before the second hit.
            friend.UnitTransform.Position += new Vector2(-9, 0);
            night.Run(1.1f);
            Assert.True(Taken() > 1.3f * covered);
        },
        [(3002, Divine)] = static night =>
        {
            var friend = Grass(night);
            Assert.Equal(.02f, friend.GetStat(RPGStatType.HpHealAllSource), .001f);
            // Makes 15 s since he came, just before new grass could grow at 16 s, so the bonus has
            // to be gone.
            night.Run(7);
            Assert.Equal(0, friend.GetStat(RPGStatType.HpHealAllSource));
        },
        [(3003, Rare)] = static night => Assert.True(Grown(night, RPGStatType.Attack, () => Hurt(night)) < .97f),
        [(3003, Unique)] = Cushion,
        [(3003, Divine)] = Refreshed,
        [(3004, Rare)] = static night => Assert.True(Grown(night, RPGStatType.Attack, () => Hurt(night)) < .97f),
        [(3004, Unique)] = Cushion,
        [(3004, Divine)] = Refreshed,
        [(3005, Rare)] = static night =>
        {
            // He cannot strike for the whole time, so what the foe loses comes from the mount.
            EffectInGameService.AddEffect(EffectFactory.Get(EffectID.Stun)!.SetDuration(60), night.Hero);
            Assert.True(night.Lost(() => night.Run(2)) > 0);
        },
        // 7 seconds until the last cloud, which stays for 3
        [(3005, Unique)] = static night => Assert.True(Grown(night, RPGStatType.Attack, () => night.Run(10.5f)) < .95f),
        [(3005, Divine)] = static night =>
        {
            night.Run(2);
            Assert.True(night.Has(EffectID.Slow));
        },
        [(3006, Rare)] = static night =>
        {
            var tower = BuildingService.buildingDict.Values.First(static one => one.Is(UnitTag.Tower));
            tower.buildingData.level = 1;
            night.Hero.UnitTransform.Position = tower.UnitTransform.Position;
            Assert.Equal(0, tower.GetStat(RPGStatType.ReductionAttackCooldown));
            // Placing the hero on the tower changes nothing by itself, which the 0 before shows.
            // The perk needs this moment to find him there.
            night.Run(1.1f);
            Assert.Equal(.12f, tower.GetStat(RPGStatType.ReductionAttackCooldown), .001f);
        },
        [(3006, Unique)] = static night => Assert.True(Grown(night, RPGStatType.Attack, () => EventGamePlayManager.Emit(EventName.GamePlay.BuildingDie, BattleManager.mainBuilding!)) > 1.1f),
        [(3006, Divine)] = static _ => Assert.Equal(.5f, BattleManager.mainBuilding!.GetStat(RPGStatType.ReductionAttackCooldown), .001f),
        [(3007, Rare)] = static night => Assert.InRange(night.Healed(() => night.BeHit(200)), 15, 80),
        // more than it took
        [(3007, Unique)] = static night =>
        {
            Hurt(night);
            // Tries up to sixty hits and stops at the first one that leaves him with more health
            // than before. He was hurt beforehand so that there is room for a gain.
            Assert.Contains(Enumerable.Range(0, 60), _ => Taken(night) < 0);
        },
        [(3007, Divine)] = static night => Assert.InRange(night.Healed(() => night.BeHit(200)), 150, 200),
        [(3009, Rare)] = static night => Assert.Equal(1, Spiders(night)),
        [(3009, Unique)] = static night =>
        {
            // Hides the Hurt of the class. Each unit is spawned where the first foe stands and
            // falls at once, leaving a puddle, and the loss is read from the foe with index 1.
            float Hurt(int puddles) => night.Lost(() =>
            {
                for (var i = 0; i < puddles; i++) BattleManager.SpawnAlly(21026, 1, night.Foes[0].UnitTransform.Position)!.HealthChange(-float.MaxValue);
                night.Run(9);
            }, 1);
            var one = Hurt(1);
            // Without this line the last comparison would also pass if puddles did nothing at all,
            // with 0 on both sides.
            Assert.True(one > 0);
            // nobody stands in two of them
            Assert.Equal(one, Hurt(2), .1f);
        },
        [(3009, Divine)] = static night => Assert.Equal(2, Spiders(night)),
        [(3011, Rare)] = static night =>
        {
            EffectInGameService.AddEffect(EffectFactory.Get(EffectID.Stun)!.SetDuration(60), night.Hero);
            Assert.True(night.Lost(() => night.Run(4)) > 0);
            Assert.Equal(3, Mosquitoes);
            // Now 9.5 s have passed since the start, and the three that were there after 4 s must
            // be gone.
            night.Run(5.5f);
            Assert.Equal(0, Mosquitoes);
        },
        // six of them are as many as count
        [(3011, Unique)] = static night =>
        {
            // Three kills give 1.06, so .02 each. Three more fill the six that count, and the
            // seventh leaves Attack as it is.
            Assert.Equal(1.06f, Grown(night, RPGStatType.Attack, () => night.Kill(3)), .001f);
            night.Kill(3);
            Assert.Equal(1, Grown(night, RPGStatType.Attack, () => night.Kill()), .001f);
        },
        [(3011, Divine)] = static night =>
        {
            Assert.Equal(5, Mosquitoes);
            Assert.True(night.Healed(() => night.Foes[3].HealthChange(-float.MaxValue)) > 0);
        },
    };

    /// <summary>
    /// Counted by their component in the trees of the scenes, not in BattleManager.allyList as the
    /// spiders are.
    /// </summary>
    static int Mosquitoes => Scenes.Roots.Sum(static root => root.GetAll<MosquitoMove>().Count);
}
