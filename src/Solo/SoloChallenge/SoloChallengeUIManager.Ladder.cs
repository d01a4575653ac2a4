namespace Lexaloo.Solo;

// What the ladder's screen and its cells ask and share, and what was shown of each ladder.
public sealed partial class SoloChallengeUIManager
{
    private int _movingOnLadder;

    /// <summary>Something moves on the ladder, and what comes next waits for it.</summary>
    public Observable<bool> IsLadderScreenAnimating { get; } = new(false);

    /// <summary>Lets something move on the ladder's screen. Its end comes by the clock, also when the player leaves.</summary>
    public async Task AnimateLadder(Func<Task> animation)
    {
        _movingOnLadder++;
        IsLadderScreenAnimating.Value = true;
        try
        {
            await animation();
        }
        finally
        {
            IsLadderScreenAnimating.Value = --_movingOnLadder > 0;
        }
    }

    /// <summary>The ladder that shows, by its place in the sequence.</summary>
    public int CurrentTabSelectedIndex { get; set; }

    /// <summary>The player comes from the hint in the games list.</summary>
    public bool FromGLFtue { get; set; }

    public bool DidReturnFromGameboard { get; private set; }

    /// <summary>Names, faces and colours of the opponents are there: they ship or were fetched.</summary>
    public static bool IsDLCReady(SoloChallengeSequence sequence) =>
        sequence.ThemeKey is not { Length: > 0 } key || Content.Has<string>($"{key}/theme_config");

    public void NavigateToLadderScreen(SoloChallengeSequence sequence, bool autostart)
    {
        if (LeavesWhenOver(sequence))
            return;
        _navigation.NavigateTo(
            NavigationRoute.SoloChallengeLadder,
            new SoloChallengeLadderNavigationRouteParameters { SoloChallengeSequence = sequence, Autostart = autostart }
        );
    }

    public void NavigateToEarliestLadderScreen()
    {
        if (_solo.GetActiveSoloChallengeSequences().FirstOrDefault() is { } sequence)
            NavigateToLadderScreen(sequence, autostart: false);
    }

    /// <summary>Time may run out while the player looks at something of the ladder. He learns why he can't go on.</summary>
    public bool LeavesWhenOver(SoloChallengeSequence sequence)
    {
        if (!sequence.SequenceChallengeModel.IsExpired)
            return false;
        Leave();
        return true;
    }

    public void Leave()
    {
        _navigation.NavigateTo(NavigationRoute.Games);
        _dialogs.SpawnStandardDialog("SoloEventOver");
    }

    /// <summary>From top to bottom: what the last opponent guards, the opponents, how it all works.</summary>
    public static IReadOnlyList<ISection> GetMiniLadderSections(SoloChallenge? ladder) =>
        ladder is null
            ? []
            :
            [
                new SoloChallengeMiniLadderSequenceDataModel(MiniLadderSectionType.RewardInfoSection, ladder),
                new SoloChallengeMiniLadderGoalsSectionModel(ladder),
                new SoloChallengeMiniLadderSequenceDataModel(MiniLadderSectionType.FooterSection, ladder),
            ];

    public static bool GetIsChallengeLocked(SoloChallenge ladder) =>
        ladder.ParentSequence.LatestUnlockedLadderIndex < ladder.LadderIndex;

    public static bool HasUnseenProgressCompletion(SoloChallenge ladder) =>
        ladder.ChallengeModel.GoalIdCompletionAnimPlayedFor < ladder.LatestCompletedGoalIndex;

    /// <summary>The last game was for a goal that the player had reached before.</summary>
    public bool HasUnseenMasteryCompletion(SoloChallenge ladder) =>
        GetLastGameOn(ladder) is { IsGameOver: true, GameData.GoalIndex: var goal }
        && goal != ladder.ChallengeModel.GoalIdMasteryCompletionAnimPlayedFor
        && !HasUnseenProgressCompletion(ladder);

    /// <summary>The goal to which the ladder's screen leads.</summary>
    public int GetRelevantGoalIndex(SoloChallenge ladder)
    {
        if (
            GetLastGameOn(ladder) is { GameData.GoalIndex: { } goal } game
            && (!game.IsGameOver || HasUnseenMasteryCompletion(ladder) || HasUnseenProgressCompletion(ladder))
        )
            return goal;
        return
            ladder.IsChallengeCompleted
            && ladder.IncompleteMasteryGoalsSortedByLowestBot.FirstOrDefault() is { } lacking
            ? lacking.Index
            : ladder.LatestPlayableGoalIndex;
    }

    public static bool ShouldPlayLadderIntroForSequence(SoloChallengeSequence sequence) =>
        sequence.LatestCompletedGoalIndex < 0 && !sequence.SequenceChallengeModel.HasShownLadderIntro;

    public static bool IsMasteryCompleteForGoal(int goalIndex, SoloChallenge ladder) =>
        ladder.GetGoalForIndex(goalIndex) is { } goal && SoloChallenge.StarsOf(goal) == SoloChallenge.StarsPerGoal;

    public void MarkProgressCompletionSeenForGoal(SoloChallenge ladder, int goalIndex) =>
        Remember(ladder.ChallengeModel, model => model.GoalIdCompletionAnimPlayedFor = goalIndex);

    public void MarkMasteryCompletionSeenForGoal(SoloChallenge ladder, int goalIndex) =>
        Remember(ladder.ChallengeModel, model => model.GoalIdMasteryCompletionAnimPlayedFor = goalIndex);

    /// <returns>How many stars the player has won since he last saw all of them.</returns>
    public int TakeNewStars(SoloChallengeSequence sequence)
    {
        var (model, stars) = (sequence.SequenceChallengeModel, sequence.MasteryProgress);
        var count = stars - model.SeenStars;
        if (count != 0)
            Remember(model, model => model.SeenStars = stars);
        return count;
    }

    public void MarkIntroLadderSeen(SoloChallengeSequence sequence) =>
        Remember(sequence.SequenceChallengeModel, static model => model.HasShownLadderIntro = true);

    private void Remember(SoloChallengeModel challenge, Action<SoloChallengeModel> change)
    {
        change(challenge);
        _challenges.SaveChallenges();
    }

    /// <summary>What was complete before this device knew the sequence is no news.</summary>
    private void SkipOldCompletions()
    {
        var unknown = _solo
            .SoloChallengeSequences.Values.Where(static sequence =>
                sequence.SequenceChallengeModel.LastChallengeIdLadderCompletionSeenFor == 0
                && sequence.SoloChallenges.Count > 0
            )
            .ToList();
        foreach (var sequence in unknown)
        {
            var last = sequence.LatestCompletedLadder?.ChallengeModel.Id;
            sequence.SequenceChallengeModel.LastChallengeIdLadderCompletionSeenFor = last ?? -1;
            sequence.SequenceChallengeModel.SeenStars = sequence.MasteryProgress;
            foreach (var ladder in sequence.SoloChallenges)
                ladder.ChallengeModel.GoalIdCompletionAnimPlayedFor = ladder
                    .ChallengeModel
                    .GoalIdMasteryCompletionAnimPlayedFor = ladder.LatestCompletedGoalIndex;
        }
        if (unknown.Count > 0)
            _challenges.SaveChallenges();
    }

    /// <returns>The sequence's last game, if it was on this ladder.</returns>
    private GameModel? GetLastGameOn(SoloChallenge ladder) =>
        _solo.GetMostRecentGameForSequence(ladder.ParentSequence) is { } game && ladder.IsPlayedIn(game) ? game : null;
}
