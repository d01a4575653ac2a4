using Brisko.Plenk.Services.EXVO;
using Brisko.ProtoDB;
using Brisko.ProtoDB.Expressions;
using Lexaloo.App;

namespace Lexaloo.Tests;

public sealed class ExperimentOverridesTest : IDisposable
{
    private static readonly Variant[] Broken = [new Variant { Type = VariantType.Identifier, StringValue = "Nobody" }];

    private readonly RecordedLog _log = new();

    public void Dispose() => _log.Dispose();

    [Theory]
    [InlineData("300~2", "45", "45")]
    [InlineData("101~2", " 30 ", 30L)]
    [InlineData("101~4~2", "7", 7)]
    [InlineData("110~1~1", "Store", "Store")]
    [InlineData("133~1", "TRUE", true)]
    [InlineData("133~2", "Inbox", null)]
    [InlineData("310~103~40", "Shop", "Shop")]
    [InlineData("103~1", "ui/Shop", "ui/Shop")]
    [InlineData("310~103~1", "ui/Shop", "ui/Shop")]
    [InlineData("103~44", "Opaque", null)]
    [InlineData("117~6", "2", CheckpointLocation.Gameboard)]
    [InlineData("300~3", "45", null)]
    [InlineData("101~2", "3.5", null)]
    [InlineData("101~2", "99999999999999999999", null)]
    [InlineData("110~1~3", "Store", null)]
    [InlineData("110~1", "Store", null)]
    [InlineData("999~1", "45", null)]
    [InlineData("", "45", null)]
    public void A_path_names_a_value_of_its_record(string path, string text, object? expected)
    {
        ProtoData[] records =
        [
            new ProtoSetting { Id = "300", StringValue = "1" },
            new ProtoPopupContentConfig { Id = "101", Limit = new PopupContentLimit() },
            new ProtoHomeTabConfig { Id = "110", TabIds = ["Games", "Friends"] },
            new ProtoRedBadgesDefinition { Id = "133" },
            new ProtoDialog { Id = "103" },
            new ProtoNavigationRoute { Id = "117" },
        ];
        var record = records.FirstOrDefault(one => path.Split('~').Contains(one.Id)) ?? records[0];
        if (expected is null)
        {
            Assert.ThrowsAny<SystemException>(() => RecordValue.Find(record, path).Write(text));
            return;
        }
        RecordValue.Find(record, path).Write(text);
        Assert.Equal(expected, RecordValue.Find(record, path).Value);
    }

    [Fact]
    public void An_experiment_changes_rows_until_the_next_answer()
    {
        var coins = new ProtoSetting { Id = "Coins", StringValue = "10" };
        var badge = new ProtoSetting { Id = "Badge", StringValue = null };
        var rows = TestContent.DatabaseOf(
            coins,
            badge,
            Override("Rich", "Coins", "300~2", "20"),
            Override("Richer", "Coins", "300~2", "30"),
            Override("Rich", "Badge", "300~2", "gold"),
            Override("Rich", "Nobody", "300~2", "20"),
            Override("Rich", "Coins", "101~2", "20")
        );

        rows.ApplyOverrides(Answer("Rich", "Richer", "Unknown"));
        Assert.Equal(("30", "gold"), (coins.StringValue, badge.StringValue));
        Assert.Equal(2, _log.Messages.Length);

        rows.ApplyOverrides(Answer("Rich"));
        Assert.Equal("20", coins.StringValue);
        rows.ApplyOverrides(Answer());
        Assert.Equal(("10", null), (coins.StringValue, badge.StringValue));
    }

    [Fact]
    public void An_expression_that_fails_costs_only_its_own_experiment()
    {
        var coins = new ProtoSetting { Id = "Coins", StringValue = "10" };
        var speed = new ProtoSetting { Id = "Speed", StringValue = "1" };
        var bad = Override("Fast", "Speed", "300~4", "quick");
        bad.ValidateExpression = new ProtoExpression { RPNStream = Broken };
        var rows = TestContent.DatabaseOf(
            coins,
            speed,
            Override("Fast", "Speed", "300~2", "2"),
            bad,
            Override("Rich", "Coins", "300~2", "20")
        );

        rows.ApplyOverrides(Answer("Fast", "Rich"));
        Assert.Equal(("20", "1"), (coins.StringValue, speed.StringValue));
    }

    private static ProtoDataOverride Override(string experiment, string id, string path, string value) =>
        new()
        {
            Id = $"{experiment} {id} {path}",
            ExperimentName = experiment,
            ProtoObjectId = id,
            OverrideFieldIndex = path,
            OverrideKeyValuePairs = [new KeyedValue<string> { Key = "on", Value = value }],
        };

    private static Dictionary<string, object> Answer(params string[] experiments) =>
        experiments.ToDictionary(
            static name => name,
            object (name) => new EXVOAssignmentResult(name, "on", new Dictionary<string, string>(), payload: null)
        );
}
