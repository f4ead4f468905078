namespace Lanternhold;

/// <summary>
/// Something that there is to do in the game, and all that the rest of the game needs to know of it. It is found because it is there:
/// nobody lists it. The start, home and whoever wants to know something ask every feature in turn, and what fails in one costs only that one.
/// The README beside this file has the recipe, also for what it keeps, does in battles and begins anew each day.
/// </summary>
public abstract class Feature(FeatureType? type = null)
{
    readonly Dictionary<Type, Func<object>> previews = [];

    /// <summary>What the campaign opens; nothing for what is open from the beginning.</summary>
    public FeatureType? Type => type;

    /// <summary>What has to be open before its doors are; nothing for those that always are.</summary>
    public virtual FeatureType? Needs => Type ?? Door?.With;

    /// <summary>It is there today; feasts come and go, and with them the packs, currencies, errands and ways that belong to them.</summary>
    public virtual bool IsOn => true;

    public bool IsUnlocked => Needs is not { } needed || FeatureService.IsUnlockFeature(needed);

    /// <summary>It is open, and the player has been told.</summary>
    public bool IsMet => IsUnlocked && (Needs is not { } needed || FeatureService.IsShowedFeature(needed));

    /// <summary>More of it that the campaign opens later. Notices and errands about that lead to the same window.</summary>
    public FeatureType[] Parts { get; protected init; } = [];

    /// <summary>What it is called where somebody asks who has given something.</summary>
    public virtual string Name => Door is { } door ? Texts.Get(door.Table, door.Key) : Type is { } type ? FeatureService.GetName(type) : "";

    /// <summary>The window in which it begins.</summary>
    public string Window { get; protected init; } = "";

    /// <summary>Its place at home. Features of the navigation have theirs there, others in windows of their own.</summary>
    public HomeDoor? Door { get; protected init; }

    /// <summary>How many things wait for the player. Every door to its window has a badge while more do than when he was last there.</summary>
    public Func<int>? News { get; protected init; }

    /// <summary>What of its news the button that takes all leaves to him. Without it that is nothing where this feature has <see cref="Collect"/>, and all elsewhere.</summary>
    public Func<int>? Rest { get; protected init; }

    /// <summary>It stands in the country, and its news call from the list of all that waits there.</summary>
    public bool IsInCountry { get; protected init; }

    /// <summary>Something is the player's already, and only has to be taken: the badge stays until he has, and comes before those of others.</summary>
    public Func<bool>? Pays { get; protected init; }

    /// <summary>While it waits the player loses time, such as that of idle hands: what he has seen calls again in the morning.</summary>
    public bool CallsEachDay { get; protected init; }

    /// <summary>What calls there, unless it <see cref="Pays"/>, makes something stronger: its badge is a green arrow, and the red one is for what waits.</summary>
    public bool IsForGrowth { get; protected init; }

    /// <summary>Behind such a door also lies something to open, such as a chest for which there is a key: that is more than growth.</summary>
    public Func<bool>? Opens { get; protected init; }

    /// <summary>That lies in many places: at home there is one press for it, also while nobody else pays.</summary>
    public bool PaysInPieces { get; protected init; }

    /// <summary>Takes all that <see cref="Pays"/> tells of. At home one press does so for every feature that has it.</summary>
    public Action? Collect { get; protected init; }

    /// <summary>A battle has earned it: what is done by its end is paid there, and does not wait at home.</summary>
    public bool IsPaidInBattle { get; protected init; }

    /// <summary>What went on by itself while he was away, and has cost him something; nothing for nothing.</summary>
    public Func<NightWork?>? Overnight { get; protected init; }

    /// <summary>What would make the player stronger with one press; a defeat offers it. Nothing when he can have none now.</summary>
    public Func<QuickHelp?>? Help { get; protected init; }

    /// <summary>What it sells of a currency that lacks, if the player can pay it: said where it lacks, with one press.</summary>
    public Func<MoneyType, QuickHelp?>? Sells { get; protected init; }

    /// <summary>What stands still, such as hands that have nothing to do, and the press that sets it going: said when he has taken all that waited. Nothing while all are busy.</summary>
    public Func<QuickHelp?>? Idle { get; protected init; }

    /// <summary>What a thing that the player has just got does for him at once, with one press; nothing when that is not worth a moment of its own. Without a word to press it does so already.</summary>
    public Func<Resource, QuickHelp?>? Suits { get; protected init; }

    /// <summary>The same for a thing that he has bought: he wants to use it, however good it is.</summary>
    public Func<Resource, QuickHelp?>? Wanted { get; protected init; }

    /// <summary>What could grow here next, and what that costs: who sells a part of it says so.</summary>
    public Func<IEnumerable<Growth>>? CanGrow { get; protected init; }

    /// <summary>Errands and buttons that lead to it.</summary>
    public Way[] Ways { get; protected init; } = [];

    /// <summary>What only this feature reports: errands ask for it from then on.</summary>
    public SubjectType[] Reports { get; protected init; } = [];

