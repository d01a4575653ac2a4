using Lexaloo.Ui;

namespace Lexaloo.Tests.Ui;

public sealed class NormalizedScrollableViewModelTest : ViewTest
{
    [Fact]
    public void A_page_tells_how_far_it_is_into_its_beginning_but_not_of_each_trifle()
    {
        Views.Template(
            "Page",
            """
            <Template size='300 600'>
              <NormalizedScrollableViewModel pageScroller="#List"/>
              <Object name="List" size="200 400"><LiteScrollRect viewport="#View" contents="#Contents"/>
                <Object name="View" at="fill"><Object name="Contents" at="top" size="200 4000"/></Object>
              </Object>
            </Template>
            """
        );
        var page = Stage.Show("Page").Get<NormalizedScrollableViewModel>()!;
        page.Initialize();
        var told = new List<float>();
        page.PropertyChanged += (_, _) => told.Add(MathF.Round(page.ScrollPercentageAmountNormalized, 2));
        foreach (var position in new[] { 0.9975f, 0.99749f, 0.995f, 0.5f, 1 })
        {
            page.PageScroller!.VerticalNormalizedPosition = position;
            Stage.Run(0.1f);
        }
        Assert.Equal([0.5f, 1, 0], told);
    }
}
