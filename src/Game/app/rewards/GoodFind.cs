namespace Lanternhold;

/// <summary>Something that has just come and is better than what the player uses: large, with what it changes, and a press to use it.</summary>
public sealed class GoodFind : Group
{
    [Field(Required = true)] public IconView icon = null!;
    [Field(Required = true)] public Text call = null!, title = null!, words = null!;
    [Field(Required = true)] public Button take = null!;

    public void SetData(Resource thing, QuickHelp help, Action then)
    {
        icon.SetData(thing, isShowNumber: false);
        call.text = Texts.Get("common", thing.type == ResourceType.Pet ? "new_friend" : help.Press == "" ? "helps_now" : thing.type == ResourceType.Item ? "better_than_yours" : "grows_now");
        (title.text, words.text, take.text) = (help.Name, help.Words, help.Press);
        take.Object.SetActive(help.Press != "");
        take.Clicked = () => { help.Take(); then(); };
        // with nothing to choose a press on it is one like any other
        if (help.Press == "") Touch.Click = _ => then();
        Object.SetActive(true);
    }
}
