/*
 * Shows how many invitations went out, a number the invite screen passes as the first data item,
 * and tracks both its opening and its closing.
 */
namespace Lexaloo.Clubs;

/// <summary>The invitations are on their way.</summary>
public sealed class GuildsInviteSentDialogViewModel : DialogViewModelBase
{
    public int Count { get; private set; }

    public override void WillClose() => GuildsTaxonomy.TrackInviteSentDialog("continue");

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        Count = (int)data[0]!;
        base.InitializeInternal(parent, data);
        GuildsTaxonomy.TrackInviteSentDialog();
        NotifyEverything();
    }
}
