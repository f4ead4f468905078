namespace Lanternhold;

/// <summary>One that stands there.</summary>
public sealed class HomeMapBaseUnit : Component
{
    /// <summary>How far around its middle a press means it, and how high that is.</summary>
    const float wide = .95f, high = .8f;

    /// <summary>So far off the middle of somebody a press lies on himself, whoever's title is there: a part of how far it means him.</summary>
    internal const float Himself = .6f;

    /// <summary>So far off is a place where nobody reads its title yet: there it is meant if nobody else is.</summary>
    const float unread = .95f;

    /// <summary>A finger is not exact.</summary>
    const float finger = .15f;

    /// <summary>Of titles: as high in every window as one reads without effort, with the board around them, and where that begins and has its middle.</summary>
    static float Letters => Wide.IsNow ? .39f : .47f;
    static float BoardHeight => Letters + .14f;
    const float foot = -.24f;
    static float Below => foot - BoardHeight / 2;

    /// <summary>So near to the hero its title is read, and how quickly that comes and goes.</summary>
    const float legible = 4.5f, comes = .2f;

    SceneObject? tag;
    bool isRead;
    WordsView? words;
    PictureView? board;
    LightView? lamp;

    public HomeMapUnit Data { get; private set; } = null!;

    /// <summary>The hero is there, and was asked already.</summary>
    internal bool isMet;

    public void SetData(HomeMapUnit unit)
    {
        Data = unit;
        // a goose, for one, does not cheer
        if (unit.Clip != "" && Object.GetBelow<Animator>() is { } animator && animator.Length(unit.Clip) > 0) animator.Play(unit.Clip);
        if (Get<PictureView>() is { } drawing) drawing.colours = unit.Colours;
        if (unit.Light > 0) (lamp ??= new SceneObject("Lamp", Object) { LocalPosition = new(.1f, .9f) }.Add<LightView>()).ground = unit.Light;
        if (unit.Title != "" && words == null) Write();
        ShowTitle();
    }

    /// <summary>On its last day with the time that is left.</summary>
    internal void ShowTitle()
    {
        if (words == null || words.text == Title) return;
        words.text = Title;
        board!.size = new(WidthOf(Title), BoardHeight);
    }

    string Title => TitleOf(Data);
    static string TitleOf(HomeMapUnit unit) => unit.Leaves?.Invoke() is < TimeUtils.Day and var left ? $"{unit.Title} · {TimeUtils.ToTimeSpanString3(left)}" : unit.Title;

    /// <summary>A name takes more room than the number of a stage.</summary>
    static float WidthOf(string title) => Math.Max(1, Fonts.Measure(FontFace.Title, Letters, title) + .36f);

    /// <summary>Two of them lie on each other, or on a title: a press could mean both.</summary>
    public static bool IsCrowd(HomeMapUnit one, HomeMapUnit other) =>
        Vector2.Distance(one.At, other.At) < farthest && (FigureOf(one, 1).Overlaps(FigureOf(other, 1)) || IsTitleOn(one, other) || IsTitleOn(other, one));
    const float farthest = 12;

    static bool IsTitleOn(HomeMapUnit one, HomeMapUnit other) => one.Title != "" && BoardOf(one) is var board && (board.Overlaps(FigureOf(other, Himself)) || other.Title != "" && board.Overlaps(BoardOf(other)));

    static Rect FigureOf(HomeMapUnit unit, float part) => PartOf(unit, high, new(wide * part));
    static Rect BoardOf(HomeMapUnit unit) => PartOf(unit, Below, new Vector2(WidthOf(TitleOf(unit)), BoardHeight) / 2);
    static Rect PartOf(HomeMapUnit unit, float middle, Vector2 half) => Rect.Between(unit.At + (new Vector2(0, middle) - half) * unit.Size, unit.At + (new Vector2(0, middle) + half) * unit.Size);

    /// <summary>Its title stands before its foot.</summary>
    void Write()
    {
        tag = new("Title", Object) { LocalPosition = new(0, Below), LocalScale = default };
        board = tag.Add<PictureView>();
        (board.picture, board.colours) = ("tag", "main=dark");
        words = new SceneObject("Words", tag) { LocalPosition = new(0, -Letters / 3) }.Add<WordsView>();
        (words.size, words.layer, words.height, words.order) = (Letters, View.Standing, -.58f, 1);
    }

