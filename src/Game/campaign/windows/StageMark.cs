namespace Lanternhold;

/// <summary>A stage on the island: a stone on the road, or a flag. Its colour tells the highest difficulty at which it was won. A press leads to the window before its battle.</summary>
public class StageMark : Button
{
    const float rideSpeed = 180;

    protected static readonly Tint ink = Tint.Parse("#3A2140"), locked = Tint.Parse("#A3A9BC"), open = Tint.Parse("#FFF3D6"), halo = Tint.Parse("#FFE680");
    protected static readonly Tint[] won = [Tint.Parse("#FFC436"), Tint.Parse("#A56BE8"), Tint.Parse("#E5445C")];
    static readonly string[] flags = ["main=blue", "main=purple", "main=crimson"];

    [Field(Required = true)] public Text number = null!;
    [Field(Required = true)] public Figure hero = null!;

    /// <summary>Where its foot stands in its box.</summary>
    [Field] public Vector2 foot = new(58, 66);

    /// <summary>The stage, without difficulty.</summary>
    public int Stage { get; private set; }

    protected bool IsHere { get; private set; }
    protected bool IsBoss { get; private set; }
    protected StageStatus Status { get; private set; }

    Difficulty best;

    public override void OnCreate()
    {
        base.OnCreate();
        Clicked += () => Pick(Stage);
    }

    /// <summary>Opens the window before the battle of a stage. The difficulty stays, where the stage can be played at it.</summary>
    public static void Pick(int stage)
    {
        if (WhatOpens(stage) is { Length: > 0 } needs)
        {
            UILoader.ShowNotificationWithIcon(needs, "lock");
            return;
        }
        ScreenPreBattle.Look(stage, WorldMapService.GetDifficulty(WorldMapService.stagePlaying));
    }

    /// <summary>What has to be won before it; nothing where it is open.</summary>
    public static string WhatOpens(int stage) => WorldMapService.GetStageStatus(stage) != StageStatus.Lock ? ""
        : Texts.Get("world_map", "win_first_notice", WorldMapService.GetFullLocalizeWithoutDiff(WorldMapService.GetStageBefore(stage)));

    /// <summary>Shows a stage whose foot stands at a place.</summary>
    public virtual void SetData(int stage, Vector2 place)
    {
        Stage = stage;
        (x, y) = (place.X - foot.X, place.Y - foot.Y);
        IsHere = WorldMapService.StageDifficultyOriginId(WorldMapService.stagePlaying) == stage;
        IsBoss = WorldMapService.GetWorldMapConfigWithStageId(stage).HasBoss;
        Status = WorldMapService.GetStageStatus(stage);
        best = EnumService.Values<Difficulty>().LastOrDefault(difficulty => WorldMapService.IsPassed(WorldMapService.StageDifficultyId(stage, difficulty)));
        number.text = IsHere ? WorldMapService.GetFullLocalizeWithoutDiff(stage) : "";
        hero.Object.SetActive(IsHere);
        if (IsHere) hero.rig = ItemService.GetHero();
    }

    /// <summary>Where the hero is not where he was last seen, he comes riding from there.</summary>
    public static void Ride(IEnumerable<StageMark> marks, ref int seen)
    {
        var (all, last) = (marks.ToList(), seen);
        if (all.Find(mark => mark.IsHere) is not { } here) return;
        if (last != here.Stage && all.Find(mark => mark.Stage == last) is { } before) here.Ride(new Vector2(before.x - here.x, before.y - here.y));
        seen = here.Stage;
    }

    void Ride(Vector2 way)
    {
        (hero.left, hero.clip, hero.Object.LocalPosition) = (way.X > 0, "Move", way);
        hero.Object.MoveLocalTo(Vector2.Zero, Math.Clamp(way.Length() / rideSpeed, .6f, 2)).With(Ease.InOutQuad).On(Clock.Unscaled)
            .Then(() => (hero.left, hero.clip) = (false, "Idle"));
    }

    protected override void Draw(Brush brush, Vector2 size)
    {
        base.Draw(brush, size);
        if (IsHere) Halo(brush, 62);
        if (IsHere || IsBoss) Flag(brush, IsHere ? 1.1f : .7f, IsHere);
        else
        {
            Oval(brush, foot, 17, ink);
            Oval(brush, foot, 13, Status switch { StageStatus.Lock => locked, StageStatus.Open => open, _ => won[(int)best] });
        }
    }

    /// <summary>It stands out while it is still to be won.</summary>
    protected void Flag(Brush brush, float scale, bool stands)
    {
        var colours = stands ? "main=orange" : Status == StageStatus.Passed ? flags[(int)best] : "main=grey";
        if (Pictures.Get("stage-flag", colours) is { } flag)
            brush.List.Add(flag, Matrix3x2.CreateScale(scale) * Matrix3x2.CreateTranslation(foot) * brush.Place, brush.Fade(Tint.White));
    }

    protected void Halo(Brush brush, float half) => Oval(brush, foot, half * (1 + .08f * MathF.Sin((float)Time.UnscaledNow * 3)), halo.Fade(.5f));

    protected static void Oval(Brush brush, Vector2 at, float half, Tint tint) =>
        brush.Stretch(Pictures.Disc, new Rect(at.X - half, at.Y - half * .74f, 2 * half, 1.48f * half), tint, 0);
}
