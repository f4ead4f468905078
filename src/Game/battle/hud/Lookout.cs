namespace Lanternhold;

/// <summary>
/// Where the camera looks beside the hero: ahead to where danger comes from, for a moment at a boss who enters, and at the last one who falls in a night.
/// By day <see cref="StillView"/> says where, and <see cref="NightView"/> in a wide night. The player goes farther out, or nearer: <see cref="Zoom"/>.
/// </summary>
public sealed class Lookout : BattleListener
{
    /// <summary>Seconds that it looks at somebody.</summary>
    const float entry = 1.2f, fall = .8f, fallOfBoss = 2.6f;

    /// <summary>A boss who enters and the last blow of a night are seen slowly; the last blow for so many seconds.</summary>
    const float slow = .4f, slowFor = .5f;

    /// <summary>A boss who enters, or nods off, is seen from so much nearer, and up to his middle.</summary>
    const float face = .72f;
    static readonly Vector2 belt = new(0, 1.4f);

    /// <summary>In an upright window his name and his trick lie over such a part of half of it, from above.</summary>
    const float covered = .4f;

    /// <summary>Seconds from one look around to the next, and how quickly the view follows.</summary>
    const float pause = .25f, hurry = 1.6f;

    /// <summary>World units: who is farther away is no danger yet.</summary>
    const float near = 16;

    /// <summary>How much of the way it looks ahead to a boss, to a crowd, and in units to a place from which somebody will come.</summary>
    const float toBoss = .6f, toCrowd = .4f, toPlace = 3;

    /// <summary>In such a part of an upright picture lies what a boss asks for: beside it are bars.</summary>
    const float asked = .78f;

    static readonly Vector2 lantern = new(0, 3);
    const float toLantern = .5f;

    /// <summary>The hero stays in sight, clear of the ribbon and bars above: shares of half the window, which is narrow when it is upright. A boss wants more room there, and it goes a little farther out.</summary>
    const float aside = .3f, asideUpright = .4f, asideToBoss = .46f, up = .55f, upToBoss = .68f, down = .4f, downToBoss = .58f, farthestUpright = 1.12f;

    /// <summary>Who fights before the keep sees its lantern upright, too: so high it hangs, and so much of half the window lies below the bars. That leaves a boss so far above the lower edge, and lifts the picture above the hero by no more than such a part of half of it.</summary>
    const float lamp = 5, belowBars = .8f, feet = .28f, lifts = .4f;

    /// <summary>An upright window shows who fights above him below its ribbon, and whoever is so near below him above this part of its lower half. Others come into the picture by themselves.</summary>
    const float aboveBar = .9f, nearBelow = 7, crowdHeight = 2;

    /// <summary>Of the way back to the keep, an upright window goes such a part to the side: who defends a house at the edge of the map sees the hold, and who else fights there, rather than the wood.</summary>
    const float toKeep = .35f;

    /// <summary>So much of the wood is seen behind whoever fights at its edge, in world units, if the hero stays so near to the middle: shares of half the window, to the sides and below it.</summary>
    static readonly Vector2 wood = new(4, 3);
    const float fromWood = .44f, upFromWood = .65f;

    /// <summary>So far from the edge of an upright picture the keep is whole, with some land around it.</summary>
    static readonly Vector2 walls = new(3.5f, 4.5f);

    /// <summary>By night the hero moves so far in the picture before it follows him: a share of half the window.</summary>
    const float slack = .05f;

    /// <summary>The picture of the day turns to him while the night falls, so that nothing slides below his first order: how far he may be from the middle, how much less each second, and how many times as quick all of it is.</summary>
    const float begins = .7f, turns = 1.5f, dusk = 8;

    /// <summary>So near to its goal the picture has come to rest, and so far it may go with a rider before it shows something else than the hold.</summary>
    const float rest = .05f, outside = 2;

    [Field(Required = true)] public HudRoom room = null!;

    StillView day = null!;
    NightView night = null!;
    readonly PriceRoom prices = new();
    UnitBattleInterface? boss;
    bool enters, leaves;
    Vector2 way, ahead, seen, view;
    double next, until;

    float free;

    /// <summary>In a night it only goes farther out, so that nothing shifts while somebody aims. To a hero who stands before a boss it comes back slowly.</summary>
    float farther = 1;

