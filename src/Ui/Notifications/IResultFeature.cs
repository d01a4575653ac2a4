namespace Lexaloo.Ui;

/// <summary>Something in it may end while the player is elsewhere, and he sees later how.</summary>
public interface IResultFeature
{
    bool HasUnseenResult { get; }
}
