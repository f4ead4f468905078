namespace Lanternhold;

// How he comes to other ground in the middle of a trick.
public abstract partial class BossTrick
{
    /// <summary>Seconds for which he is in the air.</summary>
    protected const float leaps = .5f;

    /// <summary>So far away he flees, rather back where he came from.</summary>
    const float flees = 9;

    public Task Flee() => LeapTo(PlacesTrick.Around(Object.Position, flees, 1, radius: 2, on: Object.Position - ModeService.CenterPoint).FirstOrDefault(Object.Position));

    protected async Task LeapTo(Vector2 there)
    {
        var (from, began) = (Object.Position, SkillClock.Now);
        if (there == from) return;
        for (; IsUp && SkillClock.Now < began + leaps; await Wait.Frames(1, SceneLoadAsync.WhileScene)) boss!.Leap(from, there, (float)(SkillClock.Now - began) / leaps);
        if (!IsUp) return;
        boss!.Land(there);
        Above("thump");
    }
}
