using Lexaloo.App;
using Lexaloo.Client;

namespace Lexaloo.Tests.Views;

public sealed class NamesInSourcesTest : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory]
    [InlineData("""LocMain.Text("dialog_ok", 3)""", null)]
    [InlineData("""LocMain.Text("no_key")""", "there is no text no_key in the package Main")]
    [InlineData("""sounds.OnAudioEvent("gameWon")""", null)]
    [InlineData("""sounds.OnAudioEvent("noSound", delay: 2)""", "there is no ProtoSound noSound")]
    [InlineData("""sounds.OnAudioEvent(isWon ? "noSound" : "gameLost")""", "there is no ProtoSound noSound")]
    [InlineData("""sounds.OnAudioEvent($"star{index}")""", null)]
    public void What_code_names_and_nobody_has_is_found(string call, string? problem)
    {
        File.WriteAllText(Path.Combine(_folder, "Caller.cs"), $"{call};");
        var content = new ContentPacker(Path.Combine(Repository.Root, "assets"));
        Assert.Equal(problem is null ? [] : [problem], NamesInSources.Check(_folder, content).Select(one => one.Text));
    }
}
