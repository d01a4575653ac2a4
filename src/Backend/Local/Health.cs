using System.Security.Cryptography;
using System.Text;

namespace Lexaloo.Backend;

/// <summary>Says that the back end is there, and proves that it is the one whose secret the client knows.</summary>
internal sealed class Health : IBackendFeature
{
    public void Map(Routes routes) => routes.Plain.Get("_local/health", Answer, open: true);

    public static string Proof(string secret, string challenge) =>
        Convert.ToHexStringLower(
            HMACSHA256.HashData(Encoding.UTF8.GetBytes(secret), Encoding.UTF8.GetBytes(challenge))
        );

    private static Reply Answer(Call call) =>
        Reply.With(
            new HealthReport(BackendBuild.Id, Proof(call.Options.Secret, call.Question.Query("challenge") ?? ""))
        );
}
