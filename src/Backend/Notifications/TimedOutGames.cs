using Newtonsoft.Json;

namespace Lexaloo.Backend;

/// <summary>
/// Tells players of games that ended while they had moves left: as their time was up, or the event, or a guest has gone.
/// Nobody is there to see it then, and most lists don't show such a game any more.
/// </summary>
internal sealed class TimedOutGames : IBackendFeature
{
    private const string GuestTask = "games.guest";
    private const string Clock = "pictures/clubs/hour";

    // Who was away for some weeks hears of it too.
    private static readonly TimeSpan Life = TimeSpan.FromDays(60);

    public void Map(Routes routes)
    {
        routes.On<GameEnded>(Tell);
        routes.On<GameCreated>(
            static (call, news) =>
            {
                if (GuestVisits.EndFor(call, news.Game) is { } end)
                    call.Later(end, GuestTask, new { game = news.Game.Id });
            }
        );
        routes.Due(GuestTask, TellOfGuest);
    }

    private static void Tell(Call call, GameEnded news)
    {
        if (!news.WasPlayed || news.Game.Moves is not [.., { IsAutoResign: true, UserId: var player }])
            return;
        // With a guest's game the player has heard of it when he left.
        if (Partners.Has(player))
            return;
        var (title, text, picture) =
            // What else would wait for ever ends with its ladder, and nobody has lost it.
            news.Game.Kind.PatienceOf(call, news.Game)
                is null
                ? ("inbox_ladder_closed_title", "inbox_ladder_closed_text", null)
                : ("inbox_timed_out_title", "inbox_timed_out_text", Clock);
        Tell(call, news.Game, player, news.Scores, title, text, picture);
    }

    /// <summary>Nobody can go on with him. The game itself waits for what was laid in time and hasn't arrived yet.</summary>
    private static void TellOfGuest(Call call)
    {
        if (
            call.Feature<GameStore>().Find(call, (long)call.Question.ReadObject()["game"]!)
                is not { IsOver: false } game
            || !game.Players.All(player => game.HasMoved(player))
        )
            return;
        var player = game.Players.First(player => !GuestVisits.IsGuest(call, player));
        var simulation = Referee.Of(call.Options.Content, game, player).Simulation;
        int[] scores = [.. game.Players.Select((_, seat) => simulation.GetScoreForPlayer(seat))];
        Tell(call, game, player, scores, "inbox_guest_left_title", "inbox_guest_left_text");
    }

    private static void Tell(
        Call call,
        StoredGame game,
        HqxId player,
        IReadOnlyList<int> scores,
        string title,
        string text,
        string? picture = null
    )
    {
        var seat = game.Players[0] == player ? 0 : 1;
        var id = $"timed_out_{game.Id}";
        Inbox.Leave(
            call,
            player,
            id,
            JsonConvert.SerializeObject(
                new
                {
                    id,
                    title = new { locStringKey = title, args = new[] { game.Kind.NameOpponent(call, game, player) } },
                    message = new { locStringKey = text, args = new[] { scores[seat], scores[^(seat + 1)] } },
                    imageAddress = picture,
                    startTimestamp = call.Due.ToUnixTimeMilliseconds(),
                    endTimestamp = (call.Now + Life).ToUnixTimeMilliseconds(),
                }
            )
        );
    }
}
