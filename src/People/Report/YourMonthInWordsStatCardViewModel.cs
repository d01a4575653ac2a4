/*
 * Gives the view the texts and the picture of one card, which comes as the first argument and must
 * not be null. What it shows is read from that card on demand, so everything is notified once the
 * card is there.
 */
namespace Lexaloo.People;

public sealed class YourMonthInWordsStatCardViewModel : ViewModelBase
{
    private YourMonthInWordsStatCard? _card;

    public string Value => _card?.Value ?? "";

    public string TopText => LocMain.Translate(_card?.TopText);

    public string BottomText => LocMain.Translate(_card?.BottomText);

    /// <summary>Only a large card has room for it.</summary>
    public string Description => LocMain.Translate(_card?.Description);

    /// <summary>Of a word.</summary>
    public string Points => $"{_card?.Points}";

    /// <summary>
    /// Null without a card, and for a stat that has no picture, such as the two word stats.
    /// </summary>
    public IAssetRef<Sprite>? Image =>
        _card is null || YourMonthInWordsStats.PictureOf(_card.StatID) is not { } picture ? null : AssetRef.Of(picture);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _card = (YourMonthInWordsStatCard)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
