/*
 * Measures an inbox of 200 messages: how long it takes to open, whether the picture changes at
 * rest, and how long frames take while banners slide over it. Run fills the model of a running
 * sample and works through local functions that share its stage, clock and screen. The order
 * matters, since Print leaves the inbox open for the measurements after it.
 */
using Lexaloo.App;
using Lexaloo.Client.Gallery;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Bench;

/// <summary>An inbox with 200 messages, and banners that slide over it.</summary>
internal static class InboxBench
{
    private const int Messages = 200;
    private static readonly int Times = Measure.Times(20);

    public static void Run()
    {
        var clock = new ManualClock();
        using var stage = new Stage(clock, new Host(DrawnScreen.Device));
        using var app = new SampleApp();
        using var screen = new DrawnScreen(stage);
        var shown = SampleIndex.Show("InboxSamples/Inbox", app.Root)!;
        while (!shown.IsCompleted)
            Frame();
        var root = ModelRoot.Instance!;
        // The key in the map and the Id of the message are the same text. The event after the loop
        // announces the new messages.
        for (var number = 0; number < Messages; number++)
            root.InboxManager.Model.AllMessages[$"{number}"] = new(
                new()
                {
                    Id = $"{number}",
                    Title = new LocDefaultTextData($"Message {number}"),
                    Message = new LocDefaultTextData("What a player reads when he opens it."),
                    MsgType = new(InboxMessageType.Deeplink),
                    CtaDeeplink = "?lx_action=navigate&lx_screen=settings",
                },
                number
            );
        GameEventBus.Instance.Dispatch(new InboxUpdateMessagesOnScreenEvent());

        Print($"inbox: {Messages} messages open, until they are drawn", 0.5, Open);
        // Three seconds let the opening come to an end, so that the count covers rest alone.
        Run(3);
        var changes = stage.Changes;
        Run(10);
        Console.WriteLine(
            $"{"inbox: changes of the picture in 10 seconds of rest", -60} {stage.Changes - changes, 12}"
        );

        var frames = new List<double>();
        for (var banner = 0; banner < Times; banner++)
        {
            GameEventBus.Instance.Dispatch(
                new ShowInlineNotificationEvent(
                    new PretranslatedInlineNotificationConfig { TitleText = $"{banner}", AutoDismissTimeSeconds = 0.5f }
                )
            );
            // 120 frames are two seconds, longer than the half second after which a banner
            // dismisses itself. 20 banners give 2,400 frames, and the time at index 2,376 of the
            // sorted ones is printed.
            for (var frame = 0; frame < 120; frame++)
                frames.Add(Measure.Once(Frame));
        }
        Measure.PrintSlowest("inbox: a frame while banners slide, the slowest but 1 in 100", frames);

        void Open()
        {
            root.DialogManager.SpawnDialogWithData<UIScreenInboxViewModel>();
            // The extra frame after the loop follows the one in which the messages were first
            // found, and its time counts as part of the opening.
            while (stage.Find("Messages") is null)
                Frame();
            Frame();
        }

        void Run(double seconds)
        {
            for (var frame = 0; frame < seconds * 60; frame++)
                Frame();
        }

        void Frame()
        {
            // The clock moves first, so the frame sees the new time. It moves by 1/60 of a second
            // however long the frame really takes.
            clock.Advance(1 / 60.0);
            stage.RunFrame();
            screen.Draw();
        }

        void Print(string name, double share, Action action)
        {
            var times = new List<double>();
            for (var time = 0; time < Times; time++)
            {
                // Only the opening is timed. Closing the dialogs and running a second put the
                // stage back, so that each opening starts from a closed inbox.
                times.Add(Measure.Once(action));
                root.DialogManager.ForceCloseAllDialogs();
                Run(1);
            }
            Measure.PrintShare(name, times, share);
            // Opens the inbox once more, untimed, for the rest and the banners that are measured
            // next.
            action();
        }
    }
}
