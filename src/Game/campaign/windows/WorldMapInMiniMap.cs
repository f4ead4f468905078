namespace Lanternhold;

/// <summary>A stage on the card of its map: always a flag, with the difficulties at which it was won as lights at its foot.</summary>
public sealed class WorldMapInMiniMap : StageMark
{
    const float flagSize = 1.55f, lightGap = 26, lightDown = 34;

    static readonly Tint off = Tint.Parse("#8A8398");

    bool isNext;
    readonly bool[] passed = new bool[3];

    public override void SetData(int stage, Vector2 place)
    {
        base.SetData(stage, place);
        number.text = WorldMapService.GetFullLocalizeWithoutDiff(stage);
        isNext = Status == StageStatus.Open;
        for (var i = 0; i < passed.Length; i++) passed[i] = WorldMapService.IsPassed(WorldMapService.StageDifficultyId(stage, (Difficulty)i));
    }

    protected override void Draw(Brush brush, Vector2 size)
    {
        if (isNext || IsHere) Halo(brush, 84);
        Flag(brush, flagSize, isNext);
        if (IsBoss) brush.Fit(Pictures.Get("kind-boss", Status == StageStatus.Lock ? "main=slate" : "main=red"), new(foot.X - 50, foot.Y - 172, 62, 62), Tint.White);
        if (Status != StageStatus.Passed) return;
        for (var i = 0; i < passed.Length; i++)
        {
            var at = foot + new Vector2((i - 1) * lightGap, lightDown);
            Oval(brush, at, 13, ink);
            Oval(brush, at, 9, passed[i] ? won[i] : off);
        }
    }
}
