namespace Lanternhold.Tests;

/// <summary>What a mark costs is read on it, and what has struck the hero is still seen for a moment.</summary>
public sealed class BossTraceTests : AnyBoss
{
    /// <summary>A boss, and a guest who copies one.</summary>
    [Theory, InlineData(100007), InlineData(11001)]
    public void Who_is_struck_sees_by_whom_and_how_far_inside_he_was(int by)
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var (hero, boss) = (BattleManager.mainHero!, Boss(battle, by, new(0, 15)));
        if (by == 11001) Pupil.Teach(boss, 100007);
        boss.Stay();
        var isFound = false;
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => isFound = true);
        for (var step = 0; step < 60 * 30 && !isFound; step++)
        {
            hero.UnitTransform.Position = new(0, 10);
            hero.ResetHealth();
            Host.Step();
        }
        var trace = Scenes.Find<BossTrace>()!;
        Assert.Equal((by, new Vector2(0, 10)), (trace.Thrower!.Value.Id, trace.Object.Position));
        hero.UnitTransform.Position = new(5, 10);
        battle.Run(1.1f);
        // he is seen standing there as soon as he has left
        Assert.Equal((true, new Vector2(0, 10), 1), (BossTrace.IsSeen, trace.Object.Position, trace.rider.Clear));
        Assert.StartsWith("effect-stand-here", trace.rider.effect);
        battle.Run(.7f);
        Assert.False(BossTrace.IsSeen);
    }

    /// <summary>The first one is free.</summary>
    [Fact]
    public void What_a_mark_costs_the_keep_is_read_on_it_before()
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100007, 1, from: 10);
        var (keep, read, lost, isNew) = (BattleManager.mainBuilding!, new List<string>(), new List<string>(), true);
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => lost.Add(""));
        for (var step = 0; step < 60 * 60 && lost is not [_, not ""]; step++)
        {
            if (BossMark.Shown.Count == 0) isNew = true;
            else if (isNew)
            {
                battle.Run(.1f);
                isNew = false;
                var mark = Assert.Single(BossMark.Shown);
                read.Add(mark.cost!.ActiveSelf ? mark.price!.text : "");
            }
            hero.UnitTransform.Position = new(0, 10);
            hero.ResetHealth();
            Host.Step();
            if (lost.Count > 0 && keep.CurrentHealth < keep.MaxHealth * .98f) lost[^1] = $"−{U.FormatPercent(MathF.Round(100 * (1 - keep.CurrentHealth / keep.MaxHealth)) / 100)}";
            if (lost.Count == 1) keep.ResetHealth();
        }
        Assert.Equal(lost, read);
    }

    /// <summary>In a storm it lies beside the hero, as his orders do.</summary>
    [Theory, InlineData(1280, 720), InlineData(540, 960)]
    public void No_order_is_read_over_what_a_mark_costs(int width, int height)
    {
        Screen.Resize(new(width, height));
        using var battle = Night();
        var (hero, _) = InAct(battle, 100004, 1, from: 10);
        var (words, read) = (Scenes.Find<BossWords>()!, 0);
        for (var step = 0; step < 60 * 60 && read < 120; step++)
        {
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            Host.Step();
            if (words.opacity < 1 || BossMark.Shown.Find(static mark => mark.cost is { ActiveSelf: true }) is not { Signs: [var price, ..] }) continue;
            read++;
            Assert.False(words.OnWindow.Overlaps(price), $"{words.text} {words.OnWindow} {price}");
        }
        Assert.Equal(120, read);
    }

    /// <summary>He is as thick as the rim.</summary>
    [Theory, InlineData(1.2f, true), InlineData(1.4f, false)]
    public void What_a_boss_bursts_finds_nobody_outside_of_its_mark(float aside, bool isStruck)
    {
        using var battle = Night();
        var (place, struck) = (new Vector2(0, 10), new List<UnitBattleInterface>());
        BattleManager.mainHero!.UnitTransform.Position = place + new Vector2(aside, 0);
        battle.Run(.1f);
        PoolService.Spawn<BattleComponent>("GamePlay/VFX/VFX_ability/ability_10001/ability_10001", place)!.StartLogic(battle.Enemy(100001, new(0, 25)).Unit, OnTriggerAction: struck.Add);
        battle.Run(.3f);
        Assert.Equal(isStruck, struck.Contains(BattleManager.mainHero));
    }
}
