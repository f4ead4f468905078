namespace Lanternhold;

/// <summary>The silver of the battle.</summary>
public static partial class EconomyInGameService
{
    /// <summary>In hand now.</summary>
    public static float coinInGamePlay { get; private set; }

    /// <summary>All that came in, and all that went out, in this battle.</summary>
    public static float coinGainInGamePlay { get; private set; }
    public static float CoinSpent { get; private set; }

    /// <summary>Taken from the hand for a building that does not stand yet. It is the player's until it does.</summary>
    public static float CoinHeld { get; private set; }

    /// <summary>What the player has left once so much is spent.</summary>
    public static int LeftAfter(int price) => (int)(coinInGamePlay + CoinHeld) - price;

    /// <summary>What came in since the last night began, without debts that fell due.</summary>
    public static float CoinPerWaveGain { get; private set; }

    /// <summary>Parts that are added to all income, and taken off the price of a wave.</summary>
    public static float percentEarnSilverFromAllSource, reductionWaveBonus;

    /// <summary>Off while something takes the price of won waves away.</summary>
    public static bool CanClaimSilverWaveBonus = true;

    /// <summary>Told the silver in hand after each change.</summary>
    public static Action<float>? OnUpdateCoin;

    static readonly Listeners battle = new() { { EventName.GamePlay.StartNight, () => CoinPerWaveGain = 0 } };

    static EconomyInGameService() => Host.AtEnd(Destroy);

    internal sealed class Service() : BattleService(Init, Destroy);

    public static void Init()
    {
        Destroy();
        battle.Begin(EventGamePlayManager);
        BattleDay.At(Beginning.Silver, ModeService.AddSilverGame);
    }

    public static void Destroy()
    {
        battle.End();
        (coinGainInGamePlay, CoinSpent, CoinHeld, CoinPerWaveGain, percentEarnSilverFromAllSource, reductionWaveBonus) = (0, 0, 0, 0, 0, 0);
        CanClaimSilverWaveBonus = true;
        SetCoin(0);
    }

    public static void SetCoin(float coin)
    {
        coinInGamePlay = coin;
        OnUpdateCoin?.Invoke(coin);
    }

    /// <summary>A saved battle has so much in hand, and has earned so much before; an older save does not know that. With what each battle begins no night has paid.</summary>
    public static void GoOn(float coin, float earned)
    {
        (coinGainInGamePlay, CoinPerWaveGain) = (Math.Max(coinGainInGamePlay, earned), 0);
        SetCoin(coin);
    }

    /// <summary>What such an income really brings.</summary>
    public static float ShowCoinAdd(float coin) => Math.Max(0, coin * (1 + percentEarnSilverFromAllSource));

    /// <summary>How much silver does something by itself while nobody spends it.</summary>
    public static Func<int> Liked { get; set; } = static () => 0;

    /// <summary>What winning the coming night pays.</summary>
    public static float NextPrice => CanClaimSilverWaveBonus ? UsualPrice : 0;

    /// <summary>The same, whatever was promised to somebody.</summary>
    public static float UsualPrice => PriceOf(ModeService.GetSpawnDataByWave()?.silverDropMax ?? 0);

    /// <summary>What a hardship leaves of the price of a wave.</summary>
    static float PriceOf(float silver) => silver * Math.Max(0, 1 - reductionWaveBonus);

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
        // nobody loses what he does not have, nor a debt
        SetCoin(Math.Max(Math.Min(0, coinInGamePlay), coinInGamePlay - coin));
    }

    public static void HoldCoin(float coin)
    {
        CoinHeld += coin;
        SetCoin(coinInGamePlay - coin);
    }

    public static void SpendHeld()
    {
        CoinSpent += CoinHeld;
        CoinHeld = 0;
    }

    public static void GiveBackHeld()
    {
        var coin = CoinHeld;
        CoinHeld = 0;
        SetCoin(coinInGamePlay + coin);
    }

    /// <summary>A debt is paid back, also with silver that is not there: the morning has brought so much less.</summary>
    public static void SubCoinFavor(float coin)
    {
        CoinSpent += coin;
        CoinPerWaveGain -= coin;
        SetCoin(coinInGamePlay - coin);
    }

    /// <summary>The price of a won wave. The event says how many coins burst out of the castle.</summary>
    public static void AddCoinWinWave(float silver)
    {
        if (!CanClaimSilverWaveBonus) return;
        silver = PriceOf(silver);
        AddCoin(silver);
        EventGamePlayManager.Emit(EventName.GamePlay.AddCoinWinWave, ShowCoinAdd(silver));
    }
}
