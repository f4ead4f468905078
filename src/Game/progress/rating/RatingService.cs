namespace Lanternhold;

public static partial class ModalKey { public const string Rating = "screen_rating"; }

[Kept(DataPlayerType.PlayerRating)]
public sealed class PlayerRating : PlayerRecord
{
    /// <summary>The player has answered, or does not want to be asked.</summary>
    public bool isRating;

    /// <summary>Battles won since he was last asked.</summary>
    public int countPassStage;

    public override void OnBegin() => EventManager.Listen(EventName.WorldMap.PassedStage, static () => Player.Change<PlayerRating>().countPassStage++);
}

/// <summary>After a few won battles somebody at home asks how the player likes it. The answer stays here.</summary>
sealed class RatingFeature : Feature
{
    const int numberTrigger = 3, firstStage = 102002;

    public override Task<bool> Ask()
    {
        if (Player.Get<PlayerRating>() is not { isRating: false, countPassStage: >= numberTrigger } || WorldMapService.GetStageStatus(firstStage) != StageStatus.Passed) return Task.FromResult(false);
        Player.Change<PlayerRating>().countPassStage = 0;
        UILoader.ShowModal(ModalKey.Rating).Forget("The question how it is");
        return Task.FromResult(true);
    }
}
