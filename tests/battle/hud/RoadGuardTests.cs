using System.Text.RegularExpressions;

namespace Lanternhold.Tests;

/// <summary>Last nights of real stages, with the hold that somebody has by then.</summary>
public sealed class RoadGuardTests : AnyHud
{
    internal static Battle Start(int stage)
    {
        Screen.Resize(new(1280, 720));
        var battle = Battle.Start(stage, waves: true, land: true);
        Town.GrowInPart();
        Town.GoTo(ModeService.GetCurrentWorldMapConfig()!.GetMaxWave());
        battle.Run(8);
        return battle;
    }

    /// <summary>Though that night is not foretold, and nobody of them is a thief: one house stands outside the fence.</summary>
    [Fact]
    public void On_the_day_before_a_boss_a_house_is_marked_to_which_others_go()
    {
        using var battle = Start(101005);
        Town.GoTo(ModeService.GetCurrentWorldMapConfig()!.GetMaxWave() - 1);
        battle.Run(2);
        Assert.False(BattleManager.IsForetold);
        var marked = RoadForecast.Goals().Keys.ToList();
        Assert.Equal(marked.Count, Scenes.FindAll<HouseInDanger>().Count(static mark => mark.opacity is > 0 and < 1));
        battle.GoNight();
        BattleManager.mainHero!.UnitTransform.Position = new(60, 60);
        UnitBattleInterface? first = null;
        for (var look = 0; look < 160 && first == null; look++)
        {
            battle.Run(.25f);
            first = BattleManager.buildings.FirstOrDefault(static house => house.IsTown() && house.CurrentHealth < house.MaxHealth);
        }
        Assert.Contains(first, marked);
    }

    /// <summary>Also where a night promises nothing: whoever is strong enough stands firm.</summary>
    [Theory, InlineData(1, false), InlineData(3, true)]
    public void From_the_third_day_on_a_house_is_cracked_that_is_too_weak(int day, bool isTold)
    {
        using var battle = Start(103005);
        Town.GoTo(day);
        battle.Run(2);
        Assert.False(BattleManager.IsForetold);
        var weak = Cracked();
        Assert.Equal(isTold, weak > 0);
        foreach (var house in RoadForecast.Goals().Keys)
            foreach (var stat in (RPGStatType[])[RPGStatType.Health, RPGStatType.Attack, RPGStatType.AttackSpeed]) house.Stats!.GetStat(stat)!.StatBaseValue = 1e6f;
        battle.Run(2);
        Assert.Equal(0, Cracked());

        static int Cracked() => Scenes.FindAll<HouseInDanger>().Count(static mark => mark.opacity == 1);
    }

    /// <summary>All soldiers stand at one road, and the hero waits at the next: also those count who fight, and nobody grows bold.</summary>
    [Theory, InlineData(102005, 0), InlineData(103005, 0), InlineData(106005, 1)]
    public void On_the_eve_of_a_boss_no_more_houses_fall_than_the_day_has_shown(int stage, int guarded)
    {
        using var battle = Start(stage);
        Town.GoTo(ModeService.GetCurrentWorldMapConfig()!.GetMaxWave() - 1);
        Strengthen();
        battle.Run(2);
        var roads = EnemyIndicatorService.Waiting;
        foreach (var hall in RoadGuard.Halls) MiniMapService.Post(hall, RoadPosts.PlaceAt(roads[guarded], houses: false));
        battle.Run(12);
        var (shown, place) = (new RoadForecast().Houses, RoadPosts.PlaceAt(roads[(guarded + 1) % roads.Count], houses: false));
        Assert.Equal((true, shown), (BattleManager.IsForetold, Scenes.FindAll<HouseInDanger>().Count(static mark => mark.opacity == 1)));
        battle.GoNight();
        for (var second = 0; second < 120 && BattleManager.IsNight && !BattleManager.IsWinWave; second++)
        {
            BattleManager.mainHero!.UnitTransform.Position = place;
            battle.Run(1);
        }
        Assert.InRange(VictoryStars.TownNow.Fallen, 0, shown + 1);
    }

    /// <summary>Also where no road leads past them. Two soldiers stop one: of all others who come for the houses they let some fall, and one reads why.</summary>
    [Fact]
    public void Soldiers_posted_beside_a_house_defend_it_or_it_is_read_why_not()
    {
        using var battle = Start(103005);
        Town.GoTo(ModeService.GetCurrentWorldMapConfig()!.GetMaxWave() - 1);
        battle.Run(2);
        var (house, hall) = (VictoryStars.Town.First(static one => one.UnitId == 33001), RoadGuard.Halls.First(static one => one.Is(UnitTag.Loft)));
        Assert.Contains(house, new RoadForecast().Ruins().Keys);
        MiniMapService.Post(hall, house.UnitTransform.Position);
        Assert.DoesNotContain(EnemyIndicatorService.GetListActiveCluster(), road => RoadPosts.Passes(road, RoadGuard.PostOf(hall)!.Value, RoadPosts.Meets));
        Assert.DoesNotContain(house, new RoadForecast().Ruins().Keys);
        battle.Run(12);
        battle.GoNight();
        var (guard, excuses) = (Scenes.Find<RoadGuard>()!, new List<string?>());
        EventGamePlayManager.Listen(EventName.GamePlay.LastHit, last => { if (last is { Defender: BuildingDataContainer fallen, Attacker: EnemyDataContainer by } && fallen.IsTown() && RoadGuard.IsThief(by.UnitId)) excuses.Add(guard.Excuse(fallen, by.UnitId)); });
        battle.Run(40);
        Assert.Contains(excuses, static words => words != null);
    }

    /// <summary>An upright window has no room for lists beside all houses.</summary>
    [Fact]
    public void No_cracked_house_lies_below_a_list_of_guests()
    {
        using var battle = Start(106005);
        Screen.Resize(new(540, 960));
        for (var day = 3; day <= ModeService.GetMaxWave(); day++)
        {
            Town.GoTo(day);
            battle.Run(2);
            var lists = Scenes.FindAll<WaveMarker>().Where(static list => list.opacity > 0).Select(static list => list.OnWindow.Grow(-1)).ToList();
            Assert.NotEmpty(lists);
            foreach (var mark in Scenes.FindAll<HouseInDanger>()) Assert.DoesNotContain(lists, list => mark.opacity > 0 && list.Overlaps(mark.OnWindow));
        }
    }

