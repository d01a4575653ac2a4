using Lexaloo.Events;
using Lexaloo.People;
using Lexaloo.Store;

namespace Lexaloo.Home;

/// <summary>A suggested opponent, and why; or somebody whom the game picks, or the way to friends elsewhere.</summary>
public sealed class DiscoverCardViewModel : ViewModelBase
{
    private DiscoverCandidate _candidate = DiscoverCandidate.PickMyMatch;
    private int _place;

    public UserModel? UserModel => _candidate.UserModel;

    public SourceType Kind => UserModel is null ? _candidate.SourceSet : SourceType.Invalid;

    public string PlayerName =>
        UserModel?.DisplayName
        ?? LocMain.Text(
            Kind switch
            {
                SourceType.FacebookConnect => "discover_connect_name",
                SourceType.Invite => "invite_card_title",
                _ => "pick_my_match_name",
            }
        );

    public string Subtitle =>
        UserModel is null
            ? LocMain.Text(
                Kind switch
                {
                    SourceType.FacebookConnect => "discover_connect_why",
                    SourceType.Invite => "discover_invite_why",
                    _ => "pick_my_match_why",
                }
            )
        : IsMatchOfTheDay ? LocMain.Text("match_name")
        : ModelRoot.DiscoverManager.GetSubtitleForDiscoverCard(UserModel);

    private string Screen => Object.Above<DiscoverSectionViewModel>()?.FeatureName ?? "gameslist";

    private bool IsMatchOfTheDay => _candidate.SourceSet == SourceType.Motd;

    public LocKey ActionKey =>
        LocMain.Key(
            Kind switch
            {
                SourceType.FacebookConnect => "fb_connect_now",
                SourceType.Invite => "invite_card_button",
                _ => "game_play",
            }
        );

    /// <summary>Tells more of the player, and of the others.</summary>
    public void HandleClicked()
    {
        if (UserModel is not { } user || IsMatchOfTheDay)
        {
            HandleCtaClicked();
            return;
        }
        TrackPress();
        DiscoverTaxonomy.TrackDiscoverCellPhotoClicked(user, _place, Screen);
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
        TrackPress();
        if (IsMatchOfTheDay)
        {
            MOTDTaxonomy.TrackMOTDCellPress(ModelRoot.MOTDManager);
            ModelRoot.DialogManager.SpawnDialogWithData<MOTDDialogViewModel>();
            return;
        }
        if (Kind == SourceType.FacebookConnect)
        {
            ModelRoot.Find<IIncentivizedFBConnectUIManager>()?.ConnectFrom("Discover");
            return;
        }
        if (Kind == SourceType.Invite)
        {
            DiscoverTaxonomy.TrackInviteCardClicked();
            ModelRoot.DialogManager.SpawnDialogWithData<MyProfileShareViewModel>(ModelRoot.UserManager.CurrentUser);
            return;
        }
        if (UserModel is not { } user)
        {
            // Whoever leaves the choice to the game isn't asked about it.
            PickMyMatchGameViewModel
                .Pick(GameCreateType.DiscoverPickMyMatch)
                .DoNotAwait(Log<DiscoverCardViewModel>.Instance);
            return;
        }
        DiscoverTaxonomy.TrackDiscoverCellCtaClicked(user, _place, Screen);
        ModelRoot.DialogManager.SpawnDialogWithData<CreateGameDialogViewModel>(
            user,
            DiscoverManager.GetDiscoverBaseCreateType(user.SourceSet.Value)
        );
    }

    private void TrackPress()
    {
        if (ModelRoot.IRAManager.IsEnabled)
            DiscoverTaxonomy.TrackIraDiscoverCardClicked(
                _candidate.SourceSet,
                _place + 1,
                ModelRoot.GamesListManager.GetIndexOfSectionType(GamesListSectionType.Discover) + 1
            );
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _candidate = (DiscoverCandidate)data[0]!;
        _place = (int)data[1]!;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
