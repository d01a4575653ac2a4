using Lexaloo.Common.Localisation;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Ui;

namespace Lexaloo.Home;

/// <summary>A suggested opponent, and why; or somebody whom the game picks.</summary>
public sealed class DiscoverCardViewModel : ViewModelBase
{
    private int _place;

    public UserModel? UserModel { get; private set; }

    public bool IsPickMyMatch => UserModel is null;

    public string PlayerName => UserModel?.DisplayName ?? LocMain.Text("pick_my_match_name");

    public string Subtitle =>
        UserModel is null
            ? LocMain.Text("pick_my_match_why")
            : ModelRoot.DiscoverManager.GetSubtitleForDiscoverCard(UserModel);

    /// <summary>Tells more of the player, and of the others.</summary>
    public void HandleClicked()
    {
        if (UserModel is not { } user)
        {
            HandleCtaClicked();
            return;
        }
        DiscoverTaxonomy.TrackDiscoverCellPhotoClicked(user, _place);
        PlayerCardModel[] cards =
        [
            .. ModelRoot.DiscoverManager.DiscoverUsersWithoutGame.Select(other => new PlayerCardModel(
                other,
                "discover"
            )),
        ];
        ModelRoot.DialogManager.SpawnDialogWithData<PlayerCardCarouselDialogViewModel>(user.HqxId, cards);
    }

    public void HandleCtaClicked()
    {
        if ((UserModel ?? ModelRoot.PickMyMatchUIManager.Pick()) is not { } user)
            return;
        DiscoverTaxonomy.TrackDiscoverCellCtaClicked(user, _place);
        ModelRoot.DialogManager.SpawnDialogWithData<CreateGameDialogViewModel>(
            user,
            IsPickMyMatch
                ? GameCreateType.CreateGameSmartMatchButton
                : DiscoverManager.GetDiscoverBaseCreateType(user.SourceSet.Value)
        );
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        UserModel = ((DiscoverCandidate)data[0]!).UserModel;
        _place = (int)data[1]!;
        base.InitializeInternal(parent, data);
        NotifyPropertyChanged(nameof(UserModel));
        NotifyPropertyChanged(nameof(IsPickMyMatch));
        NotifyPropertyChanged(nameof(PlayerName));
        NotifyPropertyChanged(nameof(Subtitle));
    }
}
