using Brisko.Core.ErrorHandling;
using Brisko.Core.Net;
using Brisko.Core.QLogger;
using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Common;

// Who is logged in, and whether the back end still believes it.
public partial class ServiceClient
{
    private ServiceSession? _session;
    private TaskCompletionSource _ready = new();
    private int _sessionRestoredRequestId = -1;
    private bool _isSessionValid;

    public override event EventHandler? SessionExpired;

    public override event EventHandler? Ready;

    public override ServiceSession? Session => _session;

    public override bool HasUserAuth => _session is { HasToken: true } && !HasInternalAuth;

    public override Task WaitForReady() => _ready.Task;

    public override void SetSession(ServiceSession? session)
    {
        if (!Preconditions.False(_disposed, "disposed"))
            return;
        _session?.TokenSet -= OnTokenSet;
        _session = session;
        if (session == null)
            return;
        session.TokenSet += OnTokenSet;
        CheckReadiness();
    }

    protected override void Dispose(bool disposing)
    {
        if (_disposed)
            return;
        SetSession(null);
        _disposed = true;
        _ready.TrySetCanceled();
    }

    private void OnTokenSet(object? sender, EventArgs e) => CheckReadiness();

    private void CheckReadiness()
    {
        if (HasUserAuth)
        {
            _sessionRestoredRequestId = _currentRequestId;
            _isSessionValid = true;
            EventsUtil.SafeInvoke(Ready, Log<ServiceClient>.Instance, this, EventArgs.Empty);
            _ready.TrySetResult();
        }
        else if (_ready.Task.IsCompleted)
            _ready = new TaskCompletionSource();
    }

    /// <summary>An answer to a request from before the session says nothing about it.</summary>
    private void NoticeExpiry(int requestId, IWebResponse? response)
    {
        if (!_isSessionValid || requestId < _sessionRestoredRequestId || !TuxilErrorUtils.MeansExpired(response))
            return;
        _isSessionValid = false;
        EventsUtil.SafeInvoke(SessionExpired, Log<ServiceClient>.Instance, this, EventArgs.Empty);
    }
}