    /// <summary>Nobody helps them, and after some seconds all of them sleep.</summary>
    [Theory, InlineData(102005), InlineData(103005), InlineData(106005)]
    public void Posted_soldiers_stop_as_many_as_the_sign_has_promised(int stage)
    {
        using var battle = Start(stage);
        var sign = PostSignTests.PostAll()!;
        battle.Run(12);
        var said = Regex.Matches(sign.why.text, @"\d+").Select(static number => int.Parse(number.Value)).ToList();
        battle.GoNight();
        for (var second = 0; second < 60; second++)
        {
            if (second > 15) foreach (var soldier in BattleManager.allyList.ToArray()) soldier.HealthChange(-1e9f);
            BattleManager.mainBuilding!.HealthChange(1e9f);
            battle.Run(1);
        }
        Assert.True(Scenes.Find<RoadGuard>()!.Tolls.Exists(road => road.All == said[1] && road.Stopped >= said[0]), $"{string.Join(' ', said)}: {string.Join('\n', Scenes.Find<RoadGuard>()!.Tolls)}");
    }

    /// <summary>So one compares two roads, and tries who is of more use where: nothing is lost by that.</summary>
    [Theory, InlineData(102005), InlineData(103005)]
    public void A_squad_spares_its_road_something_and_can_be_called_home(int stage)
    {
        using var battle = Start(stage);
        var spared = 0;
        foreach (var sign in Scenes.FindAll<PostSign>().FindAll(static sign => sign.opacity == 1))
            for (var one = 0; one < sign.Object.GetAll<PostSquad>().Count; one++)
            {
                var (face, cost) = (sign.Object.GetAll<PostSquad>()[one], Number(sign.words.text));
                if (face.IsThere) continue;
                face.Touch.Click!(new());
                Assert.InRange(Number(sign.words.text), 0, cost);
                var isSpared = Number(sign.words.text) < cost;
                if (isSpared) spared++;
                // whoever presses twice means the same
                face.Touch.Click!(new());
                Assert.True(face.IsThere);
                battle.Run(1);
                var usual = sign.words.colour;
                face.Touch.Click!(new());
                Assert.Equal((cost, isSpared), (Number(sign.words.text), sign.words.colour != usual));
                battle.Run(2.5f);
            }
        Assert.InRange(spared, 2, 20);
    }

    /// <summary>The fence behind the flag leads nobody around it: they come through its gate, which still stands then.</summary>
    [Theory, InlineData(102005), InlineData(104005)]
    public void Whoever_is_one_too_many_walks_past_the_flag_and_through_the_gate(int stage)
    {
        using var battle = Start(stage);
        CharacterService.Eager = 2;
        EventGamePlayManager.Emit(EventName.GamePlay.ReInitWaveData);
        PostSignTests.PostAll();
        var flag = RoadGuard.Halls.Select(RoadGuard.PostOf).First(static place => place != null)!.Value;
        battle.GoNight();
        var keep = ModeService.CenterPoint;
        Dictionary<EnemyDataContainer, float> nearest = [];
        HashSet<EnemyDataContainer> past = [];
        for (var look = 0; look < 240 && !BattleManager.IsBossThere; look++)
        {
            battle.Run(.25f);
            foreach (var guest in BattleManager.enemyList)
            {
                if (!guest.UnitId.Is(UnitTag.BaseDestroyer) || guest.CameFrom is not { } from || Vector2.Dot((from - keep).Direction(), (flag - keep).Direction()) < .9f) continue;
                var at = guest.UnitTransform.Position;
                nearest[guest] = Math.Min(nearest.GetValueOrDefault(guest, 99), Vector2.Distance(at, flag));
                if (Vector2.Distance(at, keep) < Vector2.Distance(flag, keep) - 4) past.Add(guest);
            }
        }
        Assert.True(past.Count > 2);
        Assert.All(past, guest => Assert.InRange(nearest[guest], 0, 3));
        Assert.All(BuildingService.buildingDict.Values.Where(static one => one.IsBuilt && one.Is(UnitTag.Gate)), static gate => Assert.True(gate.IsStanding));
    }

    /// <summary>Whatever he wears: one cast puts one of them to bed at once, and his blows each after some, and sooner who drinks already.</summary>
    [Theory, InlineData(false, 13), InlineData(true, 5)]
    public void Where_the_hero_rides_thieves_go_to_bed(bool drinks, int more)
    {
        using var battle = Start(103005);
        battle.GoNight();
        var hero = BattleManager.mainHero!;
        while (BattleManager.enemyList.Count(static guest => guest.UnitId.Is(UnitTag.BaseDestroyer)) < 5) battle.Run(.25f);
        var thieves = BattleManager.enemyList.FindAll(static guest => guest.UnitId.Is(UnitTag.BaseDestroyer));
        battle.Run(.3f);
        thieves.ForEach(thief => Strike(thief, AttackType.Active));
        battle.Run(.1f);
        Assert.Equal(1, thieves.Count(BattleManager.IsDie));
        // a fast weapon is no better: of his blows one counts in a moment
        var next = thieves.FindLast(static thief => !BattleManager.IsDie(thief))!;
        for (var blows = 0; blows < 30; blows++) Strike(next, AttackType.BasicAttack);
        battle.Run(.7f);
        if (drinks) EventGamePlayManager.Emit(EventName.GamePlay.BuildingHurt, new TakeDamageByUnitDelivery { attacker = next, defender = BattleManager.mainBuilding! });
        for (var blows = 0; blows < more; blows++, battle.Run(.75f))
        {
            Assert.False(BattleManager.IsDie(next));
            Strike(next, AttackType.BasicAttack);
        }
        Assert.True(BattleManager.IsDie(next));

        void Strike(EnemyDataContainer thief, AttackType kind) => EventGamePlayManager.Emit(EventName.GamePlay.Struck, new TakeDamageByUnitDelivery { attacker = hero, defender = thief, attackType = kind });
    }

