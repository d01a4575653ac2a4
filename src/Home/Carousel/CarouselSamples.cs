using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Home;

internal static class CarouselSamples
{
    /// <summary>Above the games, and in the store.</summary>
    [Sample]
    public static void Connect(ModelRoot root)
    {
        // The cards ask for it.
        _ = root.IncentivizedFBConnectUIManager;
        var above = PanelScreen.Show(Content.Load<SceneObject>("home/ConnectCard").WaitInPlace()!);
        above
            .Get<IncentivizedFBConnectSectionViewModel>()!
            .Initialize(new FeatureCarouselSectionData(FeatureCarouselSection.IncentivizedFbConnect, 0));
        var store = Content.Load<SceneObject>("store/ConnectCard").WaitInPlace()!.Clone(above.Parent);
        store.Place.LocalPosition -= new System.Numerics.Vector3(0, 120, 0);
        store.Get<IncentivizedFBConnectStoreViewModel>()!.Initialize();
    }
}
