/*
 * Checks Result, which carries either a success or an ErrorInfo, and the messages an ErrorInfo
 * puts together. A result also records whether its outcome was looked at, so merely reading a
 * property can change its state. The tests cover reading either side, that record keeping,
 * mapping, and the choice and format of error texts.
 */
using Brisko.Core.Util;

namespace Lexaloo.Tests.Kit;

public class ResultTest
{
    private enum Trouble
    {
        /// <summary>
        /// Comes first and so has the value zero, which makes it the default that ErrorValue gives
        /// on a success.
        /// </summary>
        Unknown,
        Timeout,
    }

    [Fact]
    public void A_service_hands_back_a_value_or_the_reason_for_its_failure()
    {
        static Result<int, Trouble> Parse(string text) =>
            int.TryParse(text, out var number)
                ? Result<int, Trouble>.Success(number)
                : Result<int, Trouble>.Error(Trouble.Timeout, "not a number");

        var good = Parse("42");
        Assert.True(good.IsSuccessful);
        Assert.Null(good.ErrorInfo);
        Assert.Equal(42, good.SuccessValue);
        Assert.Equal("Success: 42", good.ToString());

        var bad = Parse("forty-two");
        Assert.False(bad.IsSuccessful);
        Assert.Equal(Trouble.Timeout, bad.ErrorValue);
        Assert.Equal("not a number", bad.ErrorInfo.Message);
        Assert.Equal("Error: Error=Timeout, Message=not a number.", bad.ToString());
    }

    [Fact]
    public void Reading_the_wrong_side_gives_the_default_value_and_never_throws()
    {
        Assert.Equal(0, Result<int, Trouble>.Error(Trouble.Timeout).SuccessValue);
        Assert.Equal(Trouble.Unknown, Result<Trouble>.Success().ErrorValue);
        // The result without a type argument gives null here, where the one typed by the enum
        // gives the enum's zero value.
        Assert.Null(Result.Success().ErrorValue);
    }

    [Fact]
    public void Only_a_real_look_at_the_outcome_marks_it_as_checked()
    {
        // Applies one way of looking to a fresh failed result and reports whether that marked it.
        // A new result is needed each time, because a mark left by one look would hide what the
        // next one does.
        static bool MarkedBy(Action<Result<Trouble>> look)
        {
            var result = Result<Trouble>.Error(Trouble.Timeout);
            look(result);
            return result.ErrorChecked;
        }

        Assert.False(MarkedBy(result => result.PeekSuccessful()));
        Assert.False(MarkedBy(result => result.ToString()));
        Assert.True(MarkedBy(result => _ = result.IsSuccessful));
        Assert.True(MarkedBy(result => _ = result.ErrorInfo));
        Assert.True(MarkedBy(result => _ = result.ErrorValue));
        // Reading through the base type must mark the result as well, although the declared type
        // of the expression is different.
        Assert.True(MarkedBy(result => _ = ((Result)result).ErrorValue));
        Assert.True(MarkedBy(result => result.PreventUncheckedError()));
    }

    [Fact]
    public void Mapping_converts_a_success_and_passes_on_an_error()
    {
        var error = new ErrorInfo<Trouble>(Trouble.Timeout);

        Assert.Equal("7", Result<int, Trouble>.Success(7).Map(number => $"{number}").SuccessValue);
        // The error must come through as the same instance, and Unreachable throws if the mapping
        // is called for it.
        Assert.Same(error, Result<int, Trouble>.Error(error).Map<int, int, Trouble>(Unreachable).ErrorInfo);

        static int Unreachable(int number) => throw new InvalidOperationException("An error has no value to map.");
    }

    /// <summary>
    /// A given message wins. Without one, the text comes from the error value (Timeout gives
    /// "Timeout"), from the inner error, or from the exception. The row with both an inner error
    /// and an exception shows that the inner error goes first.
    /// </summary>
    public static TheoryData<ErrorInfo, string> Messages =>
        new()
        {
            { new ErrorInfo(Trouble.Timeout, "given"), "given" },
            { new ErrorInfo(Trouble.Timeout, ""), "" },
            { new ErrorInfo(Trouble.Timeout), "Timeout" },
            { new ErrorInfo(null, null, new ErrorInfo("inner"), new IOException("disk")), "inner" },
            { new ErrorInfo(null, exception: new IOException("disk")), "disk" },
            { new ErrorInfo(null), "" },
        };

    /// <summary>
    /// With discovery enumeration disabled, xUnit reads the rows when the test runs and does not
    /// list each as a separate case beforehand.
    /// </summary>
    [Theory]
    [MemberData(nameof(Messages), DisableDiscoveryEnumeration = true)]
    public void An_error_takes_the_best_message_it_can_find(ErrorInfo error, string message) =>
        Assert.Equal(message, error.Message);

    [Fact]
    public void An_error_tells_its_inner_errors_or_its_exception()
    {
        var inner = new ErrorInfo(Trouble.Timeout, "slow");

        Assert.Equal(
            "Error=5, Message=outer.  Inner Error: \nError=Timeout, Message=slow.",
            new ErrorInfo(5, "outer", inner).ToString()
        );
        // When both are given, the exception is printed and the inner error is left out. The stack
        // trace is blank because this exception was created but never thrown.
        Assert.Equal(
            "Error=, Message=outer, Exception Type=System.IO.IOException, Exception Message=disk, Stack Trace: ",
            new ErrorInfo(null, "outer", inner, new IOException("disk")).ToString()
        );
    }
}