    /// <summary>Such a part of the way in a second.</summary>
    const float comesBack = .3f;

    /// <summary>So far above the hero an upright picture may go for the lantern, and still shows who is near below him.</summary>
    float highestView;

    static Lookout() => Host.AtEnd(static () => (IsStill, Entering) = (false, null));

    public override void OnCreate()
    {
        (day, night) = (new(room), new(room));
        Input.Happened += Zoom.Hear;
        Input.Happened += Return;
        Hear(EventName.GamePlay.StartDay, day.Begin);
        Hear(EventName.GamePlay.MorningTold, static () => StillView.Uncover().Forget("The hero below a price"));
        Hear(EventName.GamePlay.BossSpawn, enemy =>
        {
            // whoever follows him is met on the way
            var isFirst = BattleManager.IsDie(boss);
            boss = enemy;
            enters |= isFirst;
        });
        Hear(EventName.GamePlay.EnemyDie, last =>
        {
            if (last == boss)
            {
                farther = 1;
                night.Forget();
            }
            // who nods off with a boss takes no look from him
            else if (!BattleManager.IsSpawnEnemySuccess || BattleManager.enemyList.Count > 0 || Time.Now < until) return;
            leaves = last == boss;
            // where he falls in sight, nothing has to move; and whoever is still needed at the keep has only a glance for a boss
            if (leaves || Camera.Aspect <= 1 || !Camera.Sees(last.UnitTransform.Position, -belt.Y))
                LookAt(last.UnitTransform.Position + (leaves ? belt : default), leaves ? fallOfBoss : fall);
            Slowly(slowFor * slow).Forget("The last blow of a night");
        });
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        Input.Happened -= Zoom.Hear;
        Input.Happened -= Return;
        Return();
    }

    /// <summary>By day the picture has come to the hold, and the hero has not ridden far out of it.</summary>
    public static bool IsStill { get; private set; }

    /// <summary>What the day shows of the hold.</summary>
    internal Outlook Hold => day.Hold(Wider);

    /// <summary>As far as the player has gone out, but never so far that the land would end at the sides.</summary>
    float Wider => CameraFollow.Instance is { } camera ? Math.Min(Zoom.Now, Math.Max(1, (MapEdge.Half.X + MapEdge.Beyond.X) / (Camera.Aspect * camera.Near * farther))) : Zoom.Now;

    /// <summary>The boss who enters, as long as he is being looked at.</summary>
    public static UnitBattleInterface? Entering { get; private set { field = value; OneVoice.IsHushed = value != null; } }

    /// <summary>Whoever does something wants to see it, as soon as he has read who has come; the skill's key, pressed before that, was meant for something else.</summary>
    void Return(InputEvent e)
    {
        if (e.Kind is InputKind.KeyDown or InputKind.PointerDown && Entering != null) isWanted |= IsRead || e.Key != Key.Space;
    }

    /// <summary>Seconds of the player's for that.</summary>
    const float reads = .8f;
    double entered;
    bool isWanted;
    bool IsRead => Time.UnscaledNow >= entered + reads;

    void Return() => (until, Time.Pace, Entering) = (0, 1, null);

    /// <summary>Who steers by pressing the ground would lose his way.</summary>
    void LookAt(Vector2 place, float seconds) => (seen, until) = (place, Joystick.IsPointing ? 0 : Time.Now + seconds);

    /// <param name="seconds">Of the battle.</param>
    async Task Slowly(float seconds)
    {
        Time.Pace = slow;
        await Wait.Seconds(seconds, Clock.Unscaled, WhileAlive);
        Time.Pace = 1;
    }

