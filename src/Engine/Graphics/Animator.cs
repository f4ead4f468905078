using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>
/// Shows a rig at the place of its object and plays its clips. A negative x scale of the object turns it to the left.
/// The game acts on the <see cref="Marked"/> moments, so they come with or without a window.
/// </summary>
public sealed class Animator : View
{
    readonly ClipPlayer player = new();
    readonly List<EffectView> effects = [];
    string? name, worn;
    Rig? known;

    /// <summary>Seconds that it is lit up.</summary>
    const float Flashing = .16f;
    static readonly Tint flash = Tint.Parse("#A8FFE9D0");

    /// <summary>By so much less in a crowd: there somebody is always hit, and white figures are neither friend nor foe.</summary>
    const float Dimmed = .7f;

    /// <summary>Seconds for which its rim shines, and world units by which it is wider then, and drawn before its neighbours.</summary>
    const float Shining = .7f, Wider = .08f, Stands = .8f;

    /// <summary>In a crowd the rim of who matters most is so much wider. That of who is seen through all others always is, with a dark line around it.</summary>
    const float Found = .06f, Line = .06f;
    static readonly Tint line = Tint.Parse("#1E1030");
    Tint shine;
    double shone = double.NegativeInfinity;

    Matrix3x2 drawn;
    double flashed = double.NegativeInfinity;

    /// <summary>A heavy blow: seconds for which both stand still, and that it takes to get over it; world units that it pushes, and how much it squashes.</summary>
    const float Stop = .05f, Recovery = .22f, Push = .15f, Squash = .16f;
    double struck = double.NegativeInfinity;
    Vector2 push;

    /// <summary>For each time that it is stronger than that: the part by which it takes longer, and degrees by which one leans back.</summary>
    const float Longer = .25f, Lean = 8;
    float force;
    Clip? heldClip;
    float heldTime;

    // what the mount does by itself
    Clip? mount;
    float mountTime, mountSpeed;

    /// <summary>Name of the rig.</summary>
    [Field(Names = typeof(Rig))] public string rig = "";

    /// <summary>Rigs laid over it, such as weapon and mount: "weapon-1002+mount-3003".</summary>
    [Field(Names = typeof(Rig))] public string wear = "";

    /// <summary>The state that it shows at first.</summary>
    [Field(Names = typeof(Clip))] public string state = "Idle";

    /// <summary>Level of a building, from 1.</summary>
    [Field] public int level = 1;

    /// <summary>Shown as what is left after its fall.</summary>
    [Field] public bool ruin;

    [Field] public Clock clock;
    [Field] public Tint tint = Tint.White;

    /// <summary>By night a rim of this colour parts it from the dark ground and from its neighbours.</summary>
    [Field] public Tint rim;

    /// <summary>For those who matter most: the nearest lamp gives it a warm edge as well, and others make room for it.</summary>
    [Field] public bool lamplit;

    /// <summary>Whether it has a shadow.</summary>
    [Field] public bool shadow = true;

    /// <summary>Rate of all its clips.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>How much of it is seen: less of whoever hides somebody else.</summary>
    public float Clear { get; set; } = 1;
    public bool Paused { get; set; }

    /// <summary>Where the slots that aim point to, in degrees; they are drawn pointing up.</summary>
    public float Aim { get; set; } = 90;

    /// <summary>Called with the name of each mark that the clip passes.</summary>
    public event Action<string>? Marked { add => player.Marked += value; remove => player.Marked -= value; }

    /// <summary>What it shows, or null when that is missing.</summary>
    public Rig? Rig
    {
        get
        {
            if (ReferenceEquals(name, rig) && ReferenceEquals(worn, wear)) return known;
            (name, worn) = (rig, wear);
            known = rig == "" ? null : Rigs.Get(wear == "" ? rig : rig + "+" + wear);
            player.Rig = known;
            return known;
        }
    }

    public string State => player.State;

    /// <summary>A clip that does not repeat is at its end.</summary>
    public bool Ended => player.Ended;

    /// <summary>Shows a state: "Idle", "Attack" or any clip. One that plays already goes on; one that has ended starts anew.</summary>
    public bool Play(string state)
    {
        _ = Rig;
        return player.Play(state);
    }

    /// <summary>Shows a state from its beginning, even if it plays already.</summary>
    public bool Restart(string state)
    {
        _ = Rig;
        return player.Restart(state);
    }

    /// <summary>Lets the mount of a rider go on in a state of its own, whatever he does; with null it moves with him again.</summary>
    public void Ride(string? state, float speed = 1)
    {
        mountSpeed = speed;
        var clip = state == null ? null : Rig?.Clip(state);
        if (clip == mount) return;
        // legs that run already keep their step
        (mount, mountTime) = (clip, clip != null && clip == player.Clip ? player.Time : 0);
    }

