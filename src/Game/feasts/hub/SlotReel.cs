namespace Lanternhold;

/// <summary>
/// The reel of a slot machine: its prizes below each other, again and again. It turns to one that was won already, and rests with that in the middle.
/// Its first child is the list.
/// </summary>
public class SlotReel : ScrollView
{
    /// <summary>Whole turns before the prize, and seconds that they take.</summary>
    [Field] public int countSpin = 3;
    [Field] public float jumpToIndexTime = 2;

    int count;

    Element List => Object.Children[0].Get<Element>()!;

    // only the machine turns it
    public SlotReel() => interactable = false;

    public void Load(IReadOnlyList<Reward> prizes)
    {
        count = prizes.Count;
        // one turn more, so that something lies below the last prize
        List.Fill<IconView, Reward>("Prefabs/icon_view", [.. Enumerable.Repeat(prizes, countSpin + 2).SelectMany(turn => turn)], (view, prize) => view.SetData(prize.GetResource(), removeIfNumberEqualOne: false));
    }

    /// <summary>Turns to a prize; done when it stands still.</summary>
    public async Task TurnTo(int index)
    {
        var goal = List.Object.Children[index + count * countSpin].Get<Element>()!;
        var to = Way with { Y = List.FromWindow(goal.OnWindow.Centre).Y - Inside.Height / 2 };
        var turning = Tween.To(this, static reel => reel.Way, static (reel, way) => reel.Way = way, to, jumpToIndexTime).With(Ease.OutCubic).On(Clock.Unscaled);
        await Wait.Until(() => !turning.IsRunning, WhileAlive);
    }
}
