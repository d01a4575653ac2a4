namespace Brisko.Ads.Engine;

/// <summary>What an ad gives, as the ad server has signed it.</summary>
public sealed record Reward(string? Type, string Value, string Validity, string ValiditySignature)
{
    private const string None = "NO_REWARD";

    public bool HasWorth => Type is not null && !Type.Equals(None, StringComparison.OrdinalIgnoreCase);
}
