namespace Lanternhold;

/// <summary>
/// On the list of a road, by day: a red shield that is as green as what fights there is a match for the crowd that comes. It grows with whatever is built or posted there, and is gone where that is enough.
/// Before a boss <see cref="StarForecast"/> tells what the night costs.
/// </summary>
public sealed class RoadShield : Element
{
    /// <summary>Seconds from one look to the next; and how much fuller it gets at a time that draws the eye.</summary>
    const float look = .5f, step = .04f;

    IndicatorCluster? road;
    double next;

    /// <summary>How heavy those are who come; nothing when the shield has nothing to tell.</summary>
    float crowd;

    /// <summary>From 0 to 1, where nothing is seen of it.</summary>
    public float Full { get; private set; } = 1;

    public void Show(IndicatorCluster of)
    {
        if (road != of) Full = 1;
        (road, next) = (of, 0);
        crowd = BattleManager.CheckBossContainInWave() || LastNight.IsGap(of) ? 0 : Weight(of);
    }

    public override void OnLateFrame()
    {
        if (road == null || Time.UnscaledNow < next) return;
        next = Time.UnscaledNow + look;
        var now = BattleManager.IsNight || crowd == 0 ? 1 : Math.Min(1, Held(road));
        if (now > Full + step && now < 1) Object.Swell(1.5f, .6f);
        (Full, opacity) = (now, now < 1 ? 1 : 0);
    }

    /// <summary>How much those who fight at a road can do and bear, beside those who come by it; from 1 on they hold it without the hero.</summary>
    float Held(IndicatorCluster road)
    {
        var (blows, health) = (0f, 0f);
        foreach (var building in BuildingService.buildingDict.Values)
            if (LastNight.Meets(building, road)) (blows, health) = (blows + (building.Strait is { } form ? BuildingStatViewService.AttackPerSecond(building, form) : 0), health + building.MaxHealth);
        foreach (var troop in BattleManager.allyList)
            if (LastNight.Meets(troop, road)) (blows, health) = (blows + troop.GetStat(RPGStatType.Attack) * troop.GetStat(RPGStatType.AttackSpeed), health + troop.MaxHealth);
        // they come in heaps, so twice as many are not twice as heavy
        return MathF.Pow(blows * health / crowd, .25f) / enough;
    }
    const float enough = .5f;

    static float Weight(IndicatorCluster road)
    {
        var (blows, health) = (0f, 0f);
        foreach (var entry in road.Coming)
        {
            var (stats, many) = (BattleManager.GetStatUnit(entry.enemyId, entry.enemyLevel), SpawnPointThread.CountOf(entry) * (1 + Entourage.Led(entry.enemyId)));
            (blows, health) = (blows + many * CharacterService.GetStatAttack(stats) * stats.attackSpeed, health + many * stats.health);
        }
        return Math.Max(1, blows * health);
    }

    protected override void Draw(Brush brush, Vector2 size)
    {
        if (Pictures.Get("shield", "main=red") is not { } weak || Pictures.Get("shield", "main=green") is not { } held) return;
        brush.Part(weak, new(0, 0, size.X, size.Y), Vector2.Zero, Vector2.One, Tint.White);
        brush.Part(held, new(0, size.Y * (1 - Full), size.X, size.Y * Full), new(0, 1 - Full), Vector2.One, Tint.White);
    }
}
