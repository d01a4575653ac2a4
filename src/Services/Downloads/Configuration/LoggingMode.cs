namespace Brisko.DLC;

public enum LoggingMode
{
    /// <summary>No errors while the device is offline, where they are to be expected.</summary>
    ReducedOfflineLogging = 0,

    Reduced = 1,
    Verbose = 2,
}
