/*
 * Checks how a localised label gets its text from a package, a key and replacements, and when it
 * is written anew. TestTexts stands in for the real texts and answers with the key and the
 * replacements themselves, so the expected strings show exactly what the binder asked for. Each
 * test builds its page through Show, then compares the page text or the logged errors.
 */
namespace Lexaloo.Tests.Ui;

public sealed class UILocLabelBinderTest : ViewTest
{
    /// <summary>
    /// The test framework creates a new instance for each case, so texts and language changes do
    /// not carry over through this field.
    /// </summary>
    private readonly TestTexts _texts = new();

    /// <summary>
    /// The texts are released before the base class takes the stage down.
    /// </summary>
    public override void Dispose()
    {
        _texts.Dispose();
        base.Dispose();
    }

    private SampleViewModel Show(string settings, string replacements = "") =>
        Show<SampleViewModel>(
            $"""
            <Template model="SampleViewModel" size="200 40"><Label/>
              <UILocLabelBinder {settings}><BindProperties>{replacements}</BindProperties></UILocLabelBinder>
            </Template>
            """
        );

    /// <summary>
    /// A found text reads "package/key name=value", and without a package the rows show Main. A
    /// LocKey value brings its own package, so Key gives Startup/Offline. An ordinal quantity is
    /// appended to the key: 3 makes "x.ordinal3".
    /// </summary>
    [Theory]
    [InlineData("locPackage='Main' locKey='hello'", "", "Main/hello")]
    [InlineData("locPackage='Main' locKeyProperty='Text'", "", "Main/Ann")]
    [InlineData("locPackage='Main' locKeyProperty='Key'", "", "Startup/Offline")]
    [InlineData("locPackage='Main' locKey='x.ordinal' ordinalQuantity='Count'", "", "Main/x.ordinal3")]
    [InlineData(
        "locPackage='Main' locKey='x'",
        "<LocReplacement replacementKey='a' propertyName='Names[1]'/>",
        "Main/x a=b"
    )]
    [InlineData(
        "locPackage='Main' locKey='x'",
        "<LocReplacement replacementKey='a' propertyValueOverride='c'/>",
        "Main/x a=c"
    )]
    [InlineData(
        "",
        "<LocReplacement replacementKey='a' propertyName='Half' type='Number' stringFormat='0.00'/>",
        "2.50"
    )]
    [InlineData("", "<LocReplacement replacementKey='a' propertyName='Coins' type='TruncatedNumber'/>", "12.3K")]
    [InlineData(
        "",
        "<LocReplacement replacementKey='a' propertyName='Day' type='DateTime' stringFormat='d MMMM'/>",
        "1 MAY"
    )]
    [InlineData("", "<LocReplacement replacementKey='a' propertyName='Markup'/>", "<lt>b>")]
    [InlineData("locKey='x' values='Text Names[1]'", "", "Main/x text=Ann names=b")]
    [InlineData(
        "locKey='x'",
        "<LocReplacement propertyName='IsOpen'/><LocReplacement replacementKey='open' propertyName='Text'/>",
        "Main/x isOpen=False open=Ann"
    )]
    [InlineData("", "", "")]
    public void A_text_has_its_replacements_in_their_form(string settings, string replacements, string text)
    {
        // The truncated form of 12345 is 12.3 plus this text, hence "12.3K".
        _texts.Texts["currency.thousand"] = "K";
        Show(settings, replacements);
        Assert.Equal(text, Stage.Text("Page"));
    }

    [Fact]
    public void It_follows_the_view_model_and_the_language()
    {
        var model = Show(
            "locPackage='Main' locKey='x'",
            "<LocReplacement replacementKey='a' propertyName='Half' type='Number' stringFormat='0.0'/>"
        );
        model.Half = 3.5;
        model.Tell("Half");
        Assert.Equal("Main/x a=3.5", Stage.Text("Page"));
        // No property is announced here, so the binder itself must react to the language. It also
        // formats the number again, now with a decimal comma.
        _texts.LocaleSelector.ChangeLocale("de_DE");
        Assert.Equal("Main/x a=3,5", Stage.Text("Page"));
    }

    /// <summary>
    /// Each row gives one value of an unsuitable type: a number as key, a text as quantity, and a
    /// plain int where the dollar form is asked for. Exactly one error must be logged for each,
    /// without an exception reaching the test.
    /// </summary>
    [Theory]
    [InlineData("locKeyProperty='Count'", "")]
    [InlineData("locKey='x.ordinal' ordinalQuantity='Text'", "")]
    [InlineData("locKey='x'", "<LocReplacement propertyName='Count' type='TruncatedNumber' useDollarProperty='true'/>")]
    public void Values_of_the_wrong_kind_are_logged(string settings, string replacements)
    {
        Show(settings, replacements);
        Assert.Single(TakeErrors());
    }

    [Theory]
    [InlineData(true, "Main/open")]
    [InlineData(false, "Main/other")]
    public void A_state_may_choose_the_text(bool isOpen, string text)
    {
        // The switch replaces only the key, and the package Main stays. False has no pair, so the
        // default key "other" is used.
        var model = Show<SampleViewModel>(
            """
            <Template model="SampleViewModel" size="200 40"><Label/><UILocLabelBinder locPackage="Main" locKey="x"/>
              <UILocKeySwitchBinder bindEvents="Start" stateProperty="IsOpen" defaultKey="other"><LocKeys>
                <Pair state="True" locKeyString="open"/></LocKeys></UILocKeySwitchBinder>
            </Template>
            """
        );
        model.IsOpen = isOpen;
        model.Tell("IsOpen");
        Assert.Equal(text, Stage.Text("Page"));
    }
}
