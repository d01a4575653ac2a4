using System.Numerics;
using Lexaloo.People;
using Lexaloo.Store;

namespace Lexaloo.Home;

internal static class CarouselSamples
{
    [Sample]
    public static async Task WordOfTheDay(ModelRoot root)
    {
        await GamesListSamples.LogIn(root);
        await root.WotdManager.FetchDefinitionIfNeeded();
        PanelScreen
            .Show(Content.Load<SceneObject>("home/WotdCard").WaitInPlace()!)
            .Get<WotdCarouselCellViewModel>()!
            .Initialize(new FeatureCarouselSectionData(FeatureCarouselSection.WOTD, 0));
    }

    [Sample]
    public static async Task Scene(ModelRoot root)
    {
        await GamesListSamples.LogIn(root);
        PanelScreen
            .Show(Content.Load<SceneObject>("home/SceneCard").WaitInPlace()!)
            .Get<WatchToEarnFeatureCarouselSectionViewModel>()!
            .Initialize(new FeatureCarouselSectionData(FeatureCarouselSection.WatchToEarn, 0));
    }

    /// <summary>Above the games, in the store and among friends, among suggested players, and in the settings.</summary>
    [Sample]
    public static void Connect(ModelRoot root)
    {
        // The cards ask for it.
        _ = root.IncentivizedFBConnectUIManager;
        var above = PanelScreen.Show(Content.Load<SceneObject>("home/ConnectCard").WaitInPlace()!);
        above
            .Get<IncentivizedFBConnectSectionViewModel>()!
            .Initialize(new FeatureCarouselSectionData(FeatureCarouselSection.IncentivizedFbConnect, 0));
        Add("people/FriendsConnectCard", 120).Get<IncentivizedFBConnectStoreViewModel>()!.Initialize();
        Add("home/DiscoverCard", 270).Get<DiscoverCardViewModel>()!.Initialize(DiscoverCandidate.FacebookConnect, 0);
        var row = root.Plenk.Get<IProtoDatabase>().GetDataByTypeAndId<ProtoSettingsCell>("FacebookCellCell")!;
        Add("people/SettingsFacebookCell", 385)
            .Get<SettingsFacebookButtonCellViewModel>()!
            .Initialize(row, 0, new SettingsSectionModel(SettingsListSectionType.Account, [row]));

        SceneObject Add(string template, float below)
        {
            var added = Content.Load<SceneObject>(template).WaitInPlace()!.Clone(above.Parent);
            added.Place.LocalPosition -= new Vector3(0, below, 0);
            return added;
        }
    }
}
