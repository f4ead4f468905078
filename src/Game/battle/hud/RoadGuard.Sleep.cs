using static Lanternhold.EnumBase;

namespace Lanternhold;

// How those are stopped, and put to bed, who were given to somebody; and how all others go to bed when the boss comes.
public sealed partial class RoadGuard
{
    /// <summary>World units from a flag to where somebody waits at it, or passes it; and to where a soldier still belongs to it.</summary>
    public const float Near = 5.5f;
    const float post = 7;

    /// <summary>Seconds for which a tower sings to somebody, how high its light meets him, and how many times as much as he can bear the last note is.</summary>
    const float sings = .75f, chest = .5f, sure = 3;

    /// <summary>Seconds for which a soldier does, who is near enough to be heard; and which part of his blows is left to who listens.</summary>
    const float lullaby = 2.2f, heard = 3, dreamy = .1f;
    static readonly RPGStatType[] blows = [RPGStatType.MeleeDamage, RPGStatType.RangeDamage];

    /// <summary>How many each soldier has before him now.</summary>
    readonly Dictionary<UnitBattleInterface, int> before = [];

    EffectBase? waits;

    void CountBefore()
    {
        before.Clear();
        foreach (var guest in BattleManager.enemyList) if (guest.Minds is { } one) before[one] = before.GetValueOrDefault(one) + 1;
    }

    void Daze(EnemyDataContainer guest)
    {
        foreach (var blow in blows) BattleManager.BonusStats(guest, blow, new(RPGStatModType.TotalPercent, dreamy - 1, this));
    }

    void Stop(EnemyDataContainer guest, Thief thief, BuildingDataContainer by)
    {
        if (IsWatch(by)) Sing(guest, thief, by); else Hold(guest, thief, by, posts[by].Flag);
    }

    /// <summary>He goes there, and where the light of it reaches him he stands still and nods off.</summary>
    void Sing(EnemyDataContainer guest, Thief thief, BuildingDataContainer tower)
    {
        guest.Head(tower.UnitTransform.Position, minds);
        if (thief.sleeps == null && Vector2.Distance(guest.UnitTransform.Position, tower.UnitTransform.Position) < RoadPosts.ReachOf(tower))
        {
            thief.sleeps = Time.Now + sings;
            PoolService.Spawn<BossThread>("GamePlay/VFX/VFX_ability/boss_helped", guest.UnitTransform.Position)?.Tie(guest, tower, chest);
        }
        if (thief.sleeps == null) return;
        Stand(guest);
        if (Time.Now >= thief.sleeps) PutToBed(guest, tower);
    }

    /// <summary>He goes on with whom he has before him, or goes to the one who has the fewest; with nobody there he waits at the flag.</summary>
    void Hold(EnemyDataContainer guest, Thief thief, BuildingDataContainer hall, Vector2 flag)
    {
        var by = guest.Minds as TroopsDataContainer;
        if (by == null || !IsThere(by, hall, flag))
        {
            by = null;
            foreach (var troop in BattleManager.allyList)
                if (IsThere(troop, hall, flag) && (by == null || before.GetValueOrDefault(troop) < before.GetValueOrDefault(by))) by = troop;
            if (by != null) before[by] = before.GetValueOrDefault(by) + 1;
        }
        guest.Head(flag, minds);
        if (by != null) guest.Mind(by, minds);
        else if (Vector2.Distance(guest.UnitTransform.Position, flag) < Near) Stand(guest);
        if (guest.Thirst == null) return;
        if (thief.sleeps == null && Vector2.Distance(guest.UnitTransform.Position, by?.UnitTransform.Position ?? flag) < heard) thief.sleeps = Time.Now + lullaby * Math.Max(1, by == null ? 1 : before.GetValueOrDefault(by));
        if (Time.Now >= thief.sleeps) PutToBed(guest, by);
    }

    static bool IsThere(TroopsDataContainer troop, BuildingDataContainer hall, Vector2 flag) =>
        troop.BuildingSpawnUniqueId == hall.UniqueId && !BattleManager.IsDie(troop) && Vector2.Distance(troop.UnitTransform.Position, flag) < post;

    void Stand(EnemyDataContainer guest) => EffectInGameService.AddEffect((waits ??= EffectFactory.Get(EffectID.Channeling))?.SetDuration(minds, this), guest);

    /// <summary>Also who can't be struck just now.</summary>
    static void PutToBed(EnemyDataContainer guest, UnitBattleInterface? by)
    {
        guest.IsLulled = true;
        if (by is BuildingDataContainer) BattleManager.TakeDamageByBuilding(by, guest.MaxHealth * sure, guest);
        else BattleManager.TakeDamageRaw(guest.MaxHealth * sure, guest, attackUnitBattleInterface: by);
        GoToBed(guest);
    }

    static void GoToBed(EnemyDataContainer guest)
    {
        guest.IsLulled = true;
        if (!BattleManager.IsDie(guest)) guest.HealthChange(float.MinValue);
    }

    /// <summary>Before a boss a house is enough for as many as the day has counted for it.</summary>
    void Sate(UnitBattleInterface house)
    {
        if (!BattleManager.IsKept || !house.IsTown()) return;
        var at = house.UnitTransform.Position;
        foreach (var guest in thieves.Keys.Where(static one => IsForHouses(one.UnitId) && !BattleManager.IsDie(one)).OrderBy(one => Vector2.Distance(one.UnitTransform.Position, at)).Take(RoadForecast.forHouse).ToList()) GoToBed(guest);
    }

    /// <summary>A boss comes: who stood against them comes to the hero, and goes back to his flag when he is sent back.</summary>
    void End()
    {
        List<EnemyDataContainer> tired = [.. thieves.Keys.Where(static guest => !BattleManager.IsDie(guest))];
        Yawn(tired).Forget("Those who yawn when a boss comes");
        // nobody has stopped those
        foreach (var (guest, thief) in thieves.ToArray()) if (thief is { by: null, isThere: false } && !BattleManager.IsDie(guest)) thieves.Remove(guest);
        // guests of the keep are posted with them
        var free = BattleManager.allyList.FindAll(troop => HeroLure.PostOf(troop) != null && (BuildingService.GetBuilding(troop.BuildingSpawnUniqueId) is not { } hall || posts.TryGetValue(hall, out var post) && post.Roads.Count > 0));
        if (free.Count > 0) LureContainer.Call(free);
    }

    /// <summary>Seconds for which they yawn: also when the picture has come back from him one sees them.</summary>
    const float yawns = 4;

    async Task Yawn(List<EnemyDataContainer> guests)
    {
        if (guests.Count == 0) return;
        foreach (var guest in guests)
        {
            EffectInGameService.AddEffect(EffectFactory.Get(EffectID.Stun)?.SetDuration(yawns + 1, this), guest);
            PoolService.Despawn(PoolService.Spawn("GamePlay/VFX/VFX_ability/boss_yawn", guest.View.Place(UnitView.HpBarPoint).Position), yawns);
        }
        // as long as the picture is with him nobody sees whom that is about
        await Wait.Seconds(yawns / 2, Clock.Scaled, WhileAlive);
        BossWords.Tell(Texts.Get("battle", "all_hush"), Tint.White);
        await Wait.Seconds(yawns / 2, Clock.Scaled, WhileAlive);
        guests.ForEach(GoToBed);
    }
}
