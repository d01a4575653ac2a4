/*
 * Checks that the list and picture tooltips leave out what has nothing to show: a second list
 * whose header is empty, and a picture that is null.
 */
using Lexaloo.App;
using Lexaloo.Common.Localisation;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Ui;

public sealed class ListTooltipTest : ViewTest
{
    private static readonly TooltipListData[] Lines =
    [
        new(new AssetRef<Sprite>("stickers/owl"), LocMain.Key("dialog_ok")),
    ];

    protected override void AddManagers(ManagerTable table) => table.AddAllBelowFeatures();

    /// <summary>
    /// The data are a list, then optionally a header and a second list. An empty header key takes
    /// the second list away with it, so one list is expected there.
    /// </summary>
    public static TheoryData<object[], int> Lists =>
        new()
        {
            { [Lines], 1 },
            { [Lines, LocMain.Key("dialog_cancel"), Lines], 2 },
            { [Lines, LocMain.Key(""), Lines], 1 },
        };

    [Theory]
    [MemberData(nameof(Lists))]
    public void A_second_list_shows_below_its_header(object[] data, int shown)
    {
        Stage.Show("ui/ListTooltip", tooltip => tooltip.Get<ListTooltipViewModel>()!.Initialize(data));
        App.Run(0.1);
        Assert.Equal(shown == 2, Stage.HasText("Cancel"));
        // Each line of a list says "OK", and Split gives one piece more than there are matches.
        Assert.Equal(shown, Stage.Describe().Split("\"OK\"").Length - 1);
    }

    [Fact]
    public void Pictures_that_are_missing_are_left_out()
    {
        IAssetRef<Sprite>?[] pictures = [null, new AssetRef<Sprite>("stickers/owl")];
        Stage.Show("ui/ImageGridTooltip", tooltip => tooltip.Get<ImageGridTooltipViewModel>()!.Initialize([pictures]));
        Assert.Single(Stage.Find("Images").Children);
    }
}
