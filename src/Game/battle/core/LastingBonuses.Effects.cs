namespace Lanternhold;

// Status effects end with the night, and with the fall of who has them: whoever joins the fight or returns to it gets them anew.
public static partial class LastingBonuses
{
    static readonly List<(object Source, Func<UnitBattleInterface, bool> IsFor, EffectBase Effect)> effects = [];
    static readonly Listeners fight = new()
    {
        { EventName.GamePlay.AddUnit, Join },
        { EventName.GamePlay.HeroRevive, () => Join(BattleManager.mainHero) },
        { EventName.GamePlay.BuildingRevive, Join },
        // buildings keep their place in the battle, so nobody announces them
        { EventName.GamePlay.StartNight, () => { foreach (var building in BattleManager.buildings) Join(building); } },
    };

    /// <summary>Puts an effect on all who are meant, each night, until its source is removed.</summary>
    public static void Add(object source, Func<UnitBattleInterface, bool> isFor, EffectBase effect)
    {
        effects.Add((source, isFor, effect));
        foreach (var unit in Fighting) if (isFor(unit)) EffectInGameService.AddEffect(effect, unit);
    }

    static void RemoveEffects(object source)
    {
        foreach (var (from, isFor, effect) in effects) if (from == source) foreach (var unit in Fighting) if (isFor(unit)) EffectInGameService.RemoveEffect(effect, unit);
        effects.RemoveAll(one => one.Source == source);
    }

    static List<UnitBattleInterface> Fighting => [.. Everybody.Concat(BattleManager.Walls).Where(unit => !BattleManager.IsDie(unit))];

    static void Join(UnitBattleInterface? unit)
    {
        if (effects.Count > 0 && unit != null) Later().Forget($"The effects of {unit}");

        // when it has set itself up
        async Task Later()
        {
            await Wait.Frames(1, SceneLoadAsync.WhileScene);
            // all pieces of a wall live on the main one
            if (BattleManager.IsDie(unit) || unit.Is(UnitTag.Wall) && !BattleManager.Walls.Contains(unit)) return;
            foreach (var (_, isFor, effect) in effects.ToArray()) if (isFor(unit)) EffectInGameService.AddEffect(effect, unit);
        }
    }
}
