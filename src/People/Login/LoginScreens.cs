/*
 * Registers the managers behind the login screens and gives ModelRoot short names for them. The
 * factories get the root and fetch from it what each manager needs.
 */
using Brisko.Authentication;
using Brisko.Schedulers;

namespace Lexaloo.People;

public static class LoginScreens
{
    extension(ModelRoot root)
    {
        public AuthCodeUIManager AuthCodeUIManager => root.Get<AuthCodeUIManager>();
        public LoginUIManager LoginUIManager => root.Get<LoginUIManager>();
    }

    /// <summary>
    /// LoginUIManager takes some managers as functions, which are looked up only when called and
    /// not while it is built. GuestEmailRefresh comes as a function too, because its constructor
    /// already subscribes to events and may ask for a new address.
    /// </summary>
    public static ManagerTable AddLoginScreens(this ManagerTable table) =>
        table
            .AddEmails()
            .Add(root => new AuthCodeUIManager(
                root.Plenk.Get<AuthenticationFlowTracking>(),
                root.Plenk.Get<Scheduler>()
            ))
            .Add(root => new LoginUIManager(
                root.LoginManager,
                root.DialogManager,
                root.NavigationManager,
                root.AuthCodeUIManager,
                root.IrvoPostAuthManager,
                root.ExvoManager,
                root.UserManager,
                root.Find<ICustomerSupport>,
                root.Find<ICompliancePortal>,
                () => root.EconomyManager,
                () => root.ConfigManager,
                () =>
                    new GuestEmailRefresh(
                        root.LoginManager,
                        root.UserManager,
                        root.ConfigManager,
                        root.Plenk.Get<IProtoDatabase>().GetSetting("GuestEmailEnding")
                    ),
                root.IsOnline,
                root.DeepLinkManager
            ));
}
