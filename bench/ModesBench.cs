using System.Numerics;
using Lexaloo.Board;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.Solo;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Bench;

/// <summary>How soon the puzzles and the solo ladder open, and what their frames take while they are played.</summary>
internal static class ModesBench
{
    private const float Radius = 300;

    // As a quick hand types.
    private const int FramesBetweenKeys = 6;

    public static void Run()
    {
        Play<CrosswordsScreenViewModel>("crossword", "CrosswordSamples/Screen", static (app, frame) =>
        {
            if (frame % FramesBetweenKeys == 0)
                app.Stage.Keys.Type(frame / FramesBetweenKeys % 2 == 0 ? "X" : "Z");
        });
        Play<WordSearchScreenViewModel>("word search", "WordSearchSamples/Screen", DrawOver("Letters"));
        Play<WordWheelScreenViewModel>("word wheel", "WordWheelSamples/Screen", DrawOver("Wheel"), 1);
        PlaySolo();
    }

    private static void Play<T>(string name, string sample, Action<DrawnApp, int> use, params object?[] data)
        where T : DialogViewModelBase
    {
        // What a published game needs is compiled already.
        using (var first = new DrawnApp(sample))
        {
            first.Until(() => first.Root.DialogManager.HasDialogs);
            first.Rest();
            first.Run(seconds: 5, frame => use(first, frame));
        }
        using var app = new DrawnApp(sample);
        var dialogs = app.Root.DialogManager;
        app.Until(() => dialogs.HasDialogs);
        app.PrintFrames($"{name}: while it slides in", seconds: 0.5);
        app.Rest();
        app.PrintFrames($"{name}: while it is played", seconds: 10, frame => use(app, frame));
        app.PrintRest(name);
        dialogs.ForceCloseAllDialogs();
        app.Until(() => !dialogs.HasDialogs);
        var frames = 0;
        app.PrintTime(
            $"{name}: from the tap to its first frame",
            () => dialogs.SpawnDialogWithData<T>(data),
            () => frames++ > 0
        );
    }

    /// <summary>A finger goes round and round.</summary>
    private static Action<DrawnApp, int> DrawOver(string place)
    {
        Vector2? middle = null;
        return (app, frame) =>
        {
            middle ??= StageTouch.CenterOf(app.Stage.Find(place)!);
            // The first letter of a wheel lies below its middle.
            var (sin, cos) = MathF.SinCos(frame / 30f - MathF.PI / 2);
            var at = middle.Value + new Vector2(cos, sin) * Radius;
            app.Stage.Pointers.Add(new(frame == 0 ? PointerAction.Press : PointerAction.Move, at));
        };
    }

    private static void PlaySolo()
    {
        using var app = new DrawnApp("SoloChallengeSamples/Begin");
        app.Until(() => app.Root.DialogManager.HasDialogs);
        app.PrintRest("solo ladder");
        // The first game would begin by itself.
        app.Root.SettingsManager.SetSettingEnabled(SettingsListItem.SoloChallengeAutostart, false);
        app.ShowHome();
        var solo = app.Root.SoloChallengeUIManager;
        var ladder = app.Root.SoloChallengeManager.EarliestActiveMiniLaddersSequence!.SoloChallenges[0];
        app.PrintTime(
            "solo: from \"Play\" to its game",
            () => _ = solo.CreateGame(0, ladder, showGameboard: true),
            () => app.Has("StartOfGame")
        );
        app.PrintFrames("solo: while the board opens behind the opponent", seconds: 3);
        app.Until(static () => GameboardViewModel.LastActiveGameboard?.CurrentState == GameboardUIState.Idle);
        app.Root.GameboardManager.GameboardState!.PlayPassMove();
        app.Until(static () => GameboardViewModel.LastActiveGameboard!.CurrentState == GameboardUIState.Thinking);
        app.PrintFrames("solo: while the opponent thinks", seconds: 2);
    }
}
