namespace Lanternhold;

/// <summary>What a boss asks of the player, as long as he can answer it, and above that for a moment what came of it: beside the hero, where one looks then. Nobody else speaks meanwhile.</summary>
public sealed class BossWords : Text
{
    /// <summary>Seconds for which is read what came of it, for each line.</summary>
    const float stays = 1.8f;

    /// <summary>So much around the hero is left free: he sees what he stands in.</summary>
    static readonly Vector2 middle = new(0, .5f), free = new(1.9f, 1.9f);

    static (string Words, long Frame) asked;
    static (string Words, double Until) told;

    readonly Sentence place;
    string task = "", result = "";

    static BossWords() => Host.AtEnd(static () => (asked, told) = (default, default));

    public BossWords() => place = new(this, Floats.Order);

    /// <summary>It is asked for in this step; who asks says so in each.</summary>
    public static void Ask(string words) => asked = (words, Time.Frame);

    /// <summary>What came of it; the last one counts.</summary>
    public static void Tell(string words, Tint tint) => told = ($"<color=#{tint.R:X2}{tint.G:X2}{tint.B:X2}>{words}</color>", Time.Now + stays * (1 + words.Count('\n')));

    /// <summary>It is being read: other warnings wait.</summary>
    public static bool IsRead => Time.Now < told.Until;

    public static void Hush() => told = default;

    public override void OnLateFrame()
    {
        var now = (Task: asked.Frame >= Time.Frame - 1 ? asked.Words ?? "" : "", Result: IsRead ? told.Words : "");
        if (now != (task, result))
        {
            // a longer one may have had no room beside him
            place.Forget();
            if (now.Task != task && now.Task != "" || now.Result != result && now.Result != "") Object.Swell(1.2f, .3f);
            (task, result) = now;
            text = task == "" || result == "" ? task + result : $"{result}\n{task}";
            (width, height) = (LineWidth, size * 1.2f * (1 + text.Count('\n')));
        }
        if (text == "")
        {
            opacity = 0;
            return;
        }
        place.Lay(Hero);
        opacity = place.Seen;
    }

    static Rect? Hero => BattleManager.mainHero is { } hero && Camera.Sees(hero.UnitTransform.Position) ? Places.OnLand(hero.UnitTransform.Position + middle, free) : null;
}
