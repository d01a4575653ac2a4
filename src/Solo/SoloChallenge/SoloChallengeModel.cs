using Newtonsoft.Json;

namespace Lexaloo.Solo;

/// <summary>
/// A ladder of computer opponents, or a sequence of ladders. Besides what the back end tells, it remembers what the player
/// was shown of it.
/// </summary>
public sealed class SoloChallengeModel : ChallengeModel
{
    private SoloChallengeConfigData? _config;

    /// <summary>From when on a game that began by itself waits in the games list, in seconds of Unix time.</summary>
    public long LastAutostartTime { get; set; }

    /// <summary>The ladder whose waiting game last left the games list; 0 for none.</summary>
    public long ChallengeIdOfLastGameHidden { get; set; }

    /// <summary>0 until the sequence was first seen on this device, and -1 for none.</summary>
    public long LastChallengeIdLadderCompletionSeenFor { get; set; }

    /// <summary>The stars of the last milestone that the player was told of; -1 for none.</summary>
    public int MasteryStarCountThresholdDialogShownFor { get; set; } = -1;
    public bool HasShownLadderIntro { get; set; }
    public bool HasShownChallengeAvailableIntro { get; set; }
    public bool HasSentInboxMessage { get; set; }
    public bool HasShownNewTilebagDialog { get; set; }
    public int GoalIdCompletionAnimPlayedFor { get; set; } = -1;
    public int GoalIdMasteryCompletionAnimPlayedFor { get; set; } = -1;

    /// <summary>Of the whole sequence: they were counted before the player's eyes.</summary>
    public int SeenStars { get; set; }

    /// <summary>Whether and how often extra moves can be had for a video.</summary>
    public W2EDesperateBuyExvoConfigData? W2eDesperateBuyConfig { get; set; }

    /// <summary>From when on, in seconds of Unix time.</summary>
    public long NextW2eDesperateBuyTime { get; set; }
    public bool? ShowW2EDesperateBuy { get; set; }

    /// <summary>None where wins in a row have no levels.</summary>
    public SoloChallengeStreakRevampData? StreakRevamp { get; set; }
    public int? StreakRevampCurrentStreakLevel { get; set; }
    public int LastSeenStreakLevel { get; set; }

    /// <summary>When the current game began.</summary>
    public int StreakBeforeCurrentGame { get; set; }

    /// <inheritdoc cref="StreakBeforeCurrentGame"/>
    public int StreakLevelBeforeCurrentGame { get; set; }

    /// <summary>The last game has ended it.</summary>
    public bool IsStreakNewlyBroken { get; set; }

    /// <summary>Of the flame that shows: one that has just gone out is still there.</summary>
    [JsonIgnore]
    public int ShownStreakLevel =>
        IsStreakNewlyBroken ? StreakLevelBeforeCurrentGame : StreakRevampCurrentStreakLevel ?? 0;

    [JsonIgnore]
    public bool HasUserSeenCurrentStreakLevel => StreakRevampCurrentStreakLevel == LastSeenStreakLevel;

    [JsonIgnore]
    public int MaxStreakLevel => StreakRevamp?.StreakEffects?.Keys.Append(0).Max() ?? 0;

    [JsonIgnore]
    public IEnumerable<SoloChallengeGoalModel> Goals => Progress?.OfType<SoloChallengeGoalModel>() ?? [];

    /// <summary>Of a sequence; ladders have none worth reading.</summary>
    public SoloChallengeConfigData? GetChallengeConfigData() =>
        _config ??= GetChallengeConfigData<SoloChallengeConfigData>();

    public override ChallengeGoalModel GetChallengeGoalModel() => new SoloChallengeGoalModel();

    public override void Update(ChallengeResponse response)
    {
        _config = null;
        base.Update(response);
        (ShowW2EDesperateBuy, W2eDesperateBuyConfig) = (response.ShowW2EDesperateBuy, response.W2eDesperateBuyConfig);
        NextW2eDesperateBuyTime = response.NextW2eDesperateBuyTime ?? 0;
        StreakRevamp = response.SoloChallengeStreakRevampData;
        IsStreakNewlyBroken = false;
        if (StreakRevamp is not { CurrentStreakLevel: var level } || level == StreakRevampCurrentStreakLevel)
            return;
        StreakRevampCurrentStreakLevel = level;
        IsStreakNewlyBroken = level == 0;
    }
}
