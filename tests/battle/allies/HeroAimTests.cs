namespace Lanternhold.Tests;

/// <summary>Whom he strikes of two who stand beside him at the keep, however near the other one is.</summary>
public sealed class HeroAimTests : AnyBoss
{
    public enum One { Guest, Thief, Boss, Shielded, Dizzy, Pressed, PressedBefore }

    /// <summary>With his blows, and with a skill that goes one way.</summary>
    [Theory]
    [InlineData(One.Guest, One.Shielded)]
    [InlineData(One.Thief, One.Guest)]
    [InlineData(One.Thief, One.Boss)]
    [InlineData(One.Thief, One.Dizzy)]
    [InlineData(One.Thief, One.PressedBefore)]
    [InlineData(One.Dizzy, One.Guest)]
    [InlineData(One.Dizzy, One.PressedBefore)]
    [InlineData(One.Pressed, One.Guest)]
    [InlineData(One.Pressed, One.Thief)]
    [InlineData(One.Pressed, One.Dizzy)]
    public void He_strikes_who_matters_more(One first, One other)
    {
        using var battle = Battle.Start(player: () => ItemService.Equip(1025));
        battle.GoNight();
        CheatService.isCheatBossGuild = true;
        var (hero, keep) = (BattleManager.mainHero!, BattleManager.mainBuilding!);
        BattleManager.BattleCustom.HeroCanMove = false;
        hero.UnitTransform.Position = keep.UnitTransform.Position - new Vector2(0, 2.4f);
        battle.Run(.1f);
        UnitBattleInterface nearer = Come(other, new(1.1f, -1.2f)), farther = Come(first, new(-.6f, 1.2f));
        if (other == One.PressedBefore) Joystick.Hunt(nearer);
        battle.Run(.4f);
        foreach (var (who, one) in ((One, UnitBattleInterface)[])[(first, farther), (other, nearer)])
        {
            if (who == One.Thief) (one as EnemyDataContainer)!.Mind(keep, 60);
            if (who == One.Dizzy) one.Unit.Get<BossTrick>()!.Stagger();
        }
        battle.Run(.4f);
        if (first == One.Pressed) Joystick.Hunt(farther);
        Assert.Same(farther, hero.GetTargetToAttack());
        var struck = new HashSet<UnitBattleInterface>();
        foreach (var one in (UnitBattleInterface[])[farther, nearer]) one.Observer.Listen(UnitEventName.TakeDamageSuccess, hit => { if (hit.attackType == AttackType.Active) struck.Add(one); });
        hero.Observer.Emit(UnitEventName.ActiveSkillStart);
        battle.Run(.5f);
        Assert.Equal([farther], struck);

        UnitBattleInterface Come(One who, Vector2 away)
        {
            var one = Boss(battle, who is One.Boss or One.Shielded or One.Dizzy ? 100001 : 11001, hero.UnitTransform.Position + away).Stay();
            if (who == One.Thief) BattleManager.BonusStats(one, RPGStatType.AttackRange, new(RPGStatModType.BaseAdd, 2));
            if (who != One.Shielded) return one;
            battle.Run(.1f);
            // he was sent to him before
            Joystick.Hunt(one);
            for (var acts = one.Unit.Get<BossActs>()!; !acts.IsGuarded; battle.Run(.1f))
            {
                one.Unit.Get<BossTrick>()!.Rest(10);
                BattleManager.TakeDamageRaw(one.MaxHealth, one);
            }
            return one;
        }
    }

    /// <summary>With a bow, which reaches both.</summary>
    [Theory, InlineData(1, true), InlineData(4, false)]
    public void Who_stands_in_a_crowd_strikes_that_and_no_boss_far_off_who_sees_stars(int guests, bool isForBoss)
    {
        using var battle = Battle.Start(player: () => ItemService.Equip(1021));
        battle.GoNight();
        CheatService.isCheatBossGuild = true;
        var hero = BattleManager.mainHero!;
        BattleManager.BattleCustom.HeroCanMove = false;
        hero.UnitTransform.Position = new(0, 9);
        var boss = Boss(battle, 100001, new(0, 13)).Stay();
        for (var i = 0; i < guests; i++) Boss(battle, 11001, new(i * .6f - 1, 7.5f)).Stay();
        battle.Run(.1f);
        boss.Unit.Get<BossTrick>()!.Stagger();
        battle.Run(.4f);
        Assert.Equal(isForBoss, hero.GetTargetToAttack() == boss);
        var struck = new HashSet<UnitBattleInterface>();
        foreach (var one in BattleManager.enemyList) one.Observer.Listen(UnitEventName.TakeDamageSuccess, hit => { if (hit.attackType == AttackType.Active) struck.Add(one); });
        hero.Observer.Emit(UnitEventName.ActiveSkillStart);
        battle.Run(.5f);
        // the skill is for him in any case
        Assert.Contains(boss, struck);
    }
}
