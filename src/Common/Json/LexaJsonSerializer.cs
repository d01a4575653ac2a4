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

    /// <summary>For models on the device, without what a new model holds anyway.</summary>
    public static JsonSerializerSettings LocalStorageSettings { get; } =
        Create(new LocalStorageContractResolver(ModelConverters), DefaultValueHandling.Ignore);

    /// <summary>For what the back end sends.</summary>
    public static JsonSerializerSettings ServerResponseSettings { get; } =
        Create(new LexaJsonContractResolver(ResponseConverters));

    /// <summary>For alphabets, whose unknown members are logged too.</summary>
    public static JsonSerializerSettings LocDictionarySettings { get; } =
        new JsonSerializerSettings { MissingMemberHandling = MissingMemberHandling.Error }.HandleSerializationErrors();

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
