namespace Lanternhold.Tests;

public sealed class SnapTests : IDisposable
{
    const float width = 400, gap = 50;

    readonly List<int> heard = [];

    public void Dispose() => Host.End();

    ArrowLogicInSnapView Make(int cards)
    {
        Host.Start();
        var view = new SceneObject("view", new SceneObject("canvas").Add<Canvas>().Object, active: false).Add<ArrowLogicInSnapView>();
        view.stretch = 0;
        view.snap = new SceneObject("snap", view.Object).Add<Snap>();
        (view.snap.stretch, view.snap.scaleSnap) = (0, true);
        view.snap.cards = new SceneObject("cards", view.snap.Object).Add<Row>();
        (view.snap.cards.anchor, view.snap.cards.fit, view.snap.cards.gap) = (Anchor.HighLeft, Fit.Width, gap);
        (view.left, view.right) = (new SceneObject("left", view.Object).Add<Button>(), new SceneObject("right", view.Object).Add<Button>());
        view.Object.SetActive(true);
        for (var i = 0; i < cards; i++) new SceneObject("card", view.snap.cards.Object).Add<Group>().width = width;
        EventManager.Listen(EventName.WorldMap.ScrollMap, map => heard.Add(map));
        return view;
    }

    static float Middle(Snap snap, int card) => snap.cards.Object.Children[card].Get<Element>()!.OnWindow.Centre.X;

    static void Touch(InputKind kind, float x) { Input.Push(new(kind, new(x, 900), 0)); Host.Step(); }

    [Fact]
    public void It_begins_in_the_middle_of_a_card_and_the_arrows_turn_to_the_next()
    {
        var view = Make(5);
        view.snap.SetupSnap(7);
        Host.Run(.1f);
        Assert.Equal((4, 540), (view.snap.minIndex, Middle(view.snap, 4)));
        Assert.Equal((true, false), (view.left.Object.ActiveSelf, view.right.Object.ActiveSelf));
        Assert.Empty(heard);

        view.left.Click();
        view.left.Click();
        Host.Run(1);
        Assert.Equal((3, 540), (view.snap.minIndex, Middle(view.snap, 3)));
        Assert.Equal([4], heard);
    }

    [Fact]
    public void Let_go_it_eases_to_the_nearest_card()
    {
        var view = Make(3);
        view.snap.SetupSnap(0);
        Touch(InputKind.PointerDown, 600);
        Touch(InputKind.PointerMove, 300);
        // a finger that rests does not throw it
        Host.Run(1);
        Assert.Equal((1, 540 - 300 + width + gap), (view.snap.minIndex, Middle(view.snap, 1)));
        Assert.Equal([2], heard);
        // two thirds of the way away, a card has its least size
        Assert.Equal(.75f, view.snap.cards.Object.Children[0].LocalScale.X);

        Touch(InputKind.PointerUp, 300);
        var before = Middle(view.snap, 1) - 540;
        Host.Step();
        Assert.Equal(before * .975f, Middle(view.snap, 1) - 540, .01f);
        Host.Run(5);
        Assert.Equal(540, Middle(view.snap, 1));
        Assert.Equal([2], heard);
    }

    [Fact]
    public void A_single_card_stays()
    {
        var view = Make(1);
        view.snap.SetupSnap(0);
        Host.Run(.1f);
        Assert.Equal((540, false, false), (Middle(view.snap, 0), view.left.Object.ActiveSelf, view.right.Object.ActiveSelf));
    }
}
