using Brisko.Authentication;
using Brisko.Schedulers;
using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.People;

public static class LoginScreens
{
    extension(ModelRoot root)
    {
        public AuthCodeUIManager AuthCodeUIManager => root.Get<AuthCodeUIManager>();
        public LoginUIManager LoginUIManager => root.Get<LoginUIManager>();
    }

    public static ManagerTable AddLoginScreens(this ManagerTable table) =>
        table
            .Add(root => new AuthCodeUIManager(
                root.Plenk.Get<AuthenticationFlowTracking>(),
                root.Plenk.Get<Scheduler>()
            ))
            .Add(root => new LoginUIManager(
                root.LoginManager,
                root.DialogManager,
                root.NavigationManager,
                root.AuthCodeUIManager
            ));
}
