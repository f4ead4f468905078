/*
 * Maps each item and rarity of the mounts 3022 to 3032 to a check that PerkPromises takes from the
 * static Promises table. A check reads a stat, health, an effect or the list of allies, lets
 * something happen to the Wearing night, and reads again. Most stats are whole values here, so
 * they are compared as ratios or differences with a value read earlier or with a unit out of
 * reach. FallAndReturn, Friend and Ride set up the scenes and move the night's clock, so the order
 * of calls decides what a baseline contains.
 */
using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold.Tests;

/// <summary>What the text of each perk promises, seen in a night: mounts from the crab on.</summary>
public sealed class MountPerkFrom3022Tests : PerkPromises<MountPerkFrom3022Tests>, IPerkPromises
{
    static float Stat(Wearing night, RPGStatType stat) => night.Hero.GetStat(stat);

    /// <summary>He falls, and is back when his time has come.</summary>
    static void FallAndReturn(Wearing night)
    {
        night.Hero.HealthChange(-float.MaxValue);
        // The .2 s on top make sure that he is already back when the caller reads his stats.
        night.Run(night.Hero.GetStat(RPGStatType.RespawnCooldown) + .2f);
    }

    /// <summary>
    /// The offset is added to where the hero stands at that moment, so a check can place one friend
    /// within reach of a perk and another outside it. Each call costs .2 s.
    /// </summary>
    static TroopsDataContainer Friend(Wearing night, Vector2 away, int unit = 21001)
    {
        var friend = BattleManager.SpawnAlly(unit, 1, night.Hero.UnitTransform.Position + away)!;
        night.Run(.2f);
        return friend;
    }

    /// <summary>
    /// Counted afresh at each read, so it shows those in the list now and not how many have ever
    /// come.
    /// </summary>
    static int Blobs => BattleManager.allyList.Count(static one => one.UnitId == 21025);

    /// <summary>As if nobody were near whom he could hit.</summary>
    static void Ride(Wearing night, float seconds, bool stands = false)
    {
        // Goes in steps of a sixtieth of a second, and tells the observer before each step that he
        // moves or stands. One signal at the start would not do if the night itself reports
        // something else in between.
        for (var left = seconds; left > 0; left -= 1 / 60f)
        {
            if (stands) night.Hero.Observer.Idle();
            else night.Hero.Observer.Move(null);
            night.Run(1 / 60f);
        }
    }