    /// <summary>Kinds of units that are heard as a crowd while enough of them strike, or shoot.</summary>
    public SoundCombatLoopCondition[] MeleeCrowds { get; protected init; } = [];
    public SoundCombatLoopCondition[] RangeCrowds { get; protected init; } = [];

    /// <summary>Something for a window to show when somebody only wants to look at it: <c>./play --window screen_gift</c></summary>
    protected void Preview<T>(Func<T> sample) where T : class => previews[typeof(T)] = sample;

    internal Func<object>? PreviewOf(Type property) => previews.GetValueOrDefault(property);

    /// <summary>The game starts; the player's data is there, and mostly the time.</summary>
    public virtual Task AtStart() => Task.CompletedTask;

    /// <summary>The home scene opens. What runs there can join its object.</summary>
    public virtual void AtHome(SceneObject home) { }

    /// <summary>When it is its turn to <see cref="Ask"/>.</summary>
    public HomeTurn Turn { get; protected init; } = HomeTurn.Features;

    /// <summary>Shows one thing that may need the player's attention, and says whether it did: then the others wait for the next time.</summary>
    public virtual Task<bool> Ask() => Task.FromResult(false);

    /// <summary>What the next days bring here, in a sentence, and in how many seconds: of all features the nearest is told each morning. Nothing while all is as usual.</summary>
    public virtual (long In, string Words)? LookAhead() => null;

    /// <summary>What the player has left in the middle, by its name: the way into the battle leads there. Nothing when he has not.</summary>
    public Func<string?>? LeftOff { get; protected init; }

    /// <summary>The player has said that he wants it: nothing is asked once more.</summary>
    public virtual Task<bool> GoOn() => Ask();

    /// <summary>What opens the window again from which the player went into the battle that he comes from, and says whether it did; nothing when he comes from elsewhere. Asked once as he arrives, used when he has seen what is new at home.</summary>
    public virtual Func<Task<bool>>? Return() => null;
}

/// <summary>Something that was done for the player while he was away, in a sentence, and the switch of whoever did it.</summary>
public sealed record NightWork(string Words, Func<bool> IsOn, Action<bool> Switch);

/// <summary>Something that can grow, by its name, for money that he may not have yet. All else that it takes is there.</summary>
public sealed record Growth(string Name, IEnumerable<Resource> Price);

/// <summary>Who comes first when the player comes home: a battle that was left in the middle, the country that he has lit, what his way has opened, what came while he was away, and then everybody.</summary>
public enum HomeTurn { Battle, Finale, Opened, Rewards, Features }

/// <summary>Something stronger that can be had at once: what it is, what it brings, and what it costs.</summary>
/// <param name="Gain">By which part that grows which it makes stronger.</param>
/// <param name="Call">The text in "common" with which it is cried out.</param>
/// <param name="Becomes">What lies there after the press, if that is something else.</param>
/// <param name="Rarity">In its colours it lies, if it has one.</param>
public sealed record QuickHelp(string Picture, string Name, string Words, string Press, Action Take, Resource? Price = null, float Gain = 0, string Call = "grows_now", Resource? Becomes = null, Rarity Rarity = Rarity.Epic)
{
    /// <summary>Less is hardly felt.</summary>
    const float felt = .04f;

    /// <summary>Who has it.</summary>
    public Feature? Of { get; init; }

    /// <summary>It takes neither gold nor Glowstones, which are good for so much else.</summary>
    public bool IsFree => Price is not { type: ResourceType.MoneyType, id: (int)MoneyType.Gold or (int)MoneyType.Gem, number: > 0 };

    /// <summary>What is felt most comes first, and before it all that is free of that.</summary>
    public (int Turn, float Gain) Worth => (Gain < felt ? 0 : IsFree ? 2 : 1, Gain);

    /// <summary>The same for who can have several, one after the other: of what has a price, what brings most for it.</summary>
    public (int Turn, float Gain) WorthItsPrice => IsFree ? Worth : (1, Gain / (float)Price!.number);
}

/// <summary>Where a door is: at home, or in the window of one there that other ways to fight than the campaign share, or treats. The door to all of them has no place among them.</summary>
public enum HomeSide { None, Home, Modes, Treats }

/// <summary>A door at home: its drawing, and the text that names it. One whose feature the campaign does not open may open with another's.</summary>
public sealed record HomeDoor(HomeSide Side, string Drawing, string Table, string Key, string Colours = "", FeatureType? With = null)
{
    /// <summary>It is behind a <see cref="SharedDoor"/>, which calls for it.</summary>
    public bool IsShared => Side is HomeSide.Modes or HomeSide.Treats;

    /// <summary>For a door that comes and goes: whether it is there now. These stand behind all others.</summary>
    public Func<bool>? IsThere { get; init; }

    /// <summary>For what is not always open: says so to the player, and whether it may open now.</summary>
    public Func<Task<bool>>? MayEnter { get; init; }

    /// <summary>Puts more on it than its drawing and name.</summary>
    public Action<FeatureDoor>? Furnish { get; init; }
}
