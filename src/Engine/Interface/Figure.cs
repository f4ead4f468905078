using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>A character or building inside a window, standing on the lower edge of its box.</summary>
public class Figure : Element
{
    /// <summary>Name of the rig; "unit-41001+weapon-1002" lays one over the other.</summary>
    [Field(Names = typeof(Rig))] public string rig = "";
    /// <summary>What it does, over and over, also while the game is paused; empty for standing still.</summary>
    [Field(Names = typeof(Clip))] public string clip = "Idle";
    [Field] public int level = 1;
    /// <summary>Size of a drawing unit; 0: as large as the box allows.</summary>
    [Field] public float scale;
    [Field] public bool left;
    /// <summary>How brightly the windows and lamps of a building shine, 0 to 1.</summary>
    [Field] public float night;
    [Field] public Tint tint = Tint.White;
    /// <summary>It plays its clip from the beginning each time that it appears, and stays at its end.</summary>
    [Field] public bool once;
    /// <summary>How fast it does what it was asked to do.</summary>
    [Field] public float speed = 1;

    ClipPlayer? player;

    public override void OnEnable()
    {
        base.OnEnable();
        if (once) Begin(clip, null);
    }

    /// <summary>Does something from its beginning, and then what it did before. Done when that is over. Marks of the clip are told on the way.</summary>
    public async Task Play(string clip, Action<string>? marked = null)
    {
        var mine = Begin(clip, marked);
        // one pass, also of a clip that would go on or lead to another
        await Wait.Until(() => player != mine, (mine.Clip?.Length ?? 0) / speed, WhileAlive);
        if (player == mine && !once) player = null;
    }

    ClipPlayer Begin(string clip, Action<string>? marked)
    {
        player = new() { Rig = Rigs.Get(rig), Marked = marked };
        player.Play(clip);
        return player;
    }

    public override void OnFrame()
    {
        base.OnFrame();
        player?.Advance(Engine.Time.UnscaledDelta * speed);
    }

    /// <summary>The size of a drawing unit with which it fills its box.</summary>
    public float Fitting => Rigs.Get(rig) is { } shown ? Fit(shown.Box(level), Inside.Size) : 1;

    static float Fit(Rect box, Vector2 size) => Math.Min(size.X / Math.Max(box.Width, 1), size.Y / Math.Max(box.Height, 1));

    /// <summary>What it covers of the window, in pixels.</summary>
    public Rect Seen => Rigs.Get(rig) is { } shown ? shown.Box(level).Through(Stand(shown, Inside.Size) * ToWindow) : default;

    /// <summary>Where a point of one of its slots is now, in pixels of the window: the tip of a rod, a hand.</summary>
    public Vector2 Find(string slot, Vector2 point) => Rigs.Get(rig) is { } shown ? shown.Find(slot, point, Stand(shown, Inside.Size) * ToWindow, Posed(shown)) : WindowPosition;

    Matrix3x2 Stand(Rig shown, Vector2 size)
    {
        var box = shown.Box(level);
        var zoom = scale > 0 ? scale : Fit(box, size);
        var side = left ? -zoom : zoom;
        var feet = scale > 0 ? new Vector2(size.X / 2, size.Y) : new(size.X / 2 - box.Centre.X * side, size.Y - box.Bottom * zoom);
        return new(side, 0, 0, zoom, feet.X, feet.Y);
    }

    Pose Posed(Rig shown)
    {
        var move = player != null ? player.Clip : clip == "" ? null : shown.Clip(clip);
        return new(move, player?.Time ?? (move == null ? 0 : (float)(Time.UnscaledNow % move.Length)), level, Night: night);
    }

    protected internal override void Draw(Brush brush, Vector2 size)
    {
        if (rig != "" && Rigs.Get(rig) is { } shown) shown.Draw(brush.List, Stand(shown, size) * brush.Place, Posed(shown), brush.Fade(tint));
    }
}
