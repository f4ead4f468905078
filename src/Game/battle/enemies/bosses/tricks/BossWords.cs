namespace Lanternhold;

/// <summary>
/// Over the hero's head: what a boss asks of the player, as long as he can answer it, and above that for a moment what came of it.
/// Nothing else matters as much meanwhile: it lies on the picture where it can be read, and all others make way.
/// </summary>
public sealed class BossWords : Text
{
    /// <summary>In world units above the hero's feet.</summary>
    const float above = 2.6f, below = -1.3f;

    /// <summary>How wide and tall words are there, from their middle.</summary>
    static readonly Vector2 room = new(3, 1.2f);

    /// <summary>Seconds for which is read what came of it.</summary>
    const float stays = 1.8f;

    static (string Words, long Frame) asked;
    static (string Words, double Until) told;

    readonly Floating place;
    string task = "", result = "";

    static BossWords() => Host.AtEnd(static () => (asked, told) = (default, default));

    public BossWords() => place = new(this, Floats.Order);

    /// <summary>It is asked for in this step; who asks says so in each.</summary>
    public static void Ask(string words) => asked = (words, Time.Frame);

    /// <summary>What came of it; the last one counts.</summary>
    public static void Tell(string words, Tint tint) => told = ($"<color=#{tint.R:X2}{tint.G:X2}{tint.B:X2}>{words}</color>", Time.Now + stays);

    public static void Hush() => told = default;

    /// <summary>Words so high would lie over a place where he is to go.</summary>
    static bool Hides(UnitBattleInterface hero, float high) => BossMark.Shown.Exists(mark => (mark.IsGoal || mark.Safe > 0)
        && Vector2.Abs(mark.Place - hero.UnitTransform.Position - new Vector2(0, high)) is var way && way.X < room.X && way.Y < room.Y);

    public override void OnLateFrame()
    {
        var now = (Task: asked.Frame >= Time.Frame - 1 ? asked.Words ?? "" : "", Result: Time.Now < told.Until ? told.Words : "");
        if (now != (task, result))
        {
            if (text == "") place.Forget();
            if (now.Task != task && now.Task != "" || now.Result != result && now.Result != "") Object.Swell(1.2f, .3f);
            (task, result) = now;
            text = task == "" || result == "" ? task + result : $"{result}\n{task}";
            (width, height) = (LineWidth, size * 1.2f * (1 + text.Count('\n')));
        }
        if (text == "" || BattleManager.mainHero is not { } hero)
        {
            opacity = 0;
            return;
        }
        // the lower line stays where it is
        place.Lay(Camera.ToWindow(hero.UnitTransform.Position + new Vector2(0, Hides(hero, above) && !Hides(hero, below) ? below : above)) / Screen.Scale - new Vector2(0, (height - size) / 2));
        opacity = place.Seen;
    }
}
