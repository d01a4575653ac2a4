namespace Brisko.ProtoDB;

/// <summary>What a record may ask the database while its references are resolved.</summary>
public interface IProtoDatabaseFixupMapper
{
    /// <param name="usedById">The id of the record that asks, so that it can be fixed up again when the other changes.</param>
    T? GetDataByTypeAndId<T>(string id, string? usedById)
        where T : ProtoData;
}
