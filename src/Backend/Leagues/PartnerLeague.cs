using Lexaloo.Common.Time;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>
/// Practice partners win trophies for their clubs too, by a game a day against each other. What is due is played when
/// somebody looks, beside the requests.
/// </summary>
internal sealed class PartnerLeague : IBackendFeature
{
    private volatile int _isPlaying;

    /// <returns>Whether games are due. When they are over, the week is looked at again.</returns>
    public bool Play(Call call, LeagueWeek week)
    {
        var players = FindPlayers(call);
        // While no club has people, only who looks for one compares anything.
        var isWatched = !call.Player.IsEmpty() || Leagues.Boards(call).Count > 0;
        if (!call.Options.PartnersPlay || players.Length < 2 || !isWatched)
            return false;
        var pause = TimeUtils.DayInSeconds / (players.Length / 2);
        var count = (int)((Math.Min(call.Unix, week.Ends) - week.Played) / pause);
        if (count <= 0)
            return false;
        if (_isPlaying == 1)
            return true;
        var (content, rules) = (call.Options.Content, Trophies.RulesOf(call));
        call.Aside(
            () => Play(content, rules, players, count, new Random((int)week.Played)),
            (later, won) => Keep(later, week, week.Played + (long)count * pause, won)
        );
        return true;
    }

    private static Partner[] FindPlayers(Call call)
    {
        var members = call.Data.All($"select player from club_members", static row => row.GetInt64(0)).ToHashSet();
        return [.. call.Options.Content.Rows<Partner>().Where(partner => members.Contains(partner.Id))];
    }

    /// <returns>What each has won; none when others are at it.</returns>
    private Dictionary<long, int>? Play(
        BackendContent content,
        TrophyRules rules,
        Partner[] players,
        int count,
        Random random
    )
    {
        if (Interlocked.Exchange(ref _isPlaying, 1) == 1)
            return null;
        try
        {
            var won = new Dictionary<long, int>();
            var waiting = new Queue<Partner>();
            for (var game = 0; game < count; game++)
            {
                if (waiting.Count < 2)
                {
                    random.Shuffle(players);
                    waiting = new Queue<Partner>(players);
                }
                Partner[] pair = [waiting.Dequeue(), waiting.Dequeue()];
                var points = PartnerGame.Play(content, pair, random.Next());
                for (var seat = 0; seat < pair.Length; seat++)
                    won[pair[seat].Id] =
                        won.GetValueOrDefault(pair[seat].Id)
                        + rules.TrophiesForPoints(0, points[seat])
                        + rules.TrophiesAtEnd(isWon: points[seat] > points[1 - seat]);
            }
            return won;
        }
        finally
        {
            _isPlaying = 0;
        }
    }

    private static Reply Keep(Call call, LeagueWeek week, long played, Dictionary<long, int>? won)
    {
        // Others may have played the same games, or the clock was set.
        if (won is null || LeagueWeeks.Current(call) != week)
            return Reply.Done;
        LeagueWeeks.SetPlayed(call, played);
        foreach (var (player, count) in won)
            Trophies.Add(call, new HqxId(player), $"games until {played}", count, call.Now);
        foreach (var board in Leagues.Boards(call))
            Trophies.Tell(call, board);
        call.Feature<LeagueWeeks>().Look(call);
        return Reply.Done;
    }
}
