using Brisko.Core.JsonUtil;

namespace Brisko.Plenk.Services.Identity;

/// <param name="RequireVerification">Whether an e-mail is on its way that the player must answer.</param>
public sealed record InitEmailAuthResult(bool RequireVerification, VerificationMethod VerificationMethod)
    : IdentityRecord
{
    public static InitEmailAuthResult? Parse(JsonReader? reader) =>
        RecordReader.Read(reader, json => new InitEmailAuthResult(
            json.Flag("verification_required"),
            IdentityServiceUtils.ReadVerificationMethod(json, "method") ?? VerificationMethod.Code
        ));

    private protected override void Write(RecordWriter json) =>
        json.Put("verification_required", RequireVerification)
            .Put("method", IdentityServiceUtils.VerificationMethodToString(VerificationMethod));
}
