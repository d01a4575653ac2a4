using Lexaloo.Board;
using Lexaloo.People;

namespace Lexaloo.Home;

/// <summary>The word of the day above the games, with its first meaning.</summary>
public sealed class WotdCarouselCellViewModel : FeatureCarouselSectionViewModel
{
    public string WordOfTheDay => Words.WordOfTheDay ?? "";

    public string DefinitionText => Words.Definition?.FirstDefinition ?? "";

    private static WotdManager Words => ModelRoot.WotdManager;

    public override void OnSectionClick()
    {
        base.OnSectionClick();
        ModelRoot.NavigationManager.NavigateTo(
            NavigationRoute.Dictionary,
            new DictionaryNavigationRouteParameters(WordOfTheDay)
        );
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Show();
        if (Words.Definition is null)
            FetchDefinition().DoNotAwait(Log<WotdCarouselCellViewModel>.Instance);
    }

    private async Task FetchDefinition()
    {
        await Words.FetchDefinitionIfNeeded();
        if (this.IsAlive())
            Show();
    }

    private void Show()
    {
        NotifyPropertyChanged(nameof(WordOfTheDay));
        NotifyPropertyChanged(nameof(DefinitionText));
    }
}
