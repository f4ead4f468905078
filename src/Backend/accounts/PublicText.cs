using System.Globalization;
using System.Text;

namespace Lanternhold.Online;

/// <summary>What players write for others to read. The game asks here, too, so that nobody is refused without a word.</summary>
public static class PublicText
{
    /// <summary>Letters that look like nothing or are none, and the one that begins a mark for the game's own texts.</summary>
    const string hidden = "\u115F\u1160\u3164\uFFA0\u2800\uFFFE<";

    sealed record Row(string Word);

    /// <summary>What others get to see of it: nothing that can't be seen or turns the line round, all in one line.</summary>
    public static string Clean(string text) => string.Concat(text.Select(letter => char.IsControl(letter) ? ' ' : letter)
        .Where(letter => char.GetUnicodeCategory(letter) != UnicodeCategory.Format && !hidden.Contains(letter))).Trim();

    /// <summary>It has a word in it that nobody wants to read, be it as a part of another.</summary>
    public static bool IsRude(string text) => HasAny(text, Content.Rows<Row>("ban_word_config").Select(row => row.Word));

    /// <summary>Wide and raised letters are read like plain ones.</summary>
    public static bool HasAny(string text, IEnumerable<string> words)
    {
        var plain = text.Normalize(NormalizationForm.FormKC);
        return words.Any(word => word != "" && plain.Contains(word, StringComparison.OrdinalIgnoreCase));
    }
}
