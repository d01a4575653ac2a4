/*
 * Plays the consent platform for the manager's tests: it notes each call in Calls in order and
 * answers with what the test has put into Answer. Initialize and ClearUserSession end at once,
 * while restoring a session and showing a layer go through Take and wait for Thinking.
 */
using Brisko.Ads.Engine;

namespace Lexaloo.Tests.Ads;

/// <summary>Asks nobody; the test says what the player answers.</summary>
internal sealed class StandInConsentPlatform : IConsentPlatform
{
    public string Name => "asker";

    /// <summary>So often it fails first.</summary>
    public int Failures { get; set; }

    public ConsentAnswer Answer { get; set; } = new();

    /// <summary>Until it ends, the player is still thinking.</summary>
    public Task Thinking { get; set; } = Task.CompletedTask;

    public List<string> Calls { get; } = [];

    public Task<ConsentAnswer> Initialize(string settingsId)
    {
        Calls.Add("Initialize");
        // The count drops with each call: with Failures at 1 the first call fails and the second
        // gets Answer.
        return Task.FromResult(Failures-- > 0 ? new ConsentAnswer { Error = "no line" } : Answer);
    }

    public Task<ConsentAnswer> RestoreUserSession(string controllerId) => Take($"Restore {controllerId}");

    public Task<string?> ClearUserSession()
    {
        Calls.Add("Clear");
        return Task.FromResult<string?>(null);
    }

    public Task<ConsentAnswer> ShowFirstLayer() => Take("First");

    public Task<ConsentAnswer> ShowSecondLayer(bool showCloseButton) => Take("Second");

    private async Task<ConsentAnswer> Take(string call)
    {
        Calls.Add(call);
        // The call is noted before the wait and Answer read after it, so a test can still change
        // the answer meanwhile.
        await Thinking;
        return Answer;
    }
}
