namespace Lanternhold;

/// <summary>Tells what a thing is, and how much of it there is.</summary>
public sealed class ScreenResourceInfo : ModalGeneric<ResourceInfoProperty>
{
    [Field(Required = true)] public Text nameText = null!, descriptionText = null!;
    [Field(Required = true)] public IconView iconView = null!;

    protected override void OnPropertySet()
    {
        (nameText.text, descriptionText.text) = (Property.resource.GetNameLocalize(), Property.resource.GetDescriptionLocalize());
        iconView.SetData(Property.resource, isShowNumber: Property.isShowNumber);
        // it tells already what a press on it would tell
        iconView.interactable = false;
    }
}
