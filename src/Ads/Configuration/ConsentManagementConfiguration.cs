namespace Brisko.Ads.Engine;

/// <summary>Who asks the player for consent, and about whom.</summary>
public sealed record ConsentManagementConfiguration
{
    public enum Implementation
    {
        /// <summary>Nobody but the app.</summary>
        Brisko,
        Usercentrics,
    }

    public Implementation Vendor { get; init; }

    public string SettingsId { get; init; } = "";

    public string? ControllerId { get; init; }

    public DateTimeOffset? LastUpdated { get; init; }

    public bool Enabled { get; init; }

    public bool ShouldReprompt { get; init; }

    /// <summary>Whom consent is asked for, by name.</summary>
    public IReadOnlyDictionary<string, string> DpsMappings { get; init; } = new Dictionary<string, string>();

    public bool UsingCmp => Vendor == Implementation.Usercentrics;

    public static ConsentManagementConfiguration GetDefaultConfig() => new();
}
