/*
 * Registers what the home screen needs and brings an app to the point where the games list is
 * visible. Open adds a config whose sole tab is the games tab, starts the app and launches it
 * cold. It shows the root of the UI once the home layout is initialised.
 */
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Common.Events;
using Lexaloo.Goals;
using Lexaloo.Home;
using Lexaloo.People;
using Lexaloo.Ui;

namespace Lexaloo.Tests.Home;

internal static class HomeScreen
{
    /// <summary>With all to which players go from there.</summary>
    public static ManagerTable AddHomeScreen(this ManagerTable table) =>
        table
            .AddAllBelowFeatures()
            .AddFeaturesBeside<UserViewModel>()
            .AddFeaturesBeside<GameboardViewModel>()
            .AddFeaturesBeside<PersonalGoalsListUIManager>()
            .AddHome()
            .AddGamesList();

    /// <summary>Has a new guest see the games list.</summary>
    public static void Open(TestApp app)
    {
        app.AddRows(
            new ProtoHomeTabConfig
            {
                Id = "Tabs",
                TabIds = ["GamesHomeTab"],
                TabNames = ["Games"],
                Priority = 100,
            }
        );
        // Both are asked for before Play, so they exist when the launch begins.
        _ = app.Get<ExternalAssetManager>();
        _ = app.Get<GamesListManager>();
        app.Play();
        GameEventBus.Instance.Dispatch(new ColdLaunchEvent());
        app.Until(() => app.Get<NavigationManager>().HomeLayoutController.Value?.IsInitialized.Value == true);
        app.ShowUIRoot();
    }
}
