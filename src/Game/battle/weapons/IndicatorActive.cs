namespace Lanternhold;

public enum IndicatorActiveType { Line = 0, Area = 1 }

/// <summary>
/// Shows where an aimed skill will go while the player drags its button: a line from the hero, or an area. The weapon owns it, and says once what it looks like.
/// </summary>
public sealed class IndicatorActive
{
    readonly Listeners own, game;
    SceneObject? indicator;
    IndicatorActiveType type;
    UnitBattleInterface? unit;
    float scale;

    public IndicatorActive()
    {
        own = new()
        {
            { UnitEventName.ActiveSkillDrag, UpdateIndicator }, { UnitEventName.ActiveSkillHoldDrag, RemoveIndicator },
            { UnitEventName.ActiveSkillSuccess, RemoveIndicator }, { UnitEventName.Die, RemoveIndicator },
        };
        game = new()
        {
            { EventName.GamePlay.StartDay, RemoveIndicator }, { EventName.GamePlay.StartNight, RemoveIndicator },
            { EventName.GamePlay.FinishDay, RemoveIndicator }, { EventName.GamePlay.FinishNight, RemoveIndicator },
        };
    }

    /// <summary>Copies of the hero don't aim: for them it stays hidden.</summary>
    public void SetData(UnitBattleInterface hero, IndicatorActiveType indicatorType, float scale)
    {
        RemoveEvent();
        (unit, type, this.scale) = (hero, indicatorType, scale);
        if (!hero.UnitId.IsHero()) return;
        own.Begin(hero.Observer);
        game.Begin(Buses.EventGamePlayManager);
    }

    public void RemoveEvent()
    {
        own.End();
        game.End();
        RemoveIndicator();
    }

    void UpdateIndicator(Vector2 aim)
    {
        var hero = unit!.UnitTransform.Position;
        indicator ??= PoolService.Spawn($"GamePlay/Indicators/indicator_active_{(int)type}");
        if (indicator == null) return;
        indicator.SetActive(true);
        indicator.LocalScale = new(scale);
        indicator.Position = type == IndicatorActiveType.Area ? aim : hero;
        if (type == IndicatorActiveType.Line) indicator.LocalRotation = (aim - hero).Angle();
    }

    void RemoveIndicator()
    {
        if (indicator == null) return;
        PoolService.Despawn(indicator);
        indicator = null;
    }
}
