/*
 * Registers the factories of the age gate and terms managers in the root's table and gives
 * ModelRoot typed shortcuts to both. The terms factory itself uses such a shortcut to get the age
 * gate.
 */
namespace Lexaloo.People;

public static class TermsManagers
{
    extension(ModelRoot root)
    {
        public TOSUIManager TOSUIManager => root.Get<TOSUIManager>();
        public AgeGateManager AgeGateManager => root.Get<AgeGateManager>();
    }

    public static ManagerTable AddTerms(this ManagerTable table) =>
        table
            .Add(root => new AgeGateManager(root.ExvoManager, root.DialogManager))
            .Add(root => new TOSUIManager(
                root.DialogManager,
                root.UserManager,
                root.Plenk.Get<IUserService>(),
                root.AgeGateManager,
                root.IsOnline
            ));
}
