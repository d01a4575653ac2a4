using Brisko.Core.Tasks;
using Lexaloo.Clubs;
using Lexaloo.Common.Observables;
using Lexaloo.Store;

namespace Lexaloo.Events;

internal static class CrosswordSamples
{
    [Sample]
    public static async Task Screen(ModelRoot root)
    {
        await Load(root);
        root.CrosswordsManager.Model.HasSeenRevealLettersPowerupTooltipFtue = true;
        root.CrosswordsManager.Model.HasSeenRevealWordPowerupTooltipFtue = true;
        root.DialogManager.SpawnDialogWithData<CrosswordsScreenViewModel>();
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
        var (board, flow) = (root.CrosswordsManager.BoardModel!, root.CrosswordsUIManager);
        foreach (var letter in board.AcrossWords[0].Word + board.AcrossWords[1].Word[..2] + "Q")
            flow.PressKey($"{letter}");
        var bought = board.DownWords[^1].GetLastCoordinate();
        root.CrosswordsManager.FillCell(
            bought.Y,
            bought.X,
            CellLetterState.FilledByReveal,
            $"{board.LetterAt(bought.Y, bought.X)}"
        );
        flow.Cursor.Touch(board.DownWords[1].GetLastCoordinate());
        flow.Cursor.Touch(board.DownWords[1].GetLastCoordinate());
    }

    [Sample]
    public static async Task BelowABanner(ModelRoot root)
    {
        var ads = root.AdsManager;
        await Screen(root);
        await ads.IsDravSdkInitialized.WhenValueIsTrueAsync();
    }

    [Sample]
    public static async Task Preview(ModelRoot root)
    {
        await Load(root);
        root.DialogManager.SpawnDialogWithData<CrosswordsPreviewDialogViewModel>(static () => { });
    }

    [Sample]
    public static async Task Intro(ModelRoot root)
    {
        await Load(root);
        root.CrosswordsUIManager.ShowIntroDialog();
    }

    [Sample]
    public static async Task HowItWorks(ModelRoot root)
    {
        await Load(root);
        _ = root.CrosswordsUIManager.ShowCrosswordsFtueDialogAsync(isFtueFlow: false);
    }

    [Sample]
    public static async Task Solved(ModelRoot root)
    {
        await Load(root);
        ShowSolved(root);
    }

    [Sample]
    public static async Task SolvedWithoutClub(ModelRoot root)
    {
        await LoadWithClubs(root);
        ShowSolved(root);
    }

    [Sample]
    public static async Task TimesUp(ModelRoot root)
    {
        await Load(root);
        root.DialogManager.SpawnDialogWithData<TimesUpBannerDialogViewModel>();
    }

    /// <summary>In a club, solved crosswords bring trophies.</summary>
    [Sample]
    public static async Task Card(ModelRoot root)
    {
        await LoadWithClubs(root);
        await root.GuildsUIManager.TryJoinFirstOpenRecommendation(JoinSource.DedidAdozav);
        await EventTabSamples.Show(root);
    }

    private static void ShowSolved(ModelRoot root)
    {
        root.CrosswordsManager.DebugFillGridWithCorrectLetters();
        var game = root.CrosswordsManager.Model.CurrentGame!;
        game.TimeTakenToCompleteSeconds = 187;
        root.DialogManager.SpawnDialogWithData<CrosswordsCompletionDialogViewModel>(game, true);
    }

    private static async Task LoadWithClubs(ModelRoot root)
    {
        _ = root.GuildsUIManager;
        await Load(root);
        root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.Clubs);
        while (!root.GuildsUIManager.CanOfferClub)
            await TaskUtil.Delay(TimeSpan.FromSeconds(0.1));
    }

    private static async Task Load(ModelRoot root)
    {
        _ = root.CrosswordsUIManager;
        await EventTabSamples.LogIn(root);
        await root.ExvoManager.WhenNetworkDataAvailable;
        await root.CrosswordsManager.FetchCurrentPuzzleStatusAsync();
        await root.CrosswordsManager.FetchCurrentPuzzleDefinitionAsync();
    }
}
