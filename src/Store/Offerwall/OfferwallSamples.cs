namespace Lexaloo.Store;

internal static class OfferwallSamples
{
    [Sample]
    public static void Coins(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<TapjoyRewardsGrantedDialogViewModel>(20);

    [Sample]
    public static void Card(ModelRoot root) =>
        DesignScreen
            .Show(Content.Load<SceneObject>("store/TapjoyOfferwallCard").WaitInPlace()!)
            .Get<TapjoyOfferwallCardViewModel>()!
            .Initialize();
}
