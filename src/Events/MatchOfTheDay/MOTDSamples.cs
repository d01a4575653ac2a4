namespace Lexaloo.Events;

internal static class MOTDSamples
{
    [Sample]
    public static async Task Dialog(ModelRoot root)
    {
        _ = (root.MOTDUIManager, root.DiscoverManager);
        await EventTabSamples.LogIn(root);
        await root.DiscoverManager.WhenReady;
        root.DialogManager.SpawnDialogWithData<MOTDDialogViewModel>();
    }

    [Sample]
    public static async Task Cell(ModelRoot root)
    {
        _ = (root.MOTDUIManager, root.DiscoverManager);
        await EventTabSamples.LogIn(root);
        await root.DiscoverManager.WhenReady;
        PanelScreen
            .Show(Content.Load<SceneObject>("events/MatchCell").WaitInPlace()!)
            .Get<MOTDGameViewModel>()!
            .Initialize();
    }
}
