/*
 * Checks the precondition helpers, whose results convert to bool and carry an error message on
 * failure. Single checks are compared with their exact texts from the Checks table;
 * MultiPreconditions gathers the failures of several checks into one text, whose size is limited.
 */
using Brisko.Core.ErrorHandling;

namespace Lexaloo.Tests.Kit;

public class PreconditionsTest
{
    [Fact]
    public void An_operation_returns_early_when_its_arguments_are_bad()
    {
        // The intended use: the result converts to bool in the condition, so a bad argument leads
        // to an early return and not to an exception.
        static int Length(string? text) => Preconditions.NotNull(text, "text") ? text!.Length : -1;

        Assert.Equal(4, Length("word"));
        Assert.Equal(-1, Length(null));
    }

    /// <summary>
    /// Each row pairs a result with its expected message, where null stands for success. A caller's
    /// text follows the standard sentence after a space, and an empty one adds nothing. Format
    /// arguments are filled in, but text without arguments is left alone, so the stray brace does
    /// not break formatting.
    /// </summary>
    public static TheoryData<PreconditionsResult, string?> Checks =>
        new()
        {
            { Preconditions.True(true), null },
            { Preconditions.True(false), "Precondition Failed! Statement is not true." },
            { Preconditions.True(false, ""), "Precondition Failed! Statement is not true." },
            { Preconditions.False(true), "Precondition Failed! Statement is not false." },
            {
                Preconditions.NotNull<string>(null, "heartBeat"),
                "Precondition Failed! Object is null when it's supposed to be not null. heartBeat"
            },
            {
                Preconditions.NullStruct<int>(5),
                "Precondition Failed! Nullable struct is not null when it's supposed to be null."
            },
            {
                Preconditions.NotNullStruct<int>(null),
                "Precondition Failed! Nullable struct is null when it's supposed to be not null."
            },
            {
                Preconditions.NotNullOrEmpty(""),
                "Precondition Failed! String is null or empty when it's supposed to be not null or empty."
            },
            {
                Preconditions.True(false, "{0} is more than {1}", 5, 4),
                "Precondition Failed! Statement is not true. 5 is more than 4"
            },
            {
                Preconditions.False(true, "stray { brace"),
                "Precondition Failed! Statement is not false. stray { brace"
            },
        };

    /// <summary>
    /// The rows are read when the test runs and not at discovery, so the result objects need not be
    /// serializable by the test runner.
    /// </summary>
    [Theory]
    [MemberData(nameof(Checks), DisableDiscoveryEnumeration = true)]
    public void A_check_converts_to_true_or_carries_its_message(PreconditionsResult check, string? message)
    {
        Assert.Equal(message, check.ErrorMessage);
        // The expected bool makes the compiler convert check to bool, so this tests the implicit
        // conversion.
        Assert.Equal(message == null, check);
    }

    [Fact]
    public void Several_checks_gather_their_messages()
    {
        var checks = new MultiPreconditions();
        // With no checks made yet, the gathered result counts as a success.
        Assert.True(checks.AsPreconditionsResult());

        checks.NotNull("present");
        checks.True(false, "first");
        checks.False(true, "second");

        Assert.False(checks.IsSuccessful);
        // Only failures add text; the passed NotNull leaves no trace. A semicolon and a line break
        // separate the messages, with nothing after the last.
        Assert.Equal(
            $"Precondition Failed! Statement is not true. first;{Environment.NewLine}"
                + "Precondition Failed! Statement is not false. second",
            checks.ErrorMessage
        );
    }

    [Fact]
    public void The_gathered_text_stays_short_however_much_fails()
    {
        var checks = new MultiPreconditions();
        // A result built from a message counts as a failure. This one is long enough to be cut,
        // and the loop adds 19 more, for 20 failures in all.
        checks.CheckForFailure(new PreconditionsResult(new string('x', 10_000)));
        for (var i = 2; i <= 20; i++)
            checks.CheckForFailure(new PreconditionsResult($"failure {i}"));

        var lines = checks.ErrorMessage.Split(Environment.NewLine);
        // A long message is cut to 8192 characters, 8189 of its own and three dots; the semicolon
        // is the separator.
        Assert.Equal(new string('x', 8189) + "...;", lines[0]);
        Assert.Equal(["failure 16", "4 additional error messages not included"], lines[^2..]);
        // The first 16 messages are kept, and one closing line counts the other 20 - 16 = 4.
        Assert.Equal(17, lines.Length);
    }
}
