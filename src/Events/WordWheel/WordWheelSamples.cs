using Brisko.Core.Tasks;

namespace Lexaloo.Events;

internal static class WordWheelSamples
{
    [Sample]
    public static async Task Screen(ModelRoot root)
    {
        await Load(root);
        var wheel = root.WordWheelManager;
        var puzzle = wheel.Puzzles[0];
        await wheel.PrepareWords(puzzle);
        foreach (var word in puzzle.Board!.WordObjs.Skip(1).Take(3))
            wheel.Play(puzzle, (string)word[0]!);
        root.DialogManager.SpawnDialogWithData<WordWheelScreenViewModel>(puzzle.Number);
    }

    [Sample]
    public static async Task Event(ModelRoot root)
    {
        await Load(root);
        await root.WordWheelUIManager.ShowWordWheelDialog(isEndOfPuzzle: false);
    }

    /// <summary>All that are open are complete.</summary>
    [Sample]
    public static async Task Through(ModelRoot root)
    {
        await Load(root);
        var wheel = root.WordWheelManager;
        await wheel.PrepareWords(wheel.Puzzles[0]);
        while (wheel.FirstPlayable is { } puzzle)
            foreach (var word in puzzle.Board!.WordObjs)
                wheel.Play(puzzle, (string)word[0]!);
        await root.WordWheelUIManager.ShowWordWheelDialog(isEndOfPuzzle: true);
    }

    [Sample]
    public static async Task BonusWords(ModelRoot root)
    {
        await Load(root);
        root.DialogManager.SpawnDialogWithData<WordWheelBonusWordsViewModel>("ARE, EAR, RATE");
    }

    private static async Task Load(ModelRoot root)
    {
        _ = root.WordWheelUIManager;
        await EventTabSamples.LogIn(root);
        while (root.WordWheelManager.Puzzles.Count == 0)
            await TaskUtil.Delay(TimeSpan.FromSeconds(0.1));
    }
}
