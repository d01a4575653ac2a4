/*
 * Looks up definitions and rarities of words, through IDictionaryService or, for definitions when
 * switched on, through gRPC. Both lookups run through Get, which joins a fetch already running or
 * starts one, and caches the answer. Failed requests are logged and give null, which isn't cached,
 * so the next call tries again. PostHqxMovesEvent drops the definitions of the words played, while
 * their rarities stay. The dictionaries are shared without a lock, so the code counts on its calls
 * and continuations running one at a time.
 */
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.EventBus.Interfaces;
using Brisko.Plenk.Grpc;
using Lexaloo.App;
using Lexaloo.Common.Tasks;
using Lexaloo.Services.Dictionary;
using Lexaloo.Wire;
using DictionaryClient = Lexaloo.Services.Dictionary.Dictionary.DictionaryClient;

namespace Lexaloo.Game;

/// <summary>Looks words up. What was found once is known until the player plays the word, or the app ends.</summary>
public sealed class DictionaryManager : InjectableBase, IEventSubscriber<PostHqxMovesEvent>
{
    private const string GrpcPreference = "lxo::dictionary::grpc_enabled";
    private const string TopScorer = "top_scorer";

    private readonly IExvoManager _experiments;
    private readonly IDictionaryService _service;
    private readonly IGrpcClientFactory _procedures;
    private readonly PreferencesBase _preferences;
    private readonly Func<IWordSpeaker?> _speaker;
    /// <summary>
    /// Keyed by the word in upper case, as are _rarities and _fetches; each access has to convert
    /// the word first.
    /// </summary>
    private readonly Dictionary<string, DictionaryDefinitionResponse> _definitions = [];
    private readonly Dictionary<string, DictionaryDefinitionResponse> _rarities = [];
    /// <summary>
    /// Of is the cache that the fetch will fill, compared by reference. The same word can thus be
    /// fetched for _definitions and _rarities at once, without one taking the other's answer.
    /// </summary>
    private readonly Dictionary<(object Of, string Word), Task<DictionaryDefinitionResponse?>> _fetches = [];
    private bool _useGrpc;

    public DictionaryManager(
        ConfigManager config,
        ExvoManager experiments,
        IDictionaryService service,
        IGrpcClientFactory procedures,
        PreferencesBase preferences,
        Func<IWordSpeaker?> speaker
    )
    {
        _experiments = experiments;
        _service = service;
        _procedures = procedures;
        _preferences = preferences;
        _speaker = speaker;
        // The presence of the key means on; its value isn't read. This comes before Init so that
        // it can't overwrite what InitializeInternal adds to the flag.
        _useGrpc = preferences.HasKey(GrpcPreference);
        Init(config, experiments);
    }

    /// <returns>Nothing when the dictionary didn't answer. What it lacks comes without definitions.</returns>
    public Task<DictionaryDefinitionResponse?> GetWordDefinition(string? word) =>
        Get(word, _definitions, FetchDefinition);

    /// <summary>
    /// Reads memory only and starts no fetch, so null also stands for a word that nobody has looked
    /// up yet.
    /// </summary>
    public DictionaryDefinitionResponse? GetCachedWordDefinition(string? word) =>
        word is null ? null : _definitions.GetValueOrDefault(word.ToUpperInvariant());

    public bool ContainsInWordDefinitionCache(string? word) => GetCachedWordDefinition(word) is not null;

    /// <returns>The word and its neighbours, with how rare each is.</returns>
    public Task<DictionaryDefinitionResponse?> GetWordRarities(string? word) => Get(word, _rarities, FetchWordRarities);

    public DictionaryDefinitionResponse? GetCachedWordRarities(string? word) =>
        word is null ? null : _rarities.GetValueOrDefault(word.ToUpperInvariant());

    public bool ContainsInWordRaritiesCache(string? word) => GetCachedWordRarities(word) is not null;

    /// <summary>
    /// The audio address is part of the definition, so this may start a fetch first.
    /// </summary>
    public async Task PlayWordAudio(string word)
    {
        if (await GetWordDefinition(word) is { } found)
            await Say(word, found.AudioFile);
        else
            Log<DictionaryManager>.Error($"Can't get the word definition for {word}");
    }

    /// <summary>
    /// With no word at hand, the address serves as the speaker's key as well.
    /// </summary>
    public Task PlayWordAudioWithUrl(string url) => Say(url, url);

    /// <summary>Has words looked up by remote procedures, or no longer, also after a restart.</summary>
    public void SetUseGrpc(bool useGrpc)
    {
        if (useGrpc == _useGrpc)
            return;
        // Counts from the next definition fetch that reads it; answers already cached stay,
        // whichever way they came.
        _useGrpc = useGrpc;
        if (useGrpc)
            _preferences.SetInt(GrpcPreference, 1);
        else
            _preferences.DeleteKey(GrpcPreference);
        _preferences.Save();
    }

