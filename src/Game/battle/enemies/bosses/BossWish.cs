namespace Lanternhold;

/// <summary>
/// In the middle of his fight a boss is after a building of the town, or one after the other. Who gives him what he asks for then has saved it, and so has the hero's skill; whom his trick finds, or who has only got away from it, sees it fall,
/// and the keep pays nothing for that mistake.
/// </summary>
public sealed class BossWish : Component
{
    /// <summary>So near to it live those who cheer.</summary>
    const float near = 6;

    /// <summary>So much around it has to be in the picture.</summary>
    static readonly Vector2 whole = new(1);

    const string template = "GamePlay/VFX/VFX_ability/boss_";

    /// <summary>What he would rather have, of all that is seen; and if there are several, the highest of them, or else the nearest.</summary>
    [Field] public UnitTag wants = UnitTag.House;
    [Field] public bool highest;

    /// <summary>What hangs over it meanwhile.</summary>
    [Field(Required = true, Names = typeof(Picture))] public string thing = "";

    /// <summary>Not with the first turn of that act, but with the second.</summary>
    [Field] public bool late;

    WishView? seen;
    bool isDue, hasWanted;

    /// <summary>What he is after now.</summary>
    public UnitBattleInterface? House { get; private set; }

    public bool IsOn => House != null;

    /// <summary>Since when.</summary>
    public double Since { get; private set; }

    BossTrick Trick => Get<BossTrick>()!;

    string Name => Texts.Get("unit", $"unit_{Get<IUnitBody>()!.UnitOfBody!.UnitId}");

    /// <summary>What the building is called that he is after.</summary>
    public string Prey => House == null ? "" : NameOf(House);
    static string NameOf(UnitBattleInterface house) => Texts.Get("building", $"building_name_{house.UnitId}");

    public override void OnFrame()
    {
        if (Get<BossActs>() is not { } acts) return;
        // others were faster, and he looks for something else
        if (IsOn && BattleManager.IsDie(House)) Look();
        if (IsOn && !acts.IsInStory)
        {
            // with his health he has lost interest; a night that is lost saves nothing
            if (BattleManager.IsNight && !ModeService.IsShowBattleResult) Save("blows_saved");
            else Forget();
        }
    }

    /// <summary>Until the hero is asked for it he reads what saves the building: that is never to be found there.</summary>
    public void Remind() { if (House != null && !Trick.IsPlaying) BossWords.Advise(Texts.Get("battle", Trick.SavesHouse, NameOf(House))); }

    public override void OnDisable()
    {
        Forget();
        (isDue, hasWanted) = (false, false);
    }

    /// <summary>The next time that he asks for something he wants a building.</summary>
    public void Want()
    {
        isDue = !hasWanted && (!late || Get<BossActs>() is { IsAgain: true });
        hasWanted |= isDue;
    }

    /// <summary>He asks now: what he wants is seen as soon as one reads what saves it.</summary>
    public void Begin()
    {
        if (isDue && Get<BossActs>() is { IsInStory: true }) Look();
        isDue = false;
    }

    void Look()
    {
        Forget();
        House = BattleManager.buildings.OfType<UnitContainer>().Where(static one => one.IsStanding && one.IsHouse())
            .OrderByDescending(static one => Places.IsSeen(one.UnitTransform.Position, whole)).ThenByDescending(one => one.Is(wants)).ThenByDescending(one => highest ? one.Level : 0)
            .ThenBy(one => Vector2.Distance(one.UnitTransform.Position, Object.Position)).FirstOrDefault();
        if (House == null) return;
        Since = Time.Now;
        Trick.AskAgain();
        seen = PoolService.Spawn<WishView>(template + "wish", House.UnitTransform.Position);
        seen?.Tie(House, Trick, thing);
        SoundManager.PlaySoundGamePlay("boss_mark");
    }

    /// <summary>His trick is over.</summary>
    public void Hear(bool hasGotIt)
    {
        if (!IsOn) return;
        if (hasGotIt) Save(Trick.HasSavedHouse);
        else Take();
    }

    /// <summary>He has something better, or has forgotten it.</summary>
    /// <param name="by">The text of the battle that says what has saved it.</param>
    public void Save(string by)
    {
        var saved = End();
        PoolService.Spawn(template + "lamp_out", saved.UnitTransform.Position);
        SoundManager.PlaySoundGamePlay("building_repaired");
        BossTrick.Tick(saved.UnitTransform.Position);
        BossWords.Tell(Texts.Get("battle", by, NameOf(saved)), BossTrick.saved);
        EventGamePlayManager.Emit(EventName.GamePlay.BossHelped, (saved, Texts.Get("common", "best_saved")));
        saved.UnitTransform.GetBelow<Animator>()?.Jolt(Vector2.UnitY);
        foreach (var one in BattleManager.GetAllAllyInDistance(saved.UnitTransform.Position, near)) (one as CharacterContainer)?.Cheer();
    }

    void Take()
    {
        var (lost, name) = (End(), Name);
        Trick.Throw(lost.UnitTransform.Position, () =>
        {
            if (!BattleManager.IsNight || BattleManager.IsDie(lost)) return;
            Trick.Burst(lost.UnitTransform.Position);
            // one reads why before what else that costs
            BossWords.Tell(Texts.Get("battle", Trick.HasLostHouse, name, NameOf(lost)), BossTrick.lost);
            // what he has announced nobody holds up
            lost.HealthChange(float.MinValue);
        });
    }

    UnitBattleInterface End()
    {
        var house = House!;
        Forget();
        return house;
    }

    void Forget()
    {
        if (seen != null) PoolService.Despawn(seen);
        (House, seen) = (null, null);
    }
}
