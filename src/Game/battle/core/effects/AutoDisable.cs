namespace Lanternhold;

/// <summary>
/// What is shown in a battle for a while, and goes by itself: after its time, or when the night ends. To go is to be switched off, which gives it
/// back to its pool.
/// </summary>
public class AutoDisable : Component
{
    /// <summary>Seconds of game time that it stays; 0 until somebody ends it.</summary>
    [Field] public float timer;

    /// <summary>It does not go with the night.</summary>
    [Field] public bool staysOvernight;

    /// <summary>A sound of the battle, heard when it shows itself.</summary>
    [Field(Names = typeof(Sound))] public string sound = "";

    /// <summary>The area in which it finds units.</summary>
    [Field] public Collider? collider2D;

    /// <summary>What is seen where it is cast, and where it hits.</summary>
    [Field] public CastHelper? castHelper;
    [Field] public ImpactHelper? impactHelper;

    /// <summary>Called once when this use ends, however it ends; then forgotten.</summary>
    public Action? onDisable;

    static readonly List<AutoDisable> shown = [];

    double end = double.PositiveInfinity;
    int slot;

    public override void OnEnable()
    {
        RunAutoDisable();
        slot = shown.Count;
        shown.Add(this);
        if (IsHeardAtOnce) PlaySound();
    }

    protected virtual bool IsHeardAtOnce => true;
    protected void PlaySound() { if (sound != "") SoundManager.PlaySoundGamePlay(sound); }

    public override void OnFrame()
    {
        if (HeroGround.Effects is var left && left != clear && IsOwn) Fade(left);
        if (Time.Now >= end - 1e-5) Hide();
    }

    /// <summary>It does the hero no harm: an effect on him, or on one of his.</summary>
    protected virtual bool IsOwn => IsFriend(Object.GetAbove<Unit>());
    protected static bool IsFriend(Unit? unit) => unit is { Object.Layer: var side } && (1 << side & GameConstant.Faction.Gloam) == 0;

    /// <summary>How much of it is seen.</summary>
    float clear = 1;

    void Fade(float left)
    {
        clear = left;
        foreach (var look in Object.GetAll<EffectView>(inactive: true)) look.Clear = left < 1 && look.layer < View.Standing ? HeroGround.Rings : left;
    }

    public override void OnDisable()
    {
        StopAutoDisable();
        if (clear < 1) Fade(1);
        // the last one takes its place
        var last = shown[^1];
        (shown[slot], last.slot) = (last, slot);
        shown.RemoveAt(shown.Count - 1);
        try { OnDisableLogic(); }
        finally
        {
            var told = onDisable;
            onDisable = null;
            told?.Invoke();
        }
    }

    void Hide() => Object.SetActive(false);

    /// <summary>At the end of a night.</summary>
    internal static void HideAll()
    {
        foreach (var thing in shown.ToArray()) if (thing.Exists() && !thing.staysOvernight) thing.Hide();
    }

    /// <summary>This use ends.</summary>
    protected virtual void OnDisableLogic() { }

    /// <summary>Sets how long it stays; <see cref="RunAutoDisable"/> begins that time.</summary>
    public void SetDirtyTimer(float seconds) => timer = seconds;

    /// <summary>Begins its time anew, if it has one.</summary>
    public void RunAutoDisable()
    {
        if (timer > 0) end = Time.Now + timer;
    }

    /// <summary>It stays until somebody ends it.</summary>
    public void StopAutoDisable() => end = double.PositiveInfinity;

    public void ShowCast(Vector2 position, SceneObject? parent = null) => castHelper?.Show(position, parent);

    /// <summary>The hit of a weapon at the feet of a unit, which flinches.</summary>
    public void ShowImpact(UnitBattleInterface whom, int idWeapon = 0) => ShowImpact(whom.UnitTransform.Position, idWeapon, whom);

    /// <summary>Shows and sounds the hit of a weapon; 0 for none of the hero's.</summary>
    /// <param name="whom">Flinches.</param>
    public void ShowImpact(Vector2 position, int idWeapon = 0, UnitBattleInterface? whom = null)
    {
        if (impactHelper == null) return;
        SoundBaseImpact(idWeapon);
        impactHelper.Show(position, whom != null && whom.Unit.Exists() ? whom.Unit.Get<Animator>() : null);
    }

    protected virtual void SoundBaseImpact(int idWeapon)
    {
        if (SoundManager.soundItemCollection?.GetSoundItemConfig(idWeapon)?.keySoundImpact is { Length: > 0 } sounds)
            SoundManager.PlaySoundWeaponImpact(Rng.Game.Pick(sounds));
    }
}
