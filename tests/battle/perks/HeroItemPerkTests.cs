/*
 * Keeps one check per item and rarity in the static Promises table, which the base class
 * PerkPromises is given as its source. Each check receives a Wearing night, notes a value, brings
 * about a cause (time with Run, a blow, a death, an observer event sent by hand) and compares
 * stats, effects, health or BattleManager.allyList afterwards. Given picks out the modifiers whose
 * source is a PerkBase, so base values and other bonuses stay out of those sums. The helpers at
 * the end set up common scenes, and several of them move the night's clock themselves. Within a
 * check the order counts, since a starting value has to be read before its cause.
 */
using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold.Tests;

/// <summary>What the text of each perk promises, seen in a night. The item has just that rarity, so the perks below it are at work too.</summary>
public sealed class HeroItemPerkTests : PerkPromises<HeroItemPerkTests>, IPerkPromises
{
    /// <summary>
    /// The key is the pair of item number and rarity, and the value is run against a night. The
    /// entries use index initialisers, so a second entry with the same pair would silently replace
    /// the first instead of throwing.
    /// </summary>
    public static Dictionary<(int Item, Rarity Rarity), Action<Wearing>> Promises { get; } = new()
    {
        // every 10 s for 4 s
        [(4000, Rare)] = static night =>
        {
            var friend = Friend(night);
            // Both values are taken before the first interval has passed. The last comparison is
            // an exact one, so the bonus has to vanish without a trace.
            var (hero, soldier) = (night.Hero.GetStat(RPGStatType.AttackSpeed), friend.GetStat(RPGStatType.AttackSpeed));
            // At 10.2 s the bonus has just begun. The 5 s further on lead to 15.2 s, which is
            // after its end at 14 s and before the next start at 20 s.
            night.Run(10.2f);
            Assert.True(night.Hero.GetStat(RPGStatType.AttackSpeed) > hero && friend.GetStat(RPGStatType.AttackSpeed) > soldier);
            night.Run(5);
            Assert.Equal((hero, soldier), (night.Hero.GetStat(RPGStatType.AttackSpeed), friend.GetStat(RPGStatType.AttackSpeed)));
            // also when he has fallen and is back
            night.Hero.HealthChange(-float.MaxValue);
            // Waits out the respawn and then one more interval of 10 s, with .2 s to spare, so
            // that the look falls inside the 4 s of the bonus.
            night.Run(night.Hero.GetStat(RPGStatType.RespawnCooldown) + 10.2f);
            Assert.True(night.Hero.GetStat(RPGStatType.AttackSpeed) > hero);
        },
        [(4000, Unique)] = static night => Assert.Equal((.25f, .25f), (Friend(night).GetStat(RPGStatType.MeleeResistance), Friend(night).GetStat(RPGStatType.RangeResistance))),
        [(4000, Divine)] = static night =>
        {
            // Read before a friend is there, because the perks below may already give Attack. The
            // friend adds .03 to it, and his death takes just that away again.
            var before = Given(night, RPGStatType.Attack);
            var friend = Friend(night);
            Assert.Equal(.03f, Given(night, RPGStatType.Attack) - before, .001f);
            // A loss of float.MaxValue is more than any health, so this is how a unit is felled at
            // once, whatever it has left.
            friend.HealthChange(-float.MaxValue);
            night.Run(3);
            Assert.Equal(before, Given(night, RPGStatType.Attack), .001f);
        },
        [(4001, Rare)] = static night =>
        {
            // The counter is a running total, so what was there before the end of the night has to
            // be taken off.
            var (earned, told) = (EconomyInGameService.coinGainInGamePlay, 0f);
            night.EndNight();
            told = EconomyInGameService.coinGainInGamePlay - earned;
            Assert.True(told >= 1);
        },
        // the battle begins with some silver
        [(4001, Unique)] = static night =>
        {
            var friend = Friend(night);
            Assert.True(Given(night, RPGStatType.Attack) > .08f);
            Assert.Contains(friend.Stats!.GetStatModifiers(RPGStatType.MeleeDamage), static bonus => bonus.Source is PerkBase);
            // The bonus depends on how near he stands. Nine units further off it must be gone, and
            // the .1 s gives the perk time to notice.
            friend.UnitTransform.Position += new Vector2(-9, 0);
            night.Run(.1f);
            Assert.DoesNotContain(friend.Stats!.GetStatModifiers(RPGStatType.MeleeDamage), static bonus => bonus.Source is PerkBase);
        },
        [(4001, Divine)] = static night =>
        {
            EconomyInGameService.SetCoin(5);
            Assert.True(night.Healed(() => night.Run(5.2f)) > 0);
        },
        // two at most, one every 15 s
        [(4002, Rare)] = static night =>
        {
            // Intervals of 15 s end at 15, 30 and 45 s, so without the limit of two there would be
            // three by now.
            night.Run(47);
            Assert.Equal(2, BattleManager.allyList.Count(static one => one.UnitId == 21022));
        },
        [(4002, Unique)] = static night =>
        {
            // One unit of this kind brings no healing at all, the second one switches it on. The
            // whole check takes about 4.2 s, well short of the 15 s of the perk below, so its
            // timer adds none in between.
            Friend(night, 21022);
            Assert.Equal(0, night.Healed(() => night.Run(2)));
            Friend(night, 21022);
            Assert.True(night.Healed(() => night.Run(2)) > 0);
        },
        [(4002, Divine)] = static night =>
        {
            // At one every 15 s, 62 s bring four. That shows the limit of two no longer holds, but
            // not where a higher limit would lie.
            night.Run(62);
            Assert.Equal(4, BattleManager.allyList.Count(static one => one.UnitId == 21022));
        },
        [(4003, Rare)] = static _ => Assert.Single(BattleManager.allyList, static one => one.UnitId == 21003),
        [(4003, Unique)] = static night =>
        {
            // Three kills give .15, which is .05 each. After nine the sum would be .45, so the .3
            // is the cap.
            night.Kill(3);
            Assert.Equal(.15f, Given(night, RPGStatType.AttackSpeed), .001f);
            night.Kill(6);
            Assert.Equal(.3f, Given(night, RPGStatType.AttackSpeed), .001f);
        },
        [(4003, Divine)] = static night =>
        {
            var friend = Friend(night);
            // He is read before the kills, so the ratio holds only what they add: two kills at .05
            // make 1.1.
            var before = friend.GetStat(RPGStatType.AttackSpeed);
            night.Kill(2);
            Assert.Equal(1.1f, friend.GetStat(RPGStatType.AttackSpeed) / before, .001f);
        },
        [(4004, Rare)] = static _ => Assert.Single(BattleManager.allyList, static one => one.UnitId == 21001),
        [(4004, Unique)] = static night =>
        {
            // Has to come before Friend, which puts a third unit into the same list.
            Assert.Equal(2, BattleManager.allyList.Count);
            var friend = Friend(night);
            Assert.All((RPGStatType[])[RPGStatType.MoveSpeed, RPGStatType.MeleeDamage], stat => Assert.Contains(friend.Stats!.GetStatModifiers(stat), static bonus => bonus.Source is PerkBase));
        },
        // and one more after 20 enemies
        [(4004, Divine)] = static night =>
        {
            Assert.Equal(3, BattleManager.allyList.Count);
            // Nothing has been spawned by hand here, so the first in the list is one that the
            // perks brought.
            Assert.Equal(.1f, BattleManager.allyList[0].GetStat(RPGStatType.RangeResistance), .001f);
            night.Kill(20);
            // The unit for the twenty kills is given a second to appear before the list is counted
            // again.
            night.Run(1);
            Assert.Equal(4, BattleManager.allyList.Count);
        },
        // two at most, for 6 s
        [(4005, Rare)] = static night =>
        {
            // Three kills would bring three, and two is the limit. The 8 s afterwards are longer
            // than the 6 s they last.
            night.Kill(3);
            Assert.Equal(2, BattleManager.allyList.Count);
            night.Run(8);
            Assert.Empty(BattleManager.allyList);
        },
        [(4005, Unique)] = static night =>
        {
            // Two kills give .1 together. After 8 s, when what they raised is gone, Attack must be
            // back where it was, so the gain does not last for the night.
            var before = Given(night, RPGStatType.Attack);
            night.Kill(2);
            Assert.Equal(.1f, Given(night, RPGStatType.Attack) - before, .001f);
            night.Run(8);
            Assert.Equal(before, Given(night, RPGStatType.Attack), .001f);
        },
        [(4005, Divine)] = static night =>
        {
            // Five kills and four units: the limit of the Rare perk has risen from two to four.
            night.Kill(5);
            Assert.Equal(4, BattleManager.allyList.Count);
            var (bones, speed) = (BattleManager.allyList[0], night.Hero.GetStat(RPGStatType.MoveSpeed));
            var before = bones.GetStat(RPGStatType.AttackSpeed);
            // The event is sent by hand, so no real skill is cast. Both speeds have to be read
            // before it, as the bonus is there at once, without any time run.
            night.Hero.Observer.Emit(UnitEventName.ActiveSkillSuccess, new(null, null));
            Assert.Equal(1.5f, bones.GetStat(RPGStatType.AttackSpeed) / before, .001f);
            Assert.True(night.Hero.GetStat(RPGStatType.MoveSpeed) > speed);
        },
        [(4006, Rare)] = static night =>
        {
            Assert.Equal(2, BattleManager.allyList.Count);
            var bites = 0;
            foreach (var spider in BattleManager.allyList) spider.Observer.Listen(UnitEventName.AttackTarget, _ => bites++);
            // also into a fight that is as far off as he shoots
            BattleManager.BattleCustom.HeroCanMove = false;
            // With HeroCanMove off he stays where he is put, 4.5 units further back. A bite then
            // means that a spider has crossed the gap without him.
            night.Hero.UnitTransform.Position -= new Vector2(4.5f, 0);
            night.Run(6);
            Assert.True(bites > 0);
            night.EndNight();
            Assert.Empty(BattleManager.allyList);
        },
        [(4006, Unique)] = static night =>
        {
            // The two spirits of the start give .1, which is .05 each. With four more the six
            // would make .3, so .2 is the cap.
            Assert.Equal(.1f, Given(night, RPGStatType.AttackSpeed), .001f);
            for (var i = 0; i < 4; i++) Friend(night, 21026);
            Assert.Equal(.2f, Given(night, RPGStatType.AttackSpeed), .001f);
        },
        [(4006, Divine)] = static night =>
        {
            night.Kill(40);
            Assert.Contains(BattleManager.allyList, static one => one.UnitId == 21026);
        },
        [(4008, Rare)] = static night =>
        {
            // The blow of another kind has to come first. After the normal one the foe burns
            // already, and the check could no longer tell them apart.
            night.Strike(kind: AttackType.Other);
            Assert.False(night.Has(EffectID.Burning));
            night.Strike();
            Assert.True(night.Has(EffectID.Burning));
        },
        [(4008, Unique)] = static night => Assert.Equal(1, Friend(night, 22001).GetStat(RPGStatType.BuildingTargetCount)),
        [(4008, Divine)] = static night =>
        {
            var friend = Friend(night, 22001);
            Assert.Equal(2, friend.GetStat(RPGStatType.BuildingTargetCount));
            // The damage is dealt in the soldier's name, so the fire on this foe shows that his
            // hits burn too, and not only the hero's.
            BattleManager.TakeDamage(friend, night.Foes[3]);
            Assert.True(night.Has(EffectID.Burning, night.Foes[3]));
        },
        // he sends nobody himself
        [(4010, Rare)] = static night => Assert.True(night.Healed(() =>
        {
            // The foe falls by a plain loss of health inside the measured action, so no blow of
            // the hero is needed for the healing.
            night.Foes[3].HealthChange(-float.MaxValue);
            night.Run(1);
        }) > 0),
        [(4010, Unique)] = static night =>
        {
            var before = Given(night, RPGStatType.Attack);
            // He keeps 65 % of his health, and Attack rises by .15 at once, with no time run.
            // Given a whole MaxHealth back, he loses the bonus just as quickly.
            night.Hero.HealthChange(-.35f * night.Hero.MaxHealth);
            Assert.Equal(.15f, Given(night, RPGStatType.Attack) - before, .001f);
            night.Hero.HealthChange(night.Hero.MaxHealth);
            Assert.Equal(before, Given(night, RPGStatType.Attack), .001f);
        },
        [(4010, Divine)] = static night =>
        {
            var friend = Friend(night);
            Assert.Contains(friend.Stats!.GetStatModifiers(RPGStatType.Health), static bonus => bonus.Source is PerkBase);
            Assert.True(night.Healed(() => night.Run(3.2f)) > 0);
        },
        // once a night
        [(4011, Rare)] = static night =>
        {
            // With half his health left nothing happens, with 30 % left the fear comes, so the
            // threshold lies between the two.
            night.Hero.HealthChange(-.5f * night.Hero.MaxHealth);
            Assert.False(night.Has(EffectID.Fear));
            night.Hero.HealthChange(-.2f * night.Hero.MaxHealth);
            night.Run(.2f);
            Assert.True(night.Has(EffectID.Fear));
            Assert.Equal(.3f, Given(night, RPGStatType.AttackSpeed), .001f);
            night.Run(7);
            // He loses health once more while far below the threshold. Fear and bonus from the
            // first time have run out in the 7 s, so a second release would show here.
            night.Hero.HealthChange(-.1f * night.Hero.MaxHealth);
            night.Run(.2f);
            Assert.False(night.Has(EffectID.Fear));
            Assert.Equal(0, Given(night, RPGStatType.AttackSpeed));
        },
        [(4011, Unique)] = static night =>
        {
            // What one strike takes. The ratio further down relies on strikes that are alike
            // whenever nothing else has changed.
            float Hit() => night.Lost(() => night.Strike());
            var calm = Hit();
            EffectInGameService.AddEffect(EffectFactory.Get(EffectID.Fear)!.SetDuration(1), night.Foes[0]);
            Assert.Equal(1.7f, Hit() / calm, .01f);
            // The fear was set to 1 s, so it is over now. The strike must be as weak as the first,
            // which ties the bonus to the fear and not to the number of blows.
            night.Run(1.2f);
            Assert.Equal(calm, Hit(), .01f);
        },
        [(4011, Divine)] = static night =>
        {
            var before = Given(night, RPGStatType.Attack);
            // Each friend falls right after he was placed, and Friend runs .1 s every time. The
            // check asks for more than .3 in all, not for an exact sum.
            for (var i = 0; i < 10; i++) Friend(night).HealthChange(-float.MaxValue);
            night.Run(3);
            Assert.True(Given(night, RPGStatType.Attack) - before > .3f);
        },
        // every 20 s a new one, with 30 % of his strength
        [(4013, Rare)] = static night =>
        {
            night.Run(.2f);
            // Assert.Single hands back the one element, so it both counts the allies and gives the
            // copy to compare with later.
            var copy = Assert.Single(BattleManager.allyList);
            Assert.Equal(.3f * night.Hero.MaxHealth, copy.MaxHealth, 1f);
            Assert.Equal(.3f * night.Hero.GetStat(RPGStatType.Attack), copy.GetStat(RPGStatType.MeleeDamage), .1f);
            night.Run(22);
            // One ally, and not the same object: the old copy has left and a new one has taken its
            // place. Two side by side would fail in Assert.Single.
            Assert.NotSame(copy, Assert.Single(BattleManager.allyList));
            night.EndNight();
            Assert.Empty(BattleManager.allyList);
        },
        [(4013, Unique)] = static night => Assert.True(night.Healed(() =>
        {
            BattleManager.allyList[0].HealthChange(-float.MaxValue);
            night.Run(2);
        }) > 0),
        [(4013, Divine)] = static night =>
        {
            Assert.Equal(2, BattleManager.allyList.Count);
            Assert.Equal(.1f, Given(night, RPGStatType.ReductionActiveCooldown), .001f);
            var skills = 0;
            // The listeners have to be in place before the cast. Each of the two copies then
            // answers it once, which makes two.
            foreach (var copy in BattleManager.allyList) copy.Observer.Listen(UnitEventName.ActiveSkillSuccess, () => skills++);
            night.Cast();
            night.Run(1);
            Assert.Equal(2, skills);
        },
        [(4014, Rare)] = static night =>
        {
            // With 35 % missing he gets .18, and with 25 % missing the Divine check finds .12, so
            // each full tenth of missing health counts .06.
            night.Hero.HealthChange(-.35f * night.Hero.MaxHealth);
            Assert.Equal(.18f, Given(night, RPGStatType.Attack), .001f);
            // Stunned foes cannot hurt him, so his health would change only by healing. The exact
            // comparison after 8 s shows that there is none.
            foreach (var foe in night.Foes) Hold(foe);
            var health = night.Hero.CurrentHealth;
            night.Run(8);
            Assert.Equal(health, night.Hero.CurrentHealth);
        },
        [(4014, Unique)] = static night => Assert.Equal(.2f, Given(night, RPGStatType.Health), .001f),
        // up to 100 %
        [(4014, Divine)] = static night =>
        {
            var before = Given(night, RPGStatType.Attack);
            for (var i = 1; i <= 3; i++)
            {
                // Each fall adds .5 up to 1: the rounds expect .5, then 1, and the third still 1
                // instead of 1.5. The .2 taken off Health is the share of the Unique perk.
                night.Hero.HealthChange(-float.MaxValue);
                night.Run(night.Hero.GetStat(RPGStatType.RespawnCooldown) + .2f);
                Assert.Equal(MathF.Min(1, .5f * i), Given(night, RPGStatType.Attack) - before, .001f);
                Assert.Equal(MathF.Min(1, .5f * i), Given(night, RPGStatType.Health) - .2f, .001f);
            }
            // and the perks below work again
            night.Hero.HealthChange(-.25f * night.Hero.MaxHealth);
            // The 1 is what the falls have gathered, and .12 comes from the two full tenths in the
            // 25 % he has lost.
            Assert.Equal(1.12f, Given(night, RPGStatType.Attack) - before, .001f);
        },
        [(4017, Rare)] = static night => Swings(night, RPGStatType.Attack, .02f, .1f),
        [(4017, Unique)] = static night => Swings(night, RPGStatType.AttackSpeed, .04f, .25f),
        [(4017, Divine)] = static night =>
        {
            // Stunned, he makes no swings of his own, and 3.2 s end what earlier ones have built
            // up. Only then is the plain hit measured.
            Hold(night.Hero);
            night.Run(3.2f);
            float Hit() => night.Lost(() => night.Strike());
            var alone = Hit();
            // Seven is the smallest count that fills both perks below: 7 * .04 is .28 against a
            // cap of .25, and the steps of .02 reach .1 after five.
            Swing(night, 7);
            Assert.True(Hit() > alone + .3f * night.Hero.GetStat(RPGStatType.Attack) - .1f);
            night.Run(3.2f);
            Assert.Equal(alone, Hit(), .01f);
        },
        // he wears three things, two of them Common
        [(4018, Rare)] = static night => Assert.Equal(.03f, Given(night, RPGStatType.Health), .001f),
        [(4018, Unique)] = static night => Assert.Equal(.025f + .08f, Given(night, RPGStatType.Attack), .001f),
        [(4019, Rare)] = static night =>
        {
            Assert.Equal(.06f, Given(night, RPGStatType.Health), .001f);
            Assert.Equal((.06f, .06f), (night.Hero.GetStat(RPGStatType.MeleeResistance), night.Hero.GetStat(RPGStatType.RangeResistance)));
        },
        [(4019, Unique)] = static night =>
        {
            night.BeHit(60);
            Assert.All(Enumerable.Range(0, 4), foe => Assert.True(night.Lost(foe) > 0));
        },
        // the first and three more
        [(4019, Divine)] = static night =>
        {
            // The fifth foe has to be there before the blows so that the limit can show: numbers 0
            // to 3 are hurt, number 4 is not.
            night.Foe(new(9, 0));
            night.Strike(60);
            Assert.All(Enumerable.Range(0, 4), foe => Assert.True(night.Lost(foe) > 0));
            Assert.Equal(0, night.Lost(4));
        },
        [(4021, Rare)] = static night => Assert.Equal(.1f * night.Hero.GetStat(RPGStatType.Attack), night.Lost(() => night.BeHit()), .1f),
        [(4021, Unique)] = static night =>
        {
            // The foe who hits him is the one slowed, to .8 of this speed. After 3.2 s the exact
            // old value must be back.
            var before = night.Foes[0].GetStat(RPGStatType.AttackSpeed);
            night.BeHit();
            Assert.Equal(.8f, night.Foes[0].GetStat(RPGStatType.AttackSpeed) / before, .001f);
            Assert.True(night.Has(EffectID.Slow));
            night.Run(3.2f);
            Assert.Equal(before, night.Foes[0].GetStat(RPGStatType.AttackSpeed));
            Assert.False(night.Has(EffectID.Slow));
        },
        [(4021, Divine)] = static night => Assert.All(night.Foes, static foe => Assert.Contains(foe.Stats!.GetStatModifiers(RPGStatType.MeleeDamage), static bonus => bonus.Value == -.1f)),
        // one every 15 s, for 6 s
        [(4022, Rare)] = static night =>
        {
            // A stunned hero deals no blows, so they cannot be mistaken for the work of the perk.
            Hold(night.Hero);
            // Stops just before the 15 s are up, and what the foes have lost so far is the
            // baseline. The next 6 s then cover the time from 15 to 20.6 s. The loss is summed
            // over the foes, since it does not matter which one is hit.
            night.Run(14.6f);
            var lost = night.Foes.Sum(static foe => foe.MaxHealth - foe.CurrentHealth);
            night.Run(6);
            Assert.True(night.Foes.Sum(static foe => foe.MaxHealth - foe.CurrentHealth) > lost);
        },
        [(4022, Unique)] = static night =>
        {
            Hold(night.Hero);
            Assert.True(night.Lost(() => { night.BeHit(60); night.Run(4); }) > 0);
        },
        // 15 % as long as one stands
        [(4022, Divine)] = static night =>
        {
            var before = Given(night, RPGStatType.Attack);
            // The first one has stood for .2 s now. The bound is .149 instead of .15 to leave room
            // for rounding.
            night.Run(15.2f);
            Assert.True(Given(night, RPGStatType.Attack) >= before + .149f);
            Hold(night.Foes[0]);
            Hold(night.Foes[1]);
            Hold(night.Foes[2]);
            Hold(night.Foes[3]);
            // Leads to 23.7 s, after the end at 21 s and before the next one at 30 s, the only
            // stretch in which the bonus can be seen to be gone.
            night.Run(8.5f);
            Assert.Equal(before, Given(night, RPGStatType.Attack), .001f);
        },
        [(4024, Rare)] = static night => Assert.Equal(3, Fires(night)),
        [(4024, Unique)] = static night =>
        {
            var friend = Friend(night, 22001);
            BattleManager.TakeDamage(friend, night.Foes[3]);
            Assert.True(night.Has(EffectID.Burning, night.Foes[3]));
        },
        // 30 % more damage, five times
        [(4024, Divine)] = static night => Assert.Equal(5 * 1.3f, Fires(night), .01f),
        [(4025, Rare)] = static night => Assert.Equal(50, night.Lost(() => BreakShield(night)), .1f),
        // once in 15 s
        [(4025, Unique)] = static night =>
        {
            BreakShield(night);
            Assert.True(night.Has(EffectID.InvincibleShield2, night.Hero));
            // The second break comes 3.4 s after the first, far inside the 15 s. The protection of
            // the first has to be over by then as well, or it would be found here.
            night.Run(3);
            BreakShield(night);
            Assert.False(night.Has(EffectID.InvincibleShield2, night.Hero));
        },
        [(4025, Divine)] = static night =>
        {
            BreakShield(night);
            Assert.Single(BattleManager.allyList, static one => one.UnitId == 21025);
        },
        // he stands among four of them
        [(4028, Rare)] = static night =>
        {
            // Four foes give .08, so .02 each. With one moved nine units away, three are left and
            // .06 remains.
            Assert.Equal(.08f, Given(night, RPGStatType.Attack), .001f);
            night.Foes[0].UnitTransform.Position += new Vector2(9, 0);
            night.Run(.1f);
            Assert.Equal(.06f, Given(night, RPGStatType.Attack), .001f);
            night.Kill(2);
            night.Run(1);
            Assert.Equal(.06f, Given(night, RPGStatType.Attack), .001f);
        },
        [(4028, Unique)] = static night => Assert.Equal((2, .4f), (Given(night, RPGStatType.CritChance), Given(night, RPGStatType.CritDamage))),
        [(4028, Divine)] = static night =>
        {
            // The order makes the point: a plain strike, a stronger one after he was hit, and a
            // plain one again, because a single strike uses the bonus up.
            var plain = night.Lost(() => night.Strike());
            night.BeHit(20);
            Assert.True(night.Lost(() => night.Strike()) > plain);
            Assert.Equal(plain, night.Lost(() => night.Strike()), .1f);
        },
        [(4030, Rare)] = static night =>
        {
            night.Run(30.1f);
            Assert.Equal(.18f, Given(night, RPGStatType.Health), .001f);
        },
        [(4030, Unique)] = static night =>
        {
            var before = Given(night, RPGStatType.Attack);
            night.Run(20.1f);
            Assert.Equal(.1f, Given(night, RPGStatType.Attack) - before, .001f);
        },
        [(4030, Divine)] = static night =>
        {
            var before = Given(night, RPGStatType.Attack);
            night.NextNight();
            Assert.Equal(.04f, Given(night, RPGStatType.Attack) - before, .001f);
        },
        [(4032, Rare)] = static night =>
        {
            // Has to be struck before the foe is slowed. The slow is put on by hand, so the 15 %
            // can only be tied to the state of the foe.
            var plain = night.Lost(() => night.Strike());
            EffectInGameService.AddEffect(EffectFactory.Get(EffectID.Slow)!.SetData(RPGStatType.Slow, RPGStatModType.BasePercent, -.1f, 9, night.Hero), night.Foes[0]);
            Assert.Equal(1.15f, night.Lost(() => night.Strike()) / plain, .01f);
        },
        // whatever is inside, the box alone does something to those around him
        [(4032, Unique)] = static night =>
        {
            night.Kill(40);
            Assert.True(night.Lost(() => night.Run(1), 3) > 0);
        },
        [(4032, Divine)] = static night =>
        {
            var landed = 0;
            night.Hero.Observer.Listen(UnitEventName.Perk4032DivineActive, _ => landed++);
            night.Hero.Observer.Emit(UnitEventName.ActiveSkillSuccess, new(null, null));
            // Long enough for a landing. Exactly one is expected, so a perk that goes on repeating
            // after a single cast would fail as well.
            night.Run(12);
            Assert.Equal(1, landed);
        },
    };

