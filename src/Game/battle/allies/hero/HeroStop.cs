namespace Lanternhold;

/// <summary>Somebody or something for whom the hero stops: who rides past is not held up. A press brings him there.</summary>
public abstract class HeroStop : Component
{
    /// <summary>So near to it a press means it.</summary>
    const float reach = 1.1f;

    bool isHere, isComing;

    /// <summary>It lay there when the press began: below a finger that rests a moment the picture moves on.</summary>
    bool isPressed;

    static readonly List<HeroStop> all = [];
    static HeroStop() => Host.AtEnd(all.Clear);

    /// <summary>Those who are there now: nothing is to lie on them.</summary>
    public static IReadOnlyList<HeroStop> All => all;

    public override void OnEnable()
    {
        all.Add(this);
        WorldPointer.Pressed += Begin;
        WorldPointer.Released += End;
    }

    public override void OnDisable()
    {
        all.Remove(this);
        WorldPointer.Pressed -= Begin;
        WorldPointer.Released -= End;
    }

    public override void OnTriggerEnter(Collider other) { if (other.IsHero()) (isHere, isComing) = (true, true); }
    public override void OnTriggerLeave(Collider other) { if (other.IsHero()) isHere = isComing = false; }

    /// <summary>Whether a press there means it; on itself it always does.</summary>
    protected virtual bool IsMeant(Vector2 press) => IsNear(press, Object.Position + new Vector2(0, .6f));
    protected static bool IsNear(Vector2 press, Vector2 place) => Vector2.Distance(press, place) < reach;

    /// <summary>By night a press there is an order like any other.</summary>
    void Begin(WorldPress press) => isPressed = !BattleManager.IsNight && IsMeant(Camera.ToWorld(press.Position));

    void End(WorldPress press)
    {
        var isMeant = isPressed && press.IsTap;
        isPressed = false;
        if (!isMeant || !UILoader.IsNoModalShowed()) return;
        if (!isHere) Joystick.RideTo(Object.Position);
        else
        {
            isComing = true;
            Joystick.Stay();
        }
    }

    public override void OnFrame()
    {
        if (!isComing || !UILoader.IsNoModalShowed() || Joystick.IsRiding) return;
        isComing = false;
        OnStop();
    }

    /// <summary>The hero has come. To be asked again, he has to come again.</summary>
    protected abstract void OnStop();
}
