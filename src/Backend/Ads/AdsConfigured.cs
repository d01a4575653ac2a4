using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>A client is about to learn who runs its ads, and how. Features put in what only they know.</summary>
internal sealed record AdsConfigured(JObject Answer);
