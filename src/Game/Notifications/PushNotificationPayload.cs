using System.Globalization;
using Brisko.Core.QLogger;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using static Lexaloo.Game.PushNotifConsts.QTrackKey;

namespace Lexaloo.Game;

/// <summary>What a push says. Anything may be missing.</summary>
public sealed record PushNotificationPayload
{
    private const string ActionParams = "action_params";

    private static readonly string[] AboutGames =
    [
        Nudge,
        YourTurn,
        FastModeGame,
        AutoNudge,
        AutoResign,
        AutoResignFromQATool,
        EOG,
    ];

    private static readonly string[] FromPlayers = [WelcomeWagon, LapserWagon, CurrleWagon];

    public string? Title { get; private init; }

    public string? Alert { get; private init; }

    public string? QTrackKey { get; private init; }

    public string? SenderVrid { get; private init; }

    public string? SendKey { get; private init; }

    public string? GameId { get; private init; }

    /// <summary>Where a tap on it leads.</summary>
    public string? DeepLink { get; private init; }

    public static PushNotificationPayload Read(JObject push)
    {
        // The details come as an object, as one in a text, or among the others.
        var details = push.ContainsKey(ActionParams) ? ReadDetails(push) : null;
        var payload = new PushNotificationPayload
        {
            Title = Text(push, "title"),
            Alert = Text(push, "alert"),
            QTrackKey = Text(push, "qtrack_key"),
            SenderVrid = Text(push, "sender_vrid"),
            SendKey = Text(push, "sendkey"),
            GameId = details is null
                ? Text(push, $"{ActionParams}.game_id") ?? Text(push, $"{ActionParams}.gameId")
                : Text(details, "game_id") ?? Text(details, "gameId"),
            DeepLink = Text(push, "a") ?? (details is null ? Text(push, $"{ActionParams}.a") : Text(details, "a")),
        };
        return payload.DeepLink is null ? payload with { DeepLink = payload.FindLink() } : payload;
    }

    private static string? Text(JObject from, string key) =>
        from[key] is JValue { Value: not null } value ? value.ToString(CultureInfo.InvariantCulture) : null;

    private static JObject ReadDetails(JObject push)
    {
        try
        {
            if (push[ActionParams] is JObject details)
                return details;
            if (Text(push, ActionParams) is { } text)
                return JObject.Parse(text);
        }
        catch (JsonException e)
        {
            Log<PushNotificationPayload>.Error(
                e,
                "The details of the push {0} can't be read",
                Text(push, "qtrack_key")
            );
        }
        return [];
    }

    private string? FindLink()
    {
        if (string.IsNullOrEmpty(QTrackKey))
            return Miss("a key");
        if (IsOneOf(AboutGames))
            return GameId is null ? Miss("its game") : $"?lx_action=game&lx_game_id={Escaped(GameId)}";
        if (IsOneOf(ChatSend))
            return GameId is null ? Miss("its game") : $"?lx_action=chat&lx_game_id={Escaped(GameId)}";
        if (IsOneOf(FromPlayers))
            return SenderVrid is null
                ? Miss("its sender")
                : $"?lx_action=navigate&lx_screen=create_game_dialog&lx_opponent_id={Escaped(SenderVrid)}";
        return null;
    }

    private string? Miss(string what)
    {
        Log<PushNotificationPayload>.Error("The push {0} lacks {1}, and leads nowhere", QTrackKey, what);
        return null;
    }

    private bool IsOneOf(params string[] keys) =>
        Array.Exists(keys, key => QTrackKey!.StartsWith(key, StringComparison.Ordinal));

    private static string Escaped(string id) => Uri.EscapeDataString(id);
}
