using Lexaloo.Common.Observables;
using Lexaloo.Common.Time;

namespace Lexaloo.Events;

internal static class WordSearchSamples
{
    [Sample]
    public static void Choice(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<WordSearchOrCrosswordsIntroDialogViewModel>();

    [Sample]
    public static async Task Screen(ModelRoot root)
    {
        await Load(root);
        var search = root.WordSearchManager;
        search.MarkFtueInfoDialogSeen();
        search.Model.NumPuzzlesComplete = 2;
        foreach (var word in search.BoardModel!.WordsLeftToFind.Take(4).ToList())
            search.SaveFoundWord(word);
        var hinted = search.BoardModel.WordsLeftToFind.First();
        search.ApplyHint(hinted, 0);
        root.DialogManager.SpawnDialogWithData<WordSearchScreenViewModel>();
    }

    /// <summary>In the colours of its puzzle.</summary>
    [Sample]
    public static async Task Solved(ModelRoot root)
    {
        await Load(root);
        root.WordSearchManager.BoardModel!.ColorThemeKey = "word_search_sea";
        foreach (var word in root.WordSearchManager.BoardModel!.WordsLeftToFind.ToList())
            root.WordSearchManager.SaveFoundWord(word);
        root.WordSearchManager.Model.NumPuzzlesComplete = 2;
        root.WordSearchManager.AddToPuzzleTimer(72);
        root.DialogManager.SpawnDialogWithData<WordSearchPuzzleCompleteViewModel>(root.WordSearchManager.BoardModel);
    }

    /// <summary>Above what is offered after it.</summary>
    [Sample]
    public static async Task Next(ModelRoot root)
    {
        await Load(root);
        root.WordSearchManager.Model.LockedUntilTimestamp = TimeUtils.ServerUnix() + 7 * TimeUtils.HourInSeconds;
        PanelScreen.ShowCards(("events/NextPuzzleBanner", []));
    }

    [Sample]
    public static async Task Intro(ModelRoot root)
    {
        await Load(root);
        root.DialogManager.SpawnDialogWithData<WordSearchIntroDialogViewModel>();
    }

    [Sample]
    public static async Task HowItWorks(ModelRoot root)
    {
        await Load(root);
        root.WordSearchUIManager.ShowWordSearchThreePanelFtueDialog();
    }

    [Sample]
    public static async Task Upsell(ModelRoot root)
    {
        await Load(root);
        root.DialogManager.SpawnDialogWithData<WordSearchUpsellDialogViewModel>();
    }

    [Sample]
    public static void Final(ModelRoot root)
    {
        if (
            root.DialogManager.SpawnDialogWithData<WordSearchFinalPuzzleCompleteDialogViewModel>() is not null
            && root.DialogManager.DialogStack.GetDialog<WordSearchFinalPuzzleCompleteDialogViewModel>() is { } dialog
        )
            dialog.OnThumbsUpPress();
    }

    private static async Task Load(ModelRoot root)
    {
        _ = (root.WordSearchUIManager, root.Get<WordSearchColorDLCSystem>(), root.Get<WordSearchImagesDLCSystem>());
        await EventTabSamples.LogIn(root);
        await root.EconomyManager.HasFetchedPackages.WhenValueIsTrueAsync();
        await root.WordSearchManager.FetchWordSearchPuzzle();
        // An earlier sample may have found some.
        var board = root.WordSearchManager.BoardModel!;
        board.WordsFound.Clear();
        board.HintData.Clear();
        board.ColorThemeKey = "";
    }
}
