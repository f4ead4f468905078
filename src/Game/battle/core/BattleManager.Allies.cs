namespace Lanternhold;

/// <summary>A building asks for a troop or a scarecrow.</summary>
public sealed class SpawnUnitInBuildingDelivery
{
    public int uniqueIdBuilding, idBuilding, idAlly, level;
    public Vector2 posSpawn;

    /// <summary>No call leads it away, and after a fight it comes back.</summary>
    public bool stays;
}

/// <summary>A troop is being summoned: whoever wants it to fall as soon as it stands says so.</summary>
public sealed class SummonQuestion
{
    public bool falls;
}

// Troops and scarecrows that join the battle.
public static partial class BattleManager
{
    /// <summary>The building that keeps a soldier; anybody else himself.</summary>
    public static UnitBattleInterface HomeOf(UnitBattleInterface unit) => GetUnitBattle(unit.BuildingSpawnUniqueId) ?? unit;

    static void SpawnAlly(SpawnUnitInBuildingDelivery wish)
    {
        if (MakeTroop(wish.idAlly, wish.posSpawn, building: wish.uniqueIdBuilding) is not { } troop) return;
        AddAlly(troop);
        if (wish.stays)
        {
            AddAllyNotLure(troop);
            troop.Observer.Emit(UnitEventName.SetPositionToComeback, wish.posSpawn);
        }
        EventGamePlayManager.Emit(EventName.GamePlay.TroopsSpawn, troop);
        Register(troop);
    }

    /// <summary>Brings a troop for a card, a favor, a perk or a story.</summary>
    public static TroopsDataContainer? SpawnAlly(int id, int level, Vector2 pos)
    {
        var question = new SummonQuestion();
        EventGamePlayManager.Emit(EventName.GamePlay.Card50069Check, question);
        if (MakeTroop(id, pos) is not { } troop) return null;
        AddAlly(troop);
        EventGamePlayManager.Emit(EventName.GamePlay.TroopsSpawn, troop);
        Register(troop);
        JoinLater(troop, question.falls).Forget("A summoned troop");
        return troop;
    }

    static async Task JoinLater(TroopsDataContainer troop, bool falls)
    {
        await Wait.Frames(2, SceneLoadAsync.WhileScene);
        if (falls) troop.HealthChangeWithOptionalEvent(-99999);
        EventGamePlayManager.Emit(EventName.GamePlay.Card50069Buff, troop);
    }

    /// <summary>Brings somebody who is as strong as the hero began, or a part of it.</summary>
    public static TroopsDataContainer? SpawnKeeper(int id, float power, Vector2 pos)
    {
        if (MakeTroop(id, pos, body => new SpecialTroopsDataContainer(body, power)) is not { } keeper) return null;
        AddAlly(keeper);
        Register(keeper);
        return keeper;
    }

    /// <summary>A copy that fights along but does not count as one of the army.</summary>
    public static TroopsDataContainer? SpawnShadow(int id, int level, Vector2 pos)
    {
        var troop = MakeTroop(id, pos);
        if (troop != null) Register(troop);
        return troop;
    }

    /// <summary>A weapon that fights by itself and is none of the army. Its body is a <see cref="WeaponCopy"/>: give it a weapon.</summary>
    public static TroopsDataContainer? SpawnWeaponCopy(int id, Vector2 pos) => SpawnShadow(id, 1, pos);

    static void SpawnScareRow(SpawnUnitInBuildingDelivery wish)
    {
        if (Spawner.SpawnUnit<Unit>(wish.idAlly, wish.posSpawn) is not { } body) return;
        body.uniqueBuildingSpawnId = wish.uniqueIdBuilding;
        var scarecrow = new ScareRowDataContainer(body);
        AddScareRow(scarecrow);
        Register(scarecrow);
    }

    static TroopsDataContainer? MakeTroop(int id, Vector2 pos, Func<Unit, TroopsDataContainer>? make = null, int building = 0)
    {
        if (id == 0)
        {
            Log.Error("troop id is 0");
            return null;
        }
        if (Spawner.SpawnUnit<Unit>(id, pos) is not { } body) return null;
        body.uniqueBuildingSpawnId = building;
        return make?.Invoke(body) ?? new TroopsDataContainer(body);
    }

    /// <summary>By day a unit has no number of its own yet; it registers itself when the night begins.</summary>
    static void Register(UnitBattleInterface unit)
    {
        if (IsNight) AddUnitBattle(unit); else unit.Unit.uniqueId = _uniqueId;
    }
}