    /// <summary>His weapon sets a foe on fire eight times: how many fires burn then.</summary>
    static float Fires(Wearing night)
    {
        // He is stunned, so that what the foe loses comes from the fires and not from his weapon.
        Hold(night.Hero);
        night.Run(1);
        var fire = EffectFactory.Get(EffectID.Burning)!.SetValue(100, 8, night.Hero);
        for (var i = 0; i < 8; i++) EffectInGameService.AddEffect(fire, night.Foes[0]);
        // Each fire has a value of 100, so the loss divided by 100 gives their number. Three that
        // burn take 300 and give 3. Five with 30 % more take 650 and give 6.5. The eight that are
        // put on lie above both limits.
        return night.Lost(() => night.Run(1.5f)) / 100;
    }

    /// <summary>A shield of 100 that he had is used up.</summary>
    static void BreakShield(Wearing night)
    {
        Hold(night.Hero);
        night.Run(.2f);
        EffectInGameService.AddEffect(EffectFactory.Get(EffectID.Shield)!.SetValue(100, 60), night.Hero);
        // The damage is twice the shield, so it is used up for certain. The .2 s afterwards let
        // the perks answer before the caller looks.
        BattleManager.TakeDamageRaw(200, night.Hero);
        night.Run(.2f);
    }

    /// <summary>He does nothing by himself.</summary>
    static void Hold(UnitBattleInterface unit) => EffectInGameService.AddEffect(EffectFactory.Get(EffectID.Stun)!.SetDuration(60), unit);

