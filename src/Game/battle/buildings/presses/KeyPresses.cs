namespace Lanternhold;

/// <summary>What the keys do in the hold by day: Tab leads from sign to sign (<see cref="SignRound"/>), and Space presses the one that is meant.</summary>
public static class KeyPresses
{
    /// <summary>Somebody else answers Space now, such as a question that the player has not read yet.</summary>
    public static Func<bool>? IsTaken { get; set; }

    static KeyPresses() => Host.AtEnd(static () => IsTaken = null);

    /// <summary>By night the key is that of the skill.</summary>
    public static void Happened(InputEvent e)
    {
        if (e.Kind != InputKind.KeyDown || BattleManager.IsNight || UILoader.TopModal is not (null or PickStraitManager)) return;
        if (e.Key == Key.Tab) RideOn();
        if (!e.Repeats && Side(e.Key) is var side and not 0 && UILoader.TopModal is PickStraitManager choice && choice.Go(side)) Joystick.Choose();
        if (e.Key != Key.Space || IsTaken?.Invoke() == true) return;
        // held it means the same as a held finger, where that could be meant
        if (!e.Repeats || UILoader.TopModal is PickStraitManager sheet && Time.UnscaledNow >= sheet.ShownAt + FirstSight.Surprise) Press();
    }

    static int Side(Key key) => key switch { Key.Left or Key.A => -1, Key.Right or Key.D => 1, _ => 0 };

    /// <summary>To the next sign, where he is asked: whoever has only keys needs not aim.</summary>
    static void RideOn()
    {
        if (SignRound.Go(Input.IsHeld(Key.Shift)) is not { } next) return;
        (UILoader.TopModal as PickStraitManager)?.Close();
        WishList.Want(next, WishState.Asked);
    }

    /// <summary>A press of Space now, which <see cref="PressMeaning"/> reads: what stands beside the key is what it does.</summary>
    public static Pressed? Space => BattleManager.mainHero is { } hero ? new(hero.UnitTransform.Position, How.Keyed) : null;

    /// <summary>Whoever goes to the keep means its sign. Says whether there is one.</summary>
    public static bool MeanKeep()
    {
        if (PressedThings.Signs.FirstOrDefault(static sign => sign.data!.buildingData.isMain) is not { } keep) return false;
        SignRound.Choose(keep);
        return true;
    }

    /// <summary>A key presses the sign on which it lies, or answers the sheet that is open.</summary>
    public static void Press()
    {
        if (Space is not { } press) return;
        // where it stands nowhere it does nothing, and the sign nods to which Tab leads
        if (press.Sign == null && !press.IsAnswer) SignRound.Next()?.Nod();
        // nor where it has stood too briefly to be read
        else if (press is { Sign: { } fresh, IsChosen: false, IsAnswer: false }) fresh.Nod();
        else
        {
            if (press is { Sign: { } meant, IsOfTheNight: false }) SignRound.Choose(meant);
            BuildingPresses.Obey(press);
        }
    }
}
