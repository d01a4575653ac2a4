/*
 * Tells the club screens which trophies solo games can bring and how many stars the player has.
 * TrophySources is built afresh at each enumeration from the current rules of the leaderboard: one
 * source for stars, one for beaten opponents. Each is left out when its rules are missing or
 * empty, so there may be none. The buttons lead to the earliest ladder or, for opponents, first to
 * a waiting game.
 */
using Lexaloo.Clubs;

namespace Lexaloo.Solo;

/// <summary>What the ladders bring to the player's club.</summary>
public sealed class SoloChallengeTrophies : InjectableBase, IGuildsTrophyFeature
{
    private readonly GuildsLeaderboardManager _boards;
    private readonly SoloChallengeManager _solo;
    private readonly SoloChallengeUIManager _screens;
    private readonly GamesManager _games;
    private readonly GameUIManager _board;

    public SoloChallengeTrophies(
        GuildsLeaderboardManager boards,
        SoloChallengeManager solo,
        SoloChallengeUIManager screens,
        GamesManager games,
        GameUIManager board
    )
    {
        (_boards, _solo, _screens, _games, _board) = (boards, solo, screens, games, board);
        Init(boards, solo, screens, games, board);
    }

    public IEnumerable<GuildsTrophySource> TrophySources
    {
        get
        {
            var rules = _boards.TrophySources;
            if (
                _solo.EarliestActiveMiniLaddersSequence is { } sequence
                && rules.SoloChallengeGameCumulativeMasteryStars?.Thresholds is { Count: > 0 } steps
            )
                yield return new(
                    TrophySourcesType.TrophySourceSoloChallengeGameCumulativeMasteryStars,
                    "guilds_trophy_card_mastery_stars",
                    [
                        .. steps.Select(static step => new GuildsTrophySource.Row(
                            LocMain.Text("guilds_trophy_card_stars", step.Threshold),
                            step.Trophies
                        )),
                    ],
                    _screens.NavigateToEarliestLadderScreen
                )
                {
                    // The check below keeps this sequence and these steps but reads the progress
                    // when asked. With a last threshold of 30, the button is disabled from 30
                    // stars on, so the steps must come in rising order.
                    SupportsViewMore = true,
                    IsCtaDisabled = () => sequence.MasteryProgress >= steps[^1].Threshold,
                    DoneKey = "guilds_trophy_card_all_stars",
                };
            // Just the first and the last entry become rows; with a single entry both show the
            // same trophies.
            if (rules.SoloChallengeGameDefeatBot?.BotIndex is { Count: > 0 } opponents)
                yield return new(
                    TrophySourcesType.TrophySourceSoloChallengeGameDefeatBot,
                    "guilds_trophy_card_solo",
                    [
                        new(LocMain.Text("guilds_trophy_card_first_bot"), opponents[0].Trophies),
                        new(LocMain.Text("guilds_trophy_card_last_bot"), opponents[^1].Trophies),
                    ],
                    GoToGame
                );
        }
    }

    /// <summary>
    /// Null means that no such sequence is active, 0 that no star is won yet.
    /// </summary>
    public int? MasteryStars => _solo.EarliestActiveMiniLaddersSequence?.MasteryProgress;

    /// <summary>To one that waits for the player, or to a new one.</summary>
    private void GoToGame()
    {
        // Takes the first in the order of WaitingGames, whichever sequence it belongs to.
        if (_games.WaitingGames.FirstOrDefault(static game => game.IsSoloSeries) is { } game)
            _board.EnterGame(game, "games_list");
        else
            _screens.NavigateToEarliestLadderScreen();
    }
}
