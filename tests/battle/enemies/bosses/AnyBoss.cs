namespace Lanternhold.Tests;

public abstract class AnyBoss : AnyWindow
{
    protected const float Tough = 1e6f;

    protected static Battle Night()
    {
        var battle = Battle.Start();
        battle.GoNight();
        return battle;
    }

    protected static EnemyDataContainer Boss(Battle battle, int id, Vector2 at)
    {
        var boss = battle.Enemy(id, at);
        BattleManager.BonusStats(boss, RPGStatType.Health, new(RPGStatModType.BaseAdd, Tough));
        boss.ResetHealth();
        return boss;
    }

    /// <summary>Where somebody goes who sees all marks, and casts when he is asked to.</summary>
    /// <param name="on">How much rather on than back.</param>
    protected static Vector2 Answer(Vector2 hero, float on = 0)
    {
        CastIfAsked();
        return Way(hero, on);
    }

    /// <summary>The same for who casts nothing.</summary>
    protected static Vector2 Way(Vector2 hero, float on = 0)
    {
        if (!BossMark.Shown.Exists(mark => !mark.IsGoal && !mark.IsTurning && mark.Covers(hero, .4f))) return BossMark.Shown.Find(static mark => mark.IsGoal)?.Place ?? hero;
        var places = from turn in Enumerable.Range(0, 16) from far in Enumerable.Range(1, 14) select hero + Exact.Turn(new(far * .5f, 0), turn * 22.5f);
        return places.Where(static place => !BossMark.Shown.Exists(mark => !mark.IsGoal && mark.Covers(place, .5f))).MinBy(place => Vector2.Distance(place, hero) - on * Vector2.Dot((place - hero).Direction(), Joystick.Stick));
    }

    protected static void CastIfAsked() { if (BossTrick.SkillWords != null) WeaponServiceInGame.CurrentWeapon!.active!.Active(); }

    /// <summary>A boss who stays where he is, in that act, and the hero before him.</summary>
    protected static (HeroDataContainer Hero, EnemyDataContainer Boss) InAct(Battle battle, int id, int act, float from)
    {
        CheatService.isCheatBossGuild = true;
        var (hero, boss) = (BattleManager.mainHero!, Boss(battle, id, new(0, 15)));
        boss.Stay();
        hero.UnitTransform.Position = new(0, from);
        battle.Run(.1f);
        boss.Unit.Get<BossActs>()!.Skip(act);
        return (hero, boss);
    }

    /// <summary>He lays two golden places, of which one pays in light.</summary>
    protected static (HeroDataContainer Hero, List<BossMark> Gold) WithChoice(Battle battle, int id, int act, float from)
    {
        Rob(battle, .3f);
        PathGrid.Current = new(Rect.Between(new(-30), new(30)));
        var (hero, _) = InAct(battle, id, act, from);
        List<BossMark> gold = [];
        for (var until = Time.Now + 20; gold.Count < 2 && Time.Now < until; Host.Step()) gold = BossMark.Shown.FindAll(static mark => mark.IsGoal);
        return (hero, gold);
    }

    /// <summary>A fence of the hero's is closed, and he can be on either side of its gate.</summary>
    protected static (Battle Battle, HeroDataContainer Hero, Vector2 Gate) BehindFence()
    {
        var battle = Battle.Start(land: true);
        battle.Run(1);
        battle.Build(31001, 2);
        foreach (var part in BuildingService.buildingDict.Values.Where(static one => one.Level == 0 && one.Is(UnitTag.Gate)).ToArray()) battle.Build(part.UnitId);
        battle.GoNight();
        CheatService.isCheatBossGuild = true;
        return (battle, BattleManager.mainHero!, BuildingService.buildingDict.Values.First(static one => one.Is(UnitTag.Gate)).UnitTransform.Position);
    }

    /// <summary>A thief has taken so much of the keep's light: then places beside a boss pay in it, too.</summary>
    protected static void Rob(Battle battle, float part)
    {
        var (keep, thief) = (BattleManager.mainBuilding!, battle.Enemy());
        keep.HealthChange(-part * keep.MaxHealth);
        keep.Observer.Emit(UnitEventName.TakeDamageSuccess, new TakeDamageByUnitDelivery { attacker = thief, defender = keep, finalDamage = keep.MaxHealth });
        thief.HealthChange(float.MinValue);
    }

    public static TheoryData<int> Bosses => [.. All];

    /// <summary>Those whom an answer makes dizzy.</summary>
    public static TheoryData<int> WithStars => [.. All.Where(static id => Assets.Load<Template>($"GamePlay/Unit/unit_{id}")?.Says("trick", "seesStars") != "false")];

    static IEnumerable<int> All => from path in Assets.Below("GamePlay/Unit") where path.Contains("unit_100") let id = int.Parse(path[(path.LastIndexOf('_') + 1)..]) where !U.IsGuildBoss(id) select id;
}
