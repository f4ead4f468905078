namespace Lanternhold;

// The two kinds of buildings that he dreads: wherever he stands, one makes him weak, and the other spares the keep. Of each the highest counts.
public sealed partial class BossActs
{
    /// <summary>What a level of it is worth.</summary>
    public const float PerLevel = .1f;

    /// <summary>Half of what is read of it, which waits until it is in the picture.</summary>
    static readonly Vector2 credit = new(2, .3f);

    readonly Listeners keep;
    Answer weakens, spares;

    /// <summary>The highest of its kind that stands, and the last act in which it was read what it does.</summary>
    struct Answer
    {
        public UnitContainer? Best;
        public int Told;
        public readonly float Part => (Best?.Level ?? 0) * PerLevel;
    }

    /// <summary>The highest building of a kind that stands, or does so again before the night.</summary>
    public static UnitContainer? Best(UnitTag kind)
    {
        UnitContainer? best = null;
        foreach (var building in BattleManager.buildings)
            if (building is UnitContainer { IsBuilt: true } one && (one.IsStanding || !BattleManager.IsNight) && one.Is(kind) && one.Level > (best?.Level ?? 0)) best = one;
        return best;
    }

    /// <summary>Seconds from one look at the buildings to the next.</summary>
    const float look = .1f;
    double looked;

    void LookForAnswers()
    {
        if (Time.Now < looked + look) return;
        looked = Time.Now;
        if (boss!.Unit is Enemy { dreads: [var first, var second] }) (weakens.Best, spares.Best) = (Best(first), Best(second));
    }

    /// <summary>Each blow that he takes counts more.</summary>
    void Weaken(TakeDamageBaseDelivery hit)
    {
        hit.finalDamage *= 1 + weakens.Part;
        Tell(ref weakens, "weakened_by", boss!);
    }

    /// <summary>Who gets on with several steps that a boss asks for can't be at the keep as well: meanwhile such a part counts of what his people do there.</summary>
    const float meanwhile = .5f;
    bool IsHeroBusy => trick.IsGettingOn || Twin?.trick.IsGettingOn == true;

    /// <summary>Each blow that the keep takes while he is there counts less.</summary>
    void Spare(TakeDamageBaseDelivery hit)
    {
        hit.finalDamage *= Spared * (IsHeroBusy && hit.GetAttacker() is { } by && !BattleManager.IsBoss(by) ? meanwhile : 1);
        Tell(ref spares, "spared_by", BattleManager.mainBuilding!);
    }

    /// <summary>Which part of the light that would be lost is.</summary>
    public float Spared => 1 - spares.Part;

    /// <summary>Once in each act, where it happens.</summary>
    void Tell(ref Answer answer, string what, UnitBattleInterface whom)
    {
        if (answer.Best == null || answer.Told >= Act || !Places.IsSeen(whom.UnitTransform.Position, credit)) return;
        answer.Told = Act;
        Credit(answer.Best, what, whom, U.FormatPercent(answer.Part));
    }
}
