namespace Lanternhold;

/// <summary>Health in a window: it falls at once, and what was lost shrinks away after it.</summary>
public sealed class HPBarController : Element
{
    /// <summary>Part of the lost that goes in a second.</summary>
    [Field] public float lerpSpeed = 3;
    [Field] public string colours = "main=red";

    float _currentFillAmount = 1, white = 1;

    /// <summary>How much is left of a shield, from 1 to 0: one sees it run out like a glass, beside the health that it keeps.</summary>
    public float Shielded { get; set; }

    /// <summary>So much more the keep would have with what a boss has of its light: golden, it flickers behind the rest.</summary>
    public float InReach { get; set; }

    /// <summary>What can be won back, or saved, flickers on every bar: so quickly, and so dark it gets.</summary>
    public static Tint Flicker => Tint.White.Fade(dark + (1 - dark) * (.5f + .5f * MathF.Sin((float)Time.UnscaledNow * quick)));
    const float quick = 5, dark = .45f;

    /// <summary>How large it is beside the bar, and what is seen of it where it is empty.</summary>
    const float crest = 1.7f;
    static readonly Tint empty = Tint.Parse("#3A2140");

    /// <summary>Of the keep: its <see cref="LastTenth"/> fills all of it, in gold, and one sees it run down. While nobody can take any of its light a shield with a lantern lies at its end.</summary>
    [Field] public bool ofKeep;

    public void UpdateValue(float fillAmount) => _currentFillAmount = Math.Clamp(fillAmount, 0, 1);
    public void ResetValue() => _currentFillAmount = white = 1;

    public override void OnFrame() => white += (_currentFillAmount - white) * Math.Clamp(Time.Delta * lerpSpeed, 0, 1);

    protected override void Draw(Brush brush, Vector2 size)
    {
        var slice = size.Y / 36;
        brush.Stretch(Pictures.Get("bar"), new(0, 0, size.X, size.Y), Tint.White, slice);
        if (ofKeep && LastTenth.Left is { } last)
        {
            Fill(last, "main=gold");
            return;
        }
        Fill(white, "main=white");
        if (InReach > 0) Fill(Math.Min(1, _currentFillAmount + InReach), "main=gold", Flicker);
        Fill(_currentFillAmount, colours);
        if (Shielded > 0 && (ofKeep ? Pictures.Get("shield-lantern") : Pictures.Get("shield", "main=purple")) is { } shield)
        {
            var whole = Rect.Around(new(ofKeep ? size.X - size.Y / 2 : 0, size.Y / 2), shield.Box.Size * size.Y * crest / 2 / shield.Box.Height);
            brush.Part(shield, whole, Vector2.Zero, Vector2.One, empty);
            brush.Part(shield, new(whole.Left, whole.Bottom - whole.Height * Shielded, whole.Width, whole.Height * Shielded), new(0, 1 - Shielded), Vector2.One, Tint.White);
        }

        // the rounded ends need their room, and are smaller where little is left: one sees it move to the end
        void Fill(float part, string tones, Tint? tint = null) => brush.Stretch(Pictures.Get("bar-fill", tones), new(0, 0, size.X * part, size.Y), tint ?? Tint.White, Math.Min(slice, size.X * part / 40));
    }
}

/// <summary>The boss of the night, with his name and health: the last that has come, and before him his twin, for whom he makes room.</summary>
public sealed class UiBossHpBarController : BattleListener
{
    [Field(Required = true)] public Element panel = null!;

    [Field(Required = true)] public HPBarController hpBarController = null!;
    [Field(Required = true)] public Image iconBoss = null!;
    [Field(Required = true)] public Text textBossName = null!;
    [Field(Required = true)] public PhaseLamps phases = null!;

    /// <summary>The same for who has come before him, and is still up.</summary>
    [Field(Required = true)] public Element twinPanel = null!;
    [Field(Required = true)] public HPBarController twinBar = null!;
    [Field(Required = true)] public Image iconTwin = null!;
    [Field(Required = true)] public Text textTwinName = null!;
    [Field(Required = true)] public PhaseLamps twinPhases = null!;

    /// <summary>The ribbon of the night. An upright window has no room for more above the keep, so the boss takes its place, or the alarm of the keep.</summary>
    [Field(Required = true)] public Element night = null!;

    /// <summary>What tells that the keep is attacked. Upright one of the two is shown: see <see cref="CastleUnderAttackWarning"/>.</summary>
    [Field(Required = true)] public Element banner = null!;

