using System.Reflection;

namespace Lanternhold;

/// <summary>Whom a card makes stronger, or weaker. One that pays silver or saves it is there for the buildings.</summary>
public enum CardTarget
{
    Hero, Melee, Range, Troops, Fighters, Everybody, Towers, Keep, Fences, Buildings, Barracks, Loft,
    Enemies, FlyingEnemies, WalkingEnemies, ShootingEnemies, StrikingEnemies,
}

/// <summary>The card that a class is. One class may be several: then they differ in their values and in whom they help.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true, Inherited = false)]
sealed class CardAttribute(int id, CardTarget target) : Attribute
{
    public int Id => id;
    public CardTarget Target => target;
}

/// <summary>A card at work in a battle, from its beginning to its end.</summary>
public abstract class CardBase : Boon
{
    CardInfoConfig config = null!;
    int star;

    protected int Id => config.id;

    /// <summary>Whom it is for.</summary>
    protected CardTarget Target { get; private set; }

    internal void InitData(CardInfoConfig config, int star, CardTarget target)
    {
        (this.config, this.star, Target) = (config, star, target);
        Begin();
        BeginDays();
    }

    /// <summary>The stage has paid its silver. A saved battle gets back what it had right after.</summary>
    internal void Give() => OnPick();

    protected bool IsMeant(UnitBattleInterface unit) => Includes(Target, unit);

    internal static bool Includes(CardTarget target, UnitBattleInterface unit) => unit switch
    {
        BuildingDataContainer building => target switch
        {
            CardTarget.Towers => building.Is(UnitTag.Tower),
            CardTarget.Keep => building.Is(UnitTag.Castle),
            CardTarget.Fences => building.Is(UnitTag.Wall),
            CardTarget.Barracks => building.Is(UnitTag.Barracks),
            CardTarget.Loft => building.Is(UnitTag.Loft),
            _ => target is CardTarget.Buildings or CardTarget.Everybody,
        },
        TroopsDataContainer troop => target switch
        {
            CardTarget.Melee => U.IsMeleeTroop(troop.UnitId),
            CardTarget.Range => U.IsRangeTroop(troop.UnitId),
            _ => target is CardTarget.Troops or CardTarget.Fighters or CardTarget.Everybody,
        },
        EnemyDataContainer enemy => target switch
        {
            CardTarget.FlyingEnemies => IsFlying(enemy),
            CardTarget.WalkingEnemies => !IsFlying(enemy),
            CardTarget.ShootingEnemies => enemy.DamageType == DamageType.RangedDamage,
            CardTarget.StrikingEnemies => enemy.DamageType == DamageType.MeleeDamage && !IsFlying(enemy),
            _ => target == CardTarget.Enemies,
        },
        _ => unit is HeroDataContainer && target is CardTarget.Hero or CardTarget.Fighters or CardTarget.Everybody,
    };

    static bool IsFlying(EnemyDataContainer enemy) => enemy.Unit.Object.Layer == GameConstant.Faction.Layer.Fly;

    // ---- in the list of sources

    public override SourceType SourceType => SourceType.Card;
    public override int Rarity => (int)config.rarity;
    public override string GetIconPath() => CardService.GetIconResourcePath(config.id);
    public override string GetLocalizeName() => CardService.GetNameLocalize(config.id);
    public override string GetLocalizeDes() => CardService.GetStatDesTxt(config.id, star);
    public override string ToString() => $"card {config.id}";
}

/// <summary>Finds what a card does: its own class, or its lines among the plain ones.</summary>
static class CardFactory
{
    static readonly Lazy<Dictionary<int, Type>> classes = new(static () => Family.ByKeys<int, CardBase>(static type => type.GetCustomAttributes<CardAttribute>().Select(static own => own.Id)));

    public static IEnumerable<int> All => classes.Value.Keys.Concat(PlainCards.All);

    /// <summary>Begins to play it; nothing for a card that nobody plays.</summary>
    public static CardBase? Begin(CardInfoConfig config, int star)
    {
        var values = config.data.At(star);
        if (classes.Value.TryGetValue(config.id, out var type))
        {
            var card = Family.Make<CardBase>(type, values);
            card.InitData(config, star, type.GetCustomAttributes<CardAttribute>().First(own => own.Id == config.id).Target);
            return card;
        }
        if (PlainCards.Of(config.id) is not { Length: > 0 } gains) return null;
        var plain = new PlainCard(gains, values);
        plain.InitData(config, star, gains[0].Target);
        return plain;
    }

    /// <summary>Finds rows that nobody plays, classes without a row, cards without words, and values that do not fit.</summary>
    [Checks]
    static IEnumerable<string> Check(CardCollection all, string path)
    {
        foreach (var (id, reason) in Mistakes(all)) yield return $"{ContentCheck.PlaceOf(path, "id", id)}: card {id}: {reason}";
    }

    internal static IEnumerable<(int Id, string Reason)> Mistakes(CardCollection all)
    {
        foreach (var id in All.Where(id => all.GetCardInfo(id) == null)) yield return (id, "it has a class, but no row");
        foreach (var twice in All.GroupBy(static id => id).Where(static same => same.Count() > 1)) yield return (twice.Key, "it has a class, and is a plain one as well");
        foreach (var card in all.dataGroups)
        {
            var (values, gains) = (card.data.At(1), PlainCards.Of(card.id));
            var misfits = classes.Value.TryGetValue(card.id, out var type) ? Family.Misfits(values, type)
                : gains.Length == 0 ? ["no class plays it"] : Family.Misfits(values, PlainCards.Taken(gains));
            foreach (var misfit in misfits) yield return (card.id, misfit);
            foreach (var key in (string[])[$"item_name_{card.id}", $"item_des_{card.id}"]) if (Texts.Find("item", key) == null) yield return (card.id, $"item.csv lacks \"{key}\"");
        }
    }
}
