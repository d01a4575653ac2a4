/*
 * Finds games whose local state disagrees with a fetch answer, marks them out of sync and collects
 * their ids for another fetch. A first pass looks only at the local games, for missing moves or
 * users. A second takes the id lists of the answer and checks that each game stands in the same
 * section here. Both passes add to one set, so a game that fails twice is fetched once.
 */
using Lexaloo.Common.CrashReports;
using Lexaloo.Common.Identifiers;
using Lexaloo.Simulation;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>Compares the games of this device with what the back end says of them.</summary>
internal static class GamesIntegrity
{
    private enum Section
    {
        YourTurn,
        TheirTurn,
        GameOver,
    }

    /// <summary>Marks the games that disagree.</summary>
    /// <param name="moved">In these somebody has moved since the back end was asked, so it needn't agree.</param>
    /// <returns>Those to be fetched again, with those that are missing here.</returns>
    public static HashSet<long> MarkOOSGames(
        FetchGamesResponse response,
        IReadOnlyDictionary<long, GameModel> games,
        HqxId player,
        IReadOnlySet<long> moved
    )
    {
        // The last filter also does the marking, so it must come after the eligibility check.
        // Games in moved are not spared here.
        HashSet<long> toFetch =
        [
            .. games.Values.Where(IsGameEligibleForResync).Where(MarkIfIncomplete).Select(game => game.Id!.Value),
        ];
        if (toFetch.Count > 0)
            CrashReporter.LeaveBreadcrumb("Games with missing moves or users", string.Join(',', toFetch));

        var told = response.User;
        var yours = told?.YourTurnServerGameIds ?? [];
        var theirs = told?.TheirTurnServerGameIds ?? [];
        Compare(yours, Section.YourTurn);
        Compare(theirs, Section.TheirTurn);
        // What is in neither turn list counts as finished: of 1, 2 and 3, with 1 yours and 2
        // theirs, only 3 is left. Without a user in the answer all three lists are empty, and
        // nothing is compared.
        Compare((told?.ServerGameIds ?? []).Except(yours).Except(theirs), Section.GameOver);
        return toFetch;

        void Compare(IEnumerable<long> ids, Section section)
        {
            var elsewhere = new List<long>();
            foreach (var id in ids.Where(id => !moved.Contains(id)))
            {
                // There is no game to mark here, so the id is only collected, and the breadcrumb
                // below leaves it out.
                if (!games.TryGetValue(id, out var game))
                    toFetch.Add(id);
                else if (IsGameEligibleForResync(game) && SectionOf(game, player) != section)
                {
                    elsewhere.Add(id);
                    game.MarkOutOfSync(GameOOSStatus.IncorrectSection);
                    GameTaxonomy.TrackGameListMissingOnClient(section.ToString(), id, game.CreateType);
                }
            }
            if (elsewhere.Count == 0)
                return;
            toFetch.UnionWith(elsewhere);
            CrashReporter.LeaveBreadcrumb(
                "Game ids from HQX not in local list",
                new Dictionary<string, object?> { ["gameIds"] = string.Join(',', elsewhere), ["sectionType"] = section }
            );
        }
    }

    /// <summary>A game with a move that the back end doesn't know yet rightly differs.</summary>
    private static bool IsGameEligibleForResync(GameModel game) =>
        game.GameType is GameType.Classic or GameType.VadevIdeve or GameType.FastPlay or GameType.SoloSeries
        && !game.IsPracticeMode
        && !game.IsLocalGame()
        && !game.IsFakeHqxGame()
        && !game.HasAFakeHqxMove();

    private static bool MarkIfIncomplete(GameModel game)
    {
        // Either test is enough, so the message can show equal counts, such as 7 and 7, when only
        // HasAllMoves has failed.
        if (game.Moves.Count != game.ServerMovesCount || !game.HasAllMoves())
        {
            game.MarkOutOfSync(
                GameOOSStatus.MissingMoves,
                $"move count different Game: {game.Moves.Count}, Server: {game.ServerMovesCount}"
            );
            GameTaxonomy.TrackGamesWithMissingMoves(game.Id!.Value, game.CreateType);
            return true;
        }
        // A lone player is fine while an opponent is still being sought.
        if (game.Users.Count > 1 || game.IsMatchMakingInProgress)
            return false;
        game.MarkOutOfSync(GameOOSStatus.MissingUsers, $"game.users: {game.Users.Count}");
        return true;
    }

    /// <summary>
    /// The end is tested first, so whose move it is matters only in a running game.
    /// </summary>
    private static Section SectionOf(GameModel game, HqxId player) =>
        game.IsGameOver ? Section.GameOver
        : game.CurrentMoveUserId == player ? Section.YourTurn
        : Section.TheirTurn;
}
