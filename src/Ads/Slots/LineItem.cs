namespace Brisko.Ads.Engine;

/// <summary>One candidate for a slot: how it is shown, what it shows, and what it earns.</summary>
public sealed record LineItem
{
    public string AdSlotName { get; init; } = "";

    /// <summary>Of the request that was answered.</summary>
    public string RequestId { get; init; } = "";

    public AdSlotType Type { get; init; }

    /// <summary>In seconds; the engine's own setting holds below 1.</summary>
    public int RotationInterval { get; init; } = -1;

    /// <summary>After how many banners rotation stops; 0 for never.</summary>
    public int RotationCap { get; init; }

    /// <summary>After how many seconds the player may close it; the engine's own setting holds below 0.</summary>
    public int CloseDelay { get; init; } = -1;

    public int LoadTimeout { get; init; } = -1;

    public int PrestitialLoadInterval { get; init; } = -1;

    /// <summary>In how many seconds its creative has to load; the engine's own setting holds below 0.</summary>
    public int ProviderTimeout { get; init; } = -1;

    /// <summary>For how many seconds it may wait before it is shown; the engine's own setting holds for 0 and below.</summary>
    public int PrecacheTTL { get; init; } = -1;

    public int ToastDuration { get; init; } = 5;

    public bool ClickThroughEnabled { get; init; }

    public string IncentivizedActivityId { get; init; } = "";

    public Reward? IncentivizedReward { get; init; }

    /// <summary>What the player has once it is watched.</summary>
    public UniDravCredit? IncentivizedCredit { get; init; }

    public IReadOnlyDictionary<string, string> IncentivizedLocalizations { get; init; } =
        new Dictionary<string, string>();

    /// <summary>0 for none.</summary>
    public int LineItemId { get; init; }

    public string ImpressionId { get; init; } = "";

    public IReadOnlyDictionary<string, Dictionary<string, string>>? ThirdPartyTargetingParam { get; init; }

    public IReadOnlyDictionary<string, Dictionary<string, string>>? FirstPartyTargetingParam { get; init; }

    public long ImpressionCap { get; init; }

    public long EventCap { get; init; }

    public long EventDailyCap { get; init; }

    public int Priority { get; init; }

    /// <summary>What a thousand impressions earn.</summary>
    public double CPM { get; init; }

    /// <summary>What one impression earns, in dollars.</summary>
    public double Revenue => CPM / 1000;

    public int CreativeId { get; init; }

    public AdCreativeType CreativeType { get; init; }

    /// <summary>Where a tap leads.</summary>
    public string RedirectUrl { get; init; } = "";

    public int Duration { get; init; } = -1;

    public string ProviderId { get; init; } = "";

    public IReadOnlyList<AdContent>? AdContents { get; init; }

    public IReadOnlyList<string>? TrackingUrls { get; init; }

    public bool RewardCreative { get; init; }

    public bool InternalFeaturesAccess { get; init; }

    public bool CloseAdOnClickthrough { get; init; }

    public bool UseThirdPartyRefreshRate { get; init; }

    public bool IsIncentivized => RewardCreative || Type == AdSlotType.Rewarded;

    public bool HasAdContent => CreativeType == AdCreativeType.Cmp || AdContents is { Count: > 0 };
}
