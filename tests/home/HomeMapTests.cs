using System.Text.Json;

namespace Lanternhold.Tests;

public sealed class HomeMapTests
{
    /// <summary>The hero begins beside a flag, and needs room to pass.</summary>
    static readonly Vector2 besideFlag = new(3, 0);
    const float room = .5f;

    /// <summary>Whoever opens a stage can ride to its flag, and to all that is found, met and asked for by then, and no farther.</summary>
    [Fact]
    public void Each_stage_opens_the_way_to_what_belongs_to_it()
    {
        var map = Assets.Load<HomeMapData>()!;
        var stages = WorldMapService.GetStageIdList(Difficulty.Easy, isCheckLimit: true);
        Assert.Equal((stages.Count, stages.Count), (map.listSpawnPoint.Length, map.unlockAreas.Length));
        var holes = Rows("Collection/mini_game_campain/mini_game_common_config").Select(row => row.GetProperty("stageId").GetInt32()).ToList();
        Assert.Equal(holes.Count, map.fishingHoles.Length);
        var faults = new List<string>();
        for (var level = 0; level < stages.Count; level++)
        {
            var open = map.unlockAreas[level];
            void Reached(string what, Vector2 at) { if (!IsOpen(open, at)) faults.Add($"{stages[level]}: {what} at {at} cannot be reached"); }
            for (var before = 0; before <= level; before++)
            {
                Reached($"the flag of {stages[before]}", map.listSpawnPoint[before]);
                Reached($"the place beside the flag of {stages[before]}", map.listSpawnPoint[before] + besideFlag);
            }
            if (level + 1 < stages.Count && IsOpen(open, map.listSpawnPoint[level + 1])) faults.Add($"{stages[level]}: the next flag is open");
            if (level < map.signsAhead.Length) Reached("the board before the clouds", map.signsAhead[level]);
            if (level == 0) continue;
            foreach (var point in Unlocked("home_gathering_spot_common_config", stages[level - 1])) Reached($"find {point}", map.gatheringPoints[point]);
            foreach (var point in Unlocked("home_event_common_config", stages[level - 1])) Reached($"meeting {point}", map.eventPoints[point]);
            for (var hole = 0; hole < map.fishingHoles.Length; hole++) if (holes[hole] <= stages[level]) Reached($"fishing hole {hole}", map.fishingHoles[hole]);
            foreach (var quest in map.transportQuests) if (IsOpen(open, quest.at)) Reached($"where parcel {quest.questId} goes", quest.target);
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>Trees, ponds and houses are in the way, but nowhere so close together that something behind them cannot be reached.</summary>
    [Fact]
    public void Nothing_hides_behind_trees()
    {
        Host.Start();
        DataPlayer.InitNew();
        var map = Assets.Load<HomeMapData>()!;
        var ground = PathGrid.Current = new(Rect.Between(new(-75, -66), new(75, 84)));
        HomeLand.Lay(map);
        Assert.All(map.islands.SelectMany(island => island.pools), pool => Assert.False(ground.IsFree(pool.Aggregate(Vector2.Zero, (sum, at) => sum + at / pool.Length))));
        bool IsReached(Vector2 at) => Enumerable.Range(0, 9).Select(i => i == 8 ? at : at + Exact.Turn(new(1, 0), i * 45)).Any(place => ground.IsFree(place) && !ground.IsEnclosed(place));
        var hidden = map.listSpawnPoint.Concat(map.listSpawnPoint.Select(flag => flag + besideFlag)).Concat(map.gatheringPoints).Concat(map.eventPoints).Concat(map.fishingHoles).Concat(map.roadside).Concat(map.signsAhead)
            .Concat(map.questPoints.Select(post => post + new Vector2(0, 3.6f))).Concat(map.battleQuests.Concat(map.transportQuests).SelectMany(quest => new[] { quest.at, quest.target })).Where(at => !IsReached(at)).ToList();
        Host.End();
        Assert.Empty(hidden);
    }

    static bool IsOpen(Vector2[] outline, Vector2 at) => ((Vector2[])[new(room, 0), new(-room, 0), new(0, room), new(0, -room)]).All(step => IsInside(outline, at + step));

    static bool IsInside(Vector2[] outline, Vector2 at)
    {
        var inside = false;
        for (int i = 0, j = outline.Length - 1; i < outline.Length; j = i++)
            if (outline[i].Y > at.Y != outline[j].Y > at.Y && at.X < (outline[j].X - outline[i].X) * (at.Y - outline[i].Y) / (outline[j].Y - outline[i].Y) + outline[i].X) inside = !inside;
        return inside;
    }

    /// <summary>The numbers of the places that are open once a stage is won.</summary>
    static IEnumerable<int> Unlocked(string file, int won) =>
        from row in Rows($"Collection/home_map/{file}").First().GetProperty("unlockConfigArr").EnumerateArray()
        where row.GetProperty("stageId").GetInt32() <= won
        from point in row.GetProperty("spawnPointConfigArr").EnumerateArray()
        select point.TryGetProperty("unlockedSpawnPointId", out var id) ? id.GetInt32() : 0;

    static IEnumerable<JsonElement> Rows(string file) => JsonDocument.Parse(File.ReadAllText(Assets.File(file, ".json")!)).RootElement.GetProperty("dataGroups").EnumerateArray();
}
