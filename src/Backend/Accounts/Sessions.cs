using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>Lets an account into the game.</summary>
internal sealed class Sessions : IBackendFeature
{
    public void Map(Routes routes) => routes.Hqx.Post("sessions/create", Create);

    private static Reply Create(Call call) =>
        Reply.With(new UserResponse { Id = call.Player, BriskoAccountId = Accounts.PidOf(call.Player) });
}