    /// <summary>Also of a hall that is new, or whose soldiers stand nowhere, once they are sent where the others are too few.</summary>
    [Theory, InlineData(102005), InlineData(103005), InlineData(105005)]
    public void Whatever_is_bought_against_them_saves_what_was_seen_before(int stage)
    {
        using var battle = Start(stage);
        var seen = Scenes.Find<StarsLeft>()!.forecast;
        var before = Light();
        PostSignTests.PostAll();
        EconomyInGameService.SetCoin(1000);
        foreach (var building in BuildingService.buildingDict.Values.Where(static one => RoadGuard.Turn(one) >= 0).ToList())
        {
            if (!BuildingService.CanBuild(building)) continue;
            var (had, promised, gain) = (Past(new()), new RoadForecast(building), RoadForecast.With(building).More);
            // some stand where nobody comes, or where all are stopped who can be
            var roads = RoadGuard.PostOf(building) is { } flag ? RoadPosts.Of(building, flag).Roads : EnemyIndicatorService.GetListActiveCluster();
            Assert.True(gain > 0 || RoadGuard.IsWatch(building) || new RoadForecast().crowds.TrueForAll(crowd => crowd.past == crowd.Sly || !roads.Contains(crowd.road)), $"{building} stops nobody more of {had}");
            Assert.Equal(gain > 0, BuildingGain.Of(building).Exists(gain => gain.Picture.Contains("IconEnemy")));
            Assert.True(promised.Percent < new RoadForecast().Percent || !BuildingGain.Of(building).Exists(static gain => gain is { Picture: "lamp", Amount: > 0 }), $"{building} spares nothing");
            BuildingService.Build(building, BuildingService.Choices(building)[0]);
            MiniMapService.PostWhereNeeded();
            var now = new RoadForecast();
            var costs = EnemyIndicatorService.GetListActiveCluster().ConvertAll(now.CostOf);
            Assert.Equal((now.Percent, now.Houses), (costs.Sum(static road => road.Percent), costs.Sum(static road => road.Houses)));
            Assert.True(Past(now) <= had - gain && now.Light <= promised.Light && now.Houses <= promised.Houses, $"{building}: {Past(now)} of {had} are left, and not {gain} less");
        }
        Assert.InRange(Light(), 0, before - .05f);

        static int Past(RoadForecast all) => all.crowds.Sum(static crowd => crowd.past - crowd.Sly);

        float Light()
        {
            battle.Run(2);
            var now = new RoadForecast();
            Assert.Equal(now.Percent > 0 ? $"−{U.FormatPercent(now.Percent / 100f)}" : "", seen.lightCost.text);
            return now.Light;
        }
    }

    /// <summary>Neither the bars, nor the signs of the roads, nor the sheet say it before: then they count, and it is read over what was built.</summary>
    [Theory, InlineData(101005), InlineData(103005), InlineData(105005)]
    public void Which_bar_a_building_helps_is_seen_before_it_is_bought_and_how_much_after(int stage)
    {
        using var battle = Start(stage);
        MiniMapService.PostWhereNeeded();
        EconomyInGameService.SetCoin(40);
        battle.Run(2);
        var (bars, before) = (Scenes.Find<StarsLeft>()!.forecast, RoadForecast.Now);
        var building = BuildingService.buildingDict.Values.Where(BuildingService.CanBuild).MinBy(static one => new RoadForecast(one, BuildingService.Choices(one)[0].traitInfo.strait).Percent)!;
        var read = Read();
        PickStraitManager.ShowStrait(building).Forget();
        battle.Run(1);
        Assert.Equal((true, read), (bars.HelpsLight, Read()));
        Assert.DoesNotContain(BuildingGain.Of(building), static gain => (gain.Picture == "lamp" || gain.Picture.Contains("IconEnemy")) && gain.Text.Any(char.IsDigit));
        UILoader.TopModal!.OnPressPop().Forget();
        battle.Run(1);
        BuildingService.Build(building, BuildingService.Choices(building)[0]);
        List<int> counted = [before.Percent];
        for (var step = 0; step < 90; step++)
        {
            Host.Step();
            if (Number(bars.lightCost.text) is var now && now != counted[^1]) counted.Add(now);
        }
        Assert.Equal((RoadForecast.Now.Percent, true), (counted[^1], counted.Count > 2));
        Assert.Equal(counted.OrderDescending(), counted);
        Assert.Contains(Scenes.FindAll<FavorSign>(), sign => sign.number?.text == $"+{U.FormatPercent((before.Percent - counted[^1]) / 100.0)}");

        string Read() => string.Join(' ', Scenes.FindAll<PostSign>().SelectMany(static sign => (string[])[sign.words.text, sign.ruins.text]).Prepend(bars.means.text).Prepend(bars.townCost.text).Prepend(bars.lightCost.text));
    }

    /// <summary>Several things help the light, and the dearest of them is not the best for its silver. Nor need it startle the boss, but the first one is kind: there the same tower may do both.</summary>
    [Theory, InlineData(101005, true), InlineData(103005), InlineData(105005)]
    public void Nothing_for_sale_on_the_last_morning_is_best_for_everything(int stage, bool isKind = false)
    {
        using var battle = Start(stage);
        // nothing that stands there is of today
        ModeService.SetWave(0);
        EventGamePlayManager.Emit(EventName.GamePlay.StartDay);
        battle.Run(2);
        Town.GoTo(ModeService.GetCurrentWorldMapConfig()!.GetMaxWave());
        EventGamePlayManager.Emit(EventName.GamePlay.MorningTold);
        MiniMapService.PostWhereNeeded();
        EconomyInGameService.SetCoin(20);
        var before = new RoadForecast().Light;
        var offers = BuildingService.buildingDict.Values.Where(BuildingService.CanBuild).Select(one => (Building: one, Saved: before - BuildingService.Choices(one).Min(form => new RoadForecast(one, form.traitInfo.strait).Light))).Where(static one => one.Saved > .005f).ToList();
        Assert.InRange(offers.Count, 3, 99);
        var (best, dearest) = (offers.Max(static one => one.Saved / one.Building.Price), offers.Max(static one => one.Building.Price));
        var goods = offers.FindAll(one => one.Saved / one.Building.Price > .99f * best).ConvertAll(static one => one.Building);
        Assert.Contains(goods, one => one.Price < dearest);
        Assert.Contains(goods, one => isKind || BossForecast.Of(new(one)) is { IsStartled: false });
    }

