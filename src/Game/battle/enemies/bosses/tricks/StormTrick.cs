namespace Lanternhold;

/// <summary>
/// A storm around him, and none at his feet: one has to run to him. From the second act on he strikes there next, and one has to run away again.
/// To who is too far away, or near already, he sends the storm: then its calm middle is a few steps off. The lightning falls where the hero stands in the calm, so he can lead it onto
/// the Count himself. Those who hold his shield stand in the only calm there is, and get it as soon as he has left them.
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

    /// <summary>It strikes where it was calm.</summary>
    bool isEye;

    public override string Breaks => isEye ? "shield_eye" : "shield_storm";
    public override float Draws => 1;

    protected override void OnStruck(BossMark mark)
    {
        if (isEye && mark.Covers(Object.Position, tall)) Backfire();
    }

    protected override async Task<bool> Play(int level)
    {
        var middle = Get<BossActs>()?.Guests ?? Calm;
        for (var i = 0; i < level && Goes; i++)
        {
            isEye = i % 2 == 1;
            Ask(Texts.Get("battle", Breaks));
            if (isEye ? await Bolt() : await Storm(middle, warning)) return true;
        }
        return false;
    }

    async Task<bool> Storm(Vector2 middle, float seconds)
    {
        var warned = Warned(seconds);
        Prepare(warned);
        return await Strike(BossMark.Lay(middle, Math.Max(least, Vector2.Distance(HeroPlace, middle) + beyond), warned, eye));
    }

    async Task<bool> Bolt()
    {
        var warned = Warned(leaves);
        Prepare(warned);
        return await Strike(BossMark.Lay(HeroPlace, eye + .6f, warned));
    }

    /// <summary>Never where the hero is already, or nearly: he has to ride, but straight there, and around no fence on from there to the Count.</summary>
    Vector2 Calm => IsNear && At(Object.Position, eye) is var feet && !HasReached(feet, eye + rides) && IsOpen(HeroPlace, feet) && IsWhole(feet, eye)
        ? feet
        : FirstWhole(Around(HeroPlace, far, places, apart: .4f, radius: eye)
            .OrderByDescending(place => (Places.IsSeen(place, new(eye / 2)) ? 2 : 0) + (IsOpen(Object.Position, place) ? 1 : 0)).ThenBy(place => Vector2.Distance(place, Object.Position)), eye) ?? Object.Position;
}
