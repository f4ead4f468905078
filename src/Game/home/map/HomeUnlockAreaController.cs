namespace Lanternhold;

/// <summary>
/// Closes the country beyond the furthest stage: nobody rides through the border of what is open, and where that is neither coast nor bridge,
/// clouds lie on it. Land that has just opened shows itself once, when its clouds part.
/// </summary>
public sealed class HomeUnlockAreaController : Component
{
    /// <summary>How far clouds lie apart, how near to the coast there are none, and how far apart they lie on land that opens.</summary>
    const float apart = 1.1f, shore = 1.6f, loose = 2.6f;

    /// <summary>How far outside of the border they lie: whoever rides along it is seen.</summary>
    const float beyond = 1.3f;

    /// <summary>How far beyond the border the ground is closed.</summary>
    const float margin = 4;

    /// <summary>Seconds that clouds need to part, and world units that they drift.</summary>
    const float durationFadeCloud = 1.8f, drift = 3;

    readonly Rng random = new(5);
    readonly List<PictureView> parting = [];

    /// <summary>Where clouds lie on the border.</summary>
    readonly List<Vector2> border = [];
    HomeMapData map = null!;
    Vector2[] open = [];

    /// <summary>Keeps the hero inside; paths end there as well.</summary>
    public PolygonCollider? blockCollider { get; private set; }

    /// <summary>The hero can get there.</summary>
    public bool IsOpen(Vector2 place) => open.Length == 0 || RegionSplitter.IsPointInPolygon(place, open);

    /// <summary>Clouds keep him from there, not the sea.</summary>
    public bool IsClouded(Vector2 place)
    {
        if (IsOpen(place) || border.Count == 0) return false;
        return border.Min(cloud => Vector2.Distance(cloud, place)) < Distance(open, place) + beyond + apart;
    }

    /// <param name="level">The place of the furthest stage that can be played, from 0.</param>
    /// <param name="isPreview">The land of that stage is still covered, until <see cref="StartFadeCloud"/>.</param>
    public void UpdateUnlockArea(HomeMapData map, int level, bool isPreview)
    {
        this.map = map;
        if (level >= map.unlockAreas.Length) return;
        open = map.unlockAreas[level];
        var wall = new SceneObject("wall", Object, active: false) { Layer = GameConstant.Faction.Layer.Land };
        blockCollider = wall.Add<PolygonCollider>();
        blockCollider.points = SpriteShapeControllerHelper.GenerateMapCollider(open, margin);
        wall.Add<PathObstacle>().toughness = 1000;
        wall.SetActive(true);
        if (level + 1 < map.unlockAreas.Length) border.AddRange(Border(open));
        foreach (var at in border) Cloud(at);
        if (isPreview && level > 0) Cover(map.unlockAreas[level - 1]);
    }

    /// <summary>Land that is new.</summary>
    void Cover(Vector2[] before)
    {
        var (low, high) = (open.Aggregate(Vector2.Min), open.Aggregate(Vector2.Max));
        for (var y = low.Y; y < high.Y; y += loose)
            for (var x = low.X; x < high.X; x += loose)
                if (new Vector2(x, y) is var at && IsOpen(at) && !RegionSplitter.IsPointInPolygon(at, before)) parting.AddRange(Cloud(at, 1.6f));
        foreach (var at in Border(before)) parting.AddRange(Cloud(at));
    }

    /// <summary>Something has opened, and nobody has seen it yet.</summary>
    public bool IsCovered => parting.Count > 0;

    public void StartFadeCloud()
    {
        if (parting.Count == 0) return;
        SoundManager.Play("clouds_part");
        var middle = parting.Aggregate(Vector2.Zero, static (sum, cloud) => sum + cloud.Object.Position) / parting.Count;
        foreach (var cloud in parting)
        {
            cloud.Object.MoveTo(cloud.Object.Position + (cloud.Object.Position - middle).Direction() * drift, durationFadeCloud).With(Ease.InQuad);
            Tween.To(cloud, static view => view.tint, static (view, tint) => view.tint = tint, Tint.White.Fade(0), durationFadeCloud).Then(cloud.Object.Destroy);
        }
        parting.Clear();
    }

    PictureView[] Cloud(Vector2 at, float size = 1)
    {
        var clouds = new PictureView[3];
        for (var i = 0; i < clouds.Length; i++)
        {
            var view = clouds[i] = new SceneObject("cloud", Object) { LocalPosition = at + new Vector2(random.Range(-.7f, .7f), random.Range(-.7f, .3f)), LocalScale = new(random.Range(.9f, 1.4f) * size) }.Add<PictureView>();
            (view.picture, view.layer, view.shade) = ("cloud", View.Above, Shade.Nature);
        }
        return clouds;
    }

    IEnumerable<Vector2> Border(Vector2[] border)
    {
        var last = border[^1];
        for (var i = 0; i < border.Length; i++)
        {
            var way = (border[(i + 1) % border.Length] - border[i]).Direction();
            var aside = new Vector2(way.Y, -way.X) * beyond;
            for (var part = 0f; part < 1; part += .1f)
            {
                var at = Vector2.Lerp(border[i], border[(i + 1) % border.Length], part);
                if (Vector2.Distance(at, last) < apart || map.islands.Select(island => island.coast).Concat(map.bridges).Any(edge => Distance(edge, at) < shore)) continue;
                last = at;
                yield return RegionSplitter.IsPointInPolygon(at + aside, border) ? at - aside : at + aside;
            }
        }
    }

    static float Distance(Vector2[] edge, Vector2 at)
    {
        var least = float.MaxValue;
        for (var i = 0; i < edge.Length; i++)
        {
            least = Math.Min(least, at.AwayFrom(edge[i], edge[(i + 1) % edge.Length]));
        }
        return least;
    }
}
