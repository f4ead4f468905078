namespace Lanternhold;

/// <summary>
/// A storm around him, and none at his feet: one has to run to him. From the second act on he strikes there next, and one has to run away again.
/// To who is too far away, or near already, he sends the storm: then its calm middle is a few steps off. The lightning falls where the hero stands in the calm, so he can lead it onto
/// the Count himself. In the middle of his fight there are two calms, and a choice: beside him the lightning counts twice, since it finds him as well; from the other one light flies home.
/// </summary>
public sealed partial class StormTrick : PlacesTrick
{
    /// <summary>It reaches farther than the hero stands, at least so far: the way into the calm is rather shorter than the one out of it.</summary>
    [Field] public float eye = 2.4f, least = 6.5f, beyond = 4.2f, warning = 3.8f, leaves = 2.4f, far = 6;

    protected override string Costs => "struck";
    protected override string? Praise => isFlock ? "flock" : base.Praise;

    /// <summary>Whoever is nearer than that to a calm is in it by chance.</summary>
    const float rides = 1.6f;

    /// <summary>So near to him lightning still finds him.</summary>
    const float tall = .8f;

    /// <summary>From so many places he chooses.</summary>
    const int places = 12;

    /// <summary>It strikes where it was calm; and finds him, wherever the hero stood there.</summary>
    bool isEye, isTwice;

    public override string Breaks => isEye ? "shield_eye" : "shield_storm";

    bool IsThunder => Get<BossActs>() is { story: BossStory.Thunder, IsStory: true };

    protected override void OnStruck(BossMark mark)
    {
        if (isEye && (isTwice || mark.Covers(Object.Position, tall))) Backfire();
    }

    protected override async Task<bool> Play(int level)
    {
        for (var i = 0; i < level && Goes; i++)
        {
            isEye = i % 2 == 1;
            Ask(Texts.Get("battle", Breaks));
            if (isEye ? await Bolt() : await Storm()) return true;
        }
        return false;
    }

    async Task<bool> Storm()
    {
        var warned = Warned(warning);
        var twice = IsThunder && IsNear && At(Object.Position, bold, IsNew) is var side && IsNew(side) ? BossMark.LayGoal(side, bold, BossGuests.ever, WeakSide.Twice, safe: bold) : null;
        var middle = twice == null && Feet is { } feet ? feet : Near(twice?.Place);
        var light = twice != null && WeakSide.IsDark ? BossMark.LayGoal(middle, eye, BossGuests.ever, WeakSide.Light, safe: eye) : null;
        // there is time for either
        if (twice != null) warned = Math.Max(warned, BossMark.Needs(twice.Place, bold, bold));
        Prepare(warned);
        var isFound = await Strike(BossMark.Lay(middle, Math.Max(least, Vector2.Distance(HeroPlace, middle) + beyond), warned, eye));
        isTwice = twice != null && HasReached(twice.Place, bold);
        if (light != null && HasReached(middle, eye)) GiveBack(wool);
        twice?.End();
        light?.End();
        return isFound;
    }

    async Task<bool> Bolt()
    {
        var warned = Warned(leaves);
        Prepare(warned);
        return await Strike(BossMark.Lay(HeroPlace, eye + .6f, warned));
    }

    /// <summary>So large is the calm beside him.</summary>
    const float bold = 1.5f;

    /// <summary>The hero is not there yet, but can be soon.</summary>
    static bool IsNew(Vector2 place) => !HasReached(place, bold + tall) && IsAtHand(place);

    /// <summary>Never where the hero is already, or nearly: he has to ride, but straight there, and through no crowd.</summary>
    Vector2? Feet => IsNear && At(Object.Position, eye) is var feet && !HasReached(feet, eye + rides) && IsOpen(HeroPlace, feet) && IsWhole(feet, eye) && !IsCrowded(feet) ? feet : null;

    /// <summary>A few steps from the hero, and around no fence on from there to the Count.</summary>
    /// <param name="but">It is calm there already.</param>
    Vector2 Near(Vector2? but) => FirstWhole(Around(HeroPlace, far, places, apart: .4f, radius: eye).Where(place => but is not { } other || Vector2.Distance(place, other) > 2 * eye)
        .OrderBy(Crowd).ThenByDescending(place => (Places.IsSeen(place, new(eye / 2)) ? 2 : 0) + (IsOpen(Object.Position, place) ? 1 : 0)).ThenBy(place => Vector2.Distance(place, Object.Position)), eye) ?? but ?? Object.Position;
}
