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

    [Sample]
    public static async Task Solved(ModelRoot root)
    {
        await Load(root);
        root.WordSearchManager.Model.NumPuzzlesComplete = 2;
        root.WordSearchManager.AddToPuzzleTimer(72);
        root.DialogManager.SpawnDialogWithData<WordSearchPuzzleCompleteViewModel>();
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

    private static async Task Load(ModelRoot root)
    {
        _ = root.WordSearchUIManager;
        await EventTabSamples.LogIn(root);
        await root.WordSearchManager.FetchWordSearchPuzzle();
    }
}
