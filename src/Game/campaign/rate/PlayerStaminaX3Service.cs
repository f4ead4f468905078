namespace Lanternhold;

[Content("Collection/gameplay/world_map/stamina_x3_common_config")]
public sealed class StaminaX3CommonCollection { public StaminaX3CommonConfig dataGroups = new(); }

public sealed class StaminaX3CommonConfig { public int numberUsageDaily, maxStaminaRate; }

[Kept(DataPlayerType.PlayerStaminaX3)]
public sealed class PlayerStaminaX3 : PlayerRecord
{
    /// <summary>Battles that were begun today at a rate above 1.</summary>
    [Key("0")] public int currentUsageDaily;

    public override void OnNewDay() => currentUsageDaily = 0;
}

/// <summary>Some battles a day can be played for several times their price, and bring as many times their rewards.</summary>
public static class PlayerStaminaX3Service
{
    static StaminaX3CommonConfig Config => Assets.Load<StaminaX3CommonCollection>()!.dataGroups;

    public static bool IsUnlockStaminaX3() => FeatureService.IsUnlockFeature(FeatureType.X3Stamina);
    public static int GetMaxStaminaRate() => Config.maxStaminaRate;
    public static int GetCampaignRemainStaminaX3() => Math.Max(0, Config.numberUsageDaily - Player.Get<PlayerStaminaX3>().currentUsageDaily);

    /// <summary>"Left today: 2 of 3"</summary>
    public static string Left => Texts.Get("common", "x3_stamina_available", GetCampaignRemainStaminaX3(), Config.numberUsageDaily);

    public static void Use() => Player.Change<PlayerStaminaX3>().currentUsageDaily++;

    /// <summary>The battle was left before it began.</summary>
    public static void GiveBack()
    {
        var today = Player.Change<PlayerStaminaX3>();
        today.currentUsageDaily = Math.Max(0, today.currentUsageDaily - 1);
    }
}
