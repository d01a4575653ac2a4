using Brisko.Core.ErrorHandling;
using Brisko.Core.Net;
using Brisko.Core.QLogger;
using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Common;

// Who is logged in, and whether the back end still believes it.
public partial class ServiceClient
{
    private ServiceSession? session;
    private TaskCompletionSource ready = new();
    private int sessionRestoredRequestId = -1;
    private bool isSessionValid;

    public override event EventHandler? SessionExpired;

    public override event EventHandler? Ready;

    public override ServiceSession? Session => session;

    public override bool HasUserAuth => session is { HasToken: true } && !HasInternalAuth;

    public override Task WaitForReady() => ready.Task;

    public override void SetSession(ServiceSession? session)
    {
        if (!Preconditions.False(disposed, "disposed"))
            return;
        this.session?.TokenSet -= OnTokenSet;
        this.session = session;
        if (session == null)
            return;
        session.TokenSet += OnTokenSet;
        CheckReadiness();
    }

    protected override void Dispose(bool disposing)
    {
        if (disposed)
            return;
        SetSession(null);
        disposed = true;
        ready.TrySetCanceled();
    }

    private void OnTokenSet(object? sender, EventArgs e) => CheckReadiness();

    private void CheckReadiness()
    {
        if (HasUserAuth)
        {
            sessionRestoredRequestId = currentRequestId;
            isSessionValid = true;
            EventsUtil.SafeInvoke(Ready, Log<ServiceClient>.Instance, this, EventArgs.Empty);
            ready.TrySetResult();
        }
        else if (ready.Task.IsCompleted)
            ready = new TaskCompletionSource();
    }

    /// <summary>An answer to a request from before the session says nothing about it.</summary>
    private void NoticeExpiry(int requestId, IWebResponse? response)
    {
        if (!isSessionValid || requestId < sessionRestoredRequestId || !MeansExpired(response))
            return;
        isSessionValid = false;
        EventsUtil.SafeInvoke(SessionExpired, Log<ServiceClient>.Instance, this, EventArgs.Empty);
    }

    private static bool MeansExpired(IWebResponse? response) =>
        response is { HtmlStatus: HtmlStatus.Forbidden }
        && TuxilErrorUtils.GetTuxilError(response) switch
        {
            TuxilError.AuthExpired or TuxilError.AuthInvalidated or TuxilError.NetworkTokenInvalid => true,
            TuxilError.AuthException => "irvo.account.accountNotFound".Equals(
                response.GetHeader("ERROR-MESSAGE"),
                StringComparison.OrdinalIgnoreCase
            ),
            _ => false,
        };
}
