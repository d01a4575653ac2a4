using Brisko.Core.QLogger;
using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Common;

/// <summary>Tells those who know nothing of requests that the player must log in again.</summary>
public sealed class JwtLoginProvider : JwtLoginProviderBase
{
    private readonly ServiceClientBase _serviceClient;

    public JwtLoginProvider(ServiceClientBase serviceClient)
    {
        _serviceClient = serviceClient;
        serviceClient.SessionExpired += OnSessionExpired;
    }

    public override event EventHandler? SessionExpired;

    public override void Dispose() => _serviceClient.SessionExpired -= OnSessionExpired;

    private void OnSessionExpired(object? sender, EventArgs e) =>
        EventsUtil.SafeInvoke(SessionExpired, Log<JwtLoginProvider>.Instance, this, e);
}
