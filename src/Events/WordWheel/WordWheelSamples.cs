/*
 * Sets up word wheel dialogs and cards in chosen states, one per sample method. Each sample first
 * goes through Load, which logs in and waits until packages and wheels are there. Those that need
 * progress then prepare the words and play them through WordWheelManager, before the dialog is
 * spawned. Complete is the shared way to finish all playable wheels.
 */
using Brisko.Core.Tasks;
using Lexaloo.Common.Observables;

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
        // Plays the second to fourth words, so the first one is still to be found when the screen
        // opens.
        foreach (var word in puzzle.Board!.WordObjs.Skip(1).Take(3))
            wheel.Play(puzzle, (string)word[0]!);
        root.DialogManager.SpawnDialogWithData<WordWheelScreenViewModel>(puzzle.Number);
    }

    /// <summary>The first of an event, with what explains it.</summary>
    [Sample]
    public static async Task First(ModelRoot root)
    {
        await Load(root);
        await root.WordWheelManager.PrepareWords(root.WordWheelManager.Puzzles[0]);
        root.DialogManager.SpawnDialogWithData<WordWheelScreenViewModel>(1);
    }

    /// <summary>It leads to the others.</summary>
    [Sample]
    public static async Task FirstWord(ModelRoot root)
    {
        await Load(root);
        var puzzle = root.WordWheelManager.Puzzles[0];
        await root.WordWheelManager.PrepareWords(puzzle);
        // Uses up this first-sight flag beforehand, so that the screen finds it already seen.
        root.WordWheelManager.TakeFirstSight(WordWheelFlags.SeenFtue1);
        var dialog = root.DialogManager.SpawnDialogWithData<WordWheelScreenViewModel>(1)!;
        // The screen's view model is fetched from the loaded dialog, so loading has to finish
        // first.
        await dialog.WhenLoadComplete;
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
        // The word goes through the screen and not straight to the manager as in the other
        // samples, so the screen itself reacts to it.
        dialog.Dialog!.Get<WordWheelScreenViewModel>()!.Play((string)puzzle.Board!.WordObjs[0][0]!);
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
        // The dialog is spawned by name since ShowWordWheelDialog opens a waiting box before it.
        // The last argument sits where the UI manager passes isEndOfPuzzle.
        await Complete(root);
        // The flow would open the box before.
        root.DialogManager.SpawnDialogByNameWithData("WordWheelDialog", bypassShowAnimation: false, true);
    }

    /// <summary>More are for sale.</summary>
    [Sample]
    public static async Task CardAfterwards(ModelRoot root)
    {
        await Complete(root);
        PanelScreen.ShowCards(
            (
                "events/WordWheelCard",
                [new EventCarouselSectionData(EventCarouselSection.CasualGameEvents, 0, false, false, ""), 0]
            )
        );
    }

    [Sample]
    public static async Task BonusWords(ModelRoot root)
    {
        await Load(root);
        // The cast gives the collection expression a type, which a parameter list of plain objects
        // cannot do.
        Show<WordWheelBonusWordsViewModel>(root, (IReadOnlyList<string>)["ARE", "EAR", "RATE"], false);
    }

    [Sample]
    public static async Task FirstBonusWord(ModelRoot root)
    {
        await Load(root);
        Show<WordWheelBonusWordsViewModel>(root, (IReadOnlyList<string>)["ARE"], true);
    }

    [Sample]
    public static async Task HintPrice(ModelRoot root)
    {
        await Load(root);
        Show<WordWheelHintConfirmViewModel>(root, static () => { });
    }

    [Sample]
    public static async Task BuyNext(ModelRoot root)
    {
        await Load(root);
        Show<WordWheelEventCoinSinkViewModel>(root, root.WordWheelManager.FallbackPricingInfo, static () => { });
    }

    /// <summary>The week's own wheels are complete, and three more.</summary>
    [Sample]
    public static async Task Stats(ModelRoot root)
    {
        await Load(root);
        var wheel = root.WordWheelManager;
        await wheel.PrepareWords(wheel.Puzzles[0]);
        // Four rounds of playing with three unlocks between them: round 0 finishes the week's own
        // wheels, rounds 1 to 3 each finish what the unlock before them opened.
        for (var more = 0; more < 4; more++)
        {
            // FirstPlayable is read again after each wheel. Once all its words are played it moves
            // on to the next wheel, and null ends the loop.
            while (wheel.FirstPlayable is { } puzzle)
                foreach (var word in puzzle.Board!.WordObjs)
                    wheel.Play(puzzle, (string)word[0]!);
            // Lets the outbox empty before the next wheels are unlocked, and after the last round
            // before the dialog opens.
            while (root.Get<Outbox>().HasSomethingToSend)
                await TaskUtil.Delay(TimeSpan.FromSeconds(0.1));
            // The last round unlocks nothing, or the dialog would show wheels still to be played.
            // The fallback package serves when the current price has no package of its own.
            if (more < 3)
                await wheel.Unlock((wheel.PuzzlePricingInfo!.PackageModel ?? wheel.FallbackPricingInfo.PackageModel)!);
        }
        // Without the box that waits.
        root.DialogManager.SpawnDialogByNameWithData("WordWheelBonusDialog", bypassShowAnimation: false, true);
    }

    private static async Task Complete(ModelRoot root)
    {
        await Load(root);
        var wheel = root.WordWheelManager;
        await wheel.PrepareWords(wheel.Puzzles[0]);
        // Ends only when no wheel is playable, so it relies on a wheel being complete once all
        // words of its board are played.
        while (wheel.FirstPlayable is { } puzzle)
            foreach (var word in puzzle.Board!.WordObjs)
                wheel.Play(puzzle, (string)word[0]!);
    }

    private static async Task Load(ModelRoot root)
    {
        // Reading the property is enough: it asks the root for the manager, whose constructor
        // registers the notification provider and the link handler, here ahead of the login.
        _ = root.WordWheelUIManager;
        await EventTabSamples.LogIn(root);
        await root.EconomyManager.HasFetchedPackages.WhenValueIsTrueAsync();
        // The samples index Puzzles[0], which would throw on an empty list. There is no time
        // limit, so without any wheels this waits forever.
        while (root.WordWheelManager.Puzzles.Count == 0)
            await TaskUtil.Delay(TimeSpan.FromSeconds(0.1));
    }

    private static void Show<T>(ModelRoot root, params object?[] data)
        where T : ViewModelBase => root.DialogManager.SpawnDialogWithData<T>(data);
}
