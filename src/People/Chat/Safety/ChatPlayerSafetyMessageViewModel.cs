/*
 * Tracks that the advice was seen when it is initialized, and opens the community guidelines on
 * request.
 */
namespace Lexaloo.People;

/// <summary>Advice after a message that gave a reason for it.</summary>
public sealed class ChatPlayerSafetyMessageViewModel : ChatMessageViewModelBase<ChatPlayerSafetyUIModel>
{
    public void OnCommunityGuidelinesPress()
    {
        PlayerSafetyTaxonomy.OnClickPlayerSafetyMessageCommunityGuidelines();
        ModelRoot.DialogManager.SpawnDialogWithData<CommunityGuidelinesDialogViewModel>();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        // The account to report comes from the card, so without a card nothing is tracked.
        if (MessageModel is { } card)
            PlayerSafetyTaxonomy.OnViewPlayerSafetyMessage(card.User.BriskoAccountId);
    }
}
