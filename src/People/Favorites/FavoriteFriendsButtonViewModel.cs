/*
 * Draws the heart and passes taps on to FavoriteFriendsManager, which holds the state; the view
 * itself keeps only the user and the running animation. A tap goes through OnPress, perhaps by way
 * of the confirmation tooltip, to Toggle, which changes the manager first and then animates
 * towards the result. When the heart stands still, FavoriteFriendsButtonToggledEvent makes the
 * hearts that listen repaint through Show, so that others of the same player follow.
 * FavoriteFriendsUpdatedEvent repaints them when the list or the conditions change.
 */
using System.Numerics;

namespace Lexaloo.People;

/// <summary>The heart of a player, full for a favourite. A tap gives it or takes it away.</summary>
public sealed class FavoriteFriendsButtonViewModel : ViewModelBase
{
    private const float DefaultAnimTime = 0.5f;
    private const float HeartBounceTime = 0.3f;

    private UserModel? _user;
    private Sequence? _beat;

    [Set, RequireField]
    public Picture Ground { get; set; } = null!;

    [Set, RequireField]
    public Picture Heart { get; set; } = null!;

    [Set, RequireField]
    public Particles Burst { get; set; } = null!;

    [Set]
    public Color GroundActive { get; set; }

    [Set]
    public Color GroundDefault { get; set; }

    [Set]
    public Color HeartActive { get; set; }

    [Set]
    public Color HeartDefault { get; set; }

    public bool IsShown => ModelRoot.Find<FavoriteFriendsUIManager>()?.ShouldShowFavoriteFriendButton(_user) == true;

    /// <summary>
    /// IsShown comes first, so the manager is asked only about a user whose heart may be shown.
    /// </summary>
    public bool IsFavorite => IsShown && Favorites.IsPlayerFavorite(_user!);

    /// <summary>Says that there are as many as can be.</summary>
    public TooltipData MaxCapTooltip { get; private set; } = TooltipData.Hide;

    /// <summary>Asks before a heart goes.</summary>
    public TooltipData RemoveConfirmationTooltip { get; private set; } = TooltipData.Hide;

    private static FavoriteFriendsManager Favorites => ModelRoot.FavoriteFriendsManager;

    /// <summary>From where, for what is counted.</summary>
    private string? Source =>
        Object.Above<UserSearchResultsViewModel>()?.FeatureName == "create_game_screen" ? "start_game_search"
        : Object.Above<FriendsScreenViewModel>() is not null || Object.Above<AllFriendsScreenViewModel>() is not null
            ? "friends_list"
        : null;

    public void OnPress()
    {
        if (!IsShown)
            return;
        if (IsFavorite && Favorites.ShowRemoveFriendConfirmationTooltip)
            Ask(TooltipData.Show());
        else
            Toggle();
    }

    public void OnRemoveTooltipConfirmPress()
    {
        Ask(TooltipData.Hide);
        // The heart may have gone while the question stood open; without this test, confirming the
        // removal would then add the player again.
        if (IsFavorite)
            Toggle();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Set before the events and Show, which read it through IsShown. Data that doesn't begin
        // with a user clears the one from an earlier setup.
        _user = data is [UserModel user, ..] ? user : null;
        base.InitializeInternal(parent, data);
        Events.Add<FavoriteFriendsUpdatedEvent>(Show);
        Events.Add<FavoriteFriendsButtonToggledEvent>(Show);
        Show();
    }

    private void Toggle()
    {
        // False means that the cap is reached and nothing has changed, so the tooltip appears and
        // the heart doesn't move.
        if (!Favorites.AddOrRemovePendingFriend(_user!, Source))
        {
            FavoriteFriendsTaxonomy.TrackFavoriteFriendMaxCap(_user!.BriskoAccountId);
            MaxCapTooltip = TooltipData.Show();
            NotifyPropertyChanged(nameof(MaxCapTooltip));
            return;
        }
        // Read again after the change: this is the new state, which picks the sound, the colours
        // and the beat.
        var isFavorite = IsFavorite;
        ModelRoot.Find<ISoundSystem>()?.OnAudioEvent(isFavorite ? "favoriteFriendsAdd" : "favoriteFriendsRemove");
        // The ground takes 0.5 for its colour and the heart half of that, 0.25.
        Ground.ColorTo(isFavorite ? GroundActive : GroundDefault, DefaultAnimTime).On(this);
        Heart.ColorTo(isFavorite ? HeartActive : HeartDefault, DefaultAnimTime / 2).On(this);
        // The player may tap again at once. Nothing moves away from under his finger until the heart stands still.
        _beat?.Kill();
        _beat = new Sequence();
        // Adding grows the heart to 1.5 in 0.3 and brings it back in another 0.3, so the beat
        // lasts 0.6. Removing has only the second step, which also brings back a heart that a
        // killed beat left enlarged.
        if (isFavorite)
        {
            Burst.Play();
            _beat.Append(Heart.Place.ScaleTo(1.5f, HeartBounceTime).Ease(Ease.OutQuad));
        }
        _beat.Append(Heart.Place.ScaleTo(1, HeartBounceTime).Ease(Ease.OutBack));
        // Completed only by the last call of this sequence, so the explanation waits for this very
        // beat.
        var beaten = new TaskCompletionSource();
        _beat
            .Call(() =>
            {
                beaten.SetResult();
                GameEventBus.Instance.Dispatch(FavoriteFriendsButtonToggledEvent.Instance);
            })
            .On(this);
        // Only a heart that is given leads to the explanation.
        if (isFavorite)
            ExplainAfter(beaten.Task).DoNotAwait(Log<FavoriteFriendsButtonViewModel>.Instance);
    }

    /// <summary>Awaited, so that it comes over nothing that the player opens meanwhile.</summary>
    private static async Task ExplainAfter(Task beat)
    {
        await beat;
        ModelRoot.FavoriteFriendsUIManager.ShowFtueOnce();
    }

    private void Ask(TooltipData question)
    {
        // The property doesn't announce its own change, so both showing and hiding the question go
        // through here.
        RemoveConfirmationTooltip = question;
        NotifyPropertyChanged(nameof(RemoveConfirmationTooltip));
    }

    /// <summary>
    /// Sets colours and size at once, without animation. IsShown is announced each time, because
    /// the conditions behind it can change while the view lives.
    /// </summary>
    private void Show()
    {
        Ground.Color = IsFavorite ? GroundActive : GroundDefault;
        Heart.Color = IsFavorite ? HeartActive : HeartDefault;
        Heart.Place.LocalScale = Vector3.One;
        NotifyPropertyChanged(nameof(IsShown));
    }
}
