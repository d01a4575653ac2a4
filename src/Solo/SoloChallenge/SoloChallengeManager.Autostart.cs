/*
 * Decides whether a ladder's first game may begin by itself: all conditions have to hold together,
 * from the setting and the fetched games to enough engaged games and tickets for goal 0.
 */
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Solo;

// When the first game of a ladder may begin by itself.
public sealed partial class SoloChallengeManager
{
    public bool IsChallengeEligibleForAutostart(SoloChallenge challenge) =>
        _settings.SettingCurrentlyEnabled(SettingsListItem.SoloChallengeAutostart)
        && _users.CurrentUser is not null
        && _games.HasFetchedGamesSinceColdLaunch.Value
        && !SurfacingPreviousGameRequired
        && GetNumAllTimeEngagedGames() >= SurfacingMinimumEngagedGames
        && !HasStartedChallengeSequence(challenge.ParentSequence)
        && challenge.LatestPlayableGoalIndex == 0
        && (
            !IsSoloSeriesEnergyEnabled
            || _energy.HasEnoughEnergy(EnergyType.SoloSeriesEnergy, GetEnergyCostForGoal(0, challenge))
        );

    /// <summary>Those that ended, and those that the player takes part in.</summary>
    public int GetNumAllTimeEngagedGames()
    {
        var engaged = _games
            .Games.Where(static game => game.Moves.Count > 1 || game.IsCreatedByLocalPlayer)
            .Where(static game => game.LastMoveType != MoveType.Decline)
            .ToList();
        var ended = _statistics.GetLoggedInUserStats()?.TotalGamesPlayed ?? 0;
        // The statistics may know ended games that the list lacks, so running ones are added to
        // them. With 3 ended in the statistics and 5 engaged in the list, 2 of them over, this is
        // max(3 + 3, 5) = 6.
        return Math.Max(ended + engaged.Count(static game => !game.IsGameOver), engaged.Count);
    }
}
