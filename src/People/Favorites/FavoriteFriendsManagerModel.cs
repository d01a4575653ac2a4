namespace Lexaloo.People;

public sealed class FavoriteFriendsManagerModel
{
    /// <summary>The last one for each heart that the back end hasn't answered yet.</summary>
    public List<FavoriteTap> Taps { get; } = [];
}
