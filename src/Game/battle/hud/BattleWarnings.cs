namespace Lanternhold;

/// <summary>On the castle: tells of each hit that it takes, and when the attack is over; and of a crowd before its first hit, while there is time to come home.</summary>
public sealed class MainCastle : Component
{
    /// <summary>Seconds without a hit after which it is.</summary>
    [Field] public float delay = 2;

    /// <summary>In so many seconds somebody is there who has nothing before him any more. So near soldiers guard it, and the hero from so near to it, or to them.</summary>
    const float free = 13, near = 9, guard = 7, faces = 6;

    /// <summary>Before him is what is nearer to the keep, and no farther beside his way than that.</summary>
    const float beside = 7;

    /// <summary>Seconds from one look around to the next, and from one warning; and how many a night has: who is called more often hears none.</summary>
    const float look = Siege.Look, pause = 15;
    const int most = 2;

    [Field(Required = true)] public HealthBar bar = null!;
    static readonly Tint gold = Tint.Parse("#FFC436");

    Listeners? own;
    ProgressThread? thread;
    double next, silent;
    int told;

    /// <summary>Whom a guest would strike before the keep.</summary>
    readonly List<UnitBattleInterface> shields = [];

    public override void OnCreate() => (own = new() { { UnitEventName.TakeDamageSuccess, Attacked } }).Begin(Get<Unit>()!.Observer);
    public override void OnDestroy() => own?.End();

    public override void OnFrame()
    {
        if (Time.Now < next) return;
        next = Time.Now + look;
        if (!BattleManager.IsNight) told = 0;
        if (!BattleManager.IsNight || BattleManager.mainBuilding is not { } keep) return;
        Audience.Watch(keep);
        Siege.Watch(keep, TeleCastle.Striker(keep));
        Raid.Watch();
        if (told == most || Time.Now < silent || Audience.IsQuiet || Crowd(keep) is not { } place) return;
        (told, silent) = (told + 1, Time.Now + pause);
        EventGamePlayManager.Emit(EventName.GamePlay.CastleThreatened, place);
    }

    /// <summary>Its own bar says what the others say.</summary>
    public override void OnLateFrame()
    {
        bar.tint = LastTenth.Left != null ? gold : HealthBar.Friend;
        if (LastTenth.Left is { } last) bar.value = last;
    }

    /// <summary>Its middle, unless the hero or as many soldiers are there. Who fights a boss on the other side of the castle does not guard it, and it takes twice as many to stop those who have walked past them to its walls.</summary>
    Vector2? Crowd(UnitBattleInterface keep)
    {
        var hero = BattleManager.IsDie(BattleManager.mainHero) ? null : BattleManager.mainHero;
        // before a boss each crowd of thieves has a call of its own
        if (BattleManager.IsBeforeBoss || hero != null && IsWithin(hero, guard) && !BattleManager.IsBossThere) return null;
        var isKept = BattleManager.IsKept;
        shields.Clear();
        foreach (var building in BuildingService.buildingDict.Values) if (building.IsStanding && building.IsHouse()) shields.Add(building);
        shields.AddRange(BattleManager.allyList);
        var (sum, count, threat, past, health) = (Vector2.Zero, 0, 0f, 0f, 0f);
        foreach (var enemy in BattleManager.enemyList)
        {
            var second = enemy.GetStat(RPGStatType.MoveSpeed) * EmptyRoad.Pace;
            // who fights has somebody before him
            if (isKept && RoadGuard.IsThief(enemy.UnitId) || !IsWithin(enemy, Siege.Walls + free * second) || enemy.GetTargetToAttack() is { } prey && prey != BattleManager.mainBuilding) continue;
            if (enemy.GetDetectTarget() != BattleManager.mainBuilding || KeepThreat.Of(enemy) is not (> 0 and var own)) continue;
            var isThief = Siege.IsSoonThere(Object.Position, enemy);
            if (!isThief && !HasPassed(enemy)) continue;
            (sum, count, threat, health) = (sum + enemy.UnitTransform.Position, count + 1, threat + own, health + enemy.CurrentHealth);
            if (isThief) past += own;
        }
        // what towers put to bed before it has cost much is no reason to call
        if (threat < KeepThreat.Heavy || threat * health / 2 < much * Raid.TowersAt(keep) || hero != null && Vector2.Distance(hero.UnitTransform.Position, sum / count) < faces) return null;
        var guards = 0;
        foreach (var troop in BattleManager.allyList) if (IsWithin(troop, near)) guards++;
        return guards < (past >= KeepThreat.Heavy ? 2 * count : count) ? sum / count : null;
    }

