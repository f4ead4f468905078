namespace Lanternhold;

/// <summary>
/// A sign at the edge of the screen, or a glow on that, towards something that happens out of sight. A press on the sign means that place.
/// One alarm at a time: where the banner of the keep or the mark of a crowd leads there, no sign does.
/// </summary>
public abstract class EdgeWarning : BattleListener
{
    const float inset = .05f, grown = 1.2f;

    /// <summary>The sign, a little inside the edge, and the banner of the keep, which matters more than any of them.</summary>
    [Field(Required = true)] public Element glowDirectionAttack = null!, banner = null!;

    /// <summary>On the edge itself, where nothing else tells of that place.</summary>
    [Field] public Element? glowDirectionBg;

    /// <summary>There the sign lies beside the hero's buttons, and is pressed; without it, it floats at the edge. For so many seconds more a press there still means it, and not the ground below.</summary>
    [Field] public Element? stand;
    const float late = 2;

    Tween glowTween;

    /// <summary>What it tells of.</summary>
    Vector2 place;
    bool isInSight;

    bool IsTold => banner.IsActive || !isInSight && (Wide.IsNow || Places.Has(Floats.Crowd));

    Vector2 wanted;
    Floating? sign;

    Element Pressed => stand ?? glowDirectionAttack;

    public override void OnCreate()
    {
        if (stand == null) sign = new(glowDirectionAttack, Floats.Alarm) { Scale = grown };
        Pressed.Touch.Click = _ => Answer(place);
        Hide();
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        glowTween.Kill();
    }

    /// <summary>World units around it in which somebody belongs to those of whom it tells.</summary>
    const float together = 10;

    /// <summary>After whoever strikes there, or is the nearest to it.</summary>
    protected virtual void Answer(Vector2 place)
    {
        if (BattleManager.enemyList.MinBy(Away) is { } enemy && Away(enemy) < together) Joystick.Hunt(enemy); else Joystick.RideTo(place);

        float Away(UnitBattleInterface one) => Vector2.Distance(one.UnitTransform.Position, place);
    }

    protected static bool IsSeen(Vector2 place) => Camera.ToViewport(place) is { X: >= 0 and <= 1, Y: >= 0 and <= 1 };

    protected void Hide()
    {
        glowTween.Kill();
        Pressed.Object.SetActive(false);
        glowDirectionBg?.Object.SetActive(false);
    }

    public override void OnLateFrame()
    {
        if (!Pressed.Object.ActiveSelf) return;
        if (sign == null)
        {
            SeenButtons.Look(Pressed);
            return;
        }
        glowDirectionAttack.opacity = IsTold ? 0 : 1;
        if (!IsTold) sign.Lay(wanted / Screen.Scale);
    }

    /// <summary>Shows the way to a place: the sign grows for a second and shrinks for another, or stays for some between.</summary>
    protected void Run(Vector2 place, Action ended, float stays = 0)
    {
        var way = Camera.ToViewport(place) - new Vector2(.5f);
        (this.place, isInSight) = (place, IsSeen(place));
        // one that is there already stays
        if (!Pressed.Object.ActiveSelf) glowDirectionAttack.Object.LocalScale = Vector2.Zero;
        Pressed.Object.SetActive(true);
        if (glowDirectionBg is { } glow)
        {
            // nothing else shines while a boss sends him somewhere, or the keep needs him
            glow.Object.SetActive(!BossTrick.HoldsHero && !Siege.IsOn);
            glow.WindowPosition = ToWindow(EdgePoint(way, 0, out var isLevel));
            (glow.Object.LocalRotation, glow.opacity) = (isLevel ? 0 : 90, 1);
        }
        wanted = ToWindow(EdgePoint(way, inset, out _));
        sign?.Forget();
        glowTween.Kill();
        glowTween = glowDirectionAttack.Object.ScaleTo(sign?.Scale ?? 1, 1).With(Ease.OutBack).Then(() => Shrink(ended, stays));
    }

    void Shrink(Action ended, float stays = 0)
    {
        glowTween.Kill();
        glowDirectionBg?.FadeTo(0, 1);
        glowTween = glowDirectionAttack.Object.ScaleTo(0, 1).With(Ease.InBack).After(stays).Then(() =>
            glowTween = glowDirectionAttack.Object.ScaleTo(0, stand == null ? 0 : late).On(Clock.Unscaled).Then(() =>
            {
                Hide();
                ended();
            }));
    }

    static Vector2 ToWindow(Vector2 share) => new Vector2(share.X, 1 - share.Y) * Camera.Window.Size;

    /// <summary>Where a way from the middle of the screen meets its edge, or a frame further in: shares of the screen, from its lower left.</summary>
    /// <param name="isLevel">It is the upper or lower edge.</param>
    public static Vector2 EdgePoint(Vector2 way, float inset, out bool isLevel)
    {
        var half = .5f - inset;
        var (across, up) = (MathF.Abs(way.X), MathF.Abs(way.Y));
        isLevel = up > across;
        var reach = Math.Max(across, up);
        return new Vector2(.5f) + (reach > 0 ? way * (half / reach) : new(0, -half));
    }
}

/// <summary>Guests take much of the castle while the player looks elsewhere. A crowd on its way there is told of, too; and when much of it is lost, or a boss keeps him busy meanwhile, he is called.</summary>
public sealed class CastleAttackWarningDirection : EdgeWarning
{
    [Field] public float attackInterval = 2;

    /// <summary>After so many quiet seconds an attack is a new one. Of each he is told once: before it, in so many seconds they are there; or when so much is left of what the keep had, and at once if thieves would take much of it. For so many seconds nothing else is told then, and the sign stays longer than that, so that nobody presses where it was.</summary>
    const float quiet = 6, ahead = 14, more = .93f, calls = 3, stays = 6;

