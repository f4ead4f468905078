namespace Lanternhold;

/// <summary>What a boss asks of the player, as long as he can answer it, or for a moment what came of it: one of them at a time, beside the hero, where one looks then. Nobody else speaks meanwhile.</summary>
public sealed class BossWords : Text
{
    /// <summary>Seconds for which is read what came of it, and while something else is already to be done; and how much smaller it is written than that.</summary>
    const float stays = 1.8f, hurries = .9f, smaller = .72f;

    /// <summary>So small it begins: at the edge of the window there is no room for more than it is at last.</summary>
    const float small = .75f;

    /// <summary>Around the hero his health and what he stands in are left free; and so much around a mark, which is no larger than that.</summary>
    static readonly Vector2 middle = new(0, .8f), free = new(1.9f, 2.2f);
    const float around = .3f, large = 4;

    static (string Words, long Frame, double Until) asked;
    static (string Words, double Since) told, cried;
    static Func<bool>? isNeeded;

    /// <summary>What came of it since then: each is read for a moment before the next.</summary>
    static string? later;

    readonly Sentence place;
    float full;

    /// <summary>When that was asked which is to be done now: what was told before matters less.</summary>
    (string Words, double Since) task = ("", 0);

    static BossWords() => Host.AtEnd(static () => (asked, told, cried, later, isNeeded) = (default, default, default, null, null));

    public BossWords() => place = new(this, Floats.Order);

    /// <summary>It is asked for in this step, where who asks says so in each, or for some seconds. What a trick asks matters more than that.</summary>
    public static void Ask(string words, float seconds = 0) => asked = (words, Time.Frame, Time.Now + seconds);

    /// <summary>What came of it; the last one counts.</summary>
    public static void Tell(string words, Tint tint)
    {
        later = Tinted(words, tint);
        TellNext();
    }

    static void TellNext()
    {
        if (later != null && !IsCryNext && !IsNew(told, hurries)) (told, later) = ((later, Time.Now), null);
    }

    /// <summary>It matters more than what came of something, or what a boss wants, as when the keep needs the hero. It is read as soon as nothing is about to burst where he stands.</summary>
    /// <param name="isNeeded">Whether it is still true when he could read it.</param>
    public static void Cry(string words, Func<bool>? isNeeded = null) => (cried, BossWords.isNeeded) = ((Tinted(words, BossTrick.lost), Time.Now), isNeeded);
    public static bool IsCry => IsCryNext && !IsNew(told, hurries);

    /// <summary>Only what came of something just before is still read for a moment.</summary>
    static bool IsCryNext => IsNew(cried) && !IsBusy;
    static bool IsBusy => BossMark.IsUnder(BossTrick.HeroPlace);

    /// <summary>While he lies knocked out nobody asks him for anything.</summary>
    static bool IsAsked => (asked.Frame >= Time.Frame - 1 || Time.Now < asked.Until) && BattleManager.mainHero is not { respawn: not null };

    /// <summary>It is being read: other warnings wait.</summary>
    public static bool IsRead => IsNew(told) || IsCry;

    static bool IsNew((string Words, double Since) said, float stays = stays) => said.Words != null && Time.Now < said.Since + stays;
    static string Tinted(string words, Tint tint) => $"<color=#{tint.R:X2}{tint.G:X2}{tint.B:X2}>{words}</color>";

    public static void Hush() => (told, later) = (default, null);

    public override void OnCreate() => full = size;

    public override void OnLateFrame()
    {
        // it is read afterwards
        if (IsNew(cried) && !IsCry) cried = isNeeded?.Invoke() != false ? cried with { Since = Time.Now } : default;
        var wanted = IsAsked ? asked.Words ?? "" : "";
        if (wanted != task.Words) (task, later) = ((wanted, Time.Now), wanted == "" ? later : null);
        TellNext();
        var isResult = !IsCry && IsNew(told) && (wanted == "" || told.Since > task.Since && IsNew(told, hurries));
        var now = IsCry ? cried.Words : isResult ? told.Words : wanted;
        if (now != text)
        {
            // a longer one may have had no room beside him
            place.Forget();
            if (now != "") Object.Swell(small, .3f);
            (text, size) = (now, isResult ? full * smaller : full);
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

    /// <summary>With the marks in which he stands: their rims say where he gets out.</summary>
    static Rect? Hero
    {
        get
        {
            if (BattleManager.mainHero is not { UnitTransform.Position: var hero } || !Camera.Sees(hero)) return null;
            var area = Places.OnLand(hero + middle, free);
            foreach (var mark in BossMark.Shown)
                if (!mark.IsGoal && mark.Far < large && mark.Covers(hero) && Places.OnLand(mark.Place, new(mark.Far + around)) is var ring) area = area.Join(ring);
            return area;
        }
    }
}
