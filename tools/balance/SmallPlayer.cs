namespace Lanternhold.Tools;

/// <summary>What one night was like.</summary>
/// <param name="Rings">How many rings of a boss have found the hero.</param>
/// <param name="Hero">His part of all damage.</param>
/// <param name="Fallen">How many buildings lie in ruins, fences aside.</param>
/// <param name="Strikes">How often he has cast his skill.</param>
/// <param name="Left">What stars are given for: the part that is left at the end of the castle, or of the buildings if that is less.</param>
/// <param name="Thieves">Which part of the castle's light those took who walk past everybody.</param>
/// <param name="Foretold">What the day before a boss had shown of that.</param>
/// <param name="Steepest">The most that the castle has lost within ten seconds.</param>
/// <param name="Number">The first of a battle that went on where it was lost is not its first one.</param>
sealed record Night(int Number, float Seconds, float Lost, int Enemies, float Boss, int Rings, float Hero, int Fallen, int Early, int Ruins, float Left, int Strikes, Morning Day, string Worst, string Roads, float Thieves, float Foretold, float Steepest);

/// <summary>What he had in his hand, what he kept of it, and what he would still have found useful.</summary>
sealed record Morning(float Silver, float Kept, List<int> Missed);

/// <summary>What one battle was like. Lost is the share of the castle's health, which can be more than all of it when the castle was made to last.</summary>
sealed record Played(int Stage, string Player, ulong Seed, bool Won, List<Night> Nights, float Silver, float Left, int Built, int Falls, string Fault)
{
    public float Keep => Nights.Count == 0 ? 1 : 1 - Nights.Max(n => n.Lost);

    /// <summary>As the victory gives them.</summary>
    public int Stars => !Won || Nights.Count == 0 ? 0 : Nights[^1].Left switch { > 3 / 4f => 3, > 1 / 3f => 2, _ => 1 };
}

/// <summary>
/// Plays a stage as a person would, with the same calls as the controls on the screen: leads the hero to the build slots, calls the night,
/// leads him to whoever is nearest to the castle, casts when it is worth it. He decides four times a second.
/// </summary>
sealed class SmallPlayer
{
    const float reaction = .25f, longestNight = 200, longestDay = 60;

    /// <summary>Hears what stands each evening, and what the night was like.</summary>
    public static Action<string>? tell;

    /// <summary>Says each morning whether he has seen enough; then he touches nothing of it.</summary>
    public static Func<bool>? ends;

    /// <summary>Watches who gets no farther.</summary>
    public static Loiterers? loiterers;

    /// <summary>Watches what he sees.</summary>
    public static Views? views;

    /// <summary>Watches his own soldiers.</summary>
    public static Soldiers? soldiers;

    /// <summary>Watches when a boss leaves him nothing to do.</summary>
    public static Waits? waits;

    readonly Strength strength;
    readonly Habit habit;
    readonly float castle;
    readonly int from;
    readonly List<Night> nights = [];
    readonly Eyes eyes = new();
    readonly HoldContainer controls;
    readonly SkillButton skill;
    readonly int side;
    string fault = "";
    int falls, built, rings, strikes;
    Morning day = new(0, 0, []);
    bool isOver, isWon, isResting;
    Vector2 before;

    /// <param name="castle">Factor on the castle's health, so that it stands whatever comes.</param>
    /// <param name="from">Nobody comes in the nights before that one; they cost time, and the day after them pays and builds the same.</param>
    /// <param name="before">Gives the player what he owns.</param>
    /// <param name="after">Told whether he won, while all of the battle is still there.</param>
    /// <param name="mode">Another one than the campaign; the stage is then only a number.</param>
    public static Played Play(int stage, Strength strength, ulong seed = 1, float castle = 1, int from = 0, Action? before = null, Action<bool>? after = null, Func<IModeGamePlay>? mode = null)
    {
        var faults = new List<string>();
        void Note(LogLevel level, string text) { if (level == LogLevel.Error) faults.Add(text); }
        Host.Start(seed);
        Log.Written += Note;
        try
        {
            before?.Invoke();
            Open(stage, mode);
            var player = new SmallPlayer(strength, seed, castle, from);
            player.Play();
            after?.Invoke(player.isWon);
            return new(stage, strength.Name, seed, player.isWon, player.nights, EconomyInGameService.coinGainInGamePlay, EconomyInGameService.coinInGamePlay,
                player.built, player.falls, player.fault != "" ? player.fault : faults.FirstOrDefault("").Split('\n')[0]);
        }
        finally
        {
            Strength.Open(3);
            Host.End();
            Log.Written -= Note;
        }
    }

