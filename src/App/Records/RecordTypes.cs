using Brisko.Core.QLogger;
using Brisko.ProtoDB;
using Lexaloo.Common.Configuration;

namespace Lexaloo.App;

public static class RecordTypes
{
    /// <summary>Every class of records that the configuration database may hold.</summary>
    public static IReadOnlyList<Type> All { get; } =
    [
        .. ProtoDatabaseSerializer.KitRecordTypes,
        typeof(ProtoCountryInfo),
        typeof(ProtoStateInfo),
        .. typeof(RecordTypes).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(ProtoData))),
    ];

    /// <summary>As many records as there are ids, with a gap where one is missing.</summary>
    public static T?[] GetAll<T>(this IProtoDatabase database, string[] ids)
        where T : ProtoData => Array.ConvertAll(ids, id =>
        {
            var record = database.GetDataByTypeAndId<T>(id);
            if (record is null)
                Log<IProtoDatabase>.Error("Invalid {0}.Id: {1}", typeof(T).Name, id);
            return record;
        });
}
