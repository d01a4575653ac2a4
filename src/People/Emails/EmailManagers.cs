/*
 * Registers the managers that deal with e-mail and gives ModelRoot a property for each. AddEmails
 * adds a factory per manager, which takes what it needs from the root or from Plenk, and the
 * properties look the managers up by type.
 */
using Brisko.Authentication;
using Brisko.Plenk.Services.Messaging;

namespace Lexaloo.People;

public static class EmailManagers
{
    extension(ModelRoot root)
    {
        public IrvoPostAuthManager IrvoPostAuthManager => root.Get<IrvoPostAuthManager>();
        public IrvoPostAuthUIManager IrvoPostAuthUIManager => root.Get<IrvoPostAuthUIManager>();
        public EmailOptInUIManager EmailOptInUIManager => root.Get<EmailOptInUIManager>();
    }

    /// <summary>
    /// The factory of IrvoPostAuthUIManager reads IrvoPostAuthManager through the property above,
    /// so the first can't be registered without the second.
    /// </summary>
    public static ManagerTable AddEmails(this ManagerTable table) =>
        table
            .Add(root => new IrvoPostAuthManager(
                root.Plenk.Get<AuthenticationFlowBase>(),
                root.Plenk.Get<AccountStoreBase>(),
                root.ExvoManager,
                root.Plenk.Get<IUserService>()
            ))
            .Add(root => new IrvoPostAuthUIManager(
                root.NavigationManager,
                root.DialogManager,
                root.AuthCodeUIManager,
                root.IrvoPostAuthManager
            ))
            .Add(root => new EmailOptInUIManager(
                root.ExvoManager,
                root.Plenk.Get<MessagingServiceBase>(),
                root.UserManager,
                root.DialogManager
            ));
}