    static readonly Vector2 inItsPlace = new(22, -158), bannerInItsPlace = new(0, -152);

    readonly Listeners own;
    UnitBattleInterface? boss, twin;
    float alone, aside;

    static readonly Tint asking = Tint.Parse("#FFE04A");

    /// <summary>Of two it says whose ring that is.</summary>
    bool Asks(UnitBattleInterface? one) => twin != null && one?.Unit.Get<BossTrick>() is { IsPlaying: true };

    static float Shield(UnitBattleInterface? one) => one?.Unit.Get<BossActs>()?.Shield ?? 0;

    /// <summary>He is here, and lives.</summary>
    public bool IsThere => boss != null;

    public UiBossHpBarController() => own = new() { { UnitEventName.HealthChange, HealthChange }, { UnitEventName.LampOut, PutOut } };

    /// <summary>Twins lose theirs together.</summary>
    void PutOut(int lamp)
    {
        phases.Show(lamp + 1);
        twinPhases.Show(lamp + 1);
    }

    public override void OnCreate()
    {
        (alone, aside) = (hpBarController.width, iconBoss.x);
        Hide();
        Hear(EventName.GamePlay.EnemySpawn, Show);
        Hear(EventName.GamePlay.FinishNight, Hide);
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        own.End();
    }

    public override void OnFrame()
    {
        if (twin != null && BattleManager.IsDie(twin)) Pair(null);
        if (twin != null) twinBar.UpdateValue(twin.CurrentHealth / twin.MaxHealth);
        (hpBarController.Shielded, twinBar.Shielded) = (Shield(boss), Shield(twin));
        phases.width = hpBarController.width;
        (textBossName.colour, textTwinName.colour) = (Asks(boss) ? asking : Tint.White, Asks(twin) ? asking : Tint.White);
        var isAlarm = !Wide.IsNow && banner.Object.ActiveSelf;
        var isAbove = isAlarm || IsThere && !Wide.IsNow;
        if (panel.Object.ActiveSelf != (IsThere && !isAlarm)) panel.Object.SetActive(!panel.Object.ActiveSelf);
        Object.LocalPosition = isAlarm ? bannerInItsPlace : isAbove ? inItsPlace : default;
        night.opacity = isAbove ? 0 : 1;
    }

    void Show(EnemyDataContainer enemy)
    {
        if (!BattleManager.IsBoss(enemy)) return;
        Pair(boss);
        boss = enemy;
        Above(boss, hidden: true);
        // no longer to the one before
        own.Begin(enemy.Observer);
        panel.Object.SetActive(true);
        hpBarController.ResetValue();
        phases.Light(enemy.Unit.Get<BossActs>());
        Name(enemy, iconBoss, textBossName);
    }

    static void Name(UnitBattleInterface one, Image icon, Text name) => (icon.picture, name.text) = ($"Graphics/IconEnemy/unit_{one.UnitId}", Texts.Get("unit", $"unit_{one.UnitId}"));

    /// <summary>Each of two has half of the room.</summary>
    void Pair(UnitBattleInterface? with)
    {
        if (twin != with) Above(twin, hidden: false);
        twin = with;
        twinPanel.Object.SetActive(twin != null);
        hpBarController.width = textBossName.width = twin == null ? alone : twinBar.width;
        iconBoss.x = twin == null ? aside : aside + twinPanel.width;
        if (twin == null) return;
        twinBar.ResetValue();
        twinPhases.Light(twin.Unit.Get<BossActs>());
        Name(twin, iconTwin, textTwinName);
    }

    void HealthChange(float left)
    {
        if (left > 0) hpBarController.UpdateValue(left);
        else if (twin is EnemyDataContainer other && !BattleManager.IsDie(other))
        {
            Above(boss, hidden: false);
            boss = null;
            Show(other);
            HealthChange(other.CurrentHealth / other.MaxHealth);
        }
        else Hide();
    }

    /// <summary>One bar is enough: that over his head would cover those behind him.</summary>
    static void Above(UnitBattleInterface? one, bool hidden) { if (one != null && one.Unit.Exists()) one.Unit.Get<HealthBar>()?.Hidden = hidden; }

    void Hide()
    {
        Above(boss, hidden: false);
        boss = null;
        Pair(null);
        own.End();
        panel.Object.SetActive(false);
    }
}
