namespace Brisko.Metrics.UserAcquisition;

/// <summary>The library of a company that knows which advertisement a player followed. Not every machine has it.</summary>
public interface IAppsFlyerSdk
{
    string DeviceId { get; }

    Task Initialize(AppsFlyerSettings settings);

    /// <param name="isGdprUser">Then the player has agreed to nothing.</param>
    void SetConsent(bool isGdprUser);

    void Start();

    /// <param name="id">None after a log-out.</param>
    void SetCustomerUserId(string? id);

    /// <summary>Goes along with all that follows.</summary>
    void SetAdditionalData(IReadOnlyDictionary<string, string?> data);

    void SendEvent(string eventName, IReadOnlyDictionary<string, string?> values);

    /// <param name="network">Whose ad was seen.</param>
    void SendAdRevenue(string network, double revenue, string currency);
}