    /// <summary>What he keeps from them by riding the next morning counts on, half of it as in the last night.</summary>
    [Theory, InlineData(0, -1), InlineData(1, 1), InlineData(null, 0)]
    public void The_morning_learns_from_the_last_night_how_well_somebody_rides(int? taken, int changes)
    {
        using var battle = Start(103005);
        var before = new RoadForecast().Usual;
        if (taken == null) Town.GoTo(1);
        battle.GoNight();
        battle.Run(4);
        var keep = BattleManager.mainBuilding!;
        if (taken == 1) EventGamePlayManager.Emit(EventName.GamePlay.BuildingHurt, new TakeDamageByUnitDelivery { attacker = BattleManager.enemyList.First(static one => RoadGuard.IsThief(one.UnitId)), defender = keep, finalDamage = keep.MaxHealth });
        EventGamePlayManager.Emit(EventName.GamePlay.FinishNight);
        battle.GoDay();
        // the same guests as before
        CharacterService.Eager = 0;
        Town.GoTo(ModeService.GetCurrentWorldMapConfig()!.GetMaxWave());
        battle.Run(2);
        Assert.Equal(changes, MathF.Sign(MathF.Round(100 * (new RoadForecast().Usual - before))));
    }

    /// <summary>And costs what was seen before.</summary>
    [Theory, InlineData(101005), InlineData(102005), InlineData(103005), InlineData(104005), InlineData(105005), InlineData(106005)]
    public void No_other_way_to_post_all_soldiers_is_better_than_the_one_that_is_offered(int stage)
    {
        using var battle = Start(stage);
        MiniMapService.SetAllFree();
        var (could, halls) = (RoadForecast.AllSent.Light, RoadGuard.Halls.ToList());
        MiniMapService.PostWhereNeeded();
        Assert.Equal(could, new RoadForecast().Light);
        var places = EnemyIndicatorService.Waiting.ConvertAll(static road => RoadPosts.PlaceAt(road, houses: false));
        Assert.InRange(could, 0, Best(0));

        float Best(int hall) => hall == halls.Count ? new RoadForecast().Light : places.Min(place =>
        {
            MiniMapService.Post(halls[hall], place);
            return Best(hall + 1);
        });
    }

    /// <summary>Before he looks at one of them only what each keeps is promised.</summary>
    [Fact]
    public void Of_several_forms_the_bars_promise_what_the_marked_one_gives()
    {
        using var battle = Start(102005);
        EconomyInGameService.SetCoin(1000);
        var several = 0;
        foreach (var building in BuildingService.buildingDict.Values.Where(one => RoadGuard.Turn(one) >= 0 && BuildingService.CanBuild(one) && BuildingService.Choices(one).Count > 1).ToList())
        {
            var lights = BuildingService.Choices(building).ConvertAll(form => new RoadForecast(building, form.traitInfo.strait).Light);
            PickStraitManager.ShowStrait(building).Forget();
            battle.Run(1);
            var sheet = (PickStraitManager)UILoader.TopModal!;
            Assert.Equal(lights.Max(), RoadForecast.Next!.Light);
            foreach (var light in lights)
            {
                sheet.Go(1);
                Host.Step();
                Assert.Equal(lights[sheet.choices.Object.GetAll<PickStraitNewView>().FindIndex(static column => column.IsChosen)], RoadForecast.Next!.Light);
            }
            if (lights.Distinct().Count() > 1) several++;
            sheet.Close();
            battle.Run(1);
        }
        Assert.InRange(several, 1, 20);
    }

    /// <summary>Some want silver kept, and others hammers heard: what a purchase costs with them, or brings, is known before it.</summary>
    [Theory, InlineData(102005), InlineData(103005), InlineData(105005)]
    public void With_each_card_that_minds_what_is_spent_a_purchase_does_what_was_seen_before(int stage)
    {
        foreach (var card in Assets.Load<FavorCollection>()!.dataGroups.SelectMany(static family => family.favorConfigs.Select(row => family.GetFavorConfig(row.rarityUnlock)!)).Where(static card => card.ask is "silver" or "many").ToList())
        {
            using var battle = Start(stage);
            EconomyInGameService.SetCoin(14);
            EventGamePlayManager.Emit(EventName.GamePlay.PickFavor, card);
            MiniMapService.PostWhereNeeded();
            foreach (var building in BuildingService.buildingDict.Values.Where(static one => RoadGuard.Turn(one) >= 0 || one.Is(UnitTag.Castle)).ToList())
            {
                if (!BuildingService.CanBuild(building)) continue;
                var form = BuildingService.Choices(building)[0];
                var seen = new RoadForecast(building, form.traitInfo.strait);
                BuildingService.Build(building, form);
                MiniMapService.PostWhereNeeded();
                Assert.Equal((card.Name, building, seen.Percent, seen.Houses), (card.Name, building, RoadForecast.Now.Percent, RoadForecast.Now.Houses));
            }
        }
    }

    /// <summary>Its drawing lies beside what the purchase costs, before it and after it.</summary>
    [Theory, InlineData(250), InlineData(119)]
    public void A_purchase_that_costs_light_names_the_card_that_minds_it(int favor)
    {
        using var battle = Start(103005);
        EconomyInGameService.SetCoin(8);
        var card = FavorService.GetFavorStatConfig(favor, EnumBase.Rarity.Legendary)!;
        MiniMapService.PostWhereNeeded();
        EventGamePlayManager.Emit(EventName.GamePlay.PickFavor, card);
        battle.Run(1);
        var building = BuildingService.buildingDict.Values.First(static one => BuildingService.CanBuild(one) && RoadForecast.Hurt(one) != null);
        PickStraitManager.ShowStrait(building).Forget();
        battle.Run(1);
        Assert.True(Scenes.Find<StarsLeft>()!.forecast.HurtsLight);
        Assert.Contains(BuildingGain.Of(building), gain => gain.Picture == card.IconPath && gain.Amount < 0);
        UILoader.TopModal!.OnPressPop().Forget();
        battle.Run(1);
        BuildingService.Build(building, BuildingService.Choices(building)[0]);
        battle.Run(1);
        Assert.Contains(Scenes.FindAll<FavorSign>(), sign => sign.card?.picture == card.IconPath && sign.number!.text[0] == '−');
    }

