using Lexaloo.Client.Gallery;
using Lightbox;

namespace Lexaloo.Tests.Gallery;

public class GalleryMenuTest
{
    [Fact]
    public void Everything_shows_in_each_shape_language_and_theme()
    {
        using var stage = new TestStage(new Device("Menu", 220, 860, 160));
        var menu = new GalleryMenu(Device.Tablet768.Dense(2), ["gallery/Binders", "gallery/Widgets"]);
        stage.Frame();
        Assert.Equal("Tablet768x2", menu.Device.Name);

        foreach (var choice in new[] { "Wide", "x1", "pt", "Autumn", "gallery/Widgets" })
            stage.Tap(text: choice);

        Assert.Equal(
            ("Window1280", "pt", "autumn", "gallery/Widgets"),
            (menu.Device.Name, menu.Language, menu.Theme, menu.Address)
        );
    }
}