    /// <summary>Less of the light is worth no call.</summary>
    const float much = .08f;

    /// <summary>Nothing that he would strike first is between him and the keep.</summary>
    bool HasPassed(UnitBattleInterface guest)
    {
        var (from, keep) = (guest.UnitTransform.Position, Object.Position);
        foreach (var one in shields)
            if (one.UnitTransform.Position is var place && place.AwayFrom(from, keep) < beside && Vector2.Dot(place - keep, from - keep) > 0) return false;
        return true;
    }

    bool IsWithin(UnitBattleInterface unit, float distance) => Vector2.DistanceSquared(unit.UnitTransform.Position, Object.Position) < distance * distance;

    void Attacked()
    {
        EventGamePlayManager.Emit(EventName.GamePlay.CastleUnderAttack, true);
        thread ??= ThreadService.TimerInBattle(null, delay, "the attack on the castle").Subscribe(static () => EventGamePlayManager.Emit(EventName.GamePlay.CastleUnderAttack, false));
        thread.Restart();
    }
}

/// <summary>
/// A banner that swells while the castle is hit or about to be, and says how much of it is left and who hits it; or while the hero is called to a house, in how many seconds that falls. An upright window has room for it or the boss: for him, until others take more of it than he does, or little is left.
/// </summary>
public sealed class CastleUnderAttackWarning : BattleListener
{
    const float cycle = .6f, low = .35f;

    /// <summary>Seconds from one alarm to the next, unless so much is lost meanwhile; and for which it tells of a crowd.</summary>
    const float pause = 12, much = .1f, threat = 4;

    [Field(Required = true)] public Element banner = null!;
    [Field(Required = true)] public Text words = null!;
    [Field(Required = true)] public CastleAttacker attacker = null!;

    /// <summary>In its place, while thieves come by two roads.</summary>
    [Field(Required = true)] public Element calls = null!;

    [Field(Required = true)] public Element keepLeft = null!;
    [Field(Required = true)] public HPBarController health = null!;
    [Field(Required = true)] public UiBossHpBarController boss = null!;

    bool isUnderAttack, wasLast;

    /// <summary>What was left as it rang last.</summary>
    float rung;
    float passed, left = 1;
    double silent, threatened;

    /// <summary>While somebody else speaks there is only what is left of the keep.</summary>
    string says = "";

    /// <summary>Who bites it, and the words for that.</summary>
    int taker;
    string bitten = "";

    /// <summary>Who comes straight to the keep, and in how many seconds.</summary>
    (EnemyDataContainer Guest, int Seconds)? awaited;
    RoadGuard? guard;

    /// <summary>The house to which he is called. One with which no star goes comes after those who are on their way to the keep.</summary>
    (UnitBattleInterface House, UnitBattleInterface By, int Seconds)? raid;

    public override void OnCreate()
    {
        banner.Object.SetActive(false);
        banner.Touch.Click = _ => { if (raid is var (_, by, _)) Joystick.Hunt(by); else TeleCastle.Guard(); };
        WorldPointer.Pressed += PressLate;
        Hear(EventName.GamePlay.CastleUnderAttack, UnderAttack);
        Hear(EventName.GamePlay.CastleThreatened, crowd =>
        {
            // the next crowd is heard also while one drinks
            if (isUnderAttack && !boss.IsThere) Ring();
            Threatened(BattleManager.enemyList.MinBy(one => Vector2.DistanceSquared(one.UnitTransform.Position, crowd))?.UnitId ?? 0);
        });
        Hear(EventName.GamePlay.FinishNight, () => (isUnderAttack, threatened, awaited, raid) = (false, 0, null, null));
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        WorldPointer.Pressed -= PressLate;
    }

