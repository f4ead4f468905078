namespace Lanternhold;

// The gatekeeper sleeps for a while after somebody has rung.
public static partial class AdventureService
{
    public static GateTimeConfig GetCurrentGateConfig()
    {
        var all = Assets.Load<GateTimeConfigCollection>()!.dataGroups;
        return all[Math.Clamp(Array.Find(Road.GetNodeConfig(Run.HighestNode).details, static slot => slot.slotType == AdventureSlotTypes.Gate)?.Value(0) ?? 0, 0, all.Length - 1)];
    }

    /// <summary>Somebody has rung, and waits.</summary>
    public static bool IsGateRunning => Run.GateEndTime > 0;

    /// <summary>Seconds until it opens; 0 when it does.</summary>
    public static long GateTimeLeft => IsGateRunning ? Math.Max(0, Run.GateEndTime - Run.GateSpeedupNumber.Sum() - TimeService.GetCurrentTimeGmt0()) : GetCurrentGateConfig().gateTime;

    public static void OpenCurrentGate() { if (TimeService.IsKnown && !IsGateRunning) Run.SetEndTimeGate(TimeService.GetCurrentTimeGmt0() + GetCurrentGateConfig().gateTime); }

    /// <summary>He never sleeps longer than he should, even if the clock was put back meanwhile.</summary>
    static void MendGate()
    {
        var latest = TimeService.GetCurrentTimeGmt0() + GetCurrentGateConfig().gateTime;
        if (IsGateRunning && Run.GateEndTime > latest) Changed.GateEndTime = latest;
    }

    /// <summary>How many more films may help.</summary>
    public static int GateFilmsLeft => Math.Max(0, GetCurrentGateConfig().adsTime - Run.GateSpeedupNumber.Count);

    /// <summary>Seconds that one of them takes off.</summary>
    public static int GateTimeByFilm => GetCurrentGateConfig().timeSpeedUpPerAds * Math.Max(1, (int)MoneyService.GetMoney(MoneyType.X2SpeedGateAdventure).number);

    public static void SpeedUpAds() { if (IsGateRunning && GateFilmsLeft > 0) Changed.GateSpeedupNumber.Add(GateTimeByFilm); }

    /// <summary>In whole Glowstones, for the rest of his sleep.</summary>
    public static Resource GetGatePrice()
    {
        var gate = GetCurrentGateConfig();
        return new(MoneyType.Gem, Math.Max(1, MathF.Ceiling(gate.gemSkipPrice * GateTimeLeft / Math.Max(1, gate.gateTime))));
    }

    /// <summary>It stands open: the player walks through. One that he has passed already stays behind him.</summary>
    public static void PassGate()
    {
        if (!Array.Exists(Road.GetNodeConfig(Run.HighestNode).details, static slot => slot.slotType == AdventureSlotTypes.Gate)) return;
        Run.SetEndTimeGate(none);
        SetPassNode(slot: GetFirstSlot(Run.HighestNode));
    }
}
