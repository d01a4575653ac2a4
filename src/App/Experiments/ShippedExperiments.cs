/*
 * Reads the shipped default variants from a JSON file into a dictionary keyed by experiment name.
 * A file that is missing, fails with an I/O error or holds malformed JSON gives a warning and an
 * empty dictionary, never null.
 */
using Brisko.Core.QLogger;
using Newtonsoft.Json;

namespace Lexaloo.App;

public static class ShippedExperiments
{
    /// <summary>The variants that everybody gets at first, by the names of their experiments.</summary>
    public static IReadOnlyDictionary<string, ExvoResult> Read(IShippedFiles files)
    {
        try
        {
            using var file = files.Open(ShippedFiles.Experiments);
            if (file is not null)
            {
                using var text = new StreamReader(file);
                // An empty file or a bare JSON null deserializes to null, hence the fallback.
                return JsonConvert.DeserializeObject<Dictionary<string, ExvoResult>>(text.ReadToEnd()) ?? [];
            }
            Log<ExvoResult>.Warn("Failed to load optimization defaults {0}", ShippedFiles.Experiments);
        }
        catch (Exception e) when (e is JsonException or IOException)
        {
            Log<ExvoResult>.Warn(e, "Failed to load optimization defaults {0}", ShippedFiles.Experiments);
        }
        return new Dictionary<string, ExvoResult>();
    }
}
