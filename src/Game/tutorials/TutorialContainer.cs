namespace Lanternhold;

/// <summary>Looks for the next thing that Oda has to teach, and lets her. It is there from the start of the game on.</summary>
public sealed class TutorialContainer : Component
{
    /// <summary>Seconds between two looks.</summary>
    const float pause = .2f;

    static readonly Lazy<List<TutorialData>> steps = new(static () => [.. Family.Members<TutorialData>().OrderBy(static step => step.Type)]);

    static TutorialContainer? instance;

    static CancellationToken scene;

    CancellationTokenSource? lesson;
    double next;

    static TutorialContainer() => Host.AtEnd(static () => instance = null);

    public static void Begin()
    {
        if (instance.Exists()) return;
        var place = new SceneObject("tutorials");
        Scenes.Keep(place);
        instance = place.Add<TutorialContainer>();
    }

    /// <summary>The player learns by doing: hints keep to what no step tells.</summary>
    public static bool IsTeaching => instance.Exists() && !Player.Get<PlayerTutorial>().isSkipped;

    /// <summary>A step is under way.</summary>
    public static bool IsRunning => instance?.lesson != null;

    /// <summary>The step broke off since its scene has ended: there is nothing left to tidy up.</summary>
    public static bool IsSceneOver => scene.IsCancellationRequested;

    public override void OnFrame()
    {
        if (lesson != null || Time.UnscaledNow < next) return;
        next = Time.UnscaledNow + pause;
        if (!IsTeaching) return;
        foreach (var step in steps.Value)
        {
            if (!step.IsOpen) continue;
            if (step.IsKnown) Pass(step.Type);
            else if (step.IsTime)
            {
                Run(step).Forget($"The lesson {step.Type}");
                return;
            }
        }
    }

    async Task Run(TutorialData step)
    {
        lesson = CancellationTokenSource.CreateLinkedTokenSource(scene = SceneLoadAsync.WhileScene);
        try
        {
            TutorialLayer.Current.skipAll.Object.SetActive(step.IsLong);
            await step.Execute(lesson.Token);
        }
        catch (Exception cause) when (cause is not OperationCanceledException) { Log.Error($"The lesson {step.Type} broke off", cause); }
        finally
        {
            var isOver = !lesson.IsCancellationRequested;
            lesson = null;
            if (!IsSceneOver) TutorialLayer.HideAll();
            if (isOver) Pass(step.Type);
        }
    }

    /// <summary>Also for a step that is over before it ends, since the player has seen how it goes.</summary>
    public static void Pass(TutorialStep step)
    {
        if (Player.Get<PlayerTutorial>().IsPassed(step)) return;
        Player.Change<PlayerTutorial>().passed.Add(step);
        TrackingService.Send("tutorial", ("step_id", $"{(int)step}"), ("step_name", $"{step}"));
    }

    /// <summary>The player has heard enough: what is shown goes, and all is as it always is.</summary>
    public static void SkipAll()
    {
        Player.Get<PlayerTutorial>().SetCompleteAllTut();
        instance?.lesson?.Cancel();
    }
}

/// <summary>She begins with the game.</summary>
sealed class TutorialFeature : Feature
{
    public override Task AtStart()
    {
        TutorialContainer.Begin();
        return Task.CompletedTask;
    }
}