    /// <summary>
    /// Index initialisers again: a pair entered twice would keep only the later check, without an
    /// error.
    /// </summary>
    public static Dictionary<(int Item, Rarity Rarity), Action<Wearing>> Promises { get; } = new()
    {
        [(3022, Rare)] = static night => Assert.Equal((.1f, .1f), (Stat(night, RPGStatType.MeleeResistance), Stat(night, RPGStatType.RangeResistance))),
        // the tentacles of the hook, which he wears too
        [(3022, Unique)] = static night => Assert.Equal(.05f, night.Hero.Observer.GetPerkDataDeliveryData(UnitEventName.Perk3022Unique).a),
        // once every 1.5 s, and not again in the night in which he fell
        [(3022, Divine)] = static night =>
        {
            var before = night.Hero.MaxHealth;
            // However many strikes land in this moment, MaxHealth grows by one step of .8 times
            // his Attack. After the fall it is back at the start, and a new strike must not raise
            // it.
            night.Strike(3);
            Assert.Equal(.8f * Stat(night, RPGStatType.Attack), night.Hero.MaxHealth - before, .5f);
            FallAndReturn(night);
            night.Strike();
            Assert.Equal(before, night.Hero.MaxHealth, .5f);
        },
        [(3024, Rare)] = static night =>
        {
            var before = night.Hero.MaxHealth;
            FallAndReturn(night);
            // The bonus grows from 10 % to 20 % with the fall. With a base of 100 that is 120
            // against 110.
            Assert.Equal(1.2f / 1.1f, night.Hero.MaxHealth / before, .001f);
        },
        // once, and again after a pause
        [(3024, Unique)] = static night =>
        {
            void Fall()
            {
                night.Hero.HealthChange(-float.MaxValue);
                // Much shorter than a respawn, so whoever stands after it was saved by the perk
                // and did not simply come back.
                night.Run(.2f);
            }
            Fall();
            Assert.False(BattleManager.IsDie(night.Hero));
            var before = night.Hero.CurrentHealth;
            // The hit must take nothing while the rescue still protects him. After 3.2 s the same
            // kind of hit hurts again.
            night.BeHit();
            Assert.Equal(before, night.Hero.CurrentHealth);
            night.Run(3.2f);
            night.BeHit();
            Assert.True(night.Hero.CurrentHealth < before);
            // The rescue is spent, so this fall counts. He returns within the 15 s, and the next
            // fall finds the rescue ready once more.
            Fall();
            Assert.True(BattleManager.IsDie(night.Hero));
            night.Run(15);
            Assert.False(BattleManager.IsDie(night.Hero));
            Fall();
            Assert.False(BattleManager.IsDie(night.Hero));
        },
        [(3024, Divine)] = static night => Assert.True(night.Lost(() => FallAndReturn(night)) > .3f * night.Hero.MaxHealth),
        [(3025, Rare)] = static night =>
        {
            // Both are the same kind of unit at the same level, so their ratio holds just the
            // bonus for being near.
            var (near, far) = (Friend(night, -Vector2.UnitX), Friend(night, new(-9, 0)));
            Assert.Equal(1.03f, near.GetStat(RPGStatType.MeleeDamage) / far.GetStat(RPGStatType.MeleeDamage), .001f);
        },
        [(3025, Unique)] = static night => Assert.Equal(.85f, night.Foes[0].GetStat(RPGStatType.MeleeDamage) / night.Foe(new(9, 0)).GetStat(RPGStatType.MeleeDamage), .001f),
        [(3025, Divine)] = static night =>
        {
            night.BeHit(60);
            Assert.True(night.Has(EffectID.Fear));
        },
        [(3028, Rare)] = static night =>
        {
            night.Run(20.2f);
            Assert.Equal(1, Blobs);
        },
        [(3028, Unique)] = static night =>
        {
            for (var i = 0; i < 100; i++) night.Hero.Observer.Emit(UnitEventName.DoAttack);
            // Only a range is asked for: at least one blob, but far from one for each of the
            // hundred attacks.
            Assert.InRange(Blobs, 1, 20);
        },
        // six of them are more than count
        [(3028, Divine)] = static night =>
        {
            var before = Stat(night, RPGStatType.Attack);
            // They are placed on his own spot, so distance cannot keep any of them from counting.
            for (var i = 0; i < 6; i++) Friend(night, Vector2.Zero, 21025);
            Assert.Equal(1.3f, Stat(night, RPGStatType.Attack) / before, .05f);
        },
        [(3030, Rare)] = static night =>
        {
            var early = Friend(night, new(-9, 0));
            // He was placed nine units away, so to stand within two after .2 s he must have been
            // brought to the hero.
            Assert.True(Vector2.Distance(early.UnitTransform.Position, night.Hero.UnitTransform.Position) < 2);
            // Read while the early strength is still there. After 12 s it has worn off, and the
            // first value is 1.4 times the second.
            var strength = early.GetStat(RPGStatType.MeleeDamage);
            night.Run(12);
            Assert.Equal(1.4f, strength / early.GetStat(RPGStatType.MeleeDamage), .001f);
        },
        [(3030, Unique)] = static night =>
        {
            night.BeHit(60);
            Assert.True(night.Has(EffectID.InvincibleShield, night.Hero));
            night.Run(2);
            Assert.False(night.Has(EffectID.InvincibleShield, night.Hero));
        },
        [(3030, Divine)] = static night =>
        {
            var from = night.Foes[0].UnitTransform.Position;
            // The spawn is reported by hand while the foe stands at the noted spot. He is then
            // moved three units, and the hits must send him back to within .1 of it.
            EventGamePlayManager.Emit(EventName.GamePlay.EnemySpawn, night.Foes[0]);
            night.Run(.1f);
            night.Foes[0].UnitTransform.Position += new Vector2(3, 0);
            Assert.True(night.Lost(() => night.BeHit(200)) > 0);
            night.Run(.1f);
            Assert.True(Vector2.Distance(from, night.Foes[0].UnitTransform.Position) < .1f);
        },
        [(3032, Rare)] = static night =>
        {
            var before = Stat(night, RPGStatType.MoveSpeed);
            Ride(night, 5);
            Assert.True(Stat(night, RPGStatType.MoveSpeed) > 1.2f * before);
            // A little over a second of standing must take away all the speed that 5 s of riding
            // have built up.
            Ride(night, 1.1f, stands: true);
            Assert.Equal(before, Stat(night, RPGStatType.MoveSpeed), .001f);
        },
        [(3032, Unique)] = static night =>
        {
            night.Run(1);
            Assert.True(night.Has(EffectID.Slow));
        },
        [(3032, Divine)] = static night =>
        {
            // The tuple is filled from left to right, so Attack is read after the friend has come,
            // and his presence is already part of the baseline.
            var (friend, before) = (Friend(night, -Vector2.UnitX), Stat(night, RPGStatType.Attack));
            night.Run(1);
            Assert.Contains(friend.Stats!.GetStatModifiers(RPGStatType.MoveSpeed), static bonus => bonus.Source is PerkBase);
            Ride(night, 5);
            Assert.Equal(1.3f, Stat(night, RPGStatType.Attack) / before, .05f);
        },
    };
}
