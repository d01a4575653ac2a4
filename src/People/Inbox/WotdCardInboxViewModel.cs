/*
 * Shows the word of the day in the inbox, reading word and definition from WotdManager whenever
 * they are asked for. If the definition is missing when the card opens, it is fetched and the card
 * is shown again.
 */
using Lexaloo.Board;

namespace Lexaloo.People;

/// <summary>Today's word with its first meaning. It leads to the dictionary.</summary>
public sealed class WotdCardInboxViewModel : ViewModelBase
{
    public string WordOfTheDay => Words.WordOfTheDay ?? "";

    public string DefinitionText => Words.Definition?.FirstDefinition ?? "";

    public bool HasAudioClip => !string.IsNullOrEmpty(Words.Definition?.AudioFile);

    private static WotdManager Words => ModelRoot.WotdManager;

    public void OnCardClick() =>
        ModelRoot.NavigationManager.NavigateTo(
            NavigationRoute.Dictionary,
            new DictionaryNavigationRouteParameters(WordOfTheDay)
        );

    public void OnAudioPressed() =>
        ModelRoot.DictionaryManager.PlayWordAudio(WordOfTheDay).DoNotAwait(Log<WotdCardInboxViewModel>.Instance);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        NotifyEverything();
        // The card doesn't wait for the fetch. Until it is done the meaning is empty and there is
        // no audio clip to offer.
        if (Words.Definition is null)
            FetchDefinition().DoNotAwait(Log<WotdCardInboxViewModel>.Instance);
    }

    private async Task FetchDefinition()
    {
        await Words.FetchDefinitionIfNeeded();
        // The card may have gone during the fetch.
        if (this.IsAlive())
            NotifyEverything();
    }
}
