namespace Lanternhold;

/// <summary>
/// A step of what Oda teaches. It is found because it is there, and begins by itself when its moment has come. It never holds the player up:
/// presses mean what they always mean, and whoever does something else is let go.
/// </summary>
/// <param name="after">The step that has to be passed before.</param>
public abstract class TutorialData(TutorialStep type, TutorialStep? after = null)
{
    public TutorialStep Type => type;

    public bool IsOpen => Player.Get<PlayerTutorial>() is var player && !player.IsPassed(type) && (after == null || player.IsPassed(after.Value));

    /// <summary>The player is where it belongs, and nothing else wants him.</summary>
    public abstract bool IsTime { get; }

    /// <summary>He has found out by himself, so nobody tells him.</summary>
    public virtual bool IsKnown => false;

    /// <summary>There is more than one sentence to hear, and so something to skip.</summary>
    public virtual bool IsLong => true;

    /// <summary>Shows it. It is passed when it ends; what was not over when its scene ended begins anew another time.</summary>
    public abstract Task Execute(CancellationToken end);

    protected static TutorialLayer Layer => TutorialLayer.Current;

    protected string Words(string part = "") => Texts.Get("tutorial", $"{type}{part}");

    /// <summary>A sentence, until it is read, or the player goes on. What <paramref name="stays"/> is there until it is over.</summary>
    protected async Task Say(string part, CancellationToken end, Func<bool>? isOver = null, bool stays = false)
    {
        var said = Words(part);
        Layer.words.Say(said, stays);
        await Wait.Until(() => !Layer.words.IsSaying(said) || isOver?.Invoke() == true, end);
    }
}
