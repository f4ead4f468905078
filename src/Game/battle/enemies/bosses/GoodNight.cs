namespace Lanternhold;

/// <summary>How a beaten boss is put to bed: at his feet lies, in gold, what he still lacks, and he gets it from whoever rides there, for light that the keep would not see again. Who has it with him lies down by himself, and so does at last whom nobody helps, for nothing.</summary>
public sealed class GoodNight : Component
{
    /// <summary>How wide the place is, and seconds for which one sees him get it.</summary>
    const float wide = 1, sees = 1.2f;

    /// <summary>After so many seconds he has it on, or below him.</summary>
    const float lands = .55f;

    /// <summary>So many seconds it is read before it comes up anew, and for which it is away then: whoever has not gone there looks again.</summary>
    const float reads = 5, blinks = .3f;

    /// <summary>What lies there, what is left of it, and what it does to him.</summary>
    [Field(Names = typeof(Rig))] public string lies = "", left = "", then = "";

    /// <summary>With what he sleeps, laid over him.</summary>
    [Field(Names = typeof(Rig))] public string wears = "";

    /// <summary>What is heard as he gets it.</summary>
    [Field(Names = typeof(Sound))] public string sound = "enemy_nod_off";

    BossMark? place;
    double asked, given;

    /// <summary>The light that is read there.</summary>
    float thanks;

    /// <summary>One step of his waiting; tells whether he has got it, and sleeps.</summary>
    /// <param name="twin">It lies at his feet, for both.</param>
    public bool Await(UnitBattleInterface boss, GoodNight? twin)
    {
        if (given > 0)
        {
            if (Time.Now > given + lands) Get<Animator>()?.wear = wears;
            return Time.Now > given + sees;
        }
        if (twin != null)
        {
            if (twin.given > 0) Sleep();
            return false;
        }
        if (lies == "")
        {
            Give();
            return false;
        }
        if (asked == 0) asked = SkillClock.Now;
        if (BossTrick.IsRiddle(SkillClock.Now - asked)) BossWords.Wait();
        else if ((SkillClock.Now - asked) % (reads + blinks) < reads) BossWords.Ask(Texts.Get("battle", $"night_{boss.UnitId}"));
        place ??= Lay(boss);
        if (place == null || !BossTrick.HasComeTo(place.Place, wide)) return false;
        Get<BossTrick>()!.FetchLight(thanks);
        Give();
        return false;
    }

    BossMark? Lay(UnitBattleInterface boss)
    {
        // a press on him means it; somebody else may be in the middle of a trick
        var other = BossMark.By;
        BossMark.By = boss;
        // one rides there, and sees what one does
        var mark = BossMark.LayGoal(Free(Object.Position), wide, BossGuests.ever, "GamePlay/VFX/VFX_ability/boss_good_night");
        BossMark.By = other;
        mark?.Object.GetBelow<EffectView>()?.Play(lies);
        thanks = BossTrick.OfferThanks(mark);
        BossWay.Leads = true;
        return mark;
    }

    /// <summary>At his feet, or a few steps off where rocks leave no room there: nobody gets stuck just before it.</summary>
    static Vector2 Free(Vector2 him)
    {
        var feet = PlacesTrick.At(him, wide, IsFree);
        return IsFree(feet) ? feet : PlacesTrick.Around(him, aside, 1, suits: IsFree).FirstOrDefault(feet);

        static bool IsFree(Vector2 place) => PlacesTrick.IsRoomy(place, wide) && PlacesTrick.IsStraight(place) && !BossTrick.HasComeTo(place, wide);
    }
    const float aside = 4.5f;

    void Give()
    {
        Sleep();
        BossWords.Hush();
        place?.Object.GetBelow<EffectView>()?.Play(left);
        SoundManager.PlaySoundGamePlay(sound);
    }

    void Sleep()
    {
        given = Time.Now;
        Get<BossTrick>()?.Above("given")?.Play(then);
    }

    public void End()
    {
        place?.Tell(null, "");
        place?.End();
        (place, asked, given) = (null, 0, 0);
    }

    public override void OnDisable() => Get<Animator>()?.wear = "";
}
