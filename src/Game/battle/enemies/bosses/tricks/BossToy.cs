namespace Lanternhold;

/// <summary>
/// What lies beside a boss who sees stars, in a place from where blows count twice: a thing of his own. With each such blow it does something to him that is seen, and some of that he has on for a while.
/// </summary>
public class BossToy : View
{
    /// <summary>What it does to him, and how that sounds.</summary>
    [Field(Names = typeof(Rig))] public string does = "";
    [Field(Names = typeof(Sound))] public string sound = "";

    /// <summary>What he has on from it, laid over him: each time the next one.</summary>
    [Field(Names = typeof(Rig))] public string[] leaves = [];

    /// <summary>He keeps that until he sleeps.</summary>
    [Field] public bool stays;

    /// <summary>Seconds for which it does no more: one sees each time.</summary>
    [Field] public float rests = .35f;
    protected bool IsResting => Time.Now < done + rests;
    double done;

    protected BossTrick Trick { get; private set; } = null!;
    protected BossMark Mark => Get<BossMark>()!;

    /// <summary>In the middle between his feet and his hat.</summary>
    protected Vector2 Heart => Trick.Object.Position + new Vector2(0, 1.5f);

    Animator Figure => Trick.Get<Animator>()!;

    public virtual void Begin(BossTrick whose) => (Trick, done) = (whose, double.NegativeInfinity);

    /// <summary>The hero has struck him from there.</summary>
    public virtual void Blow() { if (!IsResting) Do(); }

    protected void Do()
    {
        done = Time.Now;
        Trick.Above("toy")?.Play(does);
        SoundManager.PlaySoundGamePlay(sound);
        if (leaves.Length > 0) Figure.wear = leaves[Math.Min(Array.IndexOf(leaves, Figure.wear) + 1, leaves.Length - 1)];
    }

    // some are made before anybody needs them
    protected override void OnHide() { if (!stays && Trick != null && Array.IndexOf(leaves, Figure.wear) >= 0) Figure.wear = ""; }

    protected override float Reach => 0;
    protected override void Draw(DrawList list, in Matrix3x2 place) { }
}
