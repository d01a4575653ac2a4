using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.ObservableFramework;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Json.Converters;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Common.Json;

/// <summary>
/// How the app reads and writes JSON. A member that can't be read or written is logged and left out; nothing is thrown.
/// </summary>
public static class LexaJsonSerializer
{
    /// <summary>The app's own value types, generic ones for all of their arguments, and their converters.</summary>
    private static readonly Dictionary<Type, Type> ResponseConverters = new()
    {
        [typeof(StringEnum<>)] = typeof(StringEnumConverter<>),
        [typeof(Pid)] = typeof(PidConverter),
        [typeof(GuildId)] = typeof(GuildIdConverter),
        [typeof(HqxId)] = typeof(HqxIdConverter),
    };

    private static readonly Dictionary<Type, Type> ModelConverters = new(ResponseConverters)
    {
        [typeof(Observable<>)] = typeof(ObservableJsonConverter<>),
        [typeof(Cas)] = typeof(CasConverter),
    };

    /// <summary>For documents that the app keeps elsewhere, and for configurations.</summary>
    public static JsonSerializerSettings Settings { get; } = Create(new LexaJsonContractResolver(ModelConverters));

    private static JsonSerializerSettings MergeSettings { get; } =
        Create(new LexaJsonContractResolver(ModelConverters, emptiesCollections: false));

    /// <summary>For models on the device, without what a new model holds anyway.</summary>
    public static JsonSerializerSettings LocalStorageSettings { get; } =
        Create(new LocalStorageContractResolver(ModelConverters), DefaultValueHandling.Ignore);

    /// <summary>For what the back end sends.</summary>
    public static JsonSerializerSettings ServerResponseSettings { get; } =
        Create(new LexaJsonContractResolver(ResponseConverters));

    /// <summary>For alphabets, whose unknown members are logged too.</summary>
    public static JsonSerializerSettings LocDictionarySettings { get; } =
        new JsonSerializerSettings { MissingMemberHandling = MissingMemberHandling.Error }.HandleSerializationErrors();

    /// <summary>
    /// Fills a new model, whose collections then hold what the text says and nothing else. A damaged text leaves the
    /// model as it is.
    /// </summary>
    /// <returns>Whether the text is whole. Members that can't be read are logged and left out.</returns>
    public static bool TryFill(object newModel, string text, JsonSerializerSettings settings) =>
        TryPopulate(newModel, text, settings);

    /// <summary>As <see cref="TryFill"/> with <see cref="Settings"/>, but adds to the collections of a model in use.</summary>
    public static bool TryMerge(object livingModel, string text) => TryPopulate(livingModel, text, MergeSettings);

    /// <summary>Reads what the back end sent. A text that isn't whole throws a <see cref="JsonException"/>.</summary>
    public static T? ReadResponse<T>(string text)
    {
        CheckIsWhole(text);
        return JsonConvert.DeserializeObject<T>(text, ServerResponseSettings);
    }

    private static bool TryPopulate(object model, string text, JsonSerializerSettings settings)
    {
        try
        {
            CheckIsWhole(text);
            using var reader = new TokenReader(ReaderOf(text));
            JsonSerializer.Create(settings).Populate(reader, model);
            return true;
        }
        catch (JsonException e)
        {
            Log<LexaJsonContractResolver>.Error(e, "A text can't be read into {0}.", model.GetType().Name);
            return false;
        }
    }

    /// <summary>Before anything is filled: what is cut off would else pass for one more odd member.</summary>
    private static void CheckIsWhole(string text)
    {
        using var reader = ReaderOf(text);
        while (reader.Read()) { }
        if (reader.Depth > 0)
            throw new JsonReaderException("The text ends too early.");
    }

    private static JsonTextReader ReaderOf(string text) =>
        new(new StringReader(text)) { DateParseHandling = DateParseHandling.None };

    private static JsonSerializerSettings Create(
        IContractResolver resolver,
        DefaultValueHandling defaultValues = DefaultValueHandling.Include
    ) =>
        new JsonSerializerSettings
        {
            ContractResolver = resolver,
            DefaultValueHandling = defaultValues,
            // A text that looks like a date stays as it is.
            DateParseHandling = DateParseHandling.None,
        }.HandleSerializationErrors();
}
