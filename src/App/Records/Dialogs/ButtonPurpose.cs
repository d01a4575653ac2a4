namespace Lexaloo.App;

/// <summary>What a button is for. No key taps one that pays or loses, nor does a click before it could be seen.</summary>
public enum ButtonPurpose
{
    Other,

    /// <summary>The advised way on.</summary>
    Main,

    /// <summary>Coins or money go by its tap.</summary>
    Pays,

    /// <summary>What it does can't be taken back.</summary>
    Loses,
}
