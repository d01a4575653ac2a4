using Brisko.Core.JsonUtil;
using Brisko.Core.QLogger;
using Brisko.Plenk.Services.Common;

namespace Brisko.Plenk.Services.Identity;

/// <param name="Code">The service's own number; 1 when nothing was asked, 0 when there was no answer to read.</param>
/// <param name="Detail">What a challenge or a conflict is about, as JSON.</param>
public sealed record IdentityServiceError(
    int Code,
    IdentityServiceErrorCategory Category,
    string? Message,
    string? Detail = null
) : IdentityRecord
{
    public static IdentityServiceError? Parse(JsonReader? reader) =>
        RecordReader.Read(reader, json => new IdentityServiceError(
            json.Number("code"),
            ReadCategory(json.Text("category")),
            json.Text("message"),
            json.Value("detail") switch
            {
                null => null,
                string text => text,
                var value => Json.Serialize(value),
            }
        ));

    private protected override void Write(RecordWriter json) =>
        json.Put("code", Code)
            .Put(
                "category",
                IdentityServiceUtils.IdentityServiceErrors.FirstOrDefault(error => error.Value == Category).Key
                    ?? "unknown"
            )
            .Put("message", Message)
            .PutSecret("detail", Detail);

    private static IdentityServiceErrorCategory ReadCategory(string? text)
    {
        if (string.IsNullOrEmpty(text))
        {
            Log<IdentityServiceError>.Warn($"{(text == null ? "Missing" : "Empty")} IdentityServiceError category");
            return IdentityServiceErrorCategory.RequestParseException;
        }
        if (IdentityServiceUtils.IdentityServiceErrors.TryGetValue(text, out var category))
            return category;
        var gatewayError = TuxilErrorUtils.GetTuxilError(text);
        if (gatewayError == TuxilError.None)
            Log<IdentityServiceError>.Warn("Unmapped IdentityServiceError type: {0}", text);
        return IdentityServiceUtils.ToIdentityServiceError(gatewayError);
    }
}
