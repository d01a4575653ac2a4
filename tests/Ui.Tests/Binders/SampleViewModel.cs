/*
 * Offers binders values of many types, along with functions whose calls are recorded in Called.
 * The plain setters do not notify, so a test assigns a value first and then calls Tell or
 * TellEverything to make binders read it.
 */
using Brisko.ObservableFramework;
using Lexaloo.Common.Localisation;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Ui;

/// <summary>Has a property of each kind that binders read, and functions to call.</summary>
public sealed class SampleViewModel : ViewModelBase
{
    private int _reads;

    public List<string> Called { get; } = [];

    public string Text { get; set; } = "Ann";
    public int Count { get; set; } = 3;
    public long Large { get; set; } = long.MaxValue;
    public double Half { get; set; } = 2.5;
    public bool IsOpen { get; set; }
    /// <summary>
    /// Starts as null, so at first no state is chosen.
    /// </summary>
    public Moods? Mood { get; set; }
    public Color Tint { get; set; } = new(255, 0, 0);
    public string[] Names { get; set; } = ["a", "b", "c"];
    public int[] None { get; } = [];
    /// <summary>
    /// Evaluated anew on each enumeration from the current Names: "a", "b", "c" give 97, 98, 99. An
    /// empty name would throw.
    /// </summary>
    public IEnumerable<int> Sequence => Names.Select(name => (int)name[0]);
    public Dictionary<string, object?> Map { get; } = new() { ["x"] = 1 };
    public Observable<int> Score { get; } = new(7);
    public Observable<string[]> Words { get; } = new(["one", "two"]);
    /// <summary>
    /// Throws on each read, for tests of a getter that fails.
    /// </summary>
    public string Broken => throw new InvalidOperationException("on purpose");
    public long Coins { get; set; } = 12345;
    public int Seconds { get; set; }
    public DateTime Day { get; } = new(2026, 5, 1, 12, 0, 0, DateTimeKind.Utc);
    public LocKey Key => LocStartup.Offline;
    public string Markup => "<b>";
    /// <summary>
    /// Only the setter is public, so reading from outside needs reflection that ignores access.
    /// </summary>
    public string Hidden { private get; set; } = "";

    public enum Moods
    {
        Calm,
        Glad,
    }

    /// <summary>How often it was read.</summary>
    public int Reads => ++_reads;

    public void TellEverything() => NotifyEverything();

    public void Tell(string propertyName) => NotifyPropertyChanged(propertyName);

    public void Open() => Called.Add("Open");

    public void Fail() => throw new InvalidOperationException("on purpose");

    public void Choose(int index) => Called.Add($"Choose {index}");

    public void Say(string text) => Called.Add($"Say {text}");
}
