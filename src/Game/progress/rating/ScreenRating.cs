namespace Lanternhold;

/// <summary>Five stars, and a word of thanks for any number of them.</summary>
public sealed class ScreenRating : ModalCommon
{
    const float starAnimationDelay = .1f;

    [Field] public List<StarRating> stars = [];
    [Field(Required = true)] public Text words = null!;
    [Field(Required = true)] public Button buttonRate = null!;
    [Field(Required = true)] public Toggle doNotShowAgain = null!;

    int number, shown;

    protected override void OnPrepareSet()
    {
        foreach (var star in stars) star.SetActive(false);
        Hear(EventName.PickStar, Pick);
        buttonRate.Clicked = Rate;
        buttonRate.interactable = false;
        buttonRate.colours = "main=grey";
        doNotShowAgain.Changed += static isOn => Player.Change<PlayerRating>().isRating = isOn;
    }

    void Pick(int picked)
    {
        number = picked;
        (buttonRate.interactable, buttonRate.colours) = (true, "main=orange");
        Light().Forget("The stars");
    }

    /// <summary>One after the other, up to the last pick.</summary>
    async Task Light()
    {
        for (var pick = number; shown != pick && pick == number;)
        {
            if (shown < pick) stars[shown++].ShowWithAnimation();
            else stars[--shown].HideWithAnimation();
            await Wait.Seconds(starAnimationDelay, Clock.Unscaled, WhileAlive);
        }
    }

    /// <summary>The first press is the answer, the next one leaves.</summary>
    void Rate()
    {
        TrackingService.Send("rating", ("star", number), ("position", "rating"));
        Player.Change<PlayerRating>().isRating = true;
        words.text = Texts.Get("rating", number == stars.Count ? "happy" : "honest");
        foreach (var star in stars) star.interactable = false;
        doNotShowAgain.Object.Parent!.SetActive(false);
        buttonRate.text = Texts.Get("rating", "done");
        buttonRate.Clicked = () => OnPressPop().Forget("The end of the question");
    }
}
