using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Tonight's thieves go for something else, or come by another road. The signs, the forecast and the alarms read the same night, so they all say so, and the posts want another plan.</summary>
abstract class Roads : FavorBase
{
    /// <summary>Which part of those who come it has sent elsewhere: so many it counts as they come.</summary>
    float sent;

    /// <summary>How many those are: read where that has changed the light by no more than a guess may be wrong.</summary>
    int moved;

    /// <summary>Of the houses that it has sent them to only those count that have fallen.</summary>
    public override string? Did
    {
        get
        {
            if (!isWeighed) return null;
            var (light, houses) = Spared;
            if (houses < 0) houses = -Math.Min(-houses, BuildingService.buildingDict.Values.Count(static one => one.IsTown() && one.buildingData.isDie));
            List<string> told = [];
            if (houses != 0) told.Add(Texts.Get("common", "best_town", Signed(houses, $"{Math.Abs(houses)}")));
            if (light <= -sure) told.Add(Texts.Get("common", "best_light", Signed(light, U.FormatPercent(MathF.Round(-light, 2)))));
            return told.Count > 0 ? string.Join(", ", told) : light >= least ? Texts.Get("common", "best_ridden_did") : moved > 0 ? Texts.Get("common", "best_sent", moved) : Texts.Get("common", "best_quiet");

            static string Signed(float gain, string figure) => $"{(gain < 0 ? '−' : '+')}{figure}";
        }
    }
    const float least = .005f, sure = .02f;
    bool isWeighed;

    protected override bool IsForTonight => true;

    /// <summary>Those of a night that has not been changed yet who walk past everybody.</summary>
    internal static IEnumerable<EnemyData> Tonight => (ModeService.GetSpawnDataByWave()?.enemies ?? []).Where(RoadForecast.IsThief);

    /// <param name="thieves">Those of the night.</param>
    protected abstract void Send(List<EnemyData> night, List<EnemyData> thieves);

    /// <summary>What else it changes, until the night is over.</summary>
    protected virtual void Work(bool isOn) { }

    protected override void OnInit()
    {
        Hear(EventName.GamePlay.ShareOutWave, night =>
        {
            if (IsAside) return;
            Work(IsTonight);
            if (IsTonight) Send(night, night.FindAll(RoadForecast.IsThief));
        });
        Hear(EventName.GamePlay.EnemySpawn, guest => { if (sent > 0 && RoadGuard.IsThief(guest.UnitId)) Help(sent, guest); });
    }

    protected override void OnFinishNight()
    {
        Work(false);
        sent = 0;
    }

    protected override void OnRemove() => Work(false);

    protected override void OnPick() => EventGamePlayManager.Emit(EventName.GamePlay.ReInitWaveData);

    /// <summary>Without it the same soldiers would stand elsewhere, but hardly as well as can be: what that night would have cost lies half way between those posts and the best.</summary>
    protected override (float Light, int Houses) Weigh()
    {
        isWeighed = true;
        var (now, same, best) = (new RoadForecast(), Without(areMoved: false), Without(areMoved: true));
        sent = now.crowds.Count == 0 ? 0 : (float)Kinds(now.crowds).Sum(kind => Math.Max(0, kind.Value - same.Came.GetValueOrDefault(kind.Key))) / now.crowds.Sum(static crowd => crowd.all);
        moved = (int)MathF.Round(sent * now.crowds.Sum(static crowd => crowd.all));
        return ((same.Light + best.Light) / 2 - now.Usual, Math.Min(same.Houses, best.Houses) - now.Houses);
    }

    /// <summary>How many come by each road, and for what.</summary>
    static Dictionary<(IndicatorCluster, bool), int> Kinds(List<RoadForecast.Crowd> crowds) =>
        crowds.GroupBy(static crowd => (crowd.road, crowd.IsForHouses)).ToDictionary(static kind => kind.Key, static kind => kind.Sum(static crowd => crowd.all));

    (float Light, int Houses, Dictionary<(IndicatorCluster, bool), int> Came) Without(bool areMoved) =>
        Aside(() => RoadForecast.Anew(areMoved) is var night ? (night.Usual, night.Houses, Kinds(night.crowds)) : default);

    protected override void OnAside() => Work(!IsAside);
}

/// <summary>A part of each crowd for the keep goes for the houses, and most of them get lost: fewer to stop there, if somebody stands in the gardens.</summary>
[Favor(252, Legendary), Needs(Need.Boss | Need.Thieves | Need.Houses)]
sealed class DecoyLamps(float part, int guest) : Roads
{
    /// <summary>Which part of them finds a house.</summary>
    const float arrives = 1 / 3f;

    protected override void Work(bool isOn) => RoadPosts.HasGardens = isOn;

    protected override void Send(List<EnemyData> night, List<EnemyData> thieves)
    {
        foreach (var crowd in thieves.Where(static one => one.IsStraight))
        {
            var lured = crowd.Copy();
            // as many more of them as come for the light
            (lured.enemyId, lured.spawnNumber) = (guest, (int)MathF.Round(arrives * part * crowd.spawnNumber * (1 + CharacterService.Eager)));
            crowd.spawnNumber -= (int)MathF.Round(part * crowd.spawnNumber);
            if (lured.spawnNumber > 0) night.Add(lured);
        }
    }
}

/// <summary>Heaps that came by several roads come one after the other by the quietest: the towers there have had little to do. By that of the boss only if there is no other. In such a queue nobody sneaks past a post.</summary>
[Favor(254, Legendary), Needs(Need.Boss | Need.Thieves | Need.TwoRoads)]
sealed class OneWayStreet(float more) : Roads
{
    protected override void Work(bool isOn) => RoadGuard.Slips = isOn ? int.MaxValue : RoadGuard.Usual;

    protected override void Send(List<EnemyData> night, List<EnemyData> thieves)
    {
        var his = night.Find(static one => U.IsBoss(one.enemyId))?.spawnLocation;
        if (thieves.GroupBy(static one => one.spawnLocation).MinBy(road => (road.Key == his, road.Sum(static one => one.spawnNumber))) is not { Key: var only }) return;
        foreach (var crowd in thieves) (crowd.spawnLocation, crowd.spawnNumber) = (only, (int)MathF.Round((1 + more) * crowd.spawnNumber));
    }
}
