namespace Lexaloo.Tests;

/// <summary>He has done something else before he hears of it.</summary>
internal sealed class DoneTheNextThing : GoneElsewhere
{
    /// <summary>That is what he does next.</summary>
    public override bool Suits(Deed deed) => !Array.Exists(deed.Brings, static one => one.Of == Belonging.Favorites);

    protected override void DoMore(TestGame game)
    {
        const string heart = "FriendCell_05/Face/Favorite";
        game.Until(() => game.Stage.CanTap(heart) && game.Stage.Tap(heart));
        game.Tap("FavoritesFtue/Screen/Panel/Ok");
    }
}
