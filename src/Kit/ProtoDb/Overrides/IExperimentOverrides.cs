namespace Brisko.ProtoDB;

/// <summary>Applies the overrides that a database holds to its other records. Belongs to one database.</summary>
public interface IExperimentOverrides
{
    IProtoDatabase? ProtoDB { get; set; }

    /// <summary>Whether values are kept so that the next application can put them back.</summary>
    bool TrackOriginalValues { set; }

    /// <returns>The changed records by id, with those that have their earlier values again.</returns>
    IReadOnlyDictionary<string, ProtoData> Apply(IReadOnlyDictionary<string, object> variants);

    /// <summary>Forgets the kept values without putting them back.</summary>
    void Clear();
}
