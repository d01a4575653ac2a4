namespace Lexaloo.Backend;

/// <summary>Nobody writes to players about the game, so nobody has to agree to it.</summary>
internal sealed class Newsletter : IBackendFeature
{
    public void Map(Routes routes)
    {
        routes.Kit.Post("messaging/v1/app/{app}/channel/email/consent", Answer);
        routes.Kit.Post("messaging/v1/app/{app}/channel/email/consent_v2", Answer);
    }

    private static Reply Answer(Call call) => Reply.With(new { ask_consent = false, ask_double_consent = false });
}
