namespace Lexaloo.Solo;

/// <summary>
/// What each theme of the solo challenge has: texts in the package that is called like it, pictures in its folder, colours
/// in its configuration.
/// </summary>
public static class SoloChallengeThemeHelper
{
    public const string LadderHeaderBannerKey = "ladder_header_banner";

    public static string GetEventNameKey() => "event_name";

    /// <summary>On the card above the games.</summary>
    public static string GetFcCellRibbonText() => "fc_ribbon_text_alpha";

    /// <summary>On the card in the tab of events.</summary>
    public static string GetEventCellRibbonText() => "event_screen_ribbon_text_alpha";

    public static string GetLadderNameKey(int ladderIndex) => $"ladder_name_{ladderIndex}";

    public static string GetBotNameKeyForGoal(SoloChallengeGoalModel? goal) => $"bot_name_index_{IndexOf(goal)}";

    /// <summary>A picture.</summary>
    public static string GetBotPicKeyForGoal(SoloChallengeGoalModel? goal) => $"bot_pic_index_{IndexOf(goal)}";

    /// <summary>What he says before the game.</summary>
    /// <param name="goalIndex">Over the whole sequence.</param>
    public static string GetBotVsMessageKeyForGoalIndex(int goalIndex) => $"bot_versus_copy_goal_{goalIndex}";

    /// <summary>What he says when the player has won.</summary>
    /// <inheritdoc cref="GetBotVsMessageKeyForGoalIndex"/>
    public static string GetBotEogWinMessageKeyForGoalIndex(int goalIndex) => $"bot_eog_win_copy_goal_{goalIndex}";

    /// <summary>What he says when the player hasn't.</summary>
    /// <inheritdoc cref="GetBotVsMessageKeyForGoalIndex"/>
    public static string GetBotEogLoseMessageKeyForGoalIndex(int goalIndex) => $"bot_eog_lose_copy_goal_{goalIndex}";

    /// <summary>What he says while the player thinks.</summary>
    /// <inheritdoc cref="GetBotVsMessageKeyForGoalIndex"/>
    public static string GetBotGBChatMessageKeyForGoalIndex(int goalIndex) =>
        $"bot_gameboard_chat_copy_goal_{goalIndex}";

    public static string GetTabSelectedColorKey(int ladderIndex) => $"ladder_tab_selected_color_{ladderIndex}";

    public static string GetCellBackgroundColorKey(int ladderIndex) => $"ladder_cell_background_color_{ladderIndex}";

    private static int IndexOf(SoloChallengeGoalModel? goal) => goal?.GetChallengeGoalConfigData()?.BotIndex ?? 0;
}
