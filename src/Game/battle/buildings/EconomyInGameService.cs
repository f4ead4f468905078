namespace Lanternhold;

/// <summary>The silver of the battle.</summary>
public static class EconomyInGameService
{
    public static float coinInGamePlay { get; private set; }
    public static float coinGainInGamePlay { get; private set; }
    public static float CoinSpent { get; private set; }

    /// <summary>What came in since the last night began.</summary>
    public static float CoinPerWaveGain { get; private set; }

    /// <summary>Parts that are added to all income, and taken off the price of a wave.</summary>
    public static float percentEarnSilverFromAllSource, reductionWaveBonus;

    /// <summary>Told the silver in hand after each change.</summary>
    public static Action<float>? OnUpdateCoin;

    static EconomyInGameService() => Host.AtEnd(Destroy);

    public static void Init()
    {
        EventGamePlayManager.Listen(EventName.GamePlay.StartNight, static () => CoinPerWaveGain = 0);
        Start().Forget("The silver of the stage");
    }

    static async Task Start()
    {
        await Wait.Frames(5, SceneLoadAsync.WhileScene);
        ModeService.AddSilverGame();
    }

    public static void Destroy()
    {
        (coinGainInGamePlay, CoinSpent, CoinPerWaveGain, percentEarnSilverFromAllSource, reductionWaveBonus) = (0, 0, 0, 0, 0);
        SetCoin(0);
    }

    public static void SetCoin(float coin)
    {
        coinInGamePlay = coin;
        OnUpdateCoin?.Invoke(coin);
    }

    /// <summary>What such an income really brings.</summary>
    public static float ShowCoinAdd(float coin) => Math.Max(0, coin * (1 + percentEarnSilverFromAllSource));

    public static float GetLastBonusWavePercent() => Math.Max(0, 1 - reductionWaveBonus + percentEarnSilverFromAllSource);

    public static void AddCoin(float coin)
    {
        coin = ShowCoinAdd(coin);
        coinGainInGamePlay += coin;
        CoinPerWaveGain += coin;
        SetCoin(coinInGamePlay + coin);
    }

    public static void SubCoin(float coin)
    {
        CoinSpent += coin;
        SetCoin(Math.Max(0, coinInGamePlay - coin));
    }

    public static void AddCoinWinWave(float silver) => AddCoin(silver);
}