    /// <summary>Whatever the player has sent there already.</summary>
    [Theory, InlineData(101005), InlineData(102005), InlineData(103005), InlineData(104005), InlineData(105005), InlineData(106005)]
    public void The_signs_of_the_roads_come_to_what_is_read_of_the_night(int stage)
    {
        using var battle = Start(stage);
        if (!RoadGuard.Halls.Any()) battle.Build(32001);
        for (var sent = 0; sent < 3; sent++)
        {
            battle.Run(1);
            var signs = Scenes.FindAll<PostSign>().FindAll(static sign => sign is { opacity: > 0, cost.picture: "lamp" });
            Assert.Equal(Number(Scenes.Find<StarsLeft>()!.forecast.lightCost.text), signs.Sum(static sign => Number(sign.words.text)));
            signs[sent % signs.Count].Object.GetAll<PostSquad>().Find(static face => !face.IsThere)?.Touch.Click!(new());
        }
    }

    static int Number(string text) => int.TryParse(Regex.Match(text, @"\d+").Value, out var number) ? number : 0;

    /// <summary>Wherever the hero blows it.</summary>
    [Theory, InlineData(102005), InlineData(106005)]
    public void The_horn_calls_nobody_from_his_post_before_his_thieves_have_come(int stage)
    {
        using var battle = Start(stage);
        MiniMapService.PostWhereNeeded();
        battle.Run(12);
        battle.GoNight();
        battle.Run(1);
        var horn = Scenes.Find<LureContainer>()!;
        BattleManager.mainHero!.UnitTransform.Position = RoadGuard.Halls.Select(static hall => RoadGuard.PostOf(hall)).First(static post => post != null)!.Value;
        horn.toggle.Press();
        battle.Run(1);
        Assert.DoesNotContain(BattleManager.allyList, HeroLure.IsHis);
        for (var second = 0; second < 120 && !BattleManager.IsBossThere; second++) battle.Run(1);
        battle.Run(1);
        if (!horn.toggle.on) horn.toggle.Press();
        battle.Run(1);
        Assert.Contains(BattleManager.allyList, HeroLure.IsHis);
    }

    /// <summary>Whom the horn takes along: nobody whose road would be open then, before the player has read that and presses again.</summary>
    /// <param name="before">So many nights before the last one; the third is an ordinary one.</param>
    /// <param name="pause">Seconds from one press to the next.</param>
    [Theory]
    [InlineData(104005, 0, true, 1, 0, false)]
    [InlineData(104005, 1, true, 1, 0, false)]
    [InlineData(104005, 2, true, 1, 0, false)]
    [InlineData(104005, 1, true, 9, .3f, false)]
    [InlineData(104005, 1, true, 2, 1.2f, true)]
    [InlineData(104005, 1, true, 2, 6, false)]
    [InlineData(104005, 1, false, 1, 0, true)]
    public void The_horn_opens_no_road_unless_the_player_means_it(int stage, int before, bool isPosted, int presses, float pause, bool comes)
    {
        using var battle = Start(stage);
        Town.GoTo(ModeService.GetCurrentWorldMapConfig()!.GetMaxWave() - before);
        battle.Run(2);
        var (hall, horn) = (RoadGuard.Halls.First(), Scenes.Find<LureContainer>()!);
        var road = EnemyIndicatorService.Waiting.Find(static road => road.Coming.Any(static guest => RoadForecast.IsThief(guest) && !guest.enemyId.Is(UnitTag.Fly)))!;
        if (isPosted) MiniMapService.Post(hall, RoadPosts.PlaceAt(road, houses: false));
        battle.Run(12);
        battle.GoNight();
        battle.Run(1);
        for (var press = 0; press < presses; press++)
        {
            if (press > 0) battle.Run(pause);
            horn.toggle.Press();
        }
        battle.Run(.1f);
        var squad = BattleManager.allyList.FindAll(troop => troop.BuildingSpawnUniqueId == hall.UniqueId);
        Assert.NotEmpty(squad);
        Assert.All(squad, troop => Assert.Equal(comes, HeroLure.IsHis(troop)));
        Assert.Equal(!comes, horn.opening.IsActive);
    }

    /// <summary>Some have followed him since the day, and all others hold a road.</summary>
    [Fact]
    public void Who_follows_already_can_be_sent_back_though_nobody_else_comes()
    {
        using var battle = Start(104005);
        MiniMapService.PostWhereNeeded();
        battle.Run(12);
        battle.GoNight();
        var horn = Scenes.Find<LureContainer>()!;
        horn.toggle.on = true;
        HeroLure.Call(BattleManager.SpawnAlly(21001, 1, BattleManager.mainHero!.UnitTransform.Position)!);
        battle.Run(.5f);
        Assert.Single(BattleManager.allyList, HeroLure.IsHis);
        horn.toggle.Press();
        battle.Run(6);
        horn.goBack.Press();
        battle.Run(.2f);
        Assert.DoesNotContain(BattleManager.allyList, HeroLure.IsHis);
    }

    /// <summary>Also while the horn sounds already for others; all whom somebody is still to come for stay.</summary>
    [Theory, InlineData(102005), InlineData(104005)]
    public void Who_has_stopped_his_last_thief_comes_when_he_is_called(int stage)
    {
        using var battle = Start(stage);
        MiniMapService.PostWhereNeeded();
        battle.Run(12);
        battle.GoNight();
        var horn = Scenes.Find<LureContainer>()!;
        // who has nobody left may have gone on by himself
        var posted = RoadGuard.Halls.Where(static hall => RoadGuard.PostOf(hall) != null).Select(static hall => hall.UniqueId).ToHashSet();
        List<TroopsDataContainer> done = [];
        for (var look = 0; look < 400 && done.Count == 0; look++)
        {
            Assert.False(BattleManager.IsBossThere);
            BattleManager.mainBuilding!.ResetHealth();
            battle.Run(.25f);
            done = BattleManager.allyList.FindAll(troop => HeroLure.IsSoldier(troop) && posted.Contains(troop.BuildingSpawnUniqueId) && HeroLure.Hears(troop));
        }
        var busy = BattleManager.allyList.FindAll(static troop => HeroLure.IsSoldier(troop) && !HeroLure.Hears(troop));
        horn.toggle.Press();
        battle.Run(.2f);
        Assert.All(done, static troop => Assert.True(HeroLure.IsHis(troop)));
        Assert.DoesNotContain(busy, HeroLure.IsHis);
        // all who may have come: one figure says how many
        Assert.Equal($"{BattleManager.allyList.Count(HeroLure.IsHis)}", horn.count.text);
    }

