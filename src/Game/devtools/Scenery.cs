namespace Lanternhold;

/// <summary>Scenes for those who build the game: opened by name, never by the game itself.</summary>
public static class Scenery
{
    public static void Register()
    {
        Scenes.Register("Field", () => new SceneObject("Field").Add<FieldScene>());
        Scenes.Register("Skills", () => new SceneObject("Skills").Add<SkillScene>());
    }
}
