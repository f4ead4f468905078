using static Lanternhold.BossGuildAbilityParam;

namespace Lanternhold;

/// <summary>
/// A skill that a boss casts. The boss moves, and the marks of its movement lead the skill: it begins, goes on for as long as <see cref="Loop"/> takes,
/// and <see cref="Act"/>s. Nothing strikes that was not shown before on the ground.
/// </summary>
/// <param name="movement">The number of its clips: "skill_1_start" and so on.</param>
/// <param name="isNanny">Another one casts it, who stands beside the heads.</param>
public abstract class BossGuildAbilityLogic(BossGuildAbilityType type, int movement, bool isNanny = false) : BossGuildAbilityBase(type)
{
    /// <summary>Seconds that it rests after a movement, whatever the game speed.</summary>
    const float Pause = .168f;

    readonly CancellationTokenSource life = new();
    readonly List<Use> laid = [];
    readonly Dictionary<string, string> looks = [];
    Listeners? marks;
    TaskCompletionSource? reached;
    string awaited = "";
    EffectBase? poison;

    // ---- its course

    /// <summary>Casts it. The boss hears when it is over, and when it can be cast again.</summary>
    public void StartLogic() => Cast().Forget($"{type} of {unit}");

    async Task Cast()
    {
        (marks ??= new() { { UnitEventName.BossGuildMark, Reach } }).Begin(unit.Observer);
        // those who are ill from the last time get well by themselves
        poison = null;
        laid.Clear();
        OnStartLogic();
        await Move("start", until: "PlayAnimLoop");
        Show("loop");
        await Loop();
        await Act();
        marks.End();
        await Wait.Seconds(Pause, Clock.Unscaled, life.Token);
        boss.StartThreadCastSkill();
        await Seconds(config.cooldown);
        boss.CooldownComplete(this);
    }

    /// <summary>What it was in the middle of ends with it, but not what lies on the ground by then.</summary>
    public override void Remove()
    {
        life.Cancel();
        reached?.TrySetCanceled();
        marks?.End();
        foreach (var thing in laid) thing.End();
    }

    protected virtual void OnStartLogic() { }

    protected virtual Task Loop() => Seconds(GetParamValue(Duration_Anim_Skill_Loop));
    protected virtual Task Act() => Move("end", until: "EndAnimSkill");

    /// <summary>The mark of the movement at which it strikes.</summary>
    protected virtual void Execute() { }

    protected Task Seconds(float seconds) => seconds > 0 ? Wait.Seconds(seconds, Clock.Scaled, life.Token) : Task.CompletedTask;

    // ---- its movement

    protected void Show(string part) => unit.Observer.Emit(UnitEventName.BossGuildPlayAnimSkill, new BossGuildAnimatorDataDelivery($"skill_{movement}_{part}") { isHeadAmin = !isNanny });

    protected Task Move(string part, string until)
    {
        (awaited, reached) = (until, new());
        var task = reached.Task;
        Show(part);
        return task;
    }

    void Reach(string mark)
    {
        if (mark == "ExecuteSkill") Execute();
        else if (mark == awaited) reached?.TrySetResult();
    }

    // ---- what skills are made of

    /// <summary>The boss's attack at this moment; damage is a part of it.</summary>
    protected float Attack => unit.GetStat(RPGStatType.Attack) * GetParamValue(Damage_Percent);

    protected static SceneObject? Hero => BattleManager.mainHero?.UnitTransform;

    protected void Hit(UnitBattleInterface whom)
    {
        BossFight.Blame(this, whom);
        BattleManager.TakeDamageRaw(Attack, whom, attackUnitBattleInterface: unit);
    }

    /// <summary>Ill for so many seconds; each further time makes it worse, up to a number.</summary>
    protected void Poison(UnitBattleInterface whom, float seconds, int stacks = 1, float interval = 1)
    {
        BossFight.Blame(this, whom);
        poison ??= EffectFactory.Get(EffectID.Poison);
        EffectInGameService.AddEffect(poison?.SetDataStack(RPGStatType.None, RPGStatModType.BaseAdd, Attack, seconds, unit, stacks, 1, interval), whom);
    }

    /// <summary>A thing of the skill without an ending; warnings have the ending "_indicator". It is taken away with the skill unless it <paramref name="stays"/>.</summary>
    /// <param name="seconds">0 for what its template says.</param>
    /// <param name="width">A part of what its template says; below 0 it is mirrored.</param>
    protected BattleComponent? Lay(string ending, Vector2 at, Action<UnitBattleInterface>? met = null, float seconds = 0, float width = 1, bool stays = false)
    {
        if (PoolService.Spawn<BattleComponent>(Look(ending), at) is not { } thing) return null;
        thing.Object.LocalScale = new(width, 1);
        if (seconds > 0) thing.SetDirtyTimer(seconds);
        thing.StartLogic(unit.Unit, OnTriggerAction: met);
        if (!stays) laid.Add(new(thing.Object));
        return thing;
    }

    protected BattleComponent? Warn(Vector2 at, float seconds = 0, float width = 1) => Lay("_indicator", at, seconds: seconds, width: width);

    /// <summary>That of this boss, if he has one of his own: others use the same skills.</summary>
    string Look(string ending)
    {
        if (looks.TryGetValue(ending, out var known)) return known;
        var common = $"GamePlay/VFX/VFX_ability/ability_{(int)type}/ability_{(int)type}{ending}";
        var own = $"{common}_{unit.UnitId}";
        return looks[ending] = Assets.File(own, ".xml") != null ? own : common;
    }
}
