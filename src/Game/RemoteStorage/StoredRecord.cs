using Lexaloo.Common.Observables;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Game;

/// <summary>A part of what follows a player from device to device.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy))]
public abstract class StoredRecord : NestedSelfObservable;
