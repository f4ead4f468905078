namespace Lanternhold.Tests;

public class OtherCardsTests
{
    [Fact]
    public void They_come_as_often_as_is_said_and_only_when_they_are_paid()
    {
        Host.Start();
        var dealt = 0;
        var cards = new OtherCards("favor", () => dealt++);
        cards.Begin(films: 0, paid: 2, price: 10);
        var seen = new List<(int, float)>();
        foreach (var purse in (float[])[15, 5, 100, 100])
        {
            MoneyService.SetOne(MoneyType.Gem, purse);
            cards.Ask(static () => { });
            seen.Add((dealt, MoneyService.GetMoney(MoneyType.Gem).number));
        }
        Assert.Equal([(1, 5f), (1, 5f), (2, 90f), (2, 100f)], seen);
        Host.End();
    }

    [Fact]
    public void Who_has_no_films_any_more_is_promised_none()
    {
        Host.Start();
        var (cards, button) = (new OtherCards("favor", static () => { }), new SceneObject("other").Add<Button>());
        cards.Begin(films: 1, paid: 0, price: 10);
        cards.Show(button);
        Assert.Equal(("advert", Texts.Get("shop", "film")), (button.icon, button.price));
        MoneyService.SetOne(MoneyType.RemoveAds, 1);
        cards.Show(button);
        Assert.Equal(("", Texts.Get("shop", "free")), (button.icon, button.price));
        Host.End();
    }
}
