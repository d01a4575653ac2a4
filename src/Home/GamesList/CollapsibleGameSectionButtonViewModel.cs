using Lexaloo.Board;

namespace Lexaloo.Home;

/// <summary>Says how many games a section of the list doesn't show, and how much is unread there.</summary>
public sealed class CollapsibleGameSectionButtonViewModel
    : CollapsibleSectionButtonViewModel,
        IEventSubscriber<ConversationUnreadMessagesCountUpdatedEvent>,
        IEventSubscriber<SettingsUpdatedEvent>
{
    private GamesListGamesSectionModel? _section;

    public LocKey TextKey =>
        LocMain.Key(
            !IsCollapsed ? "games_show_less"
            : AdditionalCount == 1 ? "games_show_last"
            : "games_show_more"
        );

    public bool IsCollapsed => CollapsibleSectionState == CollapsibleSectionState.Collapsed;

    public int GamesHidden => IsCollapsed ? AdditionalCount : 0;

    public bool ShowUnreadMessageBadge => UnreadCount > 0;

    public string CollapsedUnreadMessages => UnreadMessages.Write(UnreadCount);

    /// <summary>Somebody with several games has written once.</summary>
    private long UnreadCount =>
        IsCollapsed && _section is not null && Section is not null
            ? _section
                .Games.Skip(Section.CollapsedCellCount)
                .Select(static game => game.Opponent)
                .Distinct()
                .Sum(ModelRoot.CountUnreadMessages)
            : 0;

    public override void OnTap()
    {
        base.OnTap();
        if (_section is not null)
            GameListTaxonomy.TrackCollapseButtonToggled(
                _section.Type,
                CollapsibleSectionState,
                GamesHidden,
                _section.Count() - GamesHidden
            );
        NotifyEverything();
    }

    public void OnEvent(ConversationUnreadMessagesCountUpdatedEvent eventData) => NotifyEverything();

    public void OnEvent(SettingsUpdatedEvent eventData) => NotifyEverything();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        var known = _section;
        _section = GamesListSectionModel.Of(Section) as GamesListGamesSectionModel;
        Events.Add<ConversationUnreadMessagesCountUpdatedEvent>(this);
        Events.Add<SettingsUpdatedEvent>(this);
        NotifyEverything();
        // The list often tells of the same section anew.
        if (_section is not null && _section.Type != known?.Type)
            GameListTaxonomy.TrackCollapsedGameSectionViewed(
                _section.Type,
                GamesHidden,
                _section.Count() - GamesHidden
            );
    }
}
