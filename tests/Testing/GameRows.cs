using Brisko.ProtoDB;
using Lexaloo.App;

namespace Lexaloo.Tests;

/// <summary>The rows of the whole game. Each app gets its own, since experiments change them.</summary>
internal static class GameRows
{
    private static readonly ProtoDatabaseSerializer Serializer = new(RecordTypes.All);
    private static readonly Lazy<byte[]> Packed = new(Pack);

    public static IEnumerable<ProtoData> Make() => Serializer.Deserialize(new MemoryStream(Packed.Value)).Values;

    private static byte[] Pack()
    {
        using var file = new MemoryStream();
        Serializer.Serialize(file, new RowPacker(Path.Combine(Repository.Root, "assets", "rows")).Records);
        return file.ToArray();
    }
}
