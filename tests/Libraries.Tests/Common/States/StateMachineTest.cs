using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Brisko.ObservableFramework;
using Brisko.Singleton;
using Lexaloo.Common.Conditions;
using Lexaloo.Common.Events;
using Lexaloo.Common.States;

namespace Lexaloo.Tests.States;

public sealed class StateMachineTest : IDisposable
{
    private enum Login
    {
        LoggedOut,
        Connecting,
        ShowingScreens,
        LoggedIn,
    }

    private sealed class LoginConfirmed : SingletonEvent<LoginConfirmed>;

    private sealed class WaitForConnection(Observable<bool> isOnline) : ObservableStateHandler<Login>(isOnline)
    {
        public override Login State => Login.Connecting;

        protected override Login NextState => Login.ShowingScreens;
    }

    private sealed class WaitForPlayer : EventStateHandler<Login, LoginConfirmed>
    {
        public override Login State => Login.ShowingScreens;

        protected override Login NextState => Login.LoggedIn;
    }

    /// <summary>Does what the test says.</summary>
    private sealed class Handler(Login state, Func<Handler, bool>? enter = null, Action? exit = null)
        : StateHandlerBase<Login>
    {
        public override Login State => state;

        protected override bool OnEnter() => enter?.Invoke(this) ?? true;

        protected override void OnExit() => exit?.Invoke();
    }

    private readonly IEventBus? _previousBus = Singleton<IEventBus>.Replace(new ConcurrentEventBus());
    private readonly RecordedCrashReports _reports = new();
    private readonly StateMachine<Login> _machine = new("Login", Login.LoggedOut);
    private readonly List<string> _changes = [];

    public StateMachineTest() =>
        _machine.StateChanged += (_, change) => _changes.Add($"{change.FromState} -> {change.ToState}");

    public void Dispose()
    {
        _reports.Dispose();
        Singleton<IEventBus>.Replace(_previousBus);
    }

    [Fact]
    public void A_login_moves_on_by_its_handlers()
    {
        var isOnline = new Observable<bool>(false);
        _machine.RegisterStateHandler(new WaitForConnection(isOnline));
        _machine.RegisterStateHandler(new WaitForPlayer());
        var loggedIn = _machine.WhenStateReached(Login.LoggedIn);

        Assert.True(_machine.ChangeState(Login.Connecting));
        GameEventBus.Instance.Dispatch(LoginConfirmed.Instance);
        Assert.Equal(Login.Connecting, _machine.CurrentState);

        isOnline.Value = true;
        Assert.Equal(Login.ShowingScreens, _machine.CurrentState);
        Assert.False(loggedIn.IsCompleted);

        GameEventBus.Instance.Dispatch(LoginConfirmed.Instance);
        Assert.Equal((Login.ShowingScreens, Login.LoggedIn), (_machine.PreviousState, _machine.CurrentState));
        Assert.True(loggedIn.IsCompleted);
        Assert.True(_machine.WhenStateReached(Login.LoggedIn).IsCompleted);
        Assert.Equal(0, GameEventBus.Instance.GetSubscriptionCount<LoginConfirmed>());
        Assert.Empty(_reports.Breadcrumbs);
    }

    [Fact]
    public void A_change_asked_for_during_another_one_follows_it()
    {
        var isOnline = new Observable<bool>(true);
        _machine.RegisterStateHandler(new WaitForConnection(isOnline));

        Assert.True(_machine.ChangeState(Login.Connecting));

        Assert.Equal(["LoggedOut -> Connecting", "Connecting -> ShowingScreens"], _changes);
        Assert.Equal(Login.ShowingScreens, _machine.CurrentState);
        Assert.Equal(
            [
                "StateMachine.ChangeState; message=Attempting to queue more than one next state; "
                    + "currentState=Connecting; _nextState=; nextState=",
                "ERROR GetType; message=Unexpected transition Connecting -> ShowingScreens",
            ],
            _reports.Breadcrumbs
        );
    }

