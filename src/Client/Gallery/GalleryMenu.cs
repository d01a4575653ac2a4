using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Client.Gallery;

/// <summary>Which template is shown, and on which device.</summary>
internal sealed class GalleryMenu
{
    private static readonly Color Chosen = new(0x1E, 0x70, 0xC3);

    private readonly List<(SceneObject Item, Func<bool> IsChosen)> _choices = [];
    private Device _screen;
    private int _density;

    public GalleryMenu(Device device, IReadOnlyList<string> addresses)
    {
        _screen = device.IsTablet ? Device.Tablet768 : Device.Phone375;
        _density = device.Width / _screen.Width;
        Address = addresses[0];

        var menu = DesignScreen.Show(Load("gallery/Menu"));
        var choice = Load("gallery/MenuChoice");
        Offer(
            "Phone",
            menu.Find("Devices")!,
            choice,
            () => _screen == Device.Phone375,
            () => _screen = Device.Phone375
        );
        Offer(
            "Tablet",
            menu.Find("Devices")!,
            choice,
            () => _screen == Device.Tablet768,
            () => _screen = Device.Tablet768
        );
        for (var density = 1; density <= 3; density++)
        {
            var value = density;
            Offer($"x{value}", menu.Find("Densities")!, choice, () => _density == value, () => _density = value);
        }
        var row = Load("gallery/MenuRow");
        foreach (var address in addresses)
            Offer(address, menu.Find("Templates")!, row, () => Address == address, () => Address = address);
        ShowChoices();
    }

    public string Address { get; private set; }
    public Device Device => _screen.Dense(_density);

    public event Action? Changed;

    private static SceneObject Load(string address) =>
        Content.Load<SceneObject>(address).WaitInPlace() ?? throw new IOException($"The gallery needs {address}.");

    private void Offer(string text, SceneObject list, SceneObject template, Func<bool> isChosen, Action choose)
    {
        var item = template.Clone(list);
        item.Below<Label>().First().Text = text;
        item.Get<BasicButton>()!.OnTap.Raised += () =>
        {
            choose();
            ShowChoices();
            Changed?.Invoke();
        };
        _choices.Add((item, isChosen));
    }

    private void ShowChoices()
    {
        foreach (var (item, isChosen) in _choices)
            item.Get<Picture>()!.Color = isChosen() ? Chosen : Chosen with { A = 0 };
    }
}
