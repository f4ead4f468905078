namespace Lanternhold;

/// <summary>A guest who has watched a boss, and does his trick as well as he can, smaller and cheaper, until somebody has answered it. While words say what to do its picture hangs over his head.</summary>
public sealed class Pupil : Component, IUnitBody
{
    const string template = "GamePlay/VFX/VFX_ability/pupil_";

    /// <summary>From this night on, counted from 0, he does as much of it as the boss in such an act.</summary>
    const int able = 3;
    [Field] public int learns = 2;

    /// <summary>Who stands there until he has shown it is larger, and has so many times the health more.</summary>
    const float larger = .35f, tougher = 2;

    /// <summary>Whose trick it is.</summary>
    [Field] public int master;

    [Field(Required = true)] public PictureView picture = null!;

    public UnitBattleInterface? UnitOfBody { get; private set; }

    public int Level => ModeService.CurrentWave < able || Lessons.IsKnown ? 1 : learns;

    /// <summary>Where more than so many fight, and he has come so near to the keep, measured by his whole way, he has other things to do; and he asks for nothing while the hero has to get out of a gust.</summary>
    const int many = 40;
    const float last = 1 / 3f;

    /// <summary>Where more than so many on their way to the keep are so near to the hero he would not see what lies below them.</summary>
    const int crowd = 9;
    const float around = 4;
    static bool IsInCrowd => BattleManager.enemyList.Count(static one => one.UnitId.Is(UnitTag.BaseDestroyer) && BossTrick.Away(one.UnitTransform.Position) < around) > crowd;

    float way;

    /// <summary>He is at it.</summary>
    bool shows;

    float Left => Vector2.Distance(UnitOfBody!.UnitTransform.Position, ModeService.CenterPoint);

    public bool IsBusy => IsAwake && (Lessons.AreOver || BattleManager.enemyList.Count > many && Left < last * way || BossMark.Shown.Count > 0 || IsInCrowd);

    public bool IsAwake => !BattleManager.IsDie(UnitOfBody);

    /// <summary>None where nobody has made a small one of that trick.</summary>
    public static Pupil? Teach(EnemyDataContainer guest, int master)
    {
        if (PoolService.Spawn<Pupil>($"{template}{master}", guest.UnitTransform.Position) is not { } pupil) return null;
        pupil.UnitOfBody = guest;
        guest.IsPupil = true;
        BattleManager.BonusStats(guest, RPGStatType.Health, new(RPGStatModType.BasePercent, tougher, pupil));
        BattleManager.BonusStats(guest, RPGStatType.ScaleUnit, new(RPGStatModType.BaseAdd, larger, pupil));
        guest.ResetHealth();
        pupil.way = pupil.Left;
        return pupil;
    }

    public override void OnFrame()
    {
        if (IsAwake) Object.Position = UnitOfBody!.UnitTransform.Position;
        var trick = Get<BossTrick>()!;
        picture.Object.SetActive(trick.IsAsking);
        if (trick.IsPlaying && !shows) Lessons.Begins();
        shows = trick.IsPlaying;
        var isAnswered = trick is { IsAnswered: true, IsPlaying: false, IsDizzy: false };
        if (IsAwake && !isAnswered) return;
        Lessons.End(isAnswered);
        trick.ComeRound();
        PoolService.Despawn(this);
    }

    public override void OnDisable()
    {
        if (UnitOfBody is EnemyDataContainer guest) guest.IsPupil = false;
        (UnitOfBody, shows) = (null, false);
    }
}

/// <summary>In the nights before a boss a guest or two are <see cref="Pupil"/>s of his, so nobody sees the trick for the first time when it counts. It is a moment of the night, and no drip.</summary>
static class Lessons
{
    /// <summary>So many guests come before the first of a night, and so many on the eve of the boss's own; seconds of the player's from the end of one to the next; how often the trick is seen at most, and by who has answered so many in a row.</summary>
    const int before = 8, eve = 4, most = 3, few = 1, enough = 2;
    const float pause = 12;

    static readonly Listeners battle = new() { { EventName.GamePlay.StartNight, Begin }, { EventName.GamePlay.EnemySpawn, Look } };

    static Pupil? pupil;
    static int master, come, given, answered;
    static double next;

    /// <summary>The boss comes tomorrow: when one was put to bed before he has shown it, another one does at once.</summary>
    static bool isEve;

    /// <summary>One of them shows it just now.</summary>
    public static bool IsOn => pupil is { UnitOfBody: not null } && pupil.Get<BossTrick>() is { IsPlaying: true };

    /// <summary>The hero is good at it: they come rarely, and are content with little.</summary>
    public static bool IsKnown => answered >= enough;

    /// <summary>That was enough for one night.</summary>
    public static bool AreOver => given >= (IsKnown ? few : most);

    public static void Begins() => given++;

    static Lessons() => Host.AtEnd(End);

    internal sealed class Service() : BattleService(() => battle.Begin(EventGamePlayManager), End);

    static void End()
    {
        battle.End();
        (pupil, master, answered) = (null, 0, 0);
    }

    public static void End(bool isAnswered) => (next, answered) = (isEve && given == 0 ? 0 : SkillClock.Now + pause, isAnswered ? answered + 1 : answered);

    /// <summary>In the first night there is enough to learn, and beside a boss nobody dares.</summary>
    static void Begin() => (come, given, next, isEve, master) = (0, 0, 0, BattleManager.HasBoss(ModeService.GetCurrentWorldMapConfig()?.GetSpawnData(ModeService.CurrentWave + 1)),
        ModeService.CurrentWave == 0 || BattleManager.CheckBossContainInWave() ? 0 : ModeService.GetCurrentWorldMapConfig()?.Teacher ?? 0);

    static void Look(EnemyDataContainer guest)
    {
        if (master == 0 || !CanLearn(guest) || ++come < (isEve ? eve : before) || AreOver || SkillClock.Now < next || pupil is { IsAwake: true }) return;
        pupil = Pupil.Teach(guest, master);
    }

    /// <summary>Whoever flies or digs, or turns into somebody else, has no time for it; and who looks at nothing but the lantern has seen no trick.</summary>
    static bool CanLearn(EnemyDataContainer guest) => !BattleManager.IsBoss(guest) && !guest.UnitId.Is(UnitTag.Fly)
        && guest.Unit.Parts is { detectTarget: not EnemyCastleWreckerDetectTarget, move: { } move } && move.GetType() == typeof(EnemyMove);
}
