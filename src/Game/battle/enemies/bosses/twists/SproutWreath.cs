namespace Lanternhold;

/// <summary>
/// While she sees stars her flowers lie around her in a half circle, as many as hang over her head. The hero rides over them: each one he picks flies in her face and costs her a piece of her health, which is read there, and with the last one all that her stars were worth is won.
/// </summary>
partial class SproutTrick
{
    /// <summary>So many flowers, so far from her middle, and so wide, in degrees from one to another.</summary>
    const int flowers = 5;
    const float wreath = 2.7f, bloom = .7f, arc = 45;

    /// <summary>Between woods some lie closer to her, or farther away, but so far from each other, and with so much room.</summary>
    static readonly float[] parts = [1, .75f, 1.3f, 1.6f, 1.9f];
    const float close = 1.5f, room = .5f;

    /// <summary>Which part of her health goes with one at most.</summary>
    const float worth = .1f;

    const string flower = "GamePlay/VFX/VFX_ability/boss_flower";

    List<Vector2> HalfCircle()
    {
        List<Vector2> places = [];
        foreach (var part in parts)
            for (var turn = 0; turn < flowers; turn++)
                if (Object.Position + Exact.Turn(new(part * wreath, 0), -arc * turn) is var place && places.Count < flowers && places.TrueForAll(one => Vector2.Distance(one, place) > close) && IsOpen(Object.Position, place) && IsAtHand(place, room)) places.Add(place);
        return places;
    }

    async Task Wreath()
    {
        if (Get<BossActs>() is { IsLast: true }) return;
        var lie = HalfCircle().ConvertAll(static place => BossMark.LayGoal(place, bloom, BossGuests.ever, flower)).OfType<BossMark>().ToList();
        if (lie.Count == 0) return;
        var each = staggers / lie.Count;
        (Lies, Step) = (lie.Count, 0);
        while (IsUp && IsDizzy && lie.Count > 0)
        {
            BossWords.Teach(Texts.Get("battle", "pick_flowers"));
            // also one below the hero is seen before it goes
            await Wait.Frames(1, SceneLoadAsync.WhileScene);
            if (lie.Find(static one => HasReached(one.Place, one.Radius)) is not { } picked) continue;
            lie.Remove(picked);
            Step++;
            Tick(picked.Place);
            Throw(picked.Place);
            picked.End();
            Win(each);
            var before = boss!.CurrentHealth;
            BattleManager.TakeDamageRaw(boss.MaxHealth * worth, boss, attackUnitBattleInterface: BattleManager.mainHero);
            Say($"−{U.FormatPercent(Percent((before - boss.CurrentHealth) / boss.MaxHealth) / 100f)}", Object.Position + new Vector2(0, head), saved, isAlone: false);
        }
        foreach (var left in lie) left.End();
        (Lies, Step) = (0, Kept);
    }
}
