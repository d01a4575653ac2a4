namespace Brisko.ProtoDB;

/// <summary>A record of the configuration database.</summary>
public class ProtoData
{
    /// <summary>The key of the record; unique in its database across all types.</summary>
    public string Id { get; set; } = "";

    /// <summary>The id of the record that this one was cloned from.</summary>
    public string? CloneId { get; set; }

    /// <summary>Resolves ids of other records and builds derived values, after a load and after each override.</summary>
    public virtual void PostLoadFixup(IProtoDatabaseFixupMapper mapper) { }

    public override string ToString() => $"[{GetType().Name} : \"{Id}\" ({CloneId ?? "not cloned"})]";
}
