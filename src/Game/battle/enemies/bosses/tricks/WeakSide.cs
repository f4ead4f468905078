namespace Lanternhold;

/// <summary>What lies beside a boss who sees stars: a place from which each of the hero's blows counts twice, or one from where the stolen light flies home to the keep as long as he stays, and first what the boss has from a ruin, which stands again.</summary>
public enum StarPlace { None, Blows, Light }

/// <summary>
/// Who sees stars doesn't watch his sides, and at one of them the hero has more of it.
/// It lies a few steps from him, so who comes late, or doesn't want to ride, strikes at once. Nobody hurts who stands there: see <see cref="Refuge"/>.
/// </summary>
sealed class WeakSide
{
    /// <summary>A golden place that counts twice, and one from where light flies home.</summary>
    public const string Twice = "GamePlay/VFX/VFX_ability/boss_weak", Light = "GamePlay/VFX/VFX_ability/boss_light";

    /// <summary>How far from his middle it lies, and how wide it is.</summary>
    const float aside = 2.1f;
    public const float Wide = .9f;

    /// <summary>In so many seconds the hero can be there, or as soon as he is with the boss.</summary>
    const float soon = 1.5f;

    /// <summary>A keep that has lost less needs none.</summary>
    const float scratch = .05f;

    const float leaps = 1.6f;

    /// <summary>There one reads it on him, beside the arrow over his head.</summary>
    static readonly Vector2 struck = new(1.6f, 2);

    BossMark? place;
    StarPlace kind;

    /// <summary>Where it lay last, and the boss beside it.</summary>
    (Vector2 Boss, Vector2 Place) last = (new(float.MaxValue), default);

    /// <summary>The player has stood in one; he has come to this one, and was told so.</summary>
    bool isKnown, isTicked;

    /// <summary>Who is new to it reads that one stands there.</summary>
    /// <param name="ruin">What would stand again.</param>
    public void Ask(string? ruin)
    {
        isKnown |= IsTaken;
        if (place == null || IsTaken || Siege.Leads) return;
        if (ruin != null) BossWords.Ask(Texts.Get("battle", "into_light", ruin));
        else if (!isKnown && !PlayerBosses.IsAnyKnown) BossWords.Ask(Texts.Get("battle", "into_gold"));
    }

    /// <summary>So much light has come home since the boss saw stars, in hundredths of the keep: who brings it reads that where he stands.</summary>
    public void Count(int light) { if (IsLit) place!.Object.GetBelow<WordsView>()?.text = $"+{U.FormatPercent(light / 100f)}"; }

    /// <summary>Whoever comes there sees and hears that he stands right.</summary>
    public void Greet()
    {
        if (!IsTaken || isTicked) return;
        isTicked = true;
        BossTrick.Tick(place!.Place);
    }

    /// <summary>How much a blow of the hero's counts.</summary>
    public int Counts => IsTaken && kind == StarPlace.Blows ? 2 : 1;

    /// <summary>The same for one that has just met him: what is written there leaps, and is read where he was struck.</summary>
    public int CountBlow()
    {
        if (Counts == 1) return 1;
        place!.Object.GetBelow<WordsView>()?.Object.Swell(leaps, .25f);
        PoolService.Spawn<DmgTextController>("GamePlay/VFX/VFX_ability/boss_twice", last.Boss + struck)?.InitData("×2", EnumBase.HealChangeTypes.CritDamage);
        return Counts;
    }

    /// <summary>He brings light home.</summary>
    public bool IsLit => IsTaken && kind == StarPlace.Light;

    /// <summary>He has come there.</summary>
    public bool IsTaken => place is { IsTaken: true };

    /// <summary>Which part of its light the keep lacks, and whether that is worth a way: for who has met a boss before also if it lacks none, since then it has some to spare.</summary>
    public static float Lack => BattleManager.mainBuilding is { } keep ? 1 - keep.CurrentHealth / keep.MaxHealth : 0;
    public static bool IsDark => Lack > scratch || PlayerBosses.IsAnyKnown && BossTrick.HasRoom;

    /// <param name="hasSpoils">He has something to give back.</param>
    public void Open(Vector2 boss, StarPlace what, bool hasSpoils)
    {
        if (place != null || what == StarPlace.None || what == StarPlace.Light && !IsDark && !hasSpoils) return;
        // who still stands there when the boss sees stars again need not look for another
        if (Vector2.Distance(boss, last.Boss) >= Wide || !BossTrick.HasComeTo(last.Place, Wide))
        {
            if (PlacesTrick.Beside(boss, aside, soon) is not { } side) return;
            last = (boss, side);
        }
        (kind, place) = (what, Lay(last.Place, Wide, what == StarPlace.Light ? Light : Twice));
    }

    /// <summary>What it is good for is written there.</summary>
    public static BossMark? Lay(Vector2 place, float radius, string template, float safe = 0)
    {
        var mark = BossMark.LayGoal(place, radius, BossGuests.ever, template, safe);
        mark?.Object.GetBelow<WordsView>()?.text = template == Twice ? "×2" : "+";
        return mark;
    }

    public void Close()
    {
        place?.End();
        (place, isTicked) = (null, false);
    }
}
