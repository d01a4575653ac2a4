/*
 * Checks how HostProblem.From finds the library that is missing from the exception of a failed
 * load, and whether the system or the program's own content lacks it.
 */
using Lightbox;

namespace Lexaloo.Tests.Windows;

public class HostProblemTest
{
    [Theory]
    [InlineData(
        "libpthread.so.0: cannot open shared object file: No such file or directory",
        "libpthread.so.0",
        HostLack.Library
    )]
    [InlineData(
        "/app/libSkiaSharp.so: cannot open shared object file: No such file or directory",
        "libSkiaSharp",
        HostLack.Content
    )]
    [InlineData("", "libSkiaSharp", HostLack.Content)]
    public void The_library_that_is_really_missing_is_named(string reason, string name, HostLack lack)
    {
        // The message quotes libSkiaSharp in each case. The reason line may name another library,
        // which then counts; with an empty reason the quoted name has to do.
        var error = new DllNotFoundException(
            $"Unable to load shared library 'libSkiaSharp'. Try LD_DEBUG:\n{reason}\n"
        );
        // The load error lies inside another exception, so From has to look at the inner one.
        var problem = HostProblem.From(new TypeInitializationException("SkiaApi", error));
        Assert.Equal((name, lack), (problem!.Name, problem.Lack));
        Assert.Null(HostProblem.From(new InvalidOperationException()));
    }
}
