namespace Lanternhold;

// The lantern's light: it flies to him when he has found the hero, he drinks it in his last act, and some comes home when he is struck.
public abstract partial class BossTrick
{
    readonly MoveToTarget thief = new();
    readonly MoveToPosition home = new();

    /// <summary>How the light flies to him, in world units a second; and seconds that the blow needs from him to the keep, however far that is.</summary>
    const float fast = 14, carries = .6f;

    /// <summary>Which part of his own health the stolen light gives the boss, for each part that the keep has lost.</summary>
    [Field] public float feeds = .25f;

    /// <summary>Of what he has an answer brings home one part of so many, the fewer the weaker he is: the first four about as much each, and the last one all that is left.</summary>
    const int parts = 6;

    /// <summary>Which part of the lantern's light he drinks with each gulp; and of how many sips a gulp consists, seconds from one to the next, and how slowly each flies, so that a thread of light is seen.</summary>
    [Field] public float gulp;
    const float pause = .6f, slow = 5;
    const int sips = 5;

    /// <summary>His last act is a race: he drinks as long as the hero dawdles: not for so many seconds after each step, nor while he rides, has to get out of something or has done so, or stands where he is wanted.</summary>
    protected const float gasps = 2.4f;

    /// <summary>Nobody rides for longer to one of them.</summary>
    const float slowly = 10;

    /// <summary>So much he drinks at least for each time in a row but the first that he has found the hero: so who never looks up loses the keep, though no single mistake is dear.</summary>
    const float thirst = .02f;

    float Gulp => Mood.Thirst * Math.Max(gulp * Bright, BattleManager.IsDie(BattleManager.mainHero) ? 0 : thirst * Math.Min(patient - 1, times - 1));

    /// <summary>The brighter the lantern burns, the deeper he drinks: a full one is soon in danger, and a weak one gets breath.</summary>
    static float Bright => (1 - WeakSide.Lack) * (1 - WeakSide.Lack);

    /// <summary>Whoever has answered the last one and waits for the next does not dawdle, nor does who can do nothing yet. Who is frozen swallows nothing.</summary>
    bool IsDrinking => gulp > 0 && Acts is { IsThirsty: true } && !EffectInGameService.IsStill(boss) && !IsPatient && !BossActs.IsKeepGuarded && LastTenth.Left == null && (IsGulping || nips > 0 && IsPlaying && !IsDone && !IsWondering && SkillClock.Now > got + gasps);
    bool IsGulping => IsOnLantern || IsDawdling;

    /// <summary>Who is strong drinks this part of it also while the hero does what he can: each second counts then.</summary>
    [Field] public float nips;
    protected virtual bool IsDawdling => (Bound == null && !BossMark.IsUnder(HeroPlace) || SkillClock.Now > got + slowly) && SkillClock.Now > got + gasps && !IsPuzzled && (IsPlaying ? !IsDone : !IsNear) && !BossMark.Shown.Exists(static mark => mark.IsTaken) && !IsAwaited && (IsPlaying || !IsAnswered || misses > 0);

    /// <summary>He sits on it: then its light goes, whatever the hero does.</summary>
    protected virtual bool IsOnLantern => false;

    /// <summary>How much each light is worth that blows knock loose, and seconds from one to the next at least; and what they have brought since the boss saw stars.</summary>
    const float glimmer = .01f, glimmers = .25f;
    float brought;
    double shines;

    /// <summary>What has come loose and not flown yet: so much in each second at the lantern's place for each part that bosses have, and as if they had so much at least.</summary>
    const float mends = .1f, lacks = .3f;
    float loose;

    /// <summary>Which part of what is brought home there would be gone for good: a boss in bed gives back all the rest anyway.</summary>
    const float rescued = .5f;

    /// <summary>Seconds at the lantern's place after which a ruin stands again, or one of the boss's things flies to the keep, and for how many of them the hero has stood there: who only passes has chosen nothing.</summary>
    const float rises = 1.2f;
    float waited;

    void Shine()
    {
        waited = hasStopped && weak.IsLit && (weak.Ruin != null || weak.Takes) ? waited + Time.Delta : 0;
        if (waited > rises)
        {
            waited = 0;
            if (weak.Ruin != null) Acts!.GiveBack();
            else
            {
                Acts!.Lose();
                // that was the choice
                weak.Close();
            }
        }
        if (weak.IsLit) loose += Math.Max(lacks, WeakSide.Stolen()) * mends * Time.Delta;
        if (loose < glimmer || Time.Now < shines) return;
        // no more than one waits behind it
        (shines, loose) = (Time.Now + glimmers, Math.Min(loose - glimmer, glimmer));
        // the last blow matters more
        if (!GiveBack(glimmer)) return;
        weak.Count(Percent(brought += glimmer));
        if (weak.IsLit) EventGamePlayManager.Emit(EventName.GamePlay.LightFetched, glimmer * rescued);
    }

