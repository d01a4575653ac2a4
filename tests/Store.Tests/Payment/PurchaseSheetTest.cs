using Lexaloo.Store;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests;

public sealed class PurchaseSheetTest : IDisposable
{
    private const string Panel = "PurchaseSheet/Screen/Panel";

    private readonly TestApp _app = new(table => table.AddAllBelowFeatures());

    public PurchaseSheetTest() => _app.ShowUIRoot();

    [Theory]
    [InlineData("Buy", true)]
    [InlineData("Cancel", false)]
    [InlineData("the back key", false)]
    public void Asks_above_everything_and_takes_one_answer(string way, bool isConfirmed)
    {
        _app.Get<DialogManager>().SpawnDialogWithData<LoadingPageViewModel>(true, true);
        _app.Until(() => _app.Stage.Has("Spinner"));
        _app.Run(1);
        var answer = new PurchaseSheet().Confirm("com.brisko.lexa3.coin.550", "$4.99");
        _app.Until(() => _app.Stage.Has(Panel));
        _app.Run(1);
        Assert.True(_app.Stage.HasText("$4.99"));
        if (way == "the back key")
            _app.Get<BackButtonManager>().BackButtonStack.OnBackButton();
        else
            _app.Stage.Tap($"{Panel}/{way}");
        Assert.Equal(isConfirmed, _app.Wait(answer));
        _app.Run(1);
        Assert.False(_app.Stage.Has(Panel));
        Assert.True(_app.Stage.Has("Spinner"));
        Assert.Null(_app.Get<BackButtonManager>().BackButtonStack.InputDisablerHandler);
    }

    [Fact]
    public void What_could_be_bought_keeps_its_look_while_the_sheet_goes()
    {
        var answer = new PurchaseSheet().Confirm("com.brisko.lexa3.coin.550", "$4.99");
        _app.Until(() => _app.Stage.Has(Panel));
        _app.Run(2);
        var look = _app.Stage.Find($"{Panel}/Buy").Get<Group>()!;
        _app.Stage.Tap($"{Panel}/Cancel");
        Assert.False(_app.Wait(answer));
        for (; _app.Stage.Has(Panel); _app.Run(0.02))
            Assert.Equal(1, look.Alpha);
    }

    public void Dispose() => _app.Dispose();
}
