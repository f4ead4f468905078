using System.Text;

namespace Lanternhold.Online;

/// <summary>Words that no name and no description may have in it, not even as a part of another.</summary>
static class BanWords
{
    sealed record Row(string Word);

    public static bool IsIn(string text)
    {
        // wide and raised letters are read like plain ones
        var plain = text.Normalize(NormalizationForm.FormKC);
        return Content.Rows<Row>("ban_word_config").Any(row => row.Word != "" && plain.Contains(row.Word, StringComparison.OrdinalIgnoreCase));
    }
}
