namespace Lanternhold.Tests;

public sealed class AllWeaponsTests
{
    /// <summary>Whatever can be won has to work: a row is enough for a chest to give it away.</summary>
    public static TheoryData<int> All()
    {
        Host.Start();
        TheoryData<int> all = [.. ItemService.GetAllId().Where(id => ItemService.ItemTypeEnum(id) == ItemType.Weapon)];
        Host.End();
        return all;
    }

    /// <summary>Skills that help their wielder, or only make noise.</summary>
    static readonly int[] helpful = [1030, 1006, 1007, 1009, 1012, 1017, 1019];

    /// <summary>Chance says whom they strike, or the blows of their wielder do.</summary>
    static readonly int[] uncertain = [1008, 1018, 1022, 1028, 1029, 1032];

    [Theory, MemberData(nameof(All))]
    public void A_weapon_strikes_casts_and_leaves_nothing_behind(int weapon)
    {
        using var battle = Battle.Start(player: () => ItemService.Equip(weapon));
        var hero = BattleManager.mainHero!;
        battle.GoNight();
        // out of the castle's reach
        hero.UnitTransform.Position = new(0, -15);
        var blows = new Dictionary<AttackType, int>();
        for (var i = 0; i < 5; i++)
        {
            var enemy = battle.Enemy(at: hero.UnitTransform.Position + new Vector2(.9f + .1f * i, .3f * (i - 2)));
            enemy.Stats!.GetStat(RPGStatType.Health)!.StatBaseValue = 100000;
            enemy.ResetHealth();
            enemy.Observer.Listen(UnitEventName.TakeDamageSuccess, hit => blows[hit.attackType] = blows.GetValueOrDefault(hit.attackType) + 1);
        }
        BattleManager.BattleCustom.HeroCanMove = false;
        battle.Run(2.5f);
        Assert.InRange(blows.GetValueOrDefault(AttackType.BasicAttack), 1, 60);
        Assert.DoesNotContain(AttackType.Active, blows);

        hero.Observer.Emit(UnitEventName.ActiveSkillStart);
        battle.Run(3);
        Assert.Equal(!helpful.Contains(weapon), blows.ContainsKey(AttackType.Active));

        // a day that comes in the middle of a skill ends all of it
        WeaponServiceInGame.CurrentWeapon!.Active();
        battle.Run(.2f);
        battle.KillAllEnemies();
        EventGamePlayManager.Emit(EventName.GamePlay.WinWave);
        battle.Run(3);
        Assert.DoesNotContain(Scenes.Roots.Concat(hero.UnitTransform.Children), thing => thing.ActiveSelf && thing.Name.StartsWith($"4{weapon}", StringComparison.Ordinal));
        var listeners = (EventGamePlayManager.ListenerCount, hero.Observer.ListenerCount);
        WeaponServiceInGame.InitWeapon();
        Assert.Equal(listeners, (EventGamePlayManager.ListenerCount, hero.Observer.ListenerCount));
    }

    [Theory, MemberData(nameof(All))]
    public void The_button_wakes_for_somebody_whom_a_press_strikes(int weapon)
    {
        Wakes(weapon, 11001);
        Wakes(weapon, 100001);
    }

    static void Wakes(int weapon, int guest)
    {
        using var night = Wearing.Item(weapon, Rarity.Common, foes: 0);
        var (button, from, away, struck) = (Scenes.Find<SkillButton>()!, night.Hero.UnitTransform.Position, 12f, false);
        BattleManager.BattleCustom.HeroCanMove = false;
        var foe = night.Foe(new(-away, 0), guest);
        foe.Observer.Listen(UnitEventName.TakeDamageSuccess, _ => struck = true);
        void Stay()
        {
            foe.UnitTransform.Position = from - new Vector2(away, 0);
            night.Run(.1f);
        }
        for (; !button.skillHighLight.IsActive; away -= .05f) Stay();
        button.btnSkill.Touch.Click!(default!);
        Assert.False(WeaponServiceInGame.CurrentWeapon!.active!.CastFirstTime());
        for (var i = 0; i < 25; i++) Stay();
        Assert.True(struck, $"{guest} not at {away}");
    }

    /// <summary>He stands at the rim of its reach, and a crowd on the other side of the hero.</summary>
    [Theory, MemberData(nameof(All))]
    public void A_skill_that_glows_for_a_boss_meets_him_whoever_else_is_near(int weapon)
    {
        using var battle = Battle.Start(player: () => ItemService.Equip(weapon));
        battle.Build(33001);
        battle.GoNight();
        CheatService.isCheatBossGuild = true;
        BattleManager.BattleCustom.HeroCanMove = false;
        var hero = BattleManager.mainHero!;
        hero.UnitTransform.Position = new(0, -15);
        var boss = battle.Enemy(100001, new(WeaponServiceInGame.CurrentWeapon!.active!.Near + 1, -15)).Stay();
        for (var i = 0; i < 9; i++) BattleManager.BonusStats(battle.Enemy(at: new(-.8f - .3f * (i % 3), -15.4f + .4f * (i / 3))).Stay(), RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
        battle.Run(.1f);
        boss.Unit.Get<BossActs>()!.Skip(2);
        var isStruck = false;
        boss.Observer.Listen(UnitEventName.TakeDamageSuccess, hit => isStruck |= hit.attackType == AttackType.Active);
        for (var step = 0; step < 60 && !BossActs.IsSkillWanted; step++)
        {
            Rest();
            // he wants a building, and asks for nothing else
            boss.Unit.Get<BossWish>()!.Begin();
        }
        Assert.True(BossActs.IsSkillWanted);
        Input.Push(new(InputKind.KeyDown, Key: Key.Space));
        for (var step = 0; step < 120; step++) Rest();
        Assert.Equal((false, true), (BossActs.IsSkillWanted, isStruck || WeaponServiceInGame.CurrentWeapon.active is not AimedWeaponActive || helpful.Contains(weapon)));

        void Rest()
        {
            boss.Unit.Get<BossTrick>()!.Rest(10);
            hero.ResetHealth();
            Host.Step();
        }
    }

    [Theory, MemberData(nameof(All))]
    public void The_number_on_the_button_promises_nobody_who_is_not_struck(int weapon)
    {
        using var night = Wearing.Item(weapon, Rarity.Common, foes: 0);
        var (button, struck) = (Scenes.Find<SkillButton>()!, new HashSet<UnitBattleInterface>());
        BattleManager.BattleCustom.HeroCanMove = false;
        for (var i = 0; i < 40; i++)
        {
            var foe = night.Foe(Exact.Turn(new(.8f + .1f * i, 0), i * 50));
            foe.Observer.Listen(UnitEventName.TakeDamageSuccess, hit => { if (hit.attackType == AttackType.Active) struck.Add(foe); });
        }
        night.Run(.5f);
        var promised = button.heap.Object.ActiveInHierarchy ? int.Parse(button.heapCount.text) : 0;
        night.Cast();
        night.Run(1.2f);
        struck.UnionWith(night.Foes.Where(static foe => EffectInGameService.HasEffect(foe, EffectID.TimeStop)));
        Assert.InRange(promised, 0, struck.Count);
        Assert.Equal(weapon == 1030 || !helpful.Contains(weapon) && !uncertain.Contains(weapon), promised > 0);
    }
}
