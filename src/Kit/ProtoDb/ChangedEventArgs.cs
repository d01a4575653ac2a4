namespace Brisko.ProtoDB;

public sealed class ChangedEventArgs(IReadOnlyDictionary<string, object> variantsDict) : EventArgs
{
    /// <summary>The assignments that were applied, by the names of their experiments.</summary>
    public IReadOnlyDictionary<string, object> VariantsDict { get; } = variantsDict;
}
