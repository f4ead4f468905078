namespace Lanternhold;

// How he comes to other ground in the middle of a trick.
public abstract partial class BossTrick
{
    /// <summary>Seconds for which he is in the air.</summary>
    protected const float leaps = .5f;

    /// <summary>So far apart dust goes up on the ground below him, and stays for a moment: who has looked elsewhere sees where he went.</summary>
    const float puffs = 1.2f;

    /// <summary>So far away he flees, rather back where he came from.</summary>
    const float flees = 9;

    /// <summary>A fence stands between him and the hero: he leaps after nobody over that.</summary>
    protected bool IsFenced => FenceLine.Before(Object.Position, HeroPlace) != null;

    public Task Flee() => LeapTo(PlacesTrick.Around(Object.Position, flees, 1, radius: 2, on: Object.Position - ModeService.CenterPoint).FirstOrDefault(Object.Position));

    /// <summary>Seconds for which one sees where he will land.</summary>
    const float foreseen = 1;

    /// <summary>The answer may have led the hero away: he tumbles after him, who is to have something of his stars.</summary>
    protected async Task Tumble()
    {
        if (!IsWithinReach || IsFenced || Acts is not { Twin: null } || EffectInGameService.IsStill(boss) || Vector2.Distance(HeroPlace, Object.Position) <= 2 * beside) return;
        var there = PlacesTrick.Around(HeroPlace, beside, 1, radius: 2, on: Object.Position - HeroPlace).FirstOrDefault(Object.Position);
        Foretell(there);
        // nobody calls the hero away meanwhile
        var before = IsPlaying;
        IsPlaying = true;
        await SkillClock.Wait(foreseen);
        IsPlaying = before;
        await LeapTo(there);
    }

    protected async Task LeapTo(Vector2 there)
    {
        var (from, began) = (Object.Position, SkillClock.Now);
        if (there == from || IsDizzy) return;
        // who begins to see stars comes down where he is: all that lies beside him is laid there
        for (var left = 0f; IsUp && !IsDizzy && SkillClock.Now < began + leaps; await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            var part = (float)(SkillClock.Now - began) / leaps;
            boss!.Leap(from, there, part);
            for (; left < part * Vector2.Distance(from, there); left += puffs) PoolService.Spawn(template + "trail", from + (there - from).UpTo(left));
        }
        if (!IsUp) return;
        if (!IsDizzy) boss!.Land(there);
        Above("thump");
    }

    /// <summary>He will land there, with his face: nobody else is wanted there.</summary>
    protected void Foretell(Vector2 place) => PoolService.Spawn(template + "lands", place)?.GetBelow<PictureView>()?.Picture = OwnFace;
}
