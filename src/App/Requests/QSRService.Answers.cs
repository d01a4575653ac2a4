using System.Globalization;
using Brisko.Core.Net;
using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Tasks;
using Lexaloo.Common.Time;
using Lexaloo.Wire;

namespace Lexaloo.App;

// How answers become records.
public sealed partial class QSRService
{
    private const int NotModified = 304;

    private async Task<ServiceClientResult<T>> Read<T>(ServiceClientResult<string> answer, QSRRequest request)
    {
        var isNotModified = answer.Response?.Status == NotModified;
        if (answer.Response?.Bytes is null or [] && string.IsNullOrWhiteSpace(answer.ResponseValue))
        {
            // A message in which nothing is set has no bytes.
            var nothing = ServiceClientUtils.IsMessage<T>() && !isNotModified ? Activator.CreateInstance<T>() : default;
            return new ServiceClientResult<T>(nothing!, answer.Request, answer.Response);
        }

        var isProtobuf = ServiceClientUtils.IsProtobufEncoded(answer.Response);
        using var measured = telemetry.StartNetworkResponseMetadataTelemetry(request.RequestId, isProtobuf);
        T? value = default;
        Exception? failure = null;
        try
        {
            // No frame may wait until a large answer is read.
            value = await Aside.Run(() => ServiceClientUtils.ReadAnswer<T>(answer.Response!));
        }
        catch (Exception e)
        {
            failure = e;
        }
        // The next frame may be long in coming.
        measured.Stop();
        await TaskUtil.Delay(TimeSpan.Zero, client.Settings.ThreadDispatcher);
        measured.LogResult(answer);

        if (value is not null || failure is null && (isNotModified || typeof(T) == typeof(EmptyResponse)))
            return new ServiceClientResult<T>(value!, answer.Request, answer.Response);
        Log<QSRService>.Error(
            failure,
            "Could Not Deserialize Response for endpoint: {0} encoded as {1}",
            GetPathForMethod(request),
            isProtobuf ? "Protobuf" : "JSON"
        );
        return new ServiceClientResult<T>(
            TransportError.CouldNotDeserializeResponse,
            answer.Request,
            answer.Response,
            ""
        );
    }

    private static void ParseServerDate(IWebResponse? response)
    {
        if (!TimeUtils.ShouldRevalidateClientServerOffset || response?.GetHeader("date") is not { } text)
            return;
        const DateTimeStyles utc = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;
        // The device's own clock may be wrong by years, the back end's can't.
        if (DateTime.TryParse(text, CultureInfo.InvariantCulture, utc, out var date) && date.Year is > 2020 and < 2100)
            TimeUtils.ProcessServerDate(date);
        else
            Log<QSRService>.Error("Received invalid date from server {0}", text);
    }
}
