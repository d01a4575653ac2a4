using Newtonsoft.Json;

namespace Lexaloo.Backend;

/// <summary>
/// Tells players of games that ended while they had moves left: as their time was up, or the event, or a guest has gone.
/// Nobody is there to see it then, and most lists don't show such a game any more.
/// </summary>
internal sealed class TimedOutGames : IBackendFeature
{
    // Who was away for some weeks hears of it too.
    private static readonly TimeSpan Life = TimeSpan.FromDays(60);

    public void Map(Routes routes) => routes.On<GameEnded>(Tell);

    private static void Tell(Call call, GameEnded news)
    {
        if (!news.WasPlayed || news.Game.Moves is not [.., { IsAutoResign: true, UserId: var leaver }])
            return;
        var hasGuestLeft = GuestVisits.IsGuest(call, leaver);
        var player = hasGuestLeft ? news.Game.OpponentOf(leaver) : leaver;
        if (Partners.Has(player))
            return;
        var (title, text) =
            hasGuestLeft ? ("inbox_guest_left_title", "inbox_guest_left_text")
            // What else would wait for ever ends with its ladder, and nobody has lost it.
            : news.Game.Kind.PatienceOf(call, news.Game) is null
                ? ("inbox_ladder_closed_title", "inbox_ladder_closed_text")
            : ("inbox_timed_out_title", "inbox_timed_out_text");
        var seat = news.Game.Players[0] == player ? 0 : 1;
        var id = $"timed_out_{news.Game.Id}";
        Inbox.Leave(
            call,
            player,
            id,
            JsonConvert.SerializeObject(
                new
                {
                    id,
                    title = new
                    {
                        locStringKey = title,
                        args = new[] { news.Game.Kind.NameOpponent(call, news.Game, player) },
                    },
                    message = new { locStringKey = text, args = new[] { news.Scores[seat], news.Scores[^(seat + 1)] } },
                    startTimestamp = call.Due.ToUnixTimeMilliseconds(),
                    endTimestamp = (call.Now + Life).ToUnixTimeMilliseconds(),
                }
            )
        );
    }
}
