using Brisko.Core.Util;
using Brisko.ObservableFramework;
using Lexaloo.Common.Localisation;
using Lexaloo.Common.Objects;

namespace Lexaloo.Tests.Objects;

public class ObjectsTest
{
    private class Package
    {
        private readonly List<string> _notes = ["new"];

        public List<string> Notes => _notes;
    }

    private sealed class Offer : Package
    {
        public Dictionary<string, Package[]>? Packages { get; set; }
        public object[]? Related { get; set; }
        public List<int>[,]? Board { get; set; }
        public Observable<int> Price { get; } = new(5);
        public (DateTime Start, List<int> Days) Period { get; set; }
        public Type Kind { get; } = typeof(Offer);
        public Action? Bought { get; set; }
    }

    [Fact]
    public void A_copy_changes_nothing_of_its_original()
    {
        var package = new Package();
        var offer = new Offer
        {
            Packages = new() { ["small"] = [package, package] },
            Board = new List<int>[2, 3],
            Period = (DateTime.UnixEpoch, [1, 2]),
            Bought = () => { },
        };
        offer.Related = [offer, package];
        offer.Board[1, 2] = [7];
        var heard = 0;
        offer.Price.Changed += (_, _) => heard++;

        var copy = offer.CustomDeepCopy();
        copy.Price.Value = 9;
        copy.Notes.Add("changed");
        copy.Board![1, 2].Add(8);
        copy.Period.Days.Clear();
        copy.Packages!["small"][0].Notes.Clear();

        Assert.Equal((5, 9, 0), (offer.Price.Value, copy.Price.Value, heard));
        Assert.Equal(["new"], offer.Notes);
        Assert.Equal(["new", "changed"], copy.Notes);
        Assert.Equal([7], offer.Board[1, 2]);
        Assert.Equal((DateTime.UnixEpoch, 2), (copy.Period.Start, offer.Period.Days.Count));
        Assert.Equal(["new"], package.Notes);

        Assert.Same(copy, copy.Related![0]);
        Assert.Same(copy.Packages["small"][0], copy.Packages["small"][1]);
        Assert.Same(copy.Packages["small"][0], copy.Related[1]);
        Assert.Same(typeof(Offer), copy.Kind);
        Assert.Null(copy.Bought);
        Assert.Null(((Offer?)null).CustomDeepCopy());
    }

    [Fact]
    public void Values_of_parsed_documents_are_read_as_what_they_are()
    {
        Assert.Equal([42, 42, null, null], new object?[] { 42, " 42 ", 42L, "4.2" }.Select(ObjectUtils.GetInt));
        Assert.Equal([42, 42, null, null], new object?[] { 42L, "42", 42, null }.Select(ObjectUtils.GetLong));
        Assert.Equal([true, false, null, null], new object?[] { "TRUE", false, "yes", 1 }.Select(ObjectUtils.GetBool));
        Assert.Equal(
            [new Pid(42), new Pid(42), default(Pid), null],
            new object?[] { new Pid(42), 42L, "0", 42 }.Select(ObjectUtils.GetPid)
        );
        Assert.Equal(
            [LocaleCode.DE, LocaleCode.DE, LocaleCode.Invalid, LocaleCode.Invalid],
            new object?[] { LocaleCode.DE, "de", "DE", 2 }.Select(ObjectUtils.GetEnum<LocaleCode>)
        );
        Assert.Equal(["a", null], new object?[] { "a", 1 }.Select(ObjectUtils.GetString));
    }
}
