namespace Lanternhold;

public enum DevicePerformanceLevel { None = 0, Low = 1, Medium = 2, High = 3 }

/// <summary>How strong the machine is: it decides how many enemies stand on the map at once.</summary>
public static class DevicePerformanceService
{
    /// <summary>High unless the window has measured another. Runs without a window are the same on every machine.</summary>
    public static DevicePerformanceLevel DevicePerformanceLevel { get; private set; } = DevicePerformanceLevel.High;

    static DevicePerformanceService() => Host.AtEnd(() => DevicePerformanceLevel = DevicePerformanceLevel.High);

    /// <summary>Takes the level from this machine.</summary>
    public static void Measure() =>
        DevicePerformanceLevel = Of(Environment.ProcessorCount, GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / (1024 * 1024));

    public static DevicePerformanceLevel Of(int processors, long megabytes) => (processors, megabytes) switch
    {
        ( < 6, _) or (_, < 4500) => DevicePerformanceLevel.Low,
        ( > 7, > 9999) => DevicePerformanceLevel.High,
        _ => DevicePerformanceLevel.Medium,
    };
}
