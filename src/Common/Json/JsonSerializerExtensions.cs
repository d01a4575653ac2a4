using Brisko.Core.QLogger;
using Newtonsoft.Json;
using ErrorEventArgs = Newtonsoft.Json.Serialization.ErrorEventArgs;

namespace Lexaloo.Common.Json;

public static class JsonSerializerExtensions
{
    /// <summary>Makes the settings log whatever fails and go on with the rest of the document.</summary>
    public static JsonSerializerSettings HandleSerializationErrors(this JsonSerializerSettings settings)
    {
        settings.Error = HandleError;
        return settings;
    }

    private static void HandleError(object? sender, ErrorEventArgs e)
    {
        var failure = e.ErrorContext;
        Log<LexaJsonContractResolver>.ErrorParams(
            failure.Error,
            "Failed to serialize {0} [{1}] from {2}: {3}",
            failure.Member,
            failure.Path,
            failure.OriginalObject,
            failure.Error.Message
        );
        failure.Handled = true;
    }
}
