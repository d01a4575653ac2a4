/*
 * Registers ExvoManager and IRAManager in a ManagerTable and lets ModelRoot reach them as
 * properties. IRAManager is built from the ExvoManager of the same root.
 */
using Brisko.Core.Platform;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.EXVO;
using Brisko.ProtoDB;
using Lexaloo.App;

namespace Lexaloo.Game;

public static class ExvoManagers
{
    extension(ModelRoot root)
    {
        public ExvoManager ExvoManager => root.Get<ExvoManager>();
        public IRAManager IRAManager => root.Get<IRAManager>();
    }

    /// <summary>
    /// The Facebook check is passed as a function, so LoginManager is looked up when attributes
    /// need it and not while ExvoManager is built; without a LoginManager it gives false.
    /// </summary>
    public static void AddExperiments(this ManagerTable table) =>
        table
            .Add(static root => new ExvoManager(
                root.Plenk.Get<AppInfo>(),
                root.Plenk.Get<IShippedFiles>(),
                root.Plenk.Get<EXVOServiceBase>(),
                root.Plenk.Get<HqxExvoService>(),
                root.Plenk.Get<ServiceClientBase>(),
                new ExvoAttributes(root.Plenk.Get<AppInfo>(), root.Plenk.Get<DeviceInfoBase>(), () =>
                    root.Find<LoginManager>()?.IsLoggedInToFacebook == true
                ),
                root.DeepLinkManager,
                root.ConfigManager,
                root.Plenk.Get<IProtoDatabase>(),
                root.IsOnline
            ))
            .Add(static root => new IRAManager(root.ExvoManager));
}
