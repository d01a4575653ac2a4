namespace Brisko.Ads.Engine;

/// <summary>Who the player is to the ad server. Nobody else is told.</summary>
public sealed class UserContext
{
    public string? PlayerId { get; set; }

    /// <summary>By which the app itself knows him.</summary>
    public string? AppNetworkUserId { get; set; }

    public string? HqxId { get; set; }

    public string? HqxToken { get; set; }

    /// <summary>Its token may be replaced at any time.</summary>
    public Func<UserAuthInfo?> FindAuthInfo { get; init; } = static () => null;

    /// <summary>Whether ads may give something.</summary>
    public bool RewardEnabled { get; set; } = true;

    /// <summary>What else the choice of ads may go by.</summary>
    public Dictionary<string, object?> TargetingParameters { get; } = [];

    public void AddToDictionary(Dictionary<string, object?> context)
    {
        Add("alternateUserId.appNetworkUserId", AppNetworkUserId);
        Add("alternateUserId.playerId", PlayerId);
        Add("alternateUserId.hqxId", HqxId);
        Add("alternateUserToken.hqxToken", HqxToken);
        context["appClient.optionalFeatures"] = new List<object?> { "sendRequest" };
        if (FindAuthInfo() is var (network, account, token) && HasText(network) && HasText(account) && HasText(token))
            context["user.authInfo"] = $"{network}:{account}:{token}";
        foreach (var (key, value) in TargetingParameters)
            context[key] = value;
        context["appClient.rewardEnabled"] = RewardEnabled;

        void Add(string key, string? value)
        {
            if (HasText(value))
                context[key] = value;
        }
    }

    private static bool HasText(string? value) => !string.IsNullOrWhiteSpace(value);
}
