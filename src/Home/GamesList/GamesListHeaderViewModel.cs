namespace Lexaloo.Home;

/// <summary>What a section of the games list is called, and how many games are in it.</summary>
public sealed class GamesListHeaderViewModel : ViewModelBase, IEventSubscriber<EditModeUpdatedEvent>
{
    private GamesListSectionModel? _section;

    public LocKey TitleKey => LocMain.Key($"games_section_{_section?.Type}");

    /// <summary>Of all rows below it, also of games that the section doesn't show yet.</summary>
    public int Count => _section?.RowsBelowHeading ?? 0;

    public bool CanEdit => _section?.Type == GamesListSectionType.CompletedGames;

    public bool IsEditModeActive => ModelRoot.GamesListManager.IsEditModeActiveForCompletedGames;

    public void ToggleEditMode() => ModelRoot.GamesListManager.SetEditMode(!IsEditModeActive);

    public void OnEvent(EditModeUpdatedEvent eventData) => NotifyPropertyChanged(nameof(IsEditModeActive));

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (GamesListSectionModel.Of(data.FirstOrDefault()) is not { } section)
        {
            Log<GamesListHeaderViewModel>.Error("A header got no section");
            return;
        }
        _section = section;
        base.InitializeInternal(parent, data);
        Events.Add<EditModeUpdatedEvent>(this);
        NotifyEverything();
    }
}
