namespace Lanternhold;

/// <summary>The first face beside a price that can be paid says itself what it hates there. Whoever presses one later reads the same.</summary>
sealed class TutorialLogic10() : TutorialData(TutorialStep.tut_10_dreaded)
{
    static BuildSlot? Sign => SceneConstant.IsInAnyBattle ? PressedThings.Signs.FirstOrDefault(static sign => sign.guest.OnWindow.Width > 0 && sign.Missing <= 0 && Dreaded.By(sign.data!) != 0) : null;

    public override bool IsTime => UILoader.IsNoModalShowed() && Ui.TakesInput && Sign != null;

    public override async Task Execute(CancellationToken end)
    {
        if (Sign is not { } sign) return;
        var guest = Dreaded.By(sign.data!);
        var said = Texts.Get("tutorial", $"{Type}", Dreaded.Here(sign.data!, guest));
        // the price that it is about is read meanwhile
        Layer.Show(() => (sign.guest.OnWindow, sign.price.OnWindow) is var (face, price) && face.Width > 0 ? face.Join(price) : default, isPressed: false, isFramed: true);
        Layer.words.Say(said, speaker: $"unit-{guest}");
        await Wait.Until(() => !Layer.words.IsSaying(said) || BattleManager.IsNight, end);
    }
}
