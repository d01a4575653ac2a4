using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// Holds the one asset that something shows. Asking for it again costs nothing; asking for another lets go of it, and
/// only the last one asked for is reported.
/// </summary>
/// <param name="onLate">Something may take its place meanwhile: it isn't there after a moment.</param>
public sealed class AssetLoadHandler<T>(
    Action<T>? onSuccess = null,
    Action<Exception>? onError = null,
    Action? onLate = null
)
    where T : class
{
    private Handle<T> _handle;
    private Tween? _patience;
    private int _loads;

    /// <summary>What was asked for last.</summary>
    public string? AssetId { get; private set; }

    /// <summary>It may be there within a moment, and nothing has to take its place yet.</summary>
    public bool IsSoonThere => _patience is { IsActive: true };

    public bool IsLoaded => _handle is { IsValid: true, IsDone: true };

    public T? Result => IsLoaded ? _handle.Result : null;

    public Task<T?> Task => _handle.Task;

    public void LoadAsync(IAssetRef<T> assetRef) => Load(assetRef.Path, () => AssetManager.LoadAssetAsync(assetRef));

    public void LoadAsync(string assetId) => Load(assetId, () => Content.Load<T>(assetId));

    public void LoadAsync(ContentLocation location) => Load(location.Key.ToString(), () => Content.Load<T>(location));

    public void Release()
    {
        _loads++;
        _patience?.Kill();
        _handle.Release();
        _handle = default;
        AssetId = null;
    }

    private void Load(string? assetId, Func<Handle<T>> load)
    {
        if (_handle.IsValid && assetId == AssetId)
        {
            if (_handle.IsDone)
                Report(_handle);
            return;
        }
        Release();
        AssetId = assetId;
        var turn = _loads;
        _handle = load();
        if (onLate is not null && !_handle.IsDone)
            _patience = Tweens.Call(ComesLate.Patience, onLate);
        _handle.WhenDone(handle =>
        {
            if (turn != _loads)
                return;
            _patience?.Kill();
            Report(handle);
        });
    }

    private void Report(Handle<T> handle)
    {
        if (handle.Result is { } asset)
            onSuccess?.Invoke(asset);
        else
            onError?.Invoke(handle.Error ?? new InvalidOperationException($"{AssetId} is empty"));
    }
}
