using Brisko.ObservableFramework;

namespace Brisko.ProtoDB;

/// <summary>The game's downloaded tuning and content definitions.</summary>
public interface IProtoDatabase
{
    IReadOnlyObservable<bool> IsLoaded { get; }

    /// <summary>Raised after overrides were applied.</summary>
    event EventHandler<ChangedEventArgs>? Changed;

    /// <summary>All records of a type by id; the same object until the content changes.</summary>
    IReadOnlyDictionary<string, T> GetDataByType<T>()
        where T : ProtoData;

    /// <summary>All records of a type by id, in a new dictionary of the caller's own.</summary>
    Dictionary<string, T> GetDataByTypeUncached<T>()
        where T : ProtoData;

    T? GetDataByTypeAndId<T>(string id)
        where T : ProtoData;

    ProtoSetting? GetSetting(string key);

    /// <summary>Rewrites fields of records as the player's experiments ask, in place of the overrides before.</summary>
    /// <param name="variants">The assignments by the names of their experiments.</param>
    void ApplyOverrides(IReadOnlyDictionary<string, object> variants);
}
