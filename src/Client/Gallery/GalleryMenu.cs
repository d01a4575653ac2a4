/*
 * Builds the gallery's menu and holds what is currently picked: screen shape, density, language,
 * theme and template. Each group of choices is made by Offer from a list, a getter and a setter,
 * so the menu's own fields and properties are the single record of the state. A tap stores the
 * value, repaints all choices and then raises Changed, after which listeners read the properties.
 */
using Lexaloo.App;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Client.Gallery;

/// <summary>What is shown, on which device, and in which language and theme.</summary>
internal sealed class GalleryMenu
{
    private static readonly Color Chosen = new(0x1E, 0x70, 0xC3);

    private static readonly (string, Device)[] Screens =
    [
        ("Phone", Device.Phone375),
        ("Low", Device.ShortPhone375),
        ("Tablet", Device.Tablet768),
        ("Wide", Device.Window1280),
    ];

    /// <summary>
    /// Holds a question for each item instead of a flag, so the answer always follows the current
    /// state.
    /// </summary>
    private readonly List<(SceneObject Item, Func<bool> IsChosen)> _choices = [];
    private Device _screen;
    private int _density;

    public GalleryMenu(Device device, IReadOnlyList<string> addresses)
    {
        // Matches by the start of the name, so a denser variant still finds its shape; an unknown
        // device falls back to the phone.
        _screen = Device.Shapes.FirstOrDefault(shape => device.Name.StartsWith(shape.Name)) ?? Device.Phone375;
        // Whole-number division: a device 750 wide on a shape of 375 gives 2.
        _density = device.Width / _screen.Width;
        // The list of addresses must not be empty, as its first entry is shown at the start.
        Address = addresses[0];

        var menu = DesignScreen.Show(Load("gallery/Menu"));
        Offer(menu.Find("Devices")!, Screens, () => _screen, screen => _screen = screen);
        Offer(menu.Find("Densities")!, [("x1", 1), ("x2", 2), ("x3", 3)], () => _density, value => _density = value);
        Offer(
            menu.Find("Languages")!,
            Locales.ByLanguage.Keys.Select(static key => (key, key)),
            () => Language,
            language => Language = language
        );
        Offer(menu.Find("Themes")!, SampleTheme.All, () => Theme, theme => Theme = theme);
        Offer(
            menu.Find("Templates")!,
            addresses.Select(static address => (address, address)),
            () => Address,
            address => Address = address,
            "gallery/MenuRow"
        );
        // Needed once after all groups are built, since Offer paints nothing by itself. Changed
        // isn't raised for this first state.
        ShowChoices();
    }

    public string Address { get; private set; }
    public string Language { get; private set; } = "en";

    /// <summary>None for the usual look.</summary>
    public string? Theme { get; private set; }
    /// <summary>
    /// Put together at each read, so a change of shape keeps the density and the other way round.
    /// </summary>
    public Device Device => _screen.Dense(_density);

    public event Action? Changed;

    /// <summary>
    /// Waits for the content on the spot, and turns a missing one into an exception that names its
    /// address.
    /// </summary>
    private static SceneObject Load(string address) =>
        Content.Load<SceneObject>(address).WaitInPlace() ?? throw new IOException($"The gallery needs {address}.");

    private void Offer<T>(
        SceneObject list,
        IEnumerable<(string Text, T Value)> choices,
        Func<T> chosen,
        Action<T> choose,
        string template = "gallery/MenuChoice"
    )
    {
        foreach (var (text, value) in choices)
        {
            var item = Load(template).Clone(list);
            item.Below<Label>().First().Text = text;
            // The order counts: the value is stored before the repaint and before listeners are
            // told, so both see the new state.
            item.Get<BasicButton>()!.OnTap.Raised += () =>
            {
                choose(value);
                ShowChoices();
                Changed?.Invoke();
            };
            // The static Equals copes with null, which stands for the usual theme.
            _choices.Add((item, () => Equals(chosen(), value)));
        }
    }

    private void ShowChoices()
    {
        // Repaints every group, because picking one item also unmarks another. Unmarked items keep
        // the colour but become fully transparent.
        foreach (var (item, isChosen) in _choices)
            item.Get<Picture>()!.Color = isChosen() ? Chosen : Chosen with { A = 0 };
    }
}
