using Lexaloo.Common.Time;
using Newtonsoft.Json;

namespace Lexaloo.Goals;

/// <summary>Things that the player unlocks one by one with tokens, for some weeks. Times are in seconds of Unix time.</summary>
public sealed class CollectionModel
{
    public const int NumDaysForExchangeExpiry = 30;

    public string Id { get; init; } = "";

    public CollectionClientConfig ClientConfigs { get; set; } = new();

    /// <summary>The products that it is paid with; what is shown is the first.</summary>
    public List<string> CollectionCoins { get; set; } = [];

    public long StartedAtTimestamp { get; set; }

    public long ExpiryAtTimestamp { get; set; }

    public List<CollectionItemModel> Items { get; set; } = [];

    /// <summary>For whoever has all of them.</summary>
    public CollectionItemModel? Capstone { get; set; }

    /// <summary>How often the player was reminded of it.</summary>
    public int ReminderDialogSurfaceCount { get; set; }

    /// <summary>The player has heard that it ends soon.</summary>
    public bool HasAnnouncedEnd { get; set; }

    public bool HasSeenCapstoneUnlockAnimation { get; set; }

    /// <summary>The player has looked at it.</summary>
    public bool HasBeenViewed { get; set; }

    /// <summary>It is as the back end told since the game was last opened.</summary>
    [JsonIgnore]
    public bool SessionDataFetched { get; set; }

    [JsonIgnore]
    public string? Token => CollectionCoins.FirstOrDefault();

    [JsonIgnore]
    public string? ThemeKey => ClientConfigs.ThemeKey;

    [JsonIgnore]
    public int CapstoneUnlockProgress => Items.Count(static item => item.Unlocked);

    [JsonIgnore]
    public int CapstoneUnlockGoal => Items.Count;

    [JsonIgnore]
    public bool IsCapstoneUnlocked => Items.Count > 0 && CapstoneUnlockProgress == CapstoneUnlockGoal;

    [JsonIgnore]
    public bool ShouldShowWhenExpired => CapstoneUnlockProgress > 0 || !ClientConfigs.HideExpired;

    [JsonIgnore]
    public long TimeRemainingInSeconds => ExpiryAtTimestamp - TimeUtils.ServerUnix();

    public bool IsActive() => TimeUtils.ServerUnix() >= StartedAtTimestamp && TimeRemainingInSeconds > 0;

    /// <summary>What is left of its tokens is still worth something.</summary>
    public bool IsWithinExchangeTokenTimeframe() =>
        TimeRemainingInSeconds is <= 0 and > -NumDaysForExchangeExpiry * TimeUtils.DayInSeconds;
}
