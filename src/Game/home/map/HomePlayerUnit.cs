namespace Lanternhold;

/// <summary>The hero between two battles. The player leads him as he does there; what closes the land keeps him inside.</summary>
public sealed class HomePlayerUnit : Component
{
    /// <summary>World units a second, and at how many his mount's legs move as they were drawn.</summary>
    const float speed = 8.6f, pace = 5;

    /// <summary>He keeps clear of the border, and finds his way between trees.</summary>
    const float radius = .5f, slim = .12f;
    const float planks = .3f;
    const int land = 1 << GameConstant.Faction.Layer.Land;

    /// <summary>Half of him on his mount: nothing floats over that.</summary>
    static readonly Vector2 size = new(.7f, .95f);

    readonly List<Collider> found = [];

    Animator animator = null!;
    HealthBar progressView = null!;
    /// <summary>How his mount sounds on the ground, and what is heard now.</summary>
    string hooves = "", heardNow = "";
    /// <summary>What he has become, as it is seen.</summary>
    string disguise = "";

    /// <summary>What closes the land; nothing until it is laid.</summary>
    public Collider? Wall { get; set; }

    /// <summary>World units a second, as fast as the player lets his battles run.</summary>
    public static float Speed => speed * HomeMapService.GetSpeedScale();

    public override void OnCreate()
    {
        Rider.Who = Object;
        animator = Object.Add<Animator>();
        // he carries the flame
        (animator.lamplit, Object.Add<LightView>().ground) = (true, 4.5f);
        progressView = Object.Add<HealthBar>();
        (progressView.above, progressView.below, progressView.tint, progressView.width) = (animator, 2, Tint.Parse("#FFC436"), 1.4f);
        // the window where he is dressed lies above him
        new Listeners { { EventName.Ui.PopModalHomeCheck, CheckChangeVisual }, { EventName.HomeMap.PopSuccessDialogResult, CheckChangeVisual } }.Begin(EventManager, WhileAlive);
        CheckChangeVisual();
        Object.Add<PetHomeController>();
        Joystick.Begin();
        Places.Asked += StayInSight;
    }

    /// <summary>What is seen of him where he stands.</summary>
    internal static Rect At(Vector2 feet) => Rect.Around(feet + new Vector2(0, size.Y), size);

    void StayInSight() => Places.Ride(Object.Position + new Vector2(0, size.Y), size, Joystick.IsRiding);

    public override void OnDestroy()
    {
        Joystick.End();
        Places.Asked -= StayInSight;
        SoundBaseRun("");
        Rider.Who = null;
    }

    /// <summary>He looks like what he wears, or like what he has become.</summary>
    void CheckChangeVisual()
    {
        disguise = HomeDisguise.Look;
        var look = disguise is not "" and var other ? other : ItemService.GetHero();
        progressView.Enabled = disguise != "";
        if (animator.rig == look) return;
        if (animator.rig != "") SoundManager.Play(disguise is "" ? "oneself_again" : look.Replace("home-", "become_"));
        SoundBaseRun("");
        animator.rig = look;
        animator.Play("Idle");
        hooves = disguise == "" && SoundManager.soundItemCollection?.GetSoundItemConfig(ItemService.GetHorsePick())?.keySoundRun is { Length: > 0 } sounds ? Rng.Game.Pick(sounds) : "";
    }

    public override void OnFrame()
    {
        HomeDisguise.Check();
        if (HomeDisguise.Look != disguise) CheckChangeVisual();
        progressView.value = HomeDisguise.Left;
    }

    public override void OnFixedStep()
    {
        var way = Joystick.Direction(Object.Position);
        SoundBaseRun(way == Vector2.Zero || hooves == "" ? "" : IsOnPlanks(Object.Position) ? "hooves_on_planks" : hooves);
        animator.Speed = way == Vector2.Zero ? 1 : Speed / pace;
        animator.Play(way == Vector2.Zero ? "Idle" : "Move");
        if (way == Vector2.Zero) return;
        HapticService.PlayHeroMoveHaptic();
        if (way.X != 0) Object.LocalScale = new(way.X < 0 ? -1 : 1, 1);
        var to = Object.Position + way.Direction() * Speed * Time.Delta;
        // who got between trees gets out of them again
        if (!Joystick.IsSqueezing && Physics.OverlapPoint(Object.Position, land, found) == 0) to = Physics.Slide(Object.Position, to, slim, land);
        Object.Position = Wall == null ? to : Physics.Slide(Object.Position, to, radius, Wall, inside: false);
    }

    static bool IsOnPlanks(Vector2 at)
    {
        foreach (var bridge in Assets.Load<HomeMapData>()!.bridges)
            if (Vector2.Distance(at, bridge[0]) + Vector2.Distance(at, bridge[1]) < Vector2.Distance(bridge[0], bridge[1]) + planks) return true;
        return false;
    }

    /// <summary>The same sound goes on.</summary>
    void SoundBaseRun(string sound)
    {
        if (heardNow == sound) return;
        if (heardNow != "") SoundManager.PlaySoundHeroMove(heardNow, false);
        heardNow = sound;
        if (sound != "") SoundManager.PlaySoundHeroMove(sound, true);
    }
}
