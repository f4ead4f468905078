namespace Lanternhold;

/// <summary>A stage on the island. Its colour tells the highest difficulty at which it was won.</summary>
public sealed class StageMark : Button
{
    const float rideSpeed = 180;

    static readonly Vector2 foot = new(58, 66);
    static readonly Tint ink = Tint.Parse("#3A2140"), locked = Tint.Parse("#A3A9BC"), open = Tint.Parse("#FFF3D6"), halo = Tint.Parse("#FFE680");
    static readonly Tint[] won = [Tint.Parse("#FFC436"), Tint.Parse("#A56BE8"), Tint.Parse("#E5445C")];
    static readonly string[] flags = ["main=blue", "main=purple", "main=crimson"];

    [Field(Required = true)] public Text number = null!;
    [Field(Required = true)] public Figure hero = null!;

    /// <summary>The stage, without difficulty.</summary>
    public int Stage { get; private set; }

    bool isHere, isBoss;
    StageStatus status;
    Difficulty best;

    public void SetData(int stage)
    {
        Stage = stage;
        isHere = WorldMapService.StageDifficultyOriginId(WorldMapService.stagePlaying) == stage;
        isBoss = WorldMapService.GetWorldMapConfigWithStageId(stage).HasBoss;
        status = WorldMapService.GetStageStatus(stage);
        best = EnumService.Values<Difficulty>().LastOrDefault(difficulty => WorldMapService.IsPassed(WorldMapService.StageDifficultyId(stage, difficulty)));
        number.text = isHere ? WorldMapService.GetFullLocalizeWithoutDiff(stage) : "";
        hero.Object.SetActive(isHere);
    }

    /// <summary>The hero comes from another stage.</summary>
    public void Ride(StageMark from)
    {
        var way = new Vector2(from.x - x, from.y - y);
        (hero.left, hero.clip, hero.Object.LocalPosition) = (way.X > 0, "Move", way);
        hero.Object.MoveLocalTo(Vector2.Zero, Math.Clamp(way.Length() / rideSpeed, .6f, 2)).With(Ease.InOutQuad).On(Clock.Unscaled)
            .Then(() => (hero.left, hero.clip) = (false, "Idle"));
    }

    protected override void Draw(Brush brush, Vector2 size)
    {
        base.Draw(brush, size);
        if (isHere) Oval(brush, 62 + 5 * MathF.Sin((float)Time.UnscaledNow * 3), halo.Fade(.5f));
        if (isHere || isBoss)
        {
            var colours = isHere ? "main=orange" : status == StageStatus.Passed ? flags[(int)best] : "main=grey";
            if (Pictures.Get("stage-flag", colours) is { } flag)
                brush.List.Add(flag, Matrix3x2.CreateScale(isHere ? 1.1f : .7f) * Matrix3x2.CreateTranslation(foot) * brush.Place, Tint.White);
            return;
        }
        Oval(brush, 17, ink);
        Oval(brush, 13, status switch { StageStatus.Lock => locked, StageStatus.Open => open, _ => won[(int)best] });
    }

    static void Oval(Brush brush, float half, Tint tint) =>
        brush.Stretch(Pictures.Disc, new Rect(foot.X - half, foot.Y - half * .74f, 2 * half, 1.48f * half), tint, 0);
}
