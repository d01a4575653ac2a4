/*
 * Loads assets by address from two temporary folders and checks how loads are shared, released,
 * listed and reported when they fail. "over" is given before "under", so its file wins where both
 * have one. A load hands back a handle at once; its result comes by waiting in place, by awaiting
 * its task or in a later frame, and the asset lives until its users have released it. The app's
 * own tasks and ready values go through the same handles.
 */
using System.Collections;
using System.IO.Compression;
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
        // The same address has another size here, so a width of 2 proves that "over" was read.
        Write("under/pictures/dot.svg", "<svg viewBox='0 0 9 9'/>");
        // The closing tag is missing, so that there is a file to find but not to read.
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
        // Waiting for the texture finishes the sprite as well, whose result is read without a wait
        // of its own.
        texture.WaitInPlace();
        Assert.Equal(2, sprite.Result!.Size.X);
        Assert.Same(texture.Result, sprite.Result.Texture);
        Assert.Same(texture.Result, await Content.Load<Texture>("pictures/dot").Task);

        var shown = texture.Result!;
        // The texture was loaded twice, so two releases are due. The sprite still holds it and
        // keeps it alive until its own release; a later load makes a new one.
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
        // The encoder adds no mark of its own, so the one in the text becomes the first bytes of
        // the file.
        Write("over/pictures/marked.svg", "\uFEFF<svg viewBox='0 0 2 2'/>");
        Assert.Equal(2, Content.Load<Texture>("pictures/marked").WaitInPlace()?.Width);
    }

    [Fact]
    public void An_answer_from_elsewhere_arrives_in_a_frame()
    {
        var text = Content.Load<string>("notes/one");
        var told = "";
        text.WhenDone(handle => told = handle.Result!);
        // The callback comes during a frame, after another thread has read the file. The limit
        // turns an answer that never comes into a failed test instead of an endless loop.
        for (var i = 0; i < 10_000 && told == ""; i++)
        {
            Thread.Yield();
            Frame();
        }
        Assert.Equal("first", told);
    }

    /// <summary>
    /// The second address would lead from "over" to a file that exists, but a path out of the
    /// folder finds nothing. "torn" is found and fails while it is read.
    /// </summary>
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
            // The routine has to go on after a failure too; otherwise "seen" would stay null.
            yield return texture;
            seen = texture.Status;
        }
        new SceneObject("host").Add<Picture>().StartRoutine(Load());
        Frame(2);
        Assert.Equal(LoadStatus.Failed, seen);
        Assert.Single(TakeErrors());
    }

    [Fact]
    public void Work_of_the_app_is_shared_and_released_like_any_load()
    {
        var work = new TaskCompletionSource<string>();
        var released = new List<string>();
        var first = Content.Follow(work.Task, released.Add);
        var second = first.Share();
        // The app's task can't be finished from here, so waiting in place throws instead of
        // blocking.
        Assert.Throws<InvalidOperationException>(() => first.WaitInPlace());
        Assert.False(second.IsDone);

        work.SetResult("done");
        Assert.Equal("done", second.Result);
        // Load and share count as two users: the action gets the result only when the second is
        // gone, and after that the handle can't be shared again.
        first.Release();
        Assert.Empty(released);
        second.Release();
        Assert.Equal(["done"], released);
        Assert.Throws<InvalidOperationException>(() => second.Share());

        // This task has failed before it is followed, so status and error are there without a
        // frame.
        var failed = Content.Follow(Task.FromException<string>(new IOException("The disk is full.")));
        Assert.Equal((LoadStatus.Failed, "The disk is full."), (failed.Status, failed.Error!.Message));
        Assert.Single(TakeErrors());
    }

    [Fact]
    public async Task A_load_can_be_over_before_it_begins()
    {
        Assert.Equal("here", await Content.Loaded("here").Task);
        var missing = Content.Failed<string>(new FileNotFoundException());
        Assert.True(missing is { IsDone: true, Result: null, Error: FileNotFoundException });
    }

    [Fact]
    public void An_asset_may_come_from_a_stream()
    {
        // The archive is complete only once it is disposed, so the block ends before it is read;
        // leaveOpen keeps the memory stream usable after that.
        var packed = new MemoryStream();
        using (var zip = new ZipArchive(packed, ZipArchiveMode.Create, leaveOpen: true))
        using (var entry = new StreamWriter(zip.CreateEntry("dot.svg").Open()))
            entry.Write("<svg viewBox='0 0 5 5'/>");
        Stream Open() => new ZipArchive(packed).GetEntry("dot.svg")!.Open();

        var texture = Content.Load<Texture>(
            new ContentLocation("pack/dot", "texture", "dot", typeof(Texture), [], (Func<Stream>)Open)
        );

        Assert.Equal(5, texture.WaitInPlace()?.Width);
    }

    /// <summary>
    /// A file without an extension and one addressed with it both give their bytes as they are.
    /// </summary>
    [Theory]
    [InlineData("notes/raw")]
    [InlineData("notes/one.txt")]
    public void Any_file_can_be_had_as_its_bytes(string address)
    {
        Write("over/notes/raw", "first");

        Assert.Equal("first"u8.ToArray(), Content.Load<byte[]>(address).WaitInPlace());
    }

    /// <summary>
    /// "dot" is in both folders but listed once. "torn" is listed although it can't be read, as
    /// listing doesn't load.
    /// </summary>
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
