using Brisko.Core.QLogger;
using Brisko.ObservableFramework;
using Lexaloo.Common.Time;
using Lexaloo.Wire;
using Newtonsoft.Json;

namespace Lexaloo.Game;

/// <summary>
/// A set of goals for some time. All numbers are the back end's. A feature whose challenges tell more derives its own
/// class, and names it in <see cref="ChallengeModels"/>.
/// </summary>
public class ChallengeModel
{
    private static readonly ChallengeType[] WithoutConfigData =
    [
        ChallengeType.DailyGoal,
        ChallengeType.DailyChallenge,
        ChallengeType.PersonalDooberEvent,
    ];

    public int Id { get; set; }
    public string? Name { get; set; }
    public ChallengeType Type { get; set; }
    public ChallengeModelLocalState LocalState { get; set; } = new();
    public ChallengeStatus Status { get; set; }

    /// <summary>In Unix seconds, as all times here.</summary>
    public long StartedAtTimestamp { get; set; }

    public long EndedAtTimestamp { get; set; }
    public long UpdatedAtTimestamp { get; set; }
    public int Replays { get; set; }

    /// <summary>The goals; none before any were told.</summary>
    public List<ChallengeGoalModel>? Progress { get; set; }

    public ChallengeRewards? Rewards { get; set; }
    public int StreakBonusCount { get; set; }

    /// <summary>For who completes it.</summary>
    public Badge? Badge { get; set; }

    public string? ChallengeConfigData { get; set; }
    public List<Dictionary<string, ChallengeWinCondition>>? WinConditions { get; set; }
    public Dictionary<string, List<LetterConfig>>? TileBags { get; set; }
    public Dictionary<string, ChallengeIntervalReward>? IntervalRewards { get; set; }
    public int AvailableFreeSoloChallengeDesperateBuy { get; set; }
    public long NextFreeSoloChallengeDesperateBuyTime { get; set; }
    public Observable<int> NumGoalsCompleted { get; set; } = new(0);

    /// <summary>All goals are.</summary>
    public Observable<bool> IsCompleted { get; set; } = new(false);

    [JsonIgnore]
    public virtual ChallengeGroup Group => ChallengeGroup.Classic;

    [JsonIgnore]
    public int NumGoals => Progress?.Count ?? 0;

    [JsonIgnore]
    public long TimeLeftSeconds => Math.Max(EndedAtTimestamp - TimeUtils.ServerUnix(), 0);

    [JsonIgnore]
    public long TimeSinceStartSeconds => Math.Max(TimeUtils.ServerUnix() - StartedAtTimestamp, 0);

    [JsonIgnore]
    public long TimeUntilStartSeconds => Math.Max(StartedAtTimestamp - TimeUtils.ServerUnix(), 0);

    [JsonIgnore]
    public bool IsExpired => TimeLeftSeconds < 1;

    [JsonIgnore]
    public bool IsUpcoming => TimeUntilStartSeconds > 0;

    [JsonIgnore]
    public bool IsActive => !IsExpired && !IsUpcoming;

    [JsonIgnore]
    public bool IsNew => !IsCompleted.Value && LocalState.IsNew;

    /// <summary>Until it begins or ends; 0 when it is over.</summary>
    [JsonIgnore]
    public long StateChangeInSeconds => IsUpcoming ? TimeUntilStartSeconds : TimeLeftSeconds;

    /// <summary>Its goals open one after the other.</summary>
    [JsonIgnore]
    public bool IsChained =>
        Type
            is ChallengeType.PersonalExtendedWeeklyChallenge
                or ChallengeType.PersonalSeasonalChallenge
                or ChallengeType.PersonalSoloChallenge
                or ChallengeType.PersonalWeekendChallenge
                or ChallengeType.PersonalWeeklyChallenge;

    public int TotalProgress() => Progress?.Sum(static goal => goal.Progress) ?? 0;

    public void MarkCompletionAcknowledged() => LocalState.IsCompletionAcknowledged = true;

    public void MarkSeen() => LocalState.IsNew = false;

    public void MarkUnseen() => LocalState.IsNew = true;

    public void MarkChallengeSeenInEventsTab() => LocalState.IsSeenInEventsTab = true;

    /// <summary>Reads it anew each time, so whoever needs it often keeps it until the next update.</summary>
    public T? GetChallengeConfigData<T>()
        where T : class
    {
        if (ChallengeData.Read<T>(ChallengeConfigData, $"challenge {Id} of type {Type}") is { } data)
            return data;
        if (!WithoutConfigData.Contains(Type))
            Log<ChallengeModel>.Error("Challenge {0} of type {1} has no data", Id, Type);
        return null;
    }

    /// <summary>A new goal, of the class that goals of this challenge need.</summary>
    public virtual ChallengeGoalModel GetChallengeGoalModel() => new();

    /// <summary>Takes over what the back end tells. Goals that it leaves out stay as they are.</summary>
    public virtual void Update(ChallengeResponse response)
    {
        (Id, Name, Type, Status) = (response.Id, response.Name, response.Type.Value, response.Status.Value);
        (StartedAtTimestamp, EndedAtTimestamp) = (response.StartedAtTimestamp, response.EndedAtTimestamp);
        (UpdatedAtTimestamp, Replays) = (response.UpdatedAtTimestamp, response.Replays);
        (Rewards, WinConditions) = (response.Rewards, response.WinConditions);
        (IntervalRewards, TileBags) = (response.IntervalRewards, response.TileBags);
        if (response.ChallengeConfigData is { Length: > 0 } data)
            ChallengeConfigData = data;
        StreakBonusCount = response.StreakBonusCount ?? 0;
        Badge = response.Badge ?? Badge;
        if (response.Progress is { } goals)
            UpdateGoals(goals);
        // A draft is shown as soon as it comes.
        if (Status == ChallengeStatus.Draft && IsUpcoming && !IsExpired)
            StartedAtTimestamp = TimeUtils.ServerUnix() - TimeUtils.DayInSeconds;
        AvailableFreeSoloChallengeDesperateBuy = response.AvailableFreeSoloChallengeDesperateBuy
            ?? AvailableFreeSoloChallengeDesperateBuy;
        NextFreeSoloChallengeDesperateBuyTime = response.NextFreeSoloChallengeDesperateBuyTime
            ?? NextFreeSoloChallengeDesperateBuyTime;
    }

    private void UpdateGoals(List<ChallengeProgress> told)
    {
        var before = Progress ?? [];
        Progress =
        [
            .. told.Select(
                (progress, place) =>
                {
                    var goal = GetChallengeGoalModel();
                    goal.Update(progress);
                    if (place < before.Count)
                        goal.LocalState = before[place].LocalState;
                    return goal;
                }
            ),
        ];
        NumGoalsCompleted.Value = Progress.Count(static goal => goal.IsGoalComplete());
        IsCompleted.Value = Progress.Count > 0 && Progress.Count == NumGoalsCompleted.Value;
    }
}
