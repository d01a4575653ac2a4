/*
 * Shows the number of friends and on a press opens the list of them all, then counts the press
 * with that number. The first datum must be an int, as FriendsScreenManager puts it into the
 * section.
 */
namespace Lexaloo.People;

/// <summary>Leads to the list of all friends.</summary>
public sealed class AllFriendsCellViewModel : ViewModelBase
{
    public int TotalFriendsCount { get; private set; }

    public void OnAllFriendsPress()
    {
        ModelRoot.DialogManager.SpawnDialogWithData<AllFriendsScreenViewModel>();
        SocialTaxonomy.TrackAllFriendsClicked(TotalFriendsCount);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        TotalFriendsCount = (int)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyPropertyChanged(nameof(TotalFriendsCount));
    }
}
