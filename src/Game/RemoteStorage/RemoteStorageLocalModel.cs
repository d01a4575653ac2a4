using Brisko.Core.Util;

namespace Lexaloo.Game;

/// <summary>The document as this device has it.</summary>
public sealed class RemoteStorageLocalModel
{
    /// <summary>Of the back end's document that this one agrees with but for the changes since; none without one.</summary>
    public Cas? Cas { get; set; }

    /// <summary>How often something was changed here.</summary>
    public long Changes { get; set; }

    /// <summary>How many of the changes the back end has.</summary>
    public long SavedChanges { get; set; }

    /// <summary>By their names, at which change each section was changed last.</summary>
    public Dictionary<string, long> LastChanges { get; set; } = [];

    /// <summary>Whether something was changed before this device had any document. What the back end's says counts more.</summary>
    public bool HasEarlyChanges { get; set; }

    public RemoteStorageModel Model { get; } = new();
}
