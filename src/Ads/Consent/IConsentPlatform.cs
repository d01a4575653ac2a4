namespace Brisko.Ads.Engine;

/// <summary>Asks players who may learn of them, and remembers it.</summary>
public interface IConsentPlatform
{
    /// <summary>As the ad server calls it.</summary>
    string Name { get; }

    Task<ConsentAnswer> Initialize(string settingsId);

    /// <summary>What the player has said elsewhere holds here, too.</summary>
    Task<ConsentAnswer> RestoreUserSession(string controllerId);

    /// <returns>What went wrong, if anything did.</returns>
    Task<string?> ClearUserSession();

    /// <summary>Asks in short.</summary>
    Task<ConsentAnswer> ShowFirstLayer();

    /// <summary>Lets the player look into everything.</summary>
    Task<ConsentAnswer> ShowSecondLayer(bool showCloseButton);
}
