using Lexaloo.Common.Time;

namespace Lexaloo.Events;

// Wheels before their time, and beyond the event's own ones.
public sealed partial class WordWheelManager
{
    /// <summary>Until more wheels come; 0 when there are none.</summary>
    public long SecondsUntilUnlock =>
        Math.Max(
            0,
            (Puzzles.Where(IsLocked).Select(static one => (long?)LockOf(one)).FirstOrDefault() ?? MoreComeAt ?? 0)
                - TimeUtils.ServerUnix()
        );

    /// <summary>The event's own wheels, without those that follow them.</summary>
    public int GoalValue => (int?)Event?.Progress?.FirstOrDefault()?.GoalValue ?? Puzzles.Count;

    /// <summary>Has wheels that can be played at once. None while there is one to play.</summary>
    public PackageModel? UnlockPackage =>
        Event is null || Puzzles.Count == 0 || FirstPlayable is not null
            ? null
            : _economy.GetPackageModel(
                Puzzles.Any(IsLocked)
                    ? Settings.UnlockPuzzlePricingSchedule.LastOrDefault()
                    : Settings.BonusPuzzlePricingSchedule.ElementAtOrDefault(
                        Math.Min(BonusSets, Settings.BonusPuzzlePricingSchedule.Count - 1)
                    )
            );

    private int BonusSets =>
        Settings.PuzzleConfig is { BonusSetDifficulty.Count: > 0 and var size }
            ? Math.Max(0, Puzzles.Count - GoalValue) / size
            : 0;

    /// <summary>Some time after the last ones came, more cost nothing. None when the event ends before.</summary>
    private long? MoreComeAt =>
        Event is { } running
        && Puzzles.Count > 0
        && Puzzles.All(IsComplete)
        && Settings is { BonusPuzzlePricingSchedule.Count: > 0, PuzzleConfig: { } config }
        && Puzzles.Max(LockOf) + config.PhaseDurationHours * TimeUtils.HourInSeconds is var time
        && time < running.EndedAtTimestamp
            ? time
            : null;

    /// <returns>Whether there is something to play now.</returns>
    public async Task<bool> Unlock(PackageModel package)
    {
        await _economy.PurchasePackage(package, reason: "word_wheel");
        // An answer that was lost may have opened them too.
        await _challenges.FetchClassicChallengesByType(
            ChallengePollType.ChallengeUpdate,
            [ChallengeType.CasualGameEvent],
            shouldPrune: false,
            force: true
        );
        Take();
        return FirstPlayable is not null;
    }

    /// <returns>False when it has to be asked again.</returns>
    private async Task<bool> AskForMore()
    {
        if (MoreComeAt is not { } time || time > TimeUtils.ServerUnix())
            return true;
        var challenge = Model.ChallengeId;
        var answer = await _service.UnlockBonusPuzzle(challenge);
        if (answer.ResponseValue is not { } more)
        {
            if (!answer.IsRefused)
                return false;
            // The clocks differ.
            _moments.HasCome(TimeUtils.ServerUnix() + TimeUtils.MinuteInSeconds);
            return true;
        }
        if (challenge == Model.ChallengeId && Model.GameData is { } known)
            known.Puzzles.AddRange(more.Puzzles.Where(one => !known.Puzzles.Exists(old => old.Number == one.Number)));
        Save();
        FollowTime();
        return true;
    }
}
