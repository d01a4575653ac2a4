using System.Numerics;
using Lexaloo.App;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>What the player does, who sees where he taps.</summary>
public sealed partial class TestGame
{
    /// <summary>After so long each card was in front once.</summary>
    private static readonly TimeSpan AllCards = TimeSpan.FromMinutes(1);

    private Func<bool>? _tapAgain;

    /// <summary>Presses a place in its own way, for who has no steady hand.</summary>
    internal Action<TestStage, Vector2>? Hand { get; set; }

    /// <summary>The player is led to another screen. Whether its content is there is looked for on other threads.</summary>
    private static bool IsOnWay => ModelRoot.Instance?.Find<NavigationManager>() is { IsNavigating.Value: true };

    /// <summary>Nothing else comes by itself until the player has read it.</summary>
    private static bool HasHint => ModelRoot.Instance?.Find<ActiveTooltipManager>() is { HasRoom: false };

    /// <summary>The player's games are before him, and nothing among them moves any more.</summary>
    public void UntilHome()
    {
        Until(() => Stage.HasText("New game"));
        Settle();
    }

    /// <summary>
    /// Scrolls home to the cards above the games, which may lie below others. They turn by themselves, unless the mouse rests
    /// on them.
    /// </summary>
    public void UntilCard(Func<bool> isShown)
    {
        var turned = Clock.GetUtcNow() + AllCards;
        Until(() =>
        {
            if (isShown())
                return true;
            if (!Stage.Has("Pages/Cards") && Stage.CanTap("GamesPanel/Columns/List"))
                Stage.Drag("GamesPanel/Columns/List", new(0, 150));
            else if (Clock.GetUtcNow() > turned && Stage.CanTap("GamesPanel/Columns/List"))
            {
                // What came late may have pushed them below the bar.
                turned += AllCards;
                Stage.Drag("GamesPanel/Columns/List", new(0, -80));
            }
            else if (Stage.CanTap("GamesHomeTab"))
                Stage.PointAt("GamesHomeTab");
            return false;
        });
    }

    /// <summary>Taps on it as soon as it is in sight and stands still, and nothing lies over it.</summary>
    public void Tap(string name)
    {
        do
        {
            Until(() => Stage.Has(name));
            Settle();
            Until(() => Stage.CanTap(name));
        } while (!Press(Stage.Find(name), () => Stage.Tap(name)));
        _tapAgain = () => Stage.CanTap(name) && Stage.Tap(name);
    }

    private bool Press(SceneObject item, Func<bool> tap)
    {
        if (Hand is not { } hand)
            return tap();
        hand(Stage, StageTouch.CenterOf(item));
        return true;
    }

    /// <returns>Whether what was tapped last is still there, and was tapped once more.</returns>
    public bool TapAgain() => _tapAgain?.Invoke() == true;

    /// <summary>The next one is the first that can be done again.</summary>
    public void ForgetTap() => _tapAgain = null;

    /// <summary>Like <see cref="Tap"/>, and once more on the same place. The back end answers at once meanwhile.</summary>
    public void DoubleTap(string name, int milliseconds) => TapOn(name, new(0.5f), 2, milliseconds);

    /// <inheritdoc cref="TestStage.TapOn"/>
    public void TapOn(string name, Vector2 place, int count, int milliseconds, Vector2 drift = default)
    {
        Until(() => Stage.Has(name));
        Settle();
        Until(() => Stage.CanTap(name));
        // The finger is down for a frame of each.
        Stage.TapOn(name, place, count, () => Stage.Frame(milliseconds * 60 / 1000 - 2), drift);
    }

    /// <summary>Presses the back key, once whatever has just come could be read.</summary>
    public void Back() => Press(Key.Back);

    /// <inheritdoc cref="Back"/>
    public void Press(Key key)
    {
        Until(static () => ModelRoot.Instance?.DialogManager.DialogStack.TakesKeys != false);
        Stage.Press(key);
    }

    /// <summary>Until all is answered that was asked on the way there, also on a slow line.</summary>
    public void AwaitAnswers()
    {
        Stage.Run(8);
        Settle();
    }

    /// <summary>Closes what the game opens with, such as the day's gift.</summary>
    public void CloseGreetings()
    {
        do
        {
            Until(static () =>
                ModelRoot.Instance is { AllManagersInitialized.Value: true } root
                && (root.PopupEventsTriggersManager.IsStartOver || root.DialogManager.HasDialogs || HasHint)
            );
            if (ModelRoot.Instance!.DialogManager.HasDialogs)
                Back();
            // What takes longer to know whether it is due comes behind the others.
            if (SlowLine.Seed is null)
                Settle();
            else
                AwaitAnswers();
        } while (ModelRoot.Instance!.DialogManager.HasDialogs);
    }

    /// <summary>Comes back to the games until he reads it there. One thing comes at each visit.</summary>
    public void VisitGamesUntil(string text)
    {
        for (var visit = 0; !Stage.HasText(text); visit++)
        {
            Assert.True(visit < 10, "Nobody tells him.");
            VisitGames();
        }
    }

    /// <summary>Comes back to the games when the next card may come.</summary>
    public void VisitGames()
    {
        var root = ModelRoot.Instance!;
        root.DialogManager.ForceCloseAllDialogs();
        // He has read who waits for him.
        if (HasHint)
            Back();
        GoTo(Clock.GetUtcNow().AddMinutes(21));
        root.NavigationManager.NavigateTo(NavigationRoute.Friends);
        Stage.Run(2);
        root.NavigationManager.NavigateTo(NavigationRoute.Games);
        Stage.Run(4);
        Settle();
    }

    /// <summary>Taps at once: a moment later the show may be over, and other things lie there.</summary>
    public void Skip(string dialog)
    {
        // While the back end was waited for, it may have come to its end. That button is there after every game.
        Until(() => Stage.CanTap($"{dialog}/Screen/Skip") || Stage.CanTap($"{dialog}/ToGames"));
        if (Stage.CanTap($"{dialog}/Screen/Skip"))
            Stage.Tap($"{dialog}/Screen/Skip");
    }

    /// <summary>
    /// Like <see cref="Tap"/>, for what players read. The same may stand on a screen out of sight while this one loads.
    /// </summary>
    public void TapText(string text)
    {
        do
        {
            Until(() => Stage.HasText(text));
            Settle();
            Until(() => Stage.CanTapText(text));
        } while (
            !Press(StageSearch.FindInReach(Stage.Stage, item => StageSearch.Says(item, text))!, () =>
                Stage.Tap(text: text)
            )
        );
        _tapAgain = () => Stage.CanTapText(text) && Stage.Tap(text: text);
    }

    /// <summary>What comes late moves what is there already, and a finger would miss it.</summary>
    public void Settle()
    {
        do Stage.Run(0.5f);
        while (IsBusy || IsOnWay);
    }
}
