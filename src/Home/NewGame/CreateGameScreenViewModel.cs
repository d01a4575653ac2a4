using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Home;

/// <summary>Whom to play with: those who are suggested, or whom the player looks for by name.</summary>
public sealed class CreateGameScreenViewModel : DialogViewModelBase, IEventSubscriber<DiscoverCandidatesUpdatedEvent>
{
    private EventHandle<DiscoverCandidatesUpdatedEvent>? _suggested;
    private UserSearchUIManager? _search;

    [Set, RequireField]
    public TextField Search { get; set; } = null!;

    public bool IsSearching => Search.Text.Trim() != "";

    /// <summary>Who was on the list a moment ago is found by name too, not only friends.</summary>
    public IReadOnlyList<UserModel> Opponents =>
        IsSearching
            ?
            [
                .. ModelRoot
                    .UserSearchUIManager.SearchResults.Concat(Suggested.Where(HasText))
                    .DistinctBy(static user => user.HqxId),
            ]
            : Suggested;

    /// <summary>Nobody has that name.</summary>
    public bool HasNoResults =>
        IsSearching && Opponents.Count == 0 && !ModelRoot.UserSearchUIManager.IsFetchUserInProgress;

    public bool IsWaiting => !HasNoResults && Opponents.Count == 0;

    private static UserModel[] Suggested =>
        [
            .. ModelRoot
                .DiscoverManager.DiscoverUsers.Concat(ModelRoot.OpenPracticePartnersManager.BotsWithoutActiveGames)
                .DistinctBy(static user => user.HqxId),
        ];

    public void OnInputFieldValueChanged() => ModelRoot.UserSearchUIManager.Search(Search.Text);

    public void OnEvent(DiscoverCandidatesUpdatedEvent eventData) => Notify();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        GameEventBus.Instance.Subscribe(this, ref _suggested);
        _search = ModelRoot.UserSearchUIManager;
        _search.Search("");
        _search.ResultsChanged += Notify;
    }

    protected override void OnDestroyed()
    {
        GameEventBus.Instance.Unsubscribe(ref _suggested);
        _search?.ResultsChanged -= Notify;
        base.OnDestroyed();
    }

    private bool HasText(UserModel user) =>
        user.DisplayName.Contains(Search.Text.Trim(), StringComparison.OrdinalIgnoreCase);

    private void Notify()
    {
        NotifyPropertyChanged(nameof(Opponents));
        NotifyPropertyChanged(nameof(HasNoResults));
        NotifyPropertyChanged(nameof(IsWaiting));
    }
}