    public static void Open(int stage, Func<IModeGamePlay>? mode)
    {
        CheatService.noSpawnEnemy = false;
        // favors come from the second stage on
        if (stage != WorldMapService.firstStage && !WorldMapService.IsPassed(WorldMapService.firstStage)) WorldMapService.SetStagePlayingAfterWinning(WorldMapService.firstStage);
        Town.Open(mode?.Invoke() ?? new CampaignInterface(stage));
        Host.Run(.2f);
    }

    SmallPlayer(Strength strength, ulong seed, float castle, int from)
    {
        (this.strength, this.castle, this.from) = (strength, castle, from);
        Host.Run(1);
        (controls, skill) = (Scenes.FindAll<HoldContainer>(inactive: true)[0], Scenes.FindAll<SkillButton>(inactive: true)[0]);
        EventGamePlayManager.Listen(EventName.GamePlay.Win, () => isOver = isWon = true);
        EventGamePlayManager.Listen(EventName.GamePlay.Lose, () => isOver = true);
        EventGamePlayManager.Listen(EventName.GamePlay.HeroDie, () => falls++);
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => rings++);
        BattleManager.mainHero!.Observer.Listen(UnitEventName.ActiveSkillSuccess, () => strikes++);
        (habit, side) = ((Habit)(seed % 3), (int)(seed % 2));
        strength.Bring(ModeService.GetSpawnDataByWave()!.enemies[0].enemyLevel, castle);
    }

    static Vector2 Hero => BattleManager.mainHero!.UnitTransform.Position;

    void Play()
    {
        while (!isOver && fault == "")
        {
            if (strength.Manner != Manner.Lazy || ModeService.CurrentWave % 2 == 0) Build();
            Wait(1);
            if (strength.Posts) Post();
            if (fault == "") Fight();
            if (!isOver && ends?.Invoke() == true) break;
            if (!isOver) Wait(.5f);
        }
    }

    /// <summary>Lets time pass; closes what is to be read.</summary>
    void Wait(float seconds)
    {
        for (var end = Time.RealNow + seconds; Time.RealNow < end || UILoader.TopModal is ScrollerPickFavor || BattleDay.IsTelling;)
        {
            Host.Step();
            // of what lies on the table he takes the first, unless he looks at all, and does nothing else before
            if (UILoader.TopModal is ScrollerPickFavor choice && strength.Picks) Newcomers.Pick(choice);
            else if (UILoader.TopModal is ScrollerPickFavor favors) favors.cards.Object.GetBelow<PickFavorView>()?.Press();
            else if (UILoader.TopModal is { } window && !UILoader.IsInTransition) window.OnPressPop().Forget("A window that was read");
        }
    }

    /// <summary>One moment's lead towards a place; tells whether he is there.</summary>
    bool Lead(Vector2 to, float near = .3f)
    {
        if (Vector2.Distance(Hero, to) < near)
        {
            Joystick.Stick = default;
            return true;
        }
        var way = (eyes.Next(Hero, to) - Hero).Direction();
        // at a corner he tries a little to the side
        if (Joystick.Stick != default && Vector2.Distance(Hero, before) < .1f) way = new(-way.Y, way.X);
        (Joystick.Stick, before) = (way, Hero);
        return false;
    }

    // ---- by day

    void Build()
    {
        var builder = new Builder(strength.Manner switch { Manner.Stands => habit, Manner.Towerless => Habit.GateFirst, _ => Habit.Thoughtful }, strength.Fences);
        Func<BuildSlot?> next = strength.Manner == Manner.Clumsy ? () => builder.Nearest(Hero) : builder.Next;
        var silver = EconomyInGameService.coinInGamePlay;
        var evening = Time.Now + longestDay;
        while (Time.Now < evening && next() is { } slot)
            if (Build(slot)) built++; else builder.GiveUp(slot);
        day = new(silver, EconomyInGameService.coinInGamePlay, [.. builder.Useful.Select(static slot => slot.Price).Order()]);
        Joystick.Stick = default;
    }

    /// <summary>Presses the faces on the sign of the road that costs most, and gives the soldiers the time to arrive.</summary>
    void Post()
    {
        promised = "";
        Send(ModeService.CenterPoint + new Vector2(0, -3));
        for (var seconds = 0; seconds < patience && !Signs().Any(); seconds++) Wait(1);
        // the second one comes after the first
        Wait(1);
        if (Signs().MaxBy(static sign => int.TryParse(sign.words.text.Trim('−', '%'), out var light) ? light : 0) is not { } sign) return;
        foreach (var face in sign.Object.GetAll<PostSquad>()) if (!face.IsThere) face.Touch.Click!(new());
        Wait(1);
        promised = sign.words.text.Replace('\n', ' ');
        Wait(arrive);

        static IEnumerable<PostSign> Signs() => Scenes.FindAll<PostSign>().Where(static sign => sign.IsActive && sign.opacity == 1);
    }
    const float patience = 5, arrive = 12;
    string promised = "";

    static readonly Vector2[] steps = [new(0, -1), new(0, 1), new(1, 0), new(-1, 0)];

    /// <summary>Goes there, and stops.</summary>
    bool Build(BuildSlot slot)
    {
        var building = slot.data!;
        var level = building.Level;
        for (var moment = 0; moment < 60 && building.Level == level; moment++)
        {
            // riding off would close the question, or keep it from being asked
            if (BattleManager.isPickingTrait || WishList.Next != null) Joystick.Stick = default;
            // he stands there already: he has to come again
            else if (BattleManager.buildSlotSeek == slot && Joystick.Stick == default) Joystick.Stick = steps[moment % 4];
            else if (BattleManager.buildSlotSeek == slot) Joystick.Stick = default;
            else if (Lead(slot.Object.Position)) Joystick.Stick = steps[moment % 4];
            for (var step = 0; step < (BattleManager.buildSlotSeek == slot ? 2 : 10) && building.Level == level; step++)
            {
                Host.Step();
                if (BattleManager.buildSlotSeek == slot) break;
            }
            // he is asked what to build, and takes the first, if he has no other wish
            if (building.Level == level && (Scenes.FindAll<PickStraitNewView>().ElementAtOrDefault(Builder.Form(building)) ?? Scenes.Find<PickStraitNewView>()) is { buildBtn: { CanReact: true } build }) build.Press();
        }
        eyes.LookAgain();
        return building.Level != level;
    }

    // ---- by night

    void Fight()
    {
        if (!controls.goNight.Object.ActiveInHierarchy) { fault = "the night cannot be called"; return; }
        tell?.Invoke($"night {ModeService.CurrentWave + 1}: " + string.Join(", ", BuildingService.buildingDict.Values.Where(b => b.IsBuilt && !b.Is(UnitTag.SmallWall))
            .GroupBy(b => b.UnitId).Select(g => $"{Texts.Get("building", $"building_name_{g.Key}")} {string.Join('+', g.Select(b => b.Level))}")) + $"; {EconomyInGameService.coinInGamePlay} silver left");
        CheatService.noSpawnEnemy = ModeService.CurrentWave < from;
        for (var patience = 0; !BattleManager.IsNight; patience++)
        {
            // just after a window was closed, the button does not hear him yet
            if (patience % 60 == 0 && controls.goNight.Object.ActiveInHierarchy) controls.goNight.Press();
            if (patience > 300) { fault = "the night does not come"; return; }
            Host.Step();
        }
        if (CheatService.noSpawnEnemy) BattleManager.IsSpawnEnemySuccess = true;
        // the next day tells who will come
        CheatService.noSpawnEnemy = false;
        var enemies = 0;
        stands = 0;
        var (seen, dusk, lost, boss) = (0, Time.Now, 0f, 0f);
        var (wave, course) = (ModeService.CurrentWave, new List<float>());
        var (own, all) = Damage();
        strikes = 0;
        var (moment, early, ruins) = (0d, 0, BattleManager.IsForetold ? new RoadForecast().Houses : 0);
        while (BattleManager.IsNight && !isOver && !BattleManager.IsWinWave)
        {
            if (Time.Now >= moment)
            {
                moment = Time.Now + reaction;
                // who looks up sees its button light up as well
                if (strength.Steps && BossTrick.SkillWords != null) skill.OnCastSkill(default);
                if (strength.Steps && StepOut())
                {
                    stands = 0;
                    skill.OnCastSkill(default);
                }
                else if (strength.Manner == Manner.Rides) Ride();
                else if (strength.Manner == Manner.Stands) Stand();
                else if (strength.Manner == Manner.Clumsy) Stumble();
                else if (strength.Manner is Manner.Idle or Manner.Away) Linger();
                else if (strength.Manner == Manner.Parks) Park();
                else if (strength.Manner == Manner.Towerless) Strike();
            }
            Host.Step();
            if (!BattleManager.IsBossThere && boss == 0) early = Fallen();
            loiterers?.Look();
            soldiers?.Look();
            views?.Look();
            waits?.Look();
            // what hangs in a boss's candles is only lent
            if (BattleManager.mainBuilding is { } keep && !BattleManager.bossList.Exists(static one => one.Unit.Get<BossTrick>() is { HoldsLight: true })) lost = MathF.Max(lost, (1 - keep.CurrentHealth / keep.MaxHealth) * castle);
            if (Time.Now - dusk >= course.Count) course.Add(lost);
            // a scratch from afar is not yet a fight
            if (BattleManager.enemyList.Exists(static e => U.IsBoss(e.UnitId) && e.CurrentHealth < e.MaxHealth * .98f)) boss += Time.Delta;
            if (BattleManager.enemyList.Count > seen) enemies += BattleManager.enemyList.Count - seen;
            seen = BattleManager.enemyList.Count;
            if (tell != null && Time.Frame % 600 == 0 && Time.Now - dusk > 65) tell($"  {Time.Now - dusk:0} s: {Left()}");
            if (Time.Now - dusk < longestNight) continue;
            fault = $"night {wave + 1} does not end: {Left()}";
            break;
        }
        Joystick.Stick = default;
        soldiers?.Count();
        var (ownNow, allNow) = Damage();
        var standing = Math.Min(BattleManager.mainBuilding is { } left ? left.CurrentHealth / left.MaxHealth : 0, VictoryStars.StandingPart);
        nights.Add(new(wave + 1, (float)(Time.Now - dusk), lost, enemies, boss, rings, (ownNow - own) / MathF.Max(allNow - all, 1), Fallen(), early, ruins, standing, strikes, day,
            LastNight.Greediest is not 0 and var worst ? Texts.Get("unit", $"unit_{worst}") : "nobody", Roads(), Scenes.Find<RoadGuard>()!.Tolls.Sum(static road => road.Light), (1 - RoadGuard.Ridden) * LastNight.Foreseen, course.Select((now, second) => now - course[Math.Max(0, second - 10)]).DefaultIfEmpty().Max()));
        tell?.Invoke($"  {nights[^1]}; fallen: {string.Join(", ", BuildingService.buildingDict.Values.Where(b => b.buildingData.isDie).Select(b => Texts.Get("building", $"building_name_{b.UnitId}")).Distinct())}; gates: {Gates()}");
        while (!isOver && fault == "" && BattleManager.IsNight) Host.Step();
    }

    static int Fallen() => BuildingService.buildingDict.Values.Count(static b => b.buildingData.isDie && !b.Is(UnitTag.SmallWall));

    /// <summary>What a sign has promised, and what became of the thieves of each road.</summary>
    string Roads() => $"{promised} " + string.Join(", ", Scenes.Find<RoadGuard>()!.Tolls.Select(static road => $"{road.Stopped} of {road.All} {road.From} stopped, {road.Past} there, {road.Light:0%}"));

    /// <summary>What is left of each with its fences: one that guests walk around is whole.</summary>
    static string Gates() => string.Join(", ", BuildingService.buildingDict.Values.Where(static one => one.IsBuilt && one.Is(UnitTag.Gate))
        .Select(static gate => (Name: Texts.Get("building", $"building_name_{gate.UnitId}"), Wall: BattleManager.GetWallInBattle(gate.UniqueId)))
        .Select(static gate => $"{gate.Name} {(gate.Wall is { CurrentHealth: > 0 } wall ? $"{wall.CurrentHealth / wall.MaxHealth * 100:0} %" : "fallen")}"));

    /// <summary>The hero's, and that of all.</summary>
    static (float Own, float All) Damage()
    {
        var done = StatisticInGameService.GetDealDamageStatistic();
        return (done.Where(static record => record.Key.StartsWith("hero")).Sum(static record => record.Value.dealDamage), done.Sum(static record => record.Value.dealDamage));
    }

    static string Left() => string.Join(", ", BattleManager.enemyList.Take(5).Select(e => $"{e.UnitId} at {e.UnitTransform.Position:0.0} with {e.CurrentHealth:0}{(e.GetTargetToAttack() is { } prey ? $", hits {prey.UnitId}" : "")}")) + $"; the hero at {Hero:0.0}";

    /// <summary>How far beyond a mark he rides.</summary>
    const float beyond = .6f;

    /// <summary>Who is clumsy sees every other mark only after so many seconds: too late, unless a boss has become patient.</summary>
    const float overlooks = 2.4f;

    /// <summary>When he sees what is there; one that comes sooner than it said is not a new one.</summary>
    readonly Dictionary<BossMark, (double Bursts, double Seen)> known = [];

    bool StepOut()
    {
        foreach (var mark in BossMark.Shown)
            if (!known.TryGetValue(mark, out var old) || old.Bursts < mark.Bursts) known[mark] = (mark.Bursts, SkillClock.Now + (strength.Manner == Manner.Clumsy && (int)(mark.Bursts * 10) % 2 != 0 ? overlooks : strength.Sees));
        var marks = BossMark.Shown.FindAll(mark => SkillClock.Now > known[mark].Seen);
        var dangers = marks.FindAll(static mark => !mark.IsGoal && !mark.IsTurning);
        if (!dangers.Exists(static mark => mark.Covers(Hero, 2 * beyond)))
        {
            if (marks.Find(static mark => mark.IsGoal) == null) return false;
            Lead(marks.Where(static mark => mark.IsGoal).MinBy(static mark => Vector2.Distance(mark.Place, Hero))!.Place, .1f);
            return true;
        }
        // outside he waits until it has burst
        if (!dangers.Exists(static mark => mark.Covers(Hero, beyond / 2)))
        {
            Joystick.Stick = default;
            return true;
        }
        // the nearest free place, rather on along his way than back; or the middle, where that is safe
        var places = from turn in Enumerable.Range(0, 12) from far in (float[])[1.5f, 2.5f, 3.5f, 5, 7] select Hero + Exact.Turn(new(far, 0), turn * 30);
        var way = Joystick.Stick;
        Lead(places.Concat(dangers.Where(static mark => mark.Safe > 0).Select(static mark => mark.Place)).Where(place => !dangers.Exists(mark => mark.Covers(place, beyond)) && eyes.IsOpen(place))
            .DefaultIfEmpty(Hero + new Vector2(3, 0)).MinBy(place => Vector2.Distance(place, Hero) + (eyes.IsOpen(Hero, place) ? 0 : 3) - Vector2.Dot((place - Hero).Direction(), way)), .1f);
        return true;
    }

    /// <summary>He needs a second to see that many are near.</summary>
    const float sight = 1;
    double struckAt, looksAt;

    /// <summary>On which side of the castle he has come to stand; 0 while he has to go there.</summary>
    int stands;

    void Stand()
    {
        var foes = BattleManager.enemyList;
        var side = foes.Count == 0 ? 1 : MathF.Sign(foes.Average(static e => e.UnitTransform.Position.Y) - ModeService.CenterPoint.Y);
        if (stands != side) Send(ModeService.CenterPoint + new Vector2(1.4f, 3.2f * side), side);
        Strike();
    }

    /// <summary>Presses the ground there. Led by the stick he would gallop past it and back all night, which counts as riding.</summary>
    void Send(Vector2 place, int side = 1)
    {
        (stands, Joystick.Stick) = (side, default);
        Joystick.RideTo(place);
    }

    /// <summary>Goes to his place, then lets go of everything.</summary>
    void Linger()
    {
        if (stands == 0) Send(ModeService.CenterPoint + (strength.Manner == Manner.Idle ? new Vector2(1.4f, -3.2f) : new(0, -9)));
    }

    /// <summary>Seconds from one press to the next of who does nothing else.</summary>
    const float habitual = 4;

    void Park()
    {
        if (stands == 0)
        {
            var roads = Scenes.Find<SpawnPointManager>()!.spawnPoints;
            var from = roads[side % roads.Count].Object.Position;
            var gate = BuildingService.buildingDict.Values.Where(static one => one.Is(UnitTag.Gate)).Select(static one => one.UnitTransform.Position).DefaultIfEmpty(ModeService.CenterPoint).MinBy(place => Vector2.Distance(place, from));
            Send(gate + (ModeService.CenterPoint - gate).Direction() * 1.3f);
        }
        Press();
    }

    void Press()
    {
        if (Time.Now < struckAt) return;
        struckAt = Time.Now + habitual;
        skill.OnCastSkill(default);
    }

    void Strike()
    {
        if (BattleManager.enemyList.Count(e => Vector2.Distance(e.UnitTransform.Position, Hero) < 2.6f) < 3) struckAt = Time.Now + sight;
        else if (Time.Now >= struckAt) skill.OnCastSkill(default);
    }

    /// <summary>Runs at whoever is nearest to himself, looks up every other second only, and never hides.</summary>
    void Stumble()
    {
        if (Time.Now < looksAt) return;
        looksAt = Time.Now + 1.5;
        var prey = BattleManager.enemyList.MinBy(static e => Vector2.DistanceSquared(e.UnitTransform.Position, Hero));
        if (prey != null) Lead(prey.UnitTransform.Position, 1.2f);
        else Joystick.Stick = default;
    }

    static bool IsBesideBuilding(Vector2 place) =>
        BuildingService.buildingDict.Values.Any(b => b.IsStanding && Vector2.Distance(b.UnitTransform.Position, place) < 5);

    /// <summary>Where he rides, and how near.</summary>
    (Vector2 Place, float Near) goal;

    void Ride()
    {
        if (Time.Now >= looksAt)
        {
            looksAt = Time.Now + strength.Looks;
            goal = Choose();
        }
        Lead(goal.Place, goal.Near);
        if (strength.Looks > 0) Press();
        else if (BattleManager.enemyList.Where(static e => Vector2.Distance(e.UnitTransform.Position, Hero) < 2.6f).ToList() is { Count: > 0 } near
            && (near.Count >= 3 || near.Exists(static e => U.IsBoss(e.UnitId)))) skill.OnCastSkill(default);
    }

    (Vector2 Place, float Near) Choose()
    {
        var (hero, keep) = (BattleManager.mainHero!, ModeService.CenterPoint);
        var foes = BattleManager.enemyList.FindAll(static one => !one.IsWatching);
        if (hero.isDie || foes.Count == 0) return (keep + new Vector2(0, 2), 1);
        // badly hurt, he waits behind the castle until he is well again
        isResting = hero.CurrentHealth < hero.MaxHealth * (isResting ? .8f : .3f);
        // small ones first: while he deals with a boss, nobody else would look after them, and who duels lets it be so, also when a house calls him
        var prey = strength.Duels ? null : Raid.Robber;
        prey ??= foes.MinBy(e => Vector2.Distance(e.UnitTransform.Position, keep) + (U.IsBoss(e.UnitId) ? strength.Duels ? -99 : 8 : 0))!;
        var way = prey.UnitTransform.Position - keep;
        return isResting ? (keep - way.Direction() * 4.8f, 1)
            // far ones come by themselves, unless they have found something there; a boss who sees stars does not
            : way.Length() > 13 && !BattleManager.IsBoss(prey) && !IsBesideBuilding(prey.UnitTransform.Position) ? (keep + way.Direction() * 6, 1) : (prey.UnitTransform.Position, 1.6f);
    }
}
