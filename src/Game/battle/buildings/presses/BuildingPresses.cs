namespace Lanternhold;

/// <summary>Follows each press on the battle from its beginning to its end, and does what it means: <see cref="PressMeaning"/>. Of keys knows <see cref="KeyPresses"/>.</summary>
public sealed class BuildingPresses : Component
{
    /// <summary>Seconds after which a press is held, and after which nobody holds by mistake: fewer of the game's where the machine can't keep up.</summary>
    public static float Hold => .3f / (float)Time.Lag;
    static float Meant => 4 * Hold;

    /// <summary>The press that goes on: a tap, until it is held.</summary>
    static Pressed? finger;
    static double since = double.MinValue;

    /// <summary>The last sign that was pressed.</summary>
    static BuildSlot? last;

    /// <summary>Where the hero is to go, unless somebody else takes that press.</summary>
    static Pressed? way;

    /// <summary>The finger still lies there after it has built something, or was answered.</summary>
    public static bool IsUsed { get; private set; }

    /// <summary>A finger has gone down, and may still be lifted as quickly, also if it slips.</summary>
    public static bool IsTap => Time.UnscaledNow < since + Hold;

    /// <summary>When the last night ended.</summary>
    public static double Dawn { get; private set; } = double.MinValue;

    /// <summary>When something was last built, and what.</summary>
    public static double BuiltAt { get; private set; } = double.MinValue;
    public static BuildingDataContainer? Built { get; private set; }

    static BuildingPresses() => Host.AtEnd(static () => { Forget(); (last, since, Dawn, BuiltAt, Built) = (null, double.MinValue, double.MinValue, double.MinValue, null); });

    public override void OnCreate() => new Listeners
    {
        { EventName.GamePlay.StartDay, Wake },
        { EventName.GamePlay.FinishDay, SeenButtons.CallNight },
        { EventName.GamePlay.Building.BuildOrUpgradeSuccess, static built => (BuiltAt, Built) = (Time.UnscaledNow, built) },
    }.Begin(EventGamePlayManager, WhileAlive);

    static void Wake()
    {
        SignRound.Begin();
        if (ModeService.CurrentWave == 0) return;
        Dawn = Time.UnscaledNow;
        FirstSight.Begin();
    }

    public override void OnEnable()
    {
        WorldPointer.Pressed += Begin;
        WorldPointer.Dragged += Move;
        WorldPointer.Released += End;
        Input.Happened += KeyPresses.Happened;
        // a finger that is held does this, and doesn't lead the hero; by night it always does, whatever lies or has just lain below it
        Joystick.IsTaken = static () => BattleManager.IsNight ? IsUsed && IsTap : IsUsed || finger is { } press && PressMeaning.Of(press with { How = How.Hold }) is Meaning.Nothing or Meaning.Ask or Meaning.Build or Meaning.Pay;
        Joystick.Aim = PressedThings.Aim;
    }

    public override void OnDisable()
    {
        WorldPointer.Pressed -= Begin;
        WorldPointer.Dragged -= Move;
        WorldPointer.Released -= End;
        Input.Happened -= KeyPresses.Happened;
        (Joystick.IsTaken, Joystick.Aim) = (null, null);
        WishList.CallOff();
        Forget();
    }

    static void Forget() => (finger, way, IsUsed) = (null, null, false);

    /// <summary>The press on that sign has done its part. It means nothing more, also if the finger stays.</summary>
    public static void UseUp(BuildSlot sign) => IsUsed |= finger?.Sign == sign;

    static void Begin(WorldPress press)
    {
        Forget();
        SignRound.Begin();
        since = Time.UnscaledNow;
        finger = new Pressed(SeenPicture.Pressed(press), How.Tap, press.IsSecond ? last : null);
        last = finger.Value.Sign;
        IsUsed = SeenButtons.HasJustGone(press.Position);
    }

    static void Move(WorldPress press)
    {
        if (press.IsTap) return;
        WishList.LetGo();
        Forget();
    }

    public override void OnFrame()
    {
        SeenEnemies.Look();
        SeenPicture.Look();
        if (way is { } press) PressedWay.Ride(press);
        way = null;
        if (Joystick.IsLed) SignRound.LeadOn();
        if (finger is { How: How.Tap } begun && !IsUsed && Time.UnscaledNow >= since + Hold)
        {
            finger = begun with { How = How.Hold };
            Obey(finger.Value);
        }
        if (WishList.Of(last) is { State: WishState.Asked }) Presses.Await();
        WishList.Step();
    }

    static void End(WorldPress press)
    {
        var (begun, isUsed) = (finger, IsUsed);
        // who lets go early is asked as if he had not held on; whoever was led for so long meant nothing else
        var isOver = isUsed || WishList.Of(begun?.Sign) is not { State: WishState.Held } && Time.UnscaledNow >= since + Meant;
        Forget();
        if (isOver) return;
        if (begun is { } tap) Obey(tap with { How = How.Tap });
        // a quick press that slips means the ground all the same
        else if (Time.UnscaledNow < since + Hold) way = new Pressed(SeenPicture.Pressed(press), How.Tap);
    }

    /// <summary>Does what a press means, of a finger or a key.</summary>
    public static void Obey(in Pressed press)
    {
        var (meaning, sheet) = (PressMeaning.Of(press), UILoader.TopModal as PickStraitManager);
        // whoever presses beside a sheet is done with it
        if (press.How == How.Tap && meaning is not (Meaning.Build or Meaning.Nothing) || meaning is Meaning.Ask or Meaning.Pay && !press.IsAnswer) sheet?.Close();
        switch (meaning)
        {
            case Meaning.Nothing: press.Sign?.Nod(); break;
            case Meaning.Close: break;
            case Meaning.Ask when press.IsAnswer: sheet!.AnswerSoon(); break;
            case Meaning.Ask:
                IsUsed = press.How == How.Hold;
                if (press.Had != null) press.Sign!.Nod();
                SignRound.Choose(press.Sign!);
                WishList.Want(press.Sign!, WishState.Asked);
                break;
            case Meaning.Pay: WishList.Want(press.Sign!, WishState.Held); break;
            case Meaning.Build when press.IsAnswer:
                IsUsed = finger != null;
                sheet!.Answer();
                break;
            // what lies beside him he builds from where he stands, so that the next arrow leads him on from there
            case Meaning.Build when press is { How: How.Keyed, Had: null }: press.Sign!.Build(); break;
            case Meaning.Build: PressedWay.Buy(press.Sign!); break;
            case Meaning.Tell when press.Label is { } label: label.OnClick(); break;
            case Meaning.Tell:
                press.House!.Tell();
                if (press.How == How.Tap) way = press;
                break;
            default: if (press.How == How.Tap) way = press; break;
        }
        if (press.How == How.Tap) Dreaded.Tell(press.At);
    }
}
