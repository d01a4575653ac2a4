namespace Lexaloo.Solo;

// What the experiments say. Each is read when it is asked for.
public sealed partial class SoloChallengeManager
{
    public bool IsEnabled =>
        Bool(ExvoOptimizations.SoloSeriesBehavior, "solo_series_enabled")
        && (LocUtils.GetCurrentLocaleCode() == LocaleCode.EN || IsLocalizedSCEnabled);

    /// <summary>Games are in the player's language.</summary>
    public bool IsLocalizedSCEnabled =>
        _users.CurrentUser is { } player
        && Json<LocaleCode[]>(ExvoOptimizations.SoloSeriesBehavior, "enabled_locales")?.Contains(player.DefaultLocale())
            == true;

    public bool IsMultipleSoloChallengeEnabled => Bool(ExvoOptimizations.MultipleSoloChallenge, "enabled");

    public bool ShouldShowEventStartDialog => Bool(ExvoOptimizations.MultipleSoloChallenge, "event_start_dialog");

    /// <summary>Of each player.</summary>
    public int MovesPerLevel => Number(ExvoOptimizations.SoloSeriesBehavior, "moves_per_level", 5);

    /// <summary>In seconds.</summary>
    public int MinBotThinkingTime => Number(ExvoOptimizations.SoloSeriesBehavior, "bot_thinking_min_time_seconds", 5);

    /// <inheritdoc cref="MinBotThinkingTime"/>
    public int MaxBotThinkingTime => Number(ExvoOptimizations.SoloSeriesBehavior, "bot_thinking_max_time_seconds", 20);

    /// <summary>In seconds, for a game that began by itself and wasn't touched.</summary>
    public int AutoStartTimeBeforeHiding => Number(ExvoOptimizations.SoloSeriesBehavior, "cell_hide_timer_seconds", 0);

    /// <summary>With more games that wait for the player none is added.</summary>
    public int AutoStartSurfacingMaxYourTurnGames =>
        Number(ExvoOptimizations.SoloSeriesBehavior, "surfacing_maximum_active_games", 0);

    public int SurfacingMinimumEngagedGames =>
        Number(ExvoOptimizations.SoloSeriesBehavior, "surfacing_minimum_engaged_games", 0);

    /// <summary>While it is, no game begins by itself.</summary>
    public bool SurfacingPreviousGameRequired =>
        Bool(ExvoOptimizations.SoloSeriesBehavior, "surfacing_previous_game_required", true);

    private bool Bool(ExvoOptimization experiment, string variable, bool otherwise = false) =>
        _experiments.GetOptimization(experiment)?.GetOrDefaultVariable(variable, otherwise) ?? otherwise;

    private int Number(ExvoOptimization experiment, string variable, int otherwise) =>
        _experiments.GetOptimization(experiment)?.GetOrDefaultVariable(variable, otherwise) ?? otherwise;

    private T? Json<T>(ExvoOptimization experiment, string variable)
        where T : class => _experiments.GetOptimization(experiment)?.GetJSONVariable<T>(variable);
}
