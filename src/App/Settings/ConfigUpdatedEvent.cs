using Brisko.EventBus.Interfaces;
using Lexaloo.Wire;

namespace Lexaloo.App;

/// <summary>The back end's document has come.</summary>
/// <param name="ManifestHashes">Which content is the latest.</param>
public sealed record ConfigUpdatedEvent(ConfigModel Configuration, ManifestHashesCollection ManifestHashes) : IEvent;
