using Brisko.Core.JsonUtil;
using Brisko.Core.Net;
using Brisko.Core.QLogger;
using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Common;

/// <summary>The envelope in which some services answer: with data after a success, with error data otherwise.</summary>
public sealed record BriskoServiceResponse<TData, TErrorData>(
    int HttpCode,
    int StatusCode,
    Either<TData, TErrorData> Result
)
{
    /// <summary>A parser gets null when its part is missing.</summary>
    /// <returns>Null for null.</returns>
    public static BriskoServiceResponse<TData, TErrorData>? Parse(
        JsonReader reader,
        Func<JsonReader?, TData> parseData,
        Func<JsonReader?, TErrorData> parseError
    )
    {
        if (!reader.ReadObjectStart())
            return null;

        var httpCode = 0;
        var statusCode = 0;
        JsonReader? data = null;
        JsonReader? errorData = null;
        while (reader.ReadKey() is { } key)
        {
            if (key == "http_code")
                httpCode = reader.ReadInt() ?? httpCode;
            else if (key == "status_code")
                statusCode = reader.ReadInt() ?? statusCode;
            else if (key == "data")
                data = Skip(reader);
            else if (key == "error_data")
                errorData = Skip(reader);
            else if (key == "success")
                reader.IgnoreObject();
            else
                Log<BriskoServiceResponse<TData, TErrorData>>.Info(
                    "Unknown key '{0}' in parsing BriskoServiceResponse with value '{1}'",
                    key.ToString(),
                    Secrets.Hide(key.ToString(), reader.ReadObject())
                );
        }
        var isSuccess = httpCode is >= 200 and <= 299;
        return new(
            httpCode,
            statusCode,
            isSuccess
                ? Either<TData, TErrorData>.Left(parseData(data))
                : Either<TData, TErrorData>.Right(parseError(errorData))
        );
    }

    /// <summary>Goes past a value and hands back a reader that stands before it.</summary>
    private static JsonReader Skip(JsonReader reader)
    {
        var value = new JsonReader(reader);
        reader.IgnoreObject();
        return value;
    }
}
