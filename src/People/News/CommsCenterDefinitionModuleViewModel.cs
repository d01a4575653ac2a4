/*
 * Fills a news module with a dictionary entry. Show starts ShowWord, which picks the word, awaits
 * its definition, stores the result and then notifies the view; the other properties are computed
 * from that result and from the module, whose own values go first.
 */
namespace Lexaloo.People;

/// <summary>What a word means, on a page of news. Without a word it is today's.</summary>
public sealed class CommsCenterDefinitionModuleViewModel : CommsCenterModuleViewModel<CommsDefinitionModuleDataModel>
{
    /// <summary>
    /// Starts as an empty response, so the properties can be read before the definition arrives.
    /// </summary>
    private DictionaryDefinitionResponse _found = new();

    public string Word { get; private set; } = "";

    public string Pronunciation => _found.PronunciationIpa is { Length: > 0 } sounds ? $"[ {sounds} ]" : "";

    public string FullDefinition { get; private set; } = "";

    public string Etymology => Module?.HideOrigin == true ? "" : _found.Etymology ?? "";

    public string Example => NewsTexts.Of(Module, "example", Module?.Example ?? _found.Example);

    public bool HasPronunciation => Pronunciation != "";

    public bool HasEtymology => Etymology != "";

    public bool HasExample => Example != "";

    public bool ShouldShowPlayAudioButton => AudioFile.Length > 0 && LocUtils.IsEnglishLocale();

    /// <summary>
    /// The module's own recording wins over the dictionary's; with neither, the length is zero and
    /// the button stays hidden.
    /// </summary>
    private string AudioFile => Module?.AudioUri ?? _found.AudioFile ?? "";

    public void PlayAudio()
    {
        ModelRoot
            .DictionaryManager.PlayWordAudioWithUrl(AudioFile)
            .DoNotAwait(Log<CommsCenterDefinitionModuleViewModel>.Instance);
        CommsCenterTaxonomy.CommsDefinitionSoundButtonPressed(Module.ModuleId);
    }

    protected override void Show() => ShowWord().DoNotAwait(Log<CommsCenterDefinitionModuleViewModel>.Instance);

    private async Task ShowWord()
    {
        var word = Module.Word is { Length: > 0 } named ? named : ModelRoot.WotdManager.WordOfTheDay;
        if (await ModelRoot.DictionaryManager.GetWordDefinition(word) is not { } found)
        {
            Log<CommsCenterDefinitionModuleViewModel>.Error("Could not obtain a word model for word {0}", word);
            return;
        }
        // The page may have been closed during the await, and a dead view must not be written to.
        if (!this.IsAlive())
            return;
        (_found, Word) = (found, NewsTexts.Of(Module, "word", word));
        // Gives each part of speech its heading and then its senses, counted from 1 again: two
        // senses under one heading and one under the next are numbered 1, 2 and 1. The index
        // starts at 0, hence the plus one.
        FullDefinition = string.Join(
            "\n",
            NewsDefinitions
                .Customise(found.Definitions, Module)
                .SelectMany(static part =>
                    part.Value.Select(static (sense, place) => $"{place + 1}. {sense}")
                        .Prepend(DictionaryDefinitionResponse.HeadingOf(part.Key))
                )
        );
        // The computed properties have no setters to announce them, so the whole view is refreshed
        // before it is called ready.
        NotifyEverything();
        TellReady();
    }
}
