using Brisko.Core.JsonUtil;
using Brisko.Core.Net;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;

namespace Brisko.Plenk.Services.Storage;

public sealed class StorageService(ServiceClientBase serviceClient, ServicesSettings settings) : StorageServiceBase
{
    private const string Failed = "0.0";
    private const string NotModified = "1.1";

    private static readonly Dictionary<BlobType, string> PathWords = new()
    {
        [BlobType.Regular] = "blob",
        [BlobType.Append] = "appendBlob",
        [BlobType.Private] = "privateBlob",
        [BlobType.Increment] = "incBlob",
        [BlobType.PrivateIncrement] = "privateIncBlob",
    };

    private static readonly Dictionary<string, StorageError> ErrorsByReason = new()
    {
        ["No data."] = StorageError.DoesNotExist,
        ["Post save.Cannot create.Data present."] = StorageError.CasMismatch,
        ["Negative value is not allowed."] = StorageError.NegativeInitialValue,
    };

    public override async Task<Result<BlobData, StorageError>> GetBlob(
        BlobId blobId,
        BlobType type,
        Cas? ifCasDiffer = null
    )
    {
        var path = MakeUrl(blobId, type) + (ifCasDiffer is { } known ? $"?if-cas-differ={known}" : "");
        var answer = await serviceClient.RequestJson(path, WebMethod.Get);
        return GetResultData(answer, blobId, result =>
        {
            if (ifCasDiffer is { } cas && CollectionsUtil.GetString(result, "status_code") == NotModified)
                return new BlobData("", cas, IsBlobChanged: false);
            var data = CollectionsUtil.GetDictionaryOrDefault(result, "data");
            return new BlobData(CollectionsUtil.GetStringOrThrow(data, "blob"), GetCas(data));
        });
    }

    public override async Task<Result<Cas, StorageError>> SaveBlob(
        BlobId blobId,
        string blobData,
        Cas? cas,
        bool isPrivate,
        long? ttl = null,
        bool createOnNull = true
    )
    {
        var payload = new Dictionary<string, object?>
        {
            ["create-on-null"] = createOnNull ? "true" : "false",
            ["ttl"] = ttl ?? 0,
            ["value"] = blobData,
            ["cas"] = cas?.ToString() ?? "",
        };
        var answer = await serviceClient
            .RequestJson(
                MakeUrl(blobId, isPrivate ? BlobType.Private : BlobType.Regular),
                WebMethod.Put,
                new Dictionary<string, object?> { ["payload"] = payload }
            )
            .CallbackDisposeRequestOnSuccess();
        return GetResultData(answer, blobId, result => GetCas(CollectionsUtil.GetDictionaryOrDefault(result, "data")));
    }

    private string MakeUrl(BlobId blobId, BlobType type)
    {
        if (Uri.EscapeDataString(blobId.BlobName) != blobId.BlobName)
            Log<StorageService>.Warn(
                "Storage service does not support {0} strings containing characters from the URL-reserved set",
                "blobName"
            );
        return $"storage/v1/app/{settings.BriskoAppId}/{PathWords[type]}/{blobId.BlobName}/user/{blobId.UserId}";
    }

    /// <summary>The service explains its errors as it answers successes: in JSON, by blob and player.</summary>
    private static Result<T, StorageError> GetResultData<T>(
        ServiceClientResult<Dictionary<string, object?>> content,
        BlobId blobId,
        Func<Dictionary<string, object?>, T> onSuccess
    )
    {
        var json = content.IsSuccessful
            ? content.ResponseValue
            : Json.Deserialize(content.Response?.Text) as Dictionary<string, object?>;
        if (json == null)
            return Result<T, StorageError>.Error(
                StorageError.InternalError,
                "Response data was not JSON.",
                content.ErrorInfo
            );
        try
        {
            var blobs = CollectionsUtil.GetDictionaryOrThrow(json, "data")!;
            var players = CollectionsUtil.GetDictionaryOrThrow(blobs, blobId.BlobName)!;
            var result = CollectionsUtil.GetDictionaryOrThrow(players, blobId.UserId.ToString())!;
            if (CollectionsUtil.GetStringOrThrow(result, "status_code") != Failed)
                return Result<T, StorageError>.Success(onSuccess(result));

            var errorData = CollectionsUtil.GetDictionaryOrDefault(result, "error_data");
            var reason = CollectionsUtil.GetString(errorData, "reason");
            var error =
                CollectionsUtil.GetString(errorData, "deleteWithCas") == "Incorrect CAS"
                    ? StorageError.CasMismatch
                    : ErrorsByReason.GetValueOrDefault(reason ?? "", StorageError.Unknown);
            return Result<T, StorageError>.Error(error, reason);
        }
        catch (Exception e)
        {
            return Result<T, StorageError>.Error(
                StorageError.InternalError,
                "Could not deserialize standard storage response.",
                exception: e
            );
        }
    }

    private static Cas GetCas(Dictionary<string, object?> data) => new(CollectionsUtil.GetLongOrThrow(data, "cas"));
}