    /// <summary>All others guard the town as before, and who is sent back goes to his flag.</summary>
    [Fact]
    public void When_the_boss_comes_who_was_posted_against_thieves_comes_to_the_hero_by_himself()
    {
        using var battle = Start(102005);
        MiniMapService.Post(RoadGuard.Halls.First(), new RoadForecast(free: [RoadGuard.Halls.First()]).sent.Single().Value);
        battle.Run(12);
        var posts = RoadGuard.Halls.ToDictionary(static hall => hall, static hall => RoadGuard.PostOf(hall));
        Assert.Contains(posts.Values, static post => post != null);
        battle.GoNight();
        for (var second = 0; second < 120 && !BattleManager.IsBossThere; second++)
        {
            BattleManager.mainHero!.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            posts = RoadGuard.Halls.ToDictionary(static hall => hall, static hall => RoadGuard.PostOf(hall));
            battle.Run(1);
        }
        var horn = Scenes.Find<LureContainer>()!;
        Assert.True(horn.toggle.on);
        Assert.All(BattleManager.allyList.FindAll(HeroLure.IsSoldier), soldier => Assert.Equal(posts.Any(post => post.Value != null && post.Key.UniqueId == soldier.BuildingSpawnUniqueId), HeroLure.IsHis(soldier)));
        horn.goBack.Press();
        battle.Run(1);
        foreach (var (hall, post) in posts) if (post != null) Assert.Equal(post, RoadGuard.PostOf(hall));
    }

    /// <summary>However many of them there are: not all have room at one place.</summary>
    [Fact]
    public void Who_was_told_to_stay_beside_the_keep_strikes_whoever_drinks_there()
    {
        using var battle = Start(102005);
        EconomyInGameService.SetCoin(1000);
        for (var level = 0; level < 3; level++) foreach (var hall in BuildingService.buildingDict.Values.Where(Whom.IsHall).Where(BuildingService.CanBuild).ToList()) BuildingService.Build(hall, BuildingService.Choices(hall)[0]);
        var forms = RoadGuard.Halls.Select(static hall => (Form: hall.Strait!, Squad: hall.Strait!.numberSpawn)).ToList();
        forms.ForEach(static one => one.Form.numberSpawn = 13);
        battle.GoNight();
        var (hero, keep) = (BattleManager.mainHero!, BattleManager.mainBuilding!);
        Scenes.Find<LureContainer>()!.toggle.on = true;
        while (BattleManager.enemyList.Count(guest => guest.GetTargetToAttack() == keep) < 6)
        {
            Assert.False(BattleManager.IsBossThere);
            hero.UnitTransform.Position = ModeService.CenterPoint + new Vector2(0, -4);
            hero.ResetHealth();
            battle.Run(.25f);
            BattleManager.allyList.FindAll(static one => HeroLure.IsSoldier(one) && !HeroLure.IsHis(one)).ForEach(HeroLure.Call);
        }
        forms.ForEach(static one => one.Form.numberSpawn = one.Squad);
        MiniMapService.StandFirm();
        hero.UnitTransform.Position = new(60, 60);
        var (could, did) = (0, 0);
        for (var look = 0; look < 40; look++)
        {
            battle.Run(.25f);
            foreach (var soldier in BattleManager.allyList)
            {
                if (BattleManager.IsDie(soldier) || soldier.GetTargetToAttack() == null || Vector2.Distance(soldier.UnitTransform.Position, MiniMapService.PostOf(soldier.BuildingSpawnUniqueId)!.Value.Place) > 6) continue;
                could++;
                if (soldier.Status == UnitEventName.UnitStatus.Attack) did++;
            }
        }
        Assert.True(could > 200 && did > .98f * could, $"{did} of {could}");
    }

    /// <summary>Also who was sent where no thief comes, and against whoever else comes by there.</summary>
    [Theory, InlineData(102005), InlineData(103005)]
    public void Who_was_posted_stays_as_long_as_somebody_is_near(int stage)
    {
        using var battle = Start(stage);
        PostSignTests.PostAll();
        var lonely = RoadGuard.Halls.Last();
        MiniMapService.Post(lonely, Enumerable.Range(0, 36).Select(static turn => ModeService.CenterPoint + Exact.Turn(new(14, 0), 10 * turn))
            .MaxBy(static place => Scenes.Find<SpawnPointManager>()!.spawnPoints.Min(gate => gate.Way.Select(step => Vector2.Distance(step, place)).DefaultIfEmpty(99).Min())));
        var flags = RoadGuard.Halls.Where(static hall => RoadGuard.PostOf(hall) != null).ToDictionary(static hall => hall, static hall => RoadGuard.PostOf(hall)!.Value);
        battle.GoNight();
        for (var second = 0; second < 60 && !BattleManager.IsBossThere; second++)
        {
            BattleManager.mainBuilding!.HealthChange(1e9f);
            foreach (var (hall, flag) in flags.ToArray())
                if (RoadGuard.PostOf(hall) == null)
                {
                    Assert.NotEqual(lonely, hall);
                    Assert.DoesNotContain(BattleManager.enemyList, guest => Vector2.Distance(guest.UnitTransform.Position, flag) < 12);
                    flags.Remove(hall);
                }
            battle.Run(.9f);
        }
    }

