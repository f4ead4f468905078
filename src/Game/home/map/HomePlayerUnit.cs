namespace Lanternhold;

/// <summary>The hero between two battles. The player leads him as he does there; what closes the land keeps him inside.</summary>
public sealed class HomePlayerUnit : Component
{
    /// <summary>World units a second, and at how many his mount's legs move as they were drawn.</summary>
    const float speed = 8.6f, pace = 5;
    const float radius = .5f;

    Animator animator = null!;
    HealthBar progressView = null!;
    Listeners? heard;
    string hooves = "";
    bool isHeard;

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
        (progressView.above, progressView.hideFull, progressView.tint, progressView.width) = (animator, false, Tint.Parse("#FFC436"), 1.4f);
        // the window where he is dressed lies above him
        (heard = new() { { EventName.Ui.PopModalHomeCheck, CheckChangeVisual }, { EventName.HomeMap.PopSuccessDialogResult, CheckChangeVisual } }).Begin(EventManager);
        CheckChangeVisual();
        Object.Add<PetHomeController>();
        Joystick.Begin();
    }

    public override void OnDestroy()
    {
        heard?.End();
        Joystick.End();
        SoundBaseRun(false);
        Rider.Who = null;
    }

    /// <summary>He looks like what he wears, or like what he has become.</summary>
    void CheckChangeVisual()
    {
        HomeDisguise.Check();
        var look = HomeDisguise.Look is not "" and var other ? other : ItemService.GetHero();
        progressView.Enabled = HomeDisguise.Look != "";
        if (animator.rig == look) return;
        if (animator.rig != "") SoundManager.Play(HomeDisguise.Look is "" ? "oneself_again" : look.Replace("home-", "become_"));
        SoundBaseRun(false);
        animator.rig = look;
        animator.Play("Idle");
        hooves = HomeDisguise.Look == "" && SoundManager.soundItemCollection?.GetSoundItemConfig(ItemService.GetHorsePick())?.keySoundRun is { Length: > 0 } sounds ? Rng.Game.Pick(sounds) : "";
    }

    public override void OnFrame()
    {
        if (!progressView.Enabled) return;
        progressView.value = HomeDisguise.Left;
        if (HomeDisguise.Look == "") CheckChangeVisual();
    }

    public override void OnFixedStep()
    {
        var way = Joystick.Direction(Object.Position);
        SoundBaseRun(way != Vector2.Zero);
        animator.Speed = way == Vector2.Zero ? 1 : Speed / pace;
        animator.Play(way == Vector2.Zero ? "Idle" : "Move");
        if (way == Vector2.Zero) return;
        HapticService.PlayHeroMoveHaptic();
        if (way.X != 0) Object.LocalScale = new(way.X < 0 ? -1 : 1, 1);
        var to = Object.Position + way.Direction() * Speed * Time.Delta;
        Object.Position = Wall == null ? to : Physics.Slide(Object.Position, to, radius, Wall, inside: false);
    }

    void SoundBaseRun(bool play)
    {
        if (isHeard == play || hooves == "") return;
        isHeard = play;
        SoundManager.PlaySoundHeroMove(hooves, play);
    }
}