    /// <summary>Who calls, and what is met from afar, is known from afar; of all others the name of what is near is enough.</summary>
    /// <param name="isAimed">The key would lead to it.</param>
    internal bool HasName(Vector2 hero, bool isAimed) => board != null && (isAimed || Data.Calls || Data.IsMetFromAfar || Vector2.Distance(hero, Data.At) < legible);

    /// <summary>Where two names meet, the one with less of this is read: that of who calls, then the nearest. What is read stays so.</summary>
    internal float Waits(Vector2 hero) => Vector2.Distance(hero, Data.At) + (Data.Calls ? 0 : afar) + (Data.Needs != "" ? afar : 0) - (isRead ? 1 : 0);
    const float afar = 100;

    /// <summary>Its name as it lies in the world, with some room around it before it appears.</summary>
    internal (Vector2 Middle, Vector2 Half) Name => (Object.Position + new Vector2(0, Below * Data.Size), (board!.size * Data.Size + (isRead ? default : new Vector2(room))) / 2);
    const float room = .2f;

    /// <summary>That would lie on somebody who can be visited.</summary>
    internal bool IsBelow(Rect name) => Data.Interact != null && FigureOf(Data, Himself).Overlaps(name);

    /// <summary>Where clouds or rocks lie on one of its ends, it is read above them.</summary>
    internal void Lift(Func<Vector2, bool> isClear)
    {
        if (board == null) return;
        var end = new Vector2(Name.Half.X, 0);
        board.layer = words!.layer = isClear(Name.Middle + end) && isClear(Name.Middle - end) ? View.Standing : FogOfWar.Clouds + 1;
    }

    internal void Tell(bool isRead)
    {
        if (tag == null || isRead == this.isRead) return;
        this.isRead = isRead;
        Tween.KillAll(tag);
        tag.ScaleTo(isRead ? 1 : 0, comes).On(Clock.Unscaled);
    }

    /// <summary>The middle of it with its title, and half of its size.</summary>
    internal (Vector2 Middle, Vector2 Half) Whole => (Object.Position + new Vector2(0, (high + Below) / 2 * Data.Size), new Vector2(Math.Max(wide, board?.size.X / 2 ?? 0), high - Below) * Data.Size);

    internal Vector2 Top => Object.Position + new Vector2(0, 2 * high * Data.Size);

    /// <summary>Its feet, or the lower edge of its title.</summary>
    internal Vector2 Foot => Object.Position + new Vector2(0, board == null ? 0 : (foot - BoardHeight) * Data.Size);

    /// <summary>Nothing that is said lies on it.</summary>
    internal void KeepClear()
    {
        if (Data is { Interact: not null, Needs: "" } && Camera.Sees(Object.Position)) Places.Keep(Whole.Middle, Whole.Half);
    }

    /// <summary>Where its head is, or the sign above that.</summary>
    Vector2 Sign => Object.GetAll<PictureView>().Aggregate(new Vector2(0, head), (top, part) => (part.Object.Position - Object.Position) / Data.Size is var place && place.Y > top.Y ? place : top);
    const float head = 1.2f;

    /// <summary>It, or its title.</summary>
    public bool IsAt(Vector2 place) => Data.Interact != null && Off(place) < 1;

    /// <summary>How far off it that is, from its middle up to its head or sign: 1 where a press means it no more.</summary>
    public float Off(Vector2 place)
    {
        var at = (place - Object.Position) / Data.Size;
        var off = at.AwayFrom(new(0, high), Sign) / wide;
        return board != null && MathF.Abs(at.X) < board.size.X / 2 + finger && MathF.Abs(at.Y - Below) < board.size.Y / 2 + finger
            || Object.GetBelow<ChattingDialog>()?.IsAt(place) == true ? Math.Min(off, isRead ? Himself : unread) : off;
    }

    public bool IsNear(Vector2 hero) => Data.Interact != null && Vector2.Distance(hero, Data.At) < Data.Reach;
}