    public override void OnLateFrame()
    {
        if (CameraFollow.Instance is not { } camera || BattleManager.mainHero is not { } rider) return;
        var hero = rider.UnitTransform.Position;
        if (enters && IsWhole) Enter(boss!, hero);
        if (!IsFight)
        {
            night.Forget();
            view = day.Look(hero, camera);
            (farther, free, ahead) = (day.Half / camera.Near, begins, default);
            prices.Lay(Hold);
        }
        else
        {
            day.Forget();
            if (Camera.Aspect > 1) (view, farther) = (night.Look(hero, Sender, camera.Near, Wider), night.Half / camera.Near);
            else LookUpright(hero, camera.Near);
        }
        IsStill = !IsFight && (IsStill ? day.Away < outside : day.IsHome && camera.Goal is { } goal && Vector2.Distance(goal, Camera.Position) < rest);
        Entering = Time.Now < until && !BattleManager.IsDie(boss) ? boss : null;
        if (Entering != null && (IsBusy(hero) || isWanted && IsRead)) Return();
        // from him the picture comes back to where both are seen
        if (Entering != null) (seen, free) = (Entering.UnitTransform.Position + belt, slack);
        camera.isElsewhere = Entering != null || leaves && Time.Now < until;
        camera.wanted = camera.isElsewhere ? face : farther * Wider;
        var looks = (Time.Now < until ? seen : view) - hero;
        // whoever falls last is looked at with him in sight
        camera.place = hero + (Time.Now < until && Entering == null && !leaves ? Vector2.Clamp(looks, Camera.Half * new Vector2(-aside, -down), Camera.Half * new Vector2(aside, up)) : looks);
    }

    void LookUpright(Vector2 hero, float usual)
    {
        var isDuel = IsDuel;
        if (Time.Now >= next)
        {
            next = Time.Now + pause;
            way = Vector2.Clamp(Danger(hero), Camera.Half * (isDuel ? new Vector2(-asideToBoss, -downToBoss) : new(-asideUpright, -down)), Camera.Half * (isDuel ? new Vector2(asideToBoss, upToBoss) : new(asideUpright, up)));
            if (!isDuel) way = Vector2.Clamp(OverFight(hero, hero + way) - hero, Camera.Half * new Vector2(-fromWood, -down), Camera.Half * new Vector2(fromWood, upFromWood));
            if (BattleManager.mainBuilding is { } keep) way.Y = Math.Max(way.Y, Math.Min(keep.UnitTransform.Position.Y + lamp - Camera.Half.Y * belowBars - hero.Y, highestView));
            // whatever else is to be seen
            CameraFollow.Most = Camera.Half * asked;
            way = NightView.Over(hero + way, CameraFollow.Most, NightView.Asked(CameraFollow.Figure(hero), hero)) - hero;
        }
        var pace = Time.Delta * (BattleManager.IsNight ? 1 : dusk);
        ahead += (way - ahead) * Math.Min(1, pace * hurry);
        var wanted = isDuel ? Math.Clamp(Needs(boss!.UnitTransform.Position.Y - hero.Y) / usual, 1, farthestUpright) : 1;
        free = Math.Max(slack, free - turns * Time.Delta);
        farther = Math.Max(!isDuel && free == slack ? farther : float.Lerp(farther, wanted, Math.Min(1, pace * comesBack)), wanted);
        var (off, still) = (hero + ahead - view, Camera.Half * free);
        view += off - Vector2.Clamp(off, -still, still);
    }

    /// <summary>He comes from beyond the map, where the picture ends: first he has to be in it from his feet up to his hat.</summary>
    bool IsWhole => !BattleManager.IsDie(boss) && boss.UnitTransform.Position is var feet && IsInSight(feet) && IsInSight(feet + new Vector2(0, bossHeight + (Camera.Aspect > 1 ? 0 : covered * Camera.Half.Y * face)));

    /// <summary>So near to the hero something that strikes is meant for him.</summary>
    const float meant = 2;

    /// <summary>Who has to get away, or has a guest so near to him, looks at nobody else.</summary>
    const float beside = 4;
    static bool IsBusy(Vector2 hero) => BossMark.IsUnder(hero) || BattleManager.enemyList.Exists(one => Vector2.Distance(one.UnitTransform.Position, hero) < beside)
        || Scenes.FindAll<BattleComponent>().Exists(one => one is { hits: not SkillTargets.Enemies, defaultConfig.unit: null or Enemy } && Vector2.Distance(one.Object.Position, hero) < meant);

    static bool IsInSight(Vector2 place) => MapEdge.Inside(place, -MapEdge.Beyond) == place;

