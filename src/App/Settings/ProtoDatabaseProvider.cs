/*
 * Creates the settings database and fills it from the file shipped with the app.
 */
using Brisko.ProtoDB;

namespace Lexaloo.App;

public static class ProtoDatabaseProvider
{
    /// <summary>An empty database that can read the game's records.</summary>
    public static ProtoDatabase CreateProtoDatabase() =>
        new(new ProtoDatabaseSerializer(RecordTypes.All), new ExperimentOverrides());

    /// <summary>
    /// False if the file can't be opened or Load reports failure; using accepts the null file.
    /// </summary>
    public static bool LoadShipped(this ProtoDatabase database, IShippedFiles files)
    {
        using var file = files.Open(ShippedFiles.Database);
        return file is not null && database.Load(file, ShippedFiles.Database);
    }
}
