namespace Lanternhold;

/// <summary>
/// One boss after the other, each with all its skills: <c>./play --scene Bosses</c>. The last one tries out what no boss of the campaign does.
/// </summary>
public sealed class BossScene : CloseScene
{
    [Scene("Bosses")] static void Open() => new SceneObject("Bosses").Add<BossScene>();

    const float EachSkill = 4;

    /// <summary>Numbers for the skills that no boss has.</summary>
    public static readonly BossAbilitySubConfig[] Spare =
    [
        new() { skillId = 10017, b = .1f, c = 4, d = 1 },
        new() { skillId = 10018, a = 4, b = .8f },
        new() { skillId = 10019, a = 3 },
        new() { skillId = 10020, a = 1.5f, b = .1f, c = 4, d = 1 },
        new() { skillId = 10021, a = 1, b = 1, c = 1, d = 6, e = 3, f = -4, g = .8f },
    ];

    /// <summary>The last one shows what no boss has.</summary>
    readonly int[] bosses = Scenery.Choose([100007, 100002, 100008, 100003, 100001, 100004, 100009, 100010, 100001]);

    EnemyDataContainer? boss;
    readonly Queue<BossAbilitySubConfig> skills = new();
    int next;
    double nextSkill = double.PositiveInfinity;

    public override void OnCreate()
    {
        base.OnCreate();
        CheatService.isCheatBossGuild = true;
    }

    protected override void Bring()
    {
        boss?.HealthChange(float.MinValue);
        var (id, isLast) = (bosses[next % bosses.Length], bosses.Length > 1 && next % bosses.Length == bosses.Length - 1);
        next++;
        if ((boss = CharacterService.SpawnEnemy(id, 1)) == null) return;
        boss.UnitTransform.Position = stage;
        BattleManager.BonusStats(boss, RPGStatType.Health, new(RPGStatModType.BaseAdd, 100000));
        boss.ResetHealth();
        skills.Clear();
        var own = UnitAbilityService.GetBossAbility(id)?.phaseConfigs.SelectMany(phase => phase.unitSubConfigs).DistinctBy(skill => skill.skillId) ?? [];
        foreach (var skill in isLast ? Spare : own) skills.Enqueue(skill);
        // those without skills show their blows
        nextSkill = Time.Now + (skills.Count > 0 ? 2 : 10);
        Fill(troops: 6);
    }

    public override void OnFrame()
    {
        base.OnFrame();
        if (Time.Now < nextSkill || boss == null) return;
        nextSkill = Time.Now + EachSkill;
        if (!skills.TryDequeue(out var config)) { Bring(); return; }
        boss.Unit.Get<BossAbility>()?.Forget();
        if (boss.Unit.Get<BossAbility>()?.Learn(config) is not { skillType: BossAbilitySkillType.Active } skill) return;
        Log.Info($"{boss}: {skill.type}");
        skill.Active();
    }
}
