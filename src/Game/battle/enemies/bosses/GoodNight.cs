namespace Lanternhold;

/// <summary>How a beaten boss is put to bed: at his feet lies, in gold, what he still lacks, and he gets it from whoever rides there.</summary>
public sealed class GoodNight : Component
{
    /// <summary>How wide the place is, and seconds for which one sees him get it.</summary>
    const float wide = 1, sees = 1.2f;

    /// <summary>What lies there, what is left of it, and what it does to him.</summary>
    [Field(Required = true, Names = typeof(Rig))] public string lies = "";
    [Field(Names = typeof(Rig))] public string left = "", then = "";

    BossMark? place;
    double given;

    /// <summary>One step of his waiting; tells whether he has got it, and sleeps.</summary>
    public bool Await(UnitBattleInterface boss)
    {
        if (given > 0) return Time.Now > given + sees;
        BossWords.Ask(Texts.Get("battle", $"night_{boss.UnitId}"));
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
        SoundManager.PlaySoundGamePlay("enemy_nod_off");
    }

    public void End()
    {
        place?.End();
        (place, given) = (null, 0);
    }
}
