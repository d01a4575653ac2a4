using Brisko.Core.Net;
using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Tasks;

namespace Lexaloo.App;

/// <summary>
/// Logs the player in anew before it asks something in his name, when his login has run out, as it does in a long sleep. If
/// only the back end knows that, it asks once more: the refusal has set off a new login, and nothing is done yet.
/// </summary>
/// <param name="renew">Tries once, and asks nothing in the player's name for it.</param>
public sealed class RenewedLoginClient(ServiceClientBase client, Func<Task> renew, ITaskDelayProvider delays)
    : ServiceClientBase
{
    /// <summary>On a slow line it takes several answers.</summary>
    private static readonly TimeSpan LongestRenewal = TimeSpan.FromSeconds(30);

    private Task _renewal = Task.CompletedTask;

    public override event EventHandler? SessionExpired
    {
        add => client.SessionExpired += value;
        remove => client.SessionExpired -= value;
    }

    public override event EventHandler? Ready
    {
        add => client.Ready += value;
        remove => client.Ready -= value;
    }

    public override ServicesSettings Settings => client.Settings;

    public override ServiceSession? Session => client.Session;

    public override bool HasUserAuth => client.HasUserAuth;

    public override bool HasInternalAuth => client.HasInternalAuth;

    public override Task WaitForReady() => client.WaitForReady();

    public override void SetSession(ServiceSession? session) => client.SetSession(session);

    public override void SetQtAppLoadId(long? appLoadId) => client.SetQtAppLoadId(appLoadId);

    public override async Task<ServiceClientResult<string>> RequestString(
        string uri,
        WebMethod method,
        string? request = null,
        ServiceSession? overrideSession = null,
        ServicesSettings? overrideSettings = null,
        IReadOnlyDictionary<string, string>? headers = null
    )
    {
        var player = Session?.PlayerId;
        if (overrideSession is null && Session is { HasRunOut: true })
        {
            await Renew();
            if (Session?.PlayerId != player)
                return ServiceClientUtils.LoggedOut<string>();
        }
        var token = Session?.Token;
        var answer = await Ask();
        if (overrideSession is not null || token is null || !HasExpired(answer.Response))
            return answer;
        await WaitForRenewal(token);
        return Session is { } renewed && renewed.PlayerId == player && renewed.Token != token ? await Ask() : answer;

        Task<ServiceClientResult<string>> Ask() =>
            client.RequestString(uri, method, request, overrideSession, overrideSettings, headers);
    }

    public override Task<ServiceClientResult<string>> SimpleRequestString(
        string uri,
        WebMethod method,
        string? jsonStr = null,
        IReadOnlyDictionary<string, string>? headers = null,
        ServicesSettings? overrideSettings = null
    ) => client.SimpleRequestString(uri, method, jsonStr, headers, overrideSettings);

    protected override void Dispose(bool disposing) => client.Dispose();

    private static bool HasExpired(IWebResponse? refusal) =>
        refusal is { Status: 403 }
        && TuxilErrorUtils.GetTuxilError(refusal) is TuxilError.AuthExpired or TuxilError.AuthInvalidated;

    /// <summary>Once for all who wait for it.</summary>
    private Task Renew() => _renewal.IsCompleted ? _renewal = renew() : _renewal;

    /// <summary>Ends as soon as there is another token.</summary>
    private async Task WaitForRenewal(string token)
    {
        using var end = new CancellationTokenSource();
        client.Ready += End;
        try
        {
            if (Session?.Token == token)
                await delays.Delay(LongestRenewal, end.Token);
        }
        catch (OperationCanceledException)
        {
            // The new login is there.
        }
        finally
        {
            client.Ready -= End;
        }

        void End(object? sender, EventArgs e) => end.Cancel();
    }
}
