namespace Lanternhold;

/// <summary>Something lies on the roads, night after night, and the Gloam walk into it.</summary>
abstract class RoadArea(StoryType type, string look) : StoryBase(type)
{
    const float radius = 1.7f;
    static readonly float[] distances = [6.5f, 11];

    readonly List<BattleComponent> areas = [];

    protected override void OnInit()
    {
        foreach (var place in distances.SelectMany(Roadside.On))
        {
            if (PoolService.Spawn<BattleComponent>("GamePlay/Story/" + look, place) is not { } area) return;
            area.StartLogic(null, OnTriggerAction: Enter, OnEndTriggerAction: Leave, radius: radius);
            areas.Add(area);
        }
    }

    protected override void OnRemove() { foreach (var area in areas) if (area.Exists()) PoolService.Despawn(area); }

    protected virtual void Enter(UnitBattleInterface guest) { }
    protected virtual void Leave(UnitBattleInterface guest) { }

    /// <summary>Takes that part of their health from all who stand there, each second of the night.</summary>
    protected async Task Burn(float part)
    {
        for (var night = ModeService.CurrentWave; BattleManager.IsNight && ModeService.CurrentWave == night && StoryService.Story == this;)
        {
            await Wait.Seconds(1, Clock.Scaled, SceneLoadAsync.WhileScene);
            foreach (var guest in areas.SelectMany(static area => area.unitStay).ToArray())
                if (!BattleManager.IsDie(guest)) BattleManager.TakeDamageRaw(guest.MaxHealth * part, guest, source: this);
        }
    }
}

/// <summary>Whoever is in it walks more slowly.</summary>
abstract class SlowRoad(StoryType type, string look) : RoadArea(type, look)
{
    RPGStatModifier slow = null!;

    protected override void OnInit()
    {
        slow = new(RPGStatModType.TotalPercent, config.aStat) { Source = this };
        base.OnInit();
    }

    protected override void Enter(UnitBattleInterface guest) => BattleManager.BonusStats(guest, RPGStatType.MoveSpeed, slow);
    protected override void Leave(UnitBattleInterface guest) => BattleManager.RemoveStat(guest, RPGStatType.MoveSpeed, slow);
}

sealed class Story63() : SlowRoad(StoryType.Story63, "hail");

sealed class Story64() : RoadArea(StoryType.Story64, "pine_cones")
{
    readonly EffectBase stun = EffectFactory.Get(EnumBase.EffectID.Stun)!;

    protected override void OnInit()
    {
        stun.SetDuration(config.aStat, this);
        base.OnInit();
    }

    protected override void Enter(UnitBattleInterface guest)
    {
        EffectInGameService.AddEffect(stun, guest);
        SoundManager.PlaySoundGamePlay("story_cone");
    }
}

sealed class Story65() : RoadArea(StoryType.Story65, "warm_road")
{
    protected override void OnStartNight() => Burn(config.aStat).Forget("The warm road");
}

sealed class Story67() : SlowRoad(StoryType.Story67, "old_cheese")
{
    protected override void OnStartNight() => Burn(config.bStat).Forget("The old cheese");
}