    /// <summary>World units from its middle within which somebody strikes it.</summary>
    const float near = 12;

    double lastAttackTime = double.NegativeInfinity, bitten;

    /// <summary>Until then it is the attack of which he was told.</summary>
    double known;

    /// <summary>What was left after the last bite, and before this attack.</summary>
    float left, had;

    public override void OnCreate()
    {
        base.OnCreate();
        Hear(EventName.GamePlay.CastleThreatened, crowd =>
        {
            // he is being called there
            if (Time.Now < lastAttackTime) return;
            // beside a boss nobody looks up for a sign, nor at who walks past him
            if (BattleManager.IsBossThere && BattleManager.mainBuilding is { } castle)
            {
                Call(castle, crowd);
                return;
            }
            lastAttackTime = Time.Now;
            // of one in sight the banner tells
            if (!IsSeen(crowd)) Run(crowd, static () => { }, stays);
        });
        Hear(EventName.GamePlay.CastleUnderAttack, isAttacked => { if (isAttacked) UnderAttack(); });
        Hear(EventName.GamePlay.StartNight, () => (bitten, known, left) = (double.NegativeInfinity, 0, 1));
        Hear(EventName.GamePlay.FinishNight, Hide);
    }

    protected override void Answer(Vector2 place) => TeleCastle.Guard();

    void UnderAttack()
    {
        if (BattleManager.mainHero == null || BattleManager.mainBuilding is not { } castle || Audience.IsQuiet || IsCalled(castle) || !Siege.IsOn || Time.Now - lastAttackTime < attackInterval) return;
        lastAttackTime = Time.Now;
        if (!IsSeen(castle.UnitTransform.Position)) Run(castle.UnitTransform.Position, static () => { }, stays);
    }

    /// <summary>A sign that is there stays until nobody is at the keep any more, or about to come.</summary>
    public override void OnFrame()
    {
        if (!stand!.Object.ActiveSelf || Time.Now - lastAttackTime < attackInterval || (Siege.First ?? Siege.Next) is not { } robber) return;
        lastAttackTime = Time.Now;
        Run(robber.UnitTransform.Position, static () => { }, stays);
    }

    bool IsCalled(UnitBattleInterface castle)
    {
        if (Time.Now > bitten + quiet) had = left;
        (bitten, left) = (Time.Now, castle.CurrentHealth / castle.MaxHealth);
        if (Time.Now < known)
        {
            known = Math.Max(known, Time.Now + quiet);
            return false;
        }
        if (left > had * more && BattleManager.enemyList.Sum(one => one.Thirst is { } thirst && one.GetTargetToAttack() == castle ? thirst : 0) < KeepThreat.Heavy) return false;
        // a boss dims it from afar, and whoever is seen there calls nobody
        if ((TeleCastle.Striker(castle) ?? BattleManager.enemyList.MinBy(Away)) is not { } robber || Away(robber) > near || FrontMarkers.IsClear(robber.UnitTransform.Position)) return false;
        Call(castle, robber.UnitTransform.Position);
        return true;

        static float Away(UnitBattleInterface enemy) => Vector2.Distance(enemy.UnitTransform.Position, BattleManager.mainBuilding!.UnitTransform.Position);
    }

    /// <summary>
    /// No side is named: by now they may be on another one than that from which they have come, and arrows lead there. Nor is he called any longer when all of them strike something else.
    /// </summary>
    void Call(UnitBattleInterface castle, Vector2 from)
    {
        (lastAttackTime, known) = (Time.Now + calls, Time.Now + ahead);
        Siege.Call();
        var keep = castle.UnitTransform.Position;
        var far = Math.Max(near, Vector2.Distance(from, keep) + 1);
        BossWords.Cry(Texts.Get("battle", "castle_cry"), () => !Audience.IsAll && BattleManager.enemyList.Exists(one => !BattleManager.IsDie(one) && Vector2.Distance(one.UnitTransform.Position, keep) < far && (one.GetTargetToAttack() ?? castle) == castle));
        SoundManager.PlaySoundGamePlay("keep_attacked");
        Run(from, static () => { }, stays);
    }
}

/// <summary>Enemies begin to come from where the player does not look. One place after another is shown.</summary>
public sealed class EnemySpawnWarning : EdgeWarning
{
    const float near = 4;

    /// <summary>Seconds for which a place and all near it are not shown again.</summary>
    [Field] public float attackInterval = 10;

    readonly Queue<Vector2> spawnQueue = new();
    readonly List<(Vector2 Place, double Time)> lastWarnedTimes = [];
    bool isProcessingQueue;

    public override void OnCreate()
    {
        base.OnCreate();
        Hear(EventName.GamePlay.EnemySpawnPointStart, SpawnPointStart);
        Hear(EventName.GamePlay.FinishNight, FinishNight);
    }

    void SpawnPointStart(Vector2 place)
    {
        if (BattleManager.mainHero == null || lastWarnedTimes.Exists(w => Vector2.Distance(w.Place, place) < near && Time.Now - w.Time < attackInterval)) return;
        lastWarnedTimes.Add((place, Time.Now));
        spawnQueue.Enqueue(place);
        Next();
    }

    void Next()
    {
        while (!isProcessingQueue && spawnQueue.TryDequeue(out var place))
        {
            if (IsSeen(place)) continue;
            isProcessingQueue = true;
            Run(place, () =>
            {
                isProcessingQueue = false;
                Next();
            });
        }
    }

    void FinishNight()
    {
        lastWarnedTimes.Clear();
        spawnQueue.Clear();
        isProcessingQueue = false;
        Hide();
    }
}
