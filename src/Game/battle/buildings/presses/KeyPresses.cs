namespace Lanternhold;

/// <summary>What the keys do in the hold by day: Tab leads from sign to sign (<see cref="SignRound"/>), and Space, or Enter as in any window, presses the one that is meant.</summary>
public static class KeyPresses
{
    /// <summary>Somebody else answers these keys now, such as a question that the player has not read yet.</summary>
    public static Func<bool>? IsTaken { get; set; }

    static KeyPresses() => Host.AtEnd(static () => IsTaken = null);

    /// <summary>By night the key is that of the skill.</summary>
    public static void Happened(InputEvent e)
    {
        if (e.Kind != InputKind.KeyDown || BattleManager.IsNight || UILoader.TopModal is not (null or PickStraitManager)) return;
        if (e.Key == Key.Tab) RideOn(SignRound.Go(Input.IsHeld(Key.Shift)));
        if (!e.Repeats && WayOf(e.Key) is var way && way != Vector2.Zero && Step(way)) Joystick.Choose();
        if (e.Key is not (Key.Space or Key.Enter) || IsTaken?.Invoke() == true) return;
        // it may have been pressed once too often for a window that has gone
        if (!e.Repeats && FirstSight.IsNew(Input.TakenAt(e.Key), FirstSight.Surprise)) SignRound.Lit?.Nod();
        // held it means the same as a held finger, where that could be meant
        else if (!e.Repeats || UILoader.TopModal is PickStraitManager { IsChoice: false } sheet && Time.UnscaledNow >= sheet.ShownAt + FirstSight.Surprise) Press();
    }

    static Vector2 WayOf(Key key) => key switch
    {
        Key.Up or Key.W => new(0, 1), Key.Down or Key.S => new(0, -1),
        Key.Left or Key.A => new(-1, 0), Key.Right or Key.D => new(1, 0),
        _ => Vector2.Zero,
    };

    /// <summary>Where there is something to choose an arrow goes from form to form; and from where keys have led him to the next sign on that side.</summary>
    static bool Step(Vector2 way)
    {
        var sheet = UILoader.TopModal as PickStraitManager;
        return way.X != 0 && sheet?.Go((int)way.X) == true || (sheet != null || WishList.Next is { State: WishState.Asked }) && RideOn(SignRound.Go(way));
    }

    /// <summary>To that sign, where he is asked: whoever has only keys needs not aim.</summary>
    static bool RideOn(BuildSlot? next)
    {
        if (next == null) return false;
        (UILoader.TopModal as PickStraitManager)?.Close();
        WishList.Want(next, WishState.Asked);
        return true;
    }

    /// <summary>A press of Space now, which <see cref="PressMeaning"/> reads: what stands beside the key is what it does.</summary>
    public static Pressed? Space => BattleManager.mainHero is { } hero ? new(hero.UnitTransform.Position, How.Keyed) : null;

    /// <summary>Whoever goes to the keep means its sign. Says whether there is one.</summary>
    public static bool MeanKeep()
    {
        if (PressedThings.Signs.FirstOrDefault(static sign => sign.data!.buildingData.isMain) is not { } keep) return false;
        // or Space would build what he only looks at
        if (UILoader.TopModal is PickStraitManager sheet && sheet.Building != keep.data) sheet.Close();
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
