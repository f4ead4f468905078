namespace Lanternhold;

/// <summary>Words that names and descriptions must not hold.</summary>
[Content("Collection/ban_word_config")]
public sealed class BanWordConfig
{
    public sealed class BanWordConfigData
    {
        /// <summary>In small letters.</summary>
        public string word = "";
    }

    public BanWordConfigData[] dataGroups = [];

    public bool ContainBanWord(string text) => PublicText.HasAny(text, dataGroups.Select(static row => row.word));
}
