namespace Lanternhold;

/// <summary>
/// Who sees stars doesn't watch his sides, and there the hero has a choice: from one golden place each of his blows counts twice; at the other the light that was stolen flies home to the keep, as long as he stays.
/// They lie a few steps from the hero, so who comes late, or doesn't want to ride, strikes at once.
/// Nobody hurts who stands there: he came for the boss, and doesn't see who bursts or bites behind him.
/// </summary>
sealed class WeakSide
{
    /// <summary>A golden place that counts twice, and one from where light flies home.</summary>
    public const string Twice = "GamePlay/VFX/VFX_ability/boss_weak", Light = "GamePlay/VFX/VFX_ability/boss_light";

    /// <summary>How far from his middle they lie, and how wide they are.</summary>
    const float aside = 2.1f;
    public const float Wide = .9f;

    /// <summary>In so many seconds the hero can be at the first, or as soon as he is with the boss; the second may be twice as far.</summary>
    const float soon = 1.5f;

    /// <summary>A keep that has lost less needs none.</summary>
    const float scratch = .05f;

    const float leaps = 1.6f;

    /// <summary>So many steps around them are free for so many seconds after they have appeared; and how fast guests are pushed out of there.</summary>
    const float room = 3, free = 2.5f, shoves = 9;

    readonly Listeners hero;
    EffectBase? stars;
    double crowdedFrom;
    BossMark? blows, home;

    public WeakSide() => hero = new() { { UnitEventName.PreTakeDamage, hit => hit.isIgnoreAttack |= IsTaken } };

    /// <summary>The player has stood in one.</summary>
    bool isKnown;

    /// <summary>Who is new to them reads that one stands in them.</summary>
    public void Ask()
    {
        isKnown |= IsTaken;
        if (blows != null && !isKnown && !PlayerBosses.IsAnyKnown && !Siege.Leads) BossWords.Ask(Texts.Get("battle", "into_gold"));
    }

    /// <summary>So much light has come home since the boss saw stars, in hundredths of the keep: who brings it reads that where he stands.</summary>
    public void Count(int light) { if (IsLit) home!.Object.GetBelow<WordsView>()?.text = $"+{U.FormatPercent(light / 100f)}"; }

    /// <summary>How much a blow of the hero's counts.</summary>
    public int Counts => blows is { IsTaken: true } ? 2 : 1;

    /// <summary>The same for one that has just met him: what is written there leaps.</summary>
    public int CountBlow()
    {
        if (Counts > 1) blows!.Object.GetBelow<WordsView>()?.Object.Swell(leaps, .25f);
        return Counts;
    }

    /// <summary>He brings light home.</summary>
    public bool IsLit => home is { IsTaken: true };

    /// <summary>He has come to one of them.</summary>
    public bool IsTaken => Counts > 1 || IsLit;

    /// <summary>Which part of its light the keep lacks, and whether that is worth a way: for who has met a boss before also if it lacks none, since then it has some to spare.</summary>
    public static float Lack => BattleManager.mainBuilding is { } keep ? 1 - keep.CurrentHealth / keep.MaxHealth : 0;
    public static bool IsDark => Lack > scratch || PlayerBosses.IsAnyKnown && BossTrick.HasRoom;

    public void Open(Vector2 boss)
    {
        if (blows != null || PlacesTrick.Beside(boss, aside, soon) is not { } place) return;
        blows = Lay(place, Wide, Twice);
        if (IsDark && PlacesTrick.Beside(boss, aside, 2 * soon, but: place) is { } other) home = Lay(other, Wide, Light);
        if (BattleManager.mainHero is { } rider) hero.Begin(rider.Observer);
        crowdedFrom = SkillClock.Now + free;
    }

    /// <summary>Nobody has to ride into a crowd for them: away from the boss the guests go, and there they see stars, too.</summary>
    public void MakeRoom(Vector2 boss)
    {
        if (blows == null || SkillClock.Now >= crowdedFrom) return;
        foreach (var guest in BattleManager.enemyList)
        {
            var place = guest.UnitTransform.Position;
            if (BattleManager.IsBoss(guest) || BattleManager.IsDie(guest) || !IsBeside(blows, place) && !IsBeside(home, place)) continue;
            if (!EffectInGameService.HasEffect(guest, EffectID.Stun))
                EffectInGameService.AddEffect((stars ??= EffectFactory.Get(EffectID.Stun))?.SetDuration((float)(crowdedFrom - SkillClock.Now) * Math.Max(1, Time.Scale), this), guest);
            var next = place + (place - boss).Direction() * shoves * Time.Delta;
            if (PathGrid.Current?.IsClear(place, next) != false) guest.Observer.Emit(UnitEventName.Teleport, next);
        }

        static bool IsBeside(BossMark? mark, Vector2 place) => mark != null && Vector2.Distance(mark.Place, place) < room;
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
        hero.End();
        blows?.End();
        home?.End();
        (blows, home) = (null, null);
    }
}