    /// <summary>It lights up for a moment, as who is hit does; hits that follow closely let it rest.</summary>
    public void Flash()
    {
        if (Time.Now >= flashed + 2 * Flashing) flashed = Time.Now;
    }

    /// <summary>Its rim shines for a moment, also by day, so that it is found in a crowd.</summary>
    public void Shine(Tint colour) => (shine, shone) = (colour, Time.Now);

    public bool IsShining => Time.Now < shone + Shining;

    internal override float Nearer => IsShining ? Math.Max(nearer, Stands) : nearer;

    /// <summary>A heavy blow, given or taken, stops its figure for a moment; who takes it is also pushed that way and squashed. Only seen: nothing moves, and clips go on.</summary>
    /// <param name="force">From 2 on he tumbles, and leaves a gap where he stood.</param>
    public void Jolt(Vector2 way = default, float force = 1)
    {
        if (Time.Now < struck + Stop + Recovery && force <= this.force) return;
        (struck, push, heldClip, heldTime, this.force) = (Time.Now, way == default ? way : Vector2.Normalize(way), player.Clip, player.Time, force);
    }

    Matrix3x2 Jolted(in Matrix3x2 place)
    {
        var left = 1 - Math.Clamp((float)(Time.Now - struck - Stop) / (Recovery * (1 + Longer * (force - 1))), 0, 1);
        if (left <= 0 || push == default) return place;
        left *= left;
        var away = push * (Push * force * left * Camera.PixelsPerUnit);
        return Matrix3x2.CreateScale(1 + Squash * left, 1 - Squash * left) * place
            * Matrix3x2.CreateRotation(push.X * Lean * (force - 1) * left * MathF.PI / 180, Foot(place)) * Matrix3x2.CreateTranslation(away.X, -away.Y);
    }

    /// <summary>Seconds that a state takes at the speed 1; 0 when there is none.</summary>
    public float Length(string state) => Rig?.Clip(state)?.Length ?? 0;

    public override void OnCreate()
    {
        if (player.Clip == null && Rig?.Clip(state) != null) player.Play(state);
    }

    /// <summary>Back from its pool, nobody lies where the last one fell.</summary>
    protected override void OnShow()
    {
        (Aside, Clear) = (0, 1);
        if (player.Ended) player.Restart(state);
    }

    public override void OnFrame()
    {
        if (Paused) return;
        var passed = Time.DeltaOf(clock);
        if (mount != null) mountTime = (mountTime + passed * mountSpeed) % mount.Length;
        player.Advance(passed * Speed);
    }

    bool IsStopped => Time.Now < struck + Stop && heldClip == player.Clip;

    Pose Pose => new(player.Clip, IsStopped ? heldTime : player.Time, level, ruin, World.Night) { Mount = mount, MountTime = mountTime, Aim = 90 - Aim };

    /// <summary>A point of the rig in the world: where a slot hangs at rest. The feet, when it has none of that name.</summary>
    public Vector2 Point(string slot) => Rig == null ? Object.Position : Object.ToWorld(Rig.Point(slot) * new Vector2(.01f, -.01f));

    /// <summary>How far to the right of its object it is drawn, so that no mate hides it: see <see cref="Elbowroom"/>.</summary>
    internal float Aside;

    /// <summary>Where its feet are seen.</summary>
    public Vector2 Stand => Object.Position + new Vector2(Aside, 0);

    /// <summary>Height of its top above its feet at rest, in world units: numbers and bars stand clear of the hat.</summary>
    public float Top => Rig == null ? 0 : -Rig.Box(level, ruin).Top / 100 * Object.Scale.Y;

    /// <summary>Whether it is seen at that place of the world, and not the ground beside it.</summary>
    public bool IsAt(Vector2 place) => Rig?.Covers((place - Object.Position) / Object.Scale * new Vector2(100, -100), level, ruin) == true;

    /// <summary>Effects are drawn for somebody of usual size; around a boss they grow with it.</summary>
    internal float Girth => Rig is { Stands: false } walker ? walker.Scale : 1;

    internal void Suffer(EffectView effect) => effects.Add(effect);
    internal void Recover(EffectView effect) => effects.Remove(effect);

    // a blow or a leap reaches beyond the box at rest
    protected internal override float Reach => Rig == null ? 0 : Rig.Reach(level, ruin) / 100 + 1;

