/*
 * Provides the templates, entries and pages that the list tests share. The constructor registers
 * "Row" and "Line" before a test body runs, so a test can replace either by registering the name
 * again, as long as it does so before it calls Show.
 */
namespace Lexaloo.Tests.Ui;

/// <summary>Long lists with rows of 200 x 50 in a window of 200 x 400.</summary>
public abstract class ListTest : ViewTest
{
    protected ListTest()
    {
        Views.Template(
            "Row",
            """
            <Template model="RowViewModel" size="200 50">
              <Label/><UILabelBinder bindEvents="Start" bindProperties="Text"/>
              <Object name="Action" size="40 40"><NonDrawingGraphic/><BasicButton/><UIFunctionBinder bindFunctions="Tap"/></Object>
            </Template>
            """
        );
        Views.Template("Line", "<Template size='200 10'/>");
    }

    protected static object?[] Numbers(int count) => [.. Enumerable.Range(1, count).Select(number => (object?)number)];

    /// <param name="components">Beside the view model, the clip and the scroll view.</param>
    protected RowsViewModel Show(string components, params object?[] rows) =>
        Show<RowsViewModel>(
            $"""
            <Template model="RowsViewModel" size="200 400"><Clip2D/><LiteScrollRect viewport="." contents="#Contents"/>
              {components}
              <Object name="Contents" at="stretch-top"/>
            </Template>
            """,
            rows
        );

    /// <summary>
    /// The number is the place from 1, padded to at least two digits, so the result changes when
    /// the list does. Keep the returned object to follow one cell.
    /// </summary>
    protected RowViewModel Row(int number) => Stage.Find($"Row_{number:D2}").Get<RowViewModel>()!;
}
