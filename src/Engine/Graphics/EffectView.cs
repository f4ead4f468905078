using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>
/// Shows an effect at the place of its object, from the moment it is switched on. One that happens once switches its object off at its end.
/// With a victim, it moves that one too: who is hit flinches, who nods off shrinks away.
/// </summary>
public sealed class EffectView : View
{
    readonly ClipPlayer player = new();
    string? name;
    Animator? suffering;

    /// <summary>Name of the effect, such as "effect-hit".</summary>
    [Field(Names = typeof(Rig))] public string effect = "";

    /// <summary>The one to whom it happens: the effect is drawn around that one.</summary>
    public Animator? victim;

    [Field] public Clock clock;
    [Field] public Tint tint = Tint.White;

    /// <summary>A blow is as large on a giant as on anybody, and higher up: many at once hide him no more.</summary>
    public bool isBlow;

    /// <summary>How much higher, for each time that he is larger, in world units.</summary>
    const float Belly = .5f;

    /// <summary>The object stays on when the effect is over.</summary>
    [Field] public bool stay;

    public float Speed { get; set; } = 1;

    /// <summary>How much of it is seen, from 0 to 1, while something else matters more.</summary>
    public float Clear { get; set; } = 1;

    /// <summary>Called when an effect that happens once is over, before its object is switched off.</summary>
    public event Action? Ended;

    public event Action<string>? Marked { add => player.Marked += value; remove => player.Marked -= value; }

    public EffectView() => layer = Above;

    Rig? Rig
    {
        get
        {
            if (!ReferenceEquals(name, effect)) player.Rig = (name = effect) == "" ? null : Rigs.Get(effect);
            return player.Rig;
        }
    }

    public float Length => Rig?.Clip("play")?.Length ?? 0;

    protected override void OnShow() => Play();
    protected override void OnHide()
    {
        Hold(null);
        isBlow = false;
    }

    /// <summary>From the beginning.</summary>
    public void Play()
    {
        if (Rig != null) player.Restart("play");
    }

    /// <summary>Another one, from its beginning.</summary>
    public void Play(string next)
    {
        effect = next;
        Play();
    }

    void Hold(Animator? next)
    {
        if (suffering == next) return;
        suffering?.Recover(this);
        suffering = next;
        suffering?.Suffer(this);
    }

    public override void OnFrame()
    {
        Hold(victim.Exists() && victim.IsActive ? victim : null);
        if (player.Ended) return;
        player.Advance(Time.DeltaOf(clock) * Speed);
        if (!player.Ended) return;
        Ended?.Invoke();
        if (!stay) Object.SetActive(false);
    }

    Pose Pose => new(player.Clip, player.Time, Night: World.Night);

    internal Matrix3x2 Victim => Rig?.Victim(Pose) ?? Matrix3x2.Identity;

    /// <summary>Drawn by its victim. It is never mirrored with it.</summary>
    internal void DrawOn(DrawList list, Rig.Side side)
    {
        if (Rig == null) return;
        var (girth, at) = (suffering!.Girth, suffering.Stand);
        if (isBlow) (girth, at.Y) = (1, at.Y + Belly * (girth - 1));
        var scale = Object.Scale * girth;
        Rig.Draw(list, World.Place(at, new Vector2(MathF.Abs(scale.X), scale.Y), Object.Rotation), Pose, tint.Fade(Clear * suffering.Clear), side);
    }

    protected internal override float Reach => Rig == null ? 0 : Rig.Reach(1, false) / 100 + 2;

    protected internal override void Tell(ISet<Picture> pictures) { if (Rig != null) pictures.UnionWith(Rig.Drawings); }

    protected internal override void Draw(DrawList list, in Matrix3x2 place)
    {
        if (suffering == null) Rig?.Draw(list, place, Pose, tint.Fade(Clear));
    }

    protected internal override void Shine(in Matrix3x2 place)
    {
        if (Rig == null || player.Ended) return;
        var girth = suffering?.Girth ?? 1;
        foreach (var lamp in Rig.Lights) Lamplight.Add(place, lamp.At * girth, lamp.Radius * girth, Rig.Glow);
    }
}
