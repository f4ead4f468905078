namespace Lanternhold;

/// <summary>What the player is asked to write. A price is paid when <paramref name="onChange"/> has accepted the text.</summary>
public sealed record ScreenEditTextProperty(string title, string description, Resource? price, Func<string, Task<bool>> onChange,
    InputContent contentType = InputContent.Any, int characterLimit = 0, string defaultText = "");

/// <summary>Lets the player write a text: the name or the words of a guild.</summary>
public sealed class ScreenEditText : ModalGeneric<ScreenEditTextProperty>
{
    [Field(Required = true)] public Text title = null!, description = null!;
    [Field(Required = true)] public InputField inputField = null!;
    [Field(Required = true)] public Button confirmButton = null!;

    bool asking;

    public override void OnCreate()
    {
        base.OnCreate();
        confirmButton.Clicked += () => OnConfirm().Forget("Changing a text");
    }

    protected override void OnPropertySet()
    {
        (title.text, description.text) = (Property.title, Property.description);
        (inputField.content, inputField.limit, inputField.text) = (Property.contentType, Property.characterLimit, Property.defaultText);
        // who opens it wants to write
        inputField.Focus();
        inputField.SelectAll();
        if (Property.price is { } price) confirmButton.ShowPrice(price);
    }

    async Task OnConfirm()
    {
        // a second press while the first is answered would change and pay twice
        if (asking) return;
        if (Property.price != null && !MoneyService.IsEnoughMoney(Property.price, showPopup: true)) return;
        asking = true;
        try
        {
            if (!await Property.onChange(inputField.text)) return;
            if (Property.price != null) MoneyService.SubOne(Property.price);
            await OnPressPop();
        }
        finally { asking = false; }
    }
}
