namespace Lexaloo.Store;

/// <summary>The store in the browser, and what the game says to what was bought there.</summary>
internal static class QStoreSamples
{
    [Sample]
    public static void Quiet(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<AdsFreeBundlePurchasedDialogViewModel>(30 * 86_400);

    [Sample]
    public static void Card(ModelRoot root) =>
        DesignScreen
            .Show(Content.Load<SceneObject>("store/QStoreCard").WaitInPlace()!)
            .Get<QStoreCardViewModel>()!
            .Initialize();
}
