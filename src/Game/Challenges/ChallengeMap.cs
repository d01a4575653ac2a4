using Brisko.ObservableFramework;
using Newtonsoft.Json;

namespace Lexaloo.Game;

/// <summary>By their ids.</summary>
[JsonConverter(typeof(ChallengeMapConverter))]
public sealed class ChallengeMap : ObservableDictionary<int, ChallengeModel>;
