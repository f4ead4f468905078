namespace Lanternhold;

public static partial class U
{
    /// <summary>Runs each step, first of all; for the code of one scene, which forgets it when the next one loads.</summary>
    public static readonly StepList GameplayLifeCycleUpdate = new("the scene's steps", 1);

    /// <summary>The same after all objects had their step.</summary>
    public static readonly StepList GameplayLifeCycleLateUpdate = new("the scene's late steps", 1);

    /// <summary>Runs each step after the scene's, whatever scene is loaded.</summary>
    public static readonly StepList DontDestroyUpdate = new("the lasting steps", 2);

    static U()
    {
        Host.EachStep(() => { GameplayLifeCycleUpdate.RunAll(); DontDestroyUpdate.RunAll(); }, GameplayLifeCycleLateUpdate.RunAll);
        Host.AtEnd(OnDestroy);
    }

    /// <summary>Ends what belongs to the scene: its steps and its timers.</summary>
    public static void NextSceneClear()
    {
        GameplayLifeCycleUpdate.Clear();
        GameplayLifeCycleLateUpdate.Clear();
    }

    public static void OnDestroy()
    {
        DontDestroyUpdate.Clear();
        NextSceneClear();
    }
}