    /// <summary>A word just played may have a new best score.</summary>
    public void OnEvent(PostHqxMovesEvent eventData)
    {
        // A response without a move or words gives nothing to forget. Forget isn't awaited,
        // because it may have to wait for a running fetch.
        foreach (var word in eventData.Response.Move?.Words ?? [])
            Forget(word.ToUpperInvariant()).DoNotAwait(Log<DictionaryManager>.Instance);
    }

    protected override void InitializeInternal()
    {
        base.InitializeInternal();
        Events.Add<PostHqxMovesEvent>(this);
        // The experiment can only switch gRPC on; where it is off, a stored preference still
        // holds.
        _useGrpc |= _experiments.IsOn(ExvoOptimizations.DictionaryGrpc);
    }

    private async Task Forget(string word)
    {
        // An answer on its way is as old.
        if (_fetches.TryGetValue((_definitions, word), out var running))
            await running;
        // Get began waiting for the same task earlier, so its continuation stores the old answer
        // before this removes it. Removing first would let that answer back in.
        _definitions.Remove(word);
    }

    /// <summary>Whoever asks for the same meanwhile gets its answer.</summary>
    private async Task<DictionaryDefinitionResponse?> Get(
        string? word,
        Dictionary<string, DictionaryDefinitionResponse> known,
        Func<string, Task<DictionaryDefinitionResponse?>> fetch
    )
    {
        if (string.IsNullOrEmpty(word))
            return null;
        word = word.ToUpperInvariant();
        // A loop, because the fetch waited for may have failed. Say A, B and C want one word and
        // A's fetch gives null: B wakes, finds neither fetch nor answer and starts another, and C
        // then finds B's and waits again.
        while (_fetches.TryGetValue((known, word), out var running))
            await running;
        if (!known.ContainsKey(word))
        {
            // Entered before the wait, so that calls arriving meanwhile find it.
            var fetching = _fetches[(known, word)] = fetch(word);
            var found = await fetching;
            // Needed after a null answer too, as the loop above would spin on a finished task left
            // here. A fetch must therefore report failure by returning null, since an exception
            // would skip this line.
            _fetches.Remove((known, word));
            if (found is not null)
                known[word] = found;
        }
        return known.GetValueOrDefault(word);
    }

    /// <summary>
    /// The speaker is asked for at each use, so it need not exist when the manager is built. A
    /// missing speaker and a false answer are logged alike.
    /// </summary>
    private async Task Say(string key, string? address)
    {
        if (_speaker() is not { } speaker || !await speaker.Say(key, address))
            Log<DictionaryManager>.Error($"Can't get the audio clip by url: {address}");
    }

    /// <summary>
    /// Waits for initialization so that the experiment has its say in _useGrpc before the way is
    /// chosen.
    /// </summary>
    private async Task<DictionaryDefinitionResponse?> FetchDefinition(string word)
    {
        await WhenInitialized;
        return _useGrpc ? await FetchDefinitionGrpc(word) : await FetchDefinitionLegacy(word);
    }

    private async Task<DictionaryDefinitionResponse?> FetchDefinitionGrpc(string word)
    {
        try
        {
            var request = new DictionaryRequest { Word = word, Leaderboard = TopScorer };
            var response = await _procedures.GetClient<DictionaryClient>().DictionaryAsync(request);
            // An answer with ErrorDetail is logged and ends in null like an exception, so Get
            // doesn't cache it.
            if (response.ErrorDetail is not { } error)
                return response.ToDictionaryDefinitionResponse(word);
            Log<DictionaryManager>.Error("{0} {1}", error.SubErrorCode, error.ErrorMessage);
        }
        catch (Exception e)
        {
            Log<DictionaryManager>.Error(e, nameof(FetchDefinitionGrpc));
        }
        return null;
    }

    private async Task<DictionaryDefinitionResponse?> FetchDefinitionLegacy(string word)
    {
        try
        {
            var request = new DictionaryDefinitionRequest(word, Leaderboard: TopScorer);
            return (await _service.FetchMinimalDefinition(request)).ResponseValue;
        }
        catch (Exception e)
        {
            Log<DictionaryManager>.Error(e, nameof(FetchDefinition));
            return null;
        }
    }

    /// <summary>
    /// Goes through the service whatever _useGrpc says.
    /// </summary>
    private async Task<DictionaryDefinitionResponse?> FetchWordRarities(string word)
    {
        await WhenInitialized;
        try
        {
            return (
                await _service.FetchSimilarWordRaritiesWithWord(new DictionaryWordRarityRequest(word))
            ).ResponseValue;
        }
        catch (Exception e)
        {
            Log<DictionaryManager>.Error(e, nameof(FetchWordRarities));
            return null;
        }
    }
}
