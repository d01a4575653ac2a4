using Lexaloo.Common.Enumerations;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>What stands on a page that the client shows.</summary>
internal static class Page
{
    public static Reply With(params IEnumerable<PageBlock> blocks) =>
        Reply.With(new PageResponse { Blocks = [.. blocks] });

    public static PageBlock Heading(string text) => Make(PageBlockKind.Heading, text);

    public static PageBlock Paragraph(string text) => Make(PageBlockKind.Paragraph, text);

    /// <param name="detail">Its button's name, if it has an action.</param>
    public static PageBlock Row(string text, string detail, string? action = null) =>
        Make(PageBlockKind.Row, text, detail, action);

    public static PageBlock DangerButton(string text, string action) =>
        Make(PageBlockKind.DangerButton, text, action: action);

    /// <summary>What was pressed on a page that this client showed.</summary>
    public static string ActionOf(Call call) => call.Question.ReadObject().TextAt("action") ?? "";

    private static PageBlock Make(PageBlockKind kind, string text, string? detail = null, string? action = null) =>
        new()
        {
            Kind = kind.WrapStringEnum(),
            Text = text,
            Detail = detail,
            Action = action,
        };
}
