namespace Lexaloo.Clubs;

/// <summary>How members talk with each other.</summary>
public sealed class GuildsCommunityGuidelinesViewModel : DialogViewModelBase
{
    public override void WillClose() => GuildsTaxonomy.TrackChatRulesContinue();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        ModelRoot.GuildsUIManager.Seen.HasSeenCommunityGuidelineFtue.Value = true;
    }
}
