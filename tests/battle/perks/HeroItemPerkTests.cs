using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold.Tests;

/// <summary>What the text of each perk promises, seen in a night. The item has just that rarity, so the perks below it are at work too.</summary>
public sealed class HeroItemPerkTests : PerkPromises<HeroItemPerkTests>, IPerkPromises
{
    public static Dictionary<(int Item, Rarity Rarity), Action<Wearing>> Promises { get; } = new()
    {
        // every 10 s for 4 s
        [(4000, Rare)] = static night =>
        {
            var friend = Friend(night);
            var (hero, soldier) = (night.Hero.GetStat(RPGStatType.AttackSpeed), friend.GetStat(RPGStatType.AttackSpeed));
            night.Run(10.2f);
            Assert.True(night.Hero.GetStat(RPGStatType.AttackSpeed) > hero && friend.GetStat(RPGStatType.AttackSpeed) > soldier);
            night.Run(5);
            Assert.Equal((hero, soldier), (night.Hero.GetStat(RPGStatType.AttackSpeed), friend.GetStat(RPGStatType.AttackSpeed)));
        },
        [(4000, Unique)] = static night => Assert.Equal((.25f, .25f), (Friend(night).GetStat(RPGStatType.MeleeResistance), Friend(night).GetStat(RPGStatType.RangeResistance))),
        [(4000, Divine)] = static night =>
        {
            var before = Given(night, RPGStatType.Attack);
            var friend = Friend(night);
            Assert.Equal(.03f, Given(night, RPGStatType.Attack) - before, .001f);
            friend.HealthChange(-float.MaxValue);
            night.Run(3);
            Assert.Equal(before, Given(night, RPGStatType.Attack), .001f);
        },
        [(4001, Rare)] = static night =>
        {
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
            night.Run(47);
            Assert.Equal(2, BattleManager.allyList.Count(static one => one.UnitId == 21022));
        },
        [(4002, Unique)] = static night =>
        {
            Friend(night, 21022);
            Assert.Equal(0, night.Healed(() => night.Run(2)));
            Friend(night, 21022);
            Assert.True(night.Healed(() => night.Run(2)) > 0);
        },
        [(4002, Divine)] = static night =>
        {
            night.Run(62);
            Assert.Equal(4, BattleManager.allyList.Count(static one => one.UnitId == 21022));
        },
        [(4003, Rare)] = static _ => Assert.Single(BattleManager.allyList, static one => one.UnitId == 21003),
        [(4003, Unique)] = static night =>
        {
            night.Kill(3);
            Assert.Equal(.15f, Given(night, RPGStatType.AttackSpeed), .001f);
            night.Kill(6);
            Assert.Equal(.3f, Given(night, RPGStatType.AttackSpeed), .001f);
        },
        [(4003, Divine)] = static night =>
        {
            var friend = Friend(night);
            var before = friend.GetStat(RPGStatType.AttackSpeed);
            night.Kill(2);
            Assert.Equal(1.1f, friend.GetStat(RPGStatType.AttackSpeed) / before, .001f);
        },
        [(4004, Rare)] = static _ => Assert.Single(BattleManager.allyList, static one => one.UnitId == 21001),
        [(4004, Unique)] = static night =>
        {
            Assert.Equal(2, BattleManager.allyList.Count);
            var friend = Friend(night);
            Assert.All((RPGStatType[])[RPGStatType.MoveSpeed, RPGStatType.MeleeDamage], stat => Assert.Contains(friend.Stats!.GetStatModifiers(stat), static bonus => bonus.Source is PerkBase));
        },
        // and one more after 20 enemies
        [(4004, Divine)] = static night =>
        {
            Assert.Equal(3, BattleManager.allyList.Count);
            Assert.Equal(.1f, BattleManager.allyList[0].GetStat(RPGStatType.RangeResistance), .001f);
            night.Kill(20);
            night.Run(1);
            Assert.Equal(4, BattleManager.allyList.Count);
        },
        // two at most, for 6 s
        [(4005, Rare)] = static night =>
        {
            night.Kill(3);
            Assert.Equal(2, BattleManager.allyList.Count);
            night.Run(8);
            Assert.Empty(BattleManager.allyList);
        },
        [(4005, Unique)] = static night =>
        {
            var before = Given(night, RPGStatType.Attack);
            night.Kill(2);
            Assert.Equal(.1f, Given(night, RPGStatType.Attack) - before, .001f);
            night.Run(8);
            Assert.Equal(before, Given(night, RPGStatType.Attack), .001f);
        },
        [(4005, Divine)] = static night =>
        {
            night.Kill(5);
            Assert.Equal(4, BattleManager.allyList.Count);
            var (bones, speed) = (BattleManager.allyList[0], night.Hero.GetStat(RPGStatType.MoveSpeed));
            var before = bones.GetStat(RPGStatType.AttackSpeed);
            night.Hero.Observer.Emit(UnitEventName.ActiveSkillSuccess, new(null, null));
            Assert.Equal(1.5f, bones.GetStat(RPGStatType.AttackSpeed) / before, .001f);
            Assert.True(night.Hero.GetStat(RPGStatType.MoveSpeed) > speed);
        },
        [(4006, Rare)] = static night =>
        {
            Assert.Equal(2, BattleManager.allyList.Count);
            var bites = 0;
            foreach (var spider in BattleManager.allyList) spider.Observer.Listen(UnitEventName.AttackTarget, _ => bites++);
            night.Run(4);
            Assert.True(bites > 0);
            night.EndNight();
            Assert.Empty(BattleManager.allyList);
        },
        [(4006, Unique)] = static night =>
        {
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
            BattleManager.TakeDamage(friend, night.Foes[3]);
            Assert.True(night.Has(EffectID.Burning, night.Foes[3]));
        },
        // he sends nobody himself
        [(4010, Rare)] = static night => Assert.True(night.Healed(() =>
        {
            night.Foes[3].HealthChange(-float.MaxValue);
            night.Run(1);
        }) > 0),
        [(4010, Unique)] = static night =>
        {
            var before = Given(night, RPGStatType.Attack);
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
        // he stands among four of them
        [(4028, Rare)] = static night =>
        {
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
            night.Run(12);
            Assert.Equal(1, landed);
        },
    };

    /// <summary>A soldier beside the hero.</summary>
    static TroopsDataContainer Friend(Wearing night, int unit = 21001)
    {
        var friend = BattleManager.SpawnAlly(unit, 1, night.Hero.UnitTransform.Position - Vector2.UnitX)!;
        night.Run(.1f);
        return friend;
    }

    /// <summary>The part that perks add to a stat of the hero.</summary>
    static float Given(Wearing night, RPGStatType stat) => night.Hero.Stats!.GetStatModifiers(stat).Where(static bonus => bonus.Source is PerkBase).Sum(static bonus => bonus.Value);
}
