namespace Lanternhold;

/// <summary>Something that has just come and is better than what the player uses: large, with what it changes, and a press to use it. It stays there afterwards, so that the next press means nothing else.</summary>
public sealed class GoodFind : Group
{
    [Field(Required = true)] public IconView icon = null!;
    [Field(Required = true)] public Text call = null!, title = null!, words = null!;
    [Field(Required = true)] public Button take = null!;

    /// <summary>With nothing to gain at once it is only the best of what came.</summary>
    public void SetData(Resource thing, QuickHelp help)
    {
        icon.SetData(thing, isShowNumber: false);
        call.text = Texts.Get("common", help.Gain == 0 ? "best_of_these" : help.Call);
        (title.text, words.text, take.text) = (help.Name, help.Words, help.Press);
        take.Object.SetActive(help.Press != "");
        // what helps by itself has the room of the button for its words
        if (help.Press == "") words.height += take.height;
        take.Clicked = () =>
        {
            help.Take();
            take.Object.SetActive(false);
            call.text = Texts.Get("common", help.Becomes == null ? "helps_now" : "became_one");
            if (help.Becomes is not { } grown) return;
            icon.SetData(grown, isShowNumber: false);
            words.text = grown.GetDeedLocalize();
        };
        Object.SetActive(true);
    }
}
