using Brisko.Core.Util;
using Lexaloo.Common.Errors;

namespace Lexaloo.Tests.Errors;

public class ErrorUtilsTest
{
    [Fact]
    public void The_first_error_that_says_something_is_told()
    {
        var silent = new ErrorInfo(null, "", new ErrorInfo(null, "", new ErrorInfo(null, "offline")));

        Assert.Equal("offline", ErrorUtils.GetMessage(silent));
        Assert.Equal(
            "disk",
            ErrorUtils.GetMessage(new ErrorInfo(null, "", exception: new IOException("", new TimeoutException("disk"))))
        );
        Assert.Equal("", ErrorUtils.GetMessage((Exception?)null));
        Assert.Equal("", ErrorUtils.GetMessage((ErrorInfo?)null));
    }
}