    void Enter(UnitBattleInterface who, Vector2 hero)
    {
        enters = false;
        if (Siege.IsOn || IsBusy(hero)) return;
        LookAt(who.UnitTransform.Position, entry);
        (entered, isWanted) = (Time.UnscaledNow, false);
        if (Time.Now < until) Slowly(entry).Forget("The entry of a boss");
    }

    static bool IsFight => NightAndDayManager.Instance is { isStartNight: true } && !BattleManager.IsWinWave;

    /// <summary>The fight with a boss is what matters now, and not a crowd at the keep.</summary>
    bool IsDuel => !BattleManager.IsDie(boss) && !Siege.Leads;

    /// <summary>Whoever sends the hero somewhere is in a wide picture with him; upright it is high enough for all guests who dare.</summary>
    UnitBattleInterface? Sender => IsDuel ? boss : BattleManager.IsDie(BossMark.By) ? null : BossMark.By;

    /// <summary>Half the height that an upright window needs for a boss who is so far above the hero: for him with his lamps, and with so many halves of the window between the two.</summary>
    static float Needs(float above) => above > 0 ? (above + BossTally.High) / roomAbove : -above / roomBelow;
    const float bossHeight = 3, roomAbove = 1.37f, roomBelow = 1.17f;

    Vector2 Danger(Vector2 hero)
    {
        highestView = Camera.Half.Y * lifts;
        if (IsDuel)
        {
            var to = boss!.UnitTransform.Position - hero;
            highestView = Math.Min(highestView, to.Y + Camera.Half.Y * (1 - feet));
            return to * toBoss;
        }
        var (sum, count) = (Vector2.Zero, 0);
        var (lowest, highest) = (0f, 0f);
        foreach (var enemy in BattleManager.enemyList)
        {
            var apart = enemy.UnitTransform.Position - hero;
            if (apart.Length() > near) continue;
            sum += apart;
            count++;
            (lowest, highest) = (apart.Y > -nearBelow ? Math.Min(lowest, apart.Y) : lowest, Math.Max(highest, apart.Y));
        }
        if (count == 0) return WithKeep(hero, ToPlaces(hero));
        var (least, largest) = (highest == 0 ? float.NegativeInfinity : highest + crowdHeight - Camera.Half.Y * StillView.BelowRibbon, lowest + Camera.Half.Y * aboveBar);
        highestView = Math.Min(highestView, largest);
        var back = BattleManager.mainBuilding is { } keep ? (keep.UnitTransform.Position.X - hero.X) * toKeep : 0;
        return new(sum.X / count * toCrowd + back, Math.Min(Math.Max(sum.Y / count * toCrowd, least), largest));
    }

    /// <summary>Beyond the hero, the keep, and all who are there or will come, lies only wood.</summary>
    static Vector2 OverFight(Vector2 hero, Vector2 look)
    {
        var (min, max) = (hero, hero);
        if (BattleManager.mainBuilding is { } keep) Mind(keep.UnitTransform.Position);
        foreach (var enemy in BattleManager.enemyList) Mind(enemy.UnitTransform.Position);
        foreach (var road in EnemyIndicatorService.Waiting) Mind(road.centerPosition);
        return NightView.Over(look, Camera.Half, Rect.Between(min - wood, max + wood));

        void Mind(Vector2 place) => (min, max) = (Vector2.Min(min, place), Vector2.Max(max, place));
    }

    /// <summary>Who waits at the edge of the hold sees the way to the keep, and not the wood behind him.</summary>
    static Vector2 WithKeep(Vector2 hero, Vector2 way) =>
        BattleManager.mainBuilding?.UnitTransform.Position is { } keep && Camera.Half - walls is var room ? Vector2.Clamp(hero + way, keep - room, keep + room) - hero : way;

    /// <summary>Nobody is there yet: those who will come from two sides are looked for on neither. Who comes home sees the lantern.</summary>
    static Vector2 ToPlaces(Vector2 hero)
    {
        if (FirstBattle.IsEvening && BattleManager.mainBuilding is { } keep) return (keep.UnitTransform.Position + lantern - hero) * toLantern;
        var sum = Vector2.Zero;
        foreach (var road in EnemyIndicatorService.Waiting) sum += Vector2.Normalize(road.centerPosition - hero);
        return sum.LengthSquared() > .1f ? Vector2.Normalize(sum) * toPlace : Vector2.Zero;
    }
}
