using Brisko.Core.QLogger;
using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Localisation;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Home;

/// <summary>What a section of the games list is called, and how many games are in it.</summary>
public sealed class GamesListHeaderViewModel
    : ViewModelBase,
        IEventSubscriber<ActivePanelChangedEvent>,
        IEventSubscriber<EditModeUpdatedEvent>
{
    private readonly EventSubscriptions _events = new();
    private GamesListSectionModel? _section;

    public LocKey TitleKey => LocMain.Key($"games_section_{_section?.Type}");

    public int Count => _section?.Count() ?? 0;

    public bool CanEdit => _section?.Type == GamesListSectionType.CompletedGames;

    public bool IsEditModeActive => ModelRoot.GamesListManager.IsEditModeActiveForCompletedGames;

    public void ToggleEditMode() => ModelRoot.GamesListManager.SetEditMode(!IsEditModeActive);

    public void OnEvent(EditModeUpdatedEvent eventData) => NotifyPropertyChanged(nameof(IsEditModeActive));

    /// <summary>Whoever comes back expects the list as it always is.</summary>
    public void OnEvent(ActivePanelChangedEvent eventData)
    {
        if (CanEdit && IsEditModeActive)
            ModelRoot.GamesListManager.SetEditMode(false);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (data is not [GamesListSectionModel section, ..])
        {
            Log<GamesListHeaderViewModel>.Error("A header got no section");
            return;
        }
        _section = section;
        base.InitializeInternal(parent, data);
        _events.Add<ActivePanelChangedEvent>(this);
        _events.Add<EditModeUpdatedEvent>(this);
        NotifyPropertyChanged(nameof(TitleKey));
        NotifyPropertyChanged(nameof(Count));
        NotifyPropertyChanged(nameof(CanEdit));
        NotifyPropertyChanged(nameof(IsEditModeActive));
    }

    protected override void OnDestroyed()
    {
        _events.End();
        base.OnDestroyed();
    }
}
