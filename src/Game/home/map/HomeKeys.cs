namespace Lanternhold;

/// <summary>
/// For who plays with keys: Space stands at whomever it visits, Tab at the door to which it leads, and Enter at the one where he is. As long as arrows go from door to door, Escape stands at the hero.
/// </summary>
public sealed class HomeKeys : Component
{
    /// <summary>World units below somebody's feet or his title, or above his head; and below the hero's feet, or above them. It stands above where a button or somebody's words lie below.</summary>
    const float foot = .33f, feet = .1f, hat = 2.3f;

    /// <summary>Half of a key with its word.</summary>
    static readonly Vector2 size = new(1, .3f);

    /// <summary>Seconds from one look at the doors to the next.</summary>
    const float look = .2f;

    [Field(Required = true)] public KeyAim space = null!, tab = null!;

    /// <summary>Where Tab stands on its door: above what is written there, and below the edge of the window.</summary>
    static readonly Vector2 corner = new(44, -14), edge = new(32, 24);

    double next;
    Element? door;

    public override void OnLateFrame()
    {
        var isOn = Input.IsByKeys && !UILoader.IsCovered && UILoader.IsNoModalShowed();
        var rider = isOn ? Rider.Position : null;
        if (rider is not { } hero) space.opacity = 0;
        else if (Ui.IsLed) Lay(Key.Escape, Texts.Get("setting", "key_move"), hero - new Vector2(0, feet), hero + new Vector2(0, hat));
        else if (Ui.Marked == null && Scenes.Find<HomeUnits>()?.Nearest(hero) is { } unit)
            Lay(Key.Space, unit.Data.Needs != "" ? unit.Data.Needs : Texts.Get("home", "key_visit"), unit.Foot - new Vector2(0, foot), unit.Top + new Vector2(0, foot));
        else space.opacity = 0;

        // the way into the battle wears that key already
        tab.key = Ui.Marked == null ? Key.Tab : Key.Enter;
        if (!isOn || Ui.Marked != null) (door, next) = (isOn && Ui.Marked is not Button { key: Key.Enter } ? Ui.Marked : null, 0);
        else if (Time.UnscaledNow >= next) (door, next) = (Ui.Following, Time.UnscaledNow + look);
        // doors step aside for the country
        tab.opacity = door is { IsActive: true } && Rect.Between(default, Screen.Size).Contains(door.OnWindow.Centre) ? 1 : 0;
        if (tab.opacity > 0) tab.WindowPosition = Vector2.Max(door!.OnWindow.Min + corner * Screen.Scale, edge * Screen.Scale);
    }

    static bool IsFree(Vector2 at) => Places.IsSeen(at, size) && !ChattingDialog.IsOn(Camera.ToWindow(at, size));

    void Lay(Key key, string does, Vector2 below, Vector2 above) => (space.key, space.text, space.opacity, space.WindowPosition) = (key, does, 1, Camera.ToWindow(IsFree(below) || !IsFree(above) ? below : above));
}
