/*
 * Opens both kinds of introduction with data made on the spot, going straight to DialogManager, so
 * neither FTUEUIManager nor any row is needed. No callbacks are given, so the buttons do no more
 * than close the dialog.
 */
using Lexaloo.App;

namespace Lexaloo.Ui;

internal static class IntroductionSamples
{
    /// <summary>
    /// Three pages show each state of the arrows: only the right one at first, both in the middle,
    /// only the left one at the end. As the button isn't "dialog_got_it", a tap outside doesn't
    /// dismiss it.
    /// </summary>
    [Sample]
    public static void Pages(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<FTUEDialogViewModel>(
            new FTUEDialogData(
                new ProtoFTUEDialogConfig
                {
                    TitleKey = "guilds_slides_title",
                    AssetTitle = "pictures/offers/welcome",
                    BannerLocKey = "tag_new",
                    ButtonKey = "dialog_continue",
                    ShowPagination = true,
                    ShowNavigationArrows = true,
                    ShowCloseButton = true,
                    ShowNotNowButton = true,
                },
                [
                    Page("guilds_tab_chat", "guilds_slides_members"),
                    Page("guilds_tab_league", "guilds_league_intro_trophies"),
                    Page("guilds_tab_store", "guilds_league_intro_prizes"),
                ]
            )
        );

    /// <summary>
    /// Gives all three panels a picture and a title.
    /// </summary>
    [Sample]
    public static void Pictures(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<FTUESinglePanelViewModel>(
            new FTUESinglePanelData(
                new ProtoSinglePanelFTUEDialog
                {
                    TitleKey = "one_word_ftue_title",
                    SubTitleKey = "one_word_offer",
                    Panel1Image = "pictures/clubs/word",
                    Panel1Title = "one_word_ftue_board",
                    Panel2Image = "pictures/clubs/hour",
                    Panel2Title = "one_word_ftue_time",
                    Panel3Image = "pictures/clubs/trophy",
                    Panel3Title = "one_word_ftue_trophies",
                }
            )
        );

    /// <summary>
    /// The pages share one prefab and differ in two keys. PrefabPath can't be left out, as the
    /// dialog loads each page from it.
    /// </summary>
    private static ProtoFTUEDialogContent Page(string title, string text) =>
        new()
        {
            PrefabPath = "ui/FTUEPage",
            TopSubtitleKey = title,
            DescriptionKey = text,
        };
}
