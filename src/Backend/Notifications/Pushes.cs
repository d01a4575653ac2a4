using Lexaloo.Common.Enumerations;
using Newtonsoft.Json;

namespace Lexaloo.Backend;

/// <summary>
/// Tells players what others did, wherever they look: their clients show it. Only to devices that have asked for it, and
/// only what the player wants to hear.
/// </summary>
internal sealed class Pushes : IBackendFeature
{
    private const string YourTurn = "your_turn";

    public IReadOnlyList<string> Schema =>
        [
            """
                create table push_devices (
                    device text primary key,
                    player integer not null references accounts on delete cascade,
                    language text not null
                ) without rowid;
                create index push_devices_by_player on push_devices (player);
                """,
        ];

    public void Map(Routes routes)
    {
        routes.On<GamesPolled>((call, _) => Register(call));
        routes.Hqx.Put("purchases/unregister", Unregister);
        routes.On<PlayerDataShown>(ShowWishes);
        routes.On<MoveStored>(TellTurn);
        routes.On<GameEnded>(TellEnd);
        routes.On<PlayerNudged>(TellNudge);
        routes.On<MessageWritten>(TellMessage);
        routes.On<PackageAsked>(AgreeToThanks);
    }

    /// <summary>A device tells its player at a time.</summary>
    private static void Register(Call call)
    {
        if (call.Question.Query("device_token") is { Length: > 0 and <= 200 } device)
            call.Data.Run(
                $"""
                insert or replace into push_devices values (
                    {device}, {call.Player.Value}, {call.Language.GetEnumStringValue()}
                )
                """
            );
    }

    /// <summary>The player has logged out there.</summary>
    private static Reply Unregister(Call call)
    {
        call.Data.Run(
            $"delete from push_devices where device = {call.Question.Query("device_token") ?? ""} and player = {call.Player.Value}"
        );
        return Reply.Done;
    }

    /// <summary>Players hear of all until they say otherwise.</summary>
    private static void ShowWishes(Call call, PlayerDataShown shown)
    {
        shown.Data.ChatPushNotificationsEnabled ??= true;
        shown.Data.WordOfTheDayPushNotificationsEnabled ??= true;
        shown.Data.SoloChallengePushNotificationsEnabled ??= true;
    }

    /// <summary>Players get something for listening, once a year.</summary>
    private static void AgreeToThanks(Call call, PackageAsked asked)
    {
        if (asked.Package == "lxo_incentivized_push_notifications_reward_1")
            asked.IsAgreed = !(Packages.LastTime(call, asked.Package) > call.Now.AddYears(-1));
    }

    private static void TellTurn(Call call, MoveStored news)
    {
        // A computer opponent moves on the player's own device.
        if (
            news.IsLast
            || news.Game.OpponentOf(news.Player) == call.Player
            || IsUnheardInvitation(call, news.Game, news.Player)
        )
            return;
        var title = news.Game.Moves.Count == 1 ? "push_invites" : "push_your_turn";
        (string, object?[])? text = news.Facts.MainWordMade is { Length: > 0 } word
            ? (news.Facts.Score == 1 ? "push_word_one" : "push_word", [word.ToUpperInvariant(), news.Facts.Score])
            : null;
        Push(call, news.Game.OpponentOf(news.Player), YourTurn, news.Game.Id, news.Player, title, text);
    }

    private static void TellNudge(Call call, PlayerNudged news)
    {
        if (!IsUnheardInvitation(call, news.Game, news.By))
            Push(call, news.Game.OpponentOf(news.By), "nudge", news.Game.Id, news.By, "push_nudge", null);
    }

    /// <summary>Whoever is muted could else knock with one game after the other. The list shows them.</summary>
    private static bool IsUnheardInvitation(Call call, StoredGame game, HqxId by) =>
        game.Moves.Count == 1 && Conversations.Ignores(call, game.OpponentOf(by), by);

    /// <summary>
    /// Who made the last move saw the end with it, whichever device tells of it first. To who never moved it was no game.
    /// </summary>
    private static void TellEnd(Call call, GameEnded news)
    {
        // The very last entry is the end itself.
        var lastMover = news is { IsGivenUp: false, Game.Moves: [.., var move, _] } ? move.UserId : call.Player;
        for (var seat = 0; seat < news.Game.Players.Count; seat++)
        {
            var player = news.Game.Players[seat];
            if (player == call.Player || player == lastMover || !news.HasMoved(player))
                continue;
            var theirs = news.Scores.Where((_, other) => other != seat).DefaultIfEmpty().Max();
            var text =
                news.Winner == player ? "push_won"
                : news.Winner.IsEmpty() ? "push_tied"
                : "push_lost";
            Push(
                call,
                player,
                "eog_pn",
                news.Game.Id,
                news.Game.OpponentOf(player),
                news.Game.Moves is [.., { IsDecline: true, IsAutoDecline: false }] ? "push_declined" : "push_over",
                news.WasPlayed ? (text, [news.Scores[seat], theirs]) : null
            );
        }
    }

    /// <summary>Others may see the player's screen, so nobody reads there what was written.</summary>
    private static void TellMessage(Call call, MessageWritten news)
    {
        if (news.Members.Count != 2 || news.Message.Meta?.GameId is not { } game)
            return;
        var reader = news.Members.First(member => member != call.Player);
        // Who writes may name any game, and have strangers told as often as he likes.
        if (
            !news.Members.Except(GameStore.PlayersOf(call, game)).Any()
            && !Conversations.Ignores(call, reader, call.Player)
        )
            Push(call, reader, "chat_send", game, call.Player, "push_wrote", null);
    }

    private static void Push(
        Call call,
        HqxId player,
        string key,
        long game,
        HqxId sender,
        string title,
        (string Key, object?[] Values)? text
    )
    {
        if (
            !IsWanted(call, player, key)
            || Blocks.AreApart(call, player, sender)
            || call.Data.Text($"select language from push_devices where player = {player.Value}") is not { } language
            || call.Feature<Players>().Find(call, sender) is not { } other
        )
            return;
        call.Push(
            [player],
            "hqx|push",
            new Dictionary<string, object?>
            {
                ["qtrack_key"] = key,
                ["title"] = Write(title, other.FirstName is { Length: > 0 } name ? name : other.Name),
                ["alert"] = text is null ? "" : Write(text.Value.Key, text.Value.Values),
                ["sender_vrid"] = $"{other.BriskoAccountId}",
                ["action_params"] = JsonConvert.SerializeObject(new { game_id = game }),
            }
        );

        string Write(string key, params object?[] values) => call.Options.Content.Texts.Find(language, key, values);
    }

    private static bool IsWanted(Call call, HqxId player, string key)
    {
        if (Partners.Has(player))
            return false;
        var wishes = Players.WishesOf(call, player);
        return key == YourTurn
            || wishes.YourTurnOnlyPushNotificationsEnabled != true
                && (key != "chat_send" || wishes.ChatPushNotificationsEnabled != false);
    }
}
