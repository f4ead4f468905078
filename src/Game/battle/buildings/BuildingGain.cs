using static Lanternhold.EnumBase;

namespace Lanternhold;

/// <summary>One thing that a building's next level brings, as a picture and a number.</summary>
public readonly record struct BuildingGain(string Picture, float Amount, string Text)
{
    static readonly (string Picture, Func<BuildingDataContainer, StraitInfo, int, float> Value, bool IsPart)[] kinds =
    [
        // what makes a form special comes first
        ("stat-targets", (_, form, _) => Math.Max(0, form.GetStat(BuildingStatTypeInCsv.TowerTargetCount) - 1), false),
        ("effect-burn", (_, form, _) => form.GetStat(BuildingStatTypeInCsv.SkillPercentDamage), true),
        ("effect-regrow", (_, form, _) => form.GetStat(BuildingStatTypeInCsv.SkillHealing), true),
        ("effect-thorns", (_, form, _) => form.GetStat(BuildingStatTypeInCsv.PercentTakeDamage), true),
        ("sword-flame", (_, form, _) => form.GetStat(BuildingStatTypeInCsv.AttackPercent), true),
        ("stat-haste", (_, form, _) => form.GetStat(BuildingStatTypeInCsv.AtkSpeedPercent), true),
        ("heal", (_, form, _) => form.GetStat(BuildingStatTypeInCsv.HpPercent), true),
        ("boots", (_, form, _) => form.GetStat(BuildingStatTypeInCsv.MoveSpeedPercent), true),
        ("bang-stick", (_, form, _) => form.GetStat(BuildingStatTypeInCsv.SkillDamageRaw), false),
        // then what every level brings
        ("people", (_, form, _) => form.numberSpawn, false),
        ("silver", (building, form, level) => BuildingStatViewService.Harvest(building, BuildingStatViewService.Of(building, form, BuildingStatTypeInCsv.Income), level) + (form.strait == Trait.ProsperousFarm ? Trait20.silver : 0), false),
        ("stat-attack", (building, form, _) => BuildingStatViewService.Of(building, form, BuildingStatTypeInCsv.Attack), false),
        ("shield", (building, form, _) => BuildingStatViewService.Of(building, form, BuildingStatTypeInCsv.Hp), false),
    ];

    /// <summary>What the next level brings at least, whatever the player chooses there.</summary>
    public static List<BuildingGain> Of(BuildingDataContainer building)
    {
        var forms = BuildingService.Choices(building).ConvertAll(form => Between(building, form.traitInfo));
        return [.. forms.SelectMany(gains => gains).GroupBy(gain => gain.Picture).Where(alike => alike.Count() == forms.Count).Select(alike => alike.MinBy(gain => gain.Amount))];
    }

    /// <summary>What the next form has more of than the one that stands.</summary>
    public static List<BuildingGain> Between(BuildingDataContainer building, StraitInfo next)
    {
        var (gains, now, level) = (new List<BuildingGain>(), building.Level > 0 ? building.Strait : null, building.Level);
        // other troops: how many there will be, and not how many more
        var isRelieved = now?.spawnId > 0 && next.spawnId != now.spawnId;
        if (isRelieved) gains.Add(new("people", next.numberSpawn, next.numberSpawn.ToString()));
        foreach (var (picture, value, isPart) in kinds)
        {
            // both as they are shown elsewhere: from 10 to 15 it is 5 more
            float Shown(StraitInfo form, int at) => BuildingStatViewService.Whole(value(building, form, at) * (isPart ? 100 : 1));
            var shown = Shown(next, level + 1) - (now == null ? 0 : Shown(now, level));
            if (shown > 0 && !(isRelieved && picture == "people")) gains.Add(new(picture, shown, isPart ? $"+{shown}\u00a0%" : $"+{shown}"));
        }
        return gains;
    }
}
