using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Time;

namespace Lexaloo.Solo;

// The first game of a sequence begins by itself, and lists offer the next.
public sealed partial class SoloChallengeUIManager
    : IEventSubscriber<SoloChallengeSequencesUpdatedEvent>,
        IEventSubscriber<SettingsUpdatedEvent>
{
    /// <summary>The sequences whose first game was begun since the login. One that failed to begin is tried again.</summary>
    private readonly HashSet<int> _begun = [];
    private bool _wasAutostartOn;

    /// <summary>Who has beaten everybody is offered those who still have stars for him.</summary>
    public bool IsMasterySurfacingEnabled => Behavior.IsOn("mastery_autostart_master");

    /// <summary>Lists say then how many stars he has.</summary>
    public bool MasterySurfacingAndUiUpdatesEnabled =>
        IsMasterySurfacingEnabled
        && _experiments.IsOn(ExvoOptimizations.SoloSeriesLadders, "enabled_ui_updates_mastery_gameslist_atux");

    /// <summary>A practice partner answers within seconds, and the list mustn't move then.</summary>
    private bool HasEnoughGames =>
        _games.Games.Count(static game =>
            game is { IsSoloSeries: false, IsGameOver: false }
            && (game.IsLocalPlayersTurn || game.Opponent is { IsBot: true })
        ) > _solo.AutoStartSurfacingMaxYourTurnGames;

    private ExvoResult? Behavior => _experiments.GetOptimization(ExvoOptimizations.SoloSeriesBehavior);

    /// <returns>None when there is nothing more to win.</returns>
    public SoloChallengeWithBotGoal? GetNextGoalWithChallengeToSurface(SoloChallengeSequence? sequence)
    {
        if (sequence is not { LatestPlayableGoal: { } next, LatestUnlockedLadder: { } ladder })
            return null;
        return IsChallengeEligibleForMasteryAutostart(sequence)
            ? GetNextAvailableMasteryAutostartGoalWithChallenge(sequence)
            : new(ladder, next);
    }

    /// <returns>That of the running game, or else the next one.</returns>
    public SoloChallengeWithBotGoal? GetGoalToPlay(SoloChallengeSequence? sequence) =>
        sequence is not null && _solo.GetActiveGameForSequence(sequence) is { } game
            ? _solo.FindGoal(game)
            : GetNextGoalWithChallengeToSurface(sequence);

    /// <summary>
    /// A game that began by itself leaves the list when the player has passed over it for long, or has enough others. One that
    /// is about to begin doesn't come there first.
    /// </summary>
    public bool IsAutoStartedGameHidden(SoloChallengeSequence sequence)
    {
        if (!_settings.SettingCurrentlyEnabled(SettingsListItem.SoloChallengeAutostart))
            return false;
        if (_solo.GetAutoStartedGameForChallengeSequence(sequence) is not { } game)
            return HasEnoughGames
                && sequence.LatestUnlockedLadder is { } ladder
                && _solo.IsChallengeEligibleForAutostart(ladder);
        var since = Math.Max(game.CreatedAtTimestamp, sequence.SequenceChallengeModel.LastAutostartTime);
        return HasEnoughGames || TimeUtils.ServerUnix() - since >= _solo.AutoStartTimeBeforeHiding;
    }

    public void OnEvent(SoloChallengeSequencesUpdatedEvent eventData)
    {
        SkipOldCompletions();
        CheckAndAutoStartGameForSoloSequences();
    }

    /// <summary>Who switches it on sees those games again.</summary>
    public void OnEvent(SettingsUpdatedEvent eventData)
    {
        var isOn = _settings.SettingCurrentlyEnabled(SettingsListItem.SoloChallengeAutostart);
        if (isOn != _wasAutostartOn)
            SoloChallengeTaxonomy.TrackAutoCreateFeatureToggled(isOn);
        if (isOn && !_wasAutostartOn)
        {
            foreach (var sequence in _solo.SoloChallengeSequences.Values)
            {
                sequence.SequenceChallengeModel.LastAutostartTime = TimeUtils.ServerUnix();
                sequence.SequenceChallengeModel.ChallengeIdOfLastGameHidden = 0;
            }
            _challenges.SaveChallenges();
        }
        _wasAutostartOn = isOn;
        CheckAndAutoStartGameForSoloSequences();
    }

    private void CountHiddenGames()
    {
        foreach (var sequence in _solo.GetActiveSoloChallengeSequences().Where(IsAutoStartedGameHidden))
        {
            var model = sequence.SequenceChallengeModel;
            if (
                _solo.GetAutoStartedGameForChallengeSequence(sequence)
                    is not { Id: { } id, GameData.ChallengeId: { } ladder }
                || model.ChallengeIdOfLastGameHidden == ladder
            )
                continue;
            model.ChallengeIdOfLastGameHidden = ladder;
            _challenges.SaveChallenges();
            SoloChallengeTaxonomy.TrackAutoCreateCellHidden(SoloChallengeManager.GetEventAndLevelString(sequence), id);
        }
    }

    private void CheckAndAutoStartGameForSoloSequences()
    {
        if (
            !_navigation.HomeTabsInitializationCompleted.Value
            || !_isOnline.Value
            || !_creation.IsCompleted
            || _games.IsAtMaxGames
        )
            return;
        var next = _solo
            .GetActiveSoloChallengeSequences()
            .Where(sequence => !_begun.Contains(sequence.Id))
            .Where(sequence => !sequence.IsFlashSoloChallenge || _solo.IsFlashSoloChallengeAvailable())
            .Select(static sequence => sequence.LatestUnlockedLadder)
            .FirstOrDefault(ladder => ladder is not null && _solo.IsChallengeEligibleForAutostart(ladder));
        if (next is not null)
            AutoStartGame(next).DoNotAwait(Log<SoloChallengeUIManager>.Instance);
    }

    private async Task AutoStartGame(SoloChallenge ladder)
    {
        _begun.Add(ladder.ParentSequence.Id);
        // After a start its game may not be known yet.
        await _games.HasFetchedGamesSinceColdLaunch.WhenValueIsTrueAsync();
        if (!_begun.Contains(ladder.ParentSequence.Id) || !_solo.IsChallengeEligibleForAutostart(ladder))
            return;
        var goal = ladder.LatestPlayableGoalIndex;
        if (await CreateGame(goal, ladder, showGameboard: false) is not { Id: { } id } game)
        {
            _begun.Remove(ladder.ParentSequence.Id);
            return;
        }
        SoloChallengeTaxonomy.TrackAutostartGameCreate(
            id,
            SoloChallengeManager.GetEventAndLevelString(ladder.ParentSequence, goal)
        );
        SoloChallengeTaxonomy.TrackCreateMiniLaddersSoloGame(
            "autostart",
            _solo.GetEnergyCostForGoal(goal, ladder),
            ladder.ParentSequence,
            game
        );
        // Another sequence may wait for its own.
        CheckAndAutoStartGameForSoloSequences();
    }

    private bool IsChallengeEligibleForMasteryAutostart(SoloChallengeSequence sequence) =>
        IsMasterySurfacingEnabled
        && sequence is { ChallengeCompleted: true, HasIncompleteMasteryGoals: true }
        && !_solo.HasActiveGameForSequence(sequence);

    private SoloChallengeWithBotGoal? GetNextAvailableMasteryAutostartGoalWithChallenge(SoloChallengeSequence sequence)
    {
        var order = Behavior
            ?.GetOrDefaultVariable("mastery_autostart_sort", "")
            .StringEnumOrDefault<MasterySurfacingSortOption>();
        var goals =
            order == MasterySurfacingSortOption.FewestStars
                ? sequence.IncompleteMasteryGoalsSortedByFewestStars
                : sequence.IncompleteMasteryGoalsSortedByLowestBot;
        return
            goals.FirstOrDefault() is { } goal
            && sequence.SoloChallenges.FirstOrDefault(ladder => ladder.Goals.Contains(goal)) is { } owner
            ? new(owner, goal)
            : null;
    }
}
