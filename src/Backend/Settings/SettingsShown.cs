using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>The settings are about to be sent. Features put in what only the back end knows.</summary>
internal sealed record SettingsShown(JObject Document);
