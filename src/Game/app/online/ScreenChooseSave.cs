namespace Lanternhold;

/// <summary>The saved games to choose from: this one, and that of another device.</summary>
public sealed record ChooseSaveProperty(SaveSummary here, SaveSummary there) : IModalProperty;

/// <summary>Asks which of two saved games to go on with. There is no way past the question: the other one is replaced.</summary>
public sealed class ScreenChooseSave : ModalGeneric<ChooseSaveProperty>
{
    [Field(Required = true)] public Row games = null!;

    protected override void OnPropertySet() => games.Fill<SavedGameView, SaveSummary>("Prefabs/saved_game", [Property.here, Property.there], (view, game) =>
    {
        view.Show(game);
        // hardly anybody knows what his own is called
        if (game == Property.here) view.device.text = Texts.Get("setting", "save_here");
        view.take.Clicked = () => Take(game == Property.there).Forget("Choosing a saved game");
    });

    async Task Take(bool other)
    {
        if (Leaves) return;
        await UILoader.PopModal(Object.Name);
        await CloudStorageManager.Choose(other);
    }

    public override Task OnPressPop() => Task.CompletedTask;
}

public sealed class SavedGameView : Panel
{
    [Field(Required = true)] public Text device = null!, time = null!, place = null!, days = null!, power = null!;
    [Field(Required = true)] public Button take = null!;

    public void Show(SaveSummary game)
    {
        (device.text, place.text) = (U.Plain(game.device), U.Plain(game.place));
        var at = TimeUtils.ToDate(TimeUtils.ConvertGmtToLocalTime(game.time, TimeService.Zone));
        time.text = $"{at:yyyy-MM-dd  HH:mm}";
        days.text = Texts.Get("setting", "save_days", game.days);
        power.text = Texts.Get("setting", "save_power", U.FormatAmount(game.power));
    }
}
