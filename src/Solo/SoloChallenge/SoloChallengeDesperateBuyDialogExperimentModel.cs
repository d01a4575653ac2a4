/*
 * Carries the settings, read from JSON, for choosing the screen that goes with an offered extra
 * move. Where a key is absent, numbers stay 0, the switch stays off and the priority list is empty
 * rather than null.
 */
using Newtonsoft.Json;

namespace Lexaloo.Solo;

/// <summary>With which reason an extra move is offered.</summary>
public sealed class SoloChallengeDesperateBuyDialogExperimentModel
{
    [JsonProperty("db_dialogs_v2_enabled")]
    public bool DialogsV2Enabled { get; set; }

    [JsonProperty("score_delta_screen_multiplier")]
    public float ScoreDeltaScreenMultiplier { get; set; }

    [JsonProperty("mastery_screen_stars_remain")]
    public int MasteryScreenStarsRemain { get; set; }

    [JsonProperty("streak_screen_wins_remain")]
    public int StreakScreenWinsRemain { get; set; }

    [JsonProperty("desperate_buy_screen_priority")]
    public string[] ScreenPriority { get; set; } = [];

    [JsonProperty("exit_desperate_buy_screen_delay_seconds")]
    public int ExitDesperateBuyScreenDelaySeconds { get; set; }
}
