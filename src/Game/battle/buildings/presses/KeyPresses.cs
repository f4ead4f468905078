namespace Lanternhold;

/// <summary>What the keys do in the hold by day: Tab leads from sign to sign (<see cref="SignRound"/>), and Space presses the one that is meant.</summary>
public static class KeyPresses
{
    /// <summary>When Space last chose a sign that was not yet: a second press in the same breath buys nothing there.</summary>
    static double lit = double.MinValue;

    /// <summary>Somebody else answers Space now, such as a question that the player has not read yet.</summary>
    public static Func<bool>? IsTaken { get; set; }

    /// <summary>Space was last pressed by night: the first press of a morning buys nothing, and only shows what the key means now.</summary>
    public static bool HasStruck { get; private set; }

    static KeyPresses() => Host.AtEnd(static () => (lit, HasStruck, IsTaken) = (double.MinValue, false, null));

    /// <summary>By night the key is that of the skill.</summary>
    public static void Happened(InputEvent e)
    {
        if (e is { Kind: InputKind.KeyDown, Key: Key.Space } && BattleManager.IsNight) HasStruck = true;
        if (e.Kind != InputKind.KeyDown || BattleManager.IsNight || UILoader.TopModal is not (null or PickStraitManager)) return;
        if (e.Key == Key.Tab) RideOn();
        if (e.Key != Key.Space || IsTaken?.Invoke() == true) return;
        // held it means the same as a held finger, where that could be meant
        if (!e.Repeats || UILoader.TopModal is PickStraitManager sheet && Time.UnscaledNow >= sheet.ShownAt + FirstSight.Surprise) Press();
    }

    /// <summary>To the next sign, where he is asked: whoever has only keys needs not aim.</summary>
    static void RideOn()
    {
        if (SignRound.Go(Input.IsHeld(Key.Shift)) is not { } next) return;
        (lit, HasStruck) = (double.MinValue, false);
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
        if (press.Sign is { } shown && FirstSight.IsNew(lit)) shown.Nod();
        else if (press.Sign != null || press.IsAnswer)
        {
            if (press is { Sign: { } meant, IsOfTheNight: false }) SignRound.Choose(meant);
            if (press is { Sign: not null, IsChosen: false, IsAnswer: false } or { HasStruck: true }) lit = Time.UnscaledNow;
            BuildingPresses.Obey(press);
            HasStruck &= press.IsOfTheNight;
        }
        else if (press.IsOfTheNight || FirstSight.IsNew(BuildingPresses.BuiltAt, FirstSight.Surprise)) SignRound.Next()?.Nod();
        // nobody rides anywhere for what he can't pay
        else if (SignRound.Next() is { Missing: > 0 } dear)
        {
            dear.Nod();
            UILoader.ShowNotification("gameplay", "build_fail_not_enough_silver");
        }
        // where it lies on nothing it is Tab
        else
        {
            RideOn();
            lit = Time.UnscaledNow;
        }
    }
}
