/*
 * Records the guidelines as seen once their dialog is set up, not when the player continues, and
 * reports on closing whether he did.
 */
namespace Lexaloo.Clubs;

/// <summary>How members talk with each other.</summary>
public sealed class GuildsCommunityGuidelinesViewModel : DialogViewModelBase
{
    private bool _isContinued;

    public void OnContinuePress()
    {
        // Set before closing, because WillClose reports it.
        _isContinued = true;
        Close();
    }

    public override void WillClose() => GuildsTaxonomy.TrackChatRulesClosed(_isContinued);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        ModelRoot.GuildsUIManager.Seen.HasSeenCommunityGuidelineFtue.Value = true;
    }
}