    /// <summary>Whose hall is new goes where he is needed; a press on his face means that he stays there, and only a later one sends him home. Who was at home before a boss stays there, also when his hall grows: before the night one is asked, and a press beside the question sends all.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void New_soldiers_go_where_they_are_needed(bool isSent)
    {
        using var battle = Start(103005);
        EconomyInGameService.SetCoin(1000);
        var (posted, home) = (RoadGuard.Halls.First(BuildingService.CanBuild), RoadGuard.Halls.Last(BuildingService.CanBuild));
        var bought = BuildingService.buildingDict.Values.First(static one => one.Level == 0 && Whom.IsHall(one) && BuildingService.CanBuild(one));
        MiniMapService.Post(posted, new RoadForecast(free: [posted]).sent.Single().Value);
        var (post, hud, promised) = (RoadGuard.PostOf(posted), Scenes.Find<HoldContainer>()!, new RoadForecast(bought).Light);
        Ask();
        Raise(bought);
        Assert.Equal(promised, new RoadForecast().Light);
        Raise(posted);
        Raise(home);
        Assert.Equal((post, null, true), (RoadGuard.PostOf(posted), RoadGuard.PostOf(home), RoadGuard.PostOf(bought) != null));
        var face = Scenes.FindAll<PostSign>().SelectMany(static sign => sign.Object.GetAll<PostSquad>()).First(face => face.Hall == bought && face.IsThere);
        face.Touch.Click!(default);
        Assert.NotNull(RoadGuard.PostOf(bought));
        MiniMapService.GoHome(bought);
        EconomyInGameService.SetCoin(0);
        Ask();
        var could = RoadForecast.AllSent.Light;
        if (isSent) ((Button)hud.idle).Press();
        battle.Run(1);
        if (isSent) Assert.Equal((0, could), (RoadForecast.Idle, new RoadForecast().Light));
        hud.goNight.Press();
        battle.Run(4);
        Assert.Equal((true, isSent, false), (BattleManager.IsNight, RoadGuard.PostOf(bought) != null, hud.idle.IsActive));

        void Raise(BuildingDataContainer hall)
        {
            BuildingService.Build(hall, BuildingService.Choices(hall)[0]);
            battle.Run(1);
        }

        void Ask()
        {
            hud.goNight.Press();
            battle.Run(1);
            Assert.Equal((false, true), (BattleManager.IsNight, hud.idle.IsActive));
            Assert.Contains(IdleSquads.Choice(ModeService.Bosses.First(), RoadForecast.Idle, RoadForecast.AllSent), hud.idle.Object.GetAll<Text>().Select(static text => text.text));
        }
    }

    /// <summary>The hero only watches: they take what the day has shown, and time for it. Each crowd is called out before it drinks, also while another one does, from where it comes, and roads send theirs in the order that their lists have told.</summary>
    [Theory, InlineData(101005, 2), InlineData(102005, 3), InlineData(103005, 3), InlineData(104005, 3), InlineData(105005, 4), InlineData(106005, 4)]
    public void Thieves_are_called_out_crowd_by_crowd_and_take_what_was_foretold(int stage, int crowds)
    {
        using var battle = Start(stage);
        var (shown, roads) = (new RoadForecast().Light, EnemyIndicatorService.Waiting.ConvertAll(static road => (Road: road, Order: road.GetIndicatorTime(), From: LastNight.From(road.centerPosition - ModeService.CenterPoint))));
        var (warning, guard, hero) = (Scenes.Find<CastleUnderAttackWarning>()!, Scenes.Find<RoadGuard>()!, BattleManager.mainHero!);
        battle.GoNight();
        var (calls, read, most, lost) = (new List<string>(), new HashSet<string>(), 0f, new List<float>());
        EventGamePlayManager.Listen(EventName.GamePlay.CastleThreatened, crowd => calls.Add(LastNight.From(crowd - ModeService.CenterPoint)));
        for (var second = 0; second < 70 && !BattleManager.IsBossThere; second++)
        {
            hero.UnitTransform.Position = new(60, 60);
            battle.Run(1);
            // a house with a star goes before them
            if (guard.Awaited is var (guest, _) && warning.banner.IsActive && Raid.Star == null)
            {
                Assert.Contains(LastNight.From(LastNight.RoadOf(guest)), warning.words.text, StringComparison.Ordinal);
                read.Add(LastNight.From(LastNight.RoadOf(guest)));
            }
            lost.Add(guard.Tolls.Sum(static road => road.Light));
            var begun = roads.Where(static one => EnemyIndicatorService.IsClusterFinish(one.Road)).Select(static one => one.Order).DefaultIfEmpty().Max();
            Assert.All(roads, one => Assert.True(one.Order >= begun || EnemyIndicatorService.IsClusterFinish(one.Road)));
        }
        // whom somebody calls into the middle of the field has no side of his own
        foreach (var way in (Vector2[])[new(9, 0), new(0, 9), new(-9, 0), new(0, -9)]) Assert.Contains(LastNight.From(LastNight.RoadOf(battle.Enemy(at: ModeService.CenterPoint + way))), roads.Select(static one => one.From));
        for (var second = 4; second < lost.Count; second++) most = Math.Max(most, lost[second] - lost[second - 4]);
        // who finds no room waits behind the others, and may not have had all of his when the boss comes
        Assert.InRange(lost[^1], .8f * shown, shown + .01f);
        Assert.InRange(most, 0, .16f);
        Assert.Equal(crowds, calls.Count);
        Assert.Superset(calls.ToHashSet(), read);
    }

    /// <summary>All who defend the hold are as strong as those who come.</summary>
    void Strengthen()
    {
        var level = ModeService.GetSpawnDataByWave()!.enemies.Max(static enemy => enemy.enemyLevel);
        foreach (var stat in (ReadOnlySpan<RPGStatType>)[RPGStatType.Attack, RPGStatType.Health])
            LastingBonuses.Add(this, static unit => unit is not EnemyDataContainer, stat, new(RPGStatModType.BasePercent, U.GetPowerAt(level) - 1));
    }

