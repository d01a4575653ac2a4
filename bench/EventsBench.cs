/*
 * Times the opening of the events tab and of the tower from it, counts the frames drawn while the
 * tab rests, and then times the tower's frames in a second app. The first app is disposed before
 * the second starts.
 */
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Events;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Bench;

/// <summary>How soon the tab of events and the tower open, and what their frames take.</summary>
internal static class EventsBench
{
    public static void Run()
    {
        using (var tab = new DrawnApp("TowerSamples/Card"))
        {
            // The sample's own panel has to go, so that the wait below ends with the newly opened
            // one.
            tab.Stage.Find("EventsPanel")!.Destroy();
            tab.PrintTime("events: the tab opens", () => ShowTab(tab.Root), () => tab.Has("TowerEventCard_01"));
            tab.PrintRest("events: the tab");
            tab.PrintTime(
                "events: from the tap to the tower",
                () => tab.Root.DialogManager.SpawnDialogWithData<DedidAdozavScreenViewModel>(),
                () => tab.Has("TowerScreen")
            );
        }
        using var climb = new DrawnApp("TowerSamples/Climb");
        climb.PrintFrames("events: the tower", seconds: 10);
    }

    /// <summary>
    /// Showing only creates the panel; its view model gets its content from the tab's entry in the
    /// proto database.
    /// </summary>
    private static void ShowTab(ModelRoot root) =>
        PanelScreen
            .Show(Content.Load<SceneObject>("events/EventsPanel").WaitInPlace()!)
            .Get<EventsScreenViewModel>()!
            .Initialize(root.Plenk.Get<IProtoDatabase>().GetDataByTypeAndId<ProtoHomeTab>("EventsHomeTab"));
}
