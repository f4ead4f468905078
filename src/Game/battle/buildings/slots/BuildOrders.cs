namespace Lanternhold;

/// <summary>
/// What the player has bought from afar: the hero rides from one sign to the next, and last to the one where he only wants to be asked.
/// Who sends him elsewhere calls the rest off.
/// </summary>
public static class BuildOrders
{
    static readonly List<BuildSlot> signs = [];

    /// <summary>Where he wants to be asked when all of them are built.</summary>
    static BuildSlot? question;

    static BuildOrders() => Host.AtEnd(CallOff);

    /// <summary>The one that is built now, or to which he rides.</summary>
    public static BuildSlot? Next => signs.Count > 0 ? signs[0] : null;

    public static bool Has(BuildSlot sign) => signs.Contains(sign) || question == sign;

    /// <summary>It will be built, and not only asked for.</summary>
    public static bool IsBought(BuildSlot sign) => signs.Contains(sign);

    /// <summary>The silver that is meant for those before it.</summary>
    public static float Promised(BuildSlot sign)
    {
        var silver = 0;
        foreach (var other in signs)
        {
            if (other == sign) break;
            silver += other.Price;
        }
        return silver;
    }

    public static void Add(BuildSlot sign)
    {
        if (question == sign) question = null;
        if (!signs.Contains(sign)) signs.Add(sign);
    }

    /// <summary>He has something to build, so the question waits.</summary>
    public static void AskLater(BuildSlot sign) => question = sign;

    /// <summary>It stands, or nothing can come of it.</summary>
    public static void Remove(BuildSlot sign) => signs.Remove(sign);

    public static void CallOff()
    {
        signs.Clear();
        question = null;
    }

    /// <summary>Drops what cannot be built any more, and all of it when the player sends the hero elsewhere than to the sign to which he was <paramref name="called"/>.</summary>
    public static void Check(BuildSlot? called)
    {
        signs.RemoveAll(static sign => !sign.IsActive);
        if (Next is { } sign && sign == called)
        {
            if (Joystick.IsLed || !sign.IsMeant) CallOff();
            else if (!Joystick.IsAsked && !(sign.IsHere && BuildingUpgradeView.CanPay(sign))) Remove(sign);
        }
        if (signs.Count > 0 || question is not { } last) return;
        question = null;
        if (last.IsActive) last.Ask();
    }
}
