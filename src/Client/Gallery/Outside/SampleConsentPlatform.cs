/*
 * Keeps one answer in memory and turns it into what the game expects of a consent platform. Both
 * layers open the same page through Ask, while Initialize and RestoreUserSession only report what
 * is known.
 */
using Brisko.Ads.Engine;

namespace Lexaloo.Client.Gallery;

/// <summary>Asks about a single partner, on a page of its own, and forgets the answer with the app.</summary>
internal sealed class SampleConsentPlatform : IConsentPlatform
{
    public const string Vendor = "sample";
    public const string Partner = "counter";

    /// <summary>
    /// Null until the player has answered, which is different from a refusal: only null makes the
    /// game collect consent.
    /// </summary>
    private bool? _isAllowed;

    public string Name => Vendor;

    private ConsentAnswer Answer =>
        new()
        {
            ShouldCollectConsent = _isAllowed is null,
            Consents = new Dictionary<string, bool> { [Partner] = _isAllowed == true },
        };

    public Task<ConsentAnswer> Initialize(string settingsId) => Task.FromResult(Answer);

    public Task<ConsentAnswer> RestoreUserSession(string controllerId) => Task.FromResult(Answer);

    public Task<string?> ClearUserSession()
    {
        _isAllowed = null;
        return Task.FromResult<string?>(null);
    }

    public Task<ConsentAnswer> ShowFirstLayer() => Ask();

    public Task<ConsentAnswer> ShowSecondLayer(bool showCloseButton) => Ask();

    private async Task<ConsentAnswer> Ask()
    {
        // A page that ends without an answer leaves the earlier one in force.
        if (await SampleConsentViewModel.Ask(_isAllowed == true) is not { } isAllowed)
            return Answer;
        // Stored before Answer is read, so that the reply already holds the new choice.
        _isAllowed = isAllowed;
        return Answer with { UserInteraction = isAllowed ? "AcceptAll" : "DenyAll", ControllerId = "1" };
    }
}
