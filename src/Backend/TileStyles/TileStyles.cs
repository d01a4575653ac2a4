using System.Security.Cryptography;
using Lexaloo.Common.Localisation;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>
/// The pieces of tile styles that players have, and which they wear where. A style is a product; "tileset_piece" is one for
/// any style out of boxes.
/// </summary>
internal sealed class TileStyles : IBackendFeature
{
    public const string AnyPiece = "tileset_piece";
    public const string Finished = "tileset_completed";

    private const string Default = "default";

    /// <summary>What the store sells.</summary>
    private const string Bundle = "tile_style_bundle";

    /// <summary>The styles out of boxes share one favourite.</summary>
    private const string BoxGroup = "boxes";

    /// <summary>For each piece of what the player has already.</summary>
    private const string InsteadOfSecond = "tile_style_coins";

    private IReadOnlyList<TileStyle>? _all;
    private ProtoCustomTilesFetchStaticDataResponse? _told;

    public IReadOnlyList<string> Schema =>
        [
            """
                create table tile_styles (
                    player integer not null references players on delete cascade,
                    style text not null,
                    pieces integer not null,
                    finished integer not null,
                    primary key (player, style)
                ) without rowid;
                create table worn_tiles (
                    player integer primary key references players on delete cascade,
                    style text not null default 'default',
                    is_shown integer not null default 1
                );
                create table worn_tiles_in_games (
                    game integer not null references games on delete cascade,
                    player integer not null references players on delete cascade,
                    style text not null,
                    primary key (game, player)
                ) without rowid;
                create table favourite_tiles (
                    player integer not null references players on delete cascade,
                    roll_group text not null,
                    style text not null,
                    primary key (player, roll_group)
                ) without rowid;
                """,
        ];

    public void Map(Routes routes)
    {
        routes.Hqx.Get("custom_tiles", ShowAll);
        routes.Hqx.Get("custom_tiles/user", ShowOwn);
        routes.Hqx.Put("custom_tiles/active", Wear, changes: HubletChangedElsewhereResponse.TileStyles);
        routes.Hqx.Put("custom_tiles/toggle", Switch, changes: HubletChangedElsewhereResponse.TileStyles);
        routes.Hqx.Put("custom_tiles/favorite", Prefer, changes: HubletChangedElsewhereResponse.TileStyles);
        routes.On<ProductGiven>(Keep);
        routes.On<ProductOffered>(Refuse);
        // Whoever has all needs no more pieces.
        routes.On<PackagesShown>(
            (call, shown) =>
            {
                if (!call.Player.IsEmpty() && Unfinished(call, call.Player).Count == 0)
                    shown.Packages.RemoveAll(static one => one.Package.PackageIdentifier == Bundle);
            }
        );
        routes.On<PlayerShown>(
            static (call, shown) =>
                (shown.User.CustomTilesetId, shown.User.CustomTilesDisplayToggle) = WornBy(call, shown.User.Id)
        );
    }

    /// <returns>None where the player wears the same as in all games.</returns>
    public static string? WornIn(Call call, long game, HqxId player) =>
        call.Data.Text($"select style from worn_tiles_in_games where game = {game} and player = {player.Value}");

    public bool Has(Call call, HqxId player, string style) =>
        Find(call, style) is { } found && MissingPieces(call, player, found) == 0;

    /// <returns>In seconds of Unix time; 0 while pieces are missing.</returns>
    public static long FinishedAt(Call call, HqxId player, string style) =>
        call.Data.Number($"select finished from tile_styles where player = {player.Value} and style = {style}") ?? 0;

    /// <summary>Of those out of boxes.</summary>
    /// <returns>None when the player has all.</returns>
    public string? ClosestToEnd(Call call, HqxId player) =>
        Unfinished(call, player).MinBy(style => MissingPieces(call, player, style))?.Id;

    private IReadOnlyList<TileStyle> All(Call call)
    {
        if (_all is not null)
            return _all;
        using var file = call.Options.Content.Open("tiles/styles.json");
        return _all = file is null ? [] : BackendJson.Read<TileStyle[]>(file)!;
    }

    private TileStyle? Find(Call call, string? id) => All(call).FirstOrDefault(style => style.Id == id);

    private Reply ShowAll(Call call) => Reply.With(_told ??= DescribeAll(call));

