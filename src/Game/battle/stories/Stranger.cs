namespace Lanternhold;

/// <summary>Somebody with a suitcase. Whoever stops beside him is asked; whoever rides past is not.</summary>
public sealed class Stranger : Component
{
    /// <summary>So near to him a press means him, and so far from the edges of the screen, and below what stands at its top, is the sign that tells of him.</summary>
    const float reach = 1.1f, edge = 1.1f, below = 2.6f, above = 2f;

    /// <summary>Seconds for which he still waves.</summary>
    const float going = 1.2f;

    [Field(Required = true)] public Animator animator = null!;

    /// <summary>Above his head, or at the edge of the screen when he is out of sight.</summary>
    [Field(Required = true)] public SceneObject sign = null!;

    bool isHere, isComing;

    static bool IsHero(Collider other) => BattleManager.mainHero is { } hero && other.Object.Get<IUnitBody>()?.UnitOfBody == hero;

    public override void OnEnable() => WorldPointer.Released += Press;
    public override void OnDisable() => WorldPointer.Released -= Press;
    public override void OnStart() => Greet().Forget("The stranger's greeting");

    async Task Greet()
    {
        await Wait.Seconds(.8f, Clock.Unscaled, WhileActive);
        await Wait.Until(UILoader.IsNoModalShowed, WhileActive);
        SoundManager.PlaySoundGamePlay("stranger_comes");
        UILoader.ShowNotification(Texts.Get("story", "stranger_comes"));
        animator.Restart("Cheer");
    }

    void Press(WorldPress press)
    {
        if (!press.IsTap || !UILoader.IsNoModalShowed()) return;
        var at = Camera.ToWorld(press.Position);
        if (Vector2.Distance(at, Object.Position + new Vector2(0, .7f)) > reach && Vector2.Distance(at, sign.Position) > reach) return;
        if (isHere) Ask();
        else Joystick.RideTo(Object.Position);
    }

    public override void OnTriggerEnter(Collider other) { if (IsHero(other)) (isHere, isComing) = (true, true); }
    public override void OnTriggerLeave(Collider other) { if (IsHero(other)) isHere = isComing = false; }

    public override void OnFrame()
    {
        if (!isComing || !UILoader.IsNoModalShowed() || Joystick.IsRiding) return;
        Ask();
    }

    /// <summary>Whoever says no has to come again to be asked again.</summary>
    void Ask()
    {
        isComing = false;
        if (StoryService.CurrentStoryPrepare != null) UILoader.ShowModal(ModalKey.PickStory).Forget("The stranger's offer");
    }

    public override void OnLateFrame()
    {
        var place = Object.Position + new Vector2(0, above + .08f * MathF.Sin((float)Time.UnscaledNow * 4));
        sign.Position = Vector2.Clamp(place, Camera.Min + new Vector2(edge), Camera.Max - new Vector2(edge, below));
    }

    /// <summary>He has dealt, or night is falling.</summary>
    public void Leave(bool isDone)
    {
        SoundManager.PlaySoundGamePlay(isDone ? "stranger_deals" : "stranger_goes");
        if (!isDone) UILoader.ShowNotification(Texts.Get("story", "stranger_goes"));
        Enabled = false;
        sign.SetActive(false);
        Go().Forget("The stranger's way");
    }

    async Task Go()
    {
        await Wait.Seconds(going, Clock.Unscaled, WhileAlive);
        PoolService.Spawn("GamePlay/Effect/effect_spawn", Object.Position);
        Object.Destroy();
    }
}
