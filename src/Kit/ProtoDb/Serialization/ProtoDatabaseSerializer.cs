using Brisko.Core.Util;
using Brisko.ProtoSerializer;

namespace Brisko.ProtoDB;

/// <summary>Reads and writes the configuration database file: records of all types, each under its id.</summary>
/// <param name="recordTypes">Every class of records that the file may hold.</param>
public sealed class ProtoDatabaseSerializer(IEnumerable<Type> recordTypes)
{
    private const int MaxLength = 64 << 20;

    private readonly MessageSerializer _serializer = new(recordTypes);

    /// <summary>The record types that the kit itself knows.</summary>
    public static IReadOnlyList<Type> KitRecordTypes { get; } =
    [typeof(ProtoSetting), typeof(ProtoExvoExperiment), typeof(ProtoDataOverride)];

    /// <returns>The records by id. One of an unknown type is a bare <see cref="ProtoData"/>.</returns>
    /// <exception cref="IOException">The file is no such database, as a whole or at any place.</exception>
    public Dictionary<string, ProtoData> Deserialize(Stream stream)
    {
        var reader = new ProtoReader(stream.ReadToEnd(MaxLength));
        var file = (DatabaseFile)_serializer.Read(reader, typeof(DatabaseFile));
        var records = new Dictionary<string, ProtoData>(file.Data.Length);
        foreach (var entry in file.Data)
        {
            var record = entry.Record ?? new ProtoData();
            record.Id = entry.Id ?? throw new ProtoFormatException("A record has no id");
            if (!records.TryAdd(record.Id, record))
                throw new ProtoFormatException($"Two records have the id {record.Id}");
        }
        return records;
    }

    public void Serialize(Stream stream, IEnumerable<ProtoData> records)
    {
        var file = new DatabaseFile
        {
            Data = [.. records.Select(record => new Entry { Id = record.Id, Record = record })],
        };
        var writer = new ProtoWriter();
        _serializer.Write(writer, file, typeof(DatabaseFile));
        stream.Write(writer.WrittenBytes);
    }

    private sealed class DatabaseFile
    {
        [ProtoMember(1)]
        public Entry[] Data { get; set; } = [];
    }

    private sealed class Entry
    {
        [ProtoMember(1)]
        public string? Id { get; set; }

        [ProtoMember(2)]
        public ProtoData? Record { get; set; }
    }
}
