using Lexaloo.App;

namespace Lexaloo.Ui;

internal static class IntroductionSamples
{
    [Sample]
    public static void Pages(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<FTUEDialogViewModel>(
            new FTUEDialogData(
                new ProtoFTUEDialogConfig
                {
                    TitleKey = "dialog_error_title",
                    AssetTitle = "pictures/offers/welcome",
                    BannerLocKey = "tooltip_new",
                    ButtonKey = "dialog_continue",
                    ShowPagination = true,
                    ShowNavigationArrows = true,
                    ShowCloseButton = true,
                    ShowNotNowButton = true,
                },
                [Page(), Page(), Page()]
            )
        );

    [Sample]
    public static void Pictures(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<FTUESinglePanelViewModel>(
            new FTUESinglePanelData(
                new ProtoSinglePanelFTUEDialog
                {
                    TitleKey = "dialog_error_title",
                    SubTitleKey = "dialog_error_body",
                    Panel1Image = "stickers/owl",
                    Panel1Title = "dialog_error_title",
                    Panel2Image = "stickers/fox",
                    Panel2Title = "dialog_error_body",
                    Panel3Image = "stickers/bear",
                    Panel3Title = "dialog_ok",
                }
            )
        );

    private static ProtoFTUEDialogContent Page() =>
        new()
        {
            PrefabPath = "ui/FTUEPage",
            TopSubtitleKey = "dialog_error_title",
            DescriptionKey = "dialog_error_body",
        };
}
