/*
 * Shows one card of the tower, with everything on display derived from its TowerCard.
 * InitializeInternal takes the card, ends the tween that ran for the previous state and picks the
 * next one: a pulse while the card is opening, signs at intervals while it can be opened, or none.
 * A press is handed to the parent screen together with the card's place.
 */
using Lexaloo.Store;

namespace Lexaloo.Events;

/// <summary>One of the four cards. While it is closed its chest gives a sign now and then.</summary>
public sealed class DedidAdozavCardViewModel : ViewModelBase
{
    /// <summary>The cards take turns.</summary>
    private const float SecondsBetweenCards = 2.5f;

    private const float TurnDegrees = 5;

    private TowerCard _card = new(0, null, false, false);
    private Tween? _sign;

    [Set, RequireField]
    public Placement Chest { get; set; } = null!;

    public int Index => _card.Place;

    public bool IsClosed => _card.Held is null;

    public bool HasEnd => _card.Held?.Id == DedidAdozavRewardWithQuantity.Bust;

    /// <summary>
    /// True only if Held is not null, which is why Icon and Quantity can use it without a check of
    /// their own. A card with the end in it is open but has neither.
    /// </summary>
    public bool HasPrize => !IsClosed && !HasEnd;

    public bool IsChosen => _card.IsChosen;

    public bool CanOpen => _card.CanOpen;

    /// <summary>Tells from afar whether the ghost can be in it.</summary>
    public IAssetRef<object>? ChestPicture =>
        AssetRef.Of(
            "pictures/events/tower/"
                + _card.Floor switch
                {
                    TowerFloorKind.Top => "chest-top",
                    TowerFloorKind.Safe => "chest-safe",
                    _ => "chest",
                }
        );

    public IAssetRef<object>? Icon =>
        HasPrize ? ModelRoot.RewardsUIManager.GetRewardIcon(new MysteryBoxNormalReward(_card.Held!.Id)) : null;

    public string Quantity => HasPrize ? DedidAdozavUIManager.QuantityToDisplay(_card.Held!) : "";

    public void OnPressed() => (ParentViewModel as DedidAdozavScreenViewModel)?.OnCardPressed(_card.Place);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _card, out int _))
            return;
        base.InitializeInternal(parent, data);
        NotifyEverything();
        // Both tweens loop without end, so the old one must go before another takes hold of the
        // same chest.
        StopSign();
        _sign =
            _card.IsOpening ? Pulse()
            : CanOpen ? GiveSigns()
            : null;
    }

    protected override void OnDestroyed()
    {
        StopSign();
        base.OnDestroyed();
    }

    /// <summary>
    /// A tween killed halfway leaves the chest tilted or swollen, so it is also set upright and
    /// back to full size.
    /// </summary>
    private void StopSign()
    {
        _sign?.Kill();
        Chest.LocalEuler = default;
        Chest.LocalScale = new(1);
    }

    /// <summary>Until the answer comes.</summary>
    private Sequence Pulse() =>
        new Sequence()
            .Append(Chest.ScaleTo(1.2f, 0.3f).Ease(Ease.InOutSine))
            .Append(Chest.ScaleTo(1, 0.3f).Ease(Ease.InOutSine))
            .Loops(-1);

    /// <summary>
    /// The wait before and the gap after add up to the same for each place from 0 to 3, so all
    /// loops are equally long and the cards stay in turn. Place 0 starts at 1 s and rests 7.5 s
    /// after its sign, place 3 starts at 8.5 s and rests 0 s; with 0.8 s for the sign itself both
    /// loops take 9.3 s.
    /// </summary>
    private Sequence GiveSigns()
    {
        var start = _card.Place * SecondsBetweenCards + 1;
        return new Sequence()
            .Insert(start, Chest.ScaleTo(1.12f, 0.3f).Ease(Ease.OutSine))
            .Insert(start + 0.2f, Turn(-TurnDegrees))
            .CallAt(start + 0.3f, Rattle)
            .Insert(start + 0.3f, Turn(TurnDegrees))
            .Insert(start + 0.4f, Turn(-TurnDegrees))
            .Insert(start + 0.5f, Turn(0))
            .Insert(start + 0.6f, Chest.ScaleTo(1, 0.2f).Ease(Ease.OutSine))
            .Gap((3 - _card.Place) * SecondsBetweenCards)
            .Loops(-1);

        ValueTween Turn(float degrees) => Chest.TurnTo(new(0, 0, degrees), 0.1f);
    }

    // Not while the cards are hidden by what waits at the top, or by a page.
    private void Rattle()
    {
        if (IsOn && !ModelRoot.DialogManager.DialogStack.IsCovered(Object))
            ModelRoot.SoundSystem.OnAudioEvent("dedidAdozavBoxShake");
    }
}
