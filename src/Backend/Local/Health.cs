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

    /// <summary>Shows that a client knows the secret too. A challenge, which anybody may set, never has the same answer.</summary>
    public static string ProofOfClient(string secret, long client) =>
        Convert.ToHexStringLower(HMACSHA512.HashData(Encoding.UTF8.GetBytes(secret), BitConverter.GetBytes(client)));

    private static Reply Answer(Call call)
    {
        if (
            call.Question.QueryNumber("client") is { } client and > 0 and <= int.MaxValue
            && call.Question.Query("proof") == ProofOfClient(call.Options.Secret, client)
        )
            call.Options.ClientSeen((int)client);
        var proof = Proof(call.Options.Secret, call.Question.Query("challenge") ?? "");
        return Reply.With(new HealthReport(BackendBuild.Id, Environment.ProcessId, proof));
    }
}
