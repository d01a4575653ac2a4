using Brisko.Core.Net;
using Brisko.Core.QLogger;
using Brisko.Plenk.Services.Common;

namespace Brisko.Plenk.Services.Track;

/// <summary>Has the back end follow what it hears of each player who logs in, for whoever looks for lost events.</summary>
internal sealed class AddPlayerToAllowListRequester : IDisposable
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(5);

    private readonly ServiceClientBase _serviceClient;
    private readonly string _address;

    /// <param name="address">Where the tool is; empty where it is with the other services.</param>
    public AddPlayerToAllowListRequester(ServiceClientBase serviceClient, string address)
    {
        (_serviceClient, _address) = (serviceClient, address);
        serviceClient.Ready += HandleServiceSessionReady;
    }

    /// <summary>Whether it was asked for this player, whatever came of it.</summary>
    public bool IsRequested { get; private set; }

    public void Dispose() => _serviceClient.Ready -= HandleServiceSessionReady;

    private async void HandleServiceSessionReady(object? sender, EventArgs e)
    {
        IsRequested = false;
        var settings = _serviceClient.Settings;
        var answer = await _serviceClient.SimpleRequestString(
            "splunkadmintool/addToAllowplayers",
            WebMethod.Post,
            new Dictionary<string, object?>
            {
                ["keys"] = new[]
                {
                    new Dictionary<string, object?>
                    {
                        ["vrid"] = $"{_serviceClient.Session?.PlayerId}",
                        ["gid"] = settings.BriskoAppId,
                    },
                },
            },
            overrideSettings: new ServicesSettings.Builder(settings)
            {
                BriskoServiceUrl = _address.Length > 0 ? _address : settings.BriskoServiceUrl,
                AllowCustomServiceUrl = true,
                ServiceTimeoutTimeSpan = Patience,
            }.Build()
        );
        if (!answer.IsSuccessful)
            Log<AddPlayerToAllowListRequester>.Info(
                "AddPlayerToAllowListRequester ServiceClient.SimpleRequestJson returned unsuccessful!"
            );
        IsRequested = true;
    }
}
