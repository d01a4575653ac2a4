using Brisko.ProtoDB;
using Brisko.ProtoDB.Expressions;
using Lexaloo.App;
using Lexaloo.Wire;

namespace Lexaloo.Tests.App;

public sealed class RowPackerTest : IDisposable
{
    private sealed class Content : IAppContent
    {
        public bool HasAddress(AddressKind kind, string address) => address == $"a {kind}".ToLowerInvariant();

        public bool HasClass(string name) => name == "FriendsViewModel";

        public bool HasSetting(string name) => name == "Sounds";

        public bool IsCounted(AchievementFact fact) => fact == AchievementFact.Points;
    }

    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory]
    [InlineData("<ProtoDialgo id='A'/>", "there is no class of rows called ProtoDialgo")]
    [InlineData("<ProtoSettingsCell id='SoundCell'/>", "there is no setting Sound")]
    [InlineData("<ProtoDialog/>", "the row has no id")]
    [InlineData("<ProtoCooldown id='A'/>", "there is no class of rows called ProtoCooldown")]
    [InlineData(
        "<ProtoPowerupSettings id='A' packagePrefix='a'/>",
        "a ProtoPowerupSettings has no packagePrefix, but productId, powerupType, singleProductPackageIdentifier, id, cloneId"
    )]
    [InlineData("<PopupContentLimit id='A' days='many'/>", "days is a whole number")]
    [InlineData(
        "<ProtoDialog id='A' blockerType='Some'/>",
        "blockerType is All, None, GameboardSwap, GameboardTileBag, GameboardATUX"
    )]
    [InlineData("<ProtoDialog id='A' typeName='EnemiesViewModel'/>", "there is no class EnemiesViewModel")]
    [InlineData("<ProtoDialog id='A' prefabPath='a picture'/>", "there is no template a picture")]
    [InlineData("<ProtoNavigationRoute id='A' dialogId='A'/>", "there is no ProtoDialog with the id A")]
    [InlineData("<ProtoMysteryBoxDefinition id='A' titleKey='lost'/>", "there is no text lost in the package Main")]
    [InlineData("<Experiment id='lxo3_gilds'/>", "there is no experiment lxo3_gilds")]
    [InlineData("<Experiment id='lxo3_guilds' levels='[1,'/>", "levels is no well-formed JSON")]
    [InlineData("<ListEntry list='Launch.popupPriority' value='A'/>", "there is no row or experiment Launch")]
    [InlineData("<Package id='A' contents='gold*3'/>", "the package A holds gold, which is no product")]
    [InlineData(
        "<Product id='a' type='Coin'/><Package id='A' contents='a*many'/>",
        "the package A says a*many, but it should be as in tile_swap_plus*3"
    )]
    [InlineData(
        "<Product id='a' type='Coin'/><Package id='A' contents='a' coins='3' dollars='0.99'/>",
        "the package A has two prices"
    )]
    [InlineData(
        "<Product id='a' type='Coin'/><Package id='A' contents='a' section='tab_3'/>",
        "the package A is in the store without a picture"
    )]
    [InlineData(
        "<Product id='a' type='Coin'/><Package id='lost' contents='a a*2' section='tab_2' picture='a picture'/>",
        "the package lost needs the text lost"
    )]
    [InlineData(
        "<ProtoStandardDialog id='A' bodyText='known'/>",
        "known is the key of a text, and would be shown as it stands: ShouldLocalizeBodyText is missing"
    )]
    [InlineData(
        "<ProtoStandardDialog id='A' secondaryCtaText='known'/>",
        "nobody sees known: SecondaryButtonVariant is missing"
    )]
    [InlineData(
        "<ProtoHomeTabConfig id='A'><ValidExpression infixExpr='IsLexa1()'/></ProtoHomeTabConfig>",
        "a ProtoExpression has no infixExpr, but rPNStream"
    )]
    [InlineData("<ProtoDataOverride id='A' experimentName='lxo3_gilds'/>", "there is no experiment lxo3_gilds")]
    [InlineData("<ProtoDataOverride id='A' experimentName='lxo3_guilds' protoObjectId='B'/>", "there is no row B")]
    [InlineData(
        "<ProtoSetting id='B'/>"
            + "<ProtoDataOverride id='A' experimentName='lxo3_guilds' protoObjectId='B' overrideFieldIndex='300~7'/>",
        "B has no value 300~7"
    )]
    [InlineData(
        "<ProtoSetting id='B'/>"
            + "<ProtoDataOverride id='A' experimentName='lxo3_guilds' variableName='of' protoObjectId='B' overrideFieldIndex='300~7'/>",
        "there is no variable lxo3_guilds.of"
    )]
    [InlineData(
        "<Experiment id='lxo3_guilds' on='many'/><ProtoHomeTabConfig id='B'/>"
            + "<ProtoDataOverride id='A' experimentName='lxo3_guilds' variableName='on' protoObjectId='B' overrideFieldIndex='110~3'/>",
        "B can't have \"many\" at 110~3"
    )]
    [InlineData("<Product id='a'/>", "the product a has no type")]
    [InlineData("<Product id='a' type='Badge' switch='lxo3_guilds.on'/>", "there is no variable lxo3_guilds.on")]
    [InlineData(
        "<Product id='a' type='Badge'/><Package id='A' contents='a'/>"
            + "<ProtoMysteryBoxDefinition id='red'/><Box id='mystery_box_a' look='red'><Rolls><Roll package='A'/></Rolls></Box>",
        "the box mystery_box_a holds a, which can't be shown to whoever opens it"
    )]
    [InlineData(
        "<ProtoMysteryBoxDefinition id='red'/><Box id='mystery_box_a' look='red'><Rolls><Roll package='B'/></Rolls></Box>",
        "the box mystery_box_a holds B, which is no package"
    )]
    [InlineData("<Partner id='1200' name='Eve'/>", "the partner Eve needs an id from 1001 to 1099")]
    [InlineData("<FlagGift flag='TileFreeze' package='A'/>", "there is no package A")]
    [InlineData(
        "<SoloBoard id='a' squares='.* ..'/><SoloTheme id='A'><Opponents><SoloOpponent/></Opponents></SoloTheme>",
        "the theme A has 1 opponents, but ladders have 5"
    )]
    [InlineData(
        "<Achievement id='1' counts='Wins' tiers='2' pages='10'/>",
        "nobody counts Wins, which belongs in a table of AchievementFacts"
    )]
    [InlineData(
        "<Achievement id='404' counts='Points' tiers='2' pages='10'/>",
        "the achievement 404 needs the text achievement_404"
    )]
    [InlineData("<SoloBoard id='a' squares='.. ..'/>", "the board a doesn't say where to start")]
    [InlineData("<SoloBoard id='a' squares='.* .x'/>", "the board a has a square x")]
    [InlineData(
        "<ProtoDialog id=A/>",
        "'A' is an unexpected token. The expected token is '\"' or '''. Line 3, position 17."
    )]
    public void Mistakes_are_named_with_their_place(string row, string problem)
    {
        var file = Write("A.xml", "\n" + row);
        Assert.Equal(new PackProblem(file, 3, problem), Assert.Single(Check()));
    }

    [Fact]
    public void What_may_be_there_once_names_the_other_place()
    {
        var first = Write("A.xml", "<ProtoDialog id='A'/><Experiment id='lxo3_guilds' on='true'/>");
        var second = Write("B.xml", "<PopupContentLimit id='A'/><Experiment id='lxo3_guilds' on='false' size='3'/>");
        Assert.Equal(
            [
                new PackProblem(second, 2, $"A is the id of another row too: {first}(2)"),
                new PackProblem(second, 2, "another feature sets on of lxo3_guilds already"),
            ],
            Check()
        );
    }

    [Fact]
    public void Features_fill_one_list_by_their_ranks()
    {
        Write(
            "A.xml",
            "<ListEntry list='Launch.popupPriority' rank='20' value='Gift'/><ProtoPopupTriggerConfig id='Launch'/>"
        );
        Write("B.xml", "<ListEntry list='Launch.popupPriority' rank='10' value='Terms'/>");
        Write("C.xml", "<ListEntry list='lxo3_feature_carousel.cards' rank='2' value='{\"size\":2}'/>");
        Write("D.xml", "<ListEntry list='lxo3_feature_carousel.cards' rank='1' value='friends'/>");
        var packer = new RowPacker(_folder);
        Assert.Equal(["Terms", "Gift"], packer.Records.OfType<ProtoPopupTriggerConfig>().Single().PopupPriority);
        Assert.Equal("""["friends",{"size":2}]""", packer.Experiments.Single().GetOrDefaultVariable("cards", ""));
    }

    [Fact]
    public void A_package_knows_its_price_its_place_and_what_it_holds()
    {
        Write("A.xml", "<Product id='coin' type='Coin'/><Product id='clue' type='Consumable'/>");
        Write(
            "B.xml",
            "<Package id='A' contents='coin*500 clue' dollars='4.99' section='tab_3_tab_sub_1' rank='2' grant='Once'/>"
        );
        var (grant, package, _) = new RowPacker(_folder).Economy.Packages.Single();
        Assert.Equal(
            (PackageGrant.Once, "A", "4.99", null, "tab_3", 2),
            (grant, package.MtxIdentifier, package.UsdCost, package.CoinCost, package.StoreTab, package.StorePriority)
        );
        Assert.Equal(
            [("coin", CoinProductType.Coin, 500), ("clue", CoinProductType.Consumable, 1)],
            package.PackageProducts!.Select(line => (line.ProductIdentifier, line.ProductType.Value, line.Quantity))
        );
    }

    [Fact]
    public void A_box_promises_what_its_rolls_hold()
    {
        Write(
            "A.xml",
            """
            <Box id="mystery_box_a" look="red" experiment="lxo3_guilds">
              <Rolls><Roll package="few" weight="3"/><Roll package="clues" amount="2"/></Rolls>
            </Box>
            <Package id="few" contents="coin*5"/>
            <Package id="clues" contents="clue coin*10"/>
            """
        );
        Write("B.xml", "<Product id='coin' type='Coin'/><Product id='clue' type='Consumable' icon='a picture'/>");
        var packer = new RowPacker(_folder);
        var box = packer.Economy.Packages.Single(static one => one.Rolls.Count > 0);
        Assert.Equal([new("few", 3, 1), new("clues", 1, 2)], box.Rolls);
        const string Preview = """[{"name":"coin","max":20,"min":5},{"name":"powerup","max":2,"min":0}]""";
        Assert.Equal(
            $$"""{"roll_preview":{{Preview}}}""",
            packer.Experiments.Single().GetOrDefaultVariable("mystery_box_a", "")
        );
        Assert.Equal("red", box.Package.ThumbnailImage);
    }

    [Theory]
    [InlineData("frame_oak", "ProfileFrame", "profile_frame")]
    [InlineData("tileset_oak", "Tileset", "tiles")]
    [InlineData("lxo_solo_series_energy", "Energy", "sc_ticket")]
    [InlineData("lxo3_foresight_powerup", "Consumable", "foresight_powerup")]
    [InlineData("lxo3_club_trophies", "GuildTrophy", "club_trophy")]
    [InlineData("collection_token_oak", "Consumable", "collection_token")]
    public void Whatever_players_collect_may_be_in_a_box(string product, string type, string promised)
    {
        Write(
            "A.xml",
            $"""
            <Product id="{product}" type="{type}"/><Package id="some" contents="{product}*3"/>
            <Box id="mystery_box_a" look="red" experiment="lxo3_guilds"><Rolls><Roll package="some"/></Rolls></Box>
            <ProtoMysteryBoxDefinition id="red"/>
            """
        );
        Assert.Empty(Check());
        Assert.Equal(
            $$"""{"roll_preview":[{"name":"{{promised}}","max":3,"min":3}]}""",
            new RowPacker(_folder).Experiments.Single().GetOrDefaultVariable("mystery_box_a", "")
        );
    }

    [Fact]
    public void Rows_hold_lists_and_objects()
    {
        Write(
            "A.xml",
            """
            <ProtoPopupContentConfig id="A" cooldownMinutes="-1"><Limit occurrences="3" days="2"/></ProtoPopupContentConfig>
            <ProtoDailyLoginBonusCalendarV1 id="B">
              <CalendarDays><Day day="1" quantity="5"/><Day day="2" idReward="book"/></CalendarDays>
            </ProtoDailyLoginBonusCalendarV1>
            <ProtoStandardDialog id="C" blockerVariantOverride="Dark" shouldShowPrimaryButton="false" locPackage=""/>
            <ProtoHomeTabConfig id="D" tabNames="Games Friends">
              <ValidExpression><RPNStream><Token type="Bool" longValue="1"/><Token type="Operator" longValue="1"/></RPNStream></ValidExpression>
            </ProtoHomeTabConfig>
            """
        );
        var packer = new RowPacker(_folder);
        Assert.Empty(packer.Check(new Content(), static (_, _) => false));
        using var file = new MemoryStream();
        var serializer = new ProtoDatabaseSerializer(RecordTypes.All);
        serializer.Serialize(file, packer.Records);
        file.Position = 0;
        var read = serializer.Deserialize(file);
        var popup = (ProtoPopupContentConfig)read["A"];
        Assert.Equal((-1, 3, 2), (popup.CooldownMinutes, popup.Limit!.Occurrences, popup.Limit.Days));
        var calendar = (ProtoDailyLoginBonusCalendarV1)read["B"];
        Assert.Equal(
            [(1, 5, "lxo3_daily_login_bonus_coin"), (2, 0, "book")],
            calendar.CalendarDays.Select(day => (day.Day, day.Quantity, day.IdReward))
        );
        var dialog = (ProtoStandardDialog)read["C"];
        Assert.Equal(
            (BlockerVariant.Dark, false, "Main"),
            (dialog.BlockerVariantOverride, dialog.ShouldShowPrimaryButton, dialog.LocPackage)
        );
        // "true" and "not".
        var tabs = (ProtoHomeTabConfig)read["D"];
        Assert.Equal(["Games", "Friends"], tabs.TabNames);
        Assert.False(tabs.ValidExpression.EvaluateOrDefault(true, new ProtoExpressionEvalContext(null)));
    }

    private IEnumerable<PackProblem> Check() =>
        new RowPacker(_folder).Check(new Content(), static (_, key) => key is not ("lost" or "achievement_404"));

    private string Write(string name, string rows)
    {
        var file = Path.Combine(_folder, name);
        File.WriteAllText(file, $"<Rows>\n{rows}\n</Rows>");
        return file;
    }
}
