/*
 * Reads a JSON array of patch operations with one JsonReader, which JsonPatchOperation.Parse moves
 * past one element at a time.
 */
namespace Brisko.Core.JsonUtil;

public static class JsonPatchOperationUtil
{
    /// <summary>Reads a whole patch; null for null.</summary>
    public static List<JsonPatchOperation?>? Parse(string jsonStr)
    {
        var reader = new JsonReader(jsonStr);
        if (!reader.ReadArrayStart())
            return null;
        var operations = new List<JsonPatchOperation?>();
        // A null element stays in the list as null, so indexes match those of the array.
        for (var more = reader.ReadArrayInitial(); more; more = reader.ReadArrayNext())
            operations.Add(JsonPatchOperation.Parse(reader));
        return operations;
    }
}