    protected internal override void Tell(ISet<Picture> pictures)
    {
        if (Rig == null) return;
        pictures.UnionWith(Rig.Drawings);
        if (rim.A > 0) pictures.UnionWith(Rig.Rims);
    }

    protected internal override void Draw(DrawList list, in Matrix3x2 place)
    {
        if (Rig == null) return;
        var own = Jolted(place);
        for (var i = 0; i < effects.Count; i++)
        {
            if (!IsFirst(i)) continue;
            effects[i].DrawOn(list, Rig.Side.Behind);
            // buildings stand firm
            if (!Rig.Stands) own = Matrix3x2.CreateScale(1 / Girth) * effects[i].Victim * Matrix3x2.CreateScale(Girth) * own;
        }
        drawn = own;
        if (!isSeenThrough) DrawRim(list, own, Foot(place));
        Rig.Draw(list, own, Pose, (tint * World.TintOf(Rig.Stands ? Shade.Buildings : Shade.Units, Foot(place))).Fade(Clear));
        // painted once more in pure light
        if (Time.Now < flashed + Flashing) Rig.Draw(list, own, Pose, flash.Fade((1 - (float)(Time.Now - flashed) / Flashing) * (lamplit ? 1 : 1 - Dimmed * Elbowroom.Crowd) * Clear), glow: 1);
        if (!isSeenThrough) DrawEffects(list);
    }

    void DrawEffects(DrawList list) { for (var i = 0; i < effects.Count; i++) if (IsFirst(i)) effects[i].DrawOn(list, Rig.Side.Before); }

    void DrawRim(DrawList list, in Matrix3x2 own, Vector2 foot)
    {
        // it lies below the whole figure, and would be seen through glass: only who matters most keeps it, as thin as he is
        if (tint.A < byte.MaxValue || Clear < 1 && !lamplit) return;
        if (rim.A > 0 && IsShining) Rig!.DrawRim(list, own, Pose, shine.Fade(1 - (float)(Time.Now - shone) / Shining), wider: Wider * Camera.PixelsPerUnit);
        if (!World.Fine || World.Night <= 0 || rim.A == 0) return;
        var wider = !lamplit ? 0 : Found * (isSeenThrough ? 1 : Elbowroom.Crowd) * Camera.PixelsPerUnit;
        if (lamplit && isSeenThrough) Rig!.DrawRim(list, own, Pose, line.Fade(World.Night * Clear), wider: wider + Line * Camera.PixelsPerUnit);
        Rig!.DrawRim(list, own, Pose, rim.Fade(World.Night * Clear), wider: wider);
        if (!lamplit) return;
        // as far off as the rim is wide
        var (lamp, far) = (Lamplight.Towards(foot), .04f * Camera.PixelsPerUnit);
        var near = Math.Min(1, lamp.Length() * 4);
        if (near > .1f) Rig!.DrawRim(list, own, Pose, Rig.FireGlow.Fade(near * World.Night * Clear), Vector2.Normalize(lamp) * far);
    }

    /// <summary>It is drawn once more by <see cref="DrawFaint"/>, and only then what is in front of it.</summary>
    internal bool isSeenThrough;

    /// <summary>Once more, as it was drawn in this frame, but faint. By night, when people crowd around him, whole and with his rim.</summary>
    internal void DrawFaint(DrawList list, float part)
    {
        if (Rig == null) return;
        DrawRim(list, drawn, Foot(drawn));
        Rig.Draw(list, drawn, Pose, (tint * World.TintOf(Shade.Units, Foot(drawn))).Fade(Clear * (part + (1 - part) * World.Night)));
        DrawEffects(list);
    }

    /// <summary>Ten blows at once hide nobody, and move nobody farther than one of them: the next is seen when that is over.</summary>
    bool IsFirst(int at)
    {
        for (var before = 0; before < at; before++) if (effects[before].effect == effects[at].effect) return false;
        return true;
    }

    protected internal override void DrawShadow(DrawList list, in Matrix3x2 place)
    {
        if (!shadow || Rig is not { Shadow: > 0 } shown) return;
        var ground = Matrix3x2.CreateTranslation(0, height * 100) * place;
        if (shown.Stands) Shadow(list, ground, shown.Shadow * .08f, shown.Shadow * 1.05f, shown.Shadow * .14f + 8);
        else Shadow(list, ground, 0, shown.Shadow, shown.Shadow * .34f);
    }

    protected internal override void Shine(in Matrix3x2 place)
    {
        if (ruin || Rig == null) return;
        foreach (var lamp in Rig.Lights) Lamplight.Add(place, lamp.At, lamp.Radius, Rig.Glow);
    }
}
