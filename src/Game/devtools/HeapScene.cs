namespace Lanternhold;

/// <summary>The hero in the thick of a night, and what one still reads there; with a favor, such as the one that lets him grow: <c>./play --scene Heap --only 107</c>.</summary>
public sealed class HeapScene : LongNight
{
    [Scene("Heap")] static void Open() => new SceneObject("Heap").Add<HeapScene>();

    protected override int Enemies => 40;

    protected override IModeGamePlay Mode => new CampaignInterface(101005);

    protected override void Begin()
    {
        if (Scenery.Only is { } favor && Enum.GetValues<Rarity>().Select(rarity => FavorService.GetFavorStatConfig(favor, rarity)).LastOrDefault(one => one != null) is { } picked)
            EventGamePlayManager.Emit(EventName.GamePlay.PickFavor, picked);
    }
}
