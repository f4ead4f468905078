namespace Lanternhold;

/// <summary>Whom a story is about, on the land of the hero and in the light of the hour. The template is "Prefabs/story_picture".</summary>
public sealed class StoryPicture : Image
{
    /// <summary>No lamp of the window reaches it.</summary>
    static readonly Vector2 unlit = new(-10000);

    [Field(Required = true)] public Image land = null!, teller = null!;

    public void Show(string who)
    {
        land.picture = $"Graphics/EventStoryPreview/land_{Assets.Load<HomeMapData>()!.Nearest(Rider.Position ?? default).ground}";
        teller.picture = $"Graphics/EventStoryPreview/{who}";
        var hour = World.TintOf(Shade.Nature, unlit);
        // the sky is darker than the land, and whoever has something to tell has a lamp with him
        (tint, land.tint, teller.tint) = (hour * hour, Tint.Mix(hour, Tint.White, .15f), Tint.Mix(hour, Tint.White, .8f));
    }
}