    /// <summary>Who presses there just as it goes still means the keep.</summary>
    void PressLate(WorldPress press) { if (SeenButtons.HasJustGone(banner, press.Position)) TeleCastle.Guard(); }

    void Threatened(int by)
    {
        threatened = Time.Now + threat;
        if (!isUnderAttack) Alarm();
        ShowLeft();
        if (!isUnderAttack) attacker.Named = by;
    }

    /// <summary>From wherever one fights there is time to be home before them, and one reads how much. Nobody is called away from a boss before it is sure that the towers let them pass.</summary>
    void Await()
    {
        (EnemyDataContainer Guest, int Seconds)? now = (guard ??= Scenes.Find<RoadGuard>())?.Awaited is var (guest, at) && !boss.IsThere ? (guest, Math.Max(1, (int)Math.Ceiling(at - Time.Now))) : null;
        var house = boss.IsThere ? null : now == null ? Raid.Called : Raid.Star;
        if (now == awaited && house == raid) return;
        if (awaited == null && now is var (first, _)) Threatened(first.UnitId);
        (awaited, raid) = (now, house);
        // else it goes in a moment, and has nothing new to say
        if (now != null || house != null || isUnderAttack) ShowLeft();
    }

    void UnderAttack(bool isAttacked)
    {
        if (isAttacked && !isUnderAttack) Alarm();
        isUnderAttack = isAttacked;
        if (!isAttacked || BattleManager.mainBuilding is not { } castle) return;
        HapticService.PlayHeavy();
        ShowLeft();
    }

    /// <summary>A crowd bites many times a second: the words are written once for each who does, in each attack.</summary>
    string Bitten(int now)
    {
        if (taker == now) return bitten;
        taker = now;
        return bitten = Texts.Get("battle", "castle_dimmed", Texts.Get("unit", $"unit_{now}"));
    }

    /// <summary>Who is at the keep: arrows lead there, whatever road he came by. A boss dims it from afar.</summary>
    static int Taker => Siege.First?.UnitId ?? LastNight.Taker.Enemy;

    void ShowLeft()
    {
        if (BattleManager.mainBuilding is not { } castle) return;
        var (before, isLast) = (left, LastTenth.Left != null);
        left = castle.CurrentHealth / castle.MaxHealth;
        // the last calls, however soon after the first
        if (left <= low && before > low || isLast && !wasLast || left < rung - much) Ring();
        wasLast = isLast;
        says = raid is var (house, _, until) ? Texts.Get("battle", "house_falls", Compass.NameOf(house), until)
            : awaited is var (guest, seconds) ? Texts.Get("battle", Siege.First == null ? "straight_from" : "then_from", LastNight.From(LastNight.RoadOf(guest)), seconds)
            : !isUnderAttack ? Texts.Get("battle", "castle_threatened") : Taker is > 0 and var now ? Bitten(now) : Texts.Get("battle", "castle_attacked");
        if (raid != null || awaited != null || isUnderAttack) attacker.Named = raid?.By.UnitId ?? awaited?.Guest.UnitId ?? Taker;
        attacker.IsForStar = raid != null && Raid.IsForStar;
        keepLeft.opacity = raid != null || calls.Object.ActiveSelf ? 0 : 1;
        if (Matters) banner.Object.SetActive(true);
        health.UpdateValue(left);
        health.colours = left < low ? "main=red" : "main=green";
    }

    bool Matters => BattleManager.enemyList.Count > 0 && (!boss.IsThere || left <= low) && (TwoRoads.Calls.Count > 0 || raid != null || IsBitten || isUnderAttack && LastTenth.Left != null || awaited != null || (isUnderAttack || Time.Now < threatened) && !BossWords.IsRead);

