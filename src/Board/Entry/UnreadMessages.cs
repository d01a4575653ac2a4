using System.Globalization;

namespace Lexaloo.Board;

/// <summary>How much there is that the player hasn't read yet.</summary>
public static class UnreadMessages
{
    private const long MostToShow = 99;

    extension(ModelRoot root)
    {
        /// <summary>0 while nothing may tell of them.</summary>
        public long CountUnreadMessages(UserModel? opponent) =>
            opponent is not null
            && root.SettingsManager.SettingCurrentlyEnabled(SettingsListItem.GlobalChatSettings)
            && root.Find<IPlayerSafetyManager>() is { ChatEnabled: true } safety
            && !safety.IsChatRestrictedForOpponent(opponent)
                ? root.ConversationManager.GetUnreadChatCountForUser(opponent.BriskoAccountId)
                : 0;

        /// <summary>Whether there is something new that the player can read.</summary>
        public bool HasWritten(UserModel? opponent) =>
            root.FeatureProgressionManager.IsFeatureUnlocked(MilestoneFeatureNames.Chat)
            && root.CountUnreadMessages(opponent) > 0;
    }

    public static string Write(long count) =>
        count > MostToShow ? $"{MostToShow}+" : count.ToString(CultureInfo.InvariantCulture);
}
