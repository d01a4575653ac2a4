namespace Brisko.Core.Util;

public static class ResultExtensions
{
    /// <summary>Converts the value of a success; an error keeps its error information.</summary>
    public static Result<TSuccessOut, TError> Map<TSuccessIn, TSuccessOut, TError>(
        this Result<TSuccessIn, TError> result,
        Func<TSuccessIn, TSuccessOut> mapper
    ) =>
        result.IsSuccessful
            ? Result<TSuccessOut, TError>.Success(mapper(result.SuccessValue))
            : Result<TSuccessOut, TError>.Error(result.ErrorInfo);
}
