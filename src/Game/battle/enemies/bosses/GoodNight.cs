namespace Lanternhold;

/// <summary>How a beaten boss is put to bed: at his feet lies, in gold, what he still lacks, and he gets it from whoever rides there. Who has none waits for a last blow.</summary>
public sealed class GoodNight : Component
{
    /// <summary>How wide the place is, and seconds for which one sees him get it.</summary>
    const float wide = 1, sees = 1.2f;

    /// <summary>What lies there, what is left of it, and what it does to him.</summary>
    [Field(Names = typeof(Rig))] public string lies = "", left = "", then = "";
    [Field(Names = typeof(Sound))] public string sound = "enemy_nod_off";

    BossMark? place;
    double given;

    /// <summary>One step of his waiting; tells whether he has got it, and sleeps.</summary>
    public bool Await(UnitBattleInterface boss)
    {
        if (given > 0) return Time.Now > given + sees;
        // where nothing lies that says it, words do
        BossWords.Ask(Texts.Get("battle", lies == "" ? "into_gold" : $"night_{boss.UnitId}"));
        place ??= Lay(boss);
        if (place != null && BossTrick.HasComeTo(place.Place, wide)) Give();
        return false;
    }

    BossMark? Lay(UnitBattleInterface boss)
    {
        // a press on him means it; somebody else may be in the middle of a trick
        var other = BossMark.By;
        BossMark.By = boss;
        // one rides there, and sees what one does
        var mark = BossMark.LayGoal(PlacesTrick.At(Object.Position, wide, static place => !BossTrick.HasComeTo(place, wide)), wide, BossGuests.ever, "GamePlay/VFX/VFX_ability/boss_good_night");
        BossMark.By = other;
        mark?.Object.GetBelow<EffectView>()?.Play(lies);
        BossWay.Leads = true;
        return mark;
    }

    void Give()
    {
        given = Time.Now;
        place!.Object.GetBelow<EffectView>()?.Play(left);
        Get<BossTrick>()?.Above("given")?.Play(then);
        SoundManager.PlaySoundGamePlay(sound);
    }

    public void End()
    {
        place?.End();
        (place, given) = (null, 0);
    }
}
