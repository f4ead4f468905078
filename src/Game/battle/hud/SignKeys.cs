namespace Lanternhold;

/// <summary>By day, for who plays with keys: the mark lies on the sign that Space means, and Tab stands at the one to which it leads.</summary>
public sealed class SignKeys : BattleListener
{
    [Field(Required = true)] public KeyAim space = null!, tab = null!;

    const float tight = 8;

    /// <summary>Half of him, in world units.</summary>
    static readonly Vector2 rider = new(.7f, .95f);

    /// <summary>Seconds from one look at the signs to the next.</summary>
    const float look = .1f;

    double next;
    Pressed? press;
    BuildSlot? after;

    /// <summary>Who will come, and what is said.</summary>
    static readonly Floats[] floating = [Floats.Forecast, Floats.News, Floats.Notice, Floats.Speech, Floats.Order];

    /// <summary>Buttons, prices, who looks out beside them, what a sign tells, what floats there, and the hero: no key covers any of it, nor lies below it.</summary>
    readonly List<Rect> read = [];

    HudRoom? controls;

    public override void OnLateFrame()
    {
        var sheet = UILoader.TopModal as PickStraitManager;
        var isOn = Input.IsByKeys && !BattleManager.IsNight && !ModeService.IsShowBattleResult && NightAndDayManager.Instance is { isStartNight: false } && (sheet != null || UILoader.IsNoModalShowed());
        var looks = isOn && Time.UnscaledNow >= next;
        if (!isOn) (press, after, next) = (null, null, 0);
        else if (looks) (press, after, next) = (KeyPresses.Space, SignRound.Next(), Time.UnscaledNow + look);
        // behind a sheet it stays where it was seen
        if (looks || BattleManager.IsNight) SignRound.Show(after);
        var does = press is { Sign.IsActive: true } meant ? PressMeaning.Of(meant) : Meaning.Nothing;
        SignRound.Lit = does is Meaning.Build or Meaning.Ask ? press?.Sign : null;
        if (SignRound.Lit is { } lit) space.text = lit.CanPay ? PickStraitNewView.Verb(lit.data!) : Texts.Get("battle", "key_choose");
        // on the sheet the key stands on its button; and it buys nothing for which the silver is missing
        space.tells = sheet == null && SignRound.Lit is { Missing: <= 0 };
        Lay(space, SignRound.Lit);
        // where all silver is spent only the key of the night is left to read
        Lay(tab, after is { Missing: <= 0 } ? after : null);
        // what a sign tells has moved there in the same moment
        if (isOn) KeepOff();
    }

    void KeepOff()
    {
        (controls ??= Scenes.Find<HudRoom>())?.Collect(read);
        foreach (var sign in PressedThings.Signs)
        {
            // the key that leads there touches it
            read.Add(sign == after ? Inside(sign) : sign.price.OnWindow);
            foreach (var beside in (ReadOnlySpan<Rect>)[sign.guest.OnWindow, sign.gains.OnWindow]) if (beside.Height > 0) read.Add(beside);
        }
        foreach (var list in floating.SelectMany(Places.Of)) read.Add(Rect.Between(list.Min * Screen.Scale, list.Max * Screen.Scale));
        if (BattleManager.mainHero is { } hero) read.Add(Camera.ToWindow(hero.UnitTransform.Position + new Vector2(0, rider.Y), rider));
        space.KeepOff(read);
        tab.KeepOff(read);
    }

    static Rect Inside(BuildSlot sign) => sign.price.OnWindow.Grow(-tight * Screen.Scale);

    static void Lay(KeyAim aim, BuildSlot? sign)
    {
        aim.opacity = sign is { IsActive: true } ? 1 : 0;
        if (aim.opacity == 0) return;
        // the mark lies around it, and below it stands what it brings
        var at = Inside(sign!);
        (aim.width, aim.height) = (at.Size.X / Screen.Scale, at.Size.Y / Screen.Scale);
        aim.WindowPosition = at.Centre;
    }
}
