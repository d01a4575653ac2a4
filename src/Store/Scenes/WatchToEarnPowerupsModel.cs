namespace Lexaloo.Store;

public sealed class WatchToEarnPowerupsModel
{
    public int TimesDismissedInARow { get; set; }

    /// <summary>How often a game has begun without the hint since.</summary>
    public int TimesNotShown { get; set; }
}
