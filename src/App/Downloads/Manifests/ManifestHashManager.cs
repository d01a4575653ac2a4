using Brisko.Core.QLogger;
using Brisko.EventBus.Interfaces;
using Lexaloo.Common.Events;
using Lexaloo.Common.Tasks;
using Lexaloo.Wire;

namespace Lexaloo.App;

/// <summary>Knows which content the back end wants the game to have.</summary>
public sealed class ManifestHashManager
    : IDisposable,
        IEventSubscriber<WarmLaunchedEvent>,
        IEventSubscriber<ConfigUpdatedEvent>
{
    private readonly IConfigService _service;
    private readonly ManifestHashesCollection _expectedHashes = new();
    private readonly EventSubscriptions _events = new();

    public ManifestHashManager(IConfigService service)
    {
        _service = service;
        _events.Add<WarmLaunchedEvent>(this);
        _events.Add<ConfigUpdatedEvent>(this);
    }

    /// <summary>None where the back end has no wish.</summary>
    public string? GetExpectedManifestHash(DLCContentType contentType) =>
        _expectedHashes.GetHash(contentType) is { Length: > 0 } hash ? hash : null;

    public bool AreManifestsSynchronized(MergedManifest manifests) =>
        Enum.GetValues<DLCContentType>()
            .All(type =>
                GetExpectedManifestHash(type) is not { } hash
                || hash == manifests.GetSubManifest(type).GetIdentifierHash()
            );

    /// <param name="context">Tells the back end why.</param>
    /// <param name="force">Also when it was asked a short while ago.</param>
    /// <returns>Whether it answered.</returns>
    public async Task<bool> ForceUpdateManifestHashes(string context, bool force)
    {
        var answer = await _service.FetchManifestHashes(force, context);
        if (answer.IsSuccessful && answer.ResponseValue is { } hashes)
            SetExpectedManifestHashes(hashes);
        else if (!answer.IsSuccessful)
            Log<ManifestHashManager>.Warn("{0} had an invalid answer: {1}", context, answer.ErrorInfo);
        return answer.IsSuccessful;
    }

    public void OnEvent(WarmLaunchedEvent eventData) =>
        ForceUpdateManifestHashes("warm_launch", force: false).DoNotAwait(Log<ManifestHashManager>.Instance);

    public void OnEvent(ConfigUpdatedEvent eventData) => SetExpectedManifestHashes(eventData.ManifestHashes);

    public void Dispose()
    {
        _events.End();
    }

    private void SetExpectedManifestHashes(ManifestHashesCollection hashes)
    {
        _expectedHashes.Update(hashes);
        // Also without a change: what these name may not have been there the last time.
        GameEventBus.Instance.Dispatch(new DLCManifestHashUpdatedEvent());
    }
}
