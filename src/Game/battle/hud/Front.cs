namespace Lanternhold;

/// <summary>A crowd of enemies, of which <see cref="FrontMarkers"/> tell while it is out of sight: who they are, and what they strike.</summary>
public sealed class Front(Vector2 place)
{
    /// <summary>World units around their middle in which enemies are one crowd.</summary>
    internal const float Reach = 10;

    /// <summary>Units beyond the edge from which somebody is seen, and seconds until he is missed.</summary>
    const float peeks = .6f, lost = .5f;

    public Vector2 Centre { get; private set; } = place;
    public int Count { get; private set; }

    /// <summary>The face of the largest part stands for all. A boss comes once: beside a number it is that of others.</summary>
    public int Leader { get; private set; }
    readonly Dictionary<int, int> kinds = [];
    Vector2 sum;

    /// <summary>What those who walk straight to the keep would take of it.</summary>
    float threat;

    /// <summary>The last moment in which somebody of it was seen.</summary>
    double seen = Time.Now;

    /// <summary>Whoever steps out of the picture for a moment is not lost.</summary>
    public bool IsHidden => Time.Now > seen + lost;

    /// <summary>They are counted anew.</summary>
    internal void Clear()
    {
        (sum, Count, Leader, threat) = (default, 0, 0, 0);
        kinds.Clear();
    }

    internal void Add(EnemyDataContainer enemy)
    {
        var place = enemy.UnitTransform.Position;
        sum += place;
        Add(enemy.UnitId, 1);
        if (enemy.UnitId.Is(UnitTag.BaseDestroyer)) threat += KeepThreat.Of(enemy);
        if (Wide.IsNow ? Camera.Sees(place, peeks) : FrontMarkers.IsClear(place)) seen = Time.Now;
    }

    void Add(int kind, int more)
    {
        Count += more;
        kinds[kind] = kinds.GetValueOrDefault(kind) + more;
        if (Leader == 0 || U.IsBoss(Leader) || !U.IsBoss(kind) && kinds[kind] > kinds[Leader]) Leader = kind;
    }

    internal void FindCentre() => Centre = sum / Count;

    /// <summary>Crowds that have met are one from now on, and do what those did who have struck last.</summary>
    internal void Join(Front late)
    {
        foreach (var (kind, more) in late.kinds) Add(kind, more);
        (sum, threat, seen) = (sum + late.sum, threat + late.threat, Math.Max(seen, late.seen));
        FindCentre();
        if (late.struckAt > struckAt) (prey, isBitten, Struck, struckAt, thief, taken) = (late.prey, late.isBitten, late.Struck, late.struckAt, late.thief, late.taken);
    }

    /// <summary>Seconds for which a blow counts.</summary>
    const float recent = 2.5f;

    /// <summary>Another house of the same crowd takes the place of the first when it has so much less of its health: not with each bite.</summary>
    const float clearly = .15f;

    /// <summary>Where they have struck last, or will in a moment.</summary>
    public Vector2 Struck { get; private set; }
    double struckAt = double.NegativeInfinity;
    BuildingDataContainer? prey;
    bool isBitten;

    public bool IsHit => Time.Now < struckAt + recent;

    /// <summary>The house or tower that they beat, or will in a moment.</summary>
    public BuildingDataContainer? Prey => IsHit && prey is { IsStanding: true } ? prey : null;

    /// <summary>How much is left of it.</summary>
    public float Left => Prey is { } house ? house.CurrentHealth / house.MaxHealth : 1;

    /// <summary>How far the first of them are from what they will strike next.</summary>
    internal float Away;

    /// <summary>They beat a building, or will in a moment. Whoever bites counts more than who only comes, and a house more than a fence.</summary>
    internal void Strike(BuildingDataContainer building, bool bites)
    {
        if (IsAtKeep) return;
        // fences are there to be hit
        var isHouse = building.IsHouse();
        if (building != prey && Prey != null && (!isHouse || isBitten && (!bites || building.CurrentHealth / building.MaxHealth > Left - clearly))) return;
        (prey, isBitten, Struck, struckAt) = (isHouse ? building : null, bites, building.UnitTransform.Position, Time.Now);
    }

    /// <summary>Who takes the keep's light, and which part of it they have taken together.</summary>
    int thief;
    float taken;

    bool IsAtKeep => Prey != null && Prey == BattleManager.mainBuilding;

    /// <summary>The keep matters more than any house.</summary>
    internal void Rob(BuildingDataContainer keep, int by, float part)
    {
        (thief, taken) = (by, IsAtKeep ? taken + part : part);
        (prey, isBitten, Struck, struckAt) = (keep, true, keep.UnitTransform.Position, Time.Now);
    }

    /// <summary>What they have taken of the keep, in hundredths, until they let it be.</summary>
    public int Cost => IsAtKeep ? (int)MathF.Round(100 * taken) : 0;

    /// <summary>What they are about to cost, if the player is asked to whom he rides: the same as he reads there.</summary>
    internal (int Percent, int Houses) Call
    {
        get
        {
            foreach (var call in TwoRoads.Calls) if (Vector2.Distance(call.Guest.UnitTransform.Position, Centre) < Reach) return (call.Percent, call.Houses);
            return default;
        }
    }

    /// <summary>Whose face stands for them.</summary>
    public int Face => Cost > 0 ? thief : Leader;

    /// <summary>Something falls there, or will before long.</summary>
    public bool IsGrave => IsHit || threat >= KeepThreat.Heavy;

    /// <summary>The player would not see it go, and is told.</summary>
    public bool IsAlarm { get; internal set; }

    /// <summary>To there its mark leads.</summary>
    internal Vector2 Place => IsAlarm ? Struck : Centre;

    /// <summary>So near to a house one guards it, and so near to it the hero or a soldier sees for himself what happens there.</summary>
    const float guard = 3, sight = 7;

    /// <summary>The bell rings once for each crowd that comes to houses that nobody guards; the keep has one of its own.</summary>
    internal bool Rings() => !IsAtKeep && !isHeard && (isHeard = !IsNear(BattleManager.mainHero) && !BattleManager.allyList.Exists(IsNear));
    bool IsNear(UnitBattleInterface? guard) => !BattleManager.IsDie(guard) && Vector2.Distance(guard.UnitTransform.Position, Struck) < sight;
    bool isHeard;

    /// <summary>
    /// Sends the hero after who is the nearest to what they hit, or to the keep. Behind him he would leave others to their work, and never does he ride past
    /// the house that they hit.
    /// </summary>
    public void Meet()
    {
        var guards = IsHit ? Struck : BattleManager.mainBuilding?.UnitTransform.Position ?? Centre;
        var nearest = BattleManager.enemyList.FindAll(enemy => Vector2.Distance(enemy.UnitTransform.Position, Centre) < Reach).MinBy(enemy => Vector2.Distance(enemy.UnitTransform.Position, guards));
        if (nearest == null) Joystick.RideTo(Centre);
        else if (IsHit && Vector2.Distance(nearest.UnitTransform.Position, Struck) is > guard and var far) Joystick.RideTo(Vector2.Lerp(Struck, nearest.UnitTransform.Position, guard / far));
        else Joystick.Hunt(nearest);
    }
}
