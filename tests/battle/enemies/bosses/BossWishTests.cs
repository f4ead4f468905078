namespace Lanternhold.Tests;

/// <summary>What a boss wants of the town in the middle of his fight.</summary>
public sealed class BossWishTests : AnyBoss
{
    /// <summary>One mistake has one price: what falls is the building, and the keep loses nothing.</summary>
    [Theory, InlineData(100001, true), InlineData(100004, true), InlineData(100001, false), InlineData(100004, false)]
    public void Who_does_what_a_boss_asks_for_saves_the_building_that_he_wants(int id, bool isSaved)
    {
        using var battle = Battle.Start();
        var house = battle.Build(33001);
        battle.GoNight();
        var (hero, boss) = InAct(battle, id, 2, from: 10);
        boss.Unit.Parts.ability!.Enabled = false;
        WaitFor(boss);
        var (wish, keep, saved) = (boss.Unit.Get<BossWish>()!, BattleManager.mainBuilding!, 0);
        EventGamePlayManager.Listen(EventName.GamePlay.BossHelped, help => { if (help.Building == house && help.Did != null) saved++; });
        Assert.True(wish.IsOn);
        for (var began = Time.Now; wish.IsOn && Time.Now < began + 60; Host.Step())
        {
            hero.ResetHealth();
            if (isSaved) hero.UnitTransform.Position = BossMark.Shown.Find(static mark => mark.IsGoal)?.Place ?? Answer(hero.UnitTransform.Position);
        }
        Assert.False(wish.IsOn);
        // he drinks again in the same moment
        Assert.InRange(keep.CurrentHealth, keep.MaxHealth * .98f, keep.MaxHealth);
        var (why, isRead) = (Texts.Get("battle", "wish_lost", Texts.Get("unit", $"unit_{id}"), Texts.Get("building", "building_name_33001")), false);
        for (var until = Time.Now + 2; Time.Now < until; Host.Step()) isRead |= BossWords.Now.Contains(why, StringComparison.Ordinal);
        Assert.Equal((!isSaved, !isSaved, isSaved ? 1 : 0), (BattleManager.IsDie(house), isRead, saved));
    }

    /// <summary>One sausage is enough for either: that near the hero, or that among the boss's people.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void A_keep_that_lacks_light_has_the_choice_between_that_and_the_house_that_Cinderbelch_wants(bool isForLight)
    {
        using var battle = Battle.Start();
        var house = battle.Build(33001);
        battle.GoNight();
        var (hero, boss) = InAct(battle, 100001, 2, from: 10);
        boss.Unit.Parts.ability!.Enabled = false;
        Rob(battle, .4f);
        WaitFor(boss);
        var (wish, fetched, chosen) = (boss.Unit.Get<BossWish>()!, 0, (Vector2?)null);
        EventGamePlayManager.Listen(EventName.GamePlay.LightFetched, () => fetched++);
        for (var until = Time.Now + 30; wish.IsOn && Time.Now < until; Host.Step())
        {
            hero.ResetHealth();
            var gold = BossMark.Shown.FindAll(static mark => mark is { IsGoal: true, IsCrowded: false }).OrderBy(mark => Vector2.Distance(mark.Place, hero.UnitTransform.Position)).ToArray();
            if (gold.Length == 2) hero.UnitTransform.Position = chosen ??= gold[isForLight ? 1 : 0].Place;
        }
        battle.Run(2);
        Assert.Equal((false, isForLight ? 1 : 0, isForLight), (wish.IsOn, fetched, BattleManager.IsDie(house)));
    }

    /// <summary>It is seen as soon as he asks for something.</summary>
    static void WaitFor(EnemyDataContainer boss)
    {
        var (wish, acts) = (boss.Unit.Get<BossWish>()!, boss.Unit.Get<BossActs>()!);
        // some want something else first, and get it
        for (var isAsked = !wish.late; !wish.IsOn && Time.Now < 60; Host.Step())
            if (!acts.IsAgain && wish.late)
            {
                if (!isAsked && acts.IsGuarded) acts.Played(hasFound: false);
                isAsked |= acts.IsGuarded;
                BattleManager.TakeDamageRaw(boss.MaxHealth, boss);
            }
    }

    /// <summary>One that still strikes from before, or strikes by itself, was not meant for that.</summary>
    [Fact]
    public void The_heros_skill_takes_it_out_of_his_hands_when_the_player_casts_it()
    {
        using var battle = Battle.Start();
        var house = battle.Build(33001);
        battle.GoNight();
        var (hero, boss) = InAct(battle, 100001, 2, from: 10);
        WaitFor(boss);
        BattleManager.TakeDamage(hero, boss, attackType: AttackType.Active);
        Assert.Equal((true, false), (boss.Unit.Get<BossWish>()!.IsOn, BossActs.IsSkillWanted));
        // what he asks for is seen first
        hero.UnitTransform.Position = boss.UnitTransform.Position - new Vector2(0, 1.5f);
        Host.Step();
        Assert.False(BossActs.IsSkillWanted);
        battle.Run(1.1f);
        Assert.True(BossActs.IsSkillWanted);
        WeaponServiceInGame.CurrentWeapon!.active!.Active();
        Assert.Equal((false, false), (boss.Unit.Get<BossWish>()!.IsOn, BattleManager.IsDie(house)));
    }

    /// <summary>Who has just read that his skill has saved it does not pay for the rest of that trick.</summary>
    [Fact]
    public void What_the_skill_has_saved_costs_the_keep_nothing_either()
    {
        using var battle = Battle.Start(105005);
        battle.Build(33001);
        battle.GoNight();
        var (hero, boss) = InAct(battle, 100001, 2, from: 10);
        boss.Unit.Parts.ability!.Enabled = false;
        WaitFor(boss);
        var (keep, found, trick) = (BattleManager.mainBuilding!, 0, boss.Unit.Get<BossTrick>()!);
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, _ => found++);
        while (!trick.IsPlaying) Host.Step();
        boss.Unit.Get<BossWish>()!.Save("blows_saved");
        for (var until = Time.Now + 60; trick.IsPlaying && Time.Now < until; Host.Step()) hero.ResetHealth();
        battle.Run(1);
        Assert.InRange(found, 1, 9);
        Assert.InRange(keep.CurrentHealth, keep.MaxHealth * .98f, keep.MaxHealth);
    }
}
