/*
 * Registers the four popup managers in the manager table and gives ModelRoot a property for each.
 * The factories take what they need from the root, so PopupManager and PopupEventsConfigManager
 * reach PopupEventsManager through these same properties.
 */
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Ui;

public static class PopupManagers
{
    extension(ModelRoot root)
    {
        public PopupManager PopupManager => root.Get<PopupManager>();
        public PopupEventsConfigManager PopupEventsConfigManager => root.Get<PopupEventsConfigManager>();
        public PopupEventsManager PopupEventsManager => root.Get<PopupEventsManager>();
        public PopupEventsTriggersManager PopupEventsTriggersManager => root.Get<PopupEventsTriggersManager>();
    }

    /// <summary>
    /// PopupEventsManager gets navigation and the popup sources as functions, not values. It calls
    /// them at each use, so it copes with a NavigationManager that isn't there yet, and a manager
    /// takes part with its popups just by being in root.Managers as an IPopupSource.
    /// </summary>
    public static ManagerTable AddPopups(this ManagerTable table) =>
        table
            .Add(static root => new PopupManager(root.DialogManager, root.DeepLinkManager))
            .Add(static root => new PopupEventsConfigManager(
                root.ExvoManager,
                root.Plenk.Get<HttpService>(),
                root.Plenk.Get<IProtoDatabase>()
            ))
            .Add(root => new PopupEventsManager(
                root.PopupEventsConfigManager,
                root.ExvoManager,
                root.GamesManager,
                root.UserManager,
                root.DialogManager,
                root.PopupManager,
                root.ActiveTooltipManager,
                root.LoginManager,
                root.ConfigManager,
                root.GameboardManager,
                root.FeatureProgressionManager,
                root.RemoteStorageManager,
                root.Find<NavigationManager>,
                () => root.Managers.OfType<IPopupSource>()
            ))
            .Add(static root => new PopupEventsTriggersManager(
                root.UserManager,
                root.GamesManager,
                root.DeepLinkManager
            ));
}
