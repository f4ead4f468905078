namespace Lanternhold;

/// <summary>
/// Effects for all units of a class: those that are there, and those that its owner reports later. All of them share the same effects.
/// </summary>
public abstract class EffectBundle
{
    List<EffectBase> effects = [];

    protected void SetEffects(List<EffectBase> list) => effects = list;

    protected void Apply(UnitBattleInterface unit)
    {
        foreach (var effect in effects) EffectInGameService.AddEffect(effect, unit);
    }

    /// <summary>Two steps later, when the unit has set itself up.</summary>
    protected void ApplySoon(UnitBattleInterface unit)
    {
        Later().Forget($"Effects for {unit}");

        async Task Later()
        {
            await Wait.Frames(2, SceneLoadAsync.WhileScene);
            Apply(unit);
        }
    }
}

/// <summary>For all buildings and walls but those of some kinds.</summary>
public sealed class EffectForBuilding : EffectBundle
{
    List<int>? ignoreBuildingList;

    public void Init(List<EffectBase> buffs, List<int>? ignoreBuildingList = null)
    {
        SetEffects(buffs);
        this.ignoreBuildingList = ignoreBuildingList;
    }

    bool IsMeant(UnitBattleInterface building) => ignoreBuildingList?.Contains(building.UnitId) != true;

    public void OnExecute()
    {
        foreach (var building in BuildingService.buildingDict.Values) if (IsMeant(building)) Apply(building);
        foreach (var wall in BattleManager.Walls) if (IsMeant(wall)) Apply(wall);
    }

    /// <summary>To be called at "BuildingRevive".</summary>
    public void OnExecuteBuildingRevive()
    {
        if (EventGamePlayManager.Read<object>(EventName.GamePlay.BuildingRevive) is UnitBattleInterface building && IsMeant(building)) ApplySoon(building);
    }
}

/// <summary>For every enemy that comes, or only those with certain tags. It listens by itself until it is removed.</summary>
public sealed class EffectForEnemy : EffectBundle
{
    List<string>? tagList;

    public void Init(List<EffectBase> buffs, List<string>? tagList = null)
    {
        SetEffects(buffs);
        this.tagList = tagList;
        EventGamePlayManager.Listen(EventName.GamePlay.EnemySpawn, EnemySpawn, replace: true);
    }

    public void Remove() => EventGamePlayManager.Stop(EventName.GamePlay.EnemySpawn, EnemySpawn);

    void EnemySpawn()
    {
        if (EventGamePlayManager.Read<object>(EventName.GamePlay.EnemySpawn) is EnemyDataContainer enemy
            && (tagList is not { Count: > 0 } || tagList.Contains(enemy.UnitTransform.Tag))) Apply(enemy);
    }
}

public sealed class EffectForHero : EffectBundle
{
    public void Init(List<EffectBase> buffs) => SetEffects(buffs);

    public void OnExecute()
    {
        if (BattleManager.mainHero is { } hero) Apply(hero);
    }

    public void OnExecuteHeroRevive() => OnExecute();
}

/// <summary>For all troops but those of some kinds.</summary>
public sealed class EffectForTroop : EffectBundle
{
    List<int>? ignoreTroopList;

    public void Init(List<EffectBase> buffs, List<int>? ignoreTroopList = null)
    {
        SetEffects(buffs);
        this.ignoreTroopList = ignoreTroopList;
    }

    bool IsMeant(UnitBattleInterface troop) => ignoreTroopList?.Contains(troop.UnitId) != true;

    public void OnExecute()
    {
        foreach (var troop in BattleManager.allyList) if (IsMeant(troop)) Apply(troop);
    }

    /// <summary>To be called at "TroopsSpawn".</summary>
    public void OnExecuteTroopSpawn()
    {
        if (EventGamePlayManager.Read<object>(EventName.GamePlay.TroopsSpawn) is TroopsDataContainer troop && IsMeant(troop)) ApplySoon(troop);
    }
}
