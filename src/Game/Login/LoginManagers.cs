/*
 * Adds an Outbox and the LoginManager to a manager table, each through a factory that takes its
 * services from the root when it runs. What waits to be sent, the title screen, the running game
 * and the experiments are passed as functions instead, looked up at each call, so LoginManager can
 * be built before they exist.
 */
using Brisko.Authentication;
using Brisko.Plenk.Services.Protection;
using Lexaloo.App;

namespace Lexaloo.Game;

public static class LoginManagers
{
    extension(ModelRoot root)
    {
        public LoginManager LoginManager => root.Get<LoginManager>();

        // Comes from Plenk's own container, not from the root's managers; the LoginManager factory
        // below takes its session through this.
        public PlenkSession PlenkSession => root.Plenk.Get<PlenkSession>();
    }

    /// <param name="facebook">None where there is no social network.</param>
    public static ManagerTable AddLogin(this ManagerTable table, FacebookWrapperBase? facebook = null) =>
        table
            .Add(static root => new Outbox(
                root.Plenk.Get<IQSRService>(),
                root.Plenk.Get<NetworkCallCoordinator>(),
                root.Plenk.Get<ProtectedText>(),
                root.IsOnline
            ))
            .Add(root => new LoginManager(
                root.PlenkSession,
                root.Plenk.Get<AuthenticationFlowBase>(),
                root.Plenk.Get<AuthenticationFlowTracking>(),
                root.Plenk.Get<AccountStoreBase>(),
                root.Plenk.Get<ISessionService>(),
                root.Plenk.Get<IUserService>(),
                root.Plenk.Get<LoginRecovery>(),
                root.Plenk.Get<QSRService>(),
                facebook,
                root.ConfigManager,
                () => root.Managers.OfType<IWaitingToSend>(),
                root.Find<ITitleScreen>,
                root.Find<IRunningGame>,
                root.Find<ExvoManager>
            ));
}
