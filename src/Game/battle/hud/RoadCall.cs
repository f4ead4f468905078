namespace Lanternhold;

/// <summary>What one reads of each of them: both in the same form, side by side in place of the banner of the keep. A press sends the hero there. The template is "GamePlay/Hud/road_call".</summary>
public sealed class RoadCall : Panel
{
    [Field(Required = true)] public Image face = null!, side = null!;
    [Field(Required = true)] public Text seconds = null!, light = null!, houses = null!;
    [Field(Required = true)] public Element lamp = null!, ruin = null!, star = null!;

    (IndicatorCluster? Road, int Guest, int Seconds, int Percent, int Houses) written;
    TwoRoads.Call call = null!;

    public override void OnCreate() => Touch.Click = _ => Joystick.Hunt(call.Guest);

    public void SetData(TwoRoads.Call call)
    {
        this.call = call;
        // whom he has not chosen is still read
        opacity = TwoRoads.Answer is { } answer && answer.Road != call.Road ? other : 1;
        star.Object.SetActive(call.IsForStar);
        var now = (call.Road, call.Guest.UnitId, call.Seconds, call.Percent, call.Houses);
        if (now == written) return;
        written = now;
        face.picture = $"Graphics/IconEnemy/unit_{call.Guest.UnitId}";
        side.Object.LocalRotation = MathF.Atan2(call.Way.Y, call.Way.X) * (180 / MathF.PI);
        seconds.text = $"{call.Seconds} s";
        (light.text, houses.text) = ($"−{U.FormatPercent(call.Percent / 100.0)}", $"−{call.Houses}");
        foreach (var part in (ReadOnlySpan<Element>)[lamp, light]) part.Object.SetActive(call.Percent > 0);
        foreach (var part in (ReadOnlySpan<Element>)[ruin, houses]) part.Object.SetActive(call.Houses > 0);
    }
    const float other = .75f;
}