    private ProtoCustomTilesFetchStaticDataResponse DescribeAll(Call call)
    {
        // In all languages they take megabytes, and nothing else needs them.
        var texts = call.Options.Content.ReadClientTexts();
        var told = new ProtoCustomTilesFetchStaticDataResponse();
        told.Responses.AddRange(All(call).Select(style => Describe(call.Options.Content, texts, style)));
        return told;
    }

    /// <summary>Another one whenever its pictures change, so that clients don't stay with those they have.</summary>
    private static uint VersionOf(BackendContent content, TileStyle style)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var picture in (string[])[style.Id, $"{style.Id}_piece", $"patterns/{style.Pattern}"])
        {
            using var file = content.Open($"tiles/{picture}.svg");
            if (file is null)
                continue;
            using var bytes = new MemoryStream();
            file.CopyTo(bytes);
            hash.AppendData(bytes.GetBuffer(), 0, (int)bytes.Length);
        }
        // Clients count in signed numbers from 1.
        return Math.Max(1, BitConverter.ToUInt32(hash.GetHashAndReset()) >> 1);
    }

    private static ProtoCustomTilesStaticDataResponse Describe(
        BackendContent content,
        BackendTexts texts,
        TileStyle style
    )
    {
        var told = new ProtoCustomTilesStaticDataResponse
        {
            TilesetId = style.Id,
            Rarity = style.IsDeluxe ? ProtoCustomTileRarity.Deluxe : ProtoCustomTileRarity.Common,
            TileRollGroup = GroupOf(style) ?? "",
            CollectionTarget = style.Pieces,
            TextColor = style.Letters,
            TileColors = { style.Colours },
            MeldTexture = style.Pattern,
            FeatureSource = style.From ?? "",
            AssetBundleVersion = VersionOf(content, style),
        };
        foreach (var language in LocUtils.Languages.Select(static code => code.GetLanguageName()))
        {
            var name = texts.Find(language, style.Id);
            told.NameLocalizations.Add(language, name);
            told.DooberNameLocalizations.Add(language, texts.Find(language, "tile_style_piece", name));
        }
        return told;
    }

    private Reply ShowOwn(Call call)
    {
        var (worn, isShown) = WornBy(call, call.Player);
        var had = call
            .Data.All(
                $"select style, pieces, finished from tile_styles where player = {call.Player.Value}",
                static row => (Style: row.GetString(0), Pieces: row.GetInt32(1), Finished: row.GetInt64(2))
            )
            .ToDictionary(static row => row.Style);
        var styles =
            from style in All(call)
            where had.ContainsKey(style.Id) || GroupOf(style) is not null
            let found = had.GetValueOrDefault(style.Id)
            select new CustomFetchUserTilesetResponse
            {
                TilesetId = style.Id,
                CollectionProgress = found.Pieces,
                CollectionTarget = style.Pieces,
                CompletedAt = found.Finished,
            };
        return Reply.With(
            new CustomTilesFetchCurrentUserDataResponse
            {
                TilesetInventory = [.. styles],
                EquippedTilesetId = worn,
                DisplayToggle = isShown,
                // Something is always next.
                Favorites = Unfinished(call, call.Player) is [var next, ..] ? new() { [BoxGroup] = next.Id } : [],
            }
        );
    }

    private Reply Wear(Call call)
    {
        var wish = call.Question.ReadObject();
        var style = wish.TextAt("tileset_id") ?? "";
        if (style != Default && !Has(call, call.Player, style))
            return Reply.Refuse(422);
        if (wish.TextAt("game_id") is not { } gameText)
        {
            call.Data.Run(
                $"""
                insert into worn_tiles (player, style) values ({call.Player.Value}, {style})
                on conflict do update set style = {style}
                """
            );
            GameStore.TellAnew(call, call.Player);
            return Reply.Done;
        }
        if (
            !long.TryParse(gameText, out var id)
            || call.Feature<GameStore>().Find(call, id) is not { } game
            || !game.Players.Contains(call.Player)
        )
            return Reply.Refuse(422);
        call.Data.Run($"insert or replace into worn_tiles_in_games values ({id}, {call.Player.Value}, {style})");
        call.Feature<GameStore>().Save(call, game);
        GameBook.PushElsewhere(call, [], GameBook.NewsOfGames);
        return Reply.Done;
    }

    private static Reply Switch(Call call)
    {
        if (!bool.TryParse(call.Question.ReadObject().TextAt("display_toggle"), out var isShown))
            return Reply.Refuse(400);
        call.Data.Run(
            $"""
            insert into worn_tiles (player, is_shown) values ({call.Player.Value}, {isShown})
            on conflict do update set is_shown = {isShown}
            """
        );
        return Reply.Done;
    }

    private Reply Prefer(Call call)
    {
        var wish = call.Question.ReadObject();
        if (
            Find(call, wish.TextAt("tileset_id")) is not { } style
            || GroupOf(style) is not { } group
            || group != wish.TextAt("tile_roll_group")
        )
            return Reply.Refuse(422);
        call.Data.Run($"insert or replace into favourite_tiles values ({call.Player.Value}, {group}, {style.Id})");
        return Reply.Done;
    }

    private void Refuse(Call call, ProductOffered offered)
    {
        if (offered.Line.ProductType != CoinProductType.Tileset)
            return;
        offered.IsRefused = Find(call, offered.Line.ProductIdentifier) is { } style
            ? MissingPieces(call, offered.Player, style) == 0
            : !Unfinished(call, offered.Player).Any();
    }

    private void Keep(Call call, ProductGiven news)
    {
        var line = news.Line;
        if (line.ProductType != CoinProductType.Tileset)
            return;
        if (Find(call, line.ProductIdentifier) is not { } style)
        {
            news.Instead = [.. Share(call, news.Player, line.Quantity)];
            return;
        }
        var missing = MissingPieces(call, news.Player, style);
        if (line.Quantity > missing)
        {
            news.Instead = missing > 0 ? [Line(style.Id, missing), .. Rest()] : [.. Rest()];
            return;
        }
        news.IsKept = true;
        if (news.Player == call.Player)
            call.TellElsewhere(HubletChangedElsewhereResponse.TileStyles);
        var finished = line.Quantity == missing ? call.Unix : 0;
        call.Data.Run(
            $"""
            insert into tile_styles values ({news.Player.Value}, {style.Id}, {line.Quantity}, {finished})
            on conflict do update set pieces = pieces + {line.Quantity}, finished = {finished}
            """
        );
        if (finished > 0)
            news.Also = [Line(Finished, 1)];

        IEnumerable<PackageProductResponse> Rest() =>
            GroupOf(style) is null ? Coins(call, line.Quantity - missing) : [Line(AnyPiece, line.Quantity - missing)];
    }

    /// <summary>Pieces for any style go to the favourite, then to the style that is closest to its end.</summary>
    private IEnumerable<PackageProductResponse> Share(Call call, HqxId player, int pieces)
    {
        foreach (var style in Unfinished(call, player))
        {
            var taken = Math.Min(pieces, MissingPieces(call, player, style));
            yield return Line(style.Id, taken);
            pieces -= taken;
            if (pieces == 0)
                yield break;
        }
        foreach (var line in Coins(call, pieces))
            yield return line;
    }

    private List<TileStyle> Unfinished(Call call, HqxId player)
    {
        var favourite = call.Data.Text(
            $"select style from favourite_tiles where player = {player.Value} and roll_group = {BoxGroup}"
        );
        return
        [
            .. from style in All(call)
            where GroupOf(style) is not null
            let missing = MissingPieces(call, player, style)
            where missing > 0
            orderby style.Id == favourite descending, missing
            select style,
        ];
    }

    private static IEnumerable<PackageProductResponse> Coins(Call call, int pieces) =>
        Enumerable.Repeat(call.Feature<Packages>().Find(call, InsteadOfSecond)!.Package.PackageProducts![0], pieces);

    private static string? GroupOf(TileStyle style) => style.From is null ? BoxGroup : null;

    private static int MissingPieces(Call call, HqxId player, TileStyle style)
    {
        var had = call.Data.Number(
            $"""
            select iif(finished > 0, {style.Pieces}, pieces) from tile_styles
            where player = {player.Value} and style = {style.Id}
            """
        );
        return Math.Max(0, style.Pieces - (int)(had ?? 0));
    }

    private static (string Style, bool IsShown) WornBy(Call call, HqxId player) =>
        call.Data.All($"select style, is_shown from worn_tiles where player = {player.Value}", static row =>
            (row.GetString(0), row.GetBoolean(1))
        )
            is [var worn]
            ? worn
            : (Default, true);

    private static PackageProductResponse Line(string product, int count) =>
        new()
        {
            ProductIdentifier = product,
            ProductType = new(CoinProductType.Tileset),
            Quantity = count,
        };
}
