using Brisko.Core.Util;
using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Has a property of each kind that binders show, for the gallery.</summary>
public sealed class TestViewModel : ViewModelBase
{
    public enum TestEnumStates
    {
        Morning,
        Noon,
        Evening,
    }

    private const int CountDownSeconds = 120;

    private static readonly Color[] Colors = [new(239, 63, 42), new(31, 185, 173), new(30, 112, 195)];

    private long _startTime;

    [Set]
    public string TestString { get; set; } = "";

    [Set]
    public int TestInt { get; set; }

    public int TestClicks { get; private set; }

    [Observe(ObserveFrequency.Second)]
    public int TestTimer => (int)(TimeUtil.Clock.GetUtcNow().ToUnixTimeSeconds() - _startTime);

    [Observe(ObserveFrequency.Second)]
    public bool TestTimerIsOdd => TestTimer % 2 != 0;

    [Observe(ObserveFrequency.Second)]
    public int CountDownTimer => CountDownSeconds - TestTimer % CountDownSeconds;

    [Observe(ObserveFrequency.Second)]
    public float FractionOfCountDown => 1 - CountDownTimer / (float)CountDownSeconds;

    [Observe(ObserveFrequency.Second)]
    public TestEnumStates TestState => (TestEnumStates)(TestTimer % 3);

    [Observe(ObserveFrequency.Second)]
    public Color CycledColor => Colors[TestTimer % Colors.Length];

    [Observe(ObserveFrequency.Second)]
    public IReadOnlyList<int> TestList => TestTimerIsOdd ? [4, 5] : [1, 2, 3];

    [Observe(ObserveFrequency.Second)]
    public IAssetRef<Sprite> CycledSprite => new AssetRef<Sprite>(TestTimerIsOdd ? "pictures/disc" : "pictures/season");

    [Observe(ObserveFrequency.Second)]
    public string CycledSkin => TestTimerIsOdd ? "evening" : "day";

    [Observe(ObserveFrequency.Second)]
    public IReadOnlyList<string> TestMessages => TestTimerIsOdd ? ["Hi!"] : ["How are you?"];

    protected override bool SupportsObserveAttribute => true;

    public void TestClick()
    {
        TestClicks++;
        NotifyPropertyChanged(nameof(TestClicks));
    }

    protected override void HandleModelRootReady() => Initialize();

    protected override void OnCreated()
    {
        base.OnCreated();
        _startTime = TimeUtil.Clock.GetUtcNow().ToUnixTimeSeconds();
    }
}