    /// <summary>Nobody costs the keep more now than somebody of whom a boss's words say nothing.</summary>
    bool IsBitten => isUnderAttack && LastNight.Hits is > 0 and var by && !U.IsBoss(by);

    void Alarm()
    {
        health.ResetValue();
        rung = KeepLight.Left;
        taker = 0;
        if (Time.Now >= silent) Ring();
    }

    void Ring()
    {
        (silent, rung) = (Time.Now + pause, KeepLight.Left);
        SoundManager.PlaySoundGamePlay("keep_attacked");
    }

    /// <summary>How large it is with one call, and with two.</summary>
    static readonly Vector2 one = new(600, 90), two = new(690, 150);

    void ShowCalls()
    {
        var areTwo = TwoRoads.Calls.Count > 0 && !boss.IsThere;
        if (calls.Object.ActiveSelf != areTwo)
        {
            calls.Object.SetActive(areTwo);
            (banner.width, banner.height) = areTwo ? (two.X, two.Y) : (one.X, one.Y);
            words.opacity = attacker.opacity = areTwo ? 0 : 1;
            if (areTwo)
            {
                banner.Object.SetActive(true);
                calls.Fill<RoadCall, TwoRoads.Call>("GamePlay/Hud/road_call", TwoRoads.Calls, static (view, call) => view.SetData(call));
            }
            ShowLeft();
        }
        if (!areTwo || BattleManager.mainBuilding is not { } keep) return;
        // the keep's lantern is seen through both, and only that: else they are read at a glance
        var isBelow = banner.OnWindow.Overlaps(Camera.ToWindow(keep.UnitTransform.Position + BuildingCastleView.Lantern.Middle, BuildingCastleView.Lantern.Half));
        for (var i = 0; i < TwoRoads.Calls.Count; i++)
        {
            var view = calls.Object.Children[i].Get<RoadCall>()!;
            view.SetData(TwoRoads.Calls[i]);
            view.tint = isBelow ? ((Panel)banner).tint : Tint.White;
        }
    }

    public override void OnFrame()
    {
        Await();
        ShowCalls();
        if (!banner.Object.ActiveSelf) return;
        passed += Time.Delta;
        // who is there, or fights a boss, means the ground below it
        banner.blocks = raid != null || TeleCastle.IsAway && !BattleManager.IsBossThere;
        if (banner.blocks && raid == null) SeenButtons.Look(banner);
        // the last light is read at one place
        var isLast = LastTenth.Left != null;
        words.text = raid != null ? says : isLast && health.IsActive || awaited == null && (BossWords.Now != "" || BossTrick.HoldsHero) ? KeepLight.Rest : says;
        if (passed >= cycle) CheckCastle();
        banner.Object.LocalScale = new(isLast ? 1 : 1 + .05f * MathF.Sin(passed / cycle * MathF.PI));
    }

    /// <summary>Each time it has swollen: it goes when the attack is over.</summary>
    void CheckCastle()
    {
        passed = 0;
        banner.Object.SetActive(Matters);
    }
}

/// <summary>The face of whom the words beside it name, or else of whoever does the castle most harm now.</summary>
public sealed class CastleAttacker : Image
{
    /// <summary>0 for nobody.</summary>
    public int Named { get; set; }
    int shown = -1;

    /// <summary>He takes a star: it lies at the other end of the banner, so far from him, and so large.</summary>
    public bool IsForStar { get; set; }
    const float far = 582, large = 46;

    protected override void Draw(Brush brush, Vector2 size)
    {
        base.Draw(brush, size);
        if (IsForStar) brush.Fit(Pictures.Get("star"), Rect.Around(new(far, size.Y / 2), new(large)), Tint.White);
    }

    public override void OnFrame()
    {
        var now = Named > 0 ? Named : LastNight.Hits;
        if (shown != now) picture = (shown = now) > 0 ? $"Graphics/IconEnemy/unit_{shown}" : "";
    }
}

