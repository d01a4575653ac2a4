using System.Collections;
using System.Text;
using Lightbox;

namespace Lexaloo.Tests.Contents;

public class ContentTest : StageTest
{
    private readonly string _folder = Directory.CreateTempSubdirectory("content").FullName;
    private readonly FolderLocator _files;

    public ContentTest()
    {
        Content.Locators.Clear();
        Content.Providers.Clear();
        _files = FileContent.AddTo(Stage.Content, [Path.Combine(_folder, "over"), Path.Combine(_folder, "under")]);
        Write("over/pictures/dot.svg", "<svg viewBox='0 0 2 2'><circle cx='1' cy='1' r='1'/></svg>");
        Write("under/pictures/dot.svg", "<svg viewBox='0 0 9 9'/>");
        Write("under/pictures/torn.svg", "<svg viewBox='0 0 9 9'>");
        Write("under/notes/one.txt", "first");
    }

    public override void Dispose()
    {
        Directory.Delete(_folder, recursive: true);
        base.Dispose();
    }

    [Fact]
    public async Task A_load_is_shared_until_its_last_user_is_gone()
    {
        var sprite = Content.Load<Sprite>("pictures/dot");
        var texture = Content.Load<Texture>("pictures/dot");
        Assert.False(texture.IsDone);
        texture.WaitInPlace();
        Assert.Equal(2, sprite.Result!.Size.X);
        Assert.Same(texture.Result, sprite.Result.Texture);
        Assert.Same(texture.Result, await Content.Load<Texture>("pictures/dot").Task);

        var shown = texture.Result!;
        texture.Release();
        texture.Release();
        Assert.True(shown.IsAlive());
        sprite.Release();
        Assert.False(shown.IsAlive());
        Assert.False(sprite.IsValid);
        Assert.NotSame(shown, Content.Load<Texture>("pictures/dot").WaitInPlace());
    }

    [Fact]
    public void A_drawing_may_begin_with_a_byte_order_mark()
    {
        Write("over/pictures/marked.svg", "\uFEFF<svg viewBox='0 0 2 2'/>");
        Assert.Equal(2, Content.Load<Texture>("pictures/marked").WaitInPlace()?.Width);
    }

    [Fact]
    public void An_answer_from_elsewhere_arrives_in_a_frame()
    {
        var text = Content.Load<string>("notes/one");
        var told = "";
        text.WhenDone(handle => told = handle.Result!);
        for (var i = 0; i < 10_000 && told == ""; i++)
        {
            Thread.Yield();
            Frame();
        }
        Assert.Equal("first", told);
    }

    [Theory]
    [InlineData("pictures/none", "pictures/none can't be loaded: there is no Texture at this address")]
    [InlineData("../under/pictures/dot", "../under/pictures/dot can't be loaded: there is no Texture at this address")]
    [InlineData("pictures/torn", "pictures/torn can't be loaded: Unexpected end of file")]
    public void What_cannot_be_loaded_is_logged_with_its_address(string address, string error)
    {
        var texture = Content.Load<Texture>(address);
        Assert.Null(texture.WaitInPlace());
        Assert.Equal(LoadStatus.Failed, texture.Status);
        Assert.Contains(error, Assert.Single(TakeErrors()));
        Assert.IsType<Texture>(Content.StandInOf(typeof(Texture)));
    }

    [Fact]
    public void A_routine_can_look_at_a_load_that_failed()
    {
        LoadStatus? seen = null;
        IEnumerator Load()
        {
            var texture = Content.Load<Texture>("pictures/torn");
            yield return texture;
            seen = texture.Status;
        }
        new SceneObject("host").Add<Picture>().StartRoutine(Load());
        Frame(2);
        Assert.Equal(LoadStatus.Failed, seen);
        Assert.Single(TakeErrors());
    }

    [Fact]
    public void All_addresses_of_a_type_are_listed_once() =>
        Assert.Equal(["pictures/dot", "pictures/torn"], _files.List(typeof(Sprite)));

    private void Write(string name, string text)
    {
        var path = Path.Combine(_folder, name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, Encoding.UTF8.GetBytes(text));
    }
}
