/*
 * Checks how binders turn a reference in a property into a picture, and what is shown while it
 * loads, when it is missing and when it is of a wrong kind. Show builds a page whose picture
 * starts with the sprite first, which serves as the default, and runs a few frames so that the
 * first load is done. Later changes go through PictureViewModel.Show, and tests look at the
 * picture both before and after the next frames.
 */
using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Tests.Ui;

public sealed class ImageBinderTest : ViewTest
{
    private const string Drawing =
        "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 20 10'><view id='tick' viewBox='0 0 8 10'/></svg>";

    public ImageBinderTest()
    {
        // The drawings are alike, so tests tell them apart by name.
        Views.Write("wide.svg", Drawing);
        Views.Write("other.svg", Drawing);
        Views.Write("first.svg", Drawing);
    }

    private (PictureViewModel Model, Picture Picture) Show(
        string settings = "",
        object? picture = null,
        string binder = "UIImageSpriteBinder"
    )
    {
        var model = Show<PictureViewModel>(
            $"""
            <Template model="PictureViewModel" size="300 40"><Picture sprite="first"/>
              <{binder} bindEvents="Start" bindProperty="Picture" {settings}/>
            </Template>
            """,
            picture
        );
        Stage.Frame(3);
        return (model, model.Object.Get<Picture>()!);
    }

    [Fact]
    public void What_a_property_names_is_loaded_and_shown()
    {
        var (model, picture) = Show("", AssetRef.Of("wide"));
        Assert.Equal("wide", picture.Sprite!.Name);
        model.Show(null);
        // No frame has run since: the default returns at once.
        Assert.Equal("first", picture.Sprite!.Name);
        // Only the last one shows.
        model.Show(AssetRef.Of("wide"));
        model.Show(new AssetRef<Sprite>("other"));
        // Without a loadingBehavior the picture is hidden while the next one loads.
        Assert.False(picture.Enabled);
        Stage.Frame(3);
        Assert.Equal(("other", true), (picture.Sprite!.Name, picture.Enabled));
    }

    [Fact]
    public void What_is_shown_may_stay_until_the_next_one_is_there()
    {
        var (model, picture) = Show(
            "loadingBehavior='DoNotChange' fallbackBehavior='DoNotChange'",
            AssetRef.Of("wide")
        );
        var before = picture.Sprite!;
        model.Show(AssetRef.Of("other"));
        // The old sprite is still on the screen, so it must not be released until the other has
        // taken its place.
        Assert.True(before.IsAlive());
        Assert.Same(before, picture.Sprite);
        Stage.Frame(3);
        Assert.Equal("other", picture.Sprite!.Name);
        Assert.False(before.IsAlive());
        model.Show(null);
        Assert.Equal("other", picture.Sprite.Name);
    }

    [Fact]
    public void A_cell_that_goes_on_to_an_entry_without_a_picture_shows_none()
    {
        var model = Show<PictureViewModel>(
            "<Template model='PictureViewModel' size='20 20'><RawPicture/><UIDownloadTextureBinder bindProperty='Picture'/></Template>",
            "wide"
        );
        Stage.Frame(3);
        var picture = model.Object.Get<RawPicture>()!;
        Assert.Equal("wide", picture.Texture!.Name);
        model.Show(null);
        // The template names no default, so the earlier texture must go rather than stay for the
        // wrong entry.
        Assert.Null(picture.Texture);
    }

    [Fact]
    public void A_part_of_a_drawing_is_named_by_the_template() =>
        Assert.Equal("tick", Show("subAssetName='tick'", new AssetRef<Texture>("wide")).Picture.Sprite!.Name);

    [Fact]
    public void What_can_not_be_loaded_shows_the_default()
    {
        var (model, picture) = Show("", new AssetRef<SpriteAtlas>("wide"));
        Assert.Equal("first", picture.Sprite!.Name);
        // An atlas alone doesn't tell which part is meant, so the default is shown.
        Assert.StartsWith("Missing subAssetName", Assert.Single(TakeErrors()));
        model.Show(AssetRef.Of("gone"));
        Stage.Frame(3);
        Assert.Equal(("first", true), (picture.Sprite!.Name, picture.Enabled));
        Assert.Single(TakeErrors());
        Assert.Single(Stage.TakeErrors());
    }

    /// <summary>
    /// A bare string is reported but still loaded as a name, while an address and a number leave
    /// the default.
    /// </summary>
    [Theory]
    [InlineData("https://example.com/a.png", "first", "Do not pass URIs")]
    [InlineData("wide", "wide", "Do not pass strings")]
    [InlineData(5, "first", "Invalid Sprite type")]
    public void Other_values_are_a_mistake(object value, string shown, string error)
    {
        Assert.Equal(shown, Show("", value).Picture.Sprite!.Name);
        Assert.StartsWith(error, Assert.Single(TakeErrors()));
    }

    /// <summary>
    /// The picture is 20 by 10 and the box 300 by 40: keeping the width gives a height of 150,
    /// keeping the height a width of 80.
    /// </summary>
    [Theory]
    [InlineData("KeepWidth", 300, 150)]
    [InlineData("KeepHeight", 80, 40)]
    public void A_box_may_take_the_proportions_of_a_picture(string fitMode, float width, float height)
    {
        var (_, picture) = Show($"fitMode='{fitMode}'", AssetRef.Of("wide"), "UIResizeToImageBinder");
        Assert.Equal(new(width, height), picture.Box!.Area.Size);
        Assert.Equal(("first", false), (picture.Sprite!.Name, picture.Enabled));
    }
}
