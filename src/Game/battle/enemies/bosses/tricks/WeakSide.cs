namespace Lanternhold;

/// <summary>What lies beside a boss who sees stars: a place from which each of the hero's blows counts twice; one from where the stolen light flies home to the keep as long as he stays, and first what the boss has from a ruin, which stands again, or to a bright keep one of his own things; or the choice between both.</summary>
[Flags]
public enum StarPlace { None = 0, Blows = 1, Light = 2, Both = Blows | Light }

/// <summary>
/// Who sees stars doesn't watch his sides, and there the hero has more of it.
/// These places lie a few steps from him, so who comes late, or doesn't want to ride, strikes at once. Nobody hurts who stands there: see <see cref="Refuge"/>.
/// </summary>
sealed class WeakSide
{
    /// <summary>A golden place from where light flies home.</summary>
    const string Light = "GamePlay/VFX/VFX_ability/boss_light";

    /// <summary>How far from his middle they lie, and how wide they are.</summary>
    const float aside = 2.1f;
    public const float Wide = .9f;

    /// <summary>In so many seconds the hero can be at the first, or as soon as he is with the boss; the second may be twice as far.</summary>
    const float soon = 1.5f;

    /// <summary>A keep that has lost less needs none.</summary>
    const float scratch = .1f;

    /// <summary>The other one is the lantern's place.</summary>
    BossMark? blows, other;
    LampPlace? Lamp => other?.Get<LampPlace>();
    BossToy? Toy => blows?.Get<BossToy>();

    /// <summary>Where they lay last, and the boss between them.</summary>
    (Vector2 Boss, Vector2? Blows, Vector2? Other) last = (new(float.MaxValue), null, null);

    /// <summary>The player has stood in one.</summary>
    bool isKnown;

    /// <summary>The hero is on his way to one of them.</summary>
    public bool IsAwaited => !IsTaken && onHisWay?.Invoke() == true;
    Func<bool>? onHisWay;

    /// <summary>What would stand again at the lantern's place, if there is one.</summary>
    public UnitBattleInterface? Ruin { get => Lamp?.Ruin; set => Lamp?.Ruin = value; }

    /// <summary>From there one of the boss's things flies to the keep.</summary>
    public bool Takes => Lamp?.Thing != null;

    /// <summary>As long as a ruin waits for the hero one reads where he raises it. What else is good for his blows reads at first who has never stood there.</summary>
    public void Ask(bool isEarly)
    {
        isKnown |= IsTaken;
        if (IsLit || Siege.Leads) return;
        if (Ruin is { } ruin) BossWords.Ask(Texts.Get("battle", "into_light", Texts.Get("building", $"building_name_{ruin.UnitId}")));
        else if (isEarly && blows != null && !isKnown && !PlayerBosses.HasHeeded(Twofold)) BossWords.Ask(Twofold);
    }

    /// <summary>Each boss is struck there in his own way.</summary>
    string Twofold => Texts.Get("battle", $"into_gold_{whose}");
    int whose;

    /// <summary>So much light has come home since the boss saw stars, in hundredths of the keep: who brings it reads that where he stands.</summary>
    public void Count(int light) { if (IsLit) other!.Object.GetBelow<WordsView>()?.text = $"+{U.FormatPercent(light / 100f)}"; }

    /// <summary>That in which he has come to stand, and was told so.</summary>
    BossMark? ticked;

    /// <summary>Whoever comes to one sees and hears that he stands right.</summary>
    public void Greet()
    {
        if ((Counts > 1 ? blows : IsTaken ? other : null) is not { } taken || taken == ticked) return;
        ticked = taken;
        if (taken == blows) PlayerBosses.Heed([Twofold], isAnswer: true);
        BossTrick.Tick(taken.Place);
    }

    /// <summary>How much a blow of the hero's counts.</summary>
    public int Counts => blows is { IsTaken: true } ? 2 : 1;

    /// <summary>The same for one that has just met him: one sees on him what it does.</summary>
    public int CountBlow()
    {
        if (Counts > 1) Toy?.Blow();
        return Counts;
    }

    /// <summary>He brings light home.</summary>
    public bool IsLit => other is { IsTaken: true };

    /// <summary>He has come to one of them.</summary>
    public bool IsTaken => Counts > 1 || other is { IsTaken: true };

    /// <summary>Which part of its light the keep lacks.</summary>
    public static float Lack => BattleManager.mainBuilding is { } keep ? 1 - keep.CurrentHealth / keep.MaxHealth : 0;

    /// <summary>What bosses have of it: only that can come home. The bill of the night knows.</summary>
    public static Func<float> Stolen { get; set; } = static () => Lack;

    /// <summary>What else is gone, and comes home only if the hero chooses it.</summary>
    public static Func<float> Gone { get; set; } = static () => 0;

    static bool IsDark => Stolen() > scratch;

    /// <summary>On each side of a boss who comes down there is room for one.</summary>
    public static bool Fits(Vector2 boss) => Array.TrueForAll([aside, -aside], side => boss + new Vector2(side, 0) is var place && PlacesTrick.IsRoomy(place, Wide) && PlacesTrick.IsBare(place));

    public void Open(BossTrick trick, BossActs acts, int whose)
    {
        if ((blows ?? other) != null) return;
        this.whose = whose;
        var boss = trick.Object.Position;
        // who still stands there from before would win it by chance
        var (what, takes) = (acts.beside, !IsDark && acts.beside.HasFlag(StarPlace.Both) && acts.CanSpare && !IsThere(last.Other));
        if (!IsDark && !takes && acts.Spoil == null) what &= ~StarPlace.Light;
        // who still stands in one when the boss sees stars again need not look for another
        if (Vector2.Distance(boss, last.Boss) >= Wide || !IsThere(last.Blows) && !IsThere(last.Other))
        {
            var first = what.HasFlag(StarPlace.Blows) ? PlacesTrick.Beside(boss, aside, soon) : null;
            last = (boss, first, what.HasFlag(StarPlace.Light) ? PlacesTrick.Beside(boss, aside, first == null ? soon : 2 * soon, but: first) : null);
        }
        if (last.Blows is { } weak) blows = BossMark.LayGoal(weak, Wide, BossGuests.ever, acts.toy);
        if (what.HasFlag(StarPlace.Light) && last.Other is { } beside) other = BossMark.LayGoal(beside, Wide, BossGuests.ever, Light);
        other?.Object.GetBelow<WordsView>()?.text = "+";
        if (takes) Lamp?.Thing = acts.tally;
        Toy?.Begin(trick);
        Await();

        static bool IsThere(Vector2? place) => place is { } known && BossTrick.HasComeTo(known, Wide);
    }

    /// <summary>Also when one of them lies elsewhere now.</summary>
    public void Await() => onHisWay = BossTrick.OnHisWay(0, blows, other);

    public void Close()
    {
        blows?.End();
        other?.End();
        (blows, other, ticked, onHisWay) = (null, null, null, null);
    }
}
