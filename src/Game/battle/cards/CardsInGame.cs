using static Lanternhold.EnumBase;

namespace Lanternhold;

/// <summary>Lets the player's cards act in a battle. What many cards do to the same units is one bonus.</summary>
public static class CardsInGame
{
    static readonly List<(CardTarget Target, RPGStatType Stat, RPGStatModifier Bonus)> bonuses = [];
    static readonly Listeners battle = new()
    {
        { EventName.GamePlay.StartDay, GiveBuildings }, { EventName.GamePlay.FinishDay, GiveBuildings }, { EventName.GamePlay.StartNight, StartNight },
        { EventName.GamePlay.TroopsSpawn, () => Give(EventGamePlayManager.Read<object>(EventName.GamePlay.TroopsSpawn)) },
        { EventName.GamePlay.EnemySpawn, () => Give(EventGamePlayManager.Read<object>(EventName.GamePlay.EnemySpawn)) },
    };

    public static void InitAllCardActive()
    {
        RemoveCards();
        var buffs = CardService.GetAllItem().SelectMany(card => (CardService.GetCardInfo(card.id)?.buffs ?? []).Select(buff => (buff, card.star)));
        foreach (var alike in buffs.GroupBy(one => (one.buff.target, one.buff.statType, one.buff.statModType)))
            bonuses.Add((alike.Key.target, alike.Key.statType, U.GetRpgStatModifier(alike.Key.statModType, alike.Sum(one => one.buff.At(one.star)))));
        if (bonuses.Count == 0) return;
        battle.Begin(EventGamePlayManager);
        GiveBuildings();
        Give(BattleManager.mainHero);
    }

    public static void RemoveCards()
    {
        battle.End();
        bonuses.Clear();
    }

    static void GiveBuildings() { foreach (var building in BuildingService.buildingDict.Values) Give(building); }

    static void StartNight()
    {
        Give(BattleManager.mainHero);
        foreach (var troop in BattleManager.allyList) Give(troop);
    }

    /// <summary>What a unit has already is not given twice.</summary>
    static void Give(object? who)
    {
        if (who is not UnitBattleInterface unit) return;
        foreach (var (target, stat, bonus) in bonuses) if (IsMeant(target, unit)) BattleManager.BonusStats(unit, stat, bonus);
    }

    static bool IsMeant(CardTarget target, UnitBattleInterface unit) => unit switch
    {
        BuildingDataContainer building => target switch
        {
            CardTarget.Towers => BattleManager.TowerList.Contains(building.UnitId),
            CardTarget.Keep => BattleManager.CastleList.Contains(building.UnitId),
            CardTarget.Fences => BattleManager.WallList.Contains(building.UnitId),
            CardTarget.Barracks => BattleManager.Barrack.Contains(building.UnitId),
            CardTarget.Loft => BattleManager.AcheryRange.Contains(building.UnitId),
            _ => target is CardTarget.Buildings or CardTarget.Everybody,
        },
        TroopsDataContainer troop => target switch
        {
            CardTarget.Melee => U.IsMeleeTroop(troop.UnitId),
            CardTarget.Range => U.IsRangeTroop(troop.UnitId),
            _ => target is CardTarget.Troops or CardTarget.Everybody,
        },
        EnemyDataContainer enemy => target switch
        {
            CardTarget.FlyingEnemies => enemy.Unit.Object.Layer == GameConstant.Faction.Layer.Fly,
            CardTarget.ShootingEnemies => enemy.DamageType == DamageType.RangedDamage,
            CardTarget.StrikingEnemies => enemy.DamageType == DamageType.MeleeDamage,
            _ => target == CardTarget.Enemies,
        },
        _ => unit == BattleManager.mainHero && target is CardTarget.Hero or CardTarget.Everybody,
    };
}
