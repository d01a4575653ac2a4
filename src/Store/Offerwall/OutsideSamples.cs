namespace Lexaloo.Store;

/// <summary>What comes from elsewhere.</summary>
internal static class OutsideSamples
{
    [Sample]
    public static void CoinsOfOffers(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<TapjoyRewardsGrantedDialogViewModel>(20);

    [Sample]
    public static void QuietBoughtInBrowser(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<AdsFreeBundlePurchasedDialogViewModel>(30 * 86_400);

    [Sample]
    public static void CardOfBrowser(ModelRoot root) => ShowCard("store/QStoreCard");

    [Sample]
    public static void CardOfOffers(ModelRoot root) => ShowCard("store/TapjoyOfferwallCard");

    private static void ShowCard(string template) =>
        DesignScreen.Show(Content.Load<SceneObject>(template).WaitInPlace()!).Get<ViewModelBase>()!.Initialize();
}
