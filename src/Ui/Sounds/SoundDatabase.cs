/*
 * Finds sounds as ProtoSound rows by their id, and pairs them with a SoundConfig of default
 * values.
 */
using Brisko.ProtoDB;
using Lexaloo.App;

namespace Lexaloo.Ui;

/// <summary>The sounds that rows describe.</summary>
public sealed class SoundDatabase(IProtoDatabase protoDatabase) : ISoundDatabase
{
    public SoundConfig Config { get; } = new();

    public ISoundData? Get(string id) => protoDatabase.GetDataByTypeAndId<ProtoSound>(id);
}
