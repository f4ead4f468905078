namespace Lanternhold;

/// <summary>One thing that a building's next level brings, as a picture and a number.</summary>
public readonly record struct BuildingGain(string Picture, float Amount, string Text)
{
    /// <summary>A part is read as what it does, since nobody feels a percent, and strength as everywhere: <see cref="U.FormatStrength"/>.</summary>
    enum Kind { Number, Strength, Pace, Part }

    static float Factor(Kind kind) => kind switch { Kind.Number => 1, Kind.Part => 100, _ => 10 };
    static string Write(float shown, Kind kind) => kind == Kind.Pace ? U.FormatAmount(shown) + PerSecond : U.FormatAmount(shown);

    /// <summary>The colour of what is lost, on a dark panel.</summary>
    public static readonly Tint Loss = Tint.Parse("#FF9C86");

    /// <summary>Behind a strength: it is that of all blows of a second.</summary>
    public const string PerSecond = "/s";

    static readonly (string Picture, Func<BuildingDataContainer, StraitInfo, int, float> Value, Kind Kind)[] kinds =
    [
        // what makes a form special comes first
        ("stat-targets", (_, form, _) => Math.Max(0, form.GetStat(BuildingStatTypeInCsv.TowerTargetCount) - 1), Kind.Number),
        ("effect-burn", (_, form, _) => form.GetStat(BuildingStatTypeInCsv.SkillPercentDamage), Kind.Part),
        ("effect-regrow", (_, form, _) => form.GetStat(BuildingStatTypeInCsv.SkillHealing), Kind.Part),
        ("effect-thorns", (_, form, _) => form.GetStat(BuildingStatTypeInCsv.PercentTakeDamage), Kind.Part),
        ("sword-flame", (_, form, _) => form.GetStat(BuildingStatTypeInCsv.AttackPercent), Kind.Part),
        ("stat-haste", (_, form, _) => form.GetStat(BuildingStatTypeInCsv.AtkSpeedPercent), Kind.Part),
        ("heal", (_, form, _) => form.GetStat(BuildingStatTypeInCsv.HpPercent), Kind.Part),
        ("boots", (_, form, _) => form.GetStat(BuildingStatTypeInCsv.MoveSpeedPercent), Kind.Part),
        ("bang-stick", (_, form, _) => form.GetStat(BuildingStatTypeInCsv.SkillDamageRaw), Kind.Strength),
        // then what every level brings
        ("people", (building, form, level) => form.spawnId > 0 ? building.SquadOf(form, level) : 0, Kind.Number),
        ("silver", (building, form, level) => BuildingStatViewService.Harvest(building, BuildingStatViewService.Of(building, form, BuildingStatTypeInCsv.Income), level)
            + (form.strait == Trait.ProsperousFarm ? Trait20.silver : 0), Kind.Number),
        // of the keep its health counts more than a step of reach
        ("stat-range", (building, form, _) => building.Is(UnitTag.Castle) ? 0 : MathF.Floor(form.GetStat(BuildingStatTypeInCsv.AttackRange)), Kind.Number),
        ("stat-attack", (building, form, _) => BuildingStatViewService.AttackPerSecond(building, form), Kind.Pace),
        ("shield", (building, form, _) => BuildingStatViewService.Of(building, form, BuildingStatTypeInCsv.Hp), Kind.Strength),
    ];

    /// <summary>What the next level brings at least, whatever the player chooses there. Fewer and stronger troops are told where their forms are seen: as a number alone they would look like a loss.</summary>
    public static List<BuildingGain> Of(BuildingDataContainer building)
    {
        var forms = BuildingService.Choices(building).ConvertAll(form => Between(building, form.traitInfo));
        return [.. forms.SelectMany(gains => gains).GroupBy(gain => gain.Picture).Where(alike => alike.Count() == forms.Count).Select(alike => alike.MinBy(gain => gain.Amount)).Where(gain => gain is not { Picture: "people", Amount: 0 })];
    }

    /// <summary>What a form of the next level gives to others, in percents: that alone sets it apart where all of them bring the same besides.</summary>
    public static List<BuildingGain> Given(BuildingDataContainer building, StraitInfo form) => [.. kinds.Where(static kind => kind.Kind == Kind.Part)
        .Select(kind => (kind.Picture, Part: kind.Value(building, form, building.Level + 1))).Where(static one => one.Part > 0).Select(static one => new BuildingGain(one.Picture, one.Part, $"+{U.FormatPercent(one.Part)}"))];

    /// <summary>Whom it stops more of before a boss who walk past everybody; nothing if that changes nothing. How many those are stands above, in the title of the sheet.</summary>
    static BuildingGain? Stopped(BuildingDataContainer building, StraitInfo form) =>
        BuildingService.Stops?.Invoke(building, form.strait) is (var guest, > 0 and var more) ? new($"Graphics/IconEnemy/unit_{guest}", more, helps) : null;
    const string helps = "+", costs = "−";

    /// <summary>What the next form has more of than the one that stands.</summary>
    public static List<BuildingGain> Between(BuildingDataContainer building, StraitInfo next)
    {
        var (gains, now, level) = (new List<BuildingGain>(), building.Level > 0 ? building.Strait : null, building.Level);
        // other troops come in place of those who are there, and may be fewer
        var isRelieved = now?.spawnId > 0 && next.spawnId != now.spawnId;
        if (isRelieved)
        {
            if (IncomeService.Loss(building, next) is > 0 and var loss) gains.Add(new("silver", -loss, $"-{BuildingStatViewService.Whole(loss)}"));
            var squad = building.SquadOf(next, level + 1);
            gains.Add(new("people", Math.Max(0, squad - building.SquadSize), $"{building.SquadSize} → {squad}"));
        }
        // also that it would stop nobody more is known before it is paid
        if (Stopped(building, next) is { } stopped) gains.Add(stopped);
        else if (BuildingService.IsIdle?.Invoke(building) == true) gains.Add(new("lamp", 0, "0"));
        if (BuildingService.Spares?.Invoke(building) is >= .005f and var light) gains.Add(new("lamp", light, helps));
        if (BuildingService.Hurts?.Invoke(building) is { } card) gains.Add(new(card, -1, costs));
        foreach (var (picture, value, kind) in kinds)
        {
            // both as they are shown elsewhere: from 10 to 15 it is 5 more
            float Shown(StraitInfo form, int at) => BuildingStatViewService.Whole(value(building, form, at) * Factor(kind));
            var (had, has) = (now == null ? 0 : Shown(now, level), Shown(next, level + 1));
            var shown = has - had;
            // no morning comes that would pay it, but somebody may still come out of it tonight
            if (shown > 0 && picture == "silver" && ModeService.IsMaxWave()) gains.Add(BuildingService.Sends?.Invoke(building) is > 0 and var sent ? new("people", sent, $"+{sent}") : new(picture, 0, "0"));
            // against the last crowd nobody feels a number: how much longer its light lasts, and how much harder it hits
            else if (shown > 0 && had > 0 && ModeService.IsMaxWave() && building.Is(UnitTag.Castle) && kind != Kind.Part) gains.Add(new(picture, shown, $"+{U.FormatPercent(shown / had)}"));
            // of each morning's silver he wants to know how much it is
            else if (shown > 0 && picture == "silver" && had > 0) gains.Add(new(picture, shown, $"{Write(had, kind)} → {Write(has, kind)}"));
            else if (shown > 0 && !(isRelieved && picture == "people")) gains.Add(new(picture, shown, kind == Kind.Part ? Texts.Get("gameplay", $"gain_{picture}") : $"+{Write(shown, kind)}"));
        }
        return gains;
    }
}
