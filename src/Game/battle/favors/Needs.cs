namespace Lanternhold;

/// <summary>What must be there, or still come, for a favor to do anything.</summary>
[Flags]
enum Need
{
    Mornings = 1,

    /// <summary>The purse and the next morning pay for less than two thirds of what is left to buy, or somebody likes silver in the purse: on the last day something is still to be wished for.</summary>
    Wishes = 2,

    Troops = 4, Archers = 8, Bow = 16, Houses = 32, Halls = 64, Towers = 128, WickTowers = 256, Incomes = 512, Roofs = 1 << 10, NoBirds = 1 << 11,

    // as many as the card speaks of

    /// <summary>That can still grow to level 2.</summary>
    SmallHouses = 1 << 12,
    Growing = 1 << 13,

    /// <summary>Nothing stands there yet, or they are still to come.</summary>
    HousePlaces = 1 << 14, TowerPlaces = 1 << 15,

    /// <summary>The keep is at level 1, and something around it is not built.</summary>
    FirstPlaces = 1 << 16,

    /// <summary>What it wants in the end falls due before the battle is over: after as many nights as its third number says.</summary>
    DueDay = 1 << 17,

    /// <summary>Winning pays gold.</summary>
    Gold = 1 << 18,

    /// <summary>Three nights are still to come, so that what grows with them comes to something.</summary>
    Nights = 1 << 19,

    /// <summary>Nobody likes a full purse yet: twice that would spare the player all building.</summary>
    NoPurse = 1 << 20,

    /// <summary>Something could still be built there.</summary>
    Plots = 1 << 21,

    /// <summary>A boss comes tonight.</summary>
    Boss = 1 << 22,

    /// <summary>Tonight some come for the keep's light; or thieves by two roads.</summary>
    Thieves = 1 << 23, TwoRoads = 1 << 24,

    /// <summary>Something that the player has built.</summary>
    Hold = Troops | Archers | Houses | Halls | Towers | WickTowers | Incomes | Roofs | SmallHouses,
}

/// <summary>A favor that may be of no use to somebody. Then it is not offered.</summary>
[AttributeUsage(AttributeTargets.Class)]
sealed class NeedsAttribute(Need need) : Attribute
{
    static readonly Dictionary<Need, Func<FavorStatConfig, bool>> all = new()
    {
        [Need.Mornings] = static _ => !ModeService.IsMaxWave(),
        [Need.Wishes] = static _ => EconomyInGameService.coinInGamePlay + EconomyInGameService.NextMorning() < BuildingService.PriceOfAll() * 2 / 3 || EconomyInGameService.Liked() > 0,
        [Need.Troops] = static _ => BattleManager.allyList.Exists(Whom.IsTroop),
        [Need.Archers] = static _ => BattleManager.allyList.Exists(Whom.IsArcher),
        [Need.Bow] = static _ => WeaponServiceInGame.CurrentWeapon?.passive is { CanBounce: true },
        [Need.Houses] = static _ => FavorBase.Houses.Count > 0,
        [Need.Halls] = static _ => Stands(Whom.IsHall),
        [Need.Towers] = static _ => Stands(Whom.IsTower),
        [Need.WickTowers] = static _ => Stands(static building => building.UnitId == FreeTowers.Tower),
        [Need.Incomes] = static _ => Stands(static building => building.Is(UnitTag.Income)),
        [Need.Roofs] = static _ => Stands(RoofArchers.HasRoof),
        [Need.NoBirds] = static _ => !FavorService.Taken<BirdsFromNowOn>().Any(),
        [Need.SmallHouses] = static card => FavorBase.SmallHouses.Count >= Many(card),
        [Need.Growing] = static card => Works.Raisable.Count >= Many(card),
        [Need.HousePlaces] = static card => LimitedWorks.PlacesFor<FreeHouses>(FreeHouses.IsMeant) >= Many(card),
        [Need.TowerPlaces] = static card => LimitedWorks.PlacesFor<FreeTowers>(FreeTowers.IsMeant) >= Many(card),
        [Need.FirstPlaces] = static _ => FreeBeginning.Places.Count > 0,
        [Need.Gold] = static _ => ModeService.ModeGamePlay.Rewards.GoldToWin > 0,
        [Need.Nights] = static _ => ModeService.GetMaxWave() - ModeService.CurrentWave >= 2,
        [Need.NoPurse] = static _ => !FavorService.Taken<RichLandlord>().Any(),
        [Need.Plots] = static _ => Tents.Places.Count > 0,
        [Need.Boss] = static _ => FavorService.Boss != 0,
        [Need.Thieves] = static _ => BattleManager.IsForetold && Roads.Tonight.Any(static entry => entry.IsStraight),
        [Need.TwoRoads] = static _ => BattleManager.IsForetold && Roads.Tonight.Select(static entry => entry.spawnLocation).Distinct().Count() > 1,
        [Need.DueDay] = static card => ModeService.GetMaxWave() - ModeService.CurrentWave > card.c,
    };

    public bool IsOfHold => (need & Need.Hold) != 0;

    public bool AreMet(FavorStatConfig card) => all.All(one => !need.HasFlag(one.Key) || one.Value(card));

    /// <summary>Of how many the card speaks.</summary>
    static int Many(FavorStatConfig card) => Math.Max(1, (int)card.a);

    static bool Stands(Func<BuildingDataContainer, bool> wanted) => BuildingService.buildingDict.Values.Any(building => building.IsBuilt && wanted(building));
}
