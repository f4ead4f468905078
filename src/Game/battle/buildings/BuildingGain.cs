using static Lanternhold.EnumBase;

namespace Lanternhold;

/// <summary>One thing that a building's next level brings, as a picture and a number.</summary>
public readonly record struct BuildingGain(string Picture, float Amount, string Text)
{
    static readonly (string Picture, Func<StraitInfo, float> Value, bool IsPart)[] kinds =
    [
        // what makes a form special comes first
        ("stat-targets", form => Math.Max(1, form.GetStat(BuildingStatTypeInCsv.TowerTargetCount)), false),
        ("effect-burn", form => form.GetStat(BuildingStatTypeInCsv.SkillPercentDamage), true),
        ("effect-regrow", form => form.GetStat(BuildingStatTypeInCsv.SkillHealing), true),
        ("effect-thorns", form => form.GetStat(BuildingStatTypeInCsv.PercentTakeDamage), true),
        ("sword-flame", form => form.GetStat(BuildingStatTypeInCsv.AttackPercent), true),
        ("stat-haste", form => form.GetStat(BuildingStatTypeInCsv.AtkSpeedPercent), true),
        ("heal", form => form.GetStat(BuildingStatTypeInCsv.HpPercent), true),
        ("boots", form => form.GetStat(BuildingStatTypeInCsv.MoveSpeedPercent), true),
        ("bang-stick", form => form.GetStat(BuildingStatTypeInCsv.SkillDamageRaw), false),
        // then what every level brings
        ("people", form => form.numberSpawn, false),
        ("silver", form => form.GetStat(BuildingStatTypeInCsv.Income) + (form.strait == Trait.ProsperousFarm ? Trait20.silver : 0), false),
        ("stat-attack", form => form.GetStat(BuildingStatTypeInCsv.Attack), false),
        ("shield", form => form.GetStat(BuildingStatTypeInCsv.Hp), false),
    ];

    /// <summary>What the next level brings at least, whatever the player chooses there.</summary>
    public static List<BuildingGain> Of(BuildingDataContainer building)
    {
        var forms = BuildingService.Choices(building).ConvertAll(form => Between(building.Strait, form.traitInfo));
        return [.. forms.SelectMany(gains => gains).GroupBy(gain => gain.Picture).Where(alike => alike.Count() == forms.Count).Select(alike => alike.MinBy(gain => gain.Amount))];
    }

    /// <summary>What the next form has more of than the one that stands.</summary>
    public static List<BuildingGain> Between(StraitInfo? now, StraitInfo next)
    {
        var gains = new List<BuildingGain>();
        // other troops: how many there will be, and not how many more
        var isRelieved = now?.spawnId > 0 && next.spawnId != now.spawnId;
        if (isRelieved) gains.Add(new("people", next.numberSpawn, next.numberSpawn.ToString()));
        foreach (var (picture, value, isPart) in kinds)
        {
            var more = value(next) - (now == null ? 0 : value(now));
            var shown = MathF.Round(isPart ? more * 100 : more);
            if (shown > 0 && !(isRelieved && picture == "people")) gains.Add(new(picture, shown, isPart ? $"+{shown}\u00a0%" : $"+{shown}"));
        }
        return gains;
    }
}
