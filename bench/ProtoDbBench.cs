/*
 * Times how a file of settings is loaded into a ProtoDatabase and how one of them is read. Run
 * writes 10,000 made-up settings to a temporary file with the serializer that the database reads
 * with, and the reading case relies on what the loading case left in the database.
 */
using System.Globalization;
using Brisko.ProtoDB;

namespace Lexaloo.Bench;

public static class ProtoDbBench
{
    public static void Run()
    {
        var serializer = new ProtoDatabaseSerializer(ProtoDatabaseSerializer.KitRecordTypes);
        var path = Path.GetTempFileName();
        try
        {
            using (var file = File.Create(path))
                serializer.Serialize(file, Settings(10_000));
            var database = new ProtoDatabase(serializer);
            Measure.Case("protodb: load 10,000 settings", () =>
            {
                // Each repetition starts empty, so that it doesn't load the ids on top of
                // themselves.
                database.Clear();
                database.LoadFile(path);
            });
            Measure.Case("protodb: read a setting", () => database.GetSetting("feature_5000_coins"));
        }
        finally
        {
            File.Delete(path);
        }
    }

    private static IEnumerable<ProtoSetting> Settings(int count) =>
        Enumerable
            .Range(0, count)
            .Select(i => new ProtoSetting
            {
                Id = $"feature_{i}_coins",
                StringValue = i.ToString(CultureInfo.InvariantCulture),
                Comment = "What a player gets for the first win of the day",
            });
}
