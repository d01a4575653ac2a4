namespace Lexaloo.Home;

/// <summary>The buttons of features in the bar above the games.</summary>
public sealed class HomeBarViewModel : ViewModelBase, IEventSubscriber<HomeBarNeedsUpdateEvent>
{
    /// <summary>In their order.</summary>
    public IReadOnlyList<IHomeBarFeature> Buttons { get; private set; } = [];

    public bool HasButtons => Buttons.Count > 0;

    public void OnEvent(HomeBarNeedsUpdateEvent eventData)
    {
        var rows = ModelRoot.Plenk.Get<IProtoDatabase>();
        Buttons =
        [
            .. from feature in ModelRoot.Managers.OfType<IHomeBarFeature>()
            where feature.ShowsHomeBarButton
            orderby rows.GetDataByTypeAndId<ProtoHomeBarButton>(feature.HomeBarButtonId)?.Place
            select feature,
        ];
        NotifyPropertyChanged(nameof(Buttons));
        NotifyPropertyChanged(nameof(HasButtons));
    }

    protected override void HandleModelRootReady()
    {
        Initialize();
        Events.Add<HomeBarNeedsUpdateEvent>(this);
        OnEvent(HomeBarNeedsUpdateEvent.Instance);
    }
}
