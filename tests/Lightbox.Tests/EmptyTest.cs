/*
 * Checks that Repository.Root names a folder that exists on disk.
 */
namespace Lexaloo.Tests;

public class EmptyTest
{
    [Fact]
    public void Repository_is_found() => Assert.True(Directory.Exists(Repository.Root));
}
