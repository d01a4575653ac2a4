using System.Collections;
using Brisko.Core.EngineUtil;
using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.Core.Util;
using Lexaloo.App;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Tasks;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Client;

/// <summary>The game on a stage, from its first frame to its last. It stands above all scenes.</summary>
internal sealed class GameComponent : Component, IStep, IAppNotices, IRunningGame
{
    private static readonly TimeSpan TimeAway = TimeSpan.FromMinutes(5);
    private static readonly TimeSpan LongestEntrance = TimeSpan.FromSeconds(3);

    private GamePlace? _place;
    private StartSequence? _start;
    private bool _isRestarting;
    private bool _isPaused;
    private long? _focusLost;

    /// <summary>Shows the loading screen, and goes on from there by itself.</summary>
    public static GameComponent Open(GamePlace place)
    {
        // What is made later ends earlier, and the game needs its thread to the last.
        var mainThread = new EngineThreadDispatcher();
        var game = new SceneObject("Game", box: false) { KeepAcrossScenes = true }.Add<GameComponent>();
        game.Begin(place, mainThread);
        return game;
    }

    /// <summary>None while the game begins.</summary>
    public ModelRoot? Root => _start?.Root;

    void IStep.Step()
    {
        if (Root?.RealtimeScheduler is { } scheduler)
        {
            scheduler.Update();
            if (scheduler.Next is { } next)
                Clock.WakeAt(Clock.RealNow + (next - scheduler.Elapsed).TotalSeconds);
        }
        Root?.Plenk.Get<IApplicationLifecycleProducer>().Update(Clock.RealDelta);
        if (!_isRestarting)
            Root?.Update();
    }

    void IAppNotices.OnPause(bool paused)
    {
        _focusLost = null;
        _isPaused = paused;
        // A scene that earns coins, a celebration or a hint waits until somebody sees it.
        Clock.Scale = paused ? 0 : 1;
        _start?.Pause(paused);
    }

    /// <summary>Who only looked into other windows for a while comes back to the game too.</summary>
    void IAppNotices.OnFocus(bool focused)
    {
        if (!focused)
            Root?.PerformanceManager.TellFrames();
        if (focused && _focusLost is { } time && TimeUtil.Clock.GetElapsedTime(time) >= TimeAway)
        {
            _start?.Pause(true);
            _start?.Pause(false);
        }
        _focusLost = focused ? null : TimeUtil.Clock.GetTimestamp();
    }

    void IAppNotices.OnQuit()
    {
        // What a pause saves, such as the time of a puzzle, is wanted at the next start too.
        if (!_isPaused)
            _start?.Pause(true);
        Stage.Current.EndFrames();
        End();
    }

    /// <summary>Else a friend would wait for the player's word or message until the next start.</summary>
    bool IAppNotices.Finish()
    {
        if (!_isPaused)
            ((IAppNotices)this).OnPause(true);
        return Root is not { IsOnline.Value: true, AllManagersInitialized.Value: true } root
            || !root.MovesManager.HasSomethingToSend && !root.ConversationManager.HasSomethingToSend;
    }

    void IAppNotices.OnOpenedByLink(string link) => _start?.OpenLink(link);

    public async Task Restart(bool isNextKnown)
    {
        _isRestarting = true;
        var root = Root!;
        var login = root.LoginManager;
        // Whoever looks on sees nothing of the player who leaves, nor anything that takes no tap.
        var cover = StartSequence.Show("start/Cover");
        await Try(root.DialogManager.ForceCloseAllDialogsAsync);
        await Try(isNextKnown ? login.StartLogin : _start!.Authenticate);
        GoOn().DoNotAwait(Log<GameComponent>.Instance);

        // Whatever fails, the next player comes into a game that goes on.
        static async Task Try(Func<Task> step)
        {
            try
            {
                await step();
            }
            catch (Exception e)
            {
                Log<GameComponent>.Error(e, "A step back to the title screen failed");
            }
        }

        async Task GoOn()
        {
            await login.IsInLogoutFlow.WhenValueIsFalseAsync();
            var entering = _start!.WaitForPlayer();
            // Who doesn't come in after all chooses on the title screen.
            await (isNextKnown ? Task.WhenAny(entering, TaskUtil.Delay(LongestEntrance)) : Task.CompletedTask);
            if (!entering.IsCompleted)
                cover.Destroy();
            await entering;
            _isRestarting = false;
            await Try(_start.OpenHome);
            cover.OrNull()?.Destroy();
        }
    }

    public Task DoInParts(IEnumerable parts) => Stage.Current.DoInParts(parts);

    protected override void OnEnabled() => Keyboard.Pressed += HandleKey;

    protected override void OnDisabled() => Keyboard.Pressed -= HandleKey;

    protected override void OnDestroyed() => End();

    private void HandleKey(KeyPress press)
    {
        if (press is { Key: Key.Back, IsRepeat: false } && !Touches.CancelDrags() && !EndWriting())
            Root?.BackButtonManager.BackButtonStack.OnBackButton();
        if (press is { Key: Key.Enter, IsRepeat: false })
            Root?.DialogManager.DialogStack.OnEnter();
    }

    // A screen may begin with an empty field selected, and one key leaves it.
    private static bool EndWriting()
    {
        if (Selection.Object?.Get<TextInput>() is not { Text: not "" } field)
            return false;
        field.Deselect();
        return true;
    }

    private void Begin(GamePlace place, EngineThreadDispatcher mainThread)
    {
        _place = place;
        place.Backend.Begin();
        _start = new StartSequence(place, this, mainThread);
        _start.Run().DoNotAwait(Log<GameComponent>.Instance);
    }

    private void End()
    {
        _start?.Dispose();
        _place?.Backend.Dispose();
        (_start, _place) = (null, null);
    }
}
