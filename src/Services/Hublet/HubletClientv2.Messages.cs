using System.Diagnostics.CodeAnalysis;
using Brisko.Core.JsonUtil;
using Brisko.Core.Net;
using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Hublet;

// Reads the server's lines, on the main thread and outside the lock.
public sealed partial class HubletClientv2
{
    private const int LoggedLength = 50;

    // With these the same request would fail again.
    private static readonly Dictionary<ErrorCode, string> Refusals = new()
    {
        [ErrorCode.SessionBadRequestMissingAccessToken] = "Access token is missing",
        [ErrorCode.SessionBadRequestMissingClientId] = "Missing client ID",
        [ErrorCode.SessionUnauhtorizedInvalidAuthenticationToken] = "Invalid auth credentials",
        [ErrorCode.SessionBadRequestInvalidClientId] = "Invalid client ID",
    };

    private readonly Dictionary<string, Action<string>> _handlers = [];
    private readonly HashSet<string> _handlersReportedError = [];
    private readonly Dictionary<string, Predicate<string>> _unexpectedMessageHandlers = [];

    private bool IsListening => _onHeartBeat == WatchSilence;

    public override void SetHandler(string serviceName, Action<string> handler)
    {
        if (!IsUsable("AddHandler"))
            return;
        if (IsListening)
            Log.Warn(
                "Registering handler for serviceName={0} after message processing started. Messages of this may have already been dropped.",
                serviceName
            );
        if (!_handlers.TryAdd(serviceName, handler))
            Log.Error("Handler for serviceName={0} already exists. New handler not registered", serviceName);
    }

    public override void RemoveHandler(string serviceName)
    {
        if (!_handlers.Remove(serviceName))
            Log.Warn("No handler to remove from serviceName={0}", serviceName);
    }

    public override void SetUnexpectedMessageHandler(string handlerName, Predicate<string> handler)
    {
        if (!IsUsable("SetUnexpectedMessageHandler"))
            return;
        if (IsListening)
            Log.Warn(
                "Registering unexpectedMessageHandler with handlerName={0} after message processing started. Messages of this may have already been dropped.",
                handlerName
            );
        if (!_unexpectedMessageHandlers.TryAdd(handlerName, handler))
            Log.Error(
                "unexpectedMessageHandler with handlerName={0} already exists. New handler not registered",
                handlerName
            );
    }

    public override void RemoveUnexpectedMessageHandler(string handlerName)
    {
        if (!_unexpectedMessageHandlers.Remove(handlerName))
            Log.Warn("No unexpectedMessageHandler to remove from handlerName={0}", handlerName);
    }

    private void OnMessageReceived(object? sender, MessageEventArgs e)
    {
        _lastMessageReceived = Now;
        EventsUtil.SafeInvoke(RawMessageReceived, Log, e.Message);
        try
        {
            Process(e.Message);
        }
        catch (Exception exception)
        {
            Log.Error(exception, "Unexpected exception in Hublet::ProcessMessage msg={0}", HideToken(e.Message));
        }
    }

    private void Process(string line)
    {
        if (line == "pong")
            return;
        if (line.StartsWith("ipub ", StringComparison.Ordinal))
            ProcessPublished(new LineFields(line, 4));
        else if (line.StartsWith("session ", StringComparison.Ordinal))
            ProcessSession(new LineFields(line, 7));
        else if (line.StartsWith("isys ", StringComparison.Ordinal))
            ProcessNotice(new LineFields(line, 0));
        else if (line.StartsWith("Connection: close", StringComparison.Ordinal))
            ForceReconnect();
        else
            ProcessUnexpected(line);
    }

    private void ProcessPublished(LineFields fields)
    {
        var type = fields.Next(" type:");
        var message = fields.Last(" msg:");
        if (_handlers.TryGetValue(type, out var handler))
        {
            try
            {
                handler(message);
            }
            catch (Exception e)
            {
                Log.Error(
                    e,
                    "HandleVennorResponse error for messageType={0} message={1}",
                    type,
                    HideToken(Secrets.HideInText(message))
                );
            }
        }
        else if (_handlersReportedError.Add(type))
            Log.Warn("Missing handler for type={0}", HideToken(type));
    }

    private void ProcessSession(LineFields fields)
    {
        if (!StringUtil.TryParseInvariant(fields.Next(" gid:"), out long appId))
            throw new FormatException("A session without an app.");
        var playerId = new Pid(fields.Next(" uid:"));
        var priorSessionClosed = fields.Next(" prior_sessions_closed:") == "1";
        Locked(() => EnterSessionEstablished(new SessionEstablishedEventArgs(appId, playerId, priorSessionClosed)));
    }

    private void ProcessNotice(LineFields fields)
    {
        var close = fields.Next(" close:") == "1" || fields.Next(" close_without_reconnect=") == "1";
        if (Json.Deserialize(fields.Last(" error:")) is not Dictionary<string, object?> json)
            throw new FormatException("A system notice without an error.");
        var error = new HubletServerErrorEventArgs(
            (ErrorCode)CollectionsUtil.GetInt(json, "errorCode"),
            HideToken(CollectionsUtil.GetString(json, "errorMessage")),
            CollectionsUtil.GetString(json, "cmd"),
            HideToken(CollectionsUtil.GetString(json, "payload"))
        );

        // What the server refuses may not be the player's newest token.
        if (error.Code == ErrorCode.Unauthorized || Refusals.ContainsKey(error.Code) && _login != _asked)
        {
            Locked(() => EnterCheckMaxSessionAttempts(close));
            return;
        }
        if (Refusals.TryGetValue(error.Code, out var reason))
        {
            Log.Warn("{0}, manual retry necessary. errorMsg={1}", reason, error.Message);
            Locked(() => Fail(error));
            return;
        }

        if (error.Code == ErrorCode.SessionConflictAuthenticationInProgress)
            Log.Warn("Hublet authentication is already in progress");
        else if (error.Code == ErrorCode.SessionConflictAlreadyEstablished)
            Log.Warn("Hublet session has already been established");
        else
            Log.Warn("Received unhandled error. errorCode={0} errorMsg={1}", (int)error.Code, error.Message);
        if (close)
            Disconnect();
    }

    private void ProcessUnexpected(string line)
    {
        // A handler may remove itself.
        foreach (var handler in _unexpectedMessageHandlers.Values.ToArray())
            if (handler(line))
                return;
        if (_settings.LogUnexpectedIncomingMessages)
            _ = LogUnexpected(HideToken(line));
    }

    private async Task LogUnexpected(string line)
    {
        var info = $"Host:{_settings.Host} WebSocketUri:{_settings.WebSocketUri}";
        try
        {
            var addresses = await _dnsResolver.GetHostAddressesAsync(_settings.Host).ConfigureAwait(false);
            info += $" IP:{string.Concat(addresses.Select(address => $"{address};"))}";
        }
        catch (Exception e)
        {
            Log.Info(e, "Unable to resolve IP addresses for host {0}", _settings.Host);
        }
        Log.Error(
            "Unhandled hublet message received. msg={0} info={1}",
            line[..Math.Min(line.Length, LoggedLength)],
            info
        );
    }

    /// <summary>For whatever may end in a log: a server may quote what it was sent.</summary>
    [return: NotNullIfNotNull(nameof(text))]
    private string? HideToken(string? text) =>
        _login is { } player ? text?.Replace(player.AccessToken, Secrets.Redacted) : text;
}
