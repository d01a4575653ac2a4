using Brisko.Core.Util;

namespace Lexaloo.People;

/// <summary>Tells a player that he is banned, and by which rules.</summary>
public sealed class AccountBannedDialogViewModel : DialogViewModelBase
{
    private bool _wantsTerms;

    /// <summary>By which whoever runs the game finds his account.</summary>
    public Pid Number { get; private set; }

    /// <summary>No other dialog opens before he is back at the title screen.</summary>
    public void OnTermsClicked(string link)
    {
        _wantsTerms = true;
        Close();
    }

    public void OnCTAPressed()
    {
        PlayerSafetyTaxonomy.TrackPlayerSafetyBannedPlayerDialogTosClicked();
        Close();
    }

    /// <summary>However he leaves it, nothing else is open to him.</summary>
    public override void WillClose()
    {
        GameEventBus.Instance.Dispatch(new AccountBannedCtaPressedEvent(Number, _wantsTerms));
        base.WillClose();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out Pid number))
            return;
        Number = number;
        base.InitializeInternal(parent, data);
    }
}
