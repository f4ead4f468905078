namespace Lanternhold;

/// <summary>What the starter of a chaining skill says of its chain.</summary>
public sealed class RicochetProperty
{
    /// <summary>Bounces after which it ends.</summary>
    public float bulletCount;

    /// <summary>Called with the unique id of each unit that it hits.</summary>
    public Action<int>? success;
    public Action? fail;

    /// <summary>Called instead of a bounce when its owner has nobody to attack.</summary>
    public Action? stopRicochetAndDoSomthing;
}

/// <summary>
/// How a skill object moves, or what it sends out: a component beside its <see cref="BattleComponent"/>, at work from the step after each start.
/// </summary>
public abstract class MechanicBase : Component
{
    protected BattleComponent battleComponent { get; private set; } = null!;

    internal void Execute(BattleComponent component)
    {
        battleComponent = component;
        OnExecute();
    }

    /// <summary>One use. Give its waits <see cref="Component.WhileActive"/>, so that nothing of it reaches into the next one.</summary>
    protected abstract void OnExecute();

    internal virtual void ModifyProperty(RicochetProperty property) { }

    /// <summary>Sends out a part that is a skill object itself: whom it meets counts as met by the whole.</summary>
    protected SceneObject? StartPart(Template? part, Vector2 place, SceneObject? parent = null)
    {
        if (PoolService.Spawn<BattleComponent>(part, place, parent: parent) is not { } skill) return null;
        skill.StartLogic(battleComponent.defaultConfig.unit, battleComponent.defaultConfig.target, battleComponent.defaultConfig.OnTriggerAction);
        return skill.Object;
    }
}
