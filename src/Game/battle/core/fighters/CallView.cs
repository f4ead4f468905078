namespace Lanternhold;

/// <summary>
/// How far the hero's call is heard, and by whom: a ring around him with waves that run out to it, a smaller one for those who were left somewhere, and a small one below each soldier who follows.
/// Who has never called is shown it for a moment with his first soldiers, and each evening again.
/// </summary>
public sealed class CallView : View
{
    /// <summary>Seconds from one wave to the next, and that somebody is shown it.</summary>
    const float every = 1.5f, shown = 6;

    /// <summary>World units: below a soldier, and lines.</summary>
    const float mark = .6f, rim = .07f;

    /// <summary>How much of the colour the ground in the ring has, and a soldier's.</summary>
    const float ground = .1f, below = .4f;

    /// <summary>Who calls has seen the ring after so many seconds: then so much is left of it, and the fight is what he looks at. Of the small ones more is left: they tell who follows from who has a post.</summary>
    const float loud = 3, quiet = .22f, his = .9f;

    [Field] public Tint tint = Tint.White;

    double began, until;

    /// <summary>The call sounds.</summary>
    public bool IsOn { get; private set; }

    bool IsShown => IsOn || Time.Now < until;

    public CallView() => layer = Marks;

    protected override float Reach => IsShown ? HeroLure.Heard + 1 : 0;

    public void Turn(bool on)
    {
        if (on) began = Time.Now;
        (IsOn, until) = (on, 0);
    }

    /// <summary>Shows for a moment who would hear it.</summary>
    public void Show() => (began, until) = (Time.Now, Time.Now + shown);

    protected override void Draw(DrawList list, in Matrix3x2 place)
    {
        if (!IsShown) return;
        var unit = Camera.PixelsPerUnit;
        var colour = IsOn ? tint : tint.Fade((float)Math.Min(1, until - Time.Now));
        var age = (float)(Time.Now - began);
        var far = HeroLure.Heard * Math.Min(1, age * 3) * unit;
        Tint Left(float least) => IsOn ? colour.Fade(Math.Clamp(loud - age, least, 1)) : colour;
        // they are as golden as what a boss asks for
        var (ring, own) = (Left(quiet).Fade(HeroGround.Rings), Left(his).Fade(HeroGround.Rings));
        list.Add(Pictures.Disc, Matrix3x2.CreateScale(far / 64) * Matrix3x2.CreateTranslation(place.Translation), ring.Fade(ground));
        list.Ring(place.Translation, far, rim * unit, ring);
        if (HeroLure.IsAnybodyAway) list.Ring(place.Translation, Math.Min(far, HeroLure.Beside * unit), rim * unit, own);
        var wave = age % every / every;
        list.Ring(place.Translation, HeroLure.Heard * wave * unit, rim * unit, ring.Fade(.6f * (1 - wave)));
        foreach (var troop in BattleManager.allyList)
        {
            if (BattleManager.IsNight && BattleManager.IsDie(troop) || !(IsOn ? HeroLure.IsHis(troop) : HeroLure.Hears(troop))) continue;
            var at = Camera.ToWindow(troop.Unit.Get<Animator>()?.Stand ?? troop.UnitTransform.Position);
            list.Add(Pictures.Disc, Matrix3x2.CreateScale(mark * unit / 64) * Matrix3x2.CreateTranslation(at), own.Fade(below));
            list.Ring(at, mark * unit, rim * unit, own);
        }
    }
}
