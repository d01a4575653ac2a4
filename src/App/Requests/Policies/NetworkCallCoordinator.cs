using Lexaloo.Common.Time;

namespace Lexaloo.App;

/// <summary>Remembers for the current player which data was fetched when, and which requests are under way.</summary>
public sealed class NetworkCallCoordinator
{
    private readonly Dictionary<string, long> _lastCallTimestampsInMillis = [];
    private readonly Dictionary<string, int> _callsInFlight = [];
    private CancellationTokenSource _player = new();

    /// <summary>Follows a request from its start until it is disposed.</summary>
    public Handle StartHandle(string requestHash, bool shouldTrackFreshness)
    {
        _callsInFlight[requestHash] = _callsInFlight.GetValueOrDefault(requestHash) + 1;
        return new Handle(this, requestHash, shouldTrackFreshness, _player.Token);
    }

    public bool IsFreshEnough(string requestHash, int freshnessSeconds) =>
        freshnessSeconds > 0
        && _lastCallTimestampsInMillis.TryGetValue(requestHash, out var last)
        && !TimeUtils.IsLongAgo(last, freshnessSeconds * 1000L, TimeUtils.ServerUnixMS());

    public bool IsCallInFlight(string requestHash) => _callsInFlight.ContainsKey(requestHash);

    /// <summary>
    /// Called while the player logs out: forgets everything, and lets none of their requests begin another attempt in the
    /// next player's name.
    /// </summary>
    public void Reset()
    {
        _lastCallTimestampsInMillis.Clear();
        _callsInFlight.Clear();
        var gone = _player;
        _player = new CancellationTokenSource();
        gone.Cancel();
    }

    public sealed class Handle(
        NetworkCallCoordinator coordinator,
        string requestHash,
        bool shouldTrackFreshness,
        CancellationToken loggedOut
    ) : IDisposable
    {
        private bool _isDisposed;

        /// <summary>Cancelled once the player who asked has logged out.</summary>
        public CancellationToken LoggedOut => loggedOut;

        public void MarkSuccess()
        {
            if (shouldTrackFreshness && !loggedOut.IsCancellationRequested)
                coordinator._lastCallTimestampsInMillis[requestHash] = TimeUtils.ServerUnixMS();
        }

        public void Dispose()
        {
            if (_isDisposed || loggedOut.IsCancellationRequested)
                return;
            _isDisposed = true;
            if (--coordinator._callsInFlight[requestHash] == 0)
                coordinator._callsInFlight.Remove(requestHash);
        }
    }
}
