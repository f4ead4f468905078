using System.Text.RegularExpressions;

namespace Lanternhold;

/// <summary>Writes all that is on the screen in another language, where nothing can begin anew: in a battle.</summary>
static class Rewording
{
    /// <summary>Finds again what the shown texts were made of, and makes them anew. What names players gave stays.</summary>
    /// <param name="before">Name of the language in which they were written.</param>
    public static void From(string before)
    {
        var (whole, parts) = (new Dictionary<string, string>(), new List<(Regex Old, string New)>());
        foreach (var (table, key, old) in Texts.All(before))
        {
            if (Texts.Find(table, key) is not { } now || now == old) continue;
            whole.TryAdd(old, now);
            // "Night {0}/{1}" was written with its numbers; a text that is all numbers says nothing
            if (old.Contains("{0}") && Regex.Replace(old, @"\{\d\}", "").Any(char.IsLetter))
                parts.Add((new("^" + Regex.Replace(Regex.Escape(old), @"\\\{(\d)}", "(?<n$1>.+?)") + "$", RegexOptions.Singleline), now));
        }
        var (from, to) = (Locale.Separators(before), Locale.Separators(Texts.Language));
        string Write(string text) => from == to ? Say(text) : Regex.Replace(Say(text), @"(?<=\d)[.,\u00A0](?=\d)", found => found.Value == from.Group ? to.Group : to.Point);
        string Say(string text)
        {
            if (text == "" || whole.TryGetValue(text, out var known) && (text = known) != "") return text;
            // "1-3 Wick Meadows"
            var name = text.TakeWhile(static letter => !char.IsLetter(letter)).Count();
            if (name > 0 && whole.TryGetValue(text[name..], out known)) return text[..name] + known;
            foreach (var (old, now) in parts)
                if (old.Match(text) is { Success: true } found)
                    return Regex.Replace(now, @"\{(\d)\}", number => found.Groups["n" + number.Groups[1].Value].Value is var value && whole.TryGetValue(value, out var other) ? other : value);
            return text;
        }
        foreach (var text in Scenes.FindAll<Text>(inactive: true)) if (!text.plain) text.text = Write(text.text);
        foreach (var button in Scenes.FindAll<Button>(inactive: true)) button.text = Write(button.text);
        foreach (var bar in Scenes.FindAll<Bar>(inactive: true)) bar.text = Write(bar.text);
    }
}
