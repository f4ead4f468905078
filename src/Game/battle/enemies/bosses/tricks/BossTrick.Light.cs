namespace Lanternhold;

// The lantern's light: it flies to him when he has found the hero, he drinks it behind his shield, and some comes home when he is struck.
public abstract partial class BossTrick
{
    /// <summary>How the light flies to him, in world units a second; and seconds that the blow needs from him to the keep, however far that is.</summary>
    const float fast = 14, carries = .6f;

    /// <summary>Which part of his own health the stolen light gives the boss, for each part that the keep has lost.</summary>
    [Field] public float feeds = .25f;

    /// <summary>How much light the keep gets back for each part of his health that a light is worth.</summary>
    const float returns = .5f;

    /// <summary>Which part of the lantern's light he drinks with each gulp, from his second act on, behind a shield; and of how many sips a gulp consists, seconds from one to the next, and how slowly each flies, so that a thread of light is seen.</summary>
    [Field] public float gulp;
    const float pause = .4f, slow = 5;
    const int sips = 5;
    int sip;

    /// <summary>So much he drinks at least for each time in a row but the first that he has found the hero: so who never looks up loses the keep, though no single mistake is dear.</summary>
    const float thirst = .02f;
    float Gulp => BattleManager.IsDie(BattleManager.mainHero) ? gulp : Math.Max(gulp, thirst * Math.Min(patient - 1, times - 1));

    /// <summary>Below such a part of the keep's light each gulp is smaller, so that drinking alone never puts it out.</summary>
    const float dregs = .25f;

    /// <summary>Whoever has answered the last one and waits for the next does not dawdle, and neither does who has just done a step of several.</summary>
    bool IsDrinking => gulp > 0 && !IsGettingOn && Acts is { IsThirsty: true } && (IsPlaying || !IsAnswered || misses > 0);

    /// <summary>Seconds from one light to the next that the hero brings home, and how much each is worth; and what they have brought since the boss saw stars.</summary>
    const float glimmers = .5f, glimmer = .04f;
    float brought;

    /// <summary>Since the last light he was hit harder than his stars allow.</summary>
    bool isSpilt;

    /// <summary>Such a blow sends home half a light, and a whole one as long as the hero is at his weak side.</summary>
    public void Spill() => isSpilt |= IsDizzy;

    void Shine()
    {
        var part = weak.IsLit ? glimmer : isSpilt ? glimmer / 2 * Counts : 0;
        if (part == 0 || Time.Now < shines) return;
        (shines, isSpilt) = (Time.Now + glimmers, false);
        // the last blow matters more
        if (GiveBack(part) && Acts is not { IsBeaten: true }) BossWords.Tell(Texts.Get("battle", "light_home", Percent(brought += part * returns)), saved);
    }

    /// <summary>Some of the lantern's light flies to the boss. What that has really cost is read there and beside the hero, but for who has to learn first what it comes from.</summary>
    void Dim(UnitBattleInterface keep, float part, bool isNew)
    {
        if (!IsUp || BattleManager.IsDie(keep)) return;
        var lantern = keep.View.Place(UnitView.HpBarPoint).Position;
        var before = keep.CurrentHealth;
        Steal(keep, part);
        if (Percent((before - keep.CurrentHealth) / keep.MaxHealth) is not (> 0 and var cost)) return;
        Say($"−{U.FormatPercent(cost / 100f)}", lantern + Vector2.UnitY / 2, lost, isAlone: false);
        if (!isNew) BossWords.Tell(Texts.Get("battle", "dims", cost), lost);
    }

    void Steal(UnitBattleInterface keep, float part)
    {
        BattleManager.TakeDamageRaw(keep.MaxHealth * part, keep, attackUnitBattleInterface: boss);
        if (IsUp) Feed(keep, part, fast);
    }

    void Feed(UnitBattleInterface keep, float part, float speed)
    {
        if (PoolService.Spawn(template + "stolen_light", keep.View.Place(UnitView.HpBarPoint).Position) is { } light)
            thief.Execute(light, boss?.UnitTransform, speed, () => PoolService.Despawn(light), () => PoolService.Despawn(light));
        boss!.HealthChange(boss.MaxHealth * feeds * part, isShowVfx: true);
    }

    /// <summary>Whoever takes his time with a shield loses by it, also without a mistake.</summary>
    void Drink()
    {
        if (Time.Now < drinks) return;
        // who has to get away, or soon will, reads that alone
        if (!isThirstTold && !IsPlaying && !IsDue() && !BossWords.IsRead)
        {
            isThirstTold = true;
            BossWords.Tell($"{Texts.Get("battle", "drinks", Texts.Get("unit", $"unit_{Master}"))}\n{Acts!.Remedy}", lost);
        }
        drinks = Time.Now + pause;
        if (BattleManager.mainBuilding is not { } keep || BattleManager.IsDie(keep)) return;
        // no blow: the keep neither shakes nor calls for help
        if (++sip % sips == 0)
        {
            var light = Gulp * Math.Min(keep.MaxHealth, keep.CurrentHealth / dregs);
            keep.HealthChange(-light);
            EventGamePlayManager.Emit(EventName.GamePlay.LightDrunk, (Master, light));
        }
        Feed(keep, Gulp / sips, slow);
    }

    /// <summary>He has lost so much of his health beyond a mark: some light flies back to a lantern that lacks it.</summary>
    public bool GiveBack(float part)
    {
        if (BattleManager.mainBuilding is not { } keep || BattleManager.IsDie(keep) || keep.CurrentHealth >= keep.MaxHealth || PoolService.Spawn(template + "stolen_light", Object.Position) is not { } light) return false;
        home.Execute(light, keep.View.Place(UnitView.HpBarPoint).Position, fast, () =>
        {
            PoolService.Despawn(light);
            if (!BattleManager.IsDie(keep)) keep.HealthChange(keep.MaxHealth * part * returns, isShowVfx: true);
        }, () => PoolService.Despawn(light));
        return true;
    }
}
