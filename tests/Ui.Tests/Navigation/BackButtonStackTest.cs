using Brisko.ObservableFramework;
using Lexaloo.Ui;

namespace Lexaloo.Tests.Ui;

public class BackButtonStackTest
{
    private readonly List<string> _heard = [];
    private readonly Keys _keys = new();

    [Fact]
    public void The_first_who_takes_the_key_ends_the_press()
    {
        var stack = new BackButtonStack(_keys, () => _keys);
        stack.Pressed += () => _heard.Add("pressed");
        stack.DialogHandler = new Handler("dialog", _heard, takes: true);
        stack.TooltipHandler = new Handler("tooltip", _heard, takes: false);
        stack.DefaultHandler = new Handler("default", _heard, takes: true);
        stack.OnBackButton();
        Assert.Equal(["pressed", "tooltip", "dialog"], _heard);

        stack.DialogHandler = null;
        stack.OnBackButton();
        Assert.Equal(["pressed", "tooltip", "default"], _heard[3..]);
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, true)]
    public void Presses_that_do_not_count_reach_nobody(bool isEnabled, bool isNavigating)
    {
        (_keys.IsEnabled, _keys.Navigating.Value) = (isEnabled, isNavigating);
        var stack = new BackButtonStack(_keys, () => _keys);
        stack.Pressed += () => _heard.Add("pressed");
        stack.DefaultHandler = new Handler("default", _heard, takes: true);
        stack.OnBackButton();
        Assert.Empty(_heard);
    }

    private sealed class Keys : IBackButtonManager, INavigationManager
    {
        public bool IsEnabled { get; set; } = true;
        public Observable<bool> Navigating { get; } = new(false);
        public IReadOnlyObservable<bool> IsNavigating => Navigating;
        public BackButtonStack BackButtonStack => throw new NotSupportedException();
    }

    private sealed class Handler(string name, List<string> heard, bool takes) : IBackButtonHandler
    {
        public bool OnBackButton()
        {
            heard.Add(name);
            return takes;
        }
    }
}
