using Lexaloo.People;

namespace Lexaloo.Home;

/// <summary>Puts games with favourites before the others that wait for the player.</summary>
internal sealed class FavoritesOrder(FavoriteFriendsManager favorites, PresenceManager presence)
{
    /// <param name="games">In the order that holds within a group.</param>
    public List<GameModel> Apply(List<GameModel> games)
    {
        var sections = favorites.YourMoveSections;
        if (sections.Count == 0)
            return games;
        var met = new HashSet<(FavoriteFriendYourMoveSection, HqxId)>();
        var groups = games.ToLookup(FindGroup);
        return
        [
            .. sections
                .SelectMany(
                    section =>
                        section.Order == FavoriteFriendYourMoveSectionSubOrder.OnlineStatus
                            ? groups[section.Section].OrderByDescending(IsOpponentOnline)
                            : groups[section.Section],
                    static (section, game) => (section.Section, Game: game)
                )
                // People stay before programs, whatever kind of game they play.
                .OrderBy(static found => found.Game.IsAgainstBot && !IsOfFavorite(found.Section))
                .Select(static found => found.Game),
            .. groups[FavoriteFriendYourMoveSection.Unsupported],
        ];

        // Somebody with many games with one favourite wants to see those with others too.
        FavoriteFriendYourMoveSection FindGroup(GameModel game)
        {
            var group = favorites.GetSectionFromGameModel(game);
            return IsOfFavorite(group) && !met.Add((group, game.Opponent!.HqxId))
                ? FavoriteFriendYourMoveSection.PvP
                : group;
        }
    }

    private static bool IsOfFavorite(FavoriteFriendYourMoveSection group) =>
        group is FavoriteFriendYourMoveSection.ClassicPvPFavorites or FavoriteFriendYourMoveSection.VadevIdeveFavorites;

    private bool IsOpponentOnline(GameModel game) => game.Opponent is { } opponent && presence.IsOnline(opponent.HqxId);
}
