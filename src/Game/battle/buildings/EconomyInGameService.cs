namespace Lanternhold;

/// <summary>The silver of the battle.</summary>
public static class EconomyInGameService
{
    public static float coinInGamePlay { get; private set; }
    public static float coinGainInGamePlay { get; private set; }
    public static float CoinSpent { get; private set; }

    /// <summary>Told the silver in hand after each change.</summary>
    public static Action<float>? OnUpdateCoin;

    static EconomyInGameService() => Host.AtEnd(Destroy);

    public static void Init() => Start().Forget("The silver of the stage");

    static async Task Start()
    {
        await Wait.Frames(5, SceneLoadAsync.WhileScene);
        ModeService.AddSilverGame();
    }

    public static void Destroy()
    {
        (coinGainInGamePlay, CoinSpent) = (0, 0);
        SetCoin(0);
    }

    public static void SetCoin(float coin)
    {
        coinInGamePlay = coin;
        OnUpdateCoin?.Invoke(coin);
    }

    public static void AddCoin(float coin)
    {
        coinGainInGamePlay += coin;
        SetCoin(coinInGamePlay + coin);
    }

    public static void SubCoin(float coin)
    {
        CoinSpent += coin;
        SetCoin(Math.Max(0, coinInGamePlay - coin));
    }

    public static void AddCoinWinWave(float silver) => AddCoin(silver);
}
