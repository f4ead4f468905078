namespace Lanternhold;

/// <summary>A body on the farm: where its feet are, in the units of the farm with y downwards, and what it does.</summary>
public sealed class FarmFigure
{
    /// <summary>Farm units for a drawing unit.</summary>
    const float size = 2f;

    static readonly Tint shade = Tint.Parse("#3A2A4A1B");

    readonly Rig? rig;
    readonly ClipPlayer player = new();
    readonly Rect box;

    public Vector2 At;
    /// <summary>How high it is above its shadow.</summary>
    public float Height;
    public bool Left;
    /// <summary>How quickly it moves its legs.</summary>
    public float Pace = 1;

    public FarmFigure(string name)
    {
        player.Rig = rig = Rigs.Get(name);
        box = rig?.Box() ?? default;
        Play("idle");
    }

    /// <summary>What it covers: from its feet to its ears.</summary>
    public Rect Box => new(At.X - box.Width * size / 2, At.Y - Height + box.Top * size, box.Width * size, box.Height * size);

    public string State => player.State;

    /// <summary>Shows the first of these that it can do; what it does already goes on.</summary>
    public void Play(params ReadOnlySpan<string> clips)
    {
        foreach (var clip in clips)
        {
            if (rig?.Clip(clip) == null) continue;
            player.Play(clip);
            return;
        }
    }

    public void Step(float seconds)
    {
        player.Advance(seconds * Pace);
        // a blow or a leap is over
        if (player.Ended) Play("idle");
    }

    /// <summary>Turns to a place and comes closer to it. True when it is there.</summary>
    public bool Go(Vector2 to, float way)
    {
        if (MathF.Abs(to.X - At.X) > 1) Left = to.X < At.X;
        var left = Vector2.Distance(At, to);
        At = left <= way ? to : Vector2.Lerp(At, to, way / left);
        return left <= way;
    }

    public void Draw(Brush brush, Tint tint)
    {
        if (rig == null) return;
        var ground = Matrix3x2.CreateTranslation(At) * brush.Place;
        // the higher it is, the smaller its shadow
        var half = rig.Shadow * size / (1 + Height / 200);
        brush.List.Add(Pictures.Disc, Matrix3x2.CreateScale(half / 64, half * .34f / 64) * ground, brush.Fade(shade));
        rig.Draw(brush.List, new Matrix3x2(Left ? -size : size, 0, 0, size, 0, -Height) * ground, new Pose(player.Clip, player.Time), brush.Fade(tint));
    }
}
