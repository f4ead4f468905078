namespace Lanternhold;

public static partial class ModalKey { public const string Rating = "screen_rating"; }

[Kept(DataPlayerType.PlayerRating)]
public sealed class PlayerRating : PlayerRecord
{
    /// <summary>The player has answered, or does not want to be asked.</summary>
    public bool isRating;

    /// <summary>Battles won since he was last asked.</summary>
    public int countPassStage;

    public override void OnBegin() => EventManager.Listen(EventName.WorldMap.PassedStage, static () =>
    {
        Player.Change<PlayerRating>().countPassStage++;
        RatingFeature.HasJustWon = true;
    });
}

/// <summary>After a few won battles somebody at home asks how the player likes it, when he comes from the last of them. The answer stays here.</summary>
public sealed class RatingFeature : Feature
{
    const int numberTrigger = 3, firstStage = 102002;

    /// <summary>He has won a battle, and was not at home since.</summary>
    internal static bool HasJustWon { get; set; }

    static RatingFeature() => Host.AtEnd(static () => HasJustWon = false);

    public override void AtHome(SceneObject home)
    {
        var isGlad = HasJustWon;
        HasJustWon = false;
        if (isGlad && Player.Get<PlayerRating>() is { isRating: false, countPassStage: >= numberTrigger } && WorldMapService.GetStageStatus(firstStage) == StageStatus.Passed) home.Add<RatingMoment>();
    }
}

/// <summary>Waits for a quiet moment to ask: the player has done something at home, and for a while nothing was open, said or pressed.</summary>
sealed class RatingMoment : Component
{
    const double quiet = 6;

    double pressed = Input.PressedAt, since = double.PositiveInfinity;

    public override void OnFrame()
    {
        var isBusy = Ui.IsMoving || !UILoader.IsNoModalShowed() || PassingNews.IsSeen || Places.Has(Floats.Speech);
        var hasPressed = Input.PressedAt > pressed;
        pressed = Input.PressedAt;
        // a press that answers a window is none at home
        if (isBusy ? since < Time.UnscaledNow : hasPressed) since = Time.UnscaledNow;
        if (Time.UnscaledNow < since + quiet) return;
        Enabled = false;
        Player.Change<PlayerRating>().countPassStage = 0;
        UILoader.ShowModal(ModalKey.Rating).Forget("The question how it is");
    }
}
