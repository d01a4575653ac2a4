namespace Lexaloo.Wire;

/// <summary>The helper that a goal asks for, by the number that it is given in goals.</summary>
public static class GoalHelpers
{
    public static IReadOnlyDictionary<string, string> Products { get; } =
        new Dictionary<string, string>
        {
            ["1175"] = "word_finder_product",
            ["2242"] = "tile_boost_powerup",
            ["550"] = "hindsight_product",
            ["573"] = "heat_map_product",
            ["575"] = "tile_swap_plus",
        };
}
