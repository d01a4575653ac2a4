using Lexaloo.Common.Json;
using Lexaloo.Wire;
using Newtonsoft.Json;

namespace Lexaloo.App;

// Packages whose contents are a surprise.
internal sealed partial class EconomyPacker
{
    private const string BoxPrefix = "mystery_box_";

    private const string TokenPrefix = "collection_token";

    // What isn't known by its type alone.
    private static readonly Dictionary<string, PreviewItemType> NamedPreviews = new()
    {
        ["lxo3_foresight_powerup"] = PreviewItemType.ForesightPowerup,
        ["lxo_solo_series_energy"] = PreviewItemType.SoloChallengeTicket,
        ["mystery_box_heat_map_timed_powerup"] = PreviewItemType.TimedWordRadar,
        ["tile_swap_plus_timed_powerup"] = PreviewItemType.TimedSwapPlus,
    };

    private readonly Dictionary<string, (Box Box, Place Place)> _boxes = [];

    /// <summary>What may be in boxes, for the experiments in which features look it up.</summary>
    public IEnumerable<(Experiment Experiment, Place Place)> Previews =>
        from item in _boxes.Values
        where item.Box.Experiment is not null
        let config = new MysteryBoxConfigData { RollPreview = PreviewOf(item.Box) }
        select (
            new Experiment(
                item.Box.Experiment!,
                new() { [item.Box.Id] = JsonConvert.SerializeObject(config, LexaJsonSerializer.Settings) }
            ),
            item.Place
        );

    public void Add(Box box, Place place)
    {
        Add(new Product { Id = box.Id, Type = CoinProductType.Exvo }, place);
        foreach (var id in new[] { box.Id, box.Package }.OfType<string>())
            Add(
                new Package
                {
                    Id = id,
                    Contents = [box.Id],
                    Picture = box.Look,
                },
                place
            );
        _boxes.TryAdd(box.Id, (box, place));
    }

    private void CheckBoxes()
    {
        foreach (var (box, place) in _boxes.Values)
        foreach (var problem in ProblemsOf(box))
            report(place.Say($"the box {box.Id} {problem}"));
    }

    private IEnumerable<string> ProblemsOf(Box box)
    {
        if (!box.Id.StartsWith(BoxPrefix, StringComparison.Ordinal))
            yield return $"isn't known as one, since its id doesn't begin with {BoxPrefix}";
        if (box.Look.Length == 0)
            yield return "has no look";
        if (box.Rolls.Length == 0)
            yield return "is always empty";
        foreach (var roll in box.Rolls)
        {
            if (roll is { Weight: < 1 } or { Amount: < 1 })
                yield return $"never holds {roll.Package}";
            if (!_packages.TryGetValue(roll.Package, out var held))
                yield return $"holds {roll.Package}, which is no package";
            else
                foreach (var (product, _) in held.Package.Contents.Select(ReadLine))
                    if (PreviewTypeOf(product) == PreviewItemType.Invalid)
                        yield return $"holds {product}, which can't be shown to whoever opens it";
        }
    }

    private static List<RollItem> RollsOf(Box box) =>
        [.. box.Rolls.Select(static roll => new RollItem(roll.Package, roll.Weight, roll.Amount))];

    /// <summary>The least and the most that any roll has of each kind.</summary>
    private List<PreviewItem> PreviewOf(Box box)
    {
        var rolls = box.Rolls.Select(CountsOf).ToList();
        return
        [
            .. from type in rolls.SelectMany(static roll => roll.Keys).Distinct()
            let counts = rolls.Select(roll => roll.GetValueOrDefault(type))
            select new PreviewItem
            {
                Name = new(type),
                Min = counts.Min(),
                Max = counts.Max(),
            },
        ];
    }

    private Dictionary<PreviewItemType, int> CountsOf(Roll roll) =>
        _packages.TryGetValue(roll.Package, out var held)
            ? held
                .Package.Contents.Select(ReadLine)
                .GroupBy(line => PreviewTypeOf(line.Product))
                .ToDictionary(static lines => lines.Key, lines => lines.Sum(static line => line.Count) * roll.Amount)
            : [];

    private PreviewItemType PreviewTypeOf(string product) =>
        !_products.TryGetValue(product, out var item) ? PreviewItemType.Invalid
        : NamedPreviews.TryGetValue(product, out var type) ? type
        : product.StartsWith(TokenPrefix, StringComparison.Ordinal) ? PreviewItemType.CollectionToken
        : item.Product.Type switch
        {
            CoinProductType.Coin => PreviewItemType.Coin,
            CoinProductType.Consumable when item.Product.Icon is not null => PreviewItemType.PowerUp,
            CoinProductType.ProfileFrame => PreviewItemType.ProfileFrame,
            CoinProductType.Tileset => PreviewItemType.CustomTile,
            CoinProductType.GuildTrophy => PreviewItemType.ClubTrophy,
            _ => PreviewItemType.Invalid,
        };
}
