using Lexaloo.Simulation.Moves;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>What the back end and this device both keep of a game beside its moves.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public class GameDataFields
{
    /// <summary>When the opponent was last nudged, in seconds of Unix time.</summary>
    [JsonProperty("nudged")]
    public long? NudgedTimestamp { get; set; }

    public int? NudgeCount { get; set; }
    public long? MaxPracticePartnerGames { get; set; }
    public bool? OpenPracticePartner { get; set; }
    public bool? PracticePartner { get; set; }

    /// <summary>The practice partner's first hand is one that makes a word.</summary>
    [JsonProperty("practice_partner_fh")]
    public bool? PracticePartnerFH { get; set; }

    public bool? PracticePartnerRematched { get; set; }
    public long? PlaybackSeconds { get; set; }
    public bool? SuppressGameboardNotificationDialogs { get; set; }
    public int? ChallengeId { get; set; }
    public int? GoalIndex { get; set; }

    /// <summary>The turn in progress.</summary>
    public IntermediateStateModel? IntermediateState { get; set; }

    /// <summary>The player declined to buy extra moves.</summary>
    public bool? RejectedDesperateBuy { get; set; }

    /// <summary>How often extra moves were had, for coins or otherwise.</summary>
    public int? NumOfDesperateBuyUses { get; set; }

    public int? NumOfCoinCostDbUsed { get; set; }
    public List<GameRuleData>? Rules { get; set; }
    public List<GameRuleData>? ExtraRules { get; set; }
    public GameDataBotConfig? BotConfig { get; set; }

    [JsonConverter(typeof(BoardLayoutConverter))]
    public BoardLayout? Board { get; set; }

    /// <summary>Makes the first rack.</summary>
    public string? StartingTileRackWord { get; set; }

    public bool? IsSoloProgression { get; set; }

    [JsonProperty("ad_after_x_user_moves")]
    public int? AdAfterXUserMoves { get; set; }

    /// <summary>Of the player, when he last had a word clue. That follows his average, and shows one word in its turn.</summary>
    public float? AverageWordScore { get; set; }
    public bool? ServerCreateGameOverMove { get; set; }
    public bool? IsOnboarding { get; set; }
    public bool? ImmediatePlayback { get; set; }
    public MoveData? PendingDraftMove { get; set; }
    public WordRivalsTimestampResponse? WordRivalsTimestamp { get; set; }
    public int? LastHeatMapMoveIndex { get; set; }
    public int? LastHeatMapPlusMoveIndex { get; set; }
    public bool? IgnorePracticePartnerInviteLimit { get; set; }
    public string? PracticePartnerAutostartContentIdentifier { get; set; }

    [JsonProperty("last_vision_move_index")]
    public int? LastWordclueMoveIndex { get; set; }

    [JsonProperty("last_vision_plus_move_index")]
    public int? LastWordclueSuperchargeMoveIndex { get; set; }
    public SoloChallengeExtraDataGameData? SoloChallengeExtraData { get; set; }
    public LegendaryLadderChallengeExtraGameData? LegendaryLadderChallengeExtraData { get; set; }
    public PowerupData? PowerupData { get; set; }
    public VadevIdeveData? VadevIdeveData { get; set; }

    /// <summary>Seconds for the invitation to a super-score game, and then for each of its moves.</summary>
    [JsonProperty("vadev_ideve_playback_time_game_invite")]
    public int? VadevIdeveGameInviteTimeLimit { get; set; }

    [JsonProperty("vadev_ideve_playback_time_game_accepted")]
    public int? VadevIdeveGameMoveTimeLimit { get; set; }
}
