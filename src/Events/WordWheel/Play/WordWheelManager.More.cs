using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Time;
using Lexaloo.Store;

namespace Lexaloo.Events;

// Where the player stands in the event, and how he gets to wheels before their time and beyond its own ones.
public sealed partial class WordWheelManager
{
    public WordWheelEventStatus Status =>
        FirstPlayable is not null
            ? IsBonus
                ? WordWheelEventStatus.BonusUnlocked
                : WordWheelEventStatus.BasicUnlocked
            : Event is null || Puzzles.Count == 0
                ? WordWheelEventStatus.Invalid
                : NumComplete >= GoalValue
                    ? Settings.BonusPuzzlePricingSchedule.Count > 0
                        ? WordWheelEventStatus.BonusForSale
                        : WordWheelEventStatus.Completed
                    : Settings.UnlockPuzzlePricingSchedule.Count > 0
                        ? WordWheelEventStatus.BasicForSale
                        : WordWheelEventStatus.Locked;

    /// <summary>Until more wheels come; 0 when there are none.</summary>
    public long SecondsUntilUnlock =>
        Math.Max(
            0,
            (Puzzles.Where(IsLocked).Select(static one => (long?)LockOf(one)).FirstOrDefault() ?? MoreComeAt ?? 0)
                - TimeUtils.ServerUnix()
        );

    /// <summary>The event's own wheels, without those that follow them.</summary>
    public int GoalValue => (int?)Event?.Progress?.FirstOrDefault()?.GoalValue ?? Puzzles.Count;

    /// <summary>The back end doesn't know yet of all that was played.</summary>
    public bool IsOnItsWay => _outbox.GetOpen<WheelProgress>().Any();

    /// <summary>The event's own wheels are complete.</summary>
    public bool IsBonus => NumComplete > 0 && NumComplete >= GoalValue;

    /// <summary>Those that are complete, of the event's own wheels or of the set that the player can go on with.</summary>
    public (int Done, int Target) Steps =>
        IsBonus && FirstPlayable is not null
            ? ((NumComplete - GoalValue) % Settings.NumBonusPuzzlesPerSet, Settings.NumBonusPuzzlesPerSet)
            : (Math.Min(NumComplete, GoalValue), GoalValue);

    /// <summary>The one after the last that is complete, whether it can be played or not.</summary>
    public WordWheelPuzzleData? FirstIncomplete => Puzzles.FirstOrDefault(static one => !IsComplete(one));

    /// <summary>Over all events.</summary>
    public int LifetimeTotalBonusPuzzlesPlayed => _remote.Model.NumBonusPuzzleCompletedMapping.Values.Sum();

    /// <summary>What opens the next wheels now. None while there is one to play.</summary>
    public WordWheelPuzzlePricingInfo? PuzzlePricingInfo =>
        Status switch
        {
            WordWheelEventStatus.BasicForSale => PriceAt(
                Settings.UnlockPuzzlePricingSchedule,
                NumComplete / Settings.PuzzlesPerPhase
            ),
            WordWheelEventStatus.BonusForSale => PriceAt(
                Settings.BonusPuzzlePricingSchedule,
                (NumComplete - GoalValue) / Settings.NumBonusPuzzlesPerSet
            ),
            _ => null,
        };

    /// <summary>In place of a scene.</summary>
    public WordWheelPuzzlePricingInfo FallbackPricingInfo => PriceOf(Settings.FallbackPackage);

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

    /// <returns>Its place in the set with which it came, from 1 on; its number for one of the event's own.</returns>
    public int BonusPuzzleNumber(int number) =>
        number <= GoalValue ? number : (number - GoalValue - 1) % Settings.NumBonusPuzzlesPerSet + 1;

    public async Task<Verdict> Unlock(PackageModel? package)
    {
        var price = new Price(package?.CoinCost ?? 0, "word_wheel");
        var verdict = (await _economy.PurchasePackage(package, price, reason: "word_wheel")).Verdict;
        // An answer that was lost may have opened them too.
        return verdict != Verdict.Explained && await FetchWheels() ? Verdict.Taken : verdict;
    }

    public void OnEvent(SceneSettledLateEvent eventData)
    {
        if (eventData.Point == WatchToEarnSurfacingPoint.CasualGameEvent)
            FetchWheels().DoNotAwait(Log<WordWheelManager>.Instance);
    }

    /// <returns>Whether there is something to play now.</returns>
    public async Task<bool> FetchWheels()
    {
        await _challenges.FetchClassicChallengesByType(
            ChallengePollType.ChallengeUpdate,
            [ChallengeType.CasualGameEvent],
            shouldPrune: false,
            force: true
        );
        Take();
        return FirstPlayable is not null;
    }

    /// <summary>An entry behind the last is the last.</summary>
    private WordWheelPuzzlePricingInfo PriceAt(IReadOnlyList<string> schedule, int phase) =>
        PriceOf(schedule[Math.Clamp(phase, 0, schedule.Count - 1)]);

    private WordWheelPuzzlePricingInfo PriceOf(string entry) =>
        entry == WordWheelPuzzlePricingInfo.Scene
            ? new(WordWheelPuzzlePaymentType.WatchToEarn)
            : new(WordWheelPuzzlePaymentType.Coin, _economy.GetPackageModel(entry));

    /// <summary>Counts wheels beyond the event's own ones, for all of the player's devices.</summary>
    private void CountBonusPuzzles()
    {
        var (key, count) = ($"{Model.ChallengeId}", NumComplete - GoalValue);
        if (count > 0 && _remote.Model.NumBonusPuzzleCompletedMapping.GetValueOrDefault(key) < count)
            _remote.Model.NumBonusPuzzleCompletedMapping[key] = count;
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