    /// <summary>Nobody is posted anywhere, and the hero waits for the boss.</summary>
    [Theory, InlineData(102005), InlineData(103005), InlineData(104005), InlineData(105005), InlineData(106005)]
    public void Before_a_boss_comes_no_more_is_lost_than_the_day_has_shown(int stage)
    {
        using var battle = Start(stage);
        Strengthen();
        battle.Run(1);
        var shown = new RoadForecast();
        battle.GoNight();
        // the light that a fallen hero needs is another matter
        BattleManager.BonusStats(BattleManager.mainHero, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e9f));
        BattleManager.mainHero!.ResetHealth();
        for (var second = 0; second < 60 && !BattleManager.IsBossThere; second++) battle.Run(1);
        // by the boss's own road others come, whom somebody has to fight
        Assert.InRange(Scenes.Find<RoadGuard>()!.Tolls.Sum(static road => road.Light), 0, shown.Light + .01f);
        // one may stand in the way of the others
        Assert.InRange(VictoryStars.TownNow.Fallen, 0, shown.Houses + 1);
    }

    /// <summary>Nobody helps them, however strong the town is, but the hero is called before the first bite.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void Houses_fall_that_were_marked_by_day(bool isStrong)
    {
        using var battle = Start(102005);
        if (isStrong) Strengthen();
        var forecast = new RoadForecast();
        var marked = forecast.Ruins().Keys.ToHashSet();
        Assert.Equal((forecast.Houses, forecast.Houses), (marked.Count, Scenes.FindAll<HouseInDanger>().Count(static mark => mark.opacity == 1)));
        battle.GoNight();
        var (isCalled, isBitten, banner, told) = (false, false, Scenes.Find<CastleUnderAttackWarning>()!, new HashSet<string>());
        for (var second = 0; second < 60 && !BattleManager.IsBossThere; second++)
        {
            BattleManager.mainBuilding!.HealthChange(1e9f);
            battle.Run(1);
            isBitten |= marked.Any(static house => house.CurrentHealth < house.MaxHealth);
            // a strong house lasts longer, and so he has time
            isCalled |= (isStrong || !isBitten) && (Raid.GivesTime || TwoRoads.Calls.Any(static call => call.Houses > 0));
            if (Raid.Called is var (house, _, seconds) && banner.banner.IsActive) told.Add(Texts.Get("battle", "house_falls", Compass.NameOf(house), seconds) == banner.words.text ? "falls" : banner.words.text);
        }
        Assert.True(isCalled);
        // he reads how long he has
        Assert.Contains("falls", told);
        Assert.Equal(marked, VictoryStars.Town.Where(static house => house.buildingData.isDie).ToHashSet());
    }

    /// <summary>His keg does not burst on soldiers whom nobody has sent against him.</summary>
    [Fact]
    public void Who_carries_a_keg_keeps_it_for_a_house_that_was_marked()
    {
        using var battle = Start(103005);
        var marked = new RoadForecast().Ruins().Keys.ToHashSet();
        battle.GoNight();
        for (var second = 0; second < 60 && !BattleManager.IsBossThere; second++)
        {
            BattleManager.mainBuilding!.HealthChange(1e9f);
            battle.Run(1);
        }
        var fallen = VictoryStars.Town.Where(static house => house.buildingData.isDie).ToHashSet();
        Assert.NotEmpty(fallen);
        Assert.Subset(marked, fallen);
    }

    /// <summary>Kegs burst there while the hero is on the other side: he is called, with its side, and it stands until he can have come.</summary>
    [Fact]
    public void What_spares_the_keep_does_not_fall_before_the_hero_was_called()
    {
        using var battle = Start(102005);
        var tower = BossActs.Best(UnitTag.Tower)!;
        battle.GoNight();
        battle.Run(.5f);
        var (hero, place, isCalled) = (BattleManager.mainHero!, tower.UnitTransform.Position, false);
        var away = (ModeService.CenterPoint - place).Direction() * 12;
        for (var step = 0; step < 60 * 30 && !isCalled; step++)
        {
            if (step % 60 == 0) foreach (var guest in (int[])[17002, 17002, 18003]) battle.Enemy(guest, place + new Vector2(1, -1.5f));
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            hero.UnitTransform.Position = ModeService.CenterPoint + away;
            battle.Run(1 / 60f);
            Assert.True(tower.IsStanding);
            isCalled = Raid.Called?.House == tower;
        }
        Assert.True(isCalled);
        Assert.Equal(Texts.Get("battle", $"in_{Compass.Side(place - ModeService.CenterPoint)}", Texts.Get("building", $"building_name_{tower.UnitId}")), Compass.NameOf(tower));
    }

    /// <summary>The hero stays on the other side of the keep, whatever happens there. Before a boss comes the banner calls him as to the keep.</summary>
    [Theory, InlineData(102005), InlineData(103005), InlineData(105005), InlineData(106005)]
    public void No_star_goes_with_a_house_to_which_nobody_was_called(int stage)
    {
        using var battle = Start(stage);
        Strengthen();
        var marked = Scenes.FindAll<HouseInDanger>().FindAll(static mark => mark.opacity == 1);
        Assert.All(marked, mark => Assert.Equal(Raid.CostsStar(marked.Count), mark.IsForStar));
        battle.GoNight();
        var (banner, hero, south, called, fallen) = (Scenes.Find<CastleUnderAttackWarning>()!, BattleManager.mainHero!, ModeService.CenterPoint + new Vector2(0, -14), new Dictionary<UnitBattleInterface, double>(), (UnitBattleInterface?)null);
        EventGamePlayManager.Listen(EventName.GamePlay.BuildingDie, house => fallen = house);
        BattleManager.BonusStats(hero, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e9f));
        for (var step = 0; step < 60 * 150; step++)
        {
            hero.ResetHealth();
            hero.UnitTransform.Position = south;
            BattleManager.mainBuilding!.HealthChange(1e9f);
            Host.Step();
            if (VictoryStars.InReach < 3)
            {
                // and he could have been there
                Assert.True(Time.Now - called[fallen!] > Vector2.Distance(south, fallen!.UnitTransform.Position) / hero.GetStat(RPGStatType.MoveSpeed));
                return;
            }
            if (Raid.Star is not var (house, by, _) || step % 60 > 0) continue;
            called.TryAdd(house, Time.Now);
            Assert.Equal((!BattleManager.IsBossThere, by), (banner.banner.IsActive && banner.attacker.IsForStar, hero.Unit.Get<WayToFight>()!.Fight == Raid.Goal ? by : null));
            if (banner.attacker.IsForStar) Assert.Contains(Texts.Get("building", $"building_name_{house.UnitId}"), banner.words.text, StringComparison.Ordinal);
        }
    }
}
