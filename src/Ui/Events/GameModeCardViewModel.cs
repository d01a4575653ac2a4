using Lexaloo.Game;

namespace Lexaloo.Ui;

/// <summary>What the cards for each day have in common. The template `common/ModeCard` shows it.</summary>
public abstract class GameModeCardViewModel : ViewModelBase
{
    protected GameModeCardData CardData { get; private set; }

    /// <summary>How far the player is today.</summary>
    public abstract string Status { get; }

    /// <summary>There is nothing left to do today.</summary>
    public virtual bool IsDone => false;

    /// <summary>The player hasn't looked at it yet.</summary>
    public virtual bool IsNew => false;

    public abstract void OnCardClicked();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out GameModeCardData card, out int _))
            return;
        CardData = card;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
