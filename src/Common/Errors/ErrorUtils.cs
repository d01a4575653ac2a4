using Brisko.Core.Util;
using Lexaloo.Common.Text;

namespace Lexaloo.Common.Errors;

/// <summary>Finds the first error that says something, from the outermost inward.</summary>
public static class ErrorUtils
{
    public static string GetMessage(Exception? exception) =>
        exception is null
            ? ""
            : StringUtils.CoalesceNullOrEmpty(exception.Message, exception.InnerException?.Message, "")!;

    public static string GetMessage(ErrorInfo? errorInfo) =>
        errorInfo is null
            ? ""
            : StringUtils.CoalesceNullOrEmpty(
                errorInfo.Message,
                GetMessage(errorInfo.Exception),
                GetMessage(errorInfo.InnerError)
            )!;
}
