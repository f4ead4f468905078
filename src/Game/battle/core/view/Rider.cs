namespace Lanternhold;

/// <summary>Whom the player leads, in a battle and between battles: the stick and the camera follow him.</summary>
public static class Rider
{
    /// <summary>He says so himself when he comes.</summary>
    public static SceneObject? Who { get; set; }

    static Rider() => Host.AtEnd(() => Who = null);

    /// <summary>Where he is; nothing while there is nobody.</summary>
    public static Vector2? Position => Who.Exists() ? Who.Position : null;
}
