namespace Lanternhold;

/// <summary>
/// What the stranger left, at work until the battle ends. A member names its story and says what it does:
/// <code>sealed class Story1() : StoryBase(StoryType.SilverNow) { protected override void OnPick() => Pay(config.aStat, Place); }</code>
/// </summary>
public abstract class StoryBase(StoryType type) : Boon
{
    StoryOption option = null!;

    /// <summary>The values of its row.</summary>
    protected StorySubSubConfig config => option.Config;

    /// <summary>What it keeps. It is saved each morning, with all that the story has given by then.</summary>
    protected RoadsideData Saved { get; private set; } = new();

    /// <summary>Which of its values counts down as <see cref="RoadsideData.count"/> grows; none by default.</summary>
    protected virtual int Counted => -1;

    /// <summary>There is something for it to work on, or can still be. Else nobody offers it.</summary>
    public virtual bool IsOfUse => true;

    /// <summary>A building of a kind is still to be built, or to grow.</summary>
    protected static bool MayGrow(Func<BuildingDataContainer, bool> wanted) => BuildingService.PlacesToCome().Any(wanted) || Standing(wanted).Exists(static building => !building.IsHighest);

    /// <summary>Where the stranger stood.</summary>
    protected static Vector2 Place => StoryService.Place;

    internal void InitData(StoryOption option, RoadsideData saved, bool isNew)
    {
        (this.option, Saved) = (option, saved);
        if (isNew) OnPick();
        Begin();
        BeginDays();
    }

    public StoryType Type => type;
    public override SourceType SourceType => SourceType.Story;
    public override int Rarity => option.Rarity;
    public override string GetIconPath() => option.IconPath;
    public override string GetLocalizeName() => option.Name;

    /// <summary>What is left of it.</summary>
    public override string GetLocalizeDes()
    {
        var values = option.Values;
        if (Counted >= 0) values[Counted] = Math.Max(0, values[Counted] - Saved.count);
        return option.GetLocalizeStory(values: values);
    }

    public override string ToString() => $"story {(int)type}";
}

public static class StoryFactory
{
    static readonly Lazy<Dictionary<StoryType, Type>> classes = new(static () => Family.ByKey<StoryType, StoryBase>(static story => story.Type));

    /// <summary>All that have something to do.</summary>
    public static IEnumerable<StoryType> All => classes.Value.Keys.Concat(StoryOfStrength.All).Where(static type => type != StoryType.None);

    public static StoryBase? Get(StoryType type) =>
        StoryOfStrength.Of(type) ?? (type != StoryType.None && classes.Value.TryGetValue(type, out var found) ? (StoryBase)Activator.CreateInstance(found)! : null);
}
