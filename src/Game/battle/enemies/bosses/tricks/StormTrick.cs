namespace Lanternhold;

/// <summary>
/// A storm around him, and none in its middle: one has to run to him. From the second act on he strikes there next, and one has to run away again.
/// To who is too far away, or near already, he sends the storm: then its calm middle is a few steps off. The lightning falls where the hero stands in the calm, so he can lead it onto
/// the Count himself, and has to lead it onto those who hold his shield: they are in a calm of their own, and another one lies where it leads to nobody.
/// </summary>
public sealed partial class StormTrick : PlacesTrick
{
    /// <summary>It reaches farther than the hero stands, at least so far: the way into the calm is rather shorter than the one out of it.</summary>
    [Field] public float eye = 2.4f, least = 6.5f, beyond = 4.2f, warning = 3.8f, leaves = 2.4f, far = 6;

    protected override string Costs => "struck";

    /// <summary>Whoever is nearer than that to a calm is in it by chance.</summary>
    const float rides = 1.6f;

    /// <summary>It strikes where it was calm.</summary>
    bool isEye;

    /// <summary>And has found those who hold his shield.</summary>
    bool hasMet;

    public override string Breaks => isEye ? "shield_eye" : Get<BossActs>()?.Guests == null ? "shield_storm" : "shield_storms";
    public override float Draws => 1;

    protected override void OnStruck(BossMark mark)
    {
        if (!isEye) return;
        if (mark.Covers(Object.Position)) Backfire();
        hasMet |= Get<BossActs>()?.Guests is { } guests && mark.Covers(guests);
    }

    protected override async Task<bool> Play(int level)
    {
        isApart = hasMet = false;
        var guests = Get<BossActs>()?.Guests;
        var middle = guests ?? Calm;
        for (var i = 0; i < level && Goes; i++)
        {
            isEye = i % 2 == 1;
            Ask(Texts.Get("battle", Breaks));
            if (isEye ? await Bolt() : await Storm(middle, warning, hasOther: guests != null)) return true;
        }
        if (guests != null) Meet(hasMet);
        return false;
    }

    async Task<bool> Storm(Vector2 middle, float seconds, bool hasOther = false)
    {
        var warned = Warned(seconds);
        Prepare(warned);
        var storm = BossMark.Lay(middle, Math.Max(least, Vector2.Distance(HeroPlace, middle) + beyond), warned, eye);
        var other = hasOther ? Spare(storm, far) : null;
        var isFound = await Strike(storm);
        other?.End();
        return isFound;
    }

    async Task<bool> Bolt()
    {
        var warned = Warned(leaves);
        Prepare(warned);
        return await Strike(BossMark.Lay(HeroPlace, eye + .6f, warned));
    }

    /// <summary>Never where the hero is already, or nearly: he has to ride.</summary>
    Vector2 Calm => IsNear && !HasReached(Object.Position, eye + rides) && IsOpen(HeroPlace, Object.Position)
        ? Object.Position
        : Around(HeroPlace, far, 5).OrderBy(place => Vector2.Distance(place, Object.Position)).FirstOrDefault(Object.Position);
}
