/*
 * Drives the kit's web client, service client and identity service against a back end. They hand
 * their work for the main thread to a ManualDispatcher, so their tasks are awaited through Await,
 * which runs that dispatcher until the task is done. Begin creates a guest and sets the session,
 * and Play also enters the game; Ask and Insist then send requests in that session. Return logs in
 * again with the credentials that Begin has kept.
 */
using Brisko.Core.Net;
using Brisko.Core.Net.Engine;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Identity;
using Lexaloo.Backend;
using Lexaloo.Tests.Kit;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

/// <summary>The kit's client on somebody's device, without the app.</summary>
internal sealed class Phone : IDisposable
{
    private readonly ManualDispatcher _mainThread = new();
    private readonly EngineWebClient _web;
    private InstallCredentials? _install;

    public Phone(LocalBackend backend)
        : this(backend.Address) { }

    public Phone(string address)
    {
        _web = new EngineWebClient(new NetSettings { DefaultTimeoutTimeSpan = TimeSpan.Zero }, _mainThread);
        var settings = new ServicesSettings.Builder
        {
            BriskoAppId = "7",
            BriskoServiceUrl = address,
            AllowCustomServiceUrl = true,
            ServiceTimeoutTimeSpan = TimeSpan.Zero,
            ThreadDispatcher = _mainThread,
        }.Build();
        Client = new ServiceClient(_web, settings, new DeviceInfoDefault());
        Identity = new IdentityService(Client, ServiceEnvironment.Production);
    }

    public ServiceClient Client { get; }

    public IdentityService Identity { get; }

    public Task<T> Await<T>(Task<T> task) => _mainThread.RunUntil(task);

    /// <summary>
    /// Turns a failed result into an exception that bears its text, so a test stops where the call
    /// went wrong.
    /// </summary>
    public async Task<T> Success<T, TError>(Task<Result<T, TError>> task)
    {
        var result = await Await(task);
        return result.IsSuccessful ? result.SuccessValue : throw new InvalidOperationException(result.ToString());
    }

    /// <summary>
    /// The reverse of Success: here a success is what throws.
    /// </summary>
    public async Task<TError> Failure<T, TError>(Task<Result<T, TError>> task)
    {
        var result = await Await(task);
        return result.IsSuccessful ? throw new InvalidOperationException("It succeeded.") : result.ErrorValue!;
    }

    /// <summary>Plays as a guest.</summary>
    public async Task<AccountCreated> Begin()
    {
        var account = await Success(Identity.Create(null, "en_US"));
        // Kept for Return, which has nothing else to log in with.
        _install = account.InstallCredentials;
        LogIn(account.GameAccount!, account.IrvoToken!);
        return account;
    }

    /// <summary>Logs in again, after days.</summary>
    public async Task Return()
    {
        var account = await Success(Identity.RefreshToken(_install, "old"));
        LogIn(account.GameAccount!, account.IrvoToken!);
    }

    /// <summary>Begins, and lets the new account into the game.</summary>
    /// <returns>The player's number.</returns>
    public async Task<int> Play()
    {
        // The account alone doesn't make a player: the session request brings the user, whose id
        // is the number that tests use.
        await Begin();
        var (_, user) = await Ask(WebMethod.Post, "hqx/sessions/create", new { guest_user = true });
        return (int)user.id;
    }

    /// <summary>
    /// One player id fills all the identifiers of the session. The token is set before the client
    /// gets the session, so no request goes out without it.
    /// </summary>
    public void LogIn(GameAccount account, IrvoToken token)
    {
        var id = account.PlayerId;
        var session = new ServiceSession(null, id.ToVrid(), Snid.IrvoGameAccount, new Snuid(id.ToString()), null);
        session.SetPlayerId(id);
        session.SetToken(token.Token, token.ExpiresAt);
        Client.SetSession(session);
    }

    /// <returns>The status and the answer.</returns>
    public async Task<(int Status, dynamic Answer)> Ask(WebMethod method, string path, object? body = null)
    {
        var json = body == null ? null : JToken.FromObject(body).ToString();
        var response = (await Await(Client.RequestString(path, method, json))).Response!;
        // A refusal such as 404 is returned and not thrown, but its text has to be JSON too.
        return ((int)response.HtmlStatus, JToken.Parse(response.Text!));
    }

    /// <summary>Sends the same until it is answered, as the app does.</summary>
    public async Task<(int Status, dynamic Answer)> Insist(WebMethod method, string path, object? body = null)
    {
        var json = body == null ? null : JToken.FromObject(body).ToString();
        // The key is made once, before the loop, so that each repeat can be recognised as the same
        // request.
        var headers = new Dictionary<string, string> { ["Idempotency-Key"] = Guid.NewGuid().ToString() };
        while (true)
        {
            var answer = await Await(Client.RequestString(path, method, json, headers: headers));
            // A missing response, an empty text or a status from 500 up leads to another try; a
            // 404 with a text counts as an answer.
            if (
                answer.Response is { Text: { Length: > 0 } text } response
                && (int)response.HtmlStatus is >= 200 and < 500
            )
                return ((int)response.HtmlStatus, JToken.Parse(text));
        }
    }

    public void Dispose()
    {
        // The service client goes before the web client that it sends through.
        Client.Dispose();
        _web.Dispose();
    }
}