    /// <summary>The hero attacks, and hits nobody.</summary>
    static void Swing(Wearing night, int times) { for (var i = 0; i < times; i++) night.Hero.Observer.Emit(UnitEventName.DoAttack); }

    /// <summary>Each attack adds a step, up to a cap, and a pause ends it.</summary>
    static void Swings(Wearing night, RPGStatType stat, float step, float cap)
    {
        // Stun and pause clear the steps of earlier swings, and no swing of his own can slip in
        // while they are counted.
        Hold(night.Hero);
        night.Run(3.2f);
        var before = Given(night, stat);
        Swing(night, 2);
        Assert.Equal(2 * step, Given(night, stat) - before, .001f);
        // Makes eleven swings in all, more than either caller needs: 11 * .02 is .22 against .1,
        // and 11 * .04 is .44 against .25.
        Swing(night, 9);
        Assert.Equal(cap, Given(night, stat) - before, .001f);
        night.Run(3.2f);
        Assert.Equal(before, Given(night, stat), .001f);
    }

    /// <summary>A soldier beside the hero.</summary>
    static TroopsDataContainer Friend(Wearing night, int unit = 21001)
    {
        var friend = BattleManager.SpawnAlly(unit, 1, night.Hero.UnitTransform.Position - Vector2.UnitX)!;
        // Perks that look at who is near need a moment to notice him. Each call therefore moves
        // the night on by .1 s, which counts in checks with tight times.
        night.Run(.1f);
        return friend;
    }

    /// <summary>The part that perks add to a stat of the hero.</summary>
    static float Given(Wearing night, RPGStatType stat) => night.Hero.Stats!.GetStatModifiers(stat).Where(static bonus => bonus.Source is PerkBase).Sum(static bonus => bonus.Value);
}
