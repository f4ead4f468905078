namespace Lanternhold;

/// <summary>
/// Over the hero's head, or below him where that would hide the boss: what a boss asks of the player, as long as he can answer it, and above that for a moment what came of it.
/// Nothing else matters as much meanwhile: it lies on the picture where it can be read, and all others make way.
/// </summary>
public sealed class BossWords : Text
{
    /// <summary>In world units above the hero's feet.</summary>
    const float above = 2.6f, below = -1.95f;

    /// <summary>How far from their middle a place is free of words, and the middle of a boss.</summary>
    static readonly Vector2 room = new(3, 1.2f), body = new(2.8f, 2), belt = new(0, 1.4f);

    /// <summary>Seconds for which is read what came of it.</summary>
    const float stays = 1.8f;

    static (string Words, long Frame) asked;
    static (string Words, double Until) told;

    readonly Floating place;
    string task = "", result = "";
    float high = above;

    static BossWords() => Host.AtEnd(static () => (asked, told) = (default, default));

    public BossWords() => place = new(this, Floats.Order);

    /// <summary>It is asked for in this step; who asks says so in each.</summary>
    public static void Ask(string words) => asked = (words, Time.Frame);

    /// <summary>What came of it; the last one counts.</summary>
    public static void Tell(string words, Tint tint) => told = ($"<color=#{tint.R:X2}{tint.G:X2}{tint.B:X2}>{words}</color>", Time.Now + stays);

    public static void Hush() => told = default;

    /// <summary>Words so high would lie over a place where he is to go, or over a boss.</summary>
    static bool Hides(Vector2 hero, float high)
    {
        var words = hero + new Vector2(0, high);
        foreach (var mark in BossMark.Shown) if ((mark.IsGoal || mark.Safe > 0) && IsWithin(mark.Place, room)) return true;
        foreach (var enemy in BattleManager.enemyList) if (U.IsBoss(enemy.UnitId) && IsWithin(enemy.UnitTransform.Position + belt, body)) return true;
        return false;

        bool IsWithin(Vector2 place, Vector2 reach) => Vector2.Abs(place - words) is var way && way.X < reach.X && way.Y < reach.Y;
    }

    public override void OnLateFrame()
    {
        var now = (Task: asked.Frame >= Time.Frame - 1 ? asked.Words ?? "" : "", Result: Time.Now < told.Until ? told.Words : "");
        if (now != (task, result))
        {
            if (text == "")
            {
                high = above;
                place.Forget();
            }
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
        var at = hero.UnitTransform.Position;
        // they stay on their side as long as they can
        if (Hides(at, high) && !Hides(at, above + below - high)) high = above + below - high;
        // the line next to him stays where it is
        place.Lay(Camera.ToWindow(at + new Vector2(0, high)) / Screen.Scale - new Vector2(0, MathF.Sign(high) * (height - size) / 2));
        opacity = place.Seen;
    }
}
