namespace Lanternhold;

// Where the hero was sent he sees what has become of it.
public abstract partial class BossTrick
{
    /// <summary>How many places make one step of his last act, and how many of them are left; nothing where one is enough.</summary>
    public (int All, int Left) Round { get; protected set; }

    /// <summary>He has just done the right thing: as long as he thinks of that, nobody says what else it costs.</summary>
    public static bool IsRight => SkillClock.Now < right + thinks;
    const float thinks = 1.2f;
    static double right = -thinks;

    /// <summary>He has just missed something, and sees what it costs: nobody says what has helped him.</summary>
    public static bool IsWrong => SkillClock.Now < wrong + regrets;
    const float regrets = 2.4f;
    static double wrong = -regrets;

    /// <summary>He has been there, and it counts.</summary>
    public static void Tick(Vector2 place)
    {
        right = SkillClock.Now;
        SoundManager.PlaySoundGamePlay("boss_ticked");
        PoolService.Spawn(template + "ticked", place);
        BossMark.By?.Unit.Get<BossTrick>()?.FindOut();
    }

    /// <summary>He was too late for these, unless the boss has let go of them himself. Of what the picture doesn't show he sees it at its edge.</summary>
    protected void CrossOut(IEnumerable<Vector2> places)
    {
        if (!Goes) return;
        foreach (var place in places)
        {
            (wrong, attempt.HasMissed) = (SkillClock.Now, true);
            PoolService.Spawn(template + "crossed_out", Camera.Sees(place) ? place : BossFace.AtEdge(place));
        }
    }
}