    /// <summary>Who answers him wins a part of it back, less the more often he has tried, and reads how much.</summary>
    void WinBack(float tries) => BringHome(Math.Min(1, 1 / Math.Max(1, MathF.Ceiling(parts * boss!.CurrentHealth / boss.MaxHealth - crumb)) / tries) * WeakSide.Stolen());

    /// <summary>He is beaten: all comes home that can, also for who has missed something on the way.</summary>
    public void WinRest() => BringHome(WeakSide.Stolen());

    /// <summary>In whole hundredths: what is read is what the bar of the keep gains.</summary>
    void BringHome(float light)
    {
        if (Percent(Math.Min(light, Loose)) is > 0 and var percent && GiveBack(percent / 100f)) Say($"+{U.FormatPercent(percent / 100f)}", Object.Position + new Vector2(0, head), saved, isAlone: false);
    }

    /// <summary>What is on its way home; and what bosses still have beside that.</summary>
    static float flies;
    static float Loose => WeakSide.Stolen() - flies;

    /// <summary>Some of the lantern's light flies to the boss. What that has really cost is read there.</summary>
    void Dim(UnitBattleInterface keep, float part)
    {
        if (!IsUp || BossActs.IsKeepGuarded || BattleManager.IsDie(keep)) return;
        var lantern = keep.View.Place(UnitView.HpBarPoint).Position;
        var before = keep.CurrentHealth;
        Steal(keep, part);
        if (Percent((before - keep.CurrentHealth) / keep.MaxHealth) is not (> 0 and var cost)) return;
        Say($"−{U.FormatPercent(cost / 100f)}", lantern + Vector2.UnitY / 2, lost, isAlone: false);
    }

    void Steal(UnitBattleInterface keep, float part)
    {
        BattleManager.TakeDamageRaw(keep.MaxHealth * part, keep, attackUnitBattleInterface: boss);
        if (IsUp) Feed(keep, part, fast);
    }

    void Feed(UnitBattleInterface keep, float part, float speed)
    {
        Sip(keep, speed);
        boss!.HealthChange(boss.MaxHealth * feeds * part, isShowVfx: true);
    }

    /// <summary>Some of it is seen to fly to him.</summary>
    public void Sip(UnitBattleInterface keep, float speed = slow)
    {
        if (PoolService.Spawn(template + "stolen_light", keep.View.Place(UnitView.HpBarPoint).Position) is { } light)
            thief.Execute(light, boss?.UnitTransform, speed, () => PoolService.Despawn(light), () => PoolService.Despawn(light));
    }

    /// <summary>When he takes the next sip; and whether it was said that he drinks.</summary>
    double drinks;
    bool isThirstTold;

    /// <summary>Whoever takes his time with a shield loses by it, also without a mistake.</summary>
    void Drink()
    {
        var part = IsGulping ? 1 : nips;
        if (part == 1) BossWords.Press();
        if (Time.Now < drinks) return;
        if (!isThirstTold && !IsPlaying && !IsDue())
        {
            isThirstTold = true;
            BossWords.Tell(Texts.Get("battle", "drinks", Texts.Get("unit", $"unit_{Master}")), lost);
        }
        drinks = Time.Now + pause;
        if (BattleManager.mainBuilding is not { } keep || BattleManager.IsDie(keep)) return;
        // no blow: the keep neither shakes nor calls for help
        var light = Math.Min(part * Gulp / sips * Acts!.Spared * keep.MaxHealth, LastTenth.Before(keep));
        keep.HealthChange(-light);
        EventGamePlayManager.Emit(EventName.GamePlay.LightDrunk, (Master, light));
        Feed(keep, part * Gulp / sips, slow);
    }

    /// <summary>Some light flies back to the lantern, as long as a boss has any.</summary>
    public bool GiveBack(float part)
    {
        if (BattleManager.mainBuilding is not { } keep || BattleManager.IsDie(keep) || Loose < part - hair || PoolService.Spawn(template + "loose_light", Object.Position) is not { } light) return false;
        flies += part;
        home.Execute(light, keep.View.Place(UnitView.HpBarPoint).Position, fast, () =>
        {
            flies = Math.Max(0, flies - part);
            PoolService.Despawn(light);
            if (!BattleManager.IsDie(keep)) keep.HealthChange(keep.MaxHealth * Math.Min(part, WeakSide.Stolen()), isShowVfx: true);
        }, () =>
        {
            flies = Math.Max(0, flies - part);
            PoolService.Despawn(light);
        });
        return true;
    }
}
