namespace Brisko.Ads.Engine;

/// <summary>What the ad server says to a credit: the reward, or why there is none.</summary>
public sealed record CreditAnswer(Reward? Reward, string ErrorCode = "", string ErrorMessage = "")
{
    // The server will never say anything else.
    private static readonly HashSet<string> FinalCodes = ["40961", "40962", "40963", "40964"];

    /// <summary>False when the server couldn't be reached.</summary>
    public bool HasCome { get; init; } = true;

    public bool IsSettled => Reward is not null || FinalCodes.Contains(ErrorCode);
}
