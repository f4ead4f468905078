namespace Lanternhold;

// Each heap that nobody stops is announced once, with its road and its seconds: so the hero can be at one, and then at the next.
public sealed partial class RoadGuard
{
    /// <summary>So many seconds before they drink he is called; who comes so many seconds after the last, or from so far beside him, is of another heap; for so many he reads that, also while others drink; and less of the light than that is worth no call.</summary>
    const float ahead = 18, apart = 6, beside = 8, reads = 4, much = KeepThreat.Heavy;

    sealed class Heap(Vector2 from)
    {
        public readonly Vector2 from = from;
        public double last;
        public bool isTold;

        /// <summary>Since when he reads of them.</summary>
        public double? read;
        public bool IsRead => Time.Now < read + reads;
    }
    readonly List<Heap> heaps = [];

    Heap HeapOf(Vector2 from)
    {
        var heap = heaps.Find(one => Vector2.Distance(one.from, from) < beside && Time.Now < one.last + apart);
        if (heap == null) heaps.Add(heap = new(from));
        heap.last = Time.Now;
        return heap;
    }

    /// <summary>The first of a heap of which the player was told, until one of them drinks, and when that will be.</summary>
    public (EnemyDataContainer Guest, double At)? Awaited { get; private set; }

    void Announce()
    {
        Awaited = null;
        Heap? read = null;
        if (BattleManager.IsBossThere || TwoRoads.IsDusk || BattleManager.mainBuilding?.UnitTransform.Position is not { } keep) return;
        foreach (var heap in heaps)
        {
            var (first, next, worth) = ((EnemyDataContainer?)null, float.MaxValue, 0f);
            foreach (var (guest, thief) in thieves)
            {
                if (thief.heap != heap || thief.by != null || IsForHouses(guest.UnitId) || BattleManager.IsDie(guest)) continue;
                var seconds = thief.isThere || guest.GetTargetToAttack() == BattleManager.mainBuilding ? 0 : Seconds(guest, keep);
                worth += Worth(guest);
                if (seconds < next) (first, next) = (guest, seconds);
            }
            if (first == null || next == 0 || next > ahead && !heap.isTold) continue;
            if (!heap.isTold)
            {
                // an ordinary night has one call, and none comes while a guest asks for something
                if (Lessons.IsOn || worth < much || !BattleManager.IsKept && heaps.Exists(static one => one.isTold)) continue;
                heap.isTold = true;
                if (BattleManager.IsKept) EventGamePlayManager.Emit(EventName.GamePlay.CastleThreatened, first.UnitTransform.Position);
            }
            // once he has read that, words and arrows are about those who are at the keep already
            if (Siege.First != null && heap is { read: not null, IsRead: false }) continue;
            // one after the other, each to its end
            if (heap.IsRead || read is not { IsRead: true } && !(Awaited?.At <= Time.Now + next)) (Awaited, read) = ((first, Time.Now + next), heap);
        }
        Compare(keep);
        if (TwoRoads.Calls.Count > 0) Awaited = TwoRoads.Answer is { Percent: > 0 } answer ? (answer.Guest, answer.At) : null;
        read?.read ??= Time.Now;
    }

    readonly List<TwoRoads.Call> coming = [];

    /// <summary>Who needs no longer than that has come.</summary>
    const float atHouse = .2f;
    Vector2 stood;

    /// <summary>What those would cost whom nobody stops, road by road, while none of them drinks yet.</summary>
    void Compare(Vector2 keep)
    {
        coming.Clear();
        if (BattleManager.IsKept && Siege.First == null && !Lessons.IsOn)
            foreach (var road in thieves.Values.Select(static thief => thief.road).OfType<IndicatorCluster>().Distinct())
            {
                var (first, next, light, wreckers) = ((EnemyDataContainer?)null, float.MaxValue, 0f, 0);
                foreach (var (guest, thief) in thieves)
                {
                    if (thief.road != road || thief.by != null || thief.isThere || BattleManager.IsDie(guest) || guest.GetTargetToAttack()?.IsTown() == true) continue;
                    var isForHouses = IsForHouses(guest.UnitId);
                    var seconds = Seconds(guest, isForHouses && guest.GetDetectTarget() is { } house ? house.UnitTransform.Position : keep);
                    if (isForHouses && seconds < atHouse) continue;
                    if (isForHouses) wreckers++;
                    else light += Worth(guest);
                    // who comes for the light stands for all of them
                    if (first == null || (isForHouses, seconds).CompareTo((IsForHouses(first.UnitId), next)) < 0) (first, next) = (guest, seconds);
                }
                var houses = RoadForecast.Felled(wreckers);
                if (first != null && (light >= much || houses > 0)) coming.Add(new(road, first, Time.Now + next, light, houses, TwoRoads.CostsStar(houses, light), road.centerPosition - keep));
            }
        var hero = BattleManager.mainHero?.UnitTransform.Position ?? default;
        TwoRoads.Watch(coming, !Joystick.IsRiding ? Vector2.Zero : Joystick.Goal is { } goal ? goal - hero : hero - stood);
        stood = hero;
    }

    /// <summary>Which part of the light he would still take; who does not come for that, in a second.</summary>
    public static float Worth(EnemyDataContainer guest) => guest.Thirst ?? KeepThreat.Of(guest);

    /// <summary>Until he is near enough to drink, if he walks: on an empty road they run, and the count with them.</summary>
    static float Seconds(EnemyDataContainer guest, Vector2 keep) =>
        Math.Max(.1f, Vector2.Distance(guest.UnitTransform.Position, keep) - Siege.Walls - guest.GetStat(RPGStatType.AttackRange)) / Math.Max(.1f, guest.GetStat(RPGStatType.MoveSpeed));
}
