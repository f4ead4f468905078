namespace Lanternhold;

/// <summary>
/// His lightning goes into towers: below one of the hero's it is calm. Where none is near it is calm at his own feet, and one has to run to him. He begins with his big blow: next he strikes there, and one has to run away again.
/// To who is too far away, or near already, he sends the storm: then its calm middle is a few steps off. The lightning falls where the hero stands in the calm, so he can lead it onto
/// the Count himself. Where he asks again his own people have come into the calm, and fall asleep there; in the middle of his fight he wants a sheep, and then a tower.
/// </summary>
public sealed partial class StormTrick : PlacesTrick
{
    /// <summary>It reaches so much farther than the hero stands, and at least so far: the way into the calm is always the shorter one, and the only one that he is told.</summary>
    [Field] public float eye = 2.4f, least = 6.5f, beyond = 4.2f, warning = 3.8f, leaves = 2.4f, far = 6;

    /// <summary>So many times as long as the way into the calm takes there is for it: guests stand there.</summary>
    const float crowded = 1.3f;

    protected override string Costs => isLate ? "too_late" : isOutside ? "outside_calm" : "struck";
    protected override string? Praise => Get<BossActs>() is { IsLast: true } ? null : hasNodded ? "nodded" : isCaught ? "tower_got_it" : base.Praise;

    /// <summary>Whoever is nearer than that to a calm is in it by chance.</summary>
    const float rides = 1.6f;

    /// <summary>So near to him lightning still finds him.</summary>
    const float tall = .8f;

    /// <summary>From so many places he chooses.</summary>
    const int places = 12;

    /// <summary>So many, one after the other, are his first blow.</summary>
    const int begins = 2;

    /// <summary>It strikes where it was calm.</summary>
    bool isEye;

    /// <summary>The tower below which it is calm; and it has taken the lightning for the hero.</summary>
    UnitBattleInterface? rod;
    bool isCaught;

    /// <summary>Nobody finds his way in a ring as large as the picture without words, until he has been in its calm.</summary>
    protected override bool IsAlwaysRead => !isEye && flock == null && !IsEverAnswered;

    /// <summary>He was not in the calm when it struck.</summary>
    bool isOutside;

    public override string Breaks => isEye ? "shield_eye" : rod != null ? "shield_tower" : "shield_storm";

    public override string SavesHouse => "hush_him";
    public override string HasSavedHouse => "hush_saved";

    bool IsThunder => Get<BossActs>() is { story: BossStory.Thunder, IsStory: true };

    /// <summary>In the calm or outside nobody sends him anywhere; sheep wait all the same.</summary>
    protected override bool IsDone => flock == null && !BossMark.Shown.Exists(static mark => !mark.IsGoal && !mark.Spares && mark.Covers(HeroPlace));

    protected override void OnStruck(BossMark mark)
    {
        if (isEye && mark.Covers(Object.Position, tall)) Backfire();
        isCaught = !isEye && rod != null && HasReached(mark.Place, eye);
        if (rod != null) Show(rod.UnitTransform.Position);
        rod = null;
    }

    protected override Task<bool> Play(int level)
    {
        hasNodded = false;
        return !IsThunder ? InARow(Get<BossActs>() is { IsAgain: false } ? begins : level, i => (isEye = i % 2 == 1) ? Bolt() : Storm()) : IsSleepless ? FirstSheep() : Thunder();
    }

    async Task<bool> Storm()
    {
        var warned = Warned(warning);
        var people = Gather(suits: place => IsWhole(place, eye));
        var middle = people?.Place ?? BelowTower ?? Feet ?? Near;
        rod = Towers.FirstOrDefault(one => Vector2.Distance(one.UnitTransform.Position, middle) < eye);
        Ask(Texts.Get("battle", Breaks));
        Prepare(warned);
        var away = Vector2.Distance(HeroPlace, middle);
        var outside = Math.Max(beyond, away - eye);
        // who rides out of it at once is in time as well
        var storm = BossMark.Lay(middle, Math.Max(least, away + outside), Math.Max(Math.Max(warned, BossMark.Needs(HeroPlace, outside, 0)), crowded * BossMark.Needs(middle, outside, eye)), eye);
        var sparks = rod == null ? null : PoolService.Spawn<EffectView>(rods, rod.UnitTransform.Position);
        isOutside = true;
        var isFound = await Strike(storm);
        isOutside = false;
        Forget(ref sparks);
        Scatter();
        return isFound;
    }

    async Task<bool> Bolt(string words = "shield_eye")
    {
        var warned = Warned(leaves);
        Ask(Texts.Get("battle", words));
        Prepare(warned);
        return await Strike(BossMark.Lay(HeroPlace, eye + .6f, warned), isOnce: true);
    }

    /// <summary>Never where the hero is already, or nearly: he has to ride, but straight there, and through no crowd.</summary>
    Vector2? Feet => IsNear && At(Object.Position, eye) is var feet && !HasReached(feet, eye + rides) && IsOpen(HeroPlace, feet) && IsWhole(feet, eye) && !IsCrowded(feet) ? feet : null;

    /// <summary>So far from the hero a tower is near, and so far from its foot it is calm.</summary>
    const float tower = 9, beside = 1.9f;

    /// <summary>One sees which it is.</summary>
    const string rods = "GamePlay/VFX/VFX_ability/boss_rod";

    static IEnumerable<UnitBattleInterface> Towers => BattleManager.buildings.Where(static one => one is UnitContainer { IsBuilt: true } && one.Is(UnitTag.Tower) && !BattleManager.IsDie(one));

    /// <summary>At the nearest one where all of that is seen and the hero is not yet.</summary>
    Vector2? BelowTower =>
        (from one in Towers
         let foot = one.UnitTransform.Position
         let way = Vector2.Distance(foot, HeroPlace)
         where way < tower
         orderby way
         from far in (float[])[.7f * beside, beside, 1.2f * beside]
         from turn in Enumerable.Range(0, places)
         select foot + Exact.Turn(new(far, 0), turn * 360f / places) into place
         where !HasReached(place, eye + rides / 2) && !IsBelow(Object.Position, place, eye)
             && Places.IsSeen(place, new(eye / 2)) && !IsCrowded(place) && IsOpen(HeroPlace, place) && IsBare(place) && IsRoomy(place, 1) && IsWhole(place, eye)
         select (Vector2?)place).FirstOrDefault();

    /// <summary>A few steps from the hero, and around no fence on from there to the Count.</summary>
    Vector2 Near => FirstWhole(Around(HeroPlace, far, places, apart: .4f, radius: eye)
        .OrderByDescending(IsAtHand).ThenBy(Crowd).ThenByDescending(place => (Places.IsSeen(place, new(eye / 2)) ? 2 : 0) + (IsOpen(Object.Position, place) ? 1 : 0)).ThenBy(place => Vector2.Distance(place, Object.Position)), eye) ?? Object.Position;
}
