/*
 * Builds a published program's folders in a temporary place and checks that the search finds its
 * assets and content from the program's folder.
 */
using Lightbox;

namespace Lexaloo.Tests.Contents;

public sealed class ContentFoldersTest
{
    [Theory]
    [InlineData("", "")]
    [InlineData("Lexaloo.app/Contents/MacOS", "Lexaloo.app/Contents/Resources")]
    public void The_content_is_found_wherever_a_published_program_has_it(string program, string content)
    {
        var folder = Directory.CreateTempSubdirectory("content").FullName;
        var place = Path.GetFullPath(Path.Combine(folder, content));
        Directory.CreateDirectory(Path.Combine(place, "assets"));
        Directory.CreateDirectory(Path.Combine(place, "content", "fonts"));
        // In the second case the program's own folder doesn't exist, only its neighbor, and assets
        // have to come before content.
        var found = ContentFolders.Find(Path.Combine(folder, program));
        Assert.Equal([Path.Combine(place, "assets"), Path.Combine(place, "content")], found);
        Directory.Delete(folder, recursive: true);
    }
}
