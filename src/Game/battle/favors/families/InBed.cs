using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Some of the guests stay in bed. The signs of the roads say how many are left.</summary>
abstract class InBed : FavorBase
{
    /// <summary>Of tonight's guests, and how many come; those who do are counted.</summary>
    int left, coming, came;

    /// <summary>Which part it keeps there now of those whom nothing else does.</summary>
    float kept;

    /// <summary>Those whom it keeps there would have come.</summary>
    protected override RoadForecast Without() => new(stay: Others);

    /// <summary>The part of them that does so tonight, or would with the next level of that building; below zero more come.</summary>
    protected abstract float PartWith(BuildingDataContainer? next);
    protected float Part => PartWith(null);

    internal override float Wakes(BuildingDataContainer next) => (1 - PartWith(next)) / (1 - kept);

    /// <summary>The part that stays there without it.</summary>
    float Others => 1 - (1 - CharacterService.InBed) / (1 - kept);

    static float Both(float others, float part) => 1 - (1 - others) * (1 - part);

    void Tuck()
    {
        CharacterService.InBed = Both(Others, Part);
        kept = Part;
    }

    protected override void OnInit()
    {
        // before the signs of the roads count them
        Hear(EventName.GamePlay.InitEnemyDataWave, _ => Tuck());
        Hear(EventName.GamePlay.EnemyPreSpawn, _ => { if (came++ < coming && left > 0) Help((float)left / coming, Hero); });
    }

    protected override void OnRemove() => CharacterService.InBed = Others;

    protected override void OnPick() => OnStartDay();
    protected override void OnStartDay() => EventGamePlayManager.Emit(EventName.GamePlay.ReInitWaveData);

    protected override void OnStartNight()
    {
        Tuck();
        (coming, came) = (Coming(CharacterService.InBed), 0);
        left = Coming(Others) - coming;
        if (left > 0) BossWords.Tell(Texts.Get("battle", "in_bed", left), BossTrick.saved);
    }

    /// <summary>What it comes to if that part stays in bed of those whom others let come.</summary>
    protected FavorNow? With(float part) => Coming(Others) is > 0 and var all ? new("people", $"{all}", $"{Coming(Both(Others, part))}") : null;

    /// <summary>All but their boss, with those whom they lead, if that part of them stays in bed.</summary>
    static int Coming(float inBed) => EnemyIndicatorService.ListCluster.SelectMany(static road => road.Coming).Where(static entry => !U.IsBoss(entry.enemyId)).Sum(entry => SpawnPointThread.CountOf(entry, inBed) * (1 + Entourage.Led(entry.enemyId)));
}

/// <summary>Whoever hears hammers all day is not in the mood to go out.</summary>
[Favor(243, Divine)]
sealed class FullBeds(float part, int most) : InBed
{
    int built;

    public override FavorNow? Now => FavorNow.Levels(most);
    protected override bool IsForTonight => true;
    protected override float PartWith(BuildingDataContainer? next) => IsTonight ? part * Math.Min(most, built + (next == null ? 0 : 1)) : 0;

    protected override void OnInit()
    {
        base.OnInit();
        Hear(EventName.GamePlay.Building.BuildOrUpgradeSuccess, building =>
        {
            if (!IsTonight || built == most) return;
            built++;
            ShowOver(building);
            OnStartDay();
        });
    }
}

/// <summary>What is in the purse as the night falls.</summary>
[Favor(250, Legendary)]
sealed class HushMoney(float part, int most) : InBed
{
    public override int LikedSilver => most;
    public override string Kept => Texts.Get("battle", "kept_in_bed", U.FormatPercent(Part));
    public override FavorNow? Now => With(Part);
    protected override float PartWith(BuildingDataContainer? next) => part * Math.Clamp(EconomyInGameService.LeftAfter(next?.Price ?? 0), 0, most);
    protected override IEnumerable<UnitBattleInterface> Workers => [Keep];

    protected override void OnInit()
    {
        base.OnInit();
        Hear(EventName.GamePlay.Building.BuildOrUpgradeSuccess, OnStartDay);
    }
}

/// <summary>Who comes tonight has slept in tomorrow.</summary>
[Favor(246, Legendary), Needs(Need.Mornings)]
sealed class EarlyGuests(float part) : InBed
{
    public override FavorNow? Now => Tomorrow.Reckon(() => With(part));
    protected override float PartWith(BuildingDataContainer? next) => Nights switch { 0 => -part, 1 => part, _ => 0 };
}
