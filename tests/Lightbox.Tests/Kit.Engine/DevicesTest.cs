/*
 * Checks the helpers that deal with a device: keyboard height, tall screens, screenshots, and the
 * size and kind of a display. The nested Phone plays the device for the first two and is handed
 * over through static properties, which Dispose clears so that no later test meets it. The other
 * tests need no Phone: they render frames to real files, resize a stage of their own or look
 * devices up by name.
 */
using Lexaloo.Common.Devices;
using Lightbox;
using SkiaSharp;

namespace Lexaloo.Tests.Devices;

public class DevicesTest : StageTest
{
    private sealed class Phone : ISoftKeyboard, IScreenUtil
    {
        public int Covered { get; set; }

        public bool IsVisible => Covered > 0;

        /// <summary>
        /// What is left above the keyboard; the height of the keyboard follows as Display.Height
        /// minus this.
        /// </summary>
        public int VisibleHeight => Display.Height - Covered;

        public int InputHeight => 40;

        public float? MeasuredHeight { get; private set; }

        public void InitializeTallPhone(float height) => MeasuredHeight = height;
    }

    private readonly Phone _phone = new();

    public override void Dispose()
    {
        KeyboardUtils.SoftKeyboard = null;
        TallPhoneInitializer.ScreenUtil = null;
        base.Dispose();
    }

    [Fact]
    public void The_keyboard_covers_what_the_app_can_not_show()
    {
        Assert.Equal(0, KeyboardUtils.GetKeyboardHeight(includeInput: true));
        KeyboardUtils.SoftKeyboard = _phone;
        // With nothing covered the keyboard isn't visible, so the 40 of the input field aren't
        // added either.
        Assert.Equal(0, KeyboardUtils.GetKeyboardHeight(includeInput: true));

        _phone.Covered = 300;

        Assert.Equal(300, KeyboardUtils.GetKeyboardHeight(includeInput: false));
        // 300 covered plus the InputHeight of 40.
        Assert.Equal(340, KeyboardUtils.GetKeyboardHeight(includeInput: true));
    }

    [Fact]
    public void A_full_screen_tells_how_tall_the_phone_is()
    {
        TallPhoneInitializer.ScreenUtil = _phone;
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        canvas.Scale = 2;
        canvas.Object.Add<TallPhoneInitializer>();

        // The height isn't reported in the first frame but in the second, in canvas units: at a
        // scale of 2 that is half the display's height.
        Frame();
        Assert.Null(_phone.MeasuredHeight);
        Frame();

        Assert.Equal(Display.Height / 2f, _phone.MeasuredHeight);
    }

    [Fact]
    public void Pictures_of_the_screen_are_numbered()
    {
        // The folder "new" is left for ScreenShot to create.
        var folder = Path.Combine(Directory.CreateTempSubdirectory("shots").FullName, "new");
        var camera = new SceneObject("Camera").Add<ScreenShot>();
        (camera.Folder, camera.SizeMultiplier) = (folder, 2);

        var corner = new SceneObject("Corner", new SceneObject("Canvas").Add<Canvas>().Object).Add<Picture>();
        corner.Color = new Color(200, 100, 0);
        corner.Box!.Dock(Edge.Right, inset: 0, size: 10);
        corner.Box.Dock(Edge.Top, inset: 0, size: 10);

        for (var shot = 0; shot < 2; shot++)
        {
            Frame();
            camera.TakeShot = true;
            // The picture is requested between frames, and two more frames leave time to take and
            // write it before the next request.
            Frame(2);
        }

        Assert.Equal(
            ["screenshot_01.png", "screenshot_02.png"],
            Directory.GetFiles(folder).Select(Path.GetFileName).Order()
        );
        using var picture = SKBitmap.Decode(Path.Combine(folder, "screenshot_02.png"));
        Assert.Equal((2 * Display.Width, 2 * Display.Height), (picture.Width, picture.Height));
        // The square of 10 units is 20 pixels wide at a multiplier of 2. It fills the last 20
        // columns and rows 0 to 19, so this is its lower left pixel and the next one checked lies
        // just outside.
        Assert.Equal(new SKColor(200, 100, 0), picture.GetPixel(picture.Width - 20, 19));
        Assert.NotEqual(new SKColor(200, 100, 0), picture.GetPixel(picture.Width - 21, 20));
        Directory.Delete(Path.GetDirectoryName(folder)!, recursive: true);
    }

    [Theory]
    [InlineData(450, 860, 1, false, 375)]
    [InlineData(1280, 500, 1, false, 960)]
    [InlineData(1280, 800, 1, true, 1228.8)]
    [InlineData(1280, 800, 2, false, 600)]
    [InlineData(1640, 2360, 2, true, 768)]
    public void A_window_is_used_as_what_it_is_as_large_as(
        int width,
        int height,
        int density,
        bool isTablet,
        float units
    )
    {
        using var stage = new TestStage(Device.Window1280.Dense(density));
        stage.Stage.Display.SetNativeSize(width, height);
        // Units are pixels at 160 to the inch. In the first case 450 pixels give 375 units, which
        // takes a Dpi of 192: 450 / 192 * 160 = 375.
        Assert.Equal((isTablet, units), (Display.IsTablet, MathF.Round(width / Display.Dpi * 160, 1)));
    }

    [Theory]
    [InlineData("iPhone 12/13 Portrait", 1170, 2532, 460, false)]
    [InlineData("iPad Mini 6 Landscape", 2266, 1488, 326, true)]
    [InlineData("galaxytaba tablet z4", 900, 1440, 270, true)]
    public void Well_known_devices_can_be_played(string name, int width, int height, float dpi, bool isTablet)
    {
        var device = NamedResolutions.Find(name)!;

        Assert.Equal((width, height, dpi, isTablet), (device.Width, device.Height, device.Dpi, device.IsTablet));
    }
}
