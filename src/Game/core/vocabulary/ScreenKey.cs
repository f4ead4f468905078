namespace Lanternhold;

/// <summary>The full screens; each is the name of its template below "Screen/".</summary>
public static class ScreenKey
{
    public const string MainMenu = "screen_main_menu", PetFarm = "screen_pet_farm";
}

/// <summary>The layers in which screens, windows and tutorials lie.</summary>
public static class ContainerKey
{
    public const string
        MainContainerLayer = "Main_Container",
        ModalContainerLayer = "Modal_Container",
        TutorialContainerLayer = "Tutorial_Container";
}

public static class ScreenNavigatorPath
{
    /// <summary>Folder of all screens and windows.</summary>
    public const string AllScreen = "Screen";
}
