/*
 * Registers the chat with the model root: `AddChat` adds a factory that builds the `ChatUIManager`
 * from other managers of the same root. The extension members get it back from there, and open the
 * rules where customer support is found.
 */
namespace Lexaloo.People;

public static class ChatManagers
{
    extension(ModelRoot root)
    {
        public ChatUIManager ChatUIManager => root.Get<ChatUIManager>();

        /// <summary>How people are expected to talk, on a page of its own.</summary>
        public void ShowChatRules() => root.Find<ICustomerSupport>()?.ShowFAQSection(HelpshiftManager.Rules);
    }

    public static ManagerTable AddChat(this ManagerTable table) =>
        table.Add(static root => new ChatUIManager(
            root.UserManager,
            root.ConversationManager,
            root.LoginManager,
            root.ExvoManager,
            root.SettingsManager,
            root.PlayerSafetyManager,
            root.GameboardManager,
            root.DialogManager,
            root.StickersManager
        ));
}
