namespace Lexaloo.People;

/// <summary>Says who has a heart to tap, and what the player has yet to read about it.</summary>
public sealed class FavoriteFriendsUIManager : InjectableBaseWithModel<FavoriteFriendsUIManagerModel>, IPopupSource
{
    private readonly FavoriteFriendsManager _favorites;
    private readonly DialogManager _dialogs;

    public FavoriteFriendsUIManager(FavoriteFriendsManager favorites, DialogManager dialogs)
    {
        (_favorites, _dialogs) = (favorites, dialogs);
        Init(favorites, dialogs);
    }

    /// <summary>Where hearts stand is told once, after what they do.</summary>
    public bool ShouldShowFavoriteFriendsTooltip =>
        _favorites.FavoriteFriendsEnabled
        && Model is { HasSeenFavoriteFriendsFtue: true, HasSeenFavoriteFriendsTooltip: false };

    public IEnumerable<PopupConfig> Popups => [new("FavoriteFriendsFtue", () => ShouldShowFtue, ShowFtue)];

    private bool ShouldShowFtue => _favorites.FavoriteFriendsEnabled && !Model.HasSeenFavoriteFriendsFtue;

    public bool ShouldShowFavoriteFriendButton(UserModel? user) =>
        _favorites.FavoriteFriendsEnabled && FavoriteFriendsManager.CanUserBeFavorited(user);

    /// <summary>Tells what a heart does, with the first one.</summary>
    public void ShowFtueOnce()
    {
        if (ShouldShowFtue)
            ShowFtue();
    }

    public void MarkFtueAsSeen()
    {
        Model.HasSeenFavoriteFriendsFtue = true;
        SaveAndTell();
    }

    public void MarkTooltipAsSeen()
    {
        Model.HasSeenFavoriteFriendsTooltip = true;
        SaveAndTell();
    }

    private DialogController? ShowFtue() => _dialogs.SpawnDialogWithData<FavoriteFriendsFtueOverlayViewModel>();

    private void SaveAndTell()
    {
        Save();
        GameEventBus.Instance.Dispatch(FavoriteFriendsSeenFtue.Instance);
    }
}
