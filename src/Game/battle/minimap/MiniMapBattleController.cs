namespace Lanternhold;

/// <summary>
/// The button of the small map is one itself: the land around the hero, with all who are there, and at its rim the ways from which somebody will come.
/// They have the numbers of their lists, and those from which somebody comes next beat; where somebody walks past everybody, red runs along his way to the keep.
/// </summary>
public sealed class MiniMapBattleController : Button
{
    /// <summary>World units from the hero to the rim, and seconds from one look at the waves to the next.</summary>
    const float Reach = 17, intervalRefreshData = .5f;

    /// <summary>The wood around the land is laid in strips.</summary>
    const int strips = 46;

    /// <summary>The red comes in waves, so many dots long and so many dots a second.</summary>
    const float wave = 7, fast = 9;

    static readonly Tint ink = Tint.Parse("#3A2140"), wall = Tint.Parse("#FFF3D6"), friend = Tint.Parse("#3F7BE8"), hero = Tint.Parse("#FFC436"), night = Tint.Parse("#2C3570");

    internal static readonly Tint foe = Tint.Parse("#E5445C");

    /// <summary>How much is left by night of the colours of land and road, and of the land's where nobody can go; and of a road's edge in the land, which lets the roads show on snow too.</summary>
    const float dimLand = .25f, dimRoad = .45f, inWood = .55f, inLand = .85f;

    /// <summary>Those of the land that the battle is about.</summary>
    Tint land, road;

    List<SpawnPoint> gates = [];
    readonly List<(Vector2 Place, string Order, bool IsNext)> coming = [];
    readonly List<Lettering> numbers = [];
    float _timeUpdateRefreshData;

    /// <summary>From where somebody comes, by which road, and whether nobody comes sooner.</summary>
    public IReadOnlyList<(Vector2 Place, string Order, bool IsNext)> Coming => coming;

    /// <summary>By so much a number grows and shrinks, so many times a second.</summary>
    const float swells = 3, beats = 1;

    public override void OnStart()
    {
        var colours = (World.Look ?? MapLook.Load(1)).path;
        (land, road) = (Tint.Mix(ink, Tint.Parse(colours[0]), inLand), Tint.Parse(colours[3]));
        gates = Scenes.Find<SpawnPointManager>()?.spawnPoints ?? [];
    }

    public override void OnFrame()
    {
        base.OnFrame();
        if ((_timeUpdateRefreshData -= Time.Delta) > 0) return;
        _timeUpdateRefreshData = intervalRefreshData;
        coming.Clear();
        var roads = EnemyIndicatorService.Waiting;
        foreach (var cluster in roads) coming.Add((cluster.centerPosition, $"{EnemyIndicatorService.NumberOf(cluster)}", cluster.GetIndicatorTime() <= roads.Min(static one => one.GetIndicatorTime())));
        while (numbers.Count < coming.Count) numbers.Add(new());
    }

    protected override void Draw(Brush brush, Vector2 size)
    {
        base.Draw(brush, size);
        if (BattleManager.mainHero is not { } rider) return;
        var (middle, here, rim) = (size / 2, rider.UnitTransform.Position, size.X / 2 - 8);
        var scale = rim / Reach;
        Dot(middle, size.X / 2, ink);
        Dot(middle, rim, Now(land, dimLand));
        Wood();
        foreach (var gate in gates) foreach (var place in gate.Way) Mark(place, 4, Now(road, dimRoad));
        foreach (var gate in gates)
            if (gate.IsStraight) for (var i = 0; i < gate.Way.Count; i++) Mark(gate.Way[i], 3 + 4 * (float)((Time.UnscaledNow * fast + gate.Way.Count - i) % wave) / wave, foe);
        foreach (var building in BuildingService.buildingDict.Values)
            if (building is { IsStanding: true, isDependency: false } && !building.Is(UnitTag.SmallWall) && !building.Is(UnitTag.Farm))
                Mark(building.UnitTransform.Position, building.Is(UnitTag.Castle) ? 13 : 7, building.Is(UnitTag.Castle) && gates.Exists(static gate => gate.IsStraight) ? foe : ink, wall);
        foreach (var troop in BattleManager.allyList) Mark(troop.UnitTransform.Position, 5, friend);
        foreach (var enemy in BattleManager.enemyList) Mark(enemy.UnitTransform.Position, U.IsBoss(enemy.UnitId) ? 11 : 5, foe);
        Dot(middle, 10, ink);
        Dot(middle, 7, hero);
        for (var i = 0; i < coming.Count; i++)
        {
            var at = middle + OnMap(coming[i].Place).UpTo(rim - 10);
            var half = 15 + (coming[i].IsNext ? swells * MathF.Sin((float)(Time.UnscaledNow * beats % 1) * MathF.Tau) : 0);
            Dot(at, half + 4, ink);
            Dot(at, half, foe);
            numbers[i].Draw(brush, coming[i].Order, TextStyle.Get("label"), new(at.X - 20, at.Y - 21, 40, 40));
        }

        static Tint Now(Tint day, float left) => BattleManager.IsNight ? Tint.Mix(night, day, left) : day;

        Vector2 OnMap(Vector2 place) => (place - here) * new Vector2(scale, -scale);

        void Dot(Vector2 at, float half, Tint tint) => brush.Stretch(Pictures.Disc, new(at.X - half, at.Y - half, 2 * half, 2 * half), tint, 0);

        void Mark(Vector2 place, float half, Tint tint, Tint? inside = null)
        {
            var at = OnMap(place);
            if (at.Length() > rim - half) return;
            Dot(middle + at, half, tint);
            if (inside is { } light) Dot(middle + at, half - 3, light);
        }

        // what lies in the circle, but not on the map
        void Wood()
        {
            var wood = Now(Tint.Mix(ink, land, inWood), dimLand);
            var (from, to, high) = (OnMap(MapEdge.Half * new Vector2(-1, 1)), OnMap(MapEdge.Half * new Vector2(1, -1)), 2 * rim / strips);
            for (var y = -rim; y < rim - 1; y += high)
            {
                var half = MathF.Sqrt(Math.Max(0, rim * rim - MathF.Pow(y + high / 2, 2)));
                var isBeyond = y < from.Y || y + high > to.Y;
                Strip(y, -half, isBeyond ? half : from.X);
                if (!isBeyond) Strip(y, to.X, half);
            }

            void Strip(float y, float left, float right) { if (right > left) brush.Area(Rect.Between(middle + new Vector2(left, y), middle + new Vector2(right, y + high + .5f)), wood); }
        }
    }
}