    [Fact]
    public void Of_several_requests_during_a_change_the_last_one_counts()
    {
        var answers = new List<bool>();
        _machine.RegisterStateHandler(new Handler(Login.Connecting, handler =>
            {
                answers.Add(handler.ChangeState(Login.LoggedIn));
                answers.Add(handler.ChangeState(Login.ShowingScreens));
                answers.Add(handler.ChangeState(Login.ShowingScreens));
                return true;
            }));

        _machine.ChangeState(Login.Connecting);

        Assert.Equal([false, false, false], answers);
        Assert.Equal(["LoggedOut -> Connecting", "Connecting -> ShowingScreens"], _changes);
        Assert.Equal(
            2,
            _reports.Breadcrumbs.Count(crumb => crumb.StartsWith("StateMachine", StringComparison.Ordinal))
        );
    }

    [Fact]
    public void Asking_for_the_current_state_does_nothing()
    {
        _machine.RegisterStateHandler(new Handler(Login.LoggedOut, exit: () => Assert.Fail("It was left.")));

        Assert.False(_machine.ChangeState(Login.LoggedOut));

        Assert.Empty(_changes);
    }

    [Fact]
    public void A_handler_that_fails_on_entry_does_not_bring_the_machine_to_a_stand()
    {
        _machine.RegisterStateHandler(new Handler(Login.Connecting, handler =>
            {
                handler.ChangeState(Login.ShowingScreens);
                throw new IOException("on purpose");
            }));

        Assert.Throws<IOException>(() => _machine.ChangeState(Login.Connecting));

        Assert.Equal(Login.ShowingScreens, _machine.CurrentState);
        Assert.True(_machine.ChangeState(Login.LoggedIn));
    }

    [Fact]
    public void Handlers_that_share_a_state_are_entered_in_turn_and_all_left()
    {
        using var log = new RecordedLog();
        var steps = new List<string>();
        var owner = new Handler(Login.Connecting, _ => Entered("owner"), () => steps.Add("owner left"));
        owner.AddDelegateState(new Handler(Login.Connecting, _ => !Entered("first"), () => throw new IOException()));
        owner.AddDelegateState(new Handler(Login.Connecting, _ => Entered("second"), () => steps.Add("second left")));
        _machine.RegisterStateHandler(owner);

        _machine.ChangeState(Login.Connecting);
        Assert.Equal(["owner", "first"], steps);

        _machine.Dispose();
        Assert.Equal(["owner", "first", "second left", "owner left"], steps);
        Assert.Equal(["Sub-state error encountered on exit for Connecting"], log.Texts);

        bool Entered(string name)
        {
            steps.Add(name);
            return true;
        }
    }

    [Fact]
    public void A_strict_machine_takes_only_states_that_have_a_handler()
    {
        var entered = 0;
        var strict = new StrictStateMachine<Login>("Board", new Handler(Login.LoggedOut, _ => ++entered > 0));
        Assert.Equal(1, entered);

        var error = Assert.Throws<ArgumentException>(() => strict.ChangeState(Login.LoggedIn));

        Assert.Equal("Transitioning to unsupported state LoggedIn", error.Message);
        Assert.Equal(Login.LoggedOut, strict.CurrentState);
    }

    [Flags]
    private enum Blocker
    {
        Dialog = 1,
        Animation = 2,
    }

    private sealed class WaitForBoard(MultiToggler<Blocker> toggler) : MultiTogglerStateHandler<Login, Blocker>(toggler)
    {
        public override Login State => Login.Connecting;

        protected override Login NextState => Login.LoggedIn;
    }

    [Fact]
    public void A_state_lasts_while_anything_blocks_its_toggler()
    {
        var toggler = new MultiToggler<Blocker>(Blocker.Dialog | Blocker.Animation);
        _machine.RegisterStateHandler(new WaitForBoard(toggler));
        _machine.ChangeState(Login.Connecting);

        toggler.Enable(Blocker.Dialog);
        Assert.Equal(Login.Connecting, _machine.CurrentState);

        toggler.Enable(Blocker.Animation);
        Assert.Equal(Login.LoggedIn, _machine.CurrentState);
    }

    [Fact]
    public void A_flag_that_another_listener_has_used_first_does_not_move_the_machine_twice()
    {
        var isOnline = new Observable<bool>(false);
        isOnline.Changed += (_, _) => _machine.ChangeState(Login.LoggedIn);
        _machine.RegisterStateHandler(new WaitForConnection(isOnline));
        _machine.ChangeState(Login.Connecting);

        isOnline.Value = true;

        Assert.Equal(Login.LoggedIn, _machine.CurrentState);
    }
}