/// <summary>The edges of the screen flash red with what the hero loses, and stay so while he lives with little health. That is said once, and heard at half of it and at a quarter.</summary>
public sealed class WarningHeroLowHp : BattleListener
{
    /// <summary>Seconds from one word about that to the next, and from one sound.</summary>
    const float pause = 12, quiet = 3;

    /// <summary>The last call.</summary>
    const float last = .25f;

    /// <summary>How bright the edges are for each part of his health that was lost just now, and the part of that which goes in a second.</summary>
    const float bright = 5, fading = 2;

    [Field(Required = true)] public Element overlay = null!;

    readonly Listeners own;
    double next, heard;
    float before, lost;
    bool isLow;

    public WarningHeroLowHp() => own = new() { { UnitEventName.HealthChange, HealthChange } };

    public override void OnCreate()
    {
        overlay.Object.SetActive(false);
        Hear(EventName.GamePlay.StartNight, () =>
        {
            before = 1;
            if (BattleManager.mainHero is { } hero) own.Begin(hero.Observer);
        });
        Hear(EventName.GamePlay.FinishNight, () =>
        {
            own.End();
            (next, heard, lost, isLow) = (0, 0, 0, false);
            overlay.Object.SetActive(false);
        });
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        own.End();
    }

    void HealthChange(float left)
    {
        var (was, isDown) = (before, BattleManager.IsDie(BattleManager.mainHero));
        (before, lost, isLow) = (left, lost + Math.Max(0, was - left), !isDown && left <= HealthBar.Danger);
        if (isDown) return;
        if (lost > 0 || isLow) overlay.Object.SetActive(true);
        if (Falls(HealthBar.Danger) || Falls(last)) Ring();
        // what a boss wants of him now would save more of it, and a trick says itself whom it has found
        if (isLow && Time.Now >= next && !BossTrick.IsAnyWaiting && !ChasedHero.IsLed)
        {
            next = Time.Now + pause;
            BossWords.Tell(Texts.Get("battle", "hero_low"), BossTrick.lost);
        }

        bool Falls(float below) => was > below && left <= below;
    }

    void Ring()
    {
        if (Time.Now < heard) return;
        heard = Time.Now + quiet;
        SoundManager.PlaySoundGamePlay("hero_low");
    }

    public override void OnFrame()
    {
        if (!overlay.Object.ActiveSelf) return;
        lost *= MathF.Exp(-fading * Time.Delta);
        overlay.opacity = Math.Max(isLow ? .75f + .25f * (float)Math.Sin(Time.UnscaledNow * 5) : 0, Math.Min(1, bright * lost));
        if (!isLow && lost < .01f) overlay.Object.SetActive(false);
    }
}

/// <summary>Who has come, and a picture of his trick, for as long as one looks at him: later it would lie over the fight, and his bar has his name.</summary>
public sealed class BossWarning : Component
{
    [Field(Required = true)] public Element warningObject = null!;
    [Field(Required = true)] public Image drawing = null!;
    [Field(Required = true)] public Text words = null!;

    /// <summary>So large he is: nobody reads his name over him.</summary>
    static readonly (Vector2 Middle, Vector2 Half) figure = (new(0, 1.6f), new(1.6f, 1.8f));

    Sentence place = null!;

    public override void OnCreate()
    {
        place = new(warningObject, Floats.News);
        warningObject.Object.SetActive(false);
    }

    public override void OnLateFrame()
    {
        if (Lookout.Entering is not { } boss)
        {
            warningObject.Object.SetActive(false);
            return;
        }
        if (!warningObject.Object.ActiveSelf) Show(boss.UnitId);
        place.About = Camera.ToWindow(boss.UnitTransform.Position + figure.Middle, figure.Half);
        place.Lay();
        warningObject.opacity = place.Seen;
    }

    void Show(int boss)
    {
        (drawing.picture, words.text) = (BossTrick.Drawing(boss), Texts.Get("unit", $"unit_{boss}"));
        warningObject.Object.SetActive(true);
        place.Forget();
        warningObject.Object.Swell(.6f, .3f);
    }
}
