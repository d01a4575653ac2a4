using Brisko.Core.QLogger;
using Lexaloo.Common.Tasks;
using Lexaloo.Game;

namespace Lexaloo.People;

// Whom the player wants to hear.
public sealed partial class ChatScreenViewModel
{
    /// <summary>The player wants to read the other one, and to be read.</summary>
    public void OptIntoConversationPressed()
    {
        ModelRoot.ConversationManager.UpdateConversationOptIn(_conversationId, true);
        if (OpponentUserModel is { } opponent)
            PlayerSafetyTaxonomy.TrackChatAcceptGateAcceptClicked(opponent.BriskoAccountId);
        ShowState();
        MarkRead();
    }

    public void OnUnmutePressed()
    {
        if (OpponentUserModel is { } opponent)
            Manager.UnMuteConversation(opponent);
    }

    public void OnGuestAuthSignInPressed() =>
        ModelRoot.LoginUIManager.LoginWithEmail(fromLoginScreen: false).DoNotAwait(Log<ChatScreenViewModel>.Instance);
}
